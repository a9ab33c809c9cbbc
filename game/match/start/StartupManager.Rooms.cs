using System.Collections;
using System.Runtime.CompilerServices;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

// Rooms of the service where players meet: the ways to their lobbies, and back into their matches.
public sealed partial class StartupManager : IRoomJoiner
{
    /// <summary>Seconds until nobody will tell any more who sits where.</summary>
    const double MAX_RECONNECT_DELAY = 8;

    const int MAX_ATTEMPTS_TO_RECONNECT = 3;

    /// <summary>Seconds after which a table for friends and bots stands inside this program.</summary>
    const double PatienceForPrivateTable = 3;

    /// <summary>By which others join the player's table, in whatever region they are; null while he is at none.</summary>
    public string? IdForJoin =>
        _private == null && CurrentRoomSettings != null && RoomManagement.CurrentRoom is { } room
            ? TempPvpRegionCodeService.ConvertToDigit(Context.Get<RoomClient>()!.RoomRegion ?? "") + RoomManagement.GetIdForJoin(room)
            : null;

    string SelectedRegion => PvpRegionSettingProvider.SelectedRegionSettingDef?.PhotonCode ?? "";

    /// <summary>
    /// Opens the lobby of a private match without a bet, on the board that the player chose. He has the first seat. Where nobody answers he
    /// plays with bots and guests.
    /// </summary>
    /// <param name="condition">An event whose rules the match gets.</param>
    public void StartGameWithoutBetMode(string condition = "")
    {
        if (IsBusy)
            return;
        Travel(Run());

        IEnumerator Run()
        {
            double due = World.Clock.RealTime + PatienceForPrivateTable;
            using var connecting = new ConnectToMultiplayerBackendCommand(Context, SelectedRegion, forceDisconnect: false);
            connecting.Execute();
            yield return Wait.Until(() => connecting.IsCompleted || World.Clock.RealTime > due);
            var room = connecting.IsCompleted ? OpenSharedRoom() : OpenPrivateRoom();
            Prepare(room);
            if (connecting.IsCompleted)
            {
                using var creating = new CreateRoomCommand(Context, room.GameModeSettings, MatchmakingConst.MaxPlayersInGameRoom);
                creating.Execute();
                yield return Wait.Until(() => creating.IsCompleted || World.Clock.RealTime > due);
                if (!creating.IsCompleted)
                    Prepare(room = OpenPrivateRoom());
            }
            if (_private != null)
                room.RoomPlayersSettings.SetPlayerProperties(0, RoomPlayerInfoProvider.GetPlayerInfo(room.MyPlayerId, UserInfo.MasterId));
            ShowLobby(LogicAtomWindowLobby.WndWithoutBet, isSlave: false);
        }

        void Prepare(RoomSettings room)
        {
            Modify(room.GameModeSettings, condition);
            if (MapSet.GetDefinition(Context.Get<ISelectedItemsProvider>("SelectedMapProvider")?.Selection[0]) is { } map)
                room.GameModeSettings.TakeBoard(World, map);
        }
    }

    /// <summary>Opens a lobby for bets: one for a player alone, who has no room yet, or for two friends, who have one of their own.</summary>
    public void StartGameWithBetMode(LogicAtomWindowLobby lobby) => OpenLobby(lobby, "", mode =>
        {
            mode.ModeWithBet = true;
            mode.ModeWithFriend = lobby == LogicAtomWindowLobby.WndWithBetAndFriend;
        });

    /// <summary>Opens the lobby where a player finds three others for a match of the tournament.</summary>
    /// <param name="tournamentId">It may have rules of its own.</param>
    public void StartGameTournamentMode(string tournamentId) =>
        OpenLobby(LogicAtomWindowLobby.WndTournamentMatch, tournamentId, static mode => mode.Tournament = true);

    /// <summary>Opens the lobby where a player finds a rival in the league that he chooses there.</summary>
    public void StartGameLeagueMode() => OpenLobby(LogicAtomWindowLobby.WndLeaguesLobby, "", static mode => mode.League = true);

