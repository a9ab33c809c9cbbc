using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Leads from each item of a menu to the item of the same place in another one, and back.</summary>
public sealed class NavigationElementsMenuItemsConnector : Component
{
    public required NavigationElement FirstMenuRoot { get; init; }

    public required NavigationElement SecondMenuRoot { get; init; }

    /// <summary>Where the first menu lies, seen from the second.</summary>
    public required Direction FirstRootDirection { get; init; }

    protected override void OnStart() => StartRoutine(Connect());

    IEnumerator Connect()
    {
        yield return Wait.Until(() => FirstMenuRoot.IsValidMenuState && SecondMenuRoot.IsValidMenuState);
        if (FirstMenuRoot.MenuCount != SecondMenuRoot.MenuCount)
        {
            World.Log.Error("Menus of elements have different count. break");
            yield break;
        }
        foreach (var (first, second) in FirstMenuRoot.MenuElements.Zip(SecondMenuRoot.MenuElements))
        {
            second.AddMoveLink(first, FirstRootDirection);
            first.AddMoveLink(second, NavigationUtils.OppositeDirection(FirstRootDirection));
        }
    }
}
