using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// The board under construction, as a match shows it: its cells are picked by mouse, finger and gamepad, looked at from near, and follow what is
/// changed. It stands in the world, behind the windows, and goes near by the camera: cells remember where they were made.
/// </summary>
public sealed class MapEditorLocationManager : Entity, IDisposable
{
    /// <summary>Seconds to come near, or to go to another cell.</summary>
    const float ZoomAnimationTime = .5f;

    /// <summary>What is seen from near, as a share of the whole.</summary>
    const float Near = .56f;

    /// <summary>From the middle of the screen to that of what the panels leave free, as shares of the seen height.</summary>
    static readonly Vector2 Free = new(.28f, -.07f);

    readonly SceneObject _board;
    readonly MapView _mapView;
    readonly CellsSelectorController _picks;
    UserMapData _map;
    CellSkin _theme;
    LocationBackground _background;
    Map _model;
    int? _near;

    /// <summary>The cell at which keys or a gamepad point. From near it is what one sees.</summary>
    int? _pointed;

    public MapEditorLocationManager(IContext context, UserMapData map)
        : base(context)
    {
        (_map, _model) = (map, new Map(map.MapConfig));
        _board = new SceneObject(World, "MapView");
        _mapView = new MapView(new CellViewFactory(context), _board.Add<Timeline>());
        _theme = OwnBoards.ThemeOf(map.MapConfig);
        _background = MakeBackground();
        _board.Add<MouseInputHandler>().PointerPositionChanged += Highlight;
        _picks = new CellsSelectorController(_model, new BoardManagerEvents(_model));
        _picks.DefaultNotifier.NotifyEvent += (_, cells) => CellPicked?.Invoke(cells[0]);
        var selector = _board.Add<ManagerStrategyCellsSelector>();
        selector.Initialize(_mapView, _picks);
        selector.PressedBeside += () => PressedBeside?.Invoke();
        var cursor = (CellsCursor)_board.Add(new CellsCursor { UsualHint = _ => CellInpuHintsGroupType.Editor });
        cursor.Initialize(_mapView, _picks, selector);
        cursor.Pointed += Follow;
        World.Screen.Resized += FitToScreen;
        ConstructBoard();
        _board.Add<Entrance>().Appear();
    }

    public event Action<int>? CellPicked;

    public event Action? PressedBeside;

    /// <summary>A window lies over all of it.</summary>
    public bool IsHidden
    {
        set => _board.Active = !value;
    }

    /// <summary>Shows another map.</summary>
    public void SetMapData(UserMapData map)
    {
        _map = map;
        ConstructBoard();
    }

    /// <summary>Follows a change of one cell.</summary>
    /// <param name="changesLook">It shows another type, theme or sight; else only its name or a price is new.</param>
    public void Refresh(int cell, bool changesLook)
    {
        if (changesLook)
        {
            _model = new Map(_map.MapConfig);
            _mapView.Renew(_model.GetCellById(cell)!);
            View(cell).SetHighlighted(cell == _near);
            FollowTheme();
        }
        Label(cell);
    }

    public void ZoomOnCell(int? cell)
    {
        if (_near is { } before)
            View(before).SetHighlighted(false);
        (_near, _pointed) = (cell, null);
        if (cell is { } near)
            View(near).SetHighlighted(true);
        Look();
    }

    void Follow(int? pointed)
    {
        _pointed = pointed;
        if (_near != null)
            Look();
    }

    void Look()
    {
        var (place, height) = Goal;
        World.Tweens.Kill(Camera.Transform);
        Camera.Transform.MoveTo(place, ZoomAnimationTime).By(Eases.OutSine);
        Camera.ZoomTo(height, ZoomAnimationTime).By(Eases.OutSine).Alone();
    }

    public void Dispose()
    {
        World.Screen.Resized -= FitToScreen;
        World.Tweens.Kill(Camera);
        World.Tweens.Kill(Camera.Transform);
        _board.Destroy();
        CameraService.SetCameraToDefaultSettings();
    }

    Camera Camera => World.Camera;

    (Vector3 Place, float Height) Goal
    {
        get
        {
            var whole = CameraService.GetDefaultOnBoardSettings(_mapView.MapSize);
            float height = whole.OrthographicSize * 2;
            if (_near is not { } cell)
                return (whole.Position, height);
            height *= Near;
            var place = View(_pointed ?? cell).Position;
            return (new Vector3(place.X + Free.X * height, place.Y + Free.Y * height, whole.Position.Z), height);
        }
    }

    CellView View(int cell) => (CellView)_mapView.GetCellViewById(cell);

    /// <summary>Makes the whole board anew.</summary>
    public void ConstructBoard()
    {
        (_near, _pointed) = (null, null);
        FollowTheme();
        _model = new Map(_map.MapConfig);
        _mapView.Initialize(_model, CameraService, _background.LocationParent.Transform.Object);
        foreach (int cell in _mapView.CellsViewIds)
            Label(cell);
    }

    /// <summary>The water changes with most of the cells, which stay where they are.</summary>
    void FollowTheme()
    {
        if (OwnBoards.ThemeOf(_map.MapConfig) is var theme && theme == _theme)
            return;
        var (old, cells) = (_background, _background.LocationParent.Transform.Object.Children.ToArray());
        _theme = theme;
        _background = MakeBackground();
        foreach (var cell in cells)
            cell.SetParent(_background.LocationParent.Transform.Object);
        old.Object.Destroy();
    }

    LocationBackground MakeBackground() =>
        World
            .Assets.Load<Template>(World.Assets.Load<GameViewConfig>($"GameViewConfig_{_theme}")!.FieldPrefabName)!
            .Instantiate<LocationBackground>(_board);

    void Label(int cell)
    {
        var data = _map.MapConfig.GetRawCellData(cell)!;
        var view = View(cell);
        view.SetLabelRxLocale(Localization.GetRxLocale(data.CellNameLocalizationKey));
        if (data.CellData.CellType.IsBuilding())
            view.ShowPrice(Formatter.MoneyToShortString(data.CellData.LevelSettingsArray[0].Price));
    }

    void Highlight(Vector2 point)
    {
        // Keys and pads have a ring of their own, which goes when they are at the tools.
        bool isBoard =
            InputProvider.Of(World).CurrentBoard is not { IsSteered: true } && !World.Pointers.IsOverCanvas(World.Input.Mouse.Position);
        int hovered = isBoard ? _mapView.CellsViewIds.FirstOrDefault(id => View(id).IsPointOverlap(point), -1) : -1;
        foreach (int id in _mapView.CellsViewIds)
            View(id).SetHighlighted(id == hovered || id == _near);
    }

    void FitToScreen()
    {
        World.Tweens.Kill(Camera);
        World.Tweens.Kill(Camera.Transform);
        (Camera.Transform.Position, Camera.Height) = Goal;
    }
}
