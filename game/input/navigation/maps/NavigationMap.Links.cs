/*
 * Holds the links of the map as a whole, which Initialize connects to the input module and
 * SetActive and SetNotActive then switch on and off.
 */
namespace Mercavia;

// What pads can do wherever in the window the focus is.
partial class NavigationMap
{
    readonly NavigationLinksList _links = new();

    public IReadOnlyList<NavigationLink> Links
    {
        get => _links.Links;
        init => _links.AddNewLinks(value);
    }

    public void AddLinks(bool needInitializeLink, params IReadOnlyCollection<NavigationLink> links)
    {
        // Before Initialize there is no module, so links are only stored here and connected there
        // with the rest.
        if (needInitializeLink && _inputModule != null)
            foreach (var link in links)
                link.Initialize(_inputModule, this);
        _links.AddNewLinks(links);
        // SetActive enables what is stored by then, so an active map must enable newcomers here.
        if (IsActive)
            foreach (var link in links)
                link.EnableInputEvents();
    }

    public void RemoveLink(NavigationLink.ActionType actionType) => _links.Remove(link => link.LinkActionType == actionType);

    /// <summary>Lets links answer again that were switched off for a while.</summary>
    public void EnableLinks(NavigationLink.ActionType actionType) =>
        _links.EnableLinksInputEvents(link => link.LinkActionType == actionType);

    public void EnableLinks(InputEventType inputEvent) => _links.EnableLinksInputEvents(link => link.InputEvent == inputEvent);

    /// <summary>
    /// Lasts until the next SetActive at most, which enables links without a filter.
    /// </summary>
    public void DisableLinks(NavigationLink.ActionType actionType) =>
        _links.DisableLinksInputEvents(link => link.LinkActionType == actionType);

    public void DisableLinks(InputEventType inputEvent) => _links.DisableLinksInputEvents(link => link.InputEvent == inputEvent);
}
