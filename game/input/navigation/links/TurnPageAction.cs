using Mercavia.Engine;

namespace Mercavia;

/// <summary>Turns to another of a window's tabs.</summary>
[LinkAction(NavigationLink.ActionType.SwitchTab)]
public sealed class TurnPageAction(int step) : NavigationAction
{
    public override void Do()
    {
        if (
            ActivityIndicator.Mono.Object.GetInChildren<Tabs>() is { } tabs
            && tabs.Selected + step is var page
            && page >= 0
            && page < tabs.Count
        )
            tabs.Selected = page;
    }
}