    /// <param name="condition">An event whose rules the match gets; empty for any other match.</param>
    /// <param name="choose">Says what is played.</param>
    void OpenLobby(LogicAtomWindowLobby lobby, string condition, Action<GameModeSettings> choose)
    {
        if (IsBusy)
            return;
        Travel(Run());

        IEnumerator Run()
        {
            using var connecting = Connect(SelectedRegion);
            yield return Wait.Until(() => connecting.IsCompleted);
            var mode = OpenSharedRoom().GameModeSettings;
            Modify(mode, condition);
            choose(mode);
            if (mode.ModeWithFriend)
            {
                using var creating = new CreateRoomCommand(Context, mode, MatchmakingConst.MaxPlayersInWaitingRoomWithFriend);
                creating.Execute();
                yield return Wait.Until(() => creating.IsCompleted);
            }
            ShowLobby(lobby, isSlave: false);
        }
    }

    /// <summary>Joins a table by the id that players tell each other, or comes back to the match that is played there.</summary>
    /// <param name="waitAfterJoin">Seconds before its lobby opens.</param>
    public void JoinRoom(string launchParameters, double waitAfterJoin = 0)
    {
        if (IsBusy)
            return;
        bool isReturning = Variables.SavedRoomData?.RoomId == launchParameters;
        Travel(Run());

        IEnumerator Run()
        {
            LobbyUIManager.CloseWindowsByCondition(static window => window.TypeWindow.Is(WindowTraits.ClosesOnJoin));
            if (InvitationParametersFactory.Create(launchParameters) is not { } table)
            {
                FailToJoin(isReturning, ConnectionReason.UNDEFINED);
                yield break;
            }
            RoomSettings room;
            ConnectionReason? failure;
            do
            {
                using var connecting = Connect(table.Region);
                yield return Wait.Until(() => connecting.IsCompleted);
                room = OpenSharedRoom();
                failure = null;
                var joining = new JoinRoomCommand(Context, table.Code)
                    .TryFor(isReturning ? MAX_ATTEMPTS_TO_RECONNECT : 1)
                    .OnFailure(reason => failure = reason);
                joining.Execute();
                yield return Wait.Until(() => joining.IsCompleted);
                // The line has broken again. That says nothing of his match.
            } while (isReturning && failure != null && !RealtimeMultiplayerBackend.IsConnected);
            if (failure != null)
            {
                FailToJoin(isReturning, failure.Value);
                yield break;
            }
            var mode = room.GameModeSettings;
            Log.Info($"HandleJoinRoomSucceeded: roomId={table.Code} roomType={table.Lobby} roomState={mode.CurrentRoomState}");
            // Whoever played there finds out by the room's log whether it's true.
            if (mode.CurrentRoomState == RoomState.Finished && !isReturning)
                FailToJoin(isReturning: false, ConnectionReason.UNDEFINED);
            else if (mode.CurrentRoomState >= RoomState.ConfirmStart)
                yield return Return(room);
            // The two who sit there wait for another pair, not for a third.
            else if (mode.ModeWithFriend && RoomManagement.CurrentRoom?.PlayerCount > MatchmakingConst.MaxPlayersInWaitingRoomWithFriend)
            {
                RoomManagement.LeaveRoom();
                FailToJoin(isReturning: false, ConnectionReason.InvitationExpired);
            }
            else
            {
                yield return Wait.Seconds(waitAfterJoin);
                if (RoomManagement.CurrentRoom != null)
                {
                    ShowLobby(GetLobby(mode), isSlave: true);
                    InvitesHandler.ForgetInvitesTo(launchParameters);
                    if (InvitesHandler.LastInviteRoomId == launchParameters && Context.Get<IAchievementManager>() is { } achievements)
                    {
                        achievements.SetAchievementGroupProgress(AchievementGroup.FriendlyMarket);
                        achievements.Upload();
                    }
                    InvitesHandler.ResetLastInviteRoomId();
                }
                else
                {
                    Log.Info("HandleJoinedRoomLobby Current room is null");
                    FailToJoin(isReturning: false, ConnectionReason.RoomDoesNotExist);
                }
            }
        }
    }

