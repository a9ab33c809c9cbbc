using System.Reflection;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Shows one match: its board, pawns and dice, and everything that happens, one thing after another. What the board tells reaches the method
/// named after the event, <see cref="BoardManagerEvents.PlayerMoved"/> reaches <c>OnPlayerMoved</c>. Most of them only add steps to
/// <see cref="Timeline"/>; the match never waits for the pictures, and its players decide in step with them.
/// </summary>
public sealed partial class GameView : Entity, IMatchView
{
    readonly SceneObject _root;
    readonly LocationBackground _background;
    readonly BuildingFactory _buildings;
    readonly TrapViewController _traps;
    readonly ActiveWindowManager _activeWindow;
    readonly List<(EventInfo Event, Delegate Handler)> _handlers = [];

    /// <summary>Shows nothing before <see cref="Start"/>.</summary>
    public GameView(IContext context, IBoardManager board, IUIManager<LogicAtomWindowGameplay> windows, IGameViewConfig config)
        : base(context)
    {
        (Board, UIManager, GameViewConfig) = (board, windows, config);
        _activeWindow = new ActiveWindowManager(windows);
        _root = new SceneObject(World, "GameView");
        Timeline = _root.Add<Timeline>();
        _buildings = new BuildingFactory(context, config.BuildingsConfig);
        MapView = new MapView(new CellViewFactory(context, _buildings.CreateBuilding), Timeline);
        _background = CreateField();
        PointerHandler = _root.Add<MouseInputHandler>();
        PointerHandler.PointerPositionChanged += OnPointerMoved;
        ZoomService = new ZoomService(this);
        HintsManager = new HintsManager(this, _background.CharactersParent.Transform.Object);
        DiceThrowManager = new DiceThrowManager(this, _background.LocationParent.Transform.Object);
        TurnTimer = MakeTimer();
        _traps = new TrapViewController(CoroutineManager, board, MapView);
        board.CellsSelectorController.DefaultSelected += OnCellSelected;
    }

    public IBoardManager Board { get; }

    public IMapView MapView { get; }

    public DiceThrowManager DiceThrowManager { get; }

    /// <summary>The windows of this match.</summary>
    public IUIManager<LogicAtomWindowGameplay> UIManager { get; }

    public GameTurnTimer TurnTimer { get; }

    public IGameViewConfig GameViewConfig { get; }

    public ITimeline Timeline { get; }

    public ZoomService ZoomService { get; }

    public HintsManager HintsManager { get; }

    public MouseInputHandler PointerHandler { get; }

    /// <summary>The panels of the players; null while they aren't there.</summary>
    public IGameHud? Hud => UIManager.HasWindow(LogicAtomWindowGameplay.WndGameHud) ? UIManager.GetWindow(LogicAtomWindowGameplay.WndGameHud) as IGameHud : null;

    BoardManagerEvents Events => Board.Events;

    /// <summary>Follows the match from now on. Call it when its windows are registered.</summary>
    /// <param name="isUnderWay">The match runs already: what stands on the board appears without any ado.</param>
    public void Start(bool isUnderWay)
    {
        foreach (var told in typeof(BoardManagerEvents).GetEvents())
            if (typeof(GameView).GetMethod("On" + told.Name, BindingFlags.Instance | BindingFlags.NonPublic) is { } method)
                Follow(told, method.CreateDelegate(told.EventHandlerType!, this));
        foreach (var (refusal, notice) in Refusals)
            Follow(typeof(BoardManagerEvents).GetEvent(refusal)!, (Player player) => ShowFeedback(player, notice));
        if (!isUnderWay)
            return;
        OnLocationLoaded(Board.Map.MapConfig);
        OnPlayersPlacementsAssigned(Board.PlayersHolder);
        ShowPlayersAfterReconnect();
        ShowCellsAfterReconnect();
    }

    void Follow(EventInfo told, Delegate handler)
    {
        told.AddEventHandler(Events, handler);
        _handlers.Add((told, handler));
    }

