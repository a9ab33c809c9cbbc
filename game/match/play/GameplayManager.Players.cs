namespace Mercavia;

public partial class GameplayManager
{
    /// <summary>A client is without a seat, and can't tell who leads, for a moment only. If it lasts, it has to come back.</summary>
    static readonly TimeSpan MAX_TIME_TO_DEFINE_MASTER = TimeSpan.FromSeconds(5);

    const double LAST_RECONNECT_ATTEMPT_TIMEOUT_IN_SECONDS = 10;

    DateTime? _masterPlayerNotDefinedSince;

    /// <summary>This client leads the room: it asks the rules for those who are gone, and watches over the match.</summary>
    public bool IsMaster
    {
        get
        {
            // Whoever is cut off leads nobody.
            if (BoardManager is { IsTutorialBoard: true } || RoomSettings.RoomId == null)
            {
                _masterPlayerNotDefinedSince = null;
                return false;
            }
            var seats = RoomSettings.RoomPlayersSettings;
            // Whether the master has one is his affair: others go on without him.
            if (seats.GetRoomPlayerInfo(RoomSettings.MyPlayerId) != null)
            {
                _masterPlayerNotDefinedSince = null;
                return RoomSettings.MyPlayerId == RoomSettings.MasterClientId;
            }
            Log.Error("GameplayManager.IsMaster: Player defined: False");
            OnMasterNotDefined(World.Time.GetUtcNow().UtcDateTime);
            return false;
        }
    }

    /// <summary>Whether a player who is gone has still time to come back.</summary>
    public bool CheckPlayerCanReconnect(Player? player) =>
        player?.NetPlayer.RoomInfo != null && _lost.MayReturn(player.NetPlayer.SlotIndex);

    /// <summary>Leaves the match to come back to it. Whoever did so a moment ago would do it for ever: he gives it up.</summary>
    void Reconnect()
    {
        Log.Info("Trying to reconnect...");
        double passed = double.PositiveInfinity;
        if (Variables.SavedRoomData?.LastReconnectAttemptTime is { } last)
        {
            passed = Math.Abs((World.Time.GetUtcNow().UtcDateTime - last).TotalSeconds);
            Log.Info($"Time, passed since last reconnect in seconds: {passed}. Last reconnect time: {last:T}");
        }
        if (passed < LAST_RECONNECT_ATTEMPT_TIMEOUT_IN_SECONDS)
        {
            Log.Warning($"Last reconnect timeout was not over (must be greater than {LAST_RECONNECT_ATTEMPT_TIMEOUT_IN_SECONDS})");
            new ForgetSavedRoomDataCommand(Context).Execute();
        }
        else
            Log.Info("Last reconnect timeout was over or not initiated, reconnect is allowed");
        LeaveGame(GameState.Disconnected);
    }

    void OnMasterNotDefined(DateTime now)
    {
        _masterPlayerNotDefinedSince ??= now;
        var passed = now - _masterPlayerNotDefinedSince.Value;
        if (passed <= MAX_TIME_TO_DEFINE_MASTER)
            return;
        Log.Error($"Master player was not defined for {passed}, reconnecting");
        _masterPlayerNotDefinedSince = null;
        LeaveGame(GameState.Disconnected);
    }

    // Everybody is played by his own client, and bots and guests whose owner is gone by the master. For people who are gone the rules decide.
    void UpdatePlayerBehaviour(Player player)
    {
        Log.Info($"UpdatePlayerBehaviour ({player.Id} - {player.NetPlayer.State})");
        player.PlayerBehaviour?.Release();
        player.PlayerBehaviour = null;
        if (player.NetPlayer.IsLocal || !player.NetPlayer.IsHere && IsMaster && player.NetPlayer.RoomInfo?.IsMember == false)
        {
            var players = BoardManager.PlayersHolder.Players;
            var others = players.Where(static other => !other.NetPlayer.IsMine);
            // Guests beside him could wake him, and would lose their match. Bots don't mind, and whoever has no rival left there waits for them, not they for him.
            bool IsAwaited() =>
                others.Any(static other => other is { IsConnected: true, IsBankrupt: false, IsBot: false })
                && players.Any(rival => rival is { IsConnected: true, IsBankrupt: false } && rival.Team != player.Team)
                && !others.Any(static other => other.IsLocalPerson);
            // Friends who play for nothing may go and eat.
            void Sleep()
            {
                if (!RoomSettings.GameModeSettings.IsNoBetMode())
                    BoardManager.Events.InformPlayerSleeps();
            }
            var away = player.NetPlayer.IsMine
                ? new AfkHandler(BoardManager.Events, IsAwaited, Sleep, () => LeaveGame(GameState.Kicked))
                : null;
            player.PlayerBehaviour = new PlayerBehaviour(player, BoardManager, GameView!, _sender, away);
        }
        else
            Log.Info(
                $"Can't update player behaviour ({player.Id} - {player.NetPlayer.State}), cause players logic does not exeuting at this client"
            );
    }

    void SilencePlayers()
    {
        foreach (var player in BoardManager.PlayersHolder.Players)
        {
            player.PlayerBehaviour?.Release();
            player.PlayerBehaviour = null;
        }
    }

    void OnSeatChanged(RoomPlayerInfo seat)
    {
        if (seat.IsConnected || GameView == null)
            return;
        if (BoardManager.PlayersHolder.GetPlayerById(seat.Id) is { } player)
            TakeOver(each => each == player);
        else
            Log.Error("No player with such id!");
    }

    void OnMasterClientSwitched()
    {
        Log.Info(
            "MasterClientSwitched. New master client id: " + RoomSettings.MasterClientId + ". current client id: " + RoomSettings.MyPlayerId
        );
        Log.Info(RoomSettings.MasterClientId == RoomSettings.MyPlayerId ? "I am new MasterClient" : "I am not a MasterClient");
        TakeOver(player => !player.NetPlayer.IsHere);
    }

    void TakeOver(Func<Player, bool> condition)
    {
        if (GameView == null || IsGameOver)
            return;
        Player[] players = [.. BoardManager.PlayersHolder.Players.Where(condition)];
        players.ForEach(UpdatePlayerBehaviour);
        if (players.Length > 0)
            BoardManager.BoardCommandsFacade.ReinitializeCurrentCommand(players);
    }

    // Whoever alters decisions plays on, unless it's this client.
    void OnPlayerReported(RoomPlayerInfo seat)
    {
        if (seat.GameServiceId.IsNullOrEmpty())
            Log.Error("unable to report player " + seat.Id + ": no playfab id was found");
        else
            ReportSystem.ReportPlayer(
                ReportEventID.GameplayHashMissmatched,
                new ReportMessage(
                    seat.GameServiceId,
                    $"User {seat.GameServiceId} (id: {seat.Id}, is bot: {seat.IsBot}) reported by {nameof(PlayerDecisionReceiver)}"
                ),
                ReportService.Playfab
            );
        if (seat.Id == RoomSettings.MyPlayerId)
            LeaveGame(GameState.Kicked);
    }

    // The room service may still keep his place.
    void OnReturnTimeIsOver(RoomPlayerInfo seat)
    {
        if (seat.IsBot || !IsMaster)
            return;
        Log.Warning("Player was disconnected and his timer is up but he is still in the photon room, kicking him");
        RoomSettings.KickPlayerById(seat.RTMultiplayerUserID);
    }
}
