using Mercavia.Engine;

namespace Mercavia;

/// <summary>Follows the leader of the pair.</summary>
public sealed class SlaveClientBehaviour : TeamClientBehaviour
{
    const float HeadStart = 2;

    public SlaveClientBehaviour(IContext context, RoomSettings room)
        : base(context, room) => room.MasterSwitched += OnMasterSwitched;

    /// <summary>The friend whose room it was has gone.</summary>
    public event Action? MasterLeft;

    public override void Dispose()
    {
        RoomSettings.MasterSwitched -= OnMasterSwitched;
        MasterLeft = null;
        base.Dispose();
    }

    protected override void Return(Action go) => CoroutineManager.WaitForSeconds(HeadStart, go);

    void OnMasterSwitched()
    {
        if (!IsConnectionInProcess && !IsGuest && RoomSettings.CurrentRoomState < RoomState.ConfirmStart)
            MasterLeft.Raise(World);
    }
}
