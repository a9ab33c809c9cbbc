using System.Numerics;
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>
/// Shows the board whole or from near. From near the camera keeps to the active player's pawn, and never leaves the picture of the whole.
/// While a cell has to be chosen, everything is in sight.
/// </summary>
public sealed class ZoomService : Entity, IDisposable
{
    /// <summary>A pawn on its way.</summary>
    sealed record Walk(IReadOnlyList<int> Cells, TimelineRefFloat Time);

    readonly GameView _view;
    readonly ZoomConfig _config;
    readonly ReactiveProperty<bool> _zoomed = new(false), _isZoomInProcess = new(false);
    CameraSettings _whole = null!;
    Player? _followed;
    Walk? _walk;
    int _lastPassedCell = -1;
    float _spread;
    bool _isBlocked, _comesBack;

    public ZoomService(GameView view)
        : base(view.Context)
    {
        _view = view;
        _config = World.Assets.Load<ZoomConfig>("ZoomConfig")!;
        view.UIManager.UIBinder.BindAction(EventSource.WndGameHudZoom, Toggle);
        view.PointerHandler.TwoTouchesMoving += OnSpread;
        view.PointerHandler.TwoTouchesEnded += OnSpreadEnded;
        view.Board.CellsSelectorController.StrategyChanged += OnStrategyChanged;
        var events = view.Board.Events;
        events.ViewOfActivePlayerChanged += OnActivePlayerChanged;
        events.PlayerStartMoving += OnPlayerStartMoving;
        events.PlayerPassCell += OnPlayerPassCell;
        events.PlayerViewIsTeleporting += OnPlayerTeleporting;
        if (Variables != null)
            Variables.DisableZoomOptionsChanged += OnSettingChanged;
    }

    public ReadOnlyReactiveProperty<bool> Zoomed => _zoomed;

    public ReadOnlyReactiveProperty<bool> IsZoomInProcess => _isZoomInProcess;

    public bool IsZoomed => _zoomed.Value;

    /// <summary>How long the way from far to near takes.</summary>
    public float ZoomTimeInSeconds => _config.ZoomTimeInSeconds;

    bool IsZoomNotAvailable => _isZoomInProcess.Value || IsForbidden;

    /// <summary>The player doesn't want it, or has to see every cell.</summary>
    bool IsForbidden => _isBlocked || Variables is { DoDisableZoom: true };

    Camera Camera => World.Camera;

    /// <summary>Call it when the board is laid out.</summary>
    public void Initialize() => _whole = CameraService.GetDefaultOnBoardSettings(_view.MapView.MapSize);

    public void Dispose()
    {
        _view.PointerHandler.TwoTouchesMoving -= OnSpread;
        _view.PointerHandler.TwoTouchesEnded -= OnSpreadEnded;
        _view.Board.CellsSelectorController.StrategyChanged -= OnStrategyChanged;
        var events = _view.Board.Events;
        events.ViewOfActivePlayerChanged -= OnActivePlayerChanged;
        events.PlayerStartMoving -= OnPlayerStartMoving;
        events.PlayerPassCell -= OnPlayerPassCell;
        events.PlayerViewIsTeleporting -= OnPlayerTeleporting;
        if (Variables != null)
            Variables.DisableZoomOptionsChanged -= OnSettingChanged;
        World.Tweens.Kill(Camera.Object);
        CameraService.SetCameraToDefaultSettings();
        _zoomed.Dispose();
        _isZoomInProcess.Dispose();
    }

    void Toggle()
    {
        if (!IsZoomNotAvailable)
            Zoom(!IsZoomed);
    }

    void OnSpread(float pixels)
    {
        if (!IsZoomNotAvailable)
            _spread += pixels;
    }

    void OnSpreadEnded()
    {
        if (IsZoomNotAvailable)
            return;
        float spread = _spread;
        _spread = 0;
        if (spread != 0 && spread > 0 != IsZoomed)
            Zoom(!IsZoomed);
    }

    void Zoom(bool isNear)
    {
        _zoomed.Value = isNear;
        _isZoomInProcess.Value = true;
        float time = _config.ZoomTimeInSeconds;
        var end = _whole.Position;
        Action? then = null;
        if (isNear)
        {
            _followed = _view.Board.CurrentActivePlayer;
            end = Focus(PositionOf(_followed), out then);
        }
        MoveCamera(end, time);
        Camera.ZoomTo(_whole.OrthographicSize * 2 * (isNear ? _config.ZoomMultiplier : 1), time).Alone().Then(() =>
        {
            _isZoomInProcess.Value = false;
            then?.Invoke();
        });
    }

