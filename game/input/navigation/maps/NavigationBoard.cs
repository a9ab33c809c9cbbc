using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// The cursor with which pads walk the cells of the board. Pushed along a side of the ring it goes on that way. The right stick moves it
/// beside any window of a match, and the left button presses; while no control has the focus, the left stick and the lower button do too.
/// The arrow keys come to it over the upper or lower edge of a window, and Tab leads back.
/// </summary>
public sealed class NavigationBoard : Component, IActivatableSortingNavigation, IKeyGround
{
    /// <summary>Steps for up, down, left and right on the four sides, which begin after the corners.</summary>
    static readonly int[][] Sides =
    [
        [1, -1, 1, -1],
        [1, -1, -1, 1],
        [-1, 1, -1, 1],
        [-1, 1, 1, -1],
    ];

    const int SideLength = 8;

    readonly Dictionary<InputEventType, Direction> _controls = new();
    readonly HashSet<InputEventType> _heard = new();
    readonly List<IDisposable> _listening = new();
    IMapView? _mapView;
    ICellView? _cell;
    int _lastCursorStep = 1;
    bool _isActive = true;

    public event Action<IActivatableSortingNavigation>? WasDestroyed;

    public event Action<bool>? ActivityChanged;

    /// <summary>The cursor stands on another cell.</summary>
    public event Action? Moved;

    /// <summary>The cell under the cursor was pressed.</summary>
    public event Action? Pressed;

    public Component Mono => this;

    /// <summary>It answers. A hidden board doesn't.</summary>
    public bool IsActive => _isActive && ActiveAndEnabled;

    /// <summary>A cell is to be picked, so that the D-pad moves the cursor, too.</summary>
    public bool IsAsked { get; set; }

    /// <summary>The cursor shines. Only then does the button press it that presses controls elsewhere.</summary>
    public bool IsSeen { get; set; }

    /// <summary>Where the cursor begins when it comes up: at the player's pawn. Null leaves it where it was.</summary>
    public Func<int?>? Home { get; set; }

    /// <summary>The cell under the cursor.</summary>
    public int CurentTileId { get; private set; }

    public int NavigationOrder { get; private set; }

    public bool IsParallelActivateMode { get; init; }

    /// <summary>It goes on beside windows up to this order.</summary>
    public int ActivateUpToOrder { get; init; } = int.MaxValue;

    /// <summary>What moves the cursor.</summary>
    public MoveLinkInput[] ControlType { get; private set; } = [MoveLinkInput.RSS];

    IInputModule? Input => InputProvider.Of(World).InputModule;

    /// <summary>The cursor is what points at cells.</summary>
    public bool IsSteered => NavigationUtils.IsSteered(World);

    public void SetNavigationOrder(int order) => NavigationOrder = order;

    public bool CanActivateWithOrder(int order) => order <= ActivateUpToOrder;

    public bool IsValid() => true;

    public NavigationMap? GetNavMap() => null;

    public void SetActive() => SetActive(true);

    public void SetNotActive() => SetActive(false);

    void SetActive(bool isActive)
    {
        if (_isActive == isActive)
            return;
        _isActive = isActive;
        ActivityChanged.Raise(World, isActive);
    }

    protected override void OnCreate()
    {
        var provider = InputProvider.Of(World);
        provider.SetCurentNavigationBoard(this);
        World.Selection.Ground = this;
        provider.LayersNavigationController?.SwitchNavigationMap(this);
    }

    protected override void OnDestroy()
    {
        _listening.ForEach(static each => each.Dispose());
        var provider = InputProvider.Of(World);
        if (provider.CurrentBoard == this)
            provider.SetCurentNavigationBoard(null);
        if (World.Selection.Ground == this)
            World.Selection.Ground = null;
        WasDestroyed.Raise(World, this);
    }

    public void SetViewMap(IMapView mapView) => (_mapView, _cell) = (mapView, null);

    public Vector2 GetCursorPosition()
    {
        if (_mapView == null)
            World.Log.Error("MapView is not initialize");
        // Asked in every frame, also before the board is laid out.
        else if (_cell == null && _mapView.CellsViewIds.Contains(CurentTileId))
            _cell = _mapView.GetCellViewById(CurentTileId);
        var place = _cell?.Position ?? default;
        return new Vector2(place.X, place.Y);
    }

