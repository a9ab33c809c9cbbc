/*
 * Plays matches in a simulated world and compares what the screen objects, windows and timeline
 * hold with what the board holds. Some tests let the match run by itself; the others call Sit,
 * which halts play after the start, and then raise board events by hand. A raised event queues its
 * pictures on the view's timeline, so a test reads the timeline's end at once or lets time pass
 * with Step or StepToTheEnd before it looks. NotedWindow writes to _shown, and errors from the
 * world's log gather in _faults, which Dispose checks. Dispose also uses _match, so a test has to
 * set it first.
 */
using System.Numerics;
using System.Reflection;
using Mercavia.Engine;
using Mercavia.Tests.Match;

namespace Mercavia.Tests.GameView;

/// <summary>Matches on a screen that nobody draws.</summary>
public sealed class GameViewTests : IDisposable
{
    /// <summary>
    /// Seed and start time are fixed, so neither chance nor the machine's clock enters through
    /// these options.
    /// </summary>
    readonly World _world = new(new WorldOptions { Seed = 1, StartTime = DateTimeOffset.UnixEpoch.AddYears(50) });
    readonly List<string> _faults = [];

    /// <summary>Windows that have opened, with what they say.</summary>
    readonly List<string> _shown = [];
    /// <summary>
    /// Null until the test makes its match. xUnit builds a new instance of this class for each test
    /// case, so no match or list carries over.
    /// </summary>
    WatchedMatch _match = null!;

    /// <summary>
    /// An error that is merely logged wouldn't fail a test by itself, so it is kept here until
    /// Dispose. Subscribing in the constructor also catches what goes wrong while the match is
    /// being set up.
    /// </summary>
    public GameViewTests() =>
        _world.Log.Written += line =>
        {
            if (line.Kind is LogKind.Error or LogKind.Exception)
                _faults.Add(line.Message + line.Stack);
        };

    /// <summary>
    /// The match goes before the world it lives in, and the faults are checked last, so that errors
    /// logged during the teardown count too. A test may have disposed of the match already, so a
    /// second call has to be harmless.
    /// </summary>
    public void Dispose()
    {
        _match.Dispose();
        _world.Dispose();
        Assert.Empty(_faults);
    }

    Mercavia.GameView View => _match.View;

    BoardManagerEvents Events => _match.Board.Events;

    /// <summary>
    /// The player by seat. After Sit, 0 is the human at this screen, 1 the guest and 2 the bot.
    /// </summary>
    Player this[int seat] => _match.Board.PlayersHolder.Players[seat];

    void Step(double seconds, double frame = .05)
    {
        // Half a frame is taken off so that rounding in the summed time can't add a frame.
        // Step(.2) runs at 0, .05, .1 and .15 and stops at .2, which isn't below .175: four
        // frames.
        for (double time = 0; time < seconds - frame / 2; time += frame)
            _world.Step(frame);
    }

    /// <summary>
    /// The end is read once, before stepping, so what is queued meanwhile isn't waited for, except
    /// within the extra second.
    /// </summary>
    void StepToTheEnd() => Step(View.Timeline.GetLastTweenEndTime() - _world.Clock.Time + 1);

    void Do(Action action) => _world.Do(action);

    /// <summary>A match with a human at this screen, a guest beside him and a bot. Nobody has thrown.</summary>
    void Sit(params LogicAtomWindowGameplay[] windows)
    {
        _match = new WatchedMatch(_world, CellSkin.Classic, 3);
        // The seats are changed before Start. Seat 0 becomes the human by taking this screen's own
        // player id, and seat 1 merely stops being a bot.
        var seats = _match.Room.RoomPlayersSettings.RoomPlayerInfos;
        (seats[0].Id, seats[0].OwnerId, seats[0].IsBot, seats[1].IsBot) = (_match.Room.MyPlayerId, null, false, false);
        Do(() =>
        {
            // Windows named by the test are registered as NotedWindow, so that opening one leaves
            // an entry in _shown.
            foreach (var id in windows)
                _match.Windows.AddWindow(id, new NotedWindow(Context.Instance, _shown));
            // Letting go of each player's behaviour as he is created keeps the match from playing
            // on by itself. The handler has to be there before Start, or the players created by
            // then would keep theirs.
            _match.Board.Events.PlayerCreated += player => player.PlayerBehaviour!.Release();
        });
        _match.Start();
        // StepToTheEnd looks at the timeline just once, so the first second gives the opening time
        // to queue its pictures. Words from the opening are then dropped, and the test begins with
        // an empty list.
        Step(1);
        StepToTheEnd();
        _shown.Clear();
    }