    public void Dispose()
    {
        _handlers.ForEach(followed => followed.Event.RemoveEventHandler(Events, followed.Handler));
        _handlers.Clear();
        Board.CellsSelectorController.DefaultSelected -= OnCellSelected;
        PointerHandler.PointerPositionChanged -= OnPointerMoved;
        UIRoot?.DisableVersionSortingOverride();
        StopPlayFx(Timer);
        ZoomService.Dispose();
        _traps.Destroy();
        _buildings.BuildingsPool.Release();
        // The scene goes with it.
        Timeline.Release();
    }

    public void WhenShown(Action action) => Timeline.Add(action);

    public LocaleKey GetText(LocalesTypes type, params object?[] arguments) => GameViewConfig.LocalizationConfigs.Get(type, arguments);

    /// <summary>The pawn of a player; null when he has none.</summary>
    public ICharacterView? GetCharacterView(Player player) => _pawns.GetValueOrDefault(player);

    /// <summary>Tells of every cell whether the pointer is on it, whenever the pointer moves. Null ends that.</summary>
    public void SetMouseHandler(Action<ICellView, bool>? handler) => _mouseHandler = handler;

    Action<ICellView, bool>? _mouseHandler;

    void OnPointerMoved(System.Numerics.Vector2 position)
    {
        if (_mouseHandler == null)
            return;
        // Where two cells meet, the first has it.
        int hovered = MapView.CellsViewIds.FirstOrDefault(id => MapView.GetCellViewById(id).IsPointOverlap(position), -1);
        foreach (int id in MapView.CellsViewIds)
            _mouseHandler?.Invoke(MapView.GetCellViewById(id), id == hovered);
    }

    /// <summary>The ground that an event demands, or the map's own.</summary>
    LocationBackground CreateField()
    {
        if (BackgroundSet?.GetDefinition(GameViewConfig.EnforcedBackgroundId) is { } enforced && World.Assets.Load<Template>(enforced.LocationBackgroundPath) is { } chosen)
            return chosen.Instantiate<LocationBackground>(_root);
        var own = World.Assets.Load<Template>(GameViewConfig.FieldPrefabName)
            ?? throw new InvalidOperationException($"There is no ground \"{GameViewConfig.FieldPrefabName}\" for matches.");
        var field = own.Instantiate<LocationBackground>(_root);
        if (GameViewConfig.InnerFieldName.Length > 0)
            field.SetSprite(World.Assets.Load<Sprite>(GameViewConfig.InnerFieldName));
        return field;
    }

    void OnLocationLoaded(MapConfig map)
    {
        MapView.Initialize(Board.Map, CameraService, _background.LocationParent.Transform.Object);
        ZoomService.Initialize();
        _traps.Initialize();
    }

    void OnPlayersPlacementsAssigned(PlayersHolder players)
    {
        Open(LogicAtomWindowGameplay.WndGameHud, Timeline);
        Open(
            LogicAtomWindowGameplay.WndGamePlayInventory,
            Events,
            Timeline,
            Board,
            GameViewConfig.MoneyConfig,
            players.Players,
            (Func<int, Transform?>)_background.GetPlayerInventoryContainer
        );
        UIRoot?.SetVersionSortingOrder(0);
        DiceThrowManager.Prepare(players.Players);
    }

    void Open(LogicAtomWindowGameplay id, params object?[] arguments)
    {
        if (UIManager.HasWindow(id))
            UIManager.ShowWindow(id, arguments);
    }

    void PlayFx(string key)
    {
        if (GameViewConfig.MapSoundConfig.GetSoundName(key) is { } sound)
            AudioManager?.PlayFx(sound);
    }

    void StopPlayFx(string key)
    {
        if (GameViewConfig.MapSoundConfig.GetSoundName(key) is { } sound)
            AudioManager?.StopPlayFx(sound);
    }
}