    /// <summary>Plays with whoever names the same table, without a lobby: to try matches out.</summary>
    public void MeetAt(string table)
    {
        if (IsBusy)
            return;
        Travel(Run());

        IEnumerator Run()
        {
            LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndConnecting);
            using var connecting = Connect(SelectedRegion);
            yield return Wait.Until(() => connecting.IsCompleted);
            var room = OpenSharedRoom();
            var (mode, seats) = (room.GameModeSettings, room.RoomPlayersSettings);
            mode.AddModification("table", table);
            var wish = mode.ToTable();
            void OpenTable(ConnectionReason reason) => RoomManagement.CreateRoom("", wish, maxPlayers: 2);
            RoomManagement.RandomJoinFailed += OpenTable;
            RoomManagement.JoinRandomRoom(wish);
            yield return Wait.Until(() => seats.PlayerCount == 2);
            RoomManagement.RandomJoinFailed -= OpenTable;
            if (room.IsMaster)
                room.CurrentRoomState = RoomState.ConfirmStart;
            yield return Wait.Until(() => mode.CurrentRoomState >= RoomState.ConfirmStart);
            _road = null;
            Start(LogicAtomWindowLobby.WndWithoutBet);
        }
    }

    void IRoomJoiner.JoinRoom(string id) => JoinRoom(id);

    /// <summary>Leaves a lobby for another table.</summary>
    public void LeaveRoom(Action onLeft)
    {
        BetManager.CancelReadyToStart();
        ForgetCurrentRoom();
        LobbyUIManager.CloseWindow(_typeLastWnd, WindowResult.Quit);
        CloseRoom();
        new LeaveRoomCommand(Context).OnDone(onLeft).Execute();
    }

    /// <summary>Lets the player find back to the present room after the program has ended.</summary>
    public void RememberCurrentRoom()
    {
        if (IdForJoin is not { } id)
            return;
        var data =
            Variables.SavedRoomData is { } known && known.RoomId == id
                ? known
                : new SavedRoomData(UserInfo.MasterId, id, "", PremiumBasketWasBeenUsed: false, Smile3DUseCount: 0, null);
        var room = CurrentRoomSettings!;
        Log.Info($"RememberCurrentRoom. Id for join: {id}. Room id: {room.RoomId}");
        bool isWaiting = room.CurrentRoomState < RoomState.ConfirmStart;
        bool isForChips = room.GameModeSettings.IsForChips;
        new SaveRoomDataCommand(
            Context,
            data with
            {
                PlayerId = room.MyPlayerId,
                IsWaiting = isWaiting,
                IsForChips = isForChips,
            }
        ).Execute();
    }

    /// <summary>The player is cut off from a table or a match, and will be led back there: his stake stays on it.</summary>
    public bool IsLedBack =>
        Variables.SavedRoomData != null && RoomManagement.CurrentRoom is not { CurrentRoomState: < RoomState.ConfirmStart };

    /// <param name="caller">For the log.</param>
    public void ForgetCurrentRoom([CallerMemberName] string caller = "") =>
        new ForgetSavedRoomDataCommand(Context)
            .WithLogs($"ForgetCurrentRoom. Caller: {caller}. Room state: {CurrentRoomSettings?.CurrentRoomState}")
            .Execute();

    /// <summary>Takes back the player's seat in a match that is under way, and plays his board up to the present.</summary>
    IEnumerator Return(RoomSettings room)
    {
        RealtimeMultiplayerBackend.Disconnected += OnDisconnected;
        double due = World.Clock.RealTime + MAX_RECONNECT_DELAY;
        if (!room.KnowsSeats)
            Log.Info("Reconnecting:: I don't know if i ever was in this room before");
        // The line may have broken again: outside the room nobody knows which match it is.
        yield return Wait.Until(() => room.RoomId != null && (room.KnowsSeats || World.Clock.RealTime > due));
        Log.Info("Reconnecting:: players list updated");
        RoomPlayerInfo? FindSeat() =>
            room.RoomPlayersSettings.RoomPlayerInfos.FirstOrDefault(seat =>
                seat.GameServiceId == UserInfo.MasterId && seat.OwnerId.IsNullOrEmpty()
            );
        bool isOpen = room.GameModeSettings.IsNoBetMode() || room.GameModeSettings.CurrentRoomState == RoomState.InProgress;
        // It may still be about to begin, or never have done so.
        if (!isOpen && FindSeat() is { } own)
        {
            room.ChangePlayerId(own.Id!);
            OpenMatch(room, () => isOpen = true);
            yield return Wait.Until(() => isOpen);
        }
        if (FindSeat() is not { } seat)
        {
            Log.Error("No corresponding disconnected players found");
            FailToJoin(isReturning: true, ConnectionReason.UNDEFINED);
            yield break;
        }
        RememberCurrentRoom();
        Variables.SavedRoomData = Variables.SavedRoomData! with { LastReconnectAttemptTime = World.Time.GetUtcNow().UtcDateTime };
        Log.Info($"Rejoined players count: {room.RoomPlayersSettings.GetSeatsOf(seat.Id!).Count}");
        bool? isBack = null;
        var match = InitializeGameplay(room);
        match.ReconstructionComplete += () => isBack = true;
        match.ReconstructionFailed += () =>
        {
            isBack = false;
            match.GameLeft -= LeaveGame;
        };
        match.InitReconstruction(seat.Id!);
        yield return Wait.Until(() => isBack != null);
        if (isBack == true)
        {
            GameStateNotifier.Notify(GameState.Start);
            ShowMatch();
            BoardReconstructionComplete?.Invoke();
        }
        else
            FailToJoin(isReturning: true, ConnectionReason.UNDEFINED);
    }

    /// <summary>Lets the player wait for something, behind a spinner.</summary>
    void Travel(IEnumerator road)
    {
        _road = CoroutineManager.StartCoroutine(Run());

        IEnumerator Run()
        {
            UIRoot.ShowSpinner(SpinnerFlag.ConnectScreen);
            try
            {
                yield return road;
            }
            finally
            {
                UIRoot.HideSpinner(SpinnerFlag.ConnectScreen);
            }
        }
    }

    /// <summary>Ends when the player is connected. If he gives up, he is on his way to the menu.</summary>
    RestoreBackendConnectionCommand Connect(string region)
    {
        var connecting = new RestoreBackendConnectionCommand(Context, region).OnCancel(() =>
        {
            ForgetCurrentRoom();
            LeaveGame(GameState.MainMenu);
        });
        connecting.Execute();
        return connecting;
    }

    /// <summary>
    /// The player is in no room any more, and in none yet: whatever room his client comes into next has these settings.
    /// </summary>
    RoomSettings OpenSharedRoom()
    {
        CloseRoom();
        var client = Context.Get<RoomClient>()!;
        var room = new RoomSettings(client, GameplayMessaging, MatchmakingConst.MaxPlayersInGameRoom, Log)
        {
            CreateRoomPlayerInfo = id => RoomPlayerInfoProvider.GetPlayerInfo(id, client.UserId),
        };
        room.AllPlacesAreOccupied += () =>
        {
            // A lobby that is open tells it itself, and knows where to go from there.
            if (!LobbyUIManager.IsWindowOpened(_typeLastWnd))
                FailToJoin(isReturning: false, ConnectionReason.RoomIsFull);
        };
        return Open(room);
    }

    void LeaveSharedRoom(bool isGivenUp)
    {
        RealtimeMultiplayerBackend.Disconnected -= OnDisconnected;
        if (RoomManagement.CurrentRoom is not { } room)
            return;
        if (isGivenUp && !room.GameSettings.IsNoBetMode())
            GameService.ExecuteCloudScript(CloudScripts.SetRecentGameStatusLeaved.WithPayload(room.Id).MakeSeveralAttempts());
        RoomManagement.LeaveRoom();
    }

    // Once the match is over nobody has to come back to it: he reads its result in peace.
    void OnDisconnected()
    {
        if (GamePlayManager is not { IsGameOver: true })
            LeaveGame(GameState.Disconnected);
    }

    void ShowLobby(LogicAtomWindowLobby lobby, bool isSlave)
    {
        // It goes with the room, whatever ends that.
        _typeLastWnd = lobby;
        // Whoever comes straight back to a table has passed no menu.
        if (!LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndTopPanel))
            LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndTopPanel);
        LobbyUIManager
            .Show(new LobbyParams(lobby, CurrentRoomSettings!, isSlave))
            ?.OnAfterClosed(result =>
            {
                if (result == WindowResult.Back)
                    LeaveGame(GameState.MainMenu);
            });
    }

    static LogicAtomWindowLobby GetLobby(GameModeSettings mode) =>
        mode switch
        {
            { ModeWithFriend: true } => LogicAtomWindowLobby.WndWithBetAndFriend,
            { ModeWithBet: true } => LogicAtomWindowLobby.WndWithBetSolo,
            { Tournament: true } => LogicAtomWindowLobby.WndTournamentMatch,
            { League: true } => LogicAtomWindowLobby.WndLeaguesLobby,
            _ => LogicAtomWindowLobby.WndWithoutBet,
        };

    /// <summary>Tells the player why he has no seat, and leads him to the menu.</summary>
    void FailToJoin(bool isReturning, ConnectionReason reason)
    {
        Log.Info($"HandleJoinRoomFailed. Failed to join room: {reason}");
        var saved = Variables.SavedRoomData;
        bool wasWaiting = saved is { IsWaiting: true };
        ForgetCurrentRoom();
        BetManager.CancelReadyToStart();
        if (isReturning && saved is { IsWaiting: false, IsForChips: true })
        {
            TellOfStake(saved.RoomId);
            return;
        }
        if (isReturning && !wasWaiting)
        {
            TellMatchOver(Locales.GameUI.ReconnectTxtFailDescription);
            return;
        }
        var text =
            isReturning ? Localization.GetRxLocale("reconnect_txt_table_closed")
            : reason == ConnectionReason.CrossPlatformPremission ? Locales.GameUI.FailedJoinLobbyPlatformPermissionsDenied
            : reason is ConnectionReason.InvitationExpired or ConnectionReason.RoomIsFull
                ? Locales.GameCommon.FeedbackTxtInviteNoTableAvailable
            : InvitesHandler.ForgetClosedTable() ? Localization.GetRxLocale("feedback_txt_invite_table_closed")
            : Locales.GameCommon.FeedbackTxtIDNotAvailable;
        TellNoSeat(text);
    }

    void TellNoSeat(IRxLocale? text) => LobbyUIManager.TellNoSeat(text, () => LeaveGame(GameState.MainMenu));

    /// <summary>Tells a player what became of the match to which he comes back too late.</summary>
    void TellMatchOver(IRxLocale text) =>
        LobbyUIManager.Tell(Emoji.ChequeredFlag, Locales.GameUI.ReconnectTxtHeader, text, () => LeaveGame(GameState.MainMenu));

    /// <summary>A match went on without the player, or its server is gone: the backend knows what became of his chips.</summary>
    void TellOfStake(string room)
    {
        const int Attempts = 3;
        UIRoot.ShowSpinner(SpinnerFlag.Reconnect);
        GameService.ExecuteCloudScript(
            CloudScripts
                .FinishGameV2.WithPayload(new FinishGameRequest(room, null, null, null, null))
                .MakeSeveralAttempts(Attempts)
                .OnSuccess(result =>
                    Tell(
                        (result.Players.FirstOrDefault(player => player.PlayfabId == UserInfo.MasterId)?.Reward ?? 0) switch
                        {
                            > 0 => Locales.GameUI.ReconnectTxtWon,
                            0 => Locales.GameUI.ReconnectTxtStakeBack,
                            < 0 => Locales.GameUI.ReconnectTxtStakeLost,
                        }
                    )
                )
                .OnFailure(_ => Tell(Locales.GameUI.ReconnectTxtFailDescription))
        );

        void Tell(IRxLocale text)
        {
            UIRoot.HideSpinner(SpinnerFlag.Reconnect);
            TellMatchOver(text);
        }
    }
}
