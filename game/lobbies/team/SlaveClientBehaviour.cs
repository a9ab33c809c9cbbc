using Mercavia.Engine;

namespace Mercavia;

/// <summary>That of a friend who has come to somebody's table.</summary>
public sealed class SlaveClientBehaviour : TeamClientBehaviour
{
    /// <summary>Seconds in which a friend who doesn't lead either hands the room back.</summary>
    const double Answer = 5;

    double? _handedOverAt;

    // He has the room no more since then.
    bool _isHandedOver;

    public SlaveClientBehaviour(IContext context, RoomSettings room)
        : base(context, room) => room.MasterSwitched += OnMasterSwitched;

    /// <summary>The friend whose room it was has gone.</summary>
    public event Action? MasterLeft;

    /// <summary>His friend has come back as a guest, too: somebody has to lead.</summary>
    public event Action? LeadTaken;

    public override void Dispose()
    {
        RoomSettings.MasterSwitched -= OnMasterSwitched;
        (MasterLeft, LeadTaken) = (null, null);
        base.Dispose();
    }

    protected override void OnSeatsChanged()
    {
        base.OnSeatsChanged();
        OnMasterSwitched();
    }

    /// <summary>The table is his only when his host has gone.</summary>
    void OnMasterSwitched()
    {
        _isHandedOver |= !RoomSettings.IsMaster;
        if (IsCountingDown || RoomSettings.CurrentRoomState >= RoomState.ConfirmStart || !RoomSettings.IsMaster)
            return;
        if (Friend is not { } leader)
        {
            Log.Info("Master left room in lobby, disconnecting...");
            MasterLeft.Raise(World);
        }
        else if (World.Clock.RealTime < _handedOverAt + Answer)
        {
            if (_isHandedOver)
                LeadTaken.Raise(World);
        }
        else if (!leader.IsInactive)
        {
            (_isHandedOver, _handedOverAt) = (false, World.Clock.RealTime);
            RoomSettings.SwitchMasterClient($"{leader.Number}");
        }
    }
}
