using Mercavia.Engine;

namespace Mercavia;

/// <summary>Moves the focus to another item of a menu, whatever links the items have.</summary>
/// <param name="step">How many items further; back when it is negative.</param>
/// <param name="onReachedMargin">Done when there is no further one.</param>
public abstract class SwitchChildBlindlyActionBase(
    NavigationElement element,
    int step,
    bool looped,
    bool forbidNonInteractable,
    FindByNameAction? onReachedMargin
) : NavigationAction
{
    protected NavigationElement Element => element;

    /// <summary>The items in the order in which the focus goes through them.</summary>
    protected abstract IReadOnlyList<NavigationElement> Items { get; }

    public override void Do()
    {
        if (!element.IsActive)
            return;
        var current = element.GetActiveElementInMenu();
        var next = current == null ? null : Next(Items, current);
        if (current != null && next != null && next != current)
        {
            element.SetLastActiveElementIndex(next);
            current.SetNotActive();
            next.SetActive();
        }
        else if (!looped)
        {
            onReachedMargin?.Initialize(null, ActivityIndicator);
            onReachedMargin?.Do();
        }
        else if (current == null)
            Log.Info(
                element.MenuCount == 0
                    ? $"Cannot switch child blindly, {element.Object} has zero menu items."
                    : $"Cannot switch child blindly, {element.Object} has no active item among menu items."
            );
    }

    NavigationElement? Next(IReadOnlyList<NavigationElement> items, NavigationElement current)
    {
        int index = items.Index().FirstOrDefault(item => item.Item == current).Index;
        for (int tries = 0; tries < items.Count; tries++)
        {
            index += step;
            if (looped)
                index = (index + items.Count) % items.Count;
            else if (index < 0 || index >= items.Count)
                return null;
            if (items[index].IsActiveInHierarchy() && (!forbidNonInteractable || items[index].IsInteractable()))
                return items[index];
        }
        return null;
    }
}

/// <summary>Goes by the order of the menu, round its ends unless it is told not to.</summary>
[LinkAction(NavigationLink.ActionType.SwitchChildStatically)]
public sealed class SwitchChildStaticallyAction(
    NavigationElement element,
    int step = 1,
    bool looped = true,
    bool forbidNonInteractable = false,
    FindByNameAction? onReachedMargin = null
) : SwitchChildBlindlyActionBase(element, step, looped, forbidNonInteractable, onReachedMargin)
{
    protected override IReadOnlyList<NavigationElement> Items => Element.MenuElements;
}

/// <summary>Goes by the places on the screen, for lists whose rows change theirs.</summary>
[LinkAction(NavigationLink.ActionType.SwitchChildDynamically)]
public sealed class SwitchChildDynamicallyAction(
    NavigationElement element,
    int step = 1,
    Axis axis = Axis.Vertical,
    bool forbidNonInteractable = false,
    FindByNameAction? onReachedMargin = null
) : SwitchChildBlindlyActionBase(element, step, looped: false, forbidNonInteractable, onReachedMargin)
{
    protected override IReadOnlyList<NavigationElement> Items =>
        [.. Element.MenuElements.OrderBy(item => axis == Axis.Vertical ? -item.Transform.Position.Y : item.Transform.Position.X)];
}
