using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Scrolls until an element can be seen. Scroll views follow the control with the focus by themselves: this is for elements that are active
/// beside it.
/// </summary>
/// <param name="map">Whose active element is to be seen.</param>
[LinkAction(NavigationLink.ActionType.FocusScrollViewToCurrentActiveOnOneDimensionLayoutGroup)]
public class FocusScrollViewToCurrentActiveOnOneDimensionLayoutGroupAction(NavigationMap map, ScrollView scroll) : NavigationAction
{
    public override void Do()
    {
        if (map.GetActiveElement()?.GetActiveElementInHierarchy()?.Object is { RectOrNull: { } part } o && o.IsWithin(scroll.Object))
            scroll.Reveal(part);
    }
}

/// <summary>The same in a grid.</summary>
[LinkAction(NavigationLink.ActionType.FocusScrollviewToCurrentActiveElement)]
public sealed class FocusScrollViewToCurrentActiveElementOnGridAction(NavigationMap map, ScrollView scroll)
    : FocusScrollViewToCurrentActiveOnOneDimensionLayoutGroupAction(map, scroll);
