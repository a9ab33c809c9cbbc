using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>From a lobby into its match: the players meet, and the backend says who has paid for it.</summary>
sealed class StartWay(IContext context) : Entity(context)
{
    /// <summary>Seconds in which a lobby says goodbye.</summary>
    const float TIME_TO_WAIT_BEFORE_UPDATE_PLAYERS = 2;

    /// <summary>Starts the match of a lobby for bets, when that has said goodbye.</summary>
    public void StartSoon(LogicAtomWindowLobby lobby)
    {
        StartupManager.SetOut(Run());

        IEnumerator Run()
        {
            LobbyUIManager.EndQuestions();
            yield return Wait.RealSeconds(TIME_TO_WAIT_BEFORE_UPDATE_PLAYERS);
            yield return Begin(lobby);
        }
    }

    /// <summary>Starts the match of the present room.</summary>
    /// <param name="lobby">Where its players come from.</param>
    public void Start(LogicAtomWindowLobby lobby) => StartupManager.SetOut(Begin(lobby));

    /// <inheritdoc cref="Start"/>
    public IEnumerator Begin(LogicAtomWindowLobby lobby)
    {
        if (StartupManager.CurrentRoomSettings is not { } room)
            yield break;
        // Whoever had been asked whether he wants to leave the table can't answer any more.
        LobbyUIManager.EndQuestions();
        LobbyUIManager.CloseWindowsByCondition(static window => !window.TypeWindow.Is(WindowTraits.MeetsMatch));
        foreach (var id in new[] { lobby, LogicAtomWindowLobby.WndSocialPanel, LogicAtomWindowLobby.WndTopPanel })
            if (LobbyUIManager.HasWindow(id) && LobbyUIManager.GetWindow(id) is { IsActiveView: true } window)
                window.Visibility?.Hide();
        StartupManager.RememberCurrentRoom();
        bool haveMet = false;
        var versus = IVersusShowBehaviour.For(Context, room);
        versus.Initialized += () => haveMet = true;
        versus.Initialize();
        yield return Wait.Until(() => haveMet);
        if (!StartupManager.IsPrivate)
            yield return OpenMatch(room);
        Play();
    }

    /// <summary>Asks the backend for the match. Whom it has none for is led to the menu, and goes no further.</summary>
    public IEnumerator OpenMatch(RoomSettings room)
    {
        bool? isOpen = null;
        void Succeed() => isOpen = true;
        void Cancel() => isOpen = false;
        BetManager.StartSucceeded += Succeed;
        BetManager.StartCanceled += Cancel;
        try
        {
            BetManager.StartGame(room);
            yield return Wait.Until(() => isOpen != null);
        }
        finally
        {
            BetManager.StartSucceeded -= Succeed;
            BetManager.StartCanceled -= Cancel;
        }
        if (isOpen == false)
            StartupManager.FailToStart(GameplayManager.FailReason.Canceled);
        // Whoever is cut off just now comes back like anybody else: he may miss what is decided meanwhile.
        else if (FastReconnector.Reconnecting || StartupManager.HasMissedBegin)
            StartupManager.LeaveGame(GameState.Disconnected);
    }

    void Play()
    {
        GameplayManager match;
        try
        {
            match = StartupManager.InitializeGameplay();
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
