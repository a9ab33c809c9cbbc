using Mercavia.Engine;

namespace Mercavia;

/// <summary>Tabs that are switches: those of the kit, or any others below its object. What a tab shows is up to whoever listens.</summary>
public sealed class UITabsContainer : Component, ITabsContainer
{
    Toggle[] _togglesArray = [];

    public event Action<int>? ActiveTabChanged;

    public int ActiveTabIndex => Array.FindIndex(_togglesArray, toggle => toggle.IsOn);

    protected override void OnCreate()
    {
        _togglesArray = [.. Object.GetAllInChildren<Toggle>(alsoHidden: true)];
        for (int i = 0; i < _togglesArray.Length; i++)
        {
            int index = i;
            _togglesArray[i]
                .Changed.Keep(on =>
                {
                    if (on)
                        ActiveTabChanged.Raise(World, index);
                });
        }
    }

    /// <summary>Also tells of a tab that is chosen already, so that its page can be filled anew.</summary>
    public void SwitchToTab(int index)
    {
        _togglesArray[index].TurnOn();
        ActiveTabChanged.Raise(World, index);
    }

    public void Show(bool isVisible) => Object.Active = isVisible;
}
