using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Moves the focus to the control that lies next on the screen, in whatever window it stands.</summary>
[LinkAction(NavigationLink.ActionType.Move)]
public class MoveToNeighbourAction(Direction direction) : NavigationAction
{
    public override void Do()
    {
        // Elements that are active beside the one with the focus leave it alone.
        if (
            ActivityIndicator is NavigationElement { IsActive: true, SelectableObject: { } control }
            && World.Selection.Current == control.Object
        )
            World.Selection.Step(direction.Way());
    }
}

/// <summary>The same for the left stick, but that it leads from panels back to the board, unless something else lies there.</summary>
[LinkAction(NavigationLink.ActionType.Move)]
public sealed class MoveToBoardAction(Direction direction) : MoveToNeighbourAction(direction)
{
    /// <summary>Of the screen's height, so far apart a panel's neighbours are at most. The board lies between what is further away.</summary>
    const float Near = .28f;

    readonly Direction _direction = direction;

    bool HasNeighbour =>
        World.Selection.Current is { } from
        && Reach.Beside(from, _direction.Way()) is { } next
        && (
            next.GetInParents<NavigationMap>() is not { YieldsFocus: true }
            || Vector3.Distance(from.Transform.Position, next.Transform.Position) < Near * World.Camera.Height
        );

    public override void Do()
    {
        if (
            ActivityIndicator.GetNavMap() is { YieldsFocus: true }
            && InputProvider.Of(World).CurrentBoard is { IsActive: true } board
            && !HasNeighbour
        )
        {
            World.Selection.Select(null);
            board.Move(_direction);
        }
        else
            base.Do();
    }
}
