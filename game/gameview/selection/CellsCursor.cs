using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lets gamepads and keys do to the board what a tap does: it shows the cell under their cursor, and presses it.</summary>
public sealed class CellsCursor : Component
{
    /// <summary>Seconds after which the cursor fades when nobody asks for a cell.</summary>
    const float GAMEPAD_HIGHLIGHTING_FADE_TIME = 10;

    /// <summary>The press that closed a window is none on the board that it uncovers.</summary>
    const int FramesToWait = 5;

    IMapView _mapView = null!;
    NavigationBoard _board = null!;
    CellsSelectorController _controller = null!;
    ICellView? _highlighted;
    Routine? _fading;
    IReadOnlyList<int> _cellIds = [];
    long _activeFrom;

    /// <summary>It shines at another cell; null once it is gone.</summary>
    public event Action<int?>? Pointed;

    /// <summary>What a press on a cell does while nobody asks for one.</summary>
    public required Func<int, CellInpuHintsGroupType> UsualHint { get; init; }

    /// <param name="home">As <see cref="NavigationBoard.Home"/>.</param>
    public void Initialize(
        IMapView mapView,
        CellsSelectorController controller,
        ManagerStrategyCellsSelector selector,
        Func<int?>? home = null
    )
    {
        (_mapView, _controller) = (mapView, controller);
        // Dialogs and the pause keep it for themselves.
        _board = new NavigationBoard { ActivateUpToOrder = UIRoot.OrderOf(GUILayer.TopWindows), Home = home };
        Object.Add(_board);
        _board.SetViewMap(mapView);
        _board.SetDefaultCellMoveControlType();
        _board.Moved += Show;
        _board.ActivityChanged += OnActivityChanged;
        _board.Pressed += () =>
        {
            if (World.Clock.Frame < _activeFrom + FramesToWait)
                return;
            bool isSeen = IsInSight;
            if (_highlighted == null)
                _board.GoHome();
            Show();
            if (isSeen)
                selector.Press(_board.GetCursorPosition());
        };
        controller.StrategyChanged += OnStrategyChanged;
        World.Selection.ByKeysChanged += OnKeysChanged;
        World.Selection.Changed += OnFocusChanged;
        if (InputProvider.Of(World).InputModule is not { } input)
            return;
        input.StateChangeEvent += OnInputChanged;
        R3.Disposable.Create(() => input.StateChangeEvent -= OnInputChanged).AddTo(this);
    }

    /// <summary>From near its cell may have been left behind.</summary>
    bool IsInSight => _highlighted != null && World.Camera.View.Contains(_board.GetCursorPosition());

    protected override void OnDestroy()
    {
        _controller?.StrategyChanged -= OnStrategyChanged;
        World.Selection.ByKeysChanged -= OnKeysChanged;
        World.Selection.Changed -= OnFocusChanged;
    }

    void OnStrategyChanged(TypeOfSelectCellsStrategy type, IReadOnlyList<int> cellIds)
    {
        (_board.IsAsked, _cellIds) = (type is TypeOfSelectCellsStrategy.Single or TypeOfSelectCellsStrategy.Multiple, cellIds);
        Hide();
        if (_board.IsAsked)
            Show();
    }

    void OnActivityChanged(bool isActive)
    {
        if (isActive)
            _activeFrom = World.Clock.Frame;
        if (isActive && _board.IsAsked)
            Show();
        else
            Hide();
    }

    void OnInputChanged(InputType type) => OnActivityChanged(_board.IsSteered && _board.IsActive);

    void OnKeysChanged(bool byKeys) => OnActivityChanged(_board.IsSteered && _board.IsActive);

    /// <summary>Only one thing shines where a press would pick or cancel: the cell, or the button beside it.</summary>
    void OnFocusChanged(SceneObject? focus)
    {
        if (!_board.IsAsked)
            return;
        if (focus == null)
            Show();
        else if (focus.GetInParents<NavigationMap>() is { YieldsFocus: true })
            Hide();
    }

    void Show()
    {
        if (_mapView.CellsViewIds is not { Length: > 0 and var count } || _board is not { IsActive: true, IsSteered: true })
            return;
        // Over those that can't be picked. It comes here again with each step.
        if (_board.IsAsked && !_cellIds.Contains(_board.CurentTileId) && _mapView.CellsViewIds.Any(_cellIds.Contains))
        {
            _board.MoveNextCursorPosition();
            return;
        }
        Fade(immediately: true);
        _highlighted = _mapView.GetCellViewById(_board.CurentTileId);
        _board.IsSeen = true;
        _highlighted.SetGamepadHighlighted(true, Hint, immediately: true);
        if (!_board.IsAsked)
            _fading = StartRoutine(HideLater());
        Pointed.Raise(World, _board.CurentTileId);
    }

    CellInpuHintsGroupType Hint => _board.IsAsked ? CellInpuHintsGroupType.SelectCellWindow : UsualHint(_board.CurentTileId);

    IEnumerator HideLater()
    {
        yield return Wait.Seconds(GAMEPAD_HIGHLIGHTING_FADE_TIME);
        Hide(immediately: false);
    }

    void Hide(bool immediately = true)
    {
        if (_highlighted == null)
            return;
        Fade(immediately);
        Pointed.Raise(World, null);
    }

    void Fade(bool immediately)
    {
        _fading?.Stop();
        _fading = null;
        _highlighted?.SetGamepadHighlighted(false, Hint, immediately);
        _highlighted = null;
        _board?.IsSeen = false;
    }
}
