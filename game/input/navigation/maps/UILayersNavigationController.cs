using System.Collections;
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <inheritdoc cref="IUILayersNavigationController"/>
public sealed class UILayersNavigationController : Entity, IUILayersNavigationController
{
    /// <summary>Seconds between two looks whether the focus can still be seen.</summary>
    const double LookEvery = .1;

    readonly List<NavigationMap> _navigationMaps = new();

    /// <summary>Windows in which nothing can have the focus yet.</summary>
    readonly List<NavigationMap> _empty = new();
    readonly IGUILayerHolder? _layerHolder;
    readonly IInputModule _input;
    NavigationMapSwitcher? _mapSwitcher;
    Routine? _keeper;
    bool _canBackHomeState = true;

    /// <summary>Where the focus was when it was seen last.</summary>
    (NavigationMap Map, Vector2 Place)? _last;

    readonly FocusTrail _trail;

    /// <summary>The player left the windows for the board.</summary>
    bool _isOnBoard;

    public UILayersNavigationController(IContext context, IInputModule input)
        : base(context)
    {
        _input = input;
        _trail = new FocusTrail(World);
        _layerHolder = UIRoot?.GuiLayerHolder;
        if (_layerHolder == null)
            Log.Error("LayerHolder of UIRoot is null");
        else
            _layerHolder.ElementAddedToLayer += OnWindowAddedToLayer;
        InputProvider.Of(World).InitializeLayersNavigationController(this);
        input.StateChangeEvent += _ => OnHandsChanged();
        World.Selection.ByKeysChanged += _ => OnHandsChanged();
        foreach (var direction in DirectionExtensions.All)
            input.AddEvent(NavigationUtils.DirectionToInputEventType(direction, MoveLinkInput.DPad), () => Begin(direction));
        input.AddEvent(InputEventType.EastButtonPressed, () => Alone(EscapeClickAction.Escape));
        input.AddEvent(InputEventType.StartButtonPressed, () => Alone(EscapeClickAction.Pause));
        World.Selection.Changed += OnSelectionChanged;
        OnHandsChanged();
    }

    public event Action<IActivatableSortingNavigation>? MapActivated;

    IEnumerable<SceneObject> Windows => _layerHolder?.Transform.Object.Children.SelectMany(static layer => layer.Children) ?? [];

    void OnHandsChanged()
    {
        if (!NavigationUtils.IsSteered(World))
        {
            if (_mapSwitcher == null)
                return;
            _keeper?.Stop();
            (_keeper, _last, _isOnBoard) = (null, null, false);
            _trail.Clear();
            _mapSwitcher.Dispose();
            _mapSwitcher = null;
            World.Selection.Select(null);
            return;
        }
        // Another kind of pad changes nothing here, nor do keys beside it.
        if (_mapSwitcher != null)
            return;
        var pointed = World.Selection.Current?.Get<Selectable>();
        _mapSwitcher = new NavigationMapSwitcher(World);
        _mapSwitcher.MapActivated += map => MapActivated.Raise(World, map);
        if (InputProvider.Of(World).CurrentBoard is { } board)
            _mapSwitcher.InsertToStack(board);
        // The first one of a height ends on top.
        foreach (var window in Windows.Where(static window => window.ActiveInHierarchy).Reverse())
            Add(MapOf(window));
        // Where a pointer or the writing was, the focus goes on, unless a higher window has it.
        if (
            pointed.Alive()
            && Reach.CanTake(pointed!)
            && _mapSwitcher.TryGetCurrentActiveMap().OfType<NavigationMap>().All(map => map == MapOf(pointed!.Object))
        )
        {
            World.Selection.Select(pointed!.Object);
            OnSelectionChanged(pointed.Object);
        }
        _keeper = World.Routines.Start(KeepFocus());
    }

