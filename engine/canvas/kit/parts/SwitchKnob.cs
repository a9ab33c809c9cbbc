/*
 * Moves the knob and fades its tick with the Selected value of the StateMotion, which Follow reads
 * on enabling and again whenever Moved is raised.
 */
using System.Numerics;

namespace Mercavia.Engine;

/// <summary>Slides along the track of a toggle, with a tick where it is on.</summary>
sealed class SwitchKnob : Component
{
    const float Margin = 1;

    StateMotion? _motion;
    Icon _tick = null!;

    protected override void OnEnable()
    {
        _tick = Object.GetInChildren<Icon>(alsoHidden: true)!;
        _motion = StateMotion.Of(this);
        _motion.Moved += Follow;
        Follow();
    }

    protected override void OnDisable() => _motion!.Moved -= Follow;

    void Follow()
    {
        // In a track 80 wide, a knob of 36 has 42 to go, from 1 to 43.
        float on = _motion!.Selected,
            way = Object.Parent!.Rect.Width - Rect.Width - 2 * Margin;
        Rect.AnchoredPosition = new Vector2(Margin + way * on, 0);
        _tick.Tone = _motion.State.HasFlag(ControlState.Disabled) ? Glaze.Slate.Text : Glaze.Leaf.Base;
        _tick.Opacity = on;
    }
}
