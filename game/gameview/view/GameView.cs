using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Shows one match: its board, pawns and dice, and everything that happens, one thing after another. What the board tells is handled as
/// <see cref="SetBoardManagerEventsSource"/> lists it. Most of that only adds steps to <see cref="Timeline"/>; the match never waits for the
/// pictures, and its players decide in step with them.
/// </summary>
public sealed partial class GameView : Entity, IGameView
{
    /// <summary>Half tones of the steps: five to the octave never sound wrong.</summary>
    static readonly int[] Scale = [0, 2, 4, 7, 9, 12, 14, 16, 19, 21, 24, 26];

    readonly SceneObject _gameViewObject;
    readonly LocationBackground _background;
    readonly BuildingFactory _buildings;
    readonly TrapViewController _trapViewController;
    readonly ActiveWindowManager _activeWindowManager;
    readonly DiceThrowManager _diceThrowManager;
    Action<ICellView, bool>? _mouseHandler;

    /// <summary>Shows nothing before <see cref="SetBoardManagerEventsSource"/>.</summary>
    public GameView(IContext context, IBoardManager board, IUIManager<LogicAtomWindowGameplay> uiManager, IGameViewConfig gameViewConfig)
        : base(context)
    {
        (Board, UIManager, GameViewConfig) = (board, uiManager, gameViewConfig);
        (ImageOverrider.Config, TextOverrider.Config) = (gameViewConfig.ImageOverrideConfig, gameViewConfig.TextOverrideConfig);
        _activeWindowManager = new ActiveWindowManager(uiManager);
        _gameViewObject = new SceneObject(World, "GameView");
        Timeline = _gameViewObject.Add<Timeline>();
        Stage = new Stage(Timeline);
        _buildings = new BuildingFactory(context, gameViewConfig.BuildingsConfig);
        MapView = new MapView(new CellViewFactory(context, _buildings.CreateBuilding), Timeline);
        _background = CreateBackground();
        MouseInputHandler = _gameViewObject.Add<MouseInputHandler>();
        MouseInputHandler.PointerPositionChanged += OnMousePositionChanged;
        ZoomService = new ZoomService(this);
        HintsManager = new HintsManager(this, _background.CharactersParent);
        _diceThrowManager = new DiceThrowManager(this, _background.LocationParent.Transform.Object);
        TurnTimer = CreateTurnTimer();
        _trapViewController = new TrapViewController(CoroutineManager, board, MapView);
        CellsSelector = _gameViewObject.Add<ManagerStrategyCellsSelector>();
        CellsSelector.Initialize(MapView, board.CellsSelectorController);
        var cursor = (CellsCursor)
            _gameViewObject.Add(
                new CellsCursor
                {
                    UsualHint = cell => FindInfo(cell) == null ? CellInpuHintsGroupType.Undefined : CellInpuHintsGroupType.CellInfoWindow,
                }
            );
        cursor.Initialize(MapView, board.CellsSelectorController, CellsSelector, () => PersonHere?.CurrentCellId);
        cursor.Pointed += ZoomService.Follow;
        board.CellsSelectorController.DefaultNotifier.NotifyEvent += OnCellSelected;
    }

    public IBoardManager Board { get; }

    /// <summary>The clock of the match, in the water.</summary>
    public LocationBackgroundTimer Clock => _background.LocationBackgroundTime;

    public IParent LocationParent => _background.LocationParent;

    public IMapView MapView { get; }

    public IDiceThrowManager DiceThrowManager => _diceThrowManager;

    public IUIManager<LogicAtomWindowGameplay> UIManager { get; }

    public GameTurnTimer TurnTimer { get; }

    public IGameViewConfig GameViewConfig { get; }

    public Timeline Timeline { get; }

    ITimeline IGameView.Timeline => Timeline;

    public Stage Stage { get; }

    public ZoomService ZoomService { get; }

    public HintsManager HintsManager { get; }

    public MouseInputHandler MouseInputHandler { get; }

    /// <summary>Where cells are picked on the board itself.</summary>
    public ManagerStrategyCellsSelector CellsSelector { get; }

    /// <summary>The panels of the players; null while they aren't there.</summary>
    public IGameHud? Hud =>
        UIManager.HasWindow(LogicAtomWindowGameplay.WndGameHud)
            ? UIManager.GetWindow(LogicAtomWindowGameplay.WndGameHud) as IGameHud
            : null;

    BoardManagerEvents Events => Board.Events;

    /// <summary>Who uses this screen: of several people, the one who has the turn. Null where nobody plays here.</summary>
    public Player? PersonHere => Board.CurrentActivePlayer is { IsLocalPerson: true } active ? active : Board.PlayersHolder.SelfPlayer;

    /// <summary>On a guest's turn it may be he who presses, and what he bought would be paid by the owner of the account.</summary>
    public bool MaySpend => PersonHere == Board.PlayersHolder.SelfPlayer;

