using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

// A menu hands the focus on to one of its items.
partial class NavigationElement
{
    readonly List<NavigationElement> _menuElements = new();
    bool _isMenu,
        _needsMenuInitAgain;
    int _lastActiveElementIndex;
    NavigationMap.Order _order;
    Routine? _refreshMenuItemsCoroutine;

    /// <summary>The items, in the order in which the focus goes through them. Setting them makes this a menu.</summary>
    public IReadOnlyList<NavigationElement> MenuElements
    {
        get => _menuElements;
        init
        {
            _isMenu = true;
            _menuElements.AddRange(value);
        }
    }

    /// <summary>The items are the elements on the direct children, which may still be to come.</summary>
    public bool RequireToFindMenuItemsInChildren
    {
        get;
        set
        {
            field = value;
            _isMenu |= value;
        }
    }

    /// <summary>Such items are looked for anew each time the menu is shown.</summary>
    public bool ClearMenuOnDisable { get; init; } = true;

    /// <summary>An item gets the focus only in a later frame, when it has been filled.</summary>
    public bool LateActivationElements { get; init; }

    /// <summary>The first item is taken as it is.</summary>
    public bool IgnoreMenuItemsValidation { get; init; }

    /// <summary>Comes back to the item that had the focus last.</summary>
    public bool SaveLastSelectedElement { get; init; }

    public int MenuCount => _menuElements.Count;

    /// <summary>A menu with items.</summary>
    public bool IsValidMenuState => _isMenu && _menuElements.Count > 0;

    /// <summary>Null for an index outside the menu.</summary>
    public NavigationElement? GetMenuElement(int index) => _menuElements.ElementAtOrDefault(index);

    public int GetMenuIndex(NavigationElement element) => _menuElements.IndexOf(element);

    public void SetMenuElementsActivationOrder(NavigationMap.Order order) => _order = order;

    public void SetLastActiveElementIndex(NavigationElement element) => _lastActiveElementIndex = GetMenuIndex(element);

    public void AddAndInitMenuItems(params IReadOnlyCollection<NavigationElement> items)
    {
        _isMenu = true;
        _menuElements.AddRange(items);
        foreach (var item in items)
            item.ParentElement = this;
        if (_inited)
            InitializeMenu(items);
        else
            World.Log.Warning("Adding elems to NotInited");
    }

    public void ClearMenuItems()
    {
        if (_menuElements.Count == 0)
            return;
        _menuElements.Clear();
        _needsMenuInitAgain = true;
    }

    /// <summary>Takes what stands on the direct children now.</summary>
    public bool RefreshElements()
    {
        var found = NavigationUtils.GetComponentsInFirstGeneration<NavigationElement>(Object);
        if (found.Count == 0)
            return false;
        _isMenu = true;
        _menuElements.Clear();
        _menuElements.AddRange(found);
        return true;
    }

    /// <summary>Takes what stands on the direct children, as soon as there is something.</summary>
    public void FindeMenuItemsInChildern()
    {
        _needsMenuInitAgain = false;
        _refreshMenuItemsCoroutine?.Stop();
        _refreshMenuItemsCoroutine = StartRoutine(FindItems());
    }

    IEnumerator FindItems()
    {
        while (!RefreshElements())
            yield return null;
        InitializeMenu(_menuElements.ToArray());
    }

    /// <param name="isOwnInitialized">Sets the parent and appends this to its menu when the parent finds its items in its children.</param>
    public void SetParent(NavigationElement parent, bool isOwnInitialized)
    {
        ParentElement = parent;
        if (isOwnInitialized && parent.RequireToFindMenuItemsInChildren)
            parent.AddAndInitMenuItems(this);
    }

    void InitializeMenu(IReadOnlyCollection<NavigationElement> items)
    {
        foreach (var item in items)
        {
            item.Initialize(NavigationMap, this);
            item.ParentElement = this;
            item.WasDestroyed -= OnItemDestroyed;
            item.WasDestroyed += OnItemDestroyed;
        }
        if (items.Count > 0 && IsActive && ActiveAndEnabled)
            StartRoutine(ActivateChildLater());
    }

    void OnItemDestroyed(NavigationElement item)
    {
        _menuElements.Remove(item);
        if (RequireToFindMenuItemsInChildren && ActiveAndEnabled && _refreshMenuItemsCoroutine is not { Ended: false })
            _refreshMenuItemsCoroutine = StartRoutine(FindItemsLater());
    }

    IEnumerator FindItemsLater()
    {
        yield return null;
        yield return FindItems();
    }

    IEnumerator ActivateChildLater()
    {
        yield return null;
        if (IsActive && !_menuElements.Exists(static item => item.IsActive))
            _menuElements.Find(static item => item.IsActiveInHierarchy())?.SetActive();
    }

    void ActivateItem()
    {
        if (_menuElements.Count == 0 || LateActivationElements)
        {
            if (_menuElements.Count > 0 || RequireToFindMenuItemsInChildren)
                StartRoutine(ActivateItemLater(_menuElements.Count > 0 && !SaveLastSelectedElement ? 1 : 0));
        }
        else if (SaveLastSelectedElement)
            GetMenuElement(_lastActiveElementIndex)?.SetActive();
        else
            GetItemByOrder()?.SetActive();
    }

    IEnumerator ActivateItemLater(int frames)
    {
        while (frames-- > 0 || _menuElements.Count == 0)
            yield return null;
        if (IsActive && NavigationMap is { IsActive: true })
            GetItemByOrder()?.SetActive();
    }

    NavigationElement? GetItemByOrder()
    {
        bool Fits(NavigationElement item) =>
            IgnoreMenuItemsValidation || (item.Alive() && item.IsActiveInHierarchy() && item.Enabled && item.IsInteractable());
        return _order == NavigationMap.Order.First ? _menuElements.Find(Fits) : _menuElements.FindLast(Fits);
    }

    /// <summary>The item that has the focus.</summary>
    public NavigationElement? GetActiveElementInMenu(NavigationMap.Order order = NavigationMap.Order.First) =>
        !IsActive || !_isMenu ? null
        : order == NavigationMap.Order.First ? _menuElements.Find(static item => item.IsActive)
        : _menuElements.FindLast(static item => item.IsActive);

    /// <summary>The one below that has the focus itself; null when none has.</summary>
    public NavigationElement? GetActiveElementInHierarchy()
    {
        var element = this;
        while (element is { IsActive: true, IsValidMenuState: true })
            element = element._menuElements.Find(static item => item.IsActive);
        return element is { IsActive: true } ? element : null;
    }

    /// <summary>The first item that fits, each followed by the items of its own menu.</summary>
    public NavigationElement? FindElementInMenu(Predicate<NavigationElement> predicate)
    {
        foreach (var item in _menuElements)
            if ((predicate(item) ? item : item.FindElementInMenu(predicate)) is { } found)
                return found;
        return null;
    }

    /// <summary>Adds the way down to the focus, as places in the menus.</summary>
    public void GetActiveHierarchyIndices(Queue<int> indices)
    {
        int index = IsValidMenuState ? _menuElements.FindIndex(static item => item.IsActive) : -1;
        if (index < 0)
            return;
        indices.Enqueue(index);
        _menuElements[index].GetActiveHierarchyIndices(indices);
    }

    /// <summary>Goes down such a way as far as it still leads.</summary>
    public NavigationElement GetElementInHierarchyIfValid(Queue<int> indices) =>
        indices.TryPeek(out int index) && GetMenuElement(index) is { } item && item.IsActiveInHierarchy() && indices.TryDequeue(out _)
            ? item.GetElementInHierarchyIfValid(indices)
            : this;
}
