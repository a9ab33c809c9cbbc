using Mercavia.Engine;

namespace Mercavia;

// The way to a table, and from there to the match. Its master says when the match begins; everybody else only shows the countdown.
public sealed partial class SoloLobbyModel
{
    const int Seats = 4;

    /// <summary>So near to the match nobody turns back.</summary>
    const double PointOfNoReturn = 7;

    /// <summary>The match is on its way: nothing starts it twice.</summary>
    bool _isAllReadyAndStarted;

    /// <summary>Who sat at the table when it was last looked at.</summary>
    IReadOnlyList<string?> _seated = [];

    ICommand? _search;

    bool CanPlay => StartupManager.CanPlay(GameModeSettings, RoomPlayerInfos.Count);

    bool AreAllReady => RoomPlayerInfos.Count(seat => seat.IsReady) == Seats;

    /// <summary>Looks for a table, or gives up what he has found.</summary>
    /// <param name="roomName">The table that he chose, if he did.</param>
    public void Play(string? roomName = null)
    {
        if (CurrentState is not (PlayButtonState.Play or PlayButtonState.Cancel))
            return;
        if (IsPlay)
        {
            StopPlaying();
            return;
        }
        IsPlay = true;
        Variables.SavedBet = new(_betIndex, WithoutBoosters, TeamMode, QuickGame);
        PlayTriggered.Raise(World);
        UpdatePlayButtonState(PlayButtonState.WaitResponse, Unblock);
        Search(roomName);
    }

    /// <summary>Lets the button work again as soon as it may.</summary>
    void Unblock()
    {
        if (!IsPlay)
            UpdatePlayButtonState(PlayButtonState.Play);
        else if (StartMatchTimerHandler.GetCurrentTime() < PointOfNoReturn || AreAllReady || _isAllReadyAndStarted)
            UpdatePlayButtonState(PlayButtonState.BlockCancel, Unblock);
        else
            UpdatePlayButtonState(PlayButtonState.Cancel);
    }

    void Search(string? roomName)
    {
        bool IsStopped() => !IsPlay;
        var config = MatchingConfig;
        ICommand find =
            EntryMode == EntryMode.JoinRoom
                ? new JoinRoomBetCommand(Context, roomName ?? "", config, static () => { }, static () => { }, IsStopped)
            : EntryMode == EntryMode.FindOrCreateRoom ? new FindOrCreateRoomBetCommand(Context, config, static () => { }, IsStopped)
            : new CreateRoomBetCommand(Context, config, static () => { }, IsStopped).WithMaxPlayers(
                BetValue >= Config.MinBetForSoloOneVsOne ? MatchmakingConst.MaxPlayersInSoloGameRoomWithHighBet : Seats
            );
        var search = _search = new SequenceCommand { new JoinLobbyCommand(Context), find };
        search
            .OnDone(() =>
            {
                if (_search != search)
                    return;
                _search = null;
                if (IsPlay && !IsAtTable)
                    OnSearchFailed();
            })
            .Execute();
    }

    /// <summary>Whatever it still finds is left again.</summary>
    void StopSearch() => _search = null;

    /// <summary>Whoever came by a table's number has none set aside yet.</summary>
    void SetStakeAside()
    {
        if (!BetChecker.CanSetBet(BetValue))
        {
            OnBetConfirmed(false);
            return;
        }
        BetManager.BetConfirmed += OnBetConfirmed;
        BetManager.ReadyToStart(GameModeSettings);
        OnSeatsChanged();
    }

    void OnBetConfirmed(bool isSetAside)
    {
        BetManager.BetConfirmed -= OnBetConfirmed;
        if (isSetAside || !IsPlay)
            return;
        StopPlaying();
        InsufficientFunds.Raise(World);
    }

    protected override void OnNoSeat() => OnSearchFailed();

    void OnSearchFailed()
    {
        StopPlaying();
        FailedJoinRoom.Raise(World);
    }

    /// <summary>Leaves the table, or the search for one. The stake comes back.</summary>
    void StopPlaying()
    {
        StopSearch();
        StopCountdown();
        IsPlay = false;
        _isAllReadyAndStarted = false;
        UpdatePlayButtonState(PlayButtonState.CoolDown, Unblock);
        StartupManager.ForgetCurrentRoom();
        LeaveTable();
        UserGoToPathState(UserPathState.EnterLobbyScreen);
    }

    void LeaveTable()
    {
        if (IsAtTable)
        {
            RoomSettings.RemoveSelf();
            RoomManagement.LeaveRoom();
        }
        RoomPlayersSettings.Release();
        _seated = [];
        BetManager.CancelReadyToStart();
    }

    void OnJoinedRoom()
    {
        // He has given up meanwhile.
        if (!IsPlay)
        {
            LeaveTable();
            return;
        }
        StartupManager.RememberCurrentRoom();
        ReadTable();
        JoinedRoom.Raise(World);
        OnSeatsChanged();
        Announce();
    }

    void OnLeftRoom()
    {
        // Not of his own will: the table is gone. If it's the line, he will be led back.
        if (IsPlay && !_isAllReadyAndStarted && RealtimeMultiplayerBackend.IsConnected)
            OnSearchFailed();
        else
            Announce();
        LeftRoom.Raise(World);
    }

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
        var newcomers = RoomPlayerInfos.Select(seat => seat.Id).Except(_seated).ToArray();
        _seated = [.. RoomPlayerInfos.Select(seat => seat.Id)];
        if (newcomers.Length > 0)
            UpdatePlayButtonState(
                newcomers is [var id] && id == RoomSettings.MyPlayerId && RoomSettings.IsMaster
                    ? PlayButtonState.BlockCancelFirstPlayer
                    : PlayButtonState.BlockCancel,
                Unblock
            );
        if (!CanPlay)
        {
            if (StopCountdown())
                Unblock();
        }
        else if (AreAllReady)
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
        UpdatePlayButtonState(PlayButtonState.BlockCancel);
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
        StartupManager.StartIfAllReady(LogicAtomWindowLobby.WndWithBetSolo);
    }

    protected override void OnStartFailed()
    {
        StartFailed.Raise(World, StartFailedReason.Undefined);
        if (IsPlay)
            StopPlaying();
    }
}
