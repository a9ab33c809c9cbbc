namespace Mercavia;

/// <summary>Moves the focus to the control that lies next on the screen, in whatever window it stands.</summary>
[LinkAction(NavigationLink.ActionType.Move)]
public sealed class MoveToNeighbourAction(Direction direction) : NavigationAction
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