    [Theory]
    [InlineData(CellSkin.Classic, 4)]
    [InlineData(CellSkin.Fantasy, 3)]
    [InlineData(CellSkin.Wonderland, 2)]
    public void A_match_is_shown_from_the_first_throw_to_the_winner(CellSkin board, int players)
    {
        _match = new WatchedMatch(_world, board, players, seed: 5, GameTimeMode.QuickGame).WithWindows();
        // One player's pawn is lost on the way. The match doesn't wait for it.
        _match.Room.RoomPlayersSettings.GetRoomPlayerInfo(1)!.IconId = "";
        // Two seats share a name on purpose: the result window has to tell them apart as "Kiko"
        // and "Kiko (2)".
        for (int seat = 0; seat < 2; seat++)
            _match.Room.RoomPlayersSettings.GetRoomPlayerInfo(seat)!.NickName = "Kiko";
        int decisions = 0;
        double lastDecision = 0;
        // A change of the active player counts as a sign of life. The loop below measures the
        // silence since the last one, so a match that hangs fails instead of running forever.
        Events.ActivePlayerChanged += (_, _, _) => (decisions, lastDecision) = (decisions + 1, _world.Clock.Time);
        _match.Start();
        while (_match.Result == null)
        {
            Step(1);
            // The longest that anything keeps a bot waiting is a few cards in a row.
            Assert.True(_world.Clock.Time - lastDecision < 40, $"Nothing has happened for 40 s, after {decisions} decisions.");
        }
        StepToTheEnd();

        // What the board shows at the end is what the match says.
        AssertShown();
        // The winning cells light up before the result comes, which calls everybody as his panel does.
        Step(5);
        // Superset asks that both names be among the texts of the result windows; other texts may
        // stand there as well.
        var words = _world
            .Scenes.Top.SelectMany(root => root.GetAllInChildren<UIResultWindow>())
            .SelectMany(view => view.Object.GetAllInChildren<Engine.Text>());
        Assert.Superset(new HashSet<string> { "Kiko", "Kiko (2)" }, words.Select(text => text.Content).ToHashSet());
        // Disposed of here rather than in Dispose, so that what stays behind can be checked: no
        // scene root that isn't persistent, no running routine, and no listener of the screen on
        // the board's events.
        _match.Dispose();
        // The result leaves last.
        Step(.3);
        Assert.DoesNotContain(_world.Scenes.Top, root => !root.Persistent);
        Assert.Equal(0, _world.Routines.Count);
        Assert.DoesNotContain(Listeners(Events), IsOfTheScreen);
    }

    /// <summary>
    /// Compares board and view at rest, so moves and building animations must have run out before
    /// the call.
    /// </summary>
    void AssertShown()
    {
        // The id stands on both sides so that a failure names the cell. An owned cell must show
        // the board's level. For a cell without an owner the view isn't asked, and the board
        // itself must hold level -1.
        foreach (var cell in _match.Board.Map.GetAllCells().Where(cell => cell.Building != null))
            Assert.Equal(
                (cell.Id, cell.Building!.Level),
                (cell.Id, cell.GetOwner() == null ? -1 : View.MapView.GetCellViewById(cell.Id).BuildingView!.CurrentLevel)
            );
        // Every building stands on its own cell, also one that stood elsewhere before.
        Assert.All(_world.Scenes.Top.SelectMany(root => root.GetAllInChildren<DisplayedBuilding2D>()), building =>
            Assert.Equal(default, building.Transform.LocalPosition)
        );
        // Bankrupt players and those without an icon are left out, as no pawn is expected for
        // them. The others must stand exactly on one of the points of their cell; near it isn't
        // enough.
        foreach (var player in _match.Board.PlayersHolder.Players.Where(player => !player.IsBankrupt && player.IconId.Length > 0))
            Assert.Contains(
                View.GetCharacterView(player)!.Position,
                View.MapView.GetCellViewById(player.CurrentCellId).GetCharacterPoints()
            );
    }

    /// <summary>
    /// An event declared without accessors keeps its handlers in a private field of the same name,
    /// which reflection can read from outside the class.
    /// </summary>
    static IEnumerable<Delegate> Listeners(BoardManagerEvents events) =>
        typeof(BoardManagerEvents).GetFields(BindingFlags.Instance | BindingFlags.NonPublic).SelectMany(field => Handlers(field, events));

