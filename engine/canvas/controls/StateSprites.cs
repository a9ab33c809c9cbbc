namespace Mercavia.Engine;

/// <summary>Pictures that a control wears in its states; where one is missing it wears its ordinary one.</summary>
public sealed record StateSprites(Sprite? Hover = null, Sprite? Pressed = null, Sprite? Selected = null, Sprite? Disabled = null)
{
    public Sprite? Of(ControlState state) =>
        state.HasFlag(ControlState.Disabled) ? Disabled
        : state.HasFlag(ControlState.Pressed) ? Pressed
        : (state & (ControlState.Selected | ControlState.Focused)) != 0 ? Selected
        : state.HasFlag(ControlState.Hover) ? Hover
        : null;
}
