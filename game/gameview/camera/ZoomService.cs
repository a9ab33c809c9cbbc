/*
 * Moves the main camera by two tweens, one for its place and one for its height, in answer to the
 * button, two-finger gestures and events of the board. Zoom switches between far and near: it sets
 * the zoomed state first and clears the in-process flag once the height has arrived. From near,
 * LookAt, Follow and StartCameraTween move the camera on, and GetCameraPosition bounds their
 * targets. A walk is remembered from afar too, so that a zoom can join it. Initialize has to run
 * before the first zoom.
 */
using System.Numerics;
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>
/// Shows the board whole or from near. From near the camera keeps to the active player's pawn, or to the cell at which keys and gamepads
/// point, and never leaves the picture of the whole.
/// While a cell has to be chosen, everything is in sight.
/// </summary>
public sealed class ZoomService : Entity, IZoomService, IDisposable
{
    /// <summary>A pawn on its way.</summary>
    sealed record CameraPathData(IReadOnlyList<int> CellIds, float Seconds);

    readonly GameView _view;
    readonly ZoomConfig _config;
    readonly ReactiveProperty<bool> _zoomed = new(false),
        _isZoomInProcess = new(false);
    CameraSettingsData _cameraDefaultSettings = null!;
    Player? _autoFocusedPlayer;
    CameraPathData? _currentCameraPath;
    /// <summary>
    /// Tells Focus how much of the walk is done. -1 stands for no cell passed yet.
    /// </summary>
    int _lastPassedCell = -1;
    /// <summary>
    /// Sum of the pixels of a two-finger gesture; its sign decides the direction once the fingers
    /// are lifted.
    /// </summary>
    float _summaryDynamic;
    /// <summary>
    /// The first holds while a cell has to be chosen; the second remembers that the choice ended a
    /// near view, which ChangeAutofocus then brings back.
    /// </summary>
    bool _blockZoom,
        _returnsZoom;

    public ZoomService(GameView view)
        : base(view.Context)
    {
        _view = view;
        _config = World.Assets.Load<ZoomConfig>("ZoomConfig")!;
        view.UIManager.UIBinder.BindAction(EventSource.WndGameHudZoom, OnClickZoomButton);
        view.MouseInputHandler.TwoTouchesMoving += PreZoomTouches;
        view.MouseInputHandler.TwoTouchesEnded += ZoomAfterTouches;
        view.Board.CellsSelectorController.StrategyChanged += OnStrategyChanged;
        var events = view.Board.Events;
        events.ViewOfActivePlayerChanged += ChangeAutofocus;
        events.PlayerStartMoving += OnPlayerStartMoving;
        events.PlayerPassCell += ActivePlayerPassCell;
        events.PlayerViewIsTeleporting += OnPlayerViewIsTeleporting;
        World.Screen.Resized += FitToScreen;
        if (Variables != null)
            Variables.DisableZoomOptionsChanged += UnzoomIfZoomed;
    }

    public ReadOnlyReactiveProperty<bool> Zoomed => _zoomed;

    public ReadOnlyReactiveProperty<bool> IsZoomInProcess => _isZoomInProcess;

    public bool IsZoomed => _zoomed.Value;

    public float ZoomTimeInSeconds => _config.ZoomTimeInSeconds;

    /// <summary>
    /// Only the button and touches ask this. Zooms that the service starts by itself may interrupt
    /// one that is still going.
    /// </summary>
    bool IsZoomNotAvailable => _isZoomInProcess.Value || IsForbidden;

    /// <summary>The player doesn't want it, or has to see every cell.</summary>
    bool IsForbidden => _blockZoom || Variables is { DoDisableZoom: true };

    Camera Camera => World.Camera;

    /// <summary>Call it when the board is laid out.</summary>
    public void Initialize() => _cameraDefaultSettings = CameraService.GetDefaultOnBoardSettings(_view.MapView.MapSize);

    public void Dispose()
    {
        // Handlers come off before the reactive properties are disposed, since most of them can
        // lead to Zoom, which writes to both. A subscription added in the constructor needs its
        // counterpart here.
        _view.MouseInputHandler.TwoTouchesMoving -= PreZoomTouches;
        _view.MouseInputHandler.TwoTouchesEnded -= ZoomAfterTouches;
        _view.Board.CellsSelectorController.StrategyChanged -= OnStrategyChanged;
        var events = _view.Board.Events;
        events.ViewOfActivePlayerChanged -= ChangeAutofocus;
        events.PlayerStartMoving -= OnPlayerStartMoving;
        events.PlayerPassCell -= ActivePlayerPassCell;
        events.PlayerViewIsTeleporting -= OnPlayerViewIsTeleporting;
        World.Screen.Resized -= FitToScreen;
        if (Variables != null)
            Variables.DisableZoomOptionsChanged -= UnzoomIfZoomed;
        World.Tweens.Kill(Camera.Object);
        CameraService.SetCameraToDefaultSettings();
        _zoomed.Dispose();
        _isZoomInProcess.Dispose();
    }