    /// <summary>
    /// Gives an empty array for a field that isn't a delegate as well as for an event that nobody
    /// listens to, since both end up null after the cast.
    /// </summary>
    static Delegate[] Handlers(FieldInfo field, BoardManagerEvents events) =>
        (field.GetValue(events) as Delegate)?.GetInvocationList() ?? [];

    /// <summary>
    /// Goes by the start of the full type name, which also takes in nested types, such as those the
    /// compiler makes for lambdas. Handlers of these tests live under Mercavia.Tests and don't
    /// count.
    /// </summary>
    static bool IsOfTheScreen(Delegate handler) =>
        handler.Method.DeclaringType!.FullName is { } type
        && (type.StartsWith("Mercavia.GameView") || type.StartsWith("Mercavia.ZoomService") || type.StartsWith("Mercavia.UI"));

    /// <summary>What no picture shows: others of the match go on from it, or count it.</summary>
    static readonly string[] Unseen =
    [
        nameof(BoardManagerEvents.PlayerCreated),
        nameof(BoardManagerEvents.BeforePlayerStartsTurn),
        nameof(BoardManagerEvents.SeatsChanged),
        nameof(BoardManagerEvents.DiceThrown),
        nameof(BoardManagerEvents.TwoPairsInaRow),
        nameof(BoardManagerEvents.GadgetsApplied),
        nameof(BoardManagerEvents.StartCellExtraDiceThrow),
        nameof(BoardManagerEvents.PlayerSetupInCell),
        nameof(BoardManagerEvents.PlayerMoveToTournamentFailed),
        nameof(BoardManagerEvents.StartPassed),
        nameof(BoardManagerEvents.PlayerLandedOnTournamentCell),
        nameof(BoardManagerEvents.EscapedJailFirstTry),
        nameof(BoardManagerEvents.EscapesJail),
        nameof(BoardManagerEvents.AchievementMoneyPaid),
        nameof(BoardManagerEvents.PlayerSpentMoneyOnProperty),
        nameof(BoardManagerEvents.RentPayed),
        nameof(BoardManagerEvents.HouseBuilt),
        nameof(BoardManagerEvents.CellRentMultiplierSetted),
        nameof(BoardManagerEvents.BasicMonopolyBuilt),
        nameof(BoardManagerEvents.CardTypeApplied),
        nameof(BoardManagerEvents.UnableToEndGame),
        nameof(BoardManagerEvents.PlayerUsedCard),
        nameof(BoardManagerEvents.PlayerWonResorts),
        nameof(BoardManagerEvents.PlayerWonTrippleMonopoly),
        nameof(BoardManagerEvents.PlayerWonLine),
        nameof(BoardManagerEvents.PlayerWonBankrupts),
        nameof(BoardManagerEvents.PlayerWonTime),
        nameof(BoardManagerEvents.CantRepurchaseMoney),
    ];

    [Fact]
    public void Whatever_the_board_tells_somebody_shows()
    {
        _match = new WatchedMatch(_world, CellSkin.Classic).WithWindows().Start();
        Step(2);
        // The comparison works both ways: an event without a listener on the screen must be in
        // Unseen, and one that gains such a listener must leave it. Both sides are sorted, so the
        // order within Unseen doesn't matter.
        Assert.Equal(
            Unseen.Order(),
            typeof(BoardManagerEvents)
                .GetFields(BindingFlags.Instance | BindingFlags.NonPublic)
                .Where(field => field.FieldType.IsSubclassOf(typeof(Delegate)))
                .Where(field => !Handlers(field, Events).Any(IsOfTheScreen))
                .Select(field => field.Name)
                .Order()
        );
    }

    [Fact]
    public void A_view_that_comes_later_shows_the_match_as_it_stands()
    {
        _match = new WatchedMatch(_world, CellSkin.Classic).Start();
        // The match runs on for 200 s before the new view is made, so that it has to take over a
        // state already under way instead of following events from the start.
        Step(200);
        Do(() => _match.ShowAnew());
        // Buildings grow, nothing else moves.
        Step(.5);
        AssertShown();
    }

