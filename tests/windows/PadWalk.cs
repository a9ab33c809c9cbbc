using System.Numerics;
using Mercavia.Engine;
using Mercavia.Tests.Input;

namespace Mercavia.Tests.Windows;

/// <summary>Goes through everything on the screen by gamepad, and finds out what only a pointer could press.</summary>
sealed class PadWalk(World world, int seed)
{
    /// <summary>Pixels between the points at which a pointer tries.</summary>
    const int Grid = 12;

    const int MostSteps = 600;

    readonly Random _random = new(seed);
    readonly PadPlayer _player = new(world);

    public void Wait(double seconds) => _player.Wait(seconds);

    /// <summary>Goes on as somebody would who doesn't know the game.</summary>
    public void PressAnything()
    {
        string[] buttons = ["south", "south", "south", "south", "down", "up", "look-left", "east"];
        if (_random.Next(6) == 0)
            _player.Press(buttons[_random.Next(buttons.Length)]);
    }

    /// <summary>Visits all that can be clicked, and tells what the focus never came to.</summary>
    public List<string> Visit()
    {
        var left = Clickable();
        if (left.Count > 0 && _player.Focus == null)
            // The board had it.
            _player.Step(Direction.Down);
        if (left.Count > 0 && _player.Focus == null)
            // It keeps the steps while a cell is to be picked.
            _player.Press("east");
        if (left.Count > 0 && _player.Focus == null)
            return [$"Nothing has the focus, though a pointer could press {string.Join(", ", left.Select(Describe))}."];
        left.Remove(_player.Focus!);
        for (int steps = 0; left.Count > 0 && steps < MostSteps; )
        {
            // A list may be endless: who goes into it first never comes out.
            var path = PathTo(left, static o => o.GetInParents<ScrollView>() == null) ?? PathTo(left, static _ => true);
            if (path == null)
                break;
            foreach (var (way, next) in path)
            {
                _player.Step(way);
                steps++;
                left.RemoveWhere(o => o == _player.Focus || !o.ActiveInHierarchy);
                if (_player.Focus == null)
                    return [$"The focus was lost by a step {way}."];
                if (_player.Focus != next)
                    break;
            }
        }
        // Another window may have come over them meanwhile.
        if (left.Count > 0)
            left.IntersectWith(Clickable());
        return [.. left.Select(o => $"{Describe(o)} can't be reached by gamepad.")];
    }

    /// <summary>What a pointer could click, as it stands on the screen.</summary>
    HashSet<SceneObject> Clickable()
    {
        var found = new HashSet<SceneObject>();
        for (int y = Grid / 2; y < world.Screen.Height; y += Grid)
        for (int x = Grid / 2; x < world.Screen.Width; x += Grid)
            if (
                world.Pointers.HitAt(new Vector2(x, y)) is { } hit
                && world.Pointers.TakerOf(hit.Object, PointerKind.Click) is { } taker
                && taker.Get<Selectable>() is not ({ TakesFocus: false } or { CanInteract: false } or Dropdown { IsOpen: true })
                && !IsGround(taker)
            )
                found.Add(taker);
        return found;
    }

    /// <summary>A click beside everything closes something, as the right button does.</summary>
    static bool IsGround(SceneObject o) => o.Get<Selectable>() == null && o.RectOrNull is { } rect && rect.Width * rect.Height > 1e6;

    /// <summary>The way to the nearest control that is left.</summary>
    List<(Direction Way, SceneObject To)>? PathTo(HashSet<SceneObject> left, Predicate<SceneObject> which)
    {
        if (!left.Any(o => which(o)))
            return null;
        var from = _player.Focus!;
        var paths = new Dictionary<SceneObject, List<(Direction, SceneObject)>> { [from] = [] };
        var queue = new Queue<SceneObject>([from]);
        while (queue.TryDequeue(out var at))
            foreach (var way in DirectionExtensions.All.OrderBy(_ => _random.Next()))
                if (Beside(at, way) is { } next && !paths.ContainsKey(next))
                {
                    var path = paths[next] = [.. paths[at], (way, next)];
                    if (left.Contains(next) && which(next))
                        return path;
                    queue.Enqueue(next);
                }
        return null;
    }

    static SceneObject? Beside(SceneObject o, Direction direction) =>
        o.Get<Slider>()?.TakesStep(direction.Way()) == true
            ? null
            : o.Get<ILeads>()?.Towards(direction.Way()) ?? Reach.Beside(o, direction.Way());

    /// <summary>What a control is, the words on it, and where it is to be found.</summary>
    string Describe(SceneObject o)
    {
        string words = string.Join(
            " ",
            o.GetAllInChildren<Text>().Select(static text => text.Content).Where(static text => text.Length > 0)
        );
        var corners = o.Rect.WorldCorners;
        var pixel = world.Camera.ToScreen(new Vector3((corners[0] + corners[2]) / 2, 0));
        string path = o.Name;
        for (var above = o.Parent; above != null && above.Get<UILayer>() == null; above = above.Parent)
            path = $"{above.Name}/{path}";
        string kind = o.Components.First(static c => c is Selectable or PointerEvents).GetType().Name;
        return $"{kind} \"{words}\" at {pixel.X:0},{pixel.Y:0} ({path})";
    }
}
