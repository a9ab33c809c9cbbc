/*
 * Drives a whole client against an in-process backend and checks what a private match does between
 * the lobby and the return to the menu. The constructor boots the game until it is ready and from
 * then on collects each notified game state in _states. A test goes through Meet, which opens a
 * room and fills its seats, or StartMatch, which also waits for the board; Leave and PlayAndLeave
 * end a match again. Work on game objects is wrapped in World.Do, while Until and World.Step let
 * game time pass. Dispose fails a test whose log holds an exception, so no test has to look for
 * one itself.
 */
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;
using Mercavia.Tests.UI;

namespace Mercavia.Tests.Match;

/// <summary>Private matches in a whole game, from the menus and back.</summary>
public sealed class LifecycleTests : IDisposable
{
    readonly BackendService _backend = new();
    readonly DataFolder _folder = new();
    readonly GameRun _run;
    /// <summary>
    /// Kept in the order of notification, so that comparing the whole list also shows that no state
    /// came twice.
    /// </summary>
    readonly List<GameState> _states = [];

    public LifecycleTests()
    {
        // Has to be written before the run is created, which gets the folder's path.
        _folder["config.json"] = """{"alwaysSkipSplashes":true}""";
        _run = new GameRun(new InProcessConnection(_backend), dataFolder: _folder.Path);
        _run.Until(() => _run.IsReady);
        // Subscribed only once the game is ready, so states from the boot are not in the list.
        _run.World.Do(() => _run.Services.GameStateNotifier.NotifyEvent += (_, state) => _states.Add(state));
    }

    StartupManager Startup => _run.Services.StartupManager;

    /// <summary>
    /// Read anew at each use, so after a second start it is the second match. A test that still
    /// needs the one it left must keep it in a local.
    /// </summary>
    GameplayManager Match => Startup.GamePlayManager!;

    public void Dispose()
    {
        // Compares stacks instead of counting lines, so a failure prints where each exception came
        // from.
        Assert.Equal([], _run.Lines.Where(line => line.Kind == LogKind.Exception).Select(line => line.Stack));
        _run.Dispose();
        _backend.Dispose();
        _folder.Dispose();
    }

    /// <summary>Goes through the lobby into a match against bots.</summary>
    void StartMatch(int players = 2, Action<GameModeSettings>? choose = null, bool isBot = true)
    {
        Meet(players, choose, isBot);
        // Waits for the board and not just for the manager, because the tests read
        // Match.BoardManager straight away.
        _run.Until(() => Startup.GamePlayManager?.BoardManager != null);
    }

    /// <summary>Goes through the lobby to where the players are presented.</summary>
    void Meet(int players = 2, Action<GameModeSettings>? choose = null, bool isBot = true)
    {
        // A match that was just left may still hold its room; starting has to wait until that is
        // gone. On the first call this is true at once.
        _run.Until(() => Startup.CurrentRoomSettings == null);
        _run.World.Do(() => Startup.StartGameWithoutBetMode());
        // Seat 0 is changed next, so it must be taken and the journey into the room must be over.
        _run.Until(() => Startup.CurrentRoomSettings is { RoomPlayersSettings.PlayerCount: > 0 } && !Startup.IsTravelling);
        // He hears himself say who he is.
        _run.World.Step(.1);
        _run.World.Do(() =>
        {
            var seats = Startup.CurrentRoomSettings!.RoomPlayersSettings;
            // Seat 0 is the player of this client. As a bot he plays by himself and the match
            // needs no input; otherwise his turns wait for a window or for the time to run out.
            seats.GetRoomPlayerInfo(0)!.IsBot = isBot;
            // With four players the other seats get the ids 1001, 1002 and 1003, all owned by the
            // player of this client.
            for (int i = 1; i < players; i++)
                seats.SetPlayerProperties(
                    i,
                    new RoomPlayerInfo
                    {
                        Id = $"{1000 + i}",
                        IsBot = true,
                        OwnerId = Startup.CurrentRoomSettings!.MyPlayerId,
                    }
                );
            // Runs after the seats are filled and before the start, so the match begins with the
            // changed mode.
            choose?.Invoke(Startup.CurrentRoomSettings!.GameModeSettings);
            Startup.Start(LogicAtomWindowLobby.WndWithoutBet);
        });
    }