    [Fact]
    public void Words_reach_whom_they_concern_and_only_they_wait()
    {
        Sit(LogicAtomWindowGameplay.TextFeedback);
        // Raises one event and checks how much longer the timeline becomes and which words appear,
        // in order. The length is read before time passes, as it is what the match would wait for.
        // A wait of 0 without words means that the event passes this screen by.
        void Tell(Action what, double wait, params string[] words)
        {
            _shown.Clear();
            double before = View.Timeline.GetLastTweenEndTime();
            Do(what);
            Assert.Equal(wait, View.Timeline.GetLastTweenEndTime() - before, 3);
            StepToTheEnd();
            Assert.Equal(words, _shown);
        }
        string bot = this[2].NetPlayer.RoomInfo!.DisplayedName!,
            self = this[0].NetPlayer.RoomInfo!.DisplayedName!;
        Do(() => _match.Board.BoardPlayers.SetActivePlayer(this[0]));
        Tell(() => Events.InformCantApplyShield(this[0]), 3.6, "No city of yours needs a shield");
        // Both look at this screen.
        Tell(
            () => Events.InformCantApplyShield(this[1]),
            3.6,
            $"{this[1].NetPlayer.RoomInfo!.DisplayedName}: No city of yours needs a shield"
        );
        // The bot doesn't look at this screen, so its own hint is neither shown nor waited for.
        Tell(() => Events.InformCantApplyShield(this[2]), 0);
        Tell(() => Events.InformCantUpgradeCityNoBuildings(this[0]), 3.6, "You have no city to build up");
        Tell(() => Events.InformCantPayRent(this[2]), 3.6, $"{bot} can't pay the rent");
        // Two messages in a row, 2 x 3.6 = 7.2: first the advice to the one who owes, then the
        // news for everybody.
        Tell(() => Events.InformCantPayRent(this[0]), 7.2, "You can't pay the rent: time to sell something", $"{self} can't pay the rent");
        var city = _match.Board.Map.GetAllCells().First(cell => cell.CellData.CellType == CellType.City);
        // A failed purchase is worded after the cell on which the player stands, so he is put
        // there directly: a city, a resort, and later a city that he owns already.
        this[0].CurrentCellId = city.Id;
        Tell(() => Events.InformCantPurchase(this[0], PurchaseOption.UnavailableMoney), 3.6, "You can't afford this city");
        this[0].CurrentCellId = _match.Board.Map.GetAllCells().First(cell => cell.CellData.CellType == CellType.Resort).Id;
        Tell(() => Events.InformCantPurchase(this[0], PurchaseOption.UnavailableMoney), 3.6, "You can't afford this resort");
        Do(() => _match.Board.SetCellLevelAndOwner(city.Id, 0, this[0]));
        StepToTheEnd();
        this[0].CurrentCellId = city.Id;
        Tell(() => Events.InformCantPurchase(this[0], PurchaseOption.UnavailableMoney), 3.6, "You don't have enough money to build");
        // One level below the top there is a building, but no floor that could be added from afar,
        // so the words differ from those for a player without a city.
        Do(() => _match.Board.SetCellLevelAndOwner(city.Id, city.Building!.MaxLevel - 1, this[0]));
        StepToTheEnd();
        Tell(() => Events.InformCantUpgradeCityNoBuildings(this[0]), 3.6, "No floor to add now: the top one waits for your visit");
        // The reason comes from the purchase rules themselves here: CanBuy of a player who hasn't
        // gone round yet.
        var hotel = new BuyHotelTurnConfig(_match.Board, this[0], city);
        Tell(() => Events.InformCantPurchase(this[0], hotel.CanBuy), 3.6, "The next floor opens after your first lap");
        var mark = new CardData(CardType.BlackMark, 1, new CardViewData(), CardDeckType.Wonderland);
        // The second player is the one who receives the card. With the two swapped the mark falls
        // on the bot, and nothing is said.
        Tell(() => Events.InformCardGiven(this[2], this[0], mark), 3.6, $"{bot} has told on you: your next rent is doubled");
        Tell(() => Events.InformCardGiven(this[0], this[2], mark), 0);
        // The event for the gift carries just the city and the receiver, so the bot must own the
        // city first to be named as the giver.
        Do(() => _match.Board.SetCellLevelAndOwner(city.Id, 0, this[2]));
        StepToTheEnd();
        Tell(() => Events.InformRoyalGiftApplyed(city, this[0]), 4.05, $"{bot} gives you Porto");
        Tell(() => Events.InformMonopolyChanged(this[2], [1, 2], true), 3.6, $"{bot} has a monopoly! Rents go up");
        Tell(() => Events.InformMonopolyChanged(this[2], [1, 2], false), 0);
        var cells = _match.Board.Map.GetAllCells();
        // The path 0, 1, 2 ends on the trap. Tell isn't used, since the walk would add its own
        // time to the wait.
        Do(() => cells[2].AddTrap(new Trap(this[2], TestMatch.Card(CardType.RogueTrap))));
        StepToTheEnd();
        _shown.Clear();
        Do(() => Events.MovePlayer(this[0], cells[0], [cells[1], cells[2]]));
        StepToTheEnd();
        Assert.Equal([$"{bot} set this trap"], _shown);
    }

