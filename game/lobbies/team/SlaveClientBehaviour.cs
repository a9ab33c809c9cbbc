namespace Mercavia;

/// <summary>
/// The friend to whose table the player has come. Had they chosen different regions, they would part when their line breaks: he follows for as long as he
/// sits there.
/// </summary>
public sealed class SlaveClientBehaviour : TeamClientBehaviour
{
    bool _isDisposed;

    public SlaveClientBehaviour(IContext context, RoomSettings room)
        : base(context, room)
    {
        if (room.RoomPlayersSettings.GetRoomPlayerInfo(room.MasterClientId)?.GameServiceId is not { } host)
            return;
        PvpRegionSettingProvider.LoadUserPvpRegionSetting(host, region =>
        {
            if (_isDisposed)
                return;
            Log.Info(
                $"Saving master Pvp Setting (Id: {host} - {region}). Current slave region: {PvpRegionSettingProvider.SelectedRegionSettingDef}"
            );
            PvpRegionSettingProvider.Follow(region);
        });
    }

    public override void Dispose()
    {
        _isDisposed = true;
        PvpRegionSettingProvider.Follow(null);
        base.Dispose();
    }
}