    /// <summary>The window has another shape: shows at once what was shown or was about to be.</summary>
    void FitToScreen()
    {
        // The default settings depend on the camera's aspect, so they are worked out again before
        // anything below reads them.
        Initialize();
        World.Tweens.Kill(Camera.Object);
        World.Tweens.Kill(Camera.Transform);
        // Height is the whole height and OrthographicSize half of it, hence the 2. IsZoomed holds
        // the goal of a running zoom already, so this lands where that zoom was heading.
        Camera.Height = _cameraDefaultSettings.OrthographicSize * 2 * (IsZoomed ? _config.ZoomMultiplier : 1);
        Camera.Transform.LocalPosition = IsZoomed
            ? GetCameraPosition(PositionOf(_view.Board.CurrentActivePlayer))
            : _cameraDefaultSettings.Position;
        // The running zoom was cut off above, and its own end is the only other place that clears
        // this flag.
        _isZoomInProcess.Value = false;
    }

    void OnClickZoomButton()
    {
        if (!IsZoomNotAvailable)
            Zoom(!IsZoomed);
    }

    void PreZoomTouches(float pixels)
    {
        if (!IsZoomNotAvailable)
            _summaryDynamic += pixels;
    }

    void ZoomAfterTouches()
    {
        if (IsZoomNotAvailable)
            return;
        float spread = _summaryDynamic;
        _summaryDynamic = 0;
        // Acts only if the gesture asks for the other state: a sum of 40 from afar zooms in, 40
        // from near does nothing, and -40 from near zooms out.
        if (spread != 0 && spread > 0 != IsZoomed)
            Zoom(!IsZoomed);
    }

    void Zoom(bool isNear)
    {
        // Set before the camera moves, so that whatever happens during the zoom already goes by
        // the new state.
        _zoomed.Value = isNear;
        _isZoomInProcess.Value = true;
        Camera.Near = isNear ? _config.ZoomedNearClipPlane : _cameraDefaultSettings.NearClipPlane;
        float time = _config.ZoomTimeInSeconds;
        var end = _cameraDefaultSettings.Position;
        Action? then = null;
        if (isNear)
        {
            // Remembered so that ChangeAutofocus does nothing when it is told of the same player
            // again.
            _autoFocusedPlayer = _view.Board.CurrentActivePlayer;
            end = Focus(PositionOf(_autoFocusedPlayer), out then);
        }
        MoveCamera(end, time);
        Camera
            .ZoomTo(_cameraDefaultSettings.OrthographicSize * 2 * (isNear ? _config.ZoomMultiplier : 1), time)
            .Alone()
            .Then(() =>
            {
                // Cleared before the camera goes on along a walk, so the button and touches work
                // again while it follows the pawn.
                _isZoomInProcess.Value = false;
                then?.Invoke();
            });
    }

    /// <summary>Where to look first, and what to do from there: a pawn that walks is met on its way.</summary>
    Vector3 Focus(Vector3 pawn, out Action? then)
    {
        then = null;
        if (_currentCameraPath is not { } walk)
            return pawn;
        // IndexOf gives -1 for a cell that isn't in the walk, so nothing counts as passed before
        // the first cell.
        int passed = walk.CellIds.ToList().IndexOf(_lastPassedCell) + 1,
            left = walk.CellIds.Count - passed;
        float step = walk.Seconds / walk.CellIds.Count;
        // Leaves out the cells that the pawn covers during the zoom. Six cells in 3 seconds make
        // .5 a step; with two passed, four are left, and a zoom of 1 second uses up two more. The
        // camera goes to the first of the last two cells, then to the other in .5 seconds.
        int ahead = Math.Clamp((int)MathF.Ceiling(left - _config.ZoomTimeInSeconds / step), 0, left);
        // At least the last cell stays, so there is a place to look at even if the walk ends
        // before the zoom does.
        int[] rest = [.. walk.CellIds.TakeLast(Math.Max(1, ahead))];
        if (rest.Length > 1)
            then = () => StartCameraTween(rest[1..], step * (rest.Length - 1));
        return _view.MapView.GetCellViewById(rest[0]).Transform.Position;
    }

    /// <summary>
    /// A player without a figure on the board gives the middle of the whole view.
    /// </summary>
    Vector3 PositionOf(Player player) => _view.GetCharacterView(player)?.Position ?? _cameraDefaultSettings.Position;

    /// <summary>The nearest place to a point from which nothing beyond the whole is seen.</summary>
    Vector3 GetCameraPosition(Vector3 point)
    {
        // The room between the near and the whole view. With a half height of 5 and a multiplier
        // of .5, the near view reaches 2.5 up and down, so its middle may move 2.5 either way. The
        // multiplier must not exceed 1, or the bounds change places and Math.Clamp throws.
        float y = _cameraDefaultSettings.OrthographicSize * (1 - _config.ZoomMultiplier),
            x = y * Camera.Aspect;
        return _cameraDefaultSettings.Position
            + new Vector3(
                Math.Clamp(point.X - _cameraDefaultSettings.Position.X, -x, x),
                Math.Clamp(point.Y - _cameraDefaultSettings.Position.Y, -y, y),
                0
            );
    }

