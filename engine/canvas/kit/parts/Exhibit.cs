namespace Mercavia.Engine;

/// <summary>
/// A tile that is there to be looked at. It is a button only where somebody listens to its clicks: without that it has no focus, no cursor
/// and no motion, and presses go to whatever it lies on.
/// </summary>
public abstract class Exhibit : TileButton
{
    public override bool TakesFocus
    {
        get => base.TakesFocus && Clicked.IsHeard;
        set => base.TakesFocus = value;
    }

    public override Cursor Cursor
    {
        get => Clicked.IsHeard ? base.Cursor : Cursor.Arrow;
        set => base.Cursor = value;
    }

    public override void OnPointerEnter(PointerEvent e)
    {
        if (Clicked.IsHeard)
            base.OnPointerEnter(e);
    }

    public override void OnPointerDown(PointerEvent e)
    {
        if (!HandsOn(PointerKind.Down, e))
            base.OnPointerDown(e);
    }

    public override void OnPointerUp(PointerEvent e)
    {
        if (!HandsOn(PointerKind.Up, e))
            base.OnPointerUp(e);
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (!HandsOn(PointerKind.Click, e))
            base.OnPointerClick(e);
    }

    bool HandsOn(PointerKind kind, PointerEvent e)
    {
        if (Clicked.IsHeard)
            return false;
        if (Object.Parent is { } below)
            World.Pointers.SendUp(below, kind, e);
        return true;
    }
}
