using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

// What pads can do while the element has the focus.
partial class NavigationElement
{
    readonly NavigationLinksList _links = new();
    readonly NavigationStateActionList _stateActions = new();
    bool _hasUsualLinks;

    /// <summary>What the element differs in from others of its kind.</summary>
    public IReadOnlyList<NavigationLink> Links
    {
        get => _links.Links;
        init => _links.AddNewLinks(value);
    }

    /// <summary>
    /// Where steps lead, for keys and pads alike, when that isn't the nearest control: to another one, or to the nearest one in a part of the
    /// window.
    /// </summary>
    public Dictionary<Direction, Component> Leads { get; init; } = new();

    SceneObject? ILeads.Towards(Vector2 way)
    {
        foreach (var direction in DirectionExtensions.All)
            if (direction.Way() == way)
                return Leads.GetValueOrDefault(direction) is { } lead && TakeLead(lead, way) is { } next ? next
                    : FindNextMoveForInput(NavigationUtils.DirectionToInputEventType(direction, MoveLinkInput.DPad))?.NextElement
                        is { } element
                    && element.IsActiveInHierarchy()
                    && element.IsInteractable()
                        ? element.SelectableObject?.Object
                    : null;
        return null;
    }

    SceneObject? TakeLead(Component lead, Vector2 way) =>
        lead is not Selectable control ? Reach.Beside(Object, way, lead.Object)
        : control is { CanInteract: true, ActiveAndEnabled: true } ? control.Object
        : null;

    /// <summary>Whatever a control of its kind usually does, unless the element says otherwise.</summary>
    void AddUsualLinks()
    {
        if (_hasUsualLinks || _inputModule == null || _isMenu || SelectableObject is not { } control)
            return;
        _hasUsualLinks = true;
        foreach (var link in _links.AddMissing(UsualLinks.Of(control)))
            link.Initialize(_inputModule, this);
    }

    /// <summary>Adds links that it doesn't have yet. An active element takes the focus anew.</summary>
    public void AddLinks(bool needInitializeLink, params IEnumerable<NavigationLink> links)
    {
        var fresh = new List<NavigationLink>();
        foreach (var link in links)
            if (_links.ContainsEquivalentLink(link) && !GivesWay(link))
                World.Log.Warning(
                    $"Not adding link {link.InputEvent} - {link.LinkActionType} to {Object.Name} because equivalent link already exists"
                );
            else
                fresh.Add(link);
        Append(fresh, needInitializeLink);
        if (!IsActive)
            return;
        SetNotActive();
        SetActive();
    }

    /// <summary>Links of the kit make room for those of a window.</summary>
    bool GivesWay(NavigationLink link)
    {
        _links.Remove(other => other.IsUsual && other.InputEvent == link.InputEvent);
        return !_links.ContainsEquivalentLink(link);
    }

    void Append(IReadOnlyCollection<NavigationLink> links, bool needInitializeLink)
    {
        if (needInitializeLink && _inputModule != null)
            foreach (var link in links)
                link.Initialize(_inputModule, this);
        _links.AddNewLinks(links);
    }

    /// <summary>Has both left stick and D-pad lead to another element.</summary>
    public void AddMoveLink(NavigationElement to, Direction direction, bool needInitializeLink = true, bool allowNonInteractable = false)
    {
        AddMoveLink(to, direction, MoveLinkInput.LSS, needInitializeLink, allowNonInteractable);
        AddMoveLink(to, direction, MoveLinkInput.DPad, needInitializeLink, allowNonInteractable);
    }

    /// <summary>Works from the next time that the element gets the focus.</summary>
    public void AddMoveLink(
        NavigationElement? to,
        Direction direction,
        MoveLinkInput moveLinkInput,
        bool needInitializeLink = true,
        bool allowNonInteractable = false,
        InputAvaliability inputAvaliability = InputAvaliability.All
    )
    {
        var input = NavigationUtils.DirectionToInputEventType(direction, moveLinkInput);
        _links.Remove(other => other.IsUsual && other.InputEvent == input);
        Append([new NavigationLink(input, new MoveAction(to, allowNonInteractable), inputAvaliability)], needInitializeLink);
    }

    /// <summary>The same in place of an earlier move at that input.</summary>
    public void OverwriteMoveLink(
        NavigationElement to,
        Direction direction,
        MoveLinkInput moveLinkInput,
        InputAvaliability inputAvaliability = InputAvaliability.All,
        bool needInitializeLink = true,
        bool allowNonInteractable = false
    )
    {
        var input = NavigationUtils.DirectionToInputEventType(direction, moveLinkInput);
        _links.Remove(link => link.InputEvent == input && link.LinkActionType == NavigationLink.ActionType.Move);
        AddMoveLink(to, direction, moveLinkInput, needInitializeLink, allowNonInteractable, inputAvaliability);
    }

    public void RemoveMoveLinks() => RemoveLink(NavigationLink.ActionType.Move);

    public void RemoveLink(NavigationLink.ActionType actionType) => _links.Remove(link => link.LinkActionType == actionType);

    public void AddStateActions(params IEnumerable<NavigationStateAction> actions)
    {
        _stateActions.Add(actions);
        _stateActions.Initialize(this);
    }

    /// <summary>Where a move at this input leads on to from here.</summary>
    public MoveAction? FindNextMoveForInput(InputEventType inputEvent) => _links.Find<MoveAction>(inputEvent);

    public FindByNameAction? FindNextFindByNameForInput(InputEventType inputEvent) => _links.Find<FindByNameAction>(inputEvent);

    public SwitchToRootNavmapInDirection? FindNextSwitchToNavmapActionForInput(InputEventType inputEvent) =>
        _links.Find<SwitchToRootNavmapInDirection>(inputEvent);

    /// <summary>Does what the first link of a kind here or in the menu below would do.</summary>
    public bool FindAndPerformFirstValidLink(NavigationLink.ActionType actionType)
    {
        if (!IsActiveInHierarchy())
            return false;
        AddUsualLinks();
        return _links.DoLinkOfType(actionType) || _menuElements.Exists(item => item.FindAndPerformFirstValidLink(actionType));
    }
}
