/*
 * Picks the map that MoveToOtherNavMap goes to, judging direction by where the maps' elements lie,
 * but nearness from the source's own transform.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Finds the window that lies next to another one.</summary>
static class NavigationMapsFinder
{
    public static NavigationMap? Find(NavigationMap source, Direction direction, IEnumerable<SceneObject> windows)
    {
        var from = source.CalculateElementsSummaryPosition();
        bool Lies(NavigationMap map) => NavigationUtils.VectorToDirection(map.CalculateElementsSummaryPosition() - from) == direction;
        // Windows without a map drop out at OfType, which skips null.
        var maps = windows
            .Where(static window => window.ActiveInHierarchy)
            .Select(static window => window.Get<NavigationMap>())
            .OfType<NavigationMap>()
            .Where(map => map != source && Lies(map));
        return NavigationUtils.GetClosestToPoint(maps, source.Transform.Position);
    }
}
