/*
 * Sets up a whole match in a given world: services first, then the room with its seats, the board,
 * the windows and the view, all joined by the board's events. The constructor leaves the match
 * waiting, so that WithPerson and WithWindows can change it before Start or StartLate sets it
 * going. The first win that the board reports ends the match and fills Result, which callers can
 * poll while they step the world. Dispose takes down windows, view and board, but leaves the world
 * to its owner.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.Input;
using Mercavia.Tests.MapEditor;
using Mercavia.Tests.Match;

namespace Mercavia.Tests.GameView;

/// <summary>A match of bots on one of the game's boards, as it is seen on a screen.</summary>
public sealed class WatchedMatch : IDisposable
{
    /// <summary>
    /// Taken by seat, like the characters below, so a match can have four players at most.
    /// </summary>
    static readonly string[] Names = ["Marina", "Captain Kiko", "Old Tobias", "Sunniva"];

    static readonly string[] Characters = ["character_01_01", "character_01_02", "character_01_03", "character_01_04"];

    /// <summary>
    /// Lets a second Dispose pass without effect.
    /// </summary>
    bool _isOver;

    /// <summary>Nobody plays before <see cref="Start"/>.</summary>
    /// <param name="world">One without a game.</param>
    /// <param name="made">A board in place of the game's own.</param>
    public WatchedMatch(
        World world,
        CellSkin board,
        int players = 4,
        int seed = 48,
        GameTimeMode mode = GameTimeMode.NormalGame,
        UserMapData? made = null
    )
    {
        World = world;
        world.Do(() =>
        {
            var context = Context.Instance;
            // Comes first, since the board and the view are built on the context that this fills.
            Serve(context);
            // The names of the assets follow from the board: Classic leads to ClassicMap,
            // CardsConfig_Classic and so on.
            var settings = new GameModeSettings(
                mapSettings: new($"{board}Map", $"CardsConfig_{board}", $"RulesConfig_{board}", $"GameViewConfig_{board}")
            )
            {
                TimeMode = mode,
            };
            // Must happen before the content is loaded from the same settings further down.
            if (made != null)
                SampleMaps.Lay(world, settings, made);
            Room = new TestRoom(world.Log, settings);
            // Each seat starts as a bot that belongs to this client, with ids from 1001 on. The
            // seat number also picks the name, the picture and the money.
            for (int i = 0; i < players; i++)
                Room.RoomPlayersSettings.SetPlayerProperties(
                    i,
                    new RoomPlayerInfo
                    {
                        Id = $"{1001 + i}",
                        OwnerId = Room.MyPlayerId,
                        IsBot = true,
                        NickName = Names[i],
                        IconId = Characters[i],
                        BuildingsType = (BoardDecorationBuilding)board,
                        MoneyType = (BoardDecorationMoney)i,
                    }
                );
            // The board gets these decisions and the same seed, so a test can ask for the same
            // match again by its number.
            Decisions = new LocalDecisions(seed);
            Board = new BoardManager(context, Room, MatchContentLoader.Load(world, settings), seed, Decisions);
            Windows = new UIManager<LogicAtomWindowGameplay>(world);
            View = new Mercavia.GameView(context, Board, Windows, world.Assets.Load<GameViewConfig>(settings.MapSettings.GameViewName)!);
            var resolver = new GameEndResolver(Board);
            resolver.GameFinished += result =>
            {
                // Set before the board is stopped and the end is announced, so whoever hears of
                // the end finds the result here, and a further win is ignored by End.
                Result = result;
                Board.Stop();
                Board.Events.InformGameEnded(result);
            };
            var events = Board.Events;
            void End(WinType how)
            {
                // One cell can win a match in two ways.
                if (Result == null)
                    resolver.EndGame(how);
            }
            events.PlayerWonLine += () => End(WinType.Line);
            events.PlayerWonTrippleMonopoly += () => End(WinType.Tripple);
            events.PlayerWonResorts += () => End(WinType.Resort);
            events.PlayerWonBankrupts += () => End(WinType.Last);
            events.PlayerWonTime += () => End(WinType.Last);
            // Players get their behaviour as they are created, so this has to be in place before
            // Board.Initialize runs.
            events.PlayerCreated += player => player.PlayerBehaviour = new PlayerBehaviour(player, Board, View, Decisions, null);
        });
    }

    /// <summary>Gives the first seats to those who sit before the screen. Each has a gamepad, as far as there are any.</summary>
    public WatchedMatch WithPerson(int count = 1)
    {
        // Needs as many seats as there are people: an empty one would give null here.
        for (int i = 0; i < count; i++)
            Room.RoomPlayersSettings.GetRoomPlayerInfo(i)!.IsBot = false;
        Decisions.Service = new Random(1);
        // The first seat takes the client's own id, \"1\" in place of \"1001\". From then on the
        // room finds it when the client updates a property.
        var own = Room.RoomPlayersSettings.GetRoomPlayerInfo(0)!;
        (own.Id, own.OwnerId) = (Room.MyPlayerId, "");
        World.Do(() =>
        {
            var input = View.Context.Get<IInputModule>()!;
            input.PlayersInputAssociation.Events.Follow(Board);
            // Starts at 1, so the first person's seat is given no gamepad here; seat 1 gets
            // gamepad 1.
            for (int i = 1; i < count; i++)
                input.AssociatePlayerWithGamepad(i, i);
        });
        return this;
    }

    /// <summary>Gives the match all its windows, as on a player's screen.</summary>
    public WatchedMatch WithWindows()
    {
        World.Do(() =>
        {
            var context = View.Context;
            context.AddSingle(() => new Variables(context));
            context.AddSingle(() => new Config { LogCommands = false });
            context.AddSingle(() => World.Assets.Load<Smile3DCollection>("Smile3DCollection")!);
            context.AddSingle<IUIRoot>(() =>
            {
                var root = UIRoot.Open(context);
                root.Object.Persistent = true;
                return root;
            });
            context.AddSingle<IWindowAggregator>(() => new WindowAggregator());
            var menus = new UIManager<LogicAtomWindowLobby>(World);
            context.Add<IUIManager<LogicAtomWindowLobby>>(() => menus);
            // Nobody sells anything here.
            menus.AddWindow(LogicAtomWindowLobby.WndGoldStore, new FakeWindow<LogicAtomWindowLobby>(World));
            menus.AddWindows(context, typeof(UIRoot).Assembly);
            // Where Back finds them.
            context.Add<IUIManager<LogicAtomWindowGameplay>>(() => Windows);
            Gadgets = new GadgetManager(context, Room.GameModeSettings, new GameConfig());
            // Arguments are evaluated from left to right, so Messages is set by the time the
            // smiles' sender takes it. Gadgets has to exist before the call for the same reason.
            Windows.AddWindows(
                context,
                typeof(UIRoot).Assembly,
                View,
                Board,
                Board.Events,
                Board.PlayersHolder,
                Board.Prices,
                View.GameViewConfig,
                Room,
                Gadgets,
                Messages = OpenRoom(),
                Smiles = new HUDSmilesSender(Board.PlayersHolder, Messages, () => new Entity(context).Variables.DoMuteEmojis)
            );
        });
        return this;
    }

    /// <summary>A room in memory, where this client is the only one.</summary>
    GameplayMessaging OpenRoom()
    {
        var client = new InMemoryRooms(World.Time).CreateClient("player");
        void Pump(Func<bool> until)
        {
            // Nothing moves on in the client unless it is pumped. There is no limit to the tries,
            // so a condition that never comes true would hang the test.
            while (!until())
                client.Pump();
        }
        client.Connect(null, "");
        Pump(() => client.IsReady);
        client.CreateRoom("table", "", new RoomOptions(4, new Dictionary<string, object?>(), []));
        Pump(() => client.Room != null);
        // The loops above serve only to get into the room; from here on each tick of the game loop
        // pumps the client.
        View.Context.Get<IGameLoop>()!.Tick += (_, _) => client.Pump();
        return new GameplayMessaging(client, World.Log);
    }

    public WatchedMatch Start()
    {
        World.Do(() =>
        {
            // The view listens before the board is initialized, so that it misses none of the
            // events from there.
            View.SetBoardManagerEventsSource(Board.Events);
            Board.Initialize();
        });
        return this;
    }

    /// <summary>Looks on only when something has happened already. Nobody's turn begins.</summary>
    public WatchedMatch StartLate(Action before)
    {
        World.Do(() =>
        {
            // The board is stopped before it is initialized, and the view gets the events only
            // after the caller's action. What happened until then must therefore be drawn from the
            // state of the board, which is left to ShowAfterReconnect.
            Board.Stop();
            Board.Initialize();
            before();
            View.SetBoardManagerEventsSource(Board.Events);
            View.ShowAfterReconnect();
        });
        return this;
    }

    public World World { get; }

    /// <summary>Its seats can be changed before the start.</summary>
    public TestRoom Room { get; private set; } = null!;

    public BoardManager Board { get; private set; } = null!;

    public LocalDecisions Decisions { get; private set; } = null!;

    public UIManager<LogicAtomWindowGameplay> Windows { get; private set; } = null!;

    public Mercavia.GameView View { get; private set; } = null!;

    /// <summary>Of a match with windows.</summary>
    public GadgetManager Gadgets { get; private set; } = null!;

    /// <summary>Of a match with windows, like the next.</summary>
    public GameplayMessaging Messages { get; private set; } = null!;

    public HUDSmilesSender Smiles { get; private set; } = null!;

    /// <summary>Null while the match runs.</summary>
    public ResultWindowData? Result { get; private set; }

    /// <summary>Puts another view in the place of the present one.</summary>
    public void ShowAnew()
    {
        // The context, the board and the windows stay as they are. The new view has missed all
        // earlier events, so it is shown as after a reconnect.
        View.Dispose();
        View = new Mercavia.GameView(View.Context, Board, Windows, View.GameViewConfig);
        View.SetBoardManagerEventsSource(Board.Events);
        View.ShowAfterReconnect();
    }

    public void Dispose() =>
        World.Do(() =>
        {
            if (_isOver)
                return;
            _isOver = true;
            // Goes from the outside in: windows, then the view they were given, then the board
            // that both were built on.
            Windows.CloseAllWindows(WindowResult.Quit);
            View.Dispose();
            Board.Release();
        });

    static void Serve(IContext context)
    {
        var world = context.World;
        world.Drawing.SetLayers(DrawingLayers.All);
        BoardPictures.AddTo(world);
        ItemPictures.AddTo(world);
        world.Templates.AddFrom(typeof(BoardPictures).Assembly);
        // Loop and routines are made at once, and the context is given functions that return these
        // same two objects.
        var loop = new SceneObject(world, "GameLoop") { Persistent = true }.Add<GameLoop>();
        loop.Run();
        var routines = new SceneObject(world, "CoroutineManager") { Persistent = true }.Add<CoroutineManager>();
        context.Add<IGameLoop>(() => loop);
        context.Add<ICoroutineManager>(() => routines);
        PadPlayer.Open(context);
        context.AddSingle<IResourceManager>(() => new ResourceManager(world));
        context.AddSingle<ICameraService>(() => new CameraService(world, world.Assets.Load<CameraConfig>("CameraConfig")!));
        context.AddSingle<ICellViewCompositeProvider>(() => world.Assets.Load<CellsConfigsCatalog>("CellsCatalog")!);
        context.AddSingle(() => world.Assets.Load<DiceSet>("DiceSet")!);
        context.AddSingle(() => world.Assets.Load<CharacterSet>("CharacterSet")!);
        context.AddSingle(() => world.Assets.Load<BackgroundSet>("BackgroundSet")!);
        context.Add(static () => new Config());
        context.AddSingle(() => new Variables(context));
        context.AddSingle<IUserInfo>(() => new UserInfo(context));
        AvatarProviderFactory.AddTo(context);
        // Looks up the CharacterSet in the context, so it relies on the registration above.
        context.AddSingle<ICharactersViewProvider>(() => new CharactersViewProvider(context, context.Get<CharacterSet>()!));
    }
}
