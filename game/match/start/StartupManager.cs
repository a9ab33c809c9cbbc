using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Takes the player from the menus or an invitation into a match, back into one that was interrupted, and out of it again. Each way in has a
/// class of its own beside this one, whose name ends with Way; here is what they share.
/// </summary>
public sealed partial class StartupManager(IContext context) : Entity(context), IRoomJoiner
{
    /// <summary>Frames until a board is seen to lack pictures.</summary>
    const int FirstFrames = 2;

    /// <summary>Seconds that the match waits for them at most.</summary>
    const float PaintingTime = .6f;

    /// <summary>Seconds in which a board stands there that was hurried to.</summary>
    const float HurryTime = 5;

    // The way that the player is on, to a lobby or into a match. There is one at a time.
    Routine? _road;

    // He is on his way out.
    bool _isLeaving;

    // Where he sits, before the match and in it. Null in the menus.
    PresentRoom? _room;

    /// <summary>No match came of it; the player is on his way to the menus.</summary>
    public event Action? StartFailed;

    public event Action<RoomSettings>? GameStarted;

    /// <summary>There is a <see cref="GamePlayManager"/>, still without a board.</summary>
    public event Action? GameplayCreated;

    /// <summary>The player is back in a match that had been interrupted.</summary>
    public event Action? BoardReconstructionComplete;

    /// <summary>Null outside a match.</summary>
    public GameplayManager? GamePlayManager { get; private set; }

    /// <summary>The player is on his way to a lobby, into a match or back into one.</summary>
    public bool IsTravelling => _road is { Ended: false };

    /// <summary>The player is in a match, or on his way into one, to a lobby or out again. Else he's in the menus, or sits in a lobby.</summary>
    public bool IsBusy => IsTravelling || GamePlayManager != null || _isLeaving;

    internal string SelectedRegion => PvpRegionSettingProvider.SelectedRegionSettingDef?.PhotonCode ?? "";

    public static bool CanPlay(GameModeSettings mode, int playersCount) => playersCount >= mode.MinPlayersCountToStart;

    /// <inheritdoc cref="LobbyWay.OpenWithoutBet"/>
    public void StartGameWithoutBetMode(string condition = "", GameModeSettings? former = null) =>
        new LobbyWay(Context).OpenWithoutBet(condition, former);

    /// <inheritdoc cref="LobbyWay.OpenWithBet"/>
    public void StartGameWithBetMode(LogicAtomWindowLobby lobby) => new LobbyWay(Context).OpenWithBet(lobby);

    /// <inheritdoc cref="LobbyWay.OpenTournament"/>
    public void StartGameTournamentMode(string tournamentId) => new LobbyWay(Context).OpenTournament(tournamentId);

    /// <inheritdoc cref="LobbyWay.OpenLeague"/>
    public void StartGameLeagueMode() => new LobbyWay(Context).OpenLeague();

    /// <inheritdoc cref="JoinWay.Join"/>
    public void JoinRoom(string launchParameters, double waitAfterJoin = 0) => new JoinWay(Context).Join(launchParameters, waitAfterJoin);

    void IRoomJoiner.JoinRoom(string id) => JoinRoom(id);

    /// <inheritdoc cref="MeetingWay.Meet"/>
    public void MeetAt(string table) => new MeetingWay(Context).Meet(table);

    /// <inheritdoc cref="StartWay.StartSoon"/>
    public void StartSoon(LogicAtomWindowLobby lobby) => new StartWay(Context).StartSoon(lobby);

    /// <inheritdoc cref="StartWay.Start"/>
    public void Start(LogicAtomWindowLobby lobby) => new StartWay(Context).Start(lobby);

    /// <inheritdoc cref="ReplayWay.Start"/>
    public void StartReplay(Replay record) => new ReplayWay(Context).Start(record);

    /// <inheritdoc cref="LessonWay.Start"/>
    public GameplayManager? StartTutorial(IPlayerDecisionReceiver script) => new LessonWay(Context).Start(script);

    /// <inheritdoc cref="TestBoardWay.Start"/>
    public void StartTestGame(UserMapData map) => new TestBoardWay(Context).Start(map);

