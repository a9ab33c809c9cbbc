using Mercavia.Engine;

namespace Mercavia;

/// <summary>Tabs that are buttons, each with a page of its own.</summary>
public sealed class UITabsContainerLegacy : Component, ITabsContainer
{
    /// <param name="Indicator">Shows only while the tab is chosen.</param>
    /// <param name="TabOffState">Shows while it isn't.</param>
    public sealed record Tab(Button TabHeader, SceneObject TabContainer, SceneObject? Indicator = null, SceneObject? TabOffState = null);

    public IReadOnlyList<Tab> Tabs { get; set; } = [];

    /// <summary>Draws the chosen header over the others.</summary>
    public bool ReorderHeaders { get; set; }

    public int ActiveTabIndex { get; private set; } = -1;

    public event Action<int>? ActiveTabChanged;

    protected override void OnStart()
    {
        for (int i = 0; i < Tabs.Count; i++)
        {
            int index = i;
            Tabs[i].TabHeader.Clicked.Keep(() => SwitchToTab(index));
        }
        if (ActiveTabIndex < 0 && Tabs.Count > 0)
            SwitchToTab(0);
    }

    public void SwitchToTab(int index)
    {
        for (int i = 0; i < Tabs.Count; i++)
            SetActive(Tabs[i], i == index);
        if (index == ActiveTabIndex)
            return;
        ActiveTabIndex = index;
        ActiveTabChanged.Raise(World, index);
    }

    /// <summary>The first one follows the last.</summary>
    public void SwitchNext()
    {
        if (Tabs.Count > 0)
            SwitchToTab((ActiveTabIndex + 1) % Tabs.Count);
    }

    void SetActive(Tab tab, bool active)
    {
        tab.TabContainer.Active = active;
        tab.Indicator.SetGoActive(active);
        tab.TabOffState.SetGoActive(!active);
        if (ReorderHeaders)
            tab.TabHeader.Object.SiblingIndex = active ? int.MaxValue : 0;
    }

    public void Show(bool isVisible) => Object.Active = isVisible;
}
