using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

// The way out, from wherever the player is.
public sealed partial class StartupManager
{
    /// <summary>Seconds until a farewell has reached everybody, or never will.</summary>
    const double FarewellLimit = 3;

    /// <summary>So often within so many seconds a game may fail in a match, and come back. Then it can't play it.</summary>
    const int MostFailures = 3;

    /// <inheritdoc cref="MostFailures"/>
    const double FailureSpan = 60;

    // When that was lately.
    readonly Queue<double> _failures = [];

    // Into which matches he didn't get back, and how often.
    readonly Dictionary<string, int> _vainReturns = [];

    internal bool IsLeaving { get; private set; }

    /// <summary>Leaves a lobby for another table.</summary>
    public void LeaveRoom(Action onLeft)
    {
        BetManager.CancelReadyToStart();
        ForgetCurrentRoom();
        LobbyUIManager.CloseWindow(_typeLastWnd, WindowResult.Quit);
        CloseRoom();
        new LeaveRoomCommand(Context).OnDone(onLeft).Execute();
    }

    /// <summary>Leaves match and room, and says where the player goes. The match may be in the middle of a move: it ends with the frame.</summary>
    public void LeaveGame(GameState state)
    {
        Log.Info(
            $"{nameof(StartupManager)}.{nameof(LeaveGame)}. GameState: {state}. IsDisconnected: {!RealtimeMultiplayerBackend.IsConnected}. HasLeft: {HasLeft(state)}"
        );
        if (IsLeaving)
            return;
        IsLeaving = true;
        bool isHopeless = state == GameState.Disconnected && !IsPrivate && RealtimeMultiplayerBackend.IsInsideRoom && FailsAgain();
        if (isHopeless)
            ForgetCurrentRoom();
        World.Routines.Start(Leave(state, HasLeft(state) || isHopeless && CurrentRoomSettings?.GameModeSettings.IsNoBetMode() == true));
    }

    /// <summary>It wasn't the line: that holds.</summary>
    bool FailsAgain()
    {
        double now = World.Clock.RealTime;
        _failures.Enqueue(now);
        while (now > _failures.Peek() + FailureSpan)
            _failures.Dequeue();
        if (_failures.Count < MostFailures)
            return false;
        _vainReturns[IdForJoin!] = MostFailures;
        return true;
    }

    /// <summary>He didn't get back into the match of the present room, though the line holds.</summary>
    internal void NoteVainReturn()
    {
        if (RealtimeMultiplayerBackend.IsInsideRoom && IdForJoin is { } id)
            _vainReturns[id] = _vainReturns.GetValueOrDefault(id) + 1;
    }

    /// <summary>This program can't play a match, or isn't let in any more. The next one may try again.</summary>
    /// <param name="id">As in <see cref="IdForJoin"/>.</param>
    internal bool IsHopeless(string id) => _vainReturns.GetValueOrDefault(id) >= MostFailures;

    /// <summary>Leaves the match when the line breaks. Once it is over nobody has to come back to it: he reads its result in peace.</summary>
    internal void OnDisconnected()
    {
        if (GamePlayManager is not { IsGameOver: true })
            LeaveGame(GameState.Disconnected);
    }

    /// <summary>
    /// Who goes for good says so, and who has no seat in a match. Whoever only lost the line may come back, and who fell asleep among friends.
    /// </summary>
    bool HasLeft(GameState state) =>
        (state == GameState.Exit || state == GameState.Kicked && CurrentRoomSettings?.GameModeSettings.IsNoBetMode() == false || IsOnlooker)
        && !IsPrivate
        && RealtimeMultiplayerBackend.IsInsideRoom;

    // A match has begun without him. Nobody should be led back there.
    bool IsOnlooker =>
        CurrentRoomSettings is { KnowsSeats: true } room
        && RoomManagement.CurrentRoom?.CurrentRoomState >= RoomState.ConfirmStart
        && room.RoomPlayersSettings.GetRoomPlayerInfo(room.MyPlayerId) == null;

    /// <param name="isForGood">He doesn't come back.</param>
    IEnumerator Leave(GameState state, bool isForGood)
    {
        _road?.Stop();
        yield return Wait.EndOfFrame;
        // Nothing more happens on his board, whatever the others are told.
        var match = GamePlayManager;
        GamePlayManager = null;
        // Who is out may go: he has nothing left to give up.
        bool isGivenUp =
            state == GameState.Exit
            && match is { IsGameOver: false }
            && match.BoardManager?.PlayersHolder.SelfPlayer is not { IsBankrupt: true };
        match?.Release();
        bool hasLeft = false;
        if (isForGood)
        {
            void OnLeft() => hasLeft = true;
            double due = World.Clock.RealTime + FarewellLimit;
            RealtimeMultiplayerBackend.Left += OnLeft;
            RealtimeMultiplayerBackend.Leave();
            if (!hasLeft)
                yield return Wait.Until(() => hasLeft || World.Clock.RealTime > due);
            RealtimeMultiplayerBackend.Left -= OnLeft;
        }
        // Else his line has just broken, or is silent: nobody has heard his farewell.
        if (isGivenUp && !hasLeft && !IsPrivate)
            RoomManagement.LeaveLostMatch();
        FinalizeLeaveGame(state, isGivenUp);
    }

    void FinalizeLeaveGame(GameState state, bool isGivenUp)
    {
        (IsStarting, IsLeaving) = (false, false);
        LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndVersus);
        LobbyUIManager.CloseWindow(_typeLastWnd);
        if (!IsPrivate && CurrentRoomSettings != null)
            LeaveSharedRoom(isGivenUp);
        Log.Info("LEAVE GAME");
        CloseRoom();
        GameStateNotifier.Notify(state);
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
}