    /// <summary>Where to look first, and what to do from there: a pawn that walks is met on its way.</summary>
    Vector3 Focus(Vector3 pawn, out Action? then)
    {
        then = null;
        if (_walk is not { } walk)
            return pawn;
        int passed = walk.Cells.ToList().IndexOf(_lastPassedCell) + 1, left = walk.Cells.Count - passed;
        float step = walk.Time.Value / walk.Cells.Count;
        int ahead = Math.Clamp((int)MathF.Ceiling(left - _config.ZoomTimeInSeconds / step), 0, left);
        int[] rest = [.. walk.Cells.TakeLast(Math.Max(1, ahead))];
        if (rest.Length > 1)
            then = () => FollowPath(rest[1..], step * (rest.Length - 1));
        return _view.MapView.GetCellViewById(rest[0]).Transform.Position;
    }

    Vector3 PositionOf(Player player) => _view.GetCharacterView(player)?.Position ?? _whole.Position;

    /// <summary>The nearest place to a point from which nothing beyond the whole is seen.</summary>
    Vector3 GetCameraPosition(Vector3 point)
    {
        float y = _whole.OrthographicSize * (1 - _config.ZoomMultiplier), x = y * Camera.Aspect;
        return _whole.Position + new Vector3(Math.Clamp(point.X - _whole.Position.X, -x, x), Math.Clamp(point.Y - _whole.Position.Y, -y, y), 0);
    }

    void MoveCamera(Vector3 point, float time)
    {
        World.Tweens.Kill(Camera.Transform);
        Camera.Transform.MoveTo(GetCameraPosition(point), time);
    }

    /// <summary>To another place to look at, with more time for a long way.</summary>
    void LookAt(Vector3 point)
    {
        var way = GetCameraPosition(point) - Camera.Transform.Position;
        float longer = MathF.Max(0, new Vector2(way.X, way.Y).Length() - _config.AutofocusSlowingDistanceThreshold);
        MoveCamera(point, _config.ZoomTimeInSeconds + longer * _config.AutofocusSlowingMultiplier);
    }

    void FollowPath(IReadOnlyList<int> cells, float time)
    {
        time = MathF.Max(0, time - _config.AutofocusDelay)
            + Math.Max(0, cells.Count - _config.AutofocusCameraPathCellCountThreshold) * _config.AutofocusCameraPathSlowingMultiplier;
        World.Tweens.Kill(Camera.Transform);
        Camera.Transform
            .MoveAlong([.. cells.Select(cell => GetCameraPosition(_view.MapView.GetCellViewById(cell).Transform.Position))], time)
            .By(Eases.OutCubic)
            .After(_config.AutofocusDelay);
    }

    void OnPlayerStartMoving(Player player, IReadOnlyList<int> cells, TimelineRefFloat time)
    {
        (_walk, _lastPassedCell) = (new Walk(cells, time), -1);
        if (IsZoomed)
            FollowPath(cells, time.Value);
    }

    void OnPlayerPassCell(Player player, int cell)
    {
        _lastPassedCell = cell;
        if (cell == _walk?.Cells[^1])
            _walk = null;
    }

    void OnActivePlayerChanged(Player player)
    {
        if (_comesBack)
        {
            _comesBack = false;
            // Meanwhile the player may have switched it off, or another choice has begun.
            if (!IsZoomed && !IsForbidden)
                Zoom(true);
        }
        if (player == _followed)
            return;
        (_followed, _walk) = (player, null);
        if (IsZoomed)
            LookAt(PositionOf(player));
    }

    void OnPlayerTeleporting(Player player, int oldCell, int newCell, TimelineRefFloat time)
    {
        if (IsZoomed && player == _followed)
            LookAt(_view.MapView.GetCellViewById(newCell).Transform.Position);
    }

    void OnStrategyChanged(TypeOfSelectCellsStrategy type, IReadOnlyList<int> cells)
    {
        _isBlocked = type != TypeOfSelectCellsStrategy.Default;
        if (!_isBlocked || !IsZoomed)
            return;
        _comesBack = true;
        Zoom(false);
    }

    void OnSettingChanged(object? sender, bool isDisabled)
    {
        if (isDisabled && IsZoomed)
            Zoom(false);
    }
}
