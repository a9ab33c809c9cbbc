using Mercavia.Engine;

namespace Mercavia;

/// <summary>Follows the leader of the pair.</summary>
public sealed class SlaveClientBehaviour : TeamClientBehaviour
{
    public SlaveClientBehaviour(IContext context, RoomSettings room)
        : base(context, room) => room.MasterSwitched += OnMasterSwitched;

    protected override bool LeadsPair => false;

    /// <summary>The friend whose room it was has gone.</summary>
    public event Action? MasterLeft;

    public override void Dispose()
    {
        RoomSettings.MasterSwitched -= OnMasterSwitched;
        MasterLeft = null;
        base.Dispose();
    }

    protected override void OnSeatsChanged()
    {
        // He is back just now, and has missed how his leader set out to others: that one comes home again.
        if (FastReconnector.Reconnecting && !IsConnectionInProcess && !IsGuest && Friend == null)
            OnRejoinedWaitingRoom();
        base.OnSeatsChanged();
        OnMasterSwitched();
    }

    /// <summary>He leads the room only while the leader of the pair is cut off.</summary>
    void OnMasterSwitched()
    {
        if (IsConnectionInProcess || IsGuest || RoomSettings.CurrentRoomState >= RoomState.ConfirmStart || !RoomSettings.IsMaster)
            return;
        if (Friend is not { } leader)
        {
            Log.Info("Master left room in lobby, disconnecting...");
            MasterLeft.Raise(World);
        }
        else if (!leader.IsInactive)
            RoomSettings.SwitchMasterClient($"{leader.Number}");
    }
}
