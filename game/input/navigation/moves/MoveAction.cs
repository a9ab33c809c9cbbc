/*
 * Tries to give the focus to one destination and, if that can't take it, follows what the
 * destination has for the same input: another move first, then a find by name, then a switch of
 * map. Chained moves hand on the starting point, so the element that loses the focus is the one
 * where the input began. Initialize has to come before Do, as it supplies the owner and the link.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Moves the focus to another element. One that can't take it passes it on, the way its own links go.</summary>
/// <param name="order">The end at which a menu is entered.</param>
[LinkAction(NavigationLink.ActionType.Move)]
public sealed class MoveAction(
    NavigationElement? nextElement,
    bool allowNonInteractable = false,
    NavigationMap.Order order = NavigationMap.Order.First
) : NavigationAction
{
    const int MoveLimit = 20;

    /// <summary>
    /// Null when no link asked for the move. There is no input to follow then, so a destination
    /// that can't take the focus ends it.
    /// </summary>
    NavigationLink? _link;

    public NavigationElement? NextElement => nextElement;

    public override void Initialize(NavigationLink? link, IActivatableNavigation activityIndicator)
    {
        base.Initialize(link, activityIndicator);
        _link = link;
    }

    public override void Do() => Move(ActivityIndicator, MoveLimit);

    void Move(IActivatableNavigation from, int limit)
    {
        if (nextElement.OrNull() is not { } to)
        {
            from.Mono.World.Log.Info($"Destination element is null: from {from.Mono.Object} to .");
            return;
        }
        var log = to.World.Log;
        if (!to.Enabled && to.StopMoveIfDisabled)
            return;
        // Do starts with 20 and each chained move passes one less, so the twenty-first destination
        // stops here instead of recursing endlessly round a loop of links.
        if (limit < 1)
        {
            log.Error($"More than {MoveLimit} transitions to find active NavigationElement from gameobject. It must be loop.");
            return;
        }
        // The flag also lets in a destination that is inactive in the hierarchy, not just one that
        // isn't interactable.
        if ((to.IsActiveInHierarchy() && to.IsInteractable()) || allowNonInteractable)
        {
            if (from is NavigationMap map)
                log.Error($"Don't use Move action to {to.Object} in global links of navMap {map.Object}. Put it to navElems instead.");
            else
                from.SetNotActive();
            to.SetMenuElementsActivationOrder(order);
            to.SetActive();
            return;
        }
        if (_link == null)
            return;
        var input = _link.InputEvent;
        log.Warning($"Invalid element {to.Object} for action Move");
        if (to.FindNextMoveForInput(input) is { } move)
        {
            log.Warning($"Next move is {move.NextElement?.Object}");
            move.Move(from, limit - 1);
        }
        else if (to.FindNextFindByNameForInput(input) is { } find)
        {
            log.Warning($"Next findByName is {find}");
            find.Do();
        }
        else if (to.FindNextSwitchToNavmapActionForInput(input) is { } other)
        {
            log.Warning($"Next switch is {other}");
            other.Do();
        }
    }
}
