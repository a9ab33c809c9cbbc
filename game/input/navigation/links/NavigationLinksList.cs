namespace Mercavia;

/// <summary>The links of an element or map.</summary>
public sealed class NavigationLinksList
{
    readonly List<NavigationLink> _links = new();

    public IReadOnlyList<NavigationLink> Links => _links;

    public void InitializeLinks(IInputModule inputModule, IActivatableNavigation owner) =>
        _links.ForEach(link => link.Initialize(inputModule, owner));

    public void EnableLinksInputEvents(Predicate<NavigationLink>? which = null) => Each(which, static link => link.EnableInputEvents());

    public void DisableLinksInputEvents(Predicate<NavigationLink>? which = null) => Each(which, static link => link.DisableInputEvents());

    void Each(Predicate<NavigationLink>? which, Action<NavigationLink> action)
    {
        foreach (var link in _links.ToArray())
            if (which?.Invoke(link) != false)
                action(link);
    }

    public void AddNewLinks(IEnumerable<NavigationLink> links) => _links.AddRange(links);

    /// <summary>Adds those whose event no other link answers, and tells them.</summary>
    public NavigationLink[] AddMissing(IEnumerable<NavigationLink> links)
    {
        var answered = _links.Select(static link => link.InputEvent).ToHashSet();
        NavigationLink[] missing = [.. links.Where(link => !answered.Contains(link.InputEvent))];
        _links.AddRange(missing);
        return missing;
    }

    public bool ContainsEquivalentLink(NavigationLink link) => _links.Exists(link.IsEquivalent);

    public bool ContainsLinksOfType(NavigationLink.ActionType type) => _links.Exists(link => link.LinkActionType == type);

    public IEnumerable<NavigationLink> GetLinksOfType(params NavigationLink.ActionType[] types) =>
        _links.Where(link => types.Contains(link.LinkActionType));

    /// <summary>Does what the first link of a kind would do.</summary>
    public bool DoLinkOfType(NavigationLink.ActionType type)
    {
        var link = _links.Find(link => link.LinkActionType == type);
        link?.Do();
        return link != null;
    }

    /// <summary>They answer no more from now on.</summary>
    public void Remove(Predicate<NavigationLink> which)
    {
        DisableLinksInputEvents(which);
        _links.RemoveAll(which);
    }

    public void ReplaceLinksOfType(NavigationLink.ActionType type, IEnumerable<NavigationLink> newLinks)
    {
        Remove(link => link.LinkActionType == type);
        AddNewLinks(newLinks);
    }

    /// <summary>The action of the first link of a class at an event, such as where a move leads on to.</summary>
    public T? Find<T>(InputEventType inputEvent)
        where T : NavigationAction =>
        _links.Select(link => link.InputEvent == inputEvent ? link.Action as T : null).FirstOrDefault(action => action != null);
}
