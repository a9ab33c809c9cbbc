/*
 * Registers the multiplayer services in Context, mostly as factories that fetch what they need
 * from Context when they run. The RoomClient is the shared centre: messaging, backend,
 * reconnector, room management, region service and voice transport all take it from there, so it
 * must be registered before one of them is built. Its factory also ties the client to the game
 * loop and to quitting. Voice chat is built at once instead and then follows the matches, while
 * the observers wait for the login.
 */
using Mercavia.Services;

namespace Mercavia;

public sealed partial class Application
{
    partial void InitializePlayerPropertyProvider()
    {
        Context.AddSingle<IPlayerPropertyProvider>(() => new PlayerPropertyProvider(Context));
        Context.AddSingle<IRoomPlayerInfoProvider>(() => new RoomPlayerInfoProvider(Context));
    }

    partial void InitializeGameplayMessaging() =>
        Context.AddSingle<GameplayMessaging>(() => new GameplayMessaging(Context.Get<RoomClient>()!, Log));

    partial void InitializeRealtimeMultiplayerBackend()
    {
        // One line for the whole program. The player has to be signed in before anybody asks for it.
        Context.AddSingle(() =>
        {
            string id = Context.Get<IUserInfo>()!.MasterId;
            Log.Info("Setting PhotonNetwork authentication with playfab id " + id);
            var client = Context.Get<IRooms>()!.CreateClient(id);
            // Nothing here keeps the listener; its own handlers on the client's events hold it for
            // as long as the client lives.
            _ = new PhotonListener(client, Log);
            GameLoop.Tick += (_, _) => client.Pump();
            World.Quitting += () =>
            {
                // Who is cut off may find back to his friends.
                if (client.IsConnected)
                {
                    StartupManager.ForgetFriends();
                    // Should a match begin there all the same, he is led to it.
                    if (Variables.SavedRoomData is { IsWaiting: true })
                        StartupManager.ForgetCurrentRoom();
                }
                // Else they would wait for him.
                client.Dispose();
            };
            return client;
        });
        Context.AddSingle(() => new RealtimeMultiplayerBackend(Context, Context.Get<RoomClient>()!));
    }

    partial void InitializeSelectedPhotonRegionProvider()
    {
        Context.AddSingle(() => new PlayfabPvpRegionSettingProvider(Context));
        Context.AddSingle<IPvpRegionSettingService>(() => new PvpRegionSettingService(Context.Get<RoomClient>()!));
    }

    partial void InitializeMultiplayerObserver() =>
        GameService.ExecuteAfterLogin(() =>
        {
            _ = new ServerOnlineObserver(Context);
            _ = new NativeServicesValidator(Context);
            _ = new MultiplayerObserver(Context, new DebugMultiplayerObserver(Context));
        });

    partial void InitializeFastReconnector() => Context.AddSingle(() => new FastReconnector(Context, Context.Get<RoomClient>()!));

    partial void InitializeRoomManagement() => Context.AddSingle(() => new RoomManagement(Context, Context.Get<RoomClient>()!));

    partial void InitializeVoiceChat(IReadOnlyDefs defs)
    {
        // A second call would otherwise subscribe to GameplayCreated again, and voice would begin
        // and end twice per match.
        if (VoiceChatService != null)
            return;
        // The client is fetched outside a factory, so its own factory may run right here and need
        // the player's MasterId.
        var transport = new PhotonVoiceChatSubService(Context, Context.Get<RoomClient>()!);
        var service = new VoiceChatService(Context, defs.VoiceChat ?? new VoiceChatDefinition(), transport);
        Context.Add(() => service);
        StartupManager.GameplayCreated += () =>
        {
            var match = StartupManager.GamePlayManager!;
            service.Begin(match.RoomSettings);
            // Uses the captured match, since StartupManager.GamePlayManager may be another one or
            // null by the time this one is released.
            match.Released += () => service.End(match.RoomSettings);
        };
    }
}
