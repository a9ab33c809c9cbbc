using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

// Where the focus can be. Left to itself, a map knows every control in its window, and looks again whenever that matters.
partial class NavigationMap
{
    readonly List<NavigationElement> _elements = new();
    bool _isAuthored;

    /// <summary>Where the focus begins; by itself at the golden button, or else at the first control.</summary>
    public Selectable? First { get; set; }

    /// <summary>Set, only these can have the focus.</summary>
    public IReadOnlyList<NavigationElement> Elements
    {
        get
        {
            FindElements();
            return _elements;
        }
        init
        {
            _isAuthored = true;
            _elements.AddRange(value);
        }
    }

    /// <summary>When a window of the same name is opened again, the focus begins where it was last.</summary>
    public bool SaveLastSelectedElement { get; init; }

    /// <summary>The focus that comes from another map begins at the first element instead of the nearest.</summary>
    public bool IgnoreActivateClosest { get; set; }

    void FindElements()
    {
        if (_isAuthored || !_inited)
            return;
        var found = Object
            .GetAllInChildren<Selectable>()
            .Where(control => control.TakesFocus && control.Object.GetInParents<NavigationMap>() == this)
            .Select(ElementOf)
            .Where(static element => element.ParentElement == null)
            .ToArray();
        _elements.Clear();
        _elements.AddRange(found);
    }

    NavigationElement ElementOf(Selectable control)
    {
        var element = control.Object.GetOrAdd<NavigationElement>();
        if (element.NavigationMap != this)
            Follow(element);
        return element;
    }

    /// <summary>Takes up an element that somebody leads to before the map has met it.</summary>
    internal void Adopt(NavigationElement element)
    {
        Initialize();
        if (_inited)
            Follow(element);
        if (element.ParentElement == null && !_elements.Contains(element))
            _elements.Add(element);
    }

    void Follow(NavigationElement element)
    {
        element.Initialize(this);
        element.WasDestroyed += gone => _elements.Remove(gone);
    }

    public void AddElements(params IReadOnlyCollection<NavigationElement> elements)
    {
        _elements.AddRange(elements);
        if (_inited)
            foreach (var element in elements)
                Follow(element);
    }

    public void RemoveElements(IEnumerable<NavigationElement> elements)
    {
        foreach (var element in elements.ToArray())
            _elements.Remove(element);
    }

    /// <summary>From now on only this one can have the focus.</summary>
    public void RemoveAllEleventsWithoutActive(NavigationElement element)
    {
        _isAuthored = true;
        _elements.Clear();
        _elements.Add(element);
    }

    /// <summary>Has the focus begin there.</summary>
    public void SetElementOnTopOfActivationHierarchy(NavigationElement element)
    {
        FindElements();
        int index = _elements.IndexOf(element);
        if (index < 0)
        {
            World.Log.Error(_elements.Count == 0 ? "No elements on navmap" : "No such element in elements list");
            return;
        }
        (_elements[0], _elements[index]) = (_elements[index], _elements[0]);
        First = element.SelectableObject;
    }

    /// <summary>The element that has the focus, itself or through its menu.</summary>
    public NavigationElement? GetActiveElement(Order order = Order.First)
    {
        static bool Has(NavigationElement element) => element is { IsActive: true, Enabled: true };
        return order == Order.First ? _elements.Find(Has) : _elements.FindLast(Has);
    }

    /// <summary>What steps to other maps count from.</summary>
    NavigationElement? GetActiveElementInHierarchy() =>
        GetActiveElement()?.GetActiveElementInMenu() is { ApplyPositionOnSwithingToOtherNavmap: true } item ? item : GetActiveElement();

    public NavigationElement? GetFirstValidElement() => Elements.FirstOrDefault(static element => element.IsActiveInHierarchy());

    /// <summary>Where the focus begins.</summary>
    public NavigationElement? GetFirstValidAndInteractableElement()
    {
        if (_isAuthored)
            return _elements.Find(static element => element.IsActiveInHierarchy() && element.IsInteractable());
        return _inited && FindFirst() is { } control ? ElementOf(control) : null;
    }

    Selectable? FindFirst()
    {
        // What was made in this frame still lies on one heap.
        World.Layout.RebuildMarked();
        if (First.Alive() && Reach.CanTake(First))
            return First;
        // Whoever presses twice buys nothing by it.
        var controls = Reach.Controls(World, Object).FindAll(static control => !Spends(control));
        return controls.Find(static control => control is TileButton button && button.Glaze == Glaze.Sun)
            ?? controls.Find(static control => control is Toggle { IsOn: true, Group: not null } or Choice { Chosen: true })
            // What closes, destroys or gives up isn't what a window is for, nor are the names in it. A field takes the next press for itself.
            ?? controls.Find(static control =>
                control is TileButton button
                    ? button.Glaze != Glaze.Coral && button.Glaze != Glaze.Night
                    : control is not InputField && control.Get<ProfileLink>() == null
            )
            ?? controls.FirstOrDefault();
    }

    static bool Spends(Selectable? control) => control is TileButton { Spends: true };

