using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>From a lobby into its match: the players meet, and the backend takes their stakes.</summary>
sealed class StartWay(IContext context) : Entity(context)
{
    /// <summary>Seconds in which a lobby says goodbye. Somebody may still vanish.</summary>
    const float TIME_TO_WAIT_BEFORE_UPDATE_PLAYERS = 2;

    /// <summary>Starts the match of a lobby for bets, unless somebody vanishes in the last seconds.</summary>
    public void StartIfAllReady(LogicAtomWindowLobby lobby)
    {
        if (StartupManager.CurrentRoomSettings == null || StartupManager.IsBusy)
            return;
        StartupManager.ComeFrom(lobby);
        LobbyUIManager.EndQuestions();
        StartupManager.SetOut(Run());

        IEnumerator Run()
        {
            yield return Wait.RealSeconds(TIME_TO_WAIT_BEFORE_UPDATE_PLAYERS);
            StartupManager.Arrive(lobby);
        }
    }

    /// <summary>Starts the match of the present room.</summary>
    /// <param name="lobby">Where its players come from.</param>
    public void Start(LogicAtomWindowLobby lobby)
    {
        if (StartupManager.CurrentRoomSettings is not { } room || StartupManager.IsBusy)
            return;
        StartupManager.IsStarting = true;
        StartupManager.ComeFrom(lobby);
        if (!StartupManager.IsPrivate)
        {
            StartupManager.RememberCurrentRoom();
            RealtimeMultiplayerBackend.Disconnected += StartupManager.OnDisconnected;
        }
        // Whoever had been asked whether he wants to leave the table can't answer any more.
        LobbyUIManager.EndQuestions();
        LobbyUIManager.CloseWindowsByCondition(static window => !window.TypeWindow.Is(WindowTraits.MeetsMatch));
        foreach (var id in new[] { lobby, LogicAtomWindowLobby.WndSocialPanel, LogicAtomWindowLobby.WndTopPanel })
            if (LobbyUIManager.HasWindow(id) && LobbyUIManager.GetWindow(id) is { IsActiveView: true } window)
                window.Visibility?.Hide();
        var versus = IVersusShowBehaviour.For(Context, room);
        versus.Initialized += () =>
        {
            if (!IsStillIn(room))
                return;
            if (StartupManager.IsPrivate)
                Begin();
            else
                OpenMatch(room, Begin);
        };
        versus.Initialize();
    }

    /// <summary>Asks the backend for the match. Without one the player is led to the menu.</summary>
    public void OpenMatch(RoomSettings room, Action begin)
    {
        void End(Action then)
        {
            BetManager.StartSucceeded -= Succeed;
            BetManager.StartCanceled -= Cancel;
            if (IsStillIn(room))
                then();
        }
        // Whoever is cut off just now comes back like anybody else: he may miss what is decided meanwhile.
        void Succeed() =>
            End(
                FastReconnector.Reconnecting || StartupManager.HasMissedBegin
                    ? () => StartupManager.LeaveGame(GameState.Disconnected)
                    : begin
            );
        void Cancel() =>
            End(() =>
            {
                if (StartupManager.CanPlay(room.GameModeSettings, room.RoomPlayersSettings.RoomPlayerInfos.Count(seat => seat.IsConnected)))
                {
                    StartupManager.FailToStart(GameplayManager.FailReason.Canceled);
                    return;
                }
                Log.Info(
                    "One or more players have disconnected during the match initialization, not enough players to start match or master is gone, canceling"
                );
                StartupManager.FailToStart(GameplayManager.FailReason.PlayerLeft);
            });
        BetManager.StartSucceeded += Succeed;
        BetManager.StartCanceled += Cancel;
        BetManager.StartGame(room);
    }

    /// <summary>He may have left meanwhile.</summary>
    bool IsStillIn(RoomSettings room) => StartupManager.CurrentRoomSettings == room && !StartupManager.IsLeaving;

    void Begin()
    {
        GameplayManager match;
        try
        {
            match = StartupManager.InitializeGameplay(StartupManager.CurrentRoomSettings!);
        }
        // Others have written what the room says: whatever that is, this player gets back to his menu.
        catch (Exception e)
        {
            Log.Exception(e);
            StartupManager.FailToStart(GameplayManager.FailReason.Canceled);
            return;
        }
        match.StartSucceeded += StartupManager.OnStartSucceeded;
        match.StartFailed += StartupManager.FailToStart;
        match.Start();
    }
}
