using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Has something done when a pad does something while its owner has the focus. Elements and maps carry links; those of the kit's controls
/// come by themselves (<see cref="UsualLinks"/>), so a window names only where it differs.
/// </summary>
public sealed partial class NavigationLink(
    InputEventType inputEvent,
    NavigationAction action,
    InputAvaliability avaliableForInput = InputAvaliability.All
)
{
    IInputModule? _inputModule;

    /// <summary>Made by the kit; a link of the same event that a window brings takes its place.</summary>
    internal bool IsUsual { get; init; }

    public InputEventType InputEvent => inputEvent;

    public NavigationAction Action => action;

    public ActionType LinkActionType => action.Type;

    /// <param name="owner">Whose focus decides.</param>
    public void Initialize(IInputModule inputModule, IActivatableNavigation owner)
    {
        _inputModule = inputModule;
        action.Initialize(this, owner);
    }

    public void EnableInputEvents() => _inputModule?.AddEvent(inputEvent, Do, avaliableForInput);

    public void DisableInputEvents() => _inputModule?.RemoveEvent(inputEvent, Do, avaliableForInput);

    public void Do() => action.Do();

    /// <summary>Whether the other link does the same thing at the same event.</summary>
    public bool IsEquivalent(NavigationLink other) => inputEvent == other.InputEvent && LinkActionType == other.LinkActionType;

    public static NavigationLink CreateMoveLink(
        InputEventType inputEvent,
        NavigationElement nextElement,
        bool allowNonInteractable = false,
        InputAvaliability avaliableForInput = InputAvaliability.All
    ) => new(inputEvent, new MoveAction(nextElement, allowNonInteractable), avaliableForInput);

    public static NavigationLink CreateButtonClickLink(InputEventType inputEvent, Button button) =>
        new(inputEvent, new ButtonClickAction(button));

    public static NavigationLink CreateMoveToOtherNavmapInDirectionLink(
        Direction direction,
        NavigationMap? sourceMap,
        MoveLinkInput moveLinkInput,
        bool fromElementInHierarchy
    ) =>
        new(
            NavigationUtils.DirectionToInputEventType(direction, moveLinkInput),
            new SwitchToRootNavmapInDirection(sourceMap, direction, fromElementInHierarchy)
        );

    public static NavigationLink CreateFindByNameLink(
        string mapName,
        string elementName,
        InputEventType inputEvent,
        bool forbidSwitchNonInteractable
    ) => new(inputEvent, new FindByNameAction(mapName, elementName, forbidSwitchNonInteractable));

    public static NavigationLink CreateFindByHierarchyIndices(
        string mapName,
        int[] hierarchyIndices,
        InputEventType inputEvent,
        bool forbidSwitchNonInteractable
    ) => new(inputEvent, new FindByHierarchyIndices(mapName, hierarchyIndices, forbidSwitchNonInteractable));

    public static NavigationLink CreateFocusScrollViewOnOneDimensionalLayoutGroup(
        InputEventType inputEvent,
        NavigationMap map,
        ScrollView scroll
    ) => new(inputEvent, new FocusScrollViewToCurrentActiveOnOneDimensionLayoutGroupAction(map, scroll));

    public static NavigationLink CreateScroll(InputEventType inputEvent, Scrollbar scrollbar, float step) =>
        new(inputEvent, new ScrollAction(scrollbar, step));
}
