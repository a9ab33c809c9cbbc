using Mercavia.Engine;

namespace Mercavia;

// Who sits at the table, and when the match begins.
public abstract partial class TableLobbyModel
{
    protected override void OnMasterSwitched() => OnSeatsChanged();

    protected override void OnModeChanged()
    {
        if (!IsPlay || !IsAtTable)
            return;
        ReadTable();
        if (RoomSettings.CurrentRoomState == RoomState.ConfirmStart)
            StartMatch();
    }

    protected override void OnSeatsChanged()
    {
        if (!IsPlay || !IsAtTable || _isAllReadyAndStarted)
            return;
        RaisePlayersChanged();
        // Whoever sits down here wants to play.
        RoomSettings.ChangePlayerReady(RoomSettings.MyPlayerId, true);
        if (!HasEnoughPlayers)
        {
            if (StopCountdown())
                Unblock();
        }
        else if (StartsAtOnce)
            ConfirmStart();
        else
            StartCountdown();
        Announce();
    }

    void RaisePlayersChanged()
    {
        if (RoomPlayerInfos.Any(seat => seat.Id == RoomSettings.MyPlayerId))
            PlayersChanged.Raise(World, [.. RoomPlayerInfos.OrderBy(seat => seat.Id != RoomSettings.MyPlayerId)]);
    }

    void StartCountdown()
    {
        if (StartMatchTimerHandler.IsInitialized)
            return;
        RoomSettings.CurrentRoomState = RoomState.PreStartCountdown;
        UpdatePlayButtonState(PlayButtonState.Cancel);
        StartMatchTimerHandler.TimerChanged += seconds => CountdownChanged.Raise(World, true, seconds);
        StartMatchTimerHandler.TimerElapsed += () =>
        {
            CountdownChanged.Raise(World, false, 0);
            ConfirmStart();
        };
        StartMatchTimerHandler.Initialize();
    }

    /// <summary>Lets the table wait for others. False when nobody counted.</summary>
    bool StopCountdown()
    {
        if (!StartMatchTimerHandler.IsInitialized)
            return false;
        StartMatchTimerHandler.Release();
        CountdownChanged.Raise(World, false, 0);
        RoomSettings.CurrentRoomState = RoomState.Lobby;
        return true;
    }

    void ConfirmStart()
    {
        if (RoomSettings.IsMaster)
            StartMatch();
    }

    void StartMatch()
    {
        if (_isAllReadyAndStarted)
            return;
        _isAllReadyAndStarted = true;
        StartMatchTimerHandler.Release();
        CountdownChanged.Raise(World, false, 0);
        UpdatePlayButtonState(PlayButtonState.BlockCancel, Unblock);
        RoomSettings.CurrentRoomState = RoomState.ConfirmStart;
        StartupManager.StartIfAllReady(Lobby);
    }

    protected override void OnStartFailed()
    {
        StartFailed.Raise(World, StartFailedReason.Undefined);
        if (IsPlay)
            StopPlaying();
    }
}
