/*
 * Ties a navigation action to one of two moments, activation or disabling, and keeps lists of such
 * ties. Initialize has to come first, for until then Do passes the moment over without a word. The
 * list hands each moment to its entries in the order they were added, and each entry compares it
 * with its own.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Has something done when an element gets the focus or loses it; what goes with a lost focus also happens when the element is destroyed.</summary>
public sealed class NavigationStateAction(NavigationStateAction.StateEvent stateEvent, NavigationAction action)
{
    public enum StateEvent
    {
        Activate = 0,
        Disable = 1,
    }

    bool _isInitialized;

    public void Initialize(IActivatableNavigation owner)
    {
        // Null stands where a NavigationLink would pass itself: no input event sets this action
        // off, only a change of state.
        action.Initialize(null, owner);
        _isInitialized = true;
    }

    public void Do(StateEvent now)
    {
        if (_isInitialized && now == stateEvent)
            action.Do();
    }

    public static NavigationStateAction CreateMoveAction(StateEvent stateEvent, NavigationElement next, bool allowNonInteractable) =>
        new(stateEvent, new MoveAction(next, allowNonInteractable));

    public static NavigationStateAction CreateSelectActon(StateEvent stateEvent, NavigationElement next) =>
        new(stateEvent, new SelectionAction(next));

    public static NavigationStateAction CreateFocusScrollViewToCurrentActiveOnOneDimensionLayoutGroup(
        StateEvent stateEvent,
        NavigationMap map,
        ScrollView scroll
    ) => new(stateEvent, new FocusScrollViewToCurrentActiveOnOneDimensionLayoutGroupAction(map, scroll));
}

/// <summary>The state actions of an element.</summary>
public sealed class NavigationStateActionList
{
    readonly List<NavigationStateAction> _links = new();

    public void Add(params IEnumerable<NavigationStateAction> actions) => _links.AddRange(actions);

    public void Initialize(IActivatableNavigation owner) => _links.ForEach(action => action.Initialize(owner));

    public void DoActivateActions() => Do(NavigationStateAction.StateEvent.Activate);

    public void DoDisableActions() => Do(NavigationStateAction.StateEvent.Disable);

    void Do(NavigationStateAction.StateEvent now)
    {
        // Runs over a copy, so that an action may add entries meanwhile; a List changed during its
        // own foreach throws.
        foreach (var action in _links.ToArray())
            action.Do(now);
    }
}