    [Fact]
    public void A_turn_window_comes_after_the_pictures_and_time_answers_for_who_sleeps()
    {
        Sit(LogicAtomWindowGameplay.WndGamePlayBuyCity);
        var selector = new Selector();
        var map = _match.Board.Map;
        Do(() => Events.MovePlayer(this[0], map.GetAllCells()[0], map.PathFinder.GetPathByOffset(0, 5)));
        // Asked for while the walk of five cells is still queued, so the window has to wait: it
        // isn't there after 1 s, but is by 1.3 s.
        var window = Open();
        Step(1);
        Assert.Empty(_shown);
        Step(.3);
        Assert.Equal(["WndGamePlayBuyCity"], _shown);

        var progress = new List<float>();
        int warnings = 0;
        View.TurnTimer.ProgressChanged += (_, left) => progress.Add(left);
        View.TurnTimer.ProgressAlmostEnded += _ => warnings++;
        Do(() => View.TurnTimer.Start(this[0]));
        Step(1);
        Assert.InRange(progress[^1], .9f, 1);
        // An answer must stop the timer and report 0 left. The 200 s that follow, in frames of a
        // second, show that it neither warns nor forces a choice afterwards.
        Do(() => window.Close(WindowResult.Yes));
        Assert.Equal(0, progress[^1]);
        Step(200, 1);
        Assert.Equal((0, 0), (warnings, selector.Forced));

        // The same again without an answer: one warning, then exactly one forced choice, even
        // though time goes on after it.
        Open();
        Do(() => View.TurnTimer.Start(this[0]));
        Step(200, 1);
        Assert.Equal((1, 1), (warnings, selector.Forced));

        // Do has run the action by the time it returns, so the variable is set when it is handed
        // back.
        ITurnWindow Open()
        {
            ITurnWindow opened = null!;
            Do(() => opened = View.ShowWindowForPlayerTurn(LogicAtomWindowGameplay.WndGamePlayBuyCity, selector));
            return opened;
        }
    }

    [Fact]
    public void Dice_land_are_read_and_tell_doubles()
    {
        Sit();
        var told = new List<(string, double)>();
        double start = View.Timeline.GetLastTweenEndTime();
        // Times count from the end of what was queued before the throw, not from the start of the
        // match.
        void Note(string what) => told.Add((what, _world.Clock.Time - start));
        Events.Double += isShown => Note($"double {isShown}");
        View.DiceThrowManager.DiceResultShown += (_, result) => Note($"{result.Sum}");
        Do(() => Events.ShowDiceAnimation(this[0], new DiceRollResult([4, 4]), doBlink: true, default));
        // Read before any time passes: this is how long the throw holds up the timeline, while the
        // dice themselves may stay longer.
        double held = View.Timeline.GetLastTweenEndTime() - start;
        // The pawn needn't wait until they have gone.
        Step(held + 1);
        // The sum has to be told before the double, and the double is switched on and off again. 4
        // + 4 = 8, which counted from the start cell 0 is also the cell that must blink.
        Assert.Equal(["8", "double True", "double False"], told.Select(item => item.Item1));
        Assert.InRange(told[0].Item2, .8, 1.3);
        Assert.InRange(held, 1.1, 1.5);
        Assert.True(View.MapView.GetCellViewById(8).IsBlinking);
    }

