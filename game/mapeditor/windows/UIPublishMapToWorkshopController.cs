/*
 * Runs the window that publishes a player's map. Open shows the view with the title already known,
 * then asks for the map itself, which arrives through a callback and fills the preview. Publish
 * sends that map with the name and description as they stand in the view, and closes the window on
 * success.
 */
namespace Mercavia;

/// <summary>Lets everybody see one of the player's boards. No button leads here as long as nobody can look for boards of others.</summary>
public sealed record MapToPublish(string Id) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndPublishMapToSteamWorkshop;
}

[LobbyWindow(LogicAtomWindowLobby.WndPublishMapToSteamWorkshop)]
public sealed class UIPublishMapToWorkshopController(IContext context) : RequestWindow<MapToPublish>(context)
{
    UIPublishMapToWorkshopView _view = null!;
    UserMapData? _mapData;

    protected override void Open(IUIBinder binder, MapToPublish request)
    {
        // Stays null until the map has arrived, and Publish does nothing while it is.
        _mapData = null;
        _view = CreateView<UIPublishMapToWorkshopView>(binder, WindowNames.UIPublishMapToWorkshopView, GUILayer.TopWindows, WindowId);
        // The title is looked up apart from the map, so the name field needn't wait for it; an
        // unknown id gives an empty name.
        _view.SetMapName(UserGeneratedContentProvider.Find(request.Id)?.Content.Title ?? "");
        UserMapManager.InitializeUserMap(
            request.Id,
            WhileOpen<UserMapData>(map =>
            {
                // Publish later hands over this copy and not the object that the manager
                // delivered.
                _mapData = map.CreateCopy();
                _view.Show(map.MapConfig);
            }),
            WhileOpen<string>(_ =>
            {
                LobbyUIManager.SomethingWentWrong();
                Close(WindowResult.Cancel);
            })
        );
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndPublishMapToWorkshopPublish, Publish, WindowId);
    }

    /// <summary>
    /// When the answer is false the window stays open with what was written, and the button can be
    /// pressed again.
    /// </summary>
    void Publish()
    {
        if (_mapData == null)
            return;
        UserMapManager.PublishMap(
            _view.MapName,
            _view.MapDescription,
            [],
            _mapData,
            WhileOpen<bool>(isPublic =>
            {
                if (isPublic)
                    Close(WindowResult.Yes);
            })
        );
    }
}
