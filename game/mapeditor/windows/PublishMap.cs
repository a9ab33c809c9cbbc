/*
 * Asks for a name and a description of one of the player's boards and hands both, with a copy of
 * the board, to UserMapManager.PublishMap. The request carries only the board's id: the controller
 * loads the board by it, and the view holds the fields, the picture and the button. The button can
 * be pressed before the board has arrived, so the controller's copy of the board also decides
 * whether a press does anything. A failed load ends the window, while a refused publication leaves
 * it open.
 */
using Mercavia.Engine;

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
    /// <summary>
    /// Null until the board has arrived, and Publish returns without a word as long as it is. Open
    /// clears it first, so a board from an earlier request can't go out under a new one.
    /// </summary>
    UserMapData? _mapData;

    protected override void Open(IUIBinder binder, MapToPublish request)
    {
        _mapData = null;
        _view = CreateView<UIPublishMapToWorkshopView>(binder, WindowNames.UIPublishMapToWorkshopView, GUILayer.TopWindows, WindowId);
        // The title is looked up apart from the cells, so the name stands there before the board
        // is loaded. An id that isn't found gives an empty name.
        _view.SetMapName(UserGeneratedContentProvider.Find(request.Id)?.Content.Title ?? "");
        UserMapManager.InitializeUserMap(
            request.Id,
            WhileOpen<UserMapData>(map =>
            {
                _mapData = map.CreateCopy();
                _view.Show(map.MapConfig);
            }),
            WhileOpen<string>(_ =>
            {
                // Without a board there is nothing to publish, so the window doesn't stay open
                // after a failed load.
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

    void Publish()
    {
        // The empty list goes along as the third argument at each call; name and description are
        // read from the fields only now, at the press.
        if (_mapData == null)
            return;
        UserMapManager.PublishMap(
            _view.MapName,
            _view.MapDescription,
            [],
            _mapData,
            WhileOpen<bool>(isPublic =>
            {
                // On false the window stays as it is, with both texts, and the player can press
                // again.
                if (isPublic)
                    Close(WindowResult.Yes);
            })
        );
    }
}

public sealed class UIPublishMapToWorkshopView : UIWindowCommonView
{
    const int LongestDescription = 300;

    InputField _nameInputField = null!,
        _descriptionInputField = null!;
    TileButton _publishBtn = null!;
    Surface _preview = null!;
    string _defaultMapName = "";

    /// <summary>A board keeps its name while no other is written.</summary>
    public string MapName => string.IsNullOrWhiteSpace(_nameInputField.Content) ? _defaultMapName : _nameInputField.Content.Trim();

    public string MapDescription => _descriptionInputField.Content;

    /// <summary>
    /// Sets the field and the fallback to the same text. With "Harbour" set here, a field that is
    /// emptied or holds only spaces still gives "Harbour", and "  Bay " gives "Bay".
    /// </summary>
    public void SetMapName(string name) => _nameInputField.Content = _defaultMapName = name;

    public void Show(MapConfig map) => _preview.Look = MapEditorMapItemView.LookOf(World, map);

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _publishBtn.BindSource(binder, EventSource.WndPublishMapToWorkshopPublish, id);
    }

    [Template(WindowNames.UIPublishMapToWorkshopView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIPublishMapToWorkshopView>();
        var body = view.Frame(Locales.GameUI.EditorPublishMapSteamWorkshopTxtHeader, 1240, 640).Body;
        // The picture has no look until Show draws the loaded board into it.
        view._preview = Kit.Surface(body, null!).Place(0, 16, 480, 282);
        Kit.Label(body, Locales.GameUI.EditorPublishMapSteamWorkshopTxtMapName).Place(520, 0, 640, 30);
        view._nameInputField = Kit.Field(body, icon: Symbol.PencilSimpleFill).Place(520, 34, 640, 62);
        view._nameInputField.MaxLength = 24;
        Kit.Label(body, Locales.GameUI.EditorPublishMapSteamWorkshopTxtMapDescription).Place(520, 112, 640, 30);
        view._descriptionInputField = Kit.LetterField(
                body,
                Locales.GameUI.EditorPublishMapSteamWorkshopTxtMapDescriptionPlaceholder,
                LongestDescription
            )
            .Place(520, 146, 640, 214);
        view._publishBtn = Kit.Button(body, Glaze.Sun, Locales.GameUI.EditorPublishMapSteamWorkshopTxtPublishBtn).Place(520, 384, 640, 100);
    }
}
