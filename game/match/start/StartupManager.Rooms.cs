using Mercavia.Engine;

namespace Mercavia;

// Rooms of the service where players meet.
public sealed partial class StartupManager
{
    /// <summary>Opens a lobby for bets: one for a player alone, who has no room yet, or for two friends, who have one of their own.</summary>
    public void StartGameWithBetMode(LogicAtomWindowLobby lobby)
    {
        if (IsBusy)
            return;
        var room = OpenSharedRoom();
        Modify(room.GameModeSettings, "");
        room.GameModeSettings.ModeWithBet = true;
        room.GameModeSettings.ModeWithFriend = lobby == LogicAtomWindowLobby.WndWithBetAndFriend;
        new SequenceCommand { new ShowSpinnerCommand(Context, SpinnerFlag.ConnectScreen), new ReachRoomsCommand(Context) }
            .OnDone(() =>
            {
                if (room.GameModeSettings.ModeWithFriend && RealtimeMultiplayerBackend.IsConnected)
                    CreateRoom(room, maxPlayers: 2, () => Enter(room, lobby));
                else
                    Enter(room, lobby);
            })
            .Execute();
    }

    void Enter(RoomSettings room, LogicAtomWindowLobby lobby)
    {
        UIRoot.HideSpinner(SpinnerFlag.ConnectScreen);
        // He may have gone elsewhere.
        if (CurrentRoomSettings != room)
            return;
        if (RealtimeMultiplayerBackend.IsConnected)
            ShowLobby(lobby, isSlave: false);
        else
            ShowJoinFailedNotification("lobby_txt_launch_error");
    }

    /// <summary>Goes on when the room is there, or when it can't be made.</summary>
    void CreateRoom(RoomSettings room, int maxPlayers, Action goOn)
    {
        void End()
        {
            RoomManagement.JoinedRoom -= End;
            RoomManagement.CreateRoomFailed -= Fail;
            goOn();
        }
        void Fail(ConnectionReason reason) => End();
        RoomManagement.JoinedRoom += End;
        RoomManagement.CreateRoomFailed += Fail;
        if (!RoomManagement.CreateRoom("", room.GameModeSettings.ToTable(), maxPlayers))
            End();
    }

    /// <summary>The player is in none yet: whatever room his client comes into has these settings.</summary>
    RoomSettings OpenSharedRoom(int maxPlayers = 4)
    {
        CloseRoom();
        var client = Context.Get<Services.RoomClient>()!;
        return Open(
            new RoomSettings(client, GameplayMessaging, maxPlayers, Log)
            {
                OwnSeat = id => RoomPlayerInfoProvider.GetPlayerInfo(id, client.UserId),
            }
        );
    }

    void ShowLobby(LogicAtomWindowLobby lobby, bool isSlave)
    {
        // It goes with the room, whatever ends that.
        _typeLastWnd = lobby;
        LobbyUIManager
            .ShowWindow(lobby, new LobbyParams(CurrentRoomSettings!, isSlave))
            ?.OnAfterClosed(result =>
            {
                if (result == WindowResult.Back)
                    LeaveGame(GameState.MainMenu);
            });
    }

    void ShowJoinFailedNotification(LocaleKey reason)
    {
        Log.Info("Failed to join room");
        UIRoot.HideSpinner(SpinnerFlag.ConnectScreen);
        LobbyUIManager
            .ShowWindow(
                LogicAtomWindowLobby.WndModalDialog,
                new DialogData().WithDescription(reason).WithButton("gui_btn_ok", ButtonCommands.Close)
            )
            ?.OnAfterClosed(() => LeaveGame(GameState.MainMenu));
    }
}
