using Mercavia.Engine;

namespace Mercavia;

/// <summary>Turns to another page of a window.</summary>
[LinkAction(NavigationLink.ActionType.SwitchTab)]
public sealed class TurnPageAction(int step) : NavigationAction
{
    /// <summary>The tabs that shoulder buttons turn in a window. Those without pages may only choose a value, so they come second.</summary>
    public static Tabs? TabsOf(SceneObject window)
    {
        var all = window.GetAllInChildren<Tabs>().Where(static tabs => tabs.Count > 0).ToList();
        return all.Find(static tabs => tabs[0].Page != null) ?? all.FirstOrDefault();
    }

    public static bool CanTurn(Tabs tabs, int step) =>
        tabs.Selected + step is var page
        && page >= 0
        && page < tabs.Count
        && tabs[page].Toggle is { CanInteract: true, ActiveAndEnabled: true };

    public override void Do()
    {
        var tabs = TabsOf(ActivityIndicator.Mono.Object);
        var focused = World.Selection.Current?.GetInParents<Tabs>();
        // Where there are pages to turn, a choice of values keeps its value.
        if (focused is { Count: > 0 } && (focused[0].Page != null || tabs?[0].Page == null))
            tabs = focused;
        if (tabs == null || !CanTurn(tabs, step))
            return;
        int page = tabs.Selected += step;
        // Else it would stay behind on a tab that scrolls away.
        if (focused == tabs)
            World.Selection.Select(tabs[page].Toggle.Object);
    }
}
