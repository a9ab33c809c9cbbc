using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Something that can have the focus of gamepads: a control, or a menu that hands it on to one of its items. Controls of the kit get
/// theirs by themselves when a pad comes to them. A template adds one to say where a control differs:
/// <code>
/// buy.Object.Add(new NavigationElement { Leads = { [Direction.Down] = cancel } });
/// </code>
/// </summary>
public sealed partial class NavigationElement : Component, IActivatableNavigation, ILeads
{
    bool _inited;
    IInputModule? _inputModule;

    public event Action<bool>? ActivityChanged;

    /// <summary>The element is gone.</summary>
    public event Action<NavigationElement>? WasDestroyed;

    /// <summary>The element was shown or hidden.</summary>
    public event Action<NavigationElement>? EnabledChanged;

    public Component Mono => this;

    public State State { get; private set; } = State.NotActive;

    public bool IsActive => State == State.Active;

    /// <summary>The map that it belongs to.</summary>
    public NavigationMap? NavigationMap { get; private set; }

    public NavigationMap? GetNavMap() => NavigationMap;

    /// <summary>The control that shows the focus; by itself the one on the same object.</summary>
    public Selectable? SelectableObject
    {
        get => field.OrNull() ?? (_hasNoControl ? null : Get<Selectable>());
        set;
    }

    bool _hasNoControl;

    /// <summary>Further controls that look as if they had the focus, too.</summary>
    public IReadOnlyList<Selectable> AdditionalSelectables { get; init; } = [];

    /// <summary>The element whose menu holds this one.</summary>
    public NavigationElement? ParentElement { get; private set; }

    /// <summary>The control takes the keys with the focus. Off for what is active beside the one that has them.</summary>
    public bool DoSetSelectedOnActive { get; set; } = true;

    /// <summary>A move that comes to this element while it is switched off ends there.</summary>
    public bool StopMoveIfDisabled { get; set; }

    /// <summary>The focus stays while the control is locked: it answers in a moment, and then it's what one presses next.</summary>
    public bool KeepsFocus { get; init; }

    /// <summary>A jump to another map counts from here, when this is the active item of the map's active menu.</summary>
    public bool ApplyPositionOnSwithingToOtherNavmap { get; init; } = true;

    public IEnumerable<Selectable> Selectables =>
        SelectableObject is { } control ? AdditionalSelectables.Prepend(control) : AdditionalSelectables;

    /// <summary>Shown, with everything above it.</summary>
    public bool IsActiveInHierarchy() => Object.ActiveInHierarchy;

    public bool IsInteractable() =>
        Enabled
        && (
            RequireToFindMenuItemsInChildren
            || (
                IsValidMenuState
                    ? _menuElements.Exists(static item => item.Alive() && item.IsActiveInHierarchy() && item.IsInteractable())
                    : SelectableObject is { CanInteract: true }
            )
        );

    /// <summary>Makes it part of a map. Only the first call counts.</summary>
    public void Initialize(NavigationMap? map, NavigationElement? parent = null)
    {
        if (_inited)
            return;
        _inited = true;
        ParentElement = parent ?? ParentElement;
        _inputModule = InputProvider.Of(World).InputModule;
        if (_inputModule == null)
        {
            World.Log.Warning($"Can't initialize navigation element at gameobject {Object.Name}. Input provider is not defined");
            return;
        }
        NavigationMap = map;
        if (RequireToFindMenuItemsInChildren)
            if (IsActiveInHierarchy())
                FindeMenuItemsInChildern();
            else
                _needsMenuInitAgain = true;
        InitializeMenu(_menuElements);
        _links.InitializeLinks(_inputModule, this);
        _stateActions.Initialize(this);
    }

    /// <summary>Gives it the focus, and with it the menus that it stands in.</summary>
    public void SetActive()
    {
        if (!_inited)
            Object.GetInParents<NavigationMap>()?.Adopt(this);
        ActivateAbove();
        Activate();
        if (_isMenu && IsActiveInHierarchy())
            ActivateItem();
        _stateActions.DoActivateActions();
    }

    void ActivateAbove()
    {
        if (ParentElement is not { } parent)
            return;
        parent.ActivateAbove();
        parent.Activate();
    }

    void Activate()
    {
        if (IsActive)
            return;
        State = State.Active;
        AddUsualLinks();
        _links.EnableLinksInputEvents();
        if (DoSetSelectedOnActive)
            SetSelected(true);
        ActivityChanged.Raise(World, true);
    }

    public void SetNotActive()
    {
        DeactivateAbove();
        Deactivate();
        if (_isMenu)
            _menuElements.Find(static item => item.IsActive)?.SetNotActive();
        _stateActions.DoDisableActions();
    }

    void DeactivateAbove()
    {
        if (ParentElement is not { } parent)
            return;
        parent.DeactivateAbove();
        parent.Deactivate();
    }

    void Deactivate()
    {
        bool wasActive = IsActive;
        State = State.NotActive;
        _links.DisableLinksInputEvents();
        _order = NavigationMap.Order.First;
        SetSelected(false);
        if (wasActive)
            ActivityChanged.Raise(World, false);
    }

    /// <summary>Only lets the controls look as if they had the focus, or takes that back.</summary>
    public void SetSelected(bool isSelected)
    {
        if (SelectableObject is { } control)
        {
            if (isSelected)
                World.Selection.Select(control.Object);
            else if (World.Selection.Current == control.Object)
                World.Selection.Select(null);
        }
        foreach (var other in AdditionalSelectables.Where(static other => other.Alive()))
            if (isSelected)
                other.OnSelect();
            else
                other.OnDeselect();
    }

    public void SetInteractable(bool isInteractable) => SelectableObject?.Interactable = isInteractable;

    public void UpdateSelectable() => (SelectableObject, _hasNoControl) = (Get<Selectable>(), false);

    public void SetSelectableObjectToNull() => (SelectableObject, _hasNoControl) = (null, true);

    protected override void OnEnable()
    {
        if (_needsMenuInitAgain)
            FindeMenuItemsInChildern();
        if (IsActive && IsValidMenuState)
            StartRoutine(ActivateChildLater());
        EnabledChanged.Raise(World, this);
        _stateActions.Initialize(this);
    }

    protected override void OnDisable()
    {
        if (RequireToFindMenuItemsInChildren)
        {
            if (ClearMenuOnDisable)
                _menuElements.Clear();
            _needsMenuInitAgain = true;
        }
        EnabledChanged.Raise(World, this);
        if (!IsActive)
            return;
        SetNotActive();
        // Without a menu, the map's keeper looks for what lies nearest.
        if (ParentElement is { IsValidMenuState: true } menu && menu.IsActiveInHierarchy())
            menu.SetActive();
    }

    protected override void OnDestroy()
    {
        _links.DisableLinksInputEvents();
        _stateActions.DoDisableActions();
        WasDestroyed.Raise(World, this);
    }
}