    /// <summary>
    /// Plays a match of four bots to its end, lets the result be shown, quits from it and expects a
    /// single Exit on the way.
    /// </summary>
    [Fact]
    public void A_match_runs_from_its_lobby_to_its_result_and_back_to_the_menu()
    {
        StartMatch(4);
        // The backend's wish.
        Assert.Equal("MoneyForWait", Startup.CurrentRoomSettings!.GameModeSettings.GetModValue("startMoney"));
        ResultWindowData? result = null;
        Match.BoardManagerEvents!.GameEnded += ended => result = ended;
        _run.Until(() => result != null);
        // Taken right after the end. The ten seconds that follow must not add a decision.
        int length = Match.Decisions.ModelModificationsHistory.Count;
        for (int i = 0; i < 100; i++)
            _run.World.Step(.1);
        Assert.Equal(length, Match.Decisions.ModelModificationsHistory.Count);
        // The result has an entry for each of the four, not just for the winner; the first entry
        // carries the way in which the match was won.
        Assert.Equal(4, result!.Winners.Count);
        Assert.NotEqual(WinType.None, result.Winners[0].WinType);
        Assert.Equal(1, _run.Services.Variables.GamesPlayed.Value);

        // Selects cell 2 again at each check, as a player would who keeps looking at a city. Once
        // the victory is on the screen, the city's window must not be open along with it, and the
        // result still has to appear.
        _run.Until(() =>
        {
            // Somebody may still look at the board.
            _run.World.Do(() => Match.BoardManager.CellsSelectorController.SetSelectedCells([2]));
            bool isWon = _run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<VictoryView>()).Any();
            Assert.False(isWon && Match.UIManager.IsWindowOpened(LogicAtomWindowGameplay.WndInfoCity));
            return Match.UIManager.IsWindowOpened(LogicAtomWindowGameplay.WndResult);
        });
        _run.World.Do(() => Match.UIManager.CloseWindow(LogicAtomWindowGameplay.WndResult, WindowResult.Quit));
        _run.Until(() => Startup.CurrentRoomSettings == null);
        Assert.Equal([GameState.Exit], _states);
    }

    /// <summary>
    /// Finds leaks in two ways: weak references show match parts that something still holds, and
    /// the number of scene objects shows what was not removed.
    /// </summary>
    [Fact]
    public void A_hundred_matches_left_at_any_moment_leave_nothing_behind()
    {
        // The fixed seed gives the same moments of leaving in each run, from 0 to 299 steps into a
        // match.
        var chance = new Random(1);
        // One match is played before counting, so that what the first match creates once and keeps
        // belongs to the baseline.
        PlayAndLeave(50);
        int objects = CountObjects();
        // ToList plays the matches here; without it they would run only when the list is first
        // read, after the collections below.
        var left = Enumerable.Range(0, 100).SelectMany(_ => PlayAndLeave(chance.Next(300))).ToList();
        // A window may still be on its way out.
        for (int i = 0; i < 5; i++)
            _run.World.Step(.1);
        // The first collection finds objects with finalizers, the wait lets these run, and the
        // second collection frees what they still held.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        // The lobby still has what it was last opened with.
        Assert.Equal([], left.SkipLast(1).Where(item => item.IsAlive).Select(item => item.Target!.GetType().Name).Distinct());
        Assert.Equal(objects, CountObjects());
        // One state for each match: the first one and the hundred after it.
        Assert.Equal(101, _states.Count);
    }

    /// <summary>
    /// Uses dice windows that do nothing by themselves, so the test decides when a window answers
    /// and can let an old one answer too late.
    /// </summary>
    [Fact]
    public void A_window_left_behind_decides_nothing_and_a_stuck_one_is_opened_anew()
    {
        var windows = new List<DiceWindow>();
        // Must be registered before the match starts, since the match asks for its views then.
        // Each window that opens ends up in the list.
        _run.Context.Add<IMatchViews>(() => new Screens(windows));
        StartMatch(isBot: false);
        _run.Until(() => windows.Count == 1);
        // Keeps the first match, because Match will mean the next one after the second start.
        var (match, player, length) = (Match, Match.BoardManager.CurrentActivePlayer, Match.Decisions.ModelModificationsHistory.Count);
        _run.World.Do(() => match.LeaveGame(GameState.Exit));
        _run.World.Step(.1);
        // The window of the left match answers now; the history of that match must not grow.
        _run.World.Do(() => windows[0].ForceStrategy(player));
        Assert.Equal(length, match.Decisions.ModelModificationsHistory.Count);

        StartMatch(isBot: false);
        _run.Until(() => windows.Count == 2);
        length = Match.Decisions.ModelModificationsHistory.Count;
        // Nobody answers, much longer than a turn lasts.
        _run.Until(() => windows.Count == 3);
        // The second window has been replaced by the third, so its late answer must not count
        // either.
        _run.World.Do(() => windows[1].ForceStrategy(Match.BoardManager.CurrentActivePlayer));
        _run.World.Step(.1);
        Assert.Equal(length, Match.Decisions.ModelModificationsHistory.Count);
        // Nor does the new one work: the throw comes by itself.
        _run.Until(() => Match.Decisions.ModelModificationsHistory.Count > length);
        Assert.Equal(3, windows.Count);
        // The entry at the old length is the first new one. With no fourth window opened, it was
        // made without an answer from the screen.
        Assert.IsType<ThrowDiceTurnDecision>(Match.Decisions.ModelModificationsHistory[length].Decision);
    }

    /// <summary>
    /// Slows down the display while rivals play, then checks that the player's own request is still
    /// answered in the match he started with.
    /// </summary>
    [Fact]
    public void Whose_screen_is_behind_keeps_his_window_for_all_his_time()
    {
        StartMatch(isBot: false);
        var (match, board) = (Match, Match.BoardManager);
        DecisionRequest? rivals = null;
        // Goes on until the player himself is asked after at least one rival was. If he is asked
        // first, rivals is still null and the wait continues.
        _run.Until(() =>
        {
            var request = match.Decisions.Request;
            if (request is { Player.IsBot: false })
                return rivals != null;
            // Rivals may decide faster than it can be shown.
            if (request != null && request != rivals)
                _run.World.Do(() => ((IGameView)match.GameView!).Timeline.AddDelay(25));
            // Keeps the last request through checks where there is none, so that each request of a
            // rival adds its delay once and not at each check.
            rivals = request ?? rivals;
            return false;
        });
        int length = match.History.Length;
        _run.Until(() => match.History.Length > length);
        // The same object as before: the lag must not have led to a new board.
        Assert.True(board == match.BoardManager);
    }

    /// <summary>
    /// Guards against a start left over from the first meeting. By the check for null at least 1 +
    /// .1 + .1 + 1 + .1 = 2.3 seconds have passed since the first start, but only about 1.1 since
    /// the second.
    /// </summary>
    [Fact]
    public void Who_leaves_while_the_players_meet_starts_nothing()
    {
        Meet();
        _run.World.Step(1);
        _run.World.Do(() => Startup.LeaveGame(GameState.MainMenu));
        _run.World.Step(.1);
        Meet(3);
        // The first two seconds are over by now, not the second ones.
        _run.World.Step(1);
        _run.World.Step(.1);
        Assert.Null(Startup.GamePlayManager);
        _run.Until(() => Startup.GamePlayManager?.BoardManager != null);
        // Three players show that the match was built from the second room, as the first had two
        // seats.
        Assert.Equal(3, Match.PlayersHolder!.Players.Count);
    }

    /// <summary>
    /// Changes seat 0 after the start was requested but before there is a match. The id "7" no
    /// longer fits, so only GameServiceId can lead to the seat; when that is emptied too, the start
    /// has to fail.
    /// </summary>
    [Theory, InlineData(true), InlineData(false)]
    public void A_player_with_a_new_number_finds_his_seat_by_his_account(bool hasSeat)
    {
        bool hasFailed = false;
        Startup.StartFailed += () => hasFailed = true;
        Meet();
        _run.World.Do(() =>
        {
            var seat = Startup.CurrentRoomSettings!.RoomPlayersSettings.GetRoomPlayerInfo(0)!;
            (seat.Id, seat.GameServiceId) = ("7", hasSeat ? seat.GameServiceId : "");
        });
        // Waits for either outcome, so a wrong one fails the next check instead of waiting
        // forever. More than five decisions show that the match really runs.
        _run.Until(() => hasFailed || Startup.GamePlayManager?.Decisions.ModelModificationsHistory.Count > 5);
        Assert.Equal(!hasSeat, hasFailed);
        if (hasSeat)
            Assert.True(Match.PlayersHolder!.SelfPlayer is { IsConnected: true });
    }

    /// <summary>
    /// Connected stands for a player who is ruined while present; the other states leave him his
    /// money and take away only his presence.
    /// </summary>
    [Theory]
    [InlineData(PlayerState.Connected, false, true)]
    [InlineData(PlayerState.Left, false, true)]
    // He may come back.
    [InlineData(PlayerState.Disconnected, false, false)]
    // His owner is gone: others play him.
    [InlineData(PlayerState.Left, true, false)]
    public void A_team_wins_when_the_other_is_ruined_or_gone(PlayerState last, bool isBot, bool ends)
    {
        StartMatch(4, mode => mode.ModeTwoWithTwo = true);
        _run.Until(() => Match.Decisions.ModelModificationsHistory.Count > 0);
        var players = Match.PlayersHolder!.Players;
        _run.World.Do(() =>
        {
            // Players 0 and 2 are in different teams, so each team still has somebody and the
            // match goes on. Whether player 3 counts as out then decides it.
            Match.BoardManager.SetPlayerBankrupt(players[0], false, null);
            Match.BoardManager.SetPlayerBankrupt(players[2], false, null);
            Assert.False(Match.IsGameOver);
            players[3].NetPlayer.RoomInfo!.IsBot = isBot;
            // The shift by 12 bits puts the state in the place of player 3.
            if (last == PlayerState.Connected)
                Match.BoardManager.SetPlayerBankrupt(players[3], false, null);
            else
                new SeatStates((int)last << 12).ApplyTo(Match.BoardManager, 0);
            Assert.Equal(ends, Match.IsGameOver);
        });
    }

    /// <summary>
    /// Gives one player cells until the last of them completes a side and a third colour at once,
    /// and checks that both ways of winning are found without an error in the log.
    /// </summary>
    [Fact]
    public void One_cell_can_win_a_match_in_two_ways()
    {
        StartMatch();
        _run.Until(() => Match.Decisions.Request != null);
        // Only lines logged from here on are searched for errors.
        int before = _run.Lines.Count;
        _run.World.Do(() =>
        {
            var board = Match.BoardManager;
            var sides = board
                .Map.GetAllCells()
                .Where(cell => cell.CellData.SuitId != CellSuit.Service)
                .ToLookup(cell => cell.CellData.LineId);
            // All of one side of the board, and of the next side one colour, which is the third.
            var side = sides[1].OrderBy(cell => cell.CellData.CellType == CellType.City);
            var colour = sides[2].Where(cell => cell.CellData.CellType == CellType.City).GroupBy(cell => cell.CellData.SuitId).First();
            // The order matters. The colour of side 2 comes first, then the cells of side 1 that
            // are no cities, as false sorts before true, and its cities last. So the final city
            // completes both goals, and before each cell the match must still be open.
            foreach (var cell in colour.Concat(side))
            {
                Assert.False(Match.IsGameOver);
                board.SetCellLevelAndOwner(cell.Id, 0, board.PlayersHolder.Players[1]);
            }
            Assert.NotNull(Match.GetWinners(WinType.Line));
            Assert.NotNull(Match.GetWinners(WinType.Tripple));
            Assert.True(Match.IsGameOver);
        });
        Assert.DoesNotContain(_run.Lines.Skip(before), line => line.Kind == LogKind.Error);
    }

    /// <summary>
    /// Ends the match by a condition that nobody meets and answers the question that follows, first
    /// with no, then with yes.
    /// </summary>
    [Fact]
    public void Without_a_winner_the_player_chooses_whether_the_match_goes_on()
    {
        StartMatch();
        _run.Until(() => Match.Decisions.ModelModificationsHistory.Count > 10);
        ResultWindowData? result = null;
        Match.GameEndResolver.GameFinished += ended => result = ended;
        // Ends and answers within one Do, so no game time passes between the question and its
        // answer.
        void EndWithout(WindowResult answer) =>
            _run.World.Do(() =>
            {
                Assert.Null(Match.GameEndResolver.GetWinners(WinType.Line));
                Match.GameEndResolver.EndGame(WinType.Line);
                _run.Services.LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndModalDialog, answer);
            });
        EndWithout(WindowResult.No);
        int length = Match.Decisions.ModelModificationsHistory.Count;
        // More than five further decisions show that play was really resumed, and not just that no
        // result came.
        _run.Until(() => Match.Decisions.ModelModificationsHistory.Count > length + 5);
        Assert.Null(result);
        EndWithout(WindowResult.Yes);
        _run.Until(() => result != null);
        // An end without a winner still lists the players, each without a way of winning.
        Assert.All(result!.Winners, player => Assert.Equal(WinType.None, player.WinType));
    }

    [Fact]
    public void Who_has_slept_until_he_lost_his_seat_hears_that_and_is_warned_no_more()
    {
        StartMatch();
        _run.Until(() => Match.Decisions.ModelModificationsHistory.Count > 0);
        // Raises the warning directly, so the test need not sleep through two turns.
        _run.World.Do(() => Match.BoardManagerEvents!.InformPlayerSkippedTurns(2));
        Assert.True(_run.Services.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndModalDialog));
        _run.World.Do(() => Startup.LeaveGame(GameState.Kicked));
        _run.Until(() => _run.Has("description: afk_txt_notice"));
    }

    /// <summary>
    /// The question must go away for either of two reasons: the next player's turn is shown, or the
    /// match ends.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Who_is_asked_whether_he_is_there_is_left_in_peace_when_his_turn_or_the_match_is_over(bool ends)
    {
        StartMatch();
        var self = Match.PlayersHolder!.SelfPlayer;
        Player? shown = null;
        // Follows the player whom the screen shows as active, which can lag behind the board.
        Match.BoardManagerEvents!.ViewOfActivePlayerChanged += player => shown = player;
        _run.Until(() => shown == self);
        _run.World.Do(() => Match.BoardManagerEvents!.InformPlayerSkippedTurns(2));
        bool IsAsked() => _run.Services.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndModalDialog);
        Assert.True(IsAsked());
        if (ends)
            _run.World.Do(() => Match.GameEndResolver.EndGame(WinType.Last));
        _run.Until(() => !IsAsked());
        // Tells the two reasons apart. If the match ended, his own turn is still shown, so no
        // change of turn closed the question; otherwise somebody else is shown by now.
        Assert.Equal(ends, shown == self);
    }

    /// <summary>
    /// Buys with an account of the test's own, whose 10 gold cover the price of 4, and then tries a
    /// booster after the player has used up his share.
    /// </summary>
    [Fact]
    public void The_backend_learns_of_boosters_that_are_bought_and_the_player_that_none_are_left()
    {
        var account = new GadgetTests.Account { Gold = 10, Price = 4 };
        _run.Context.Add<IGadgetAccount>(() => account);
        StartMatch(choose: mode => mode.GadgetsMode = GadgetsMode.GadgetsQuick);
        _run.World.Do(() =>
        {
            Match.GadgetsManager.Purchaser.Purchase(GadgetID.OddEven);
            var player = Match.PlayersHolder!.Players[0];
            // With 100 already spent nothing is left for him, so the controller gives null and a
            // dialog opens instead.
            player.SpendGadgets = 100;
            Assert.Null(Match.GadgetsManager.GetGadgetController(GadgetID.Odd, player, new GadgetTests.Button()).Aply());
            Assert.True(_run.Services.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndModalDialog));
        });
        _run.Until(() => _run.Has("purchaseGadget"));
    }

    /// <summary>
    /// One button leaves for the menu at once; the other opens a window for the log, and the menu
    /// has to wait until that is closed.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_match_that_cant_be_settled_leads_to_support_and_then_to_the_menu(bool sendsLog)
    {
        StartMatch();
        _run.Until(() => Match.Decisions.ModelModificationsHistory.Count > 0);
        _run.World.Do(() => Match.BoardManagerEvents!.InformUnableToEndGame());
        Assert.True(_run.Has($"My Id: {_run.Services.UserInfo.MasterId}"));
        _run.Press(sendsLog ? "send_log_btn_log" : "gui_btn_ok");
        // Two seconds, long enough for a departure to show if it did not wait for the window.
        for (int i = 0; i < 20; i++)
            _run.World.Step(.1);
        if (sendsLog)
        {
            // He is still writing.
            Assert.Empty(_states);
            _run.World.Do(() => _run.Services.LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndSendLog));
        }
        _run.Until(() => _states.Count > 0);
        Assert.Equal([GameState.MainMenu], _states);
    }

    [Fact]
    public void The_board_is_the_one_that_the_player_chose()
    {
        // Registered before the start, because the map is chosen while the match is being set up.
        _run.Context.Add<ISelectedItemsProvider>(() => new SelectedMapPresetProvider("map_01_02"), "SelectedMapProvider");
        StartMatch();
        var map = Match.RoomSettings.GameModeSettings.MapSettings;
        Assert.Equal("FantasyMap.CardsConfig_Fantasy.RulesConfig_Fantasy.GameViewConfig_Fantasy", map.ToString());
        _run.World.Do(() => Assert.Equal("map_01_02", map.Definition?.ItemId));
        Assert.Equal(CellSkin.Fantasy, Match.BoardManager.Map.GetAllCells()[1].CellData.CellSkin);
    }

    /// <summary>
    /// Leaves a match in the middle, reads its replay line from the log and expects the same board
    /// again, from which play goes on.
    /// </summary>
    [Fact]
    public void A_match_is_played_again_from_its_line_in_the_log()
    {
        StartMatch(3);
        // Some matches are short.
        _run.Until(() => Match is { History.Length: > 30, Decisions.Request: not null });
        // Whoever plays alone can't foresee his dice either.
        Assert.DoesNotContain(Match.History.ModelModifications, entry => entry.Chance == 0);
        // Its clock goes on while the board is shown.
        string Describe() => Regex.Replace(new BoardDigest(Match.BoardManager).ToString(), "(?<=played ).*", "");
        // Taken while a decision is awaited, and without the playing time, which would differ
        // between the two boards.
        string board = Describe();
        Leave();
        // Searched after leaving. The prefix "#replay: " has nine characters, so line[9..] is the
        // Base64 text alone.
        string line = _run.Lines.Last(line => line.Message.StartsWith("#replay: ")).Message;
        _run.World.Do(() =>
        {
            // Switched on before the replay starts, so that the decisions made again appear in the
            // log and can be looked for.
            _run.Services.Config.LogDecisions = true;
            Startup.StartReplay(Replay.FromBase64(line[9..]));
        });
        _run.Until(() => Match.GameView != null);
        Assert.True(_run.Has("ModelReconstructor.RaiseDecisionMade"));
        Assert.Equal(board, Describe());
        _run.Until(() => Match.IsGameOver || Match.Decisions.ModelModificationsHistory.Count > 40);
    }

    /// <summary>
    /// The same answer, Quit, leads out of the pause and the result but not out of an information
    /// window, so both the window and the answer count.
    /// </summary>
    [Theory]
    [InlineData(LogicAtomWindowGameplay.WndGamePause, WindowResult.Quit, true)]
    [InlineData(LogicAtomWindowGameplay.WndGamePause, WindowResult.Cancel, false)]
    [InlineData(LogicAtomWindowGameplay.WndResult, WindowResult.Quit, true)]
    [InlineData(LogicAtomWindowGameplay.WndInfoHud, WindowResult.Quit, false)]
    public void Only_the_pause_and_the_result_lead_out_of_a_match(LogicAtomWindowGameplay id, WindowResult answer, bool leaves)
    {
        StartMatch();
        _run.World.Do(() =>
        {
            // Adds a plain window where the id has none yet, so each case has something to show
            // and to close.
            var windows = _run.Context.Get<IUIManager<LogicAtomWindowGameplay>>()!;
            if (!windows.HasWindow(id))
                windows.AddWindow(id, new MatchWindow(_run.Context));
            windows.ShowWindow(id, new ResultWindowData([], false, false, null))!.Close(answer);
        });
        // It takes a moment to leave.
        for (int i = 0; i < 5; i++)
            _run.World.Step(.1);
        Assert.Equal(leaves ? [GameState.Exit] : [], _states);
    }

    sealed class MatchWindow(IContext context) : UIWindowCommonController<LogicAtomWindowGameplay>(context)
    {
        public override void Initialize(IUIBinder binder, params object?[] args) =>
            CreateView<SampleView>(binder, "SamplePlain", GUILayer.TopWindows, WindowId);
    }

    /// <summary>Screens whose player does nothing by himself.</summary>
    sealed class Screens(List<DiceWindow> windows) : IMatchViews
    {
        /// <summary>
        /// The windows are only recorded and returned. Nothing here answers a request, so a
        /// decision comes from the test or from the time limit.
        /// </summary>
        public IMatchView Open(GameplayManager match, bool isUnderWay) =>
            new HeadlessView(match.Context, match.BoardManager.Events)
            {
                OpenWindow = (_, _) =>
                {
                    windows.Add(new DiceWindow());
                    return windows[^1];
                },
            };
    }

    /// <summary>
    /// Counts each object and, below it, its children; a particle is left out with all that hangs
    /// on it. A root with two children, one of them a particle, counts as 2.
    /// </summary>
    int CountObjects()
    {
        // Windows take a moment to go.
        for (int i = 0; i < 20; i++)
            _run.World.Step(.1);
        // But for the snow behind the menus.
        static int Count(IEnumerable<SceneObject> objects) =>
            objects.Where(item => item.Name != "particle").Sum(item => 1 + Count(item.Children));
        return Count(_run.World.Scenes.Top);
    }

    /// <summary>
    /// Not inlined, so that its references to the match are gone with its frame when the caller
    /// collects. The number of players follows from the frames: 50 gives 2 + 50 % 3 = 4.
    /// RoomSettings must stay last in the list, as the caller leaves out just the last entry.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    List<WeakReference> PlayAndLeave(int frames)
    {
        StartMatch(2 + frames % 3);
        for (int i = 0; i < frames; i++)
            _run.World.Step(.1);
        List<WeakReference> parts =
        [
            new(Match),
            new(Match.BoardManager),
            new(Match.GameView),
            new(Match.Decisions),
            new(Match.RoomSettings),
        ];
        Leave();
        return parts;
    }

    void Leave()
    {
        _run.World.Do(() => Match.LeaveGame(GameState.Exit));
        // Leaving takes time; the next start or count needs the room to be gone.
        _run.Until(() => Startup.CurrentRoomSettings == null);
    }
}