    public void SetDefaultCellMoveControlType() => SetCellMoveControlType(ControlType);

    public void SetCellMoveControlType(params MoveLinkInput[] controls)
    {
        ControlType = controls;
        _controls.Clear();
        foreach (var control in controls)
        foreach (var direction in DirectionExtensions.All)
        {
            var type = NavigationUtils.DirectionToInputEventType(direction, control);
            _controls[type] = direction;
            Listen(type, () =>
            {
                if (_controls.TryGetValue(type, out var way))
                    Move(way);
            });
        }
        World.Log.Info($"_controls is {string.Join(", ", _controls)}");
        Listen(InputEventType.WestButtonPressed, Press);
        Listen(InputEventType.SouthButtonPressed, () =>
        {
            if (IsSeen)
                Alone(Press);
        });
        foreach (var direction in DirectionExtensions.All)
            Listen(NavigationUtils.DirectionToInputEventType(direction, MoveLinkInput.LSS), () => Alone(() => Move(direction)));
    }

    void Alone(Action action)
    {
        if (World.Selection.Current == null)
            action();
    }

    /// <summary>A window lies over the whole board.</summary>
    bool IsCovered =>
        _mapView?.CellsViewIds is { Length: > 0 } ids
        && ids.All(id => World.Pointers.IsOverCanvas(World.Camera.ToScreen(_mapView.GetCellViewById(id).Position)));

    public void Press()
    {
        if (IsActive && !IsCovered)
            Pressed.Raise(World);
    }

    void Listen(InputEventType type, Action handler)
    {
        if (Input is not { } input || !_heard.Add(type))
            return;
        input.AddEvent(type, handler);
        _listening.Add(R3.Disposable.Create(() => input.RemoveEvent(type, handler)));
    }

    public void Move(Direction direction)
    {
        if (!IsSeen && GoHome())
        {
            if (IsActive)
                Moved.Raise(World);
            return;
        }
        int step = StepFrom(CurentTileId, direction);
        if (step == 0 || !IsActive)
            return;
        _lastCursorStep = step;
        MoveNextCursorPosition();
    }

    /// <summary>Begins anew, where the player expects it. False where he goes on from the last cell.</summary>
    public bool GoHome()
    {
        if (IsAsked || Home?.Invoke() is not { } home)
            return false;
        (CurentTileId, _cell) = (home, null);
        return true;
    }

    bool IKeyGround.Takes(SceneObject? from, Vector2 way)
    {
        if (!IsActive)
            return false;
        if (from == null)
        {
            Move(NavigationUtils.VectorToDirection(way));
            return true;
        }
        var next = from.Get<ILeads>()?.Towards(way) ?? Reach.Beside(from, way);
        var own = from.GetInParents<NavigationMap>();
        // It stays in its window.
        if (next?.GetInParents<NavigationMap>() is { } map && map == own)
            return false;
        if (own is { KeepsFocus: true })
            return true;
        if (way.Y == 0)
            return false;
        if (next == null && Reach.Scroll(from, way))
            return true;
        if (IsCovered || InputProvider.Of(World).LayersNavigationController?.GoToBoard() != true)
            return false;
        if (!IsSeen)
            GoHome();
        Moved.Raise(World);
        return true;
    }

    bool IKeyGround.Leave() =>
        InputProvider.Of(World).LayersNavigationController?.RefreshMapsSelection() == true && World.Selection.Current != null;

    static int StepFrom(int cell, Direction direction)
    {
        if (cell is < 0 or >= 4 * SideLength)
            return 0;
        int step = Sides[cell / SideLength][(int)direction];
        if (cell % SideLength != 0)
            return step;
        // From a corner only the ways lead on that both of its sides agree about.
        return step == Sides[(cell / SideLength + 3) % 4][(int)direction] ? step : 0;
    }

    /// <summary>Once more in the direction of the last step, over a cell that can't be chosen.</summary>
    public void MoveNextCursorPosition()
    {
        if (_mapView?.CellsViewIds.Length is not (> 0 and var count))
            return;
        CurentTileId = (count + CurentTileId + _lastCursorStep) % count;
        _cell = null;
        Moved.Raise(World);
    }
}