    [Fact]
    public void Whoever_speaks_covers_neither_clock_nor_money()
    {
        Sit();
        // The box around some points in world units. The clock's box spans the origins of minutes
        // and seconds; each of the four places gets one 1.2 wide and .8 high around its middle.
        static (float Left, float Right, float Low, float High) Bounds(IEnumerable<Vector2> corners) =>
            (corners.Min(p => p.X), corners.Max(p => p.X), corners.Min(p => p.Y), corners.Max(p => p.Y));
        (float, float, float, float)[] read =
        [
            Bounds([View.Clock.Minutes.Transform.ToWorld(default), View.Clock.Seconds.Transform.ToWorld(default)]),
            .. Enumerable
                .Range(0, 4)
                .Select(place => View.GetPlaceOfThings(place)!.Position)
                .Select(p => (p.X - .6f, p.X + .6f, p.Y - .4f, p.Y + .4f)),
        ];
        foreach (int cell in View.MapView.CellsViewIds)
        {
            Do(() =>
            {
                // A move of length 0 puts the pawn there at once, so the bubble opens over the
                // cell under test.
                View.GetCharacterView(this[2])!.Move(View.MapView.GetCellViewById(cell).GetCharacterPoints()[0], 0);
                View.HintsManager.ShowBubble(this[2], View.GetText(LocalesTypes.Feedback_AcquireHouse));
            });
            Step(1);
            var bubble = _world.Scenes.Top.Select(root => root.GetInChildren<SpriteBubble>()).First(found => found != null)!;
            var (left, right, low, high) = Bounds(bubble.Object.GetInChildren<Surface>()!.Rect.WorldCorners);
            // Two boxes overlap when they do so on both axes. Edges that merely touch don't count:
            // a thing that ends at 2.2 isn't covered by a bubble that begins at 2.2.
            Assert.DoesNotContain(read, thing => thing.Item1 < right && thing.Item2 > left && thing.Item3 < high && thing.Item4 > low);
        }
    }

    [Fact]
    public void The_camera_comes_near_follows_and_shows_everything_when_a_cell_is_chosen()
    {
        Sit();
        var (zoom, camera, map) = (View.ZoomService, _world.Camera, _match.Board.Map);
        // Taken before the wheel is turned, as the later checks use it as the height of the whole
        // picture.
        float whole = camera.Height;
        void Turn(float notches)
        {
            _world.Input.Mouse.Turn(new(0, notches));
            Step(1);
        }
        void Choose(bool begins) =>
            Do(() =>
            {
                if (begins)
                    _match.Board.CellsSelectorController.SelectStrategy(TypeOfSelectCellsStrategy.Single, [1, 2], _ => { });
                else
                    _match.Board.CellsSelectorController.ResetStrategy();
            });
        // Already at the whole picture, so turning back must change nothing.
        Turn(-1);
        Assert.False(zoom.IsZoomed);
        Turn(1);
        Assert.True(zoom.IsZoomed);
        Assert.InRange(camera.Height, whole * .3f, whole * .8f);
        // The start is at the lower end; nothing below the whole picture is seen.
        Assert.Equal(-whole / 2, camera.Transform.Position.Y - camera.Height / 2, .01f);

        // The camera arrives with the pawn, however much was to be shown before.
        Do(() => View.Timeline.AddDelay(3));
        Do(() => Events.MovePlayer(this[0], map.GetAllCells()[0], map.PathFinder.GetPathByOffset(0, 8)));
        StepToTheEnd();
        Step(.3);
        // The whole picture is centred on the origin and is whole * Aspect wide, so this is its
        // left edge. The walk from 0 to 8 must bring the camera right up to it, and the next one,
        // from 8 to 16, to the upper edge.
        Assert.Equal(-whole * camera.Aspect / 2, camera.Transform.Position.X - camera.Width / 2, .01f);

        // Also after a glance at a cell while it walks.
        Do(() => Events.MovePlayer(this[0], map.GetAllCells()[8], map.PathFinder.GetPathByOffset(8, 8)));
        Step(.5);
        Do(() => zoom.Follow(5));
        Step(.2);
        // Null ends the glance at cell 5 and gives the camera back to the walking pawn.
        Do(() => zoom.Follow(null));
        StepToTheEnd();
        Assert.Equal(whole / 2, camera.Transform.Position.Y + camera.Height / 2, .01f);

        Choose(true);
        Step(1);
        Assert.Equal(whole, camera.Height, .01f);
        Turn(1);
        Assert.False(zoom.IsZoomed);
        // Another choice has begun before the next player has his turn.
        Do(() => Events.InvokeViewOfActivePlayerChanged(this[1]));
        Step(1);
        Assert.False(zoom.IsZoomed);
        Choose(false);
        Turn(1);
        Assert.True(zoom.IsZoomed);
        // This choice is over before the next turn is shown, so the camera must be near again
        // afterwards, unlike above, where the choice was still open.
        Choose(true);
        Choose(false);
        Do(() => Events.InvokeViewOfActivePlayerChanged(this[0]));
        Step(1);
        Assert.True(zoom.IsZoomed);
    }