    /// <summary>Shows a match that runs already, as it stands.</summary>
    public void ShowAfterReconnect()
    {
        OnLocationLoaded(Board.Map.MapConfig);
        ShowGameUIAndInventory();
        ShowPlayersAfterReconnect(Board.PlayersHolder.Players);
        ShowCellsAfterReconnect(Board.Map.GetAllCells());
    }

    public void Dispose()
    {
        UnsubscribeBoardManager();
        Board.CellsSelectorController.DefaultNotifier.NotifyEvent -= OnCellSelected;
        MouseInputHandler.PointerPositionChanged -= OnMousePositionChanged;
        UIRoot?.DisableVersionSortingOverride();
        _wakeUpCall?.Close();
        _farewell?.Close();
        StopPlayFx(Sounds.Timer);
        _victory?.Object.Destroy();
        ZoomService.Dispose();
        _trapViewController.Destroy();
        _buildings.BuildingsPool.Release();
        // The scene goes with it.
        Timeline.Release();
    }

    public void WhenShown(Action action) => Timeline.Add(action);

    public LocaleKey GetText(LocalesTypes type, params object?[] arguments) => GameViewConfig.LocalizationConfigs.Get(type, arguments);

    public ICharacterView? GetCharacterView(Player player) => _charactersViewHolder.GetCharacterViewOfPlayer(player);

    public void SetMouseHandler(Action<ICellView, bool>? handler) => _mouseHandler = handler;

    void OnMousePositionChanged(Vector2 position)
    {
        if (_mouseHandler == null)
            return;
        // Where two cells meet, the first has it.
        int hovered = MapView.CellsViewIds.FirstOrDefault(id => MapView.GetCellViewById(id).IsPointOverlap(position), -1);
        foreach (int id in MapView.CellsViewIds)
            _mouseHandler?.Invoke(MapView.GetCellViewById(id), id == hovered);
    }

    /// <summary>The water that an event demands or the player has chosen, or else the map's own.</summary>
    LocationBackground CreateBackground()
    {
        string? id = GameViewConfig.EnforcedBackgroundId;
        if (
            !Board.IsTutorialBoard
            && (string.IsNullOrWhiteSpace(id) ? Context.GetChosenBackground() : BackgroundSet.GetDefinition(id)) is { } chosen
            && World.Assets.Load<Template>(chosen.LocationBackgroundPath) is { } field
        )
            return field.Instantiate<LocationBackground>(_gameViewObject);
        var own = World.Assets.Load<Template>(GameViewConfig.FieldPrefabName)
            ?? throw new InvalidOperationException($"There is no ground \"{GameViewConfig.FieldPrefabName}\" for matches.");
        var background = own.Instantiate<LocationBackground>(_gameViewObject);
        if (GameViewConfig.InnerFieldName.Length > 0)
            background.SetSprite(World.Assets.Load<Sprite>(GameViewConfig.InnerFieldName));
        return background;
    }

    void OnLocationLoaded(MapConfig mapConfig)
    {
        MapView.Initialize(Board.Map, CameraService, LocationParent.Transform.Object);
        ZoomService.Initialize();
        _trapViewController.Initialize();
    }

    void OnPlayersPlacementsAssigned(PlayersHolder players) => ShowGameUIAndInventory();

    public void ShowGameUIAndInventory()
    {
        LogicAtomWindowGameplay[] lasting =
        [
            LogicAtomWindowGameplay.WndGameHud,
            LogicAtomWindowGameplay.WndGamePlayInventory,
            LogicAtomWindowGameplay.WndTaskNotes,
            LogicAtomWindowGameplay.WndAchievementNotes,
        ];
        foreach (var id in lasting)
            if (UIManager.HasWindow(id))
                UIManager.ShowWindow(id);
        UIRoot?.SetVersionSortingOrder(0);
        // Until the first turn there is time.
        _diceThrowManager.Prepare(Board.PlayersHolder.Players);
        Task.Run(SerializablePlayerDecisionContainer.Prepare);
    }

    /// <summary>Where the things of a player lie, by his place.</summary>
    public Transform? GetPlaceOfThings(int place) => _background.GetPlayerInventoryContainer(place);

    /// <param name="pitch">Half tones above the sound's own.</param>
    internal void PlayFx(string key, float pitch = 0)
    {
        if (GameViewConfig.MapSoundConfig.GetSoundName(key) is { } sound)
            AudioManager?.PlayFx(sound, pitch);
        else
            Log.Error($"The map has no sound for {key}");
    }

    /// <summary>A step of a way or of a row: each sounds a little higher than the one before.</summary>
    /// <param name="number">From 0.</param>
    internal void PlayStep(int number) => PlayFx(Sounds.PlayerMoveStep, Scale[number % Scale.Length]);

    void StopPlayFx(string key)
    {
        if (GameViewConfig.MapSoundConfig.GetSoundName(key) is { } sound)
            AudioManager?.StopPlayFx(sound);
    }
}
