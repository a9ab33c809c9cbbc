using Mercavia.Engine;

namespace Mercavia;

/// <summary>Keeps elements active as long as their map is, all at once: for buttons that answer beside whatever has the focus.</summary>
public sealed class ParallelNavigationElementsActivator : Component
{
    readonly List<NavigationElement> _navigationElements = new();

    public required NavigationMap NavigationMap { get; init; }

    protected override void OnCreate() => NavigationMap.ActivityChanged += Follow;

    protected override void OnDestroy() => NavigationMap.ActivityChanged -= Follow;

    public void AddElement(NavigationElement element)
    {
        // The control with the focus keeps the keys.
        element.DoSetSelectedOnActive = false;
        _navigationElements.Add(element);
    }

    public void RemoveElement(NavigationElement element) => _navigationElements.Remove(element);

    /// <summary>Takes up elements that were added since.</summary>
    public void Reload() => Follow(NavigationMap.IsActive);

    void Follow(bool isActive)
    {
        foreach (var element in _navigationElements.Where(static element => element.Alive()).ToArray())
        {
            element.Initialize(NavigationMap);
            if (isActive)
                element.SetActive();
            else
                element.SetNotActive();
        }
    }
}
