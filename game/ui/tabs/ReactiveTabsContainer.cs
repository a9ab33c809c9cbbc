/*
 * Keeps the chosen index in a reactive property, whose changes run through SetActiveTab. Buttons
 * and pages belong together by index, and OnStart binds the buttons, so set the lists and
 * InitialTab before it runs.
 */
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>Buttons that each open a page. The kit's tiles show by themselves which one is chosen.</summary>
public sealed class ReactiveTabsContainer : Component, IDisposable
{
    readonly ReactiveProperty<int> _activeTab = new();
    IDisposable? _disposables;

    public IReadOnlyList<LabelButton> TabsButtons { get; set; } = [];

    public IReadOnlyList<SceneObject> Tabs { get; set; } = [];

    public int InitialTab { get; set; }

    /// <summary>Draws the chosen button over the others.</summary>
    public bool SetActiveTabAsLastSibling { get; set; }

    protected override void OnStart()
    {
        _activeTab.Value = InitialTab;
        // Subscribing passes on the current value at once, which opens InitialTab. Equal values
        // aren't passed on, so pressing the chosen button again does nothing.
        _disposables = _activeTab.Subscribe(SetActiveTab).AddTo(this);
        for (int i = 0; i < TabsButtons.Count; i++)
        {
            // The lambda needs its own copy, since all would share i and see its last value.
            int index = i;
            TabsButtons[i].ClearBind(() => _activeTab.Value = index);
        }
    }

    public void SetActiveTab(int index)
    {
        for (int i = 0; i < TabsButtons.Count; i++)
            Tabs[i].Active = TabsButtons[i].Chosen = i == index;
        if (SetActiveTabAsLastSibling)
            TabsButtons[index].Object.SiblingIndex = int.MaxValue;
    }

    public void Dispose()
    {
        foreach (var button in TabsButtons)
            button.Clear();
        _disposables?.Dispose();
    }
}
