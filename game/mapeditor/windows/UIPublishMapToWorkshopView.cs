/*
 * The form for publishing a map: a preview on the left, name and description on the right, the
 * button below. Build makes the controls, SetMapName and Show fill them from outside, and the
 * controller reads MapName and MapDescription when the button is pressed. Name and preview are set
 * separately and may come at different times.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The board in little, and the name and description that others will read.</summary>
public sealed class UIPublishMapToWorkshopView : UIWindowCommonView
{
    const int LongestDescription = 300;

    InputField _nameInputField = null!,
        _descriptionInputField = null!;
    TileButton _publishBtn = null!;
    Surface _preview = null!;
    /// <summary>
    /// What MapName falls back to. With "Harbour" set here, a field of mere blanks still gives
    /// "Harbour", while " Fort " gives "Fort".
    /// </summary>
    string _defaultMapName = "";

    /// <summary>A board keeps its name while no other is written.</summary>
    public string MapName => string.IsNullOrWhiteSpace(_nameInputField.Content) ? _defaultMapName : _nameInputField.Content.Trim();

    public string MapDescription => _descriptionInputField.Content;

    /// <summary>
    /// Sets the fallback along with the field, so a later call also replaces what the player has
    /// written.
    /// </summary>
    public void SetMapName(string name) => _nameInputField.Content = _defaultMapName = name;

    public void Show(MapConfig map) => _preview.Look = MapEditorMapItemView.LookOf(World, map);

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        // Bound with the window's id, which the controller also passes when it binds Publish to
        // this event; the two must match.
        _publishBtn.BindSource(binder, EventSource.WndPublishMapToWorkshopPublish, id);
    }

    [Template(WindowNames.UIPublishMapToWorkshopView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIPublishMapToWorkshopView>();
        // The form starts 40 to the right of the preview, which is 640 wide, and ends at 1176.
        const float Form = 680,
            FormWidth = 496,
            PictureHeight = 376;
        var body = view.Frame(Locales.GameUI.EditorPublishMapSteamWorkshopTxtHeader, 1240, 664).Body;
        // Has no look until Show supplies one made from the map.
        view._preview = Kit.Surface(body, null!).Place(0, 8, 640, PictureHeight);
        Kit.Label(body, Locales.GameUI.EditorPublishMapSteamWorkshopTxtMapName).Place(Form, 0, FormWidth, 30);
        view._nameInputField = Kit.Field(body, icon: Symbol.PencilSimpleFill).Place(Form, 34, FormWidth, 62);
        // The same limit as LongestName in the map editor.
        view._nameInputField.MaxLength = 24;
        view._nameInputField.Object.Add<RtlInputFixer>();
        Kit.Label(body, Locales.GameUI.EditorPublishMapSteamWorkshopTxtMapDescription).Place(Form, 112, FormWidth, 30);
        // The height comes to 8 + 376 - 146 = 238, so the field ends at 384, level with the
        // preview's lower edge.
        view._descriptionInputField = Kit.LetterField(
                body,
                Locales.GameUI.EditorPublishMapSteamWorkshopTxtMapDescriptionPlaceholder,
                LongestDescription
            )
            .Place(Form, 146, FormWidth, 8 + PictureHeight - 146);
        view._descriptionInputField.Object.Add<InputFieldScrollbarVisibilityController>();
        view._publishBtn = Kit.Button(body, Glaze.Sun, Locales.GameUI.EditorPublishMapSteamWorkshopTxtPublishBtn)
            .At(.5f, 0, 0, PictureHeight + Space.Wide, 640, 100);
    }
}
