namespace Mercavia;

/// <summary>Pages of which one shows at a time.</summary>
public interface ITabsContainer
{
    /// <summary>−1 while none is chosen.</summary>
    int ActiveTabIndex { get; }

    event Action<int>? ActiveTabChanged;

    void SwitchToTab(int index);

    void Show(bool isVisible);
}
