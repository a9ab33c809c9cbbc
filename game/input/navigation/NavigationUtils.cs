using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

public static class NavigationUtils
{
    /// <summary>Somebody goes through the game by gamepad or keys, so that something always has the focus.</summary>
    public static bool IsSteered(World world) =>
        InputProvider.Of(world).InputModule is { IsStandartInput: false } || world.Selection.ByKeys;

    /// <summary>Up and down win over equal ways to the sides.</summary>
    public static Direction VectorToDirection(Vector2 vector) =>
        Math.Abs(vector.X) > Math.Abs(vector.Y) ? (vector.X >= 0 ? Direction.Right : Direction.Left)
        : vector.Y >= 0 ? Direction.Up
        : Direction.Down;

    public static Direction OppositeDirection(Direction direction) =>
        direction switch
        {
            Direction.Up => Direction.Down,
            Direction.Down => Direction.Up,
            Direction.Left => Direction.Right,
            Direction.Right => Direction.Left,
            _ => throw new NotImplementedException($"{direction}"),
        };

    /// <summary>The event of a step in a direction.</summary>
    public static InputEventType DirectionToInputEventType(Direction direction, MoveLinkInput input) =>
        Enum.IsDefined(direction)
            ? input switch
            {
                MoveLinkInput.LSS => InputEventType.LeftStepStickUp,
                MoveLinkInput.DPad => InputEventType.DirectionalPadUp,
                MoveLinkInput.RSS => InputEventType.RightStepStickUp,
                _ => throw new NotImplementedException($"{input}"),
            } + (int)direction
            : throw new NotImplementedException($"{direction}");

    /// <summary>Of equally near ones the first.</summary>
    public static T? GetClosestToPoint<T>(IEnumerable<T> components, Vector3 point)
        where T : Component => components.MinBy(component => Vector3.DistanceSquared(component.Transform.Position, point));

    /// <summary>Leads the focus up and down through a list, from its ends on to what lies there, and adds it to its map.</summary>
    /// <param name="switchToTopPanel">From the first on to the next window, whatever lies above.</param>
    public static void InitCommonListNavigation(
        IReadOnlyList<NavigationElement> navElements,
        NavigationMap navMap,
        NavigationElement? topElement,
        NavigationElement? bottomElement,
        bool switchToTopPanel
    )
    {
        var column = navElements.Prepend(switchToTopPanel ? null : topElement).Append(bottomElement).OfType<NavigationElement>().ToArray();
        foreach (var (upper, lower) in column.Zip(column.Skip(1)))
        {
            upper.AddMoveLink(lower, Direction.Down);
            lower.AddMoveLink(upper, Direction.Up);
        }
        if (navElements.Count > 0 && (switchToTopPanel || topElement == null))
            foreach (var input in new[] { MoveLinkInput.DPad, MoveLinkInput.LSS })
                navElements[0].AddLinks(true, NavigationLink.CreateMoveToOtherNavmapInDirectionLink(Direction.Up, navMap, input, true));
        navMap.AddElements(navElements);
    }

    /// <summary>The components of a kind on the direct children.</summary>
    public static List<T> GetComponentsInFirstGeneration<T>(SceneObject parent)
        where T : class => [.. parent.Children.Select(static child => child.Get<T>()).OfType<T>()];
}