    /// <summary>Moves the focus within the map.</summary>
    internal void SwitchActiveElement(NavigationElement? element)
    {
        var now = GetActiveElement();
        if (element == null)
            return;
        if (element == now)
        {
            // The keys may have gone while it was hidden for a moment.
            if (element.DoSetSelectedOnActive && World.Selection.Current == null)
                element.SetSelected(true);
            return;
        }
        if (!_elements.Contains(element) && element.ParentElement == null)
            _elements.Add(element);
        now?.SetNotActive();
        element.SetActive();
    }

    /// <summary>Follows keys and code that chose a control by themselves.</summary>
    internal void Take(Selectable control) => SwitchActiveElement(ElementOf(control));

    public bool TrySwitchToFirstValidElement() => TrySwitch(GetFirstValidElement());

    public bool TrySwitchToFirstInteractableElement() => TrySwitch(GetFirstValidAndInteractableElement());

    bool TrySwitch(NavigationElement? element)
    {
        SwitchActiveElement(element);
        return element != null;
    }

    public bool TrySwitchToElement(NavigationElement element) =>
        Elements.Contains(element) && element.IsActiveInHierarchy() && TrySwitch(element);

    /// <summary>Finds the element by the name of its object, also within menus.</summary>
    public bool TrySwitchToElement(string elementName, bool forbidSwitchNonInteractable)
    {
        bool Is(NavigationElement element) => element.Object.Name == elementName;
        var found = Elements.Select(element => Is(element) ? element : element.FindElementInMenu(Is)).FirstOrDefault(each => each != null);
        return found != null && found.IsActiveInHierarchy() && (!forbidSwitchNonInteractable || found.IsInteractable()) && TrySwitch(found);
    }

    /// <summary>Finds the element by its place, and on through the menus as far as they go.</summary>
    public bool TrySwitchToElement(bool forbidSwitchNonInteractable, params IReadOnlyList<int> elementsIndices)
    {
        if (Elements.ElementAtOrDefault(elementsIndices[0]) is not { } element)
        {
            World.Log.Info($"Could not find element with index {elementsIndices[0]} on NavMap {Object}");
            return false;
        }
        element = element.GetElementInHierarchyIfValid(new Queue<int>(elementsIndices.Skip(1)));
        if (!forbidSwitchNonInteractable || element.IsInteractable())
            return TrySwitch(element);
        World.Log.Info($"Element with {element.Object} is not interactable");
        return false;
    }

    /// <summary>Gives the focus to what lies nearest to a point of the world.</summary>
    /// <param name="isStep">The player goes there himself. Else it is nothing that costs.</param>
    public bool ActivateClosestElementTo(Vector2 position, bool isStep = true)
    {
        var near = _isAuthored
            ? _elements.Where(static element => element.IsActiveInHierarchy() && element.IsInteractable()).ToList()
            : [.. Reach.Controls(World, Object).Where(control => isStep || !Spends(control)).Select(ElementOf)];
        return TrySwitch(NavigationUtils.GetClosestToPoint(near, new Vector3(position, 0)));
    }

    /// <summary>The middle of all elements.</summary>
    public Vector2 CalculateElementsSummaryPosition()
    {
        var sum = Elements.Aggregate(Vector3.Zero, static (sum, element) => sum + element.Transform.Position);
        return new Vector2(sum.X, sum.Y) / Math.Max(1, _elements.Count);
    }

    /// <summary>Where the focus is or was, as the way down from the map.</summary>
    /// <param name="Name">Of the map's object.</param>
    /// <param name="Control">Itself, for as long as it's there: others may come before it.</param>
    public sealed record SavedData(string Name, Queue<int> SelectedInHierarchy, NavigationMap Map, Selectable? Control)
    {
        public bool MapWasDestroyed => !Map.Alive();
    }

    public SavedData GetSaveData()
    {
        var way = new Queue<int>();
        FindElements();
        if (GetActiveElement() is { } element)
        {
            way.Enqueue(_elements.IndexOf(element));
            element.GetActiveHierarchyIndices(way);
        }
        return new SavedData(Object.Name, way, this, GetActiveElement()?.GetActiveElementInHierarchy()?.SelectableObject);
    }

    /// <summary>Takes the focus back to where it was. A map that was built anew does so only when its window wants it.</summary>
    public bool TryToApplySavedData(SavedData data)
    {
        if (
            !(SaveLastSelectedElement || data.Map == this)
            || data.Name != Object.Name
            || !data.SelectedInHierarchy.TryDequeue(out int index)
        )
            return false;
        if (data.Map == this && data.Control.Alive() && Reach.CanTake(data.Control))
            return TrySwitch(ElementOf(data.Control));
        FindElements();
        if (index >= _elements.Count)
            World.Log.Info($"Could not Apply saved data: _elements.Lenght={_elements.Count}, trying to activate {index} index.");
        var start = index < _elements.Count ? _elements[index] : _elements.LastOrDefault();
        return start?.IsActiveInHierarchy() == true && TrySwitch(start.GetElementInHierarchyIfValid(data.SelectedInHierarchy));
    }
}
