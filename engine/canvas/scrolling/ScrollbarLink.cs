/*
 * Carries a scroll view's place to its bar through Follow, and changes of the bar back to the view
 * through Scroll, for one axis; _following keeps the first from setting off the second.
 */
using System.Numerics;

namespace Mercavia.Engine;

/// <summary>Keeps a scroll view and one of its scrollbars at the same place.</summary>
sealed class ScrollbarLink(ScrollView view, Axis axis)
{
    bool _following;

    public Scrollbar? Bar
    {
        get;
        set
        {
            // Without this a replaced bar would go on moving the view.
            field?.Changed.Remove(Scroll);
            field = value;
            value?.Changed.Keep(Scroll);
        }
    }

    public ScrollbarVisibility Visibility { get; set; }

    public float Spacing { get; set; }

    void Scroll(float value)
    {
        // Pulled past its end, the view may stand at 1.1, which the bar clamps to 1; sent back,
        // that would snap the content to its end and zero its speed.
        if (_following)
            return;
        if (axis == Axis.Horizontal)
            view.HorizontalPosition = value;
        else
            view.VerticalPosition = value;
    }

    /// <summary>Takes over where the view stands.</summary>
    /// <param name="seen">The part of the content in view, as a share.</param>
    public void Follow(float seen, float position, bool needed)
    {
        if (!Bar.Alive())
            return;
        _following = true;
        Bar.Size = seen;
        Bar.Value = position;
        _following = false;
        if (Visibility == ScrollbarVisibility.Permanent)
            return;
        Bar.Object.Active = needed;
        if (Visibility == ScrollbarVisibility.AutoHideAndExpandViewport && view.Viewport is { } viewport)
            MakeRoom(viewport, needed ? Bar.Rect.Size + new Vector2(Spacing) : Vector2.Zero);
    }

    void MakeRoom(RectTransform viewport, Vector2 room)
    {
        // Overwrites the offset of one edge: a vertical bar 20 wide with Spacing 4 gives X = -24,
        // an unneeded one 0.
        if (axis == Axis.Horizontal)
            viewport.OffsetMin = viewport.OffsetMin with { Y = room.Y };
        else
            viewport.OffsetMax = viewport.OffsetMax with { X = -room.X };
    }
}