    /// <summary>From the board to the buttons beside it; while a cell is wanted, only to a window that waits.</summary>
    void Begin(Direction direction)
    {
        if (World.Selection.Current != null)
            return;
        if (InputProvider.Of(World).CurrentBoard is not { IsActive: true, IsAsked: true } board)
            World.Selection.Step(direction.Way());
        else if (!RefreshMapsSelection() || World.Selection.Current == null)
            board.Move(direction);
    }

    void Alone(Action<World> action)
    {
        // Maps have links of their own for it.
        if (_mapSwitcher?.TryGetCurrentActiveMap().Any(static map => map is NavigationMap) == false)
            action(World);
    }

    /// <summary>The map of the window in which something stands.</summary>
    static NavigationMap MapOf(SceneObject o)
    {
        if (o.GetInParents<NavigationMap>() is { } map)
            return map;
        var root = o;
        while (root.Parent is { } parent && parent.Get<UILayer>() == null)
            root = parent;
        return root.Add<NavigationMap>();
    }

    void OnWindowAddedToLayer(GUILayer layer, SceneObject window)
    {
        if (_mapSwitcher == null)
            return;
        _trail.Add(window);
        World.Routines.Start(AddLater(window));
    }

    /// <summary>First the window is filled.</summary>
    IEnumerator AddLater(SceneObject window)
    {
        yield return Wait.EndOfFrame;
        if (window.Alive() && _mapSwitcher != null)
            Add(MapOf(window));
    }

    /// <summary>Gives the focus to a new window, unless a higher one has it.</summary>
    void Add(NavigationMap map)
    {
        if (map.ParallelGlobalMap is { } parallel)
            _mapSwitcher!.InsertToStack(parallel);
        _empty.Remove(map);
        if (!map.IsValid())
        {
            _mapSwitcher!.InsertToStack(map);
            _empty.Add(map);
        }
        else if (
            // Whoever writes goes on, unless the window covers it.
            IsWritingBeside(map)
            || _mapSwitcher!.TryGetCurrentActiveMap().FirstOrDefault() is { } current
                && current.NavigationOrder > map.NavigationOrder
                && current.IsValid()
        )
            _mapSwitcher!.InsertToStack(map);
        else
            _mapSwitcher!.TryAddActiveNavigationMap(map);
    }

    bool IsWritingBeside(NavigationMap map) =>
        World.Selection.Typing
        && World.Selection.Current?.Get<Selectable>() is { } field
        && !field.Object.IsWithin(map.Object)
        && Reach.CanTake(field);

    IEnumerator KeepFocus()
    {
        while (true)
        {
            foreach (var map in _empty.ToArray())
                if (!map.Alive())
                    _empty.Remove(map);
                else if (map.IsValid())
                    Add(map);
            Restore();
            yield return Wait.RealSeconds(LookEvery);
        }
    }

    /// <summary>Gives the focus a new place when its old one is gone or covered.</summary>
    void Restore()
    {
        if (World.Selection.Current?.Get<Selectable>() is { } control && Reach.CanTake(control))
        {
            var place = control.Transform.Position;
            _last = (MapOf(control.Object), new Vector2(place.X, place.Y));
            return;
        }
        // What still lies over a window that has just come goes in a moment.
        if (
            World.Selection.Current?.Get<Selectable>() is { ActiveAndEnabled: true, CanInteract: true } waiting
            && MapOf(waiting.Object).IsSurprising
        )
            return;
        // What was just pressed answers in a moment.
        if (
            World.Selection.Current is { } busy
            && busy.Get<Selectable>() is { CanInteract: false, ActiveAndEnabled: true } locked
            && (busy == World.Selection.LastSubmitted?.Object || busy.Get<NavigationElement>() is { KeepsFocus: true })
            && Reach.IsSeen(locked)
        )
            return;
        if (_trail.GoBack())
            return;
        var active = _mapSwitcher!.TryGetCurrentActiveMap().ToArray();
        if (active is [NavigationBoard board, ..])
        {
            // Somebody came back to it from the buttons.
            if (active.Length > 1)
                _mapSwitcher.SetActive(board);
            // A window may have something to press again.
            else if (!_isOnBoard)
                _mapSwitcher.Select();
            return;
        }
        if (_last is var (map, at) && map.Alive() && map.IsActive)
            // A window that is still coming moves its controls about.
            if (map.IsSurprising ? map.TrySwitchToFirstInteractableElement() : map.ActivateClosestElementTo(at, isStep: false))
                return;
        if (!_mapSwitcher.Select())
        {
            if (Reach.First(World) is { } any)
                _mapSwitcher.TryAddActiveNavigationMap(MapOf(any.Object));
        }
        // It had the focus already, but the control where that began went before it was seen there.
        else if (!HasFocus && _mapSwitcher.TryGetCurrentActiveMap().FirstOrDefault() is NavigationMap open)
            open.TrySwitchToFirstInteractableElement();
    }

