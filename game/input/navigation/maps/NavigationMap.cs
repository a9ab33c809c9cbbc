using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// The focus within one window or panel. Every window has one as soon as a pad is used, and the focus reaches all controls in it; a
/// template adds one itself only to say where the window differs:
/// <code>
/// root.Add(new NavigationMap { First = view._send, Links = [NavigationLink.CreateButtonClickLink(InputEventType.WestButtonPressed, view._info)] });
/// </code>
/// </summary>
public partial class NavigationMap : Component, IActivatableSortingNavigation
{
    /// <summary>The end at which a list is entered.</summary>
    public enum Order
    {
        First = 0,
        Last = 1,
    }

    double _activeSince;

    /// <summary>Where the focus came when the window was new.</summary>
    NavigationElement? _began;
    bool _inited;
    IInputModule? _inputModule;
    IUILayersNavigationController? _layersNavigationController;

    public event Action<IActivatableSortingNavigation>? WasDestroyed;

    public event Action<bool>? ActivityChanged;

    public event Action<InputType>? InputTypeChanged;

    public Component Mono => this;

    public State State { get; private set; } = State.NotActive;

    public bool IsActive => State == State.Active;

    public NavigationMap GetNavMap() => this;

    /// <summary>Seconds in which a press was still meant for the window before: more where one press buys something.</summary>
    public double Surprise { get; init; } = .25;

    /// <summary>The window has just come up.</summary>
    public bool IsSurprising => World.Clock.RealTime < _activeSince + Surprise;

    public bool IsParallelActivateMode { get; init; }

    /// <summary>It may be active while the highest one has one of these orders.</summary>
    public IReadOnlyList<int> ActivateWithOrders { get; init; } = [];

    /// <summary>A map that is there whenever this one is.</summary>
    public NavigationMap? ParallelGlobalMap { get; init; }

    /// <summary>
    /// Leaves the focus to windows and board, as a panel that is always there, or a window that only says what is wanted of the board.
    /// Whoever needs its buttons steps there.
    /// </summary>
    public bool YieldsFocus { get; init; }

    /// <summary>No step leads out of it, though board and buttons beside it can be seen and pressed.</summary>
    public bool KeepsFocus { get; init; }

    /// <summary>How high the window lies.</summary>
    public int NavigationOrder =>
        YieldsFocus || Object.GetInParents<UILayer>() is { Layer: GUILayer.TopPanel } ? -1 : Object.GetInParents<Canvas>()?.Order ?? 0;

    public bool CanActivateWithOrder(int order) => ActivateWithOrders.Contains(order);

    /// <summary>Whether something in it can have the focus.</summary>
    public virtual bool IsValid() =>
        !Destroyed
        && (_isAuthored ? _elements.Exists(static element => element.IsActiveInHierarchy()) : Reach.First(World, Object) != null);

    /// <summary>Finds its services. Whatever needs them calls it.</summary>
    protected virtual void Initialize()
    {
        var provider = InputProvider.Of(World);
        if (_inited || Destroyed || provider.InputModule is not { } module)
            return;
        _inited = true;
        _inputModule = module;
        module.StateChangeEvent += OnInputTypeChanged;
        _layersNavigationController = provider.LayersNavigationController;
        _layersNavigationController?.AddMap(this);
        _elements.RemoveAll(static element => !element.Alive());
        _elements.ForEach(Follow);
        _links.AddMissing(UsualLinks.Of(this));
        _links.InitializeLinks(module, this);
        UsualHints.Add(this);
    }

    protected override void OnStart() => StartRoutine(InitializeLater());

    IEnumerator InitializeLater()
    {
        yield return null;
        Initialize();
    }

    /// <summary>Takes the focus, which begins at the first element. Nothing happens while nobody uses a pad or keys.</summary>
    public void SetActive() => SetActive(null);

    /// <summary>Takes the focus where it is to begin.</summary>
    internal void SetActive(Selectable? at)
    {
        Initialize();
        if (IsActive || Destroyed || _inputModule == null || !NavigationUtils.IsSteered(World))
            return;
        State = State.Active;
        bool isNew = _activeSince == 0;
        _activeSince = World.Clock.RealTime;
        _links.EnableLinksInputEvents();
        SwitchActiveElement(at == null ? GetFirstValidAndInteractableElement() : ElementOf(at));
        if (isNew)
            _began = GetActiveElement();
        ActivityChanged.Raise(World, true);
    }

    /// <summary>What the window is for came later than the focus, which goes there now, once, unless the player has moved it.</summary>
    public void BeginAgain()
    {
        if (IsActive && _began != null && GetActiveElement() == _began)
        {
            _activeSince = World.Clock.RealTime;
            TrySwitchToFirstInteractableElement();
        }
        _began = null;
    }

    public void SetNotActive()
    {
        if (!IsActive)
            return;
        State = State.NotActive;
        GetActiveElement()?.SetNotActive();
        _links.DisableLinksInputEvents();
        ActivityChanged.Raise(World, false);
    }

    void OnInputTypeChanged(InputType type) => InputTypeChanged.Raise(World, type);

    protected override void OnDestroy()
    {
        _layersNavigationController?.RemoveMap(this);
        if (_inputModule != null)
            _inputModule.StateChangeEvent -= OnInputTypeChanged;
        SetNotActive();
        WasDestroyed.Raise(World, this);
        WasDestroyed = null;
    }

    // Ways to other maps.

    /// <summary>Gives the focus to the map of that name.</summary>
    public bool SwitchToNavigationMap(string mapName, out NavigationMap? map)
    {
        Initialize();
        map = null;
        return _layersNavigationController?.SwitchNavigationMap(mapName, out map) == true;
    }

    public bool SwitchToNavigationMap(NavigationMap next)
    {
        Initialize();
        return _layersNavigationController?.SwitchNavigationMap(next) == true;
    }

    /// <summary>Gives the focus to the nearest map in a direction.</summary>
    public bool TrySwitchToOther(Direction direction, bool fromElementWithHierarchy)
    {
        Initialize();
        IActivatableNavigation? from = fromElementWithHierarchy ? GetActiveElementInHierarchy() : GetActiveElement();
        return _layersNavigationController?.MoveToOtherNavMap(from ?? this, direction, activateClosest: from != null) == true;
    }

    public void NavigateHome()
    {
        Initialize();
        _layersNavigationController?.NavigateHome();
    }

    public void NavigatePlayerProfile()
    {
        Initialize();
        _layersNavigationController?.NavigatePlayerProfile();
    }
}