    [Fact]
    public void The_whole_board_stays_in_sight_whatever_shape_the_window_takes()
    {
        Sit();
        // Shapes both wider and squarer than the last one, down to a square, so that width and
        // height each get to be the tighter side.
        foreach (var (width, height) in new[] { (2560, 1080), (1024, 768), (700, 700), (1920, 1080) })
        {
            Do(() => _world.Screen.Resize(width, height));
            foreach (int id in View.MapView.CellsViewIds)
            {
                var cell = View.MapView.GetCellViewById(id);
                // The dimensions are offsets from the middle of the cell, so its position is added
                // before the camera is asked.
                Assert.All(cell.GetDimensions(), corner =>
                    Assert.True(
                        _world.Camera.View.Contains(new(cell.Position.X + corner.X, cell.Position.Y + corner.Y)),
                        $"{id} at {width}x{height}"
                    )
                );
            }
        }
    }

    [Fact]
    public void A_press_on_the_board_reaches_whoever_asks_for_a_cell()
    {
        Sit(LogicAtomWindowGameplay.WndInfoCity, LogicAtomWindowGameplay.WndSpecialCellInfo);
        var mouse = _world.Input.Mouse;
        // The pointer is moved before the button goes down, and some frames pass both while it is
        // held and after its release, so that press and release are seen separately.
        void PressOn(int cell)
        {
            mouse.MoveTo(_world.Camera.ToScreen(View.MapView.GetCellViewById(cell).Position));
            mouse.Left.Set(true);
            // Held and moved, it stays one press.
            Step(.2);
            mouse.Left.Set(false);
            Step(.1);
        }
        PressOn(2);
        PressOn(8);
        PressOn(0);
        // Three presses but two windows: cell 0 opens neither of the two registered here.
        Assert.Equal(["WndInfoCity", "WndSpecialCellInfo"], _shown);

        var picked = new List<int>();
        var cells = _match.Board.CellsSelectorController;
        Do(() => cells.SelectStrategy(TypeOfSelectCellsStrategy.Single, [1, 2], ids => picked.AddRange(ids)));
        // This one was meant for the board as it was.
        PressOn(1);
        // Once the choice has been open for a while, presses count. 3 isn't on offer and is
        // ignored, 2 is picked.
        Step(.6);
        PressOn(3);
        PressOn(2);
        // What the interface covers isn't pressed.
        var cover = new Template("Cover", root => root.Add<Canvas>()).Instantiate(_world).AddRect("Cover");
        cover.Rect.Fill();
        cover.Add<HitArea>();
        PressOn(1);
        // Destroys the canvas together with the cover, so that the last press gets through to the
        // board again.
        cover.Parent!.Destroy();
        Do(cells.ResetStrategy);
        PressOn(1);
        // Of the four presses during the choice just the one on 2 was taken, and none opened a
        // window. After the reset, cell 1 opens its window as before, which makes three.
        Assert.Equal([2], picked);
        Assert.Equal(3, _shown.Count);
    }

    /// <summary>
    /// Counts how often time has answered for a player, and chooses nothing.
    /// </summary>
    sealed class Selector : IForceStrategySelector
    {
        public int Forced { get; private set; }

        public void ForceStrategy(Player player) => Forced++;
    }

    /// <summary>Notes that it opened, or what it says.</summary>
    sealed class NotedWindow(IContext context, List<string> shown) : Window<LogicAtomWindowGameplay>(context)
    {
        sealed class View : BaseView;

        public override void Initialize(IUIBinder binder, params object?[] args)
        {
            // Words are read at once, and leave no view.
            if (args is [TextFeedbackParameter text])
            {
                shown.Add(text.Locale.CurrentValue);
                return;
            }
            shown.Add(TypeWindow.ToString());
            // A window that waits for an answer stays until it is closed, so it gets a view of its
            // own, though an empty one.
            CreateView<View>(binder, new Template("Noted", static root => root.Add<View>()), new SceneObject(World, "Place"));
        }
    }
}
