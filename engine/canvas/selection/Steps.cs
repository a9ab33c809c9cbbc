using System.Numerics;

namespace Mercavia.Engine;

/// <summary>A control's object, and the room that it takes.</summary>
/// <param name="Canvas">The layer of windows in which it stands.</param>
/// <param name="Note">The room of what it answers (see <see cref="Selectable.Answers"/>).</param>
sealed record Place(SceneObject? Object, Box Box, Canvas? Canvas = null, Box? Note = null);

/// <summary>Which of many places a step from one leads to.</summary>
static class Steps
{
    /// <summary>A window's own next row comes before a bar above it, unless that is much nearer, or the row far aside.</summary>
    const float OtherLayer = 600;

    static readonly Vector2[] Ways = [Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY];

    /// <summary>The nearest place in a direction.</summary>
    public static Place? Next(Place from, Vector2 way, List<Place> places)
    {
        Place? next = null;
        float least = float.MaxValue;
        foreach (var place in places)
            if (
                place.Object != from.Object
                && !(place.Canvas != from.Canvas && way.X != 0 && IsSteep(from.Box, place.Box))
                && Cost(from, place, way) is { } cost
                && cost < least
            )
                (next, least) = (place, cost);
        return next;
    }

    /// <summary>A place to which no step leads from anywhere hangs on to the one that lies nearest to it.</summary>
    public static Place? Forgotten(Place from, Vector2 way, List<Place> places)
    {
        var found = places.SelectMany(place => Ways.Select(each => Next(place, each, places))).ToHashSet();
        return places
            .Where(place => !found.Contains(place) && place.Object != from.Object)
            .Where(place => places.Where(other => other != place).MinBy(other => Gap(other.Box, place.Box))?.Object == from.Object)
            .Where(place => Ways.MaxBy(each => Vector2.Dot(each, place.Box.Center - from.Box.Center)) == way)
            .MinBy(place => Gap(from.Box, place.Box));
    }

    /// <summary>More above or below than beside: no step to the side leaves a window for that.</summary>
    static bool IsSteep(Box from, Box to) => Math.Max(to.Min.Y - from.Max.Y, from.Min.Y - to.Max.Y) > Math.Abs(to.Center.X - from.Center.X);

    static float Gap(Box a, Box b) => Vector2.Max(Vector2.Max(a.Min - b.Max, b.Min - a.Max), Vector2.Zero).Length();

    static float? Cost(Place from, Place to, Vector2 way)
    {
        if (way.Y != 0 && to.Note is { } note && from.Box.Max.X > note.Min.X && from.Box.Min.X < note.Max.X)
            return Cost(from.Box, note, way);
        return Cost(from.Box, to.Box, way) + (to.Canvas == from.Canvas ? 0 : OtherLayer);
    }

    /// <summary>How far away something lies in a direction; null when it lies elsewhere.</summary>
    static float? Cost(Box from, Box to, Vector2 way)
    {
        // To the side, what lies beside the row doesn't count while there is anything on it.
        const float OffTheRow = 10_000;
        // Further off the eye doesn't follow: a step to the side never leads from one end of the screen to the other, one up or down rarely.
        const float FarOff = 320;
        int along = way.X != 0 ? 0 : 1,
            across = 1 - along;
        float sign = way[along];
        float ahead = (to.Center[along] - from.Center[along]) * sign,
            aside = Math.Abs(to.Center[across] - from.Center[across]);
        if (ahead <= 0)
            return null;
        float gap = sign > 0 ? to.Min[along] - from.Max[along] : from.Min[along] - to.Max[along],
            slip = Math.Max(Math.Max(to.Min[across] - from.Max[across], from.Min[across] - to.Max[across]), 0);
        // Neighbours may overlap a little. What lies on one another, or side by side, is told apart by the middles.
        float slack = Math.Min(from.Size[along], to.Size[along]) / 4;
        if (gap < -slack && (slip > 0 || ahead < aside) || along == 0 && slip > FarOff)
            return null;
        float astray =
            slip == 0 ? 0
            : along == 0 ? OffTheRow + 2 * slip
            // Up and down lead to what is nearest, and rather to what stands straight ahead.
            : 1.5f * slip + (slip > FarOff ? OtherLayer : 0);
        return Math.Max(gap, 0) + astray + aside / 10 + ahead / 100;
    }
}
