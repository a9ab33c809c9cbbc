using Mercavia.Engine;

namespace Mercavia;

/// <summary>Turns to another page of a window.</summary>
[LinkAction(NavigationLink.ActionType.SwitchTab)]
public sealed class TurnPageAction(int step) : NavigationAction
{
    public override void Do()
    {
        // Tabs without pages only choose a value.
        var all = ActivityIndicator.Mono.Object.GetAllInChildren<Tabs>().ToList();
        var tabs = all.Find(static tabs => tabs.Count > 0 && tabs[0].Page != null) ?? all.FirstOrDefault();
        int page = (tabs?.Selected ?? 0) + step;
        if (page >= 0 && page < tabs?.Count)
            tabs.Selected = page;
    }
}
