namespace Mercavia;

public partial class GameplayManager
{
    MatchReturn? _return;
    Absence? _absence;

    // Where the match stood still last.
    int _frozenAt = -1;
    bool _isWindowBroken;

    /// <summary>Comes back into the match, to the seat that this client's player had before. Who is bankrupt watches on from there.</summary>
    public void InitReconstruction(string earlierId)
    {
        RoomSettings.GameModeSettings.CurrentRoomState = RoomState.InProgress;
        // The master's word that it begins may have got lost with his line.
        if (RoomSettings.Seed == null)
            RoomSettings.UpdateRoomProperties();
        RoomSettings.ChangePlayerId(earlierId);
        _start.Stop();
        _return?.Dispose();
        _return = new MatchReturn(Context, RoomSettings, _messages, Decisions);
        _return.HistoryObtained += log =>
        {
            _start.Chance = RoomSettings.Seed ?? log.Seed;
            Rebuild(board => _absence = new Absence(board));
        };
        _return.Completed += () =>
        {
            _return = null;
            Resume();
            if (_absence is { } absence)
                GameView?.Welcome(absence.Describe());
            _absence = null;
            ReconstructionComplete?.Invoke();
        };
        _return.Failed += () =>
        {
            ReconstructionFailed?.Invoke();
            LeaveGame(GameState.Disconnected);
        };
    }

    // What the others decided meanwhile, and who played this client's seats, is in the log of the room.
    void OnCameBack(string earlierId)
    {
        if (IsGameOver)
            return;
        Log.Info($"Back in the room. Taking the seat of {earlierId} again");
        Decisions.IsOnHold = true;
        if (BoardManager != null)
            SilencePlayers();
        InitReconstruction(earlierId);
    }

    void PlayAgain()
    {
        Decisions.Rewind();
        Rebuild();
    }

    /// <param name="watch">Gets the board before anything has happened on it.</param>
    void Rebuild(Action<BoardManagerBase>? watch = null)
    {
        ReleaseBoard();
        PrepareBoardManager();
        watch?.Invoke(BoardManager);
        BoardManager.BoardCommandsFacade.IsHurrying = true;
        BoardManager.TimeProgress.Value = Duration;
        BoardManager.Initialize(isRebuild: true);
    }

    // A window that got stuck is opened once more. If that doesn't help, its player decides nothing.
    void OnFrozen()
    {
        // Who was away for long comes back to a match that he plays anew in any case, with what he has missed.
        if (GameView == null || IsGameOver || _return != null)
            return;
        _isWindowBroken = _frozenAt == History.Length;
        _frozenAt = History.Length;
        PlayAgain();
    }

    void OnCaughtUp()
    {
        if (_return == null)
            Resume();
    }

    void Resume()
    {
        Log.Info("OnReconstructionComplete");
        BoardManager.BoardCommandsFacade.IsHurrying = false;
        ShowBoard(isUnderWay: true);
        // Before the first throw it stands still, and says nothing by itself.
        BoardManager.TimeProgress.OnNext(BoardManager.TimeProgress.CurrentValue);
        foreach (var player in BoardManager.PlayersHolder.Players)
            UpdatePlayerBehaviour(player);
        if (_isWindowBroken && Decisions.Request is { Player.PlayerBehaviour: not null } request)
            _sender.ConfirmPlayerDecision(request.Player, request.GetEmptyAnswer());
        else
            BoardManager.SetPlayerDecisionReceiver(Decisions);
        _isWindowBroken = false;
    }
}
