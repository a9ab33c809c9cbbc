using System.Numerics;

namespace Mercavia.Engine;

// Keys and gamepads lead through what is longer than its view.
public partial class ScrollView
{
    /// <summary>Of its own size, shown beyond a part that is brought into view: enough of the next one to go on to.</summary>
    public float Beyond { get; set; } = .8f;

    /// <summary>Scrolls just as far as needed to show a part of the content, and a little of what comes next to it.</summary>
    public void Reveal(RectTransform part, float seconds = .15f)
    {
        if (Content == null)
            return;
        World.Layout.RebuildMarked();
        UpdateBounds();
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var corner in part.WorldCorners)
            if (View.TryToLocal(corner, out var p))
                (min, max) = (Vector2.Min(min, p), Vector2.Max(max, p));
        var way = Vector2.Zero;
        for (int i = 0; i < 2; i++)
        {
            if (!(i == 0 ? Horizontal : Vertical))
                continue;
            float size = max[i] - min[i],
                // Never so much that the part itself leaves the view.
                beyond = Math.Clamp((ViewBounds.Max[i] - ViewBounds.Min[i] - size) / 2, 0, size * Beyond),
                below = min[i] - beyond - ViewBounds.Min[i],
                above = max[i] + beyond - ViewBounds.Max[i];
            way[i] =
                below < 0 ? -below
                : above > 0 ? -above
                : 0;
        }
        if (way == Vector2.Zero)
            return;
        StopMovement();
        Content.SlideTo(Content.AnchoredPosition + way + Overshoot(way), seconds).Alone();
    }

    /// <summary>Shows what comes next in a direction, for those who have come to the end of what there is so far. False at the real end.</summary>
    public virtual bool GoOn(Vector2 way, float share = .5f)
    {
        if (Content == null)
            return false;
        World.Layout.RebuildMarked();
        UpdateBounds();
        way *= -(ViewBounds.Max - ViewBounds.Min) * share * new Vector2(Horizontal ? 1 : 0, Vertical ? 1 : 0);
        way += Overshoot(way);
        if (way.Length() <= Least)
            return false;
        StopMovement();
        Content.SlideTo(Content.AnchoredPosition + way, .15f).Alone();
        return true;
    }

    /// <summary>Keeps in view what keys or a gamepad have come to.</summary>
    protected virtual void Follow(SceneObject? selected)
    {
        if (
            selected != null
            && !World.Selection.ByPointer
            && selected.RectOrNull is { } part
            && Content != null
            && selected.IsWithin(Content.Object)
        )
            // Who can't see yet where he is would lose the keys on the way.
            Reveal(part, selected.Get<Selectable>() is { } control && !Reach.IsSeen(control) ? 0 : .15f);
    }
}
