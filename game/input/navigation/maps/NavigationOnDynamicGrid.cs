using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Leads the focus through a grid by its rows and columns instead of by eye, and from its sides to things outside. Call
/// <see cref="BuildGrid"/> when its items have changed.
/// </summary>
public sealed class NavigationOnDynamicGrid : Component
{
    readonly List<NavigationElement> _trackedElements = new();
    Routine? _current;

    public required NavigationMap Map { get; init; }

    /// <summary>Its direct children are the items.</summary>
    public required GridLayout Grid { get; init; }

    public MoveLinkInput[] InputKeys { get; init; } = [MoveLinkInput.LSS, MoveLinkInput.DPad];

    /// <summary>What lies beside the grid, by side.</summary>
    public Dictionary<Direction, NavigationElement> StaticElementsLinks { get; init; } = new();

    /// <summary>Sides at which the focus goes on to the next window.</summary>
    public Direction[] TryToSwitchNavmapOnMargins { get; init; } = [];

    /// <summary>To the right of a last row that isn't full, goes on in the row above.</summary>
    public bool CanJumpHigherRowOnRightStick { get; init; }

    protected override void OnStart()
    {
        Map.ActivityChanged += OnActivityChanged;
        BuildGrid(0);
    }

    protected override void OnDestroy() => Map.ActivityChanged -= OnActivityChanged;

    /// <summary>A window that comes back may have other items.</summary>
    void OnActivityChanged(bool isActive)
    {
        if (isActive && Map.GetFirstValidAndInteractableElement() == null)
            BuildGrid(0);
    }

    /// <summary>Links the items that are there by then, or the first that come.</summary>
    /// <param name="delay">Frames to wait.</param>
    public void BuildGrid(int delay)
    {
        _current?.Stop();
        _current = StartRoutine(Build(delay));
    }

    IEnumerator Build(int delay)
    {
        do yield return Wait.EndOfFrame;
        while (--delay > 0 || !FindItems());
    }

    bool FindItems()
    {
        Map.RemoveElements(_trackedElements);
        _trackedElements.Clear();
        _trackedElements.AddRange(
            NavigationUtils.GetComponentsInFirstGeneration<NavigationElement>(Grid.Object).Where(static item => item.Object.Active)
        );
        if (_trackedElements.Count == 0)
            return false;
        Map.AddElements(_trackedElements);
        int columns = Grid.Counts.Columns;
        for (int i = 0; i < _trackedElements.Count; i++)
            foreach (var direction in DirectionExtensions.All)
                Link(_trackedElements[i], direction, Neighbour(i, direction, columns));
        foreach (var (side, beside) in StaticElementsLinks)
        {
            var edge = Edge(side, columns).ToArray();
            foreach (var item in edge)
                Link(item, side, beside);
            Link(beside, NavigationUtils.OppositeDirection(side), NavigationUtils.GetClosestToPoint(edge, beside.Transform.Position));
        }
        foreach (var side in TryToSwitchNavmapOnMargins)
        foreach (var item in Edge(side, columns))
            item.AddLinks(true, InputKeys.Select(input => NavigationLink.CreateMoveToOtherNavmapInDirectionLink(side, Map, input, true)));
        return true;
    }

    void Link(NavigationElement from, Direction direction, NavigationElement? to)
    {
        if (to != null)
            foreach (var input in InputKeys)
                from.OverwriteMoveLink(to, direction, input);
    }

    NavigationElement? Neighbour(int i, Direction direction, int columns)
    {
        int count = _trackedElements.Count;
        int next = direction switch
        {
            Direction.Up => i - columns,
            // Where nothing lies below, it goes to the last one.
            Direction.Down => i < count - 1 ? Math.Min(i + columns, count - 1) : -1,
            Direction.Left => i % columns == 0 ? -1 : i - 1,
            _ => (i + 1) % columns == 0 ? -1
            : i + 1 < count ? i + 1
            : CanJumpHigherRowOnRightStick && count > columns ? i + 1 - columns
            : -1,
        };
        return next >= 0 ? _trackedElements[next] : null;
    }

    IEnumerable<NavigationElement> Edge(Direction side, int columns) =>
        _trackedElements.Where(
            (_, i) =>
                side switch
                {
                    Direction.Up => i < columns,
                    Direction.Down => i / columns == (_trackedElements.Count - 1) / columns,
                    Direction.Left => i % columns == 0,
                    _ => i % columns == columns - 1,
                }
        );
}
