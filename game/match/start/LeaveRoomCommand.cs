namespace Mercavia;

/// <summary>Leaves the present room, if there is one.</summary>
public sealed class LeaveRoomCommand(IContext context) : Command(context)
{
    protected override void OnExecute(object?[] args)
    {
        if (RoomManagement.CurrentRoom == null)
        {
            Complete();
            return;
        }
        // Also comes when the line breaks.
        RoomManagement.LeftRoom += Complete;
        RoomManagement.LeaveRoom();
    }

    protected override void OnComplete() => RoomManagement.LeftRoom -= Complete;
}
