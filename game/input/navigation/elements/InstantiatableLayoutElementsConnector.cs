using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Makes the children of a row or column, which are still to come, the items of a menu, and leads through them in their order.</summary>
public sealed class InstantiatableLayoutElementsConnector : Component
{
    /// <summary>Leads on from the first or last item to an element of another map.</summary>
    public sealed record MarginalLink(
        string MapName,
        string ElementName,
        InputEventType InputEventType,
        Direction Margin,
        bool ForbidNonInteractable = false
    );

    public required NavigationElement MenuParent { get; init; }

    public required LineLayout Layout { get; init; }

    public NavigationMap? RootMap { get; init; }

    public MoveLinkInput[] InputKeys { get; init; } = [MoveLinkInput.LSS, MoveLinkInput.DPad];

    public IReadOnlyList<MarginalLink> SwitchToRootNavmapOnMargins { get; init; } = [];

    (Direction Back, Direction On) Ways => Layout is RowLayout ? (Direction.Left, Direction.Right) : (Direction.Up, Direction.Down);

    protected override void OnStart() => StartRoutine(Connect());

    IEnumerator Connect()
    {
        List<NavigationElement> items = [];
        // They are complete when a frame brings no more.
        for (int before = -1; items.Count == 0 || items.Count != before; )
        {
            before = items.Count;
            yield return null;
            items = NavigationUtils.GetComponentsInFirstGeneration<NavigationElement>(Layout.Object);
        }
        var (back, on) = Ways;
        for (int i = 1; i < items.Count; i++)
            foreach (var input in InputKeys)
            {
                items[i].AddMoveLink(items[i - 1], back, input, needInitializeLink: false);
                items[i - 1].AddMoveLink(items[i], on, input, needInitializeLink: false);
            }
        yield return null;
        MenuParent.AddAndInitMenuItems(items);
        foreach (var link in SwitchToRootNavmapOnMargins)
            if (link.Margin == back || link.Margin == on)
                (link.Margin == back ? items[0] : items[^1]).AddLinks(
                    true,
                    NavigationLink.CreateFindByNameLink(link.MapName, link.ElementName, link.InputEventType, link.ForbidNonInteractable)
                );
            else
                World.Log.Error($"For {Layout.GetType()} only {back} and {on} marginal links allowed");
        if (RootMap is { IsActive: true })
            RootMap.TrySwitchToFirstValidElement();
    }
}