    /// <summary>Changes the mode of a new table as the backend wants it.</summary>
    /// <param name="condition">An event whose rules the match gets, if it has any of its own; empty for any other match.</param>
    public void Modify(GameModeSettings mode, string condition)
    {
        if ((Find(condition) ?? Find("")) is not { Values: var values })
            return;
        Log.Info($"Condition met: {condition}, the modification with {values.Count} parameters will be used");
        foreach (var (key, value) in values)
            mode.AddModification(key, value);

        Modification? Find(string name) => Defs?.GameModifications.FirstOrDefault(each => each.Condition.Contains(name));
    }

    /// <summary>Sets out, unless the player is elsewhere.</summary>
    internal void SetOut(IEnumerator road)
    {
        if (!IsBusy)
            _road = CoroutineManager.StartCoroutine(road);
    }

    /// <summary>Sets out behind a spinner.</summary>
    internal void Travel(IEnumerator road)
    {
        SetOut(Run());

        IEnumerator Run()
        {
            UIRoot.ShowSpinner(SpinnerFlag.Travel);
            try
            {
                yield return road;
            }
            finally
            {
                UIRoot.HideSpinner(SpinnerFlag.Travel);
            }
        }
    }

    /// <summary>Ends when the player is connected. If he gives up, he is on his way to the menu.</summary>
    internal RestoreBackendConnectionCommand Connect(string region)
    {
        var connecting = new RestoreBackendConnectionCommand(Context, region).OnCancel(() =>
        {
            // Meanwhile a match may have begun with his stake. Then he is led there as soon as somebody answers.
            if (Variables.SavedRoomData is { IsWaiting: true })
            {
                BetManager.CancelReadyToStart();
                new RunningMatch(Context).FindStake();
            }
            else if (Variables.SavedRoomData is { IsForChips: true } or { IsTournament: true })
                RoomManagement.LeaveLostMatch();
            ForgetCurrentRoom();
            LeaveGame(GameState.MainMenu);
        });
        connecting.Execute();
        return connecting;
    }

    /// <summary>The match of the present room.</summary>
    internal GameplayManager InitializeGameplay()
    {
        var room = _room!;
        var content = MatchContentLoader.Load(World, room.Settings.GameModeSettings);
        GamePlayManager = new GameplayManager(Context, room.Settings, room.Messages, content, room.Hearing);
        GamePlayManager.GameLeft += LeaveGame;
        GameplayCreated?.Invoke();
        return GamePlayManager;
    }

    internal void OnStartSucceeded()
    {
        GameStarted?.Invoke(CurrentRoomSettings!);
        ShowMatch();
    }

    internal void FailToStart(GameplayManager.FailReason reason)
    {
        Log.Info($"OnStartFailed: {reason}");
        // Nobody is led back there.
        ForgetCurrentRoom();
        StartFailed?.Invoke();
        LeaveGame(reason == GameplayManager.FailReason.PlayerLeft ? GameState.PlayerLeft : GameState.Disconnected);
    }

    internal void OnReturned()
    {
        // Who comes by another device has passed the menu.
        LobbyUIManager.EndQuestions();
        GameStateNotifier.Notify(GameState.Start);
        ShowMatch();
        BoardReconstructionComplete?.Invoke();
    }

    /// <summary>The menus give way to the match.</summary>
    internal void ShowMatch()
    {
        ScreenManager.Reset();
        LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndTopPanel);
        // Where the players aren't presented to one another, the game's name stands there.
        if (!LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndVersus))
            LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndConnecting, true);
        void Reveal(bool _)
        {
            LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndVersus);
            LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndConnecting);
        }
        // The board's first frames are long. Behind a screen that stands still nobody sees them.
        void WaitForPainting(bool _) =>
            CoroutineManager.WaitForEndOfFrame(
                () => CoroutineManager.WaitWhileWithTimeout(() => World.Drawing.IsPainting, Reveal, PaintingTime),
                FirstFrames
            );
        // A lesson hurries to where its player left it before it shows its board.
        CoroutineManager.WaitWhileWithTimeout(() => GamePlayManager is { GameView: null }, WaitForPainting, HurryTime);
    }
}
