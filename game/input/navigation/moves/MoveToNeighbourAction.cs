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

/// <summary>The same for the left stick, but that it leads from panels back to the board.</summary>
[LinkAction(NavigationLink.ActionType.Move)]
public sealed class MoveToBoardAction(Direction direction) : MoveToNeighbourAction(direction)
{
    readonly Direction _direction = direction;

    public override void Do()
    {
        if (ActivityIndicator.GetNavMap() is { YieldsFocus: true } && InputProvider.Of(World).CurrentBoard is { IsActive: true } board)
        {
            World.Selection.Select(null);
            board.Move(_direction);
        }
        else
            base.Do();
    }
}