    Tween MoveCamera(Vector3 point, float time)
    {
        // Only one tween may lead the camera's place; an older one would pull against the new.
        World.Tweens.Kill(Camera.Transform);
        return Camera.Transform.MoveTo(GetCameraPosition(point), time);
    }

    /// <summary>To another place to look at, with more time for a long way.</summary>
    void LookAt(Vector3 point)
    {
        var way = GetCameraPosition(point) - Camera.Transform.Position;
        // With a threshold of 3 and a multiplier of .1, a way of 8 adds .5 seconds, and a way of 3
        // or less adds nothing.
        float longer = MathF.Max(0, new Vector2(way.X, way.Y).Length() - _config.AutofocusSlowingDistanceThreshold);
        MoveCamera(point, _config.ZoomTimeInSeconds + longer * _config.AutofocusSlowingMultiplier);
    }

    /// <summary>Keeps a cell in sight at which the player points, and goes back to the pawn when he is done.</summary>
    public void Follow(int? pointed)
    {
        if (!IsZoomed)
            return;
        if (pointed is { } cell)
            MoveCamera(_view.MapView.GetCellViewById(cell).Position, Pace.Change);
        else if (_currentCameraPath == null)
            LookAt(PositionOf(_view.Board.CurrentActivePlayer));
        else
            // It has set out meanwhile.
            MoveCamera(Focus(default, out var then), _config.ZoomTimeInSeconds).Then(then);
    }

    void StartCameraTween(IReadOnlyList<int> cells, float time)
    {
        // The delay is taken off because the tween starts later by as much: a walk of 3 seconds
        // with a delay of .5 gets 2.5 and ends with the pawn. Cells above the threshold make it
        // end later.
        time =
            MathF.Max(0, time - _config.AutofocusDelay)
            + Math.Max(0, cells.Count - _config.AutofocusCameraPathCellCountThreshold) * _config.AutofocusCameraPathSlowingMultiplier;
        World.Tweens.Kill(Camera.Transform);
        Camera
            .Transform.MoveAlong([.. cells.Select(cell => GetCameraPosition(_view.MapView.GetCellViewById(cell).Transform.Position))], time)
            .By(Eases.OutCubic)
            .After(_config.AutofocusDelay);
    }

    /// <summary>
    /// Keeps the walk even from afar, as Focus needs it if the player zooms in on the way. The list
    /// needs at least one cell, since its last one marks the end.
    /// </summary>
    void OnPlayerStartMoving(Player player, IReadOnlyList<int> cells, float time)
    {
        (_currentCameraPath, _lastPassedCell) = (new CameraPathData(cells, time), -1);
        if (IsZoomed)
            StartCameraTween(cells, time);
    }

    void ActivePlayerPassCell(Player player, int cell)
    {
        _lastPassedCell = cell;
        // The walk is over, so from now on the pawn's own position counts.
        if (cell == _currentCameraPath?.CellIds[^1])
            _currentCameraPath = null;
    }

    void ChangeAutofocus(Player player)
    {
        // Stands before the comparison of players, so that the near view also returns when the
        // same player stays active.
        if (_returnsZoom)
        {
            _returnsZoom = false;
            // Meanwhile the player may have switched it off, or another choice has begun.
            if (!IsZoomed && !IsForbidden)
                Zoom(true);
        }
        // Zoom has just noted the active player, so a near view that was brought back for him
        // isn't moved a second time.
        if (player == _autoFocusedPlayer)
            return;
        (_autoFocusedPlayer, _currentCameraPath) = (player, null);
        if (IsZoomed)
            LookAt(PositionOf(player));
    }

    void OnPlayerViewIsTeleporting(Player player, int oldCell, int newCell, float time)
    {
        // Aims at the cell of arrival and not at where the pawn is now.
        if (IsZoomed && player == _autoFocusedPlayer)
            LookAt(_view.MapView.GetCellViewById(newCell).Transform.Position);
    }

    void OnStrategyChanged(TypeOfSelectCellsStrategy type, IReadOnlyList<int> cells)
    {
        _blockZoom = type != TypeOfSelectCellsStrategy.Default;
        if (!_blockZoom || !IsZoomed)
            return;
        // Zoom(false) clears the zoomed state, so a second choice right after this one returns
        // above and leaves this note standing.
        _returnsZoom = true;
        Zoom(false);
    }

    void UnzoomIfZoomed(object? sender, bool isDisabled)
    {
        if (isDisabled && IsZoomed)
            Zoom(false);
    }
}
