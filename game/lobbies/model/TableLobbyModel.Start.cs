/*
 * Carries a player's table from changes of terms and seats to the start of the match. Both kinds
 * of change lead to Follow, which reads the room's state and countdown, then starts the match,
 * shows the countdown or takes it back. _agreed holds the terms he plays for, and without it he is
 * told as not ready. Once _isAllReadyAndStarted is set, seat changes are ignored.
 */
using Mercavia.Engine;

namespace Mercavia;

// Who sits at the table, and when the match begins. The room service counts, and begins it.
public abstract partial class TableLobbyModel
{
    protected override void OnModeChanged()
    {
        if (!IsAtTable)
            return;
        if (_agreed != null && _agreed != GameModeSettings.Terms)
            AskAnew();
        ReadTable();
        Follow();
    }

    protected override void OnSeatsChanged()
    {
        if (!IsAtTable || _isAllReadyAndStarted)
            return;
        RaisePlayersChanged();
        // The room may have him as not ready although he agreed, so it is told again. Without an
        // entry for him the pattern fails and nothing is sent.
        if (_agreed != null && RoomPlayersSettings.GetRoomPlayerInfo(RoomSettings.MyPlayerId) is { IsReady: false })
            TellWhetherHePlays();
        Follow();
        Announce();
    }

    void RaisePlayersChanged()
    {
        if (RoomPlayerInfos.Any(seat => seat.Id == RoomSettings.MyPlayerId))
            PlayersChanged.Raise(World, [.. RoomPlayerInfos.OrderBy(seat => seat.Id != RoomSettings.MyPlayerId)]);
    }

    void TellWhetherHePlays() => RoomSettings.ChangePlayerReady(RoomSettings.MyPlayerId, _agreed != null);

    protected override void OnBack()
    {
        // Goes first: if the terms changed, AskAnew clears _agreed, and the next line then tells
        // that he isn't ready.
        OnModeChanged();
        TellWhetherHePlays();
    }

    /// <summary>Something else is played here than he has agreed to.</summary>
    void AskAnew()
    {
        _agreed = null;
        IsPlay = false;
        TellWhetherHePlays();
        BetManager.CancelReadyToStart();
        UpdatePlayButtonState(PlayButtonState.Play);
    }

    /// <summary>Shows how far the room has come.</summary>
    void Follow()
    {
        if (RoomSettings.CurrentRoomState == RoomState.ConfirmStart)
            StartMatch();
        else if (_isAllReadyAndStarted)
            return;
        else if (RoomSettings.Countdown is { } countdown)
            ShowCountdown(countdown);
        else if (StopCountdown())
        {
            Unblock();
            StartupManager.RememberCurrentRoom();
        }
    }

    void ShowCountdown((long End, double Seconds) countdown)
    {
        if (!StartMatchTimerHandler.IsNews(countdown))
            return;
        // A new end during a running countdown only resets the timer. Adding the listeners again
        // would raise every tick twice.
        if (!StartMatchTimerHandler.IsInitialized)
        {
            UpdatePlayButtonState(IsPlay ? PlayButtonState.Cancel : PlayButtonState.Play);
            StartMatchTimerHandler.TimerChanged += seconds => CountdownChanged.Raise(World, true, seconds);
            StartMatchTimerHandler.TimerElapsed += () =>
            {
                CountdownChanged.Raise(World, true, 0);
                // The stakes are being taken.
                if (IsPlay)
                    UpdatePlayButtonState(PlayButtonState.BlockCancel, Unblock);
            };
        }
        StartMatchTimerHandler.Initialize(countdown);
    }

    /// <summary>The table waits for others. False when nobody counted.</summary>
    bool StopCountdown()
    {
        // When the time has elapsed the handler is no longer initialized, but the button may still
        // be blocked, and that has to be undone too.
        if (!StartMatchTimerHandler.IsInitialized && CurrentState != PlayButtonState.BlockCancel)
            return false;
        StartMatchTimerHandler.Release();
        CountdownChanged.Raise(World, false, 0);
        return true;
    }

    void StartMatch()
    {
        if (_isAllReadyAndStarted)
            return;
        _isAllReadyAndStarted = true;
        // Drops the timer's listeners first, so that no later tick replaces the zero raised next.
        StartMatchTimerHandler.Release();
        CountdownChanged.Raise(World, true, 0);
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
