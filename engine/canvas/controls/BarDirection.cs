namespace Mercavia.Engine;

/// <summary>The way in which the value of a slider or scrollbar grows.</summary>
public enum BarDirection
{
    LeftToRight,
    RightToLeft,
    BottomToTop,
    TopToBottom,
}

static class BarDirections
{
    public static Axis Axis(this BarDirection direction) =>
        direction is BarDirection.LeftToRight or BarDirection.RightToLeft ? Engine.Axis.Horizontal : Engine.Axis.Vertical;

    public static bool IsReversed(this BarDirection direction) => direction is BarDirection.RightToLeft or BarDirection.TopToBottom;

    /// <summary>Makes a part of a bar reach from one share of its parent to another, seen in the bar's direction.</summary>
    public static void Span(this BarDirection direction, RectTransform part, float from, float to)
    {
        var (min, max) = (part.AnchorMin, part.AnchorMax);
        int i = (int)direction.Axis();
        (min[i], max[i]) = direction.IsReversed() ? (1 - to, 1 - from) : (from, to);
        part.AnchorMin = min;
        part.AnchorMax = max;
    }

    /// <summary>Where along a track a point of the world lies, as a share.</summary>
    public static float? ShareAt(this BarDirection direction, RectTransform track, System.Numerics.Vector2 world)
    {
        int i = (int)direction.Axis();
        if (!track.TryToLocal(world, out var p) || track.Size[i] <= 0)
            return null;
        float share = (p[i] - track.Min[i]) / track.Size[i];
        return direction.IsReversed() ? 1 - share : share;
    }
}
