/*
 * Gives entities their multiplayer services by asking Context on each access, so nothing is cached
 * here and the matching Initialize method of Application must have run before.
 */
namespace Mercavia;

public partial class Entity
{
    /// <summary>
    /// The "!" only quiets the compiler: a service that isn't registered yet comes back as null and
    /// fails where it is used.
    /// </summary>
    public virtual IPlayerPropertyProvider PlayerPropertyProvider => Context.Get<IPlayerPropertyProvider>()!;

    public virtual IRoomPlayerInfoProvider RoomPlayerInfoProvider => Context.Get<IRoomPlayerInfoProvider>()!;

    public virtual GameplayMessaging GameplayMessaging => Context.Get<GameplayMessaging>()!;

    public virtual RealtimeMultiplayerBackend RealtimeMultiplayerBackend => Context.Get<RealtimeMultiplayerBackend>()!;

    public virtual PlayfabPvpRegionSettingProvider PvpRegionSettingProvider => Context.Get<PlayfabPvpRegionSettingProvider>()!;

    public virtual IPvpRegionSettingService PvpRegionSettingService => Context.Get<IPvpRegionSettingService>()!;

    public virtual FastReconnector FastReconnector => Context.Get<FastReconnector>()!;

    public virtual RoomManagement RoomManagement => Context.Get<RoomManagement>()!;

    /// <summary>Null until loading has found out whether there is voice chat.</summary>
    public virtual VoiceChatService? VoiceChatService => Context.Get<VoiceChatService>();
}