    bool HasFocus => World.Selection.Current?.Get<Selectable>() is { } control && Reach.CanTake(control);

    public bool GoToBoard()
    {
        if (_mapSwitcher == null || InputProvider.Of(World).CurrentBoard is not { IsActive: true } board)
            return false;
        _isOnBoard = true;
        _mapSwitcher.SetActive(board);
        return true;
    }

    /// <summary>Keys, lists and code choose controls too.</summary>
    void OnSelectionChanged(SceneObject? o)
    {
        if (_mapSwitcher == null)
            return;
        _isOnBoard &= o == null;
        if (o == null)
        {
            World.Routines.Start(RestoreLater());
            return;
        }
        if (o.Get<Selectable>() is not { } control || o.Get<NavigationElement>() is { IsActive: true })
            return;
        var map = MapOf(o);
        if (map.IsActive)
            map.Take(control);
        else
            _mapSwitcher.SetActive(map, control);
    }

    IEnumerator RestoreLater()
    {
        yield return Wait.EndOfFrame;
        if (_mapSwitcher != null && World.Selection.Current == null)
            Restore();
    }

    public void AddMap(NavigationMap map) => _navigationMaps.Add(map);

    public void RemoveMap(NavigationMap map) => _navigationMaps.Remove(map);

    public void ResetMapSavedData(NavigationMap map) => _mapSwitcher?.ResetSavedData(map);

    public void StartToTrackAvaliableNavigationMaps() => RefreshMapsSelection();

    public bool SwitchNavigationMap(string mapName, out NavigationMap? map)
    {
        map = _navigationMaps.Find(map => map.Object.Name == mapName);
        return map != null && SwitchNavigationMap(map);
    }

    public bool SwitchNavigationMap(IActivatableSortingNavigation map)
    {
        _mapSwitcher?.TryAddActiveNavigationMap(map);
        return _mapSwitcher != null;
    }

    public void RemoveNavigationMap(IActivatableSortingNavigation map) => _mapSwitcher?.TryRemoveNavigationMap(map);

    public bool RefreshMapsSelection() => _mapSwitcher?.Select() == true;

    public bool MoveToOtherNavMap(IActivatableNavigation from, Direction direction, bool activateClosest)
    {
        var source = from.GetNavMap() ?? throw new ArgumentException("Method MoveToOtherNavMap uses wrong IActivatableNavigation object");
        if (_mapSwitcher == null || NavigationMapsFinder.Find(source, direction, Windows) is not { } map)
            return false;
        _mapSwitcher.SetActive(map);
        if (activateClosest && !map.IgnoreActivateClosest)
        {
            var place = from.Mono.Transform.Position;
            map.ActivateClosestElementTo(from == source ? source.CalculateElementsSummaryPosition() : new Vector2(place.X, place.Y));
        }
        return true;
    }

    public void SetCanBackHomeState(bool state) => _canBackHomeState = state;

    public void NavigateHome()
    {
        if (_canBackHomeState)
            ScreenManager.HomeNavigation();
        else
            Log.Warning("Cant back home");
    }

    public void NavigatePlayerProfile() => ScreenManager.PlayerProfileNavigation();
}
