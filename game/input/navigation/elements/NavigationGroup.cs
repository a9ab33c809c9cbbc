using Mercavia.Engine;

namespace Mercavia;

/// <summary>Elements of which one is to get the focus, whichever can take it.</summary>
public class NavigationGroup : Component
{
    public List<NavigationElement> GroupElements { get; init; } = new();

    /// <summary>The first one that shows and answers.</summary>
    public NavigationElement? GetValid() =>
        GroupElements.Find(static element => element.Alive() && element.IsActiveInHierarchy() && element.IsInteractable());

    public virtual bool SwitchToGroup()
    {
        var element = GetValid();
        element?.SetActive();
        return element != null;
    }
}

/// <summary>A group of whatever stands below its object by then.</summary>
public sealed class DynamicNavigationGroup : NavigationGroup
{
    public override bool SwitchToGroup()
    {
        GroupElements.Clear();
        GroupElements.AddRange(Object.GetAllInChildren<NavigationElement>());
        return base.SwitchToGroup();
    }
}
