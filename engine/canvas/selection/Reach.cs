using System.Numerics;

namespace Mercavia.Engine;

/// <summary>What keys and gamepads can get to, and which control lies beside another as eyes see it.</summary>
public static class Reach
{
    /// <summary>All controls that answer and can be seen, in the order of the tree: of the whole interface or of one part.</summary>
    public static List<Selectable> Controls(World world, SceneObject? part = null) => [.. Candidates(world, part).Where(IsSeen)];

    /// <summary>Where keys and gamepads begin.</summary>
    public static Selectable? First(World world, SceneObject? part = null) => Candidates(world, part).FirstOrDefault(IsSeen);

    /// <summary>Whether a control could have the keys now.</summary>
    public static bool CanTake(Selectable control) => IsCandidate(control) && IsSeen(control);

    /// <summary>What a window or a mask covers can't be pressed either.</summary>
    public static bool IsSeen(Selectable control) => BoxOf(control.Object, null) is { } box && IsOnTop(control.Object, box);

    /// <summary>Something lies over it. What was only scrolled away isn't covered.</summary>
    public static bool IsCovered(Selectable control) =>
        control.Object.RectOrNull != null && BoxOf(control.Object, null) is { } box && !IsOnTop(control.Object, box);

    /// <summary>
    /// The next control in a direction. Lists show what was scrolled away to those who are inside already; from outside only what shows
    /// can be entered.
    /// </summary>
    /// <param name="way">A step up, down, to the left or to the right; up is positive.</param>
    /// <param name="part">Where alone to look.</param>
    public static SceneObject? Beside(SceneObject from, Vector2 way, SceneObject? part = null)
    {
        if (from.RectOrNull == null)
            return null;
        var near = Places(from.World, from, part);
        var start = PlaceOf(from, Bounds(from.Rect));
        return (Steps.Forgotten(start, way, near) ?? Steps.Next(start, way, near))?.Object;
    }

    /// <summary>Where a first step leads, seen from the middle of the screen.</summary>
    public static SceneObject? Beside(World world, Vector2 way)
    {
        var middle = world.Camera.ToWorld(new Vector2(world.Screen.Width, world.Screen.Height) / 2);
        var near = Places(world, null);
        return (Steps.Next(new Place(null, InUnits(world, new Box(middle, middle))), way, near) ?? near.FirstOrDefault())?.Object;
    }

    /// <summary>
    /// Moves the list that a control stands in, or else what can be scrolled nearest to it in the tree and isn't covered. Rows that can
    /// have the focus are stepped to instead.
    /// </summary>
    public static bool Scroll(SceneObject from, Vector2 way)
    {
        if (from.GetInParents<ScrollView>() is { } list)
            return list.GoOn(way);
        for (var above = from.Parent; above != null; above = above.Parent)
            foreach (var view in above.GetAllInChildren<ScrollView>())
                if (
                    view.ActiveAndEnabled
                    && IsOnTop(view.Object, Bounds(view.Rect))
                    && !(view.HasRows && First(from.World, view.Object) != null)
                    && view.GoOn(way)
                )
                    return true;
        return false;
    }

    static List<Place> Places(World world, SceneObject? from, SceneObject? part = null)
    {
        var places = new List<Place>();
        foreach (var control in Candidates(world, part))
            // In a list the next one may still lie under the arrow that scrolls to it.
            if (BoxOf(control.Object, from) is { } box && (IsInListWith(from, control) || !IsCovered(control)))
                places.Add(PlaceOf(control.Object, box) with { Note = control.Answers is { } note ? InUnits(world, Bounds(note)) : null });
        return places;
    }

    static bool IsInListWith(SceneObject? from, Selectable control) =>
        control.Object.GetInParents<ScrollView>() is { } list && from?.IsWithin(list.Object) == true;

    static Place PlaceOf(SceneObject o, Box box) => new(o, InUnits(o.World, box), o.GetInParents<Canvas>());

    /// <summary>In units of the screen, whatever those of the world are: a board is seen from nearer than the menus.</summary>
    static Box InUnits(World world, Box box)
    {
        float scale = Canvas.ReferenceHeight / world.Camera.Height;
        return new(box.Min * scale, box.Max * scale);
    }

    static IEnumerable<Selectable> Candidates(World world, SceneObject? part)
    {
        var roots = part == null ? world.Scenes.Top.ToArray() : [part];
        return roots.SelectMany(static root => root.GetAllInChildren<Selectable>()).Where(IsCandidate);
    }

    static bool IsCandidate(Selectable control) =>
        control is { ActiveAndEnabled: true, TakesFocus: true, CanInteract: true, Object.RectOrNull: not null };

    static Box Bounds(RectTransform rect)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var corner in rect.WorldCorners)
            (min, max) = (Vector2.Min(min, corner), Vector2.Max(max, corner));
        return new Box(min, max);
    }

    /// <summary>The part of an object that lists leave to be seen; those that also hold <paramref name="inside"/> don't count.</summary>
    static Box? BoxOf(SceneObject o, SceneObject? inside)
    {
        var box = Bounds(o.Rect);
        for (var above = o.Parent; above != null; above = above.Parent)
            if (above.Get<ScrollView>() is { ActiveAndEnabled: true } list && inside?.IsWithin(above) != true)
            {
                var view = Bounds(list.Viewport ?? list.Rect);
                box = new Box(Vector2.Max(box.Min, view.Min), Vector2.Min(box.Max, view.Max));
            }
        return box.Size.X > 0 && box.Size.Y > 0 ? box : null;
    }

    static bool IsOnTop(SceneObject o, Box box)
    {
        var filter = o.Get<IHitFilter>();
        bool isFull = false;
        // A badge or another control may lie on the middle.
        foreach (var share in (ReadOnlySpan<Vector2>)[new(.5f), new(.2f, .5f), new(.8f, .5f), new(.5f, .2f), new(.5f, .8f)])
        {
            var point = box.Min + box.Size * share;
            isFull |= filter?.Accepts(point) != false;
            if (IsHit(o, point))
                return true;
        }
        return !isFull && HasSpot(o, filter!, box);
    }

    static bool IsHit(SceneObject o, Vector2 point) =>
        o.World.Pointers.HitAt(o.World.Camera.ToScreen(new Vector3(point, 0)))?.Object.IsWithin(o) == true;

    /// <summary>Some answer only here and there: a few words of a text.</summary>
    static bool HasSpot(SceneObject o, IHitFilter filter, Box box)
    {
        const int Grid = 24;
        for (int i = 0; i < Grid * Grid; i++)
            if (box.Min + box.Size * new Vector2(i % Grid + .5f, i / Grid + .5f) / Grid is var point && filter.Accepts(point))
                return IsHit(o, point);
        return false;
    }
}
