using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

// The way out, from wherever the player is.
public sealed partial class StartupManager
{
    /// <summary>Seconds until a farewell has reached everybody, or never will.</summary>
    const double FarewellLimit = 3;

    /// <summary>The match that he left last has ended with that: the others have won.</summary>
    internal bool HasEndedMatch { get; private set; }

    internal HopelessMatches HopelessMatches { get; } = new(context.World);

    /// <summary>Leaves a lobby for another table.</summary>
    public void LeaveRoom(Action onLeft)
    {
        BetManager.CancelReadyToStart();
        ForgetCurrentRoom();
        LobbyUIManager.CloseWindowsByCondition(IsLobby, WindowResult.Quit);
        CloseRoom();
        new LeaveRoomCommand(Context).OnDone(onLeft).Execute();
    }

    /// <summary>Leaves match and room, and says where the player goes. The match may be in the middle of a move: it ends with the frame.</summary>
    public void LeaveGame(GameState state)
    {
        Log.Info(
            $"{nameof(StartupManager)}.{nameof(LeaveGame)}. GameState: {state}. IsDisconnected: {!RealtimeMultiplayerBackend.IsConnected}. HasLeft: {HasLeft(state)}"
        );
        if (_isLeaving)
            return;
        _isLeaving = true;
        bool isHopeless =
            state == GameState.Disconnected
            && RealtimeMultiplayerBackend.IsInsideRoom
            && IdForJoin is { } id
            && HopelessMatches.NoteFailure(id);
        if (isHopeless)
            ForgetCurrentRoom();
        World.Routines.Start(Leave(state, HasLeft(state) || isHopeless && CurrentRoomSettings?.GameModeSettings.IsNoBetMode() == true));
    }

    /// <summary>
    /// The line is gone. Who is in a match or on his way into one leaves it, to come back. Once it is over nobody has to: he reads its result in peace.
    /// </summary>
    void OnDisconnected()
    {
        if (IsBusy && CurrentRoomSettings is { CurrentRoomState: >= RoomState.ConfirmStart } && GamePlayManager is not { IsGameOver: true })
            LeaveGame(GameState.Disconnected);
    }

    /// <summary>Who goes for good says so. Whoever only lost the line may come back, and who fell asleep among friends.</summary>
    bool HasLeft(GameState state) =>
        (state == GameState.Exit || state == GameState.Kicked && CurrentRoomSettings?.GameModeSettings.IsNoBetMode() == false)
        && !IsPrivate
        && RealtimeMultiplayerBackend.IsInsideRoom;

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
        HasEndedMatch = match?.BoardManager is { PlayersHolder.SelfPlayer: { } self } board && VictoryWatch.EndsWithout(board, self);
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
        LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndVersus);
        LobbyUIManager.CloseWindowsByCondition(IsLobby);
        if (_room is not (null or PrivateRoom) && RoomManagement.CurrentRoom is { } room)
        {
            if (isGivenUp && !room.GameSettings.IsNoBetMode())
                GameService.ExecuteCloudScript(CloudScripts.SetRecentGameStatusLeaved.WithPayload(room.Id).MakeSeveralAttempts());
            RoomManagement.LeaveRoom();
        }
        CloseRoom();
        _isLeaving = false;
        Log.Info("LEAVE GAME");
        GameStateNotifier.Notify(state);
    }
}
