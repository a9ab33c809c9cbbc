/*
 * Numbers the kinds of link action; action classes carry one in their LinkAction attribute, and
 * since several classes can share a value, it needn't identify a class.
 */
namespace Mercavia;

partial class NavigationLink
{
    /// <summary>The kinds of things that a link can do; each belongs to one <see cref="NavigationAction"/>.</summary>
    public enum ActionType
    {
        Move = 0,
        ButtonClick = 1,
        SwitchTab = 2,
        ChangeSliderValue = 3,
        ToggleClick = 4,
        SwitchToRootNavmapInDirection = 5,
        Scroll = 6,
        SwitchToNavigationGroup = 7,
        GetHome = 8,
        FocusScrollviewToCurrentActiveElement = 9,
        SwitchToNavigationMap = 10,
        FindAndPerformFirstValidLink = 11,
        FocusScrollViewToCurrentActiveOnOneDimensionLayoutGroup = 12,
        SwitchChildDynamically = 13,
        SwitchChildStatically = 14,
        GadgetButton = 15,
        SwitchCardButton = 16,
        Debug = 17,
        GetPlayerProfileWindow = 18,
        FindByName = 19,
        Selection = 20,
        FindByHierarchyIndices = 21,
        DropdownSelection = 22,
        /// <summary>
        /// Clicks only if the additional input was noted earlier in the same frame.
        /// </summary>
        CompositeButtonClick = 23,
        /// <summary>
        /// Carried by EscapeClickAction and PauseAction alike, so the value doesn't tell going back
        /// from pausing.
        /// </summary>
        EscapeClick = 24,
    }
}
