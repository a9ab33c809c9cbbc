/*
 * Builds the map editor's window in code; both templates make the same object tree under their own
 * window names. Build adds the view, the player's plate, the name field and, through AddTools, the
 * tray of buttons, then the cell panel. It fills the view's fields on the way, and binding,
 * ShowCell and HideCell rely on them, so none of those may run before it.
 */
using Mercavia.Engine;
using R3;
using SkiaSharp;

namespace Mercavia;

partial class UIMapEditorView
{
    /// <summary>
    /// The publishing window gives its name field the same limit of 24, so change both together.
    /// </summary>
    const int LongestName = 24;

    [Template(WindowNames.UIMapEditorView)]
    static void BuildOwn(SceneObject root) => Build(root);

    [Template(WindowNames.UIDevMapEditorView)]
    static void BuildTournament(SceneObject root) => Build(root);

    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        root.Add<Entrance>();
        var view = root.Add<UIMapEditorView>();
        view.AnswersBack = true;
        var player = view._player = root.AddRect("Player");
        player.Rect.Fill();
        var plate = Plates.Add(player).Place(72, 37, 300, 54).Object;
        // The avatar spans 28 to 116 and the plate begins at 72, so 44 units of the plate are
        // covered; the inset of 62 keeps the name clear of it.
        view.PlayerName = Kit.Text(plate, TextStyle.Name).Toned(SKColors.White).Beside().Fill(62, 0, 20, 0);
        view.Avatar = Kit.Avatar(player, Glaze.Sea, default, 88).Place(28, 20);
        // HideCell moves the field back to these same offsets after ShowCell has pushed it aside,
        // so both places must agree.
        view._name = Kit.Field(root, Locales.GameUI.EditorSettingsTxtCellName, Symbol.PencilSimpleFill).At(1, 0, -28, 33, 560, 62);
        view._name.MaxLength = LongestName;
        view._name.Object.Add<RtlInputFixer>();
        // NameChanged is read when editing ends and not now, so handlers that subscribe after the
        // build are still reached.
        view._name.Ended.Add(name => view.NameChanged.Raise(view.World, name));
        view.AddTools();
        view.CellSettings = UIMapEditorCellSettingsPanelView.Add(root);
    }

    void AddTools()
    {
        _tools = Kit.Tray(Object).At(.5f, .5f, 0, 24, 700, 268).Object;
        _new = AddTool(0, Emoji.WorldMap, Locales.GameUI.EditorChooseTxtCreate);
        _load = AddTool(1, Emoji.CardIndexDividers, Locales.GameUI.EditorChooseTxtLoad);
        _rules = AddTool(2, Emoji.Scroll, Locales.GameUI.QuickSettingsTxtHeader);
        _reset = AddTool(3, Emoji.Broom, Locales.GameUI.EditorSettingsTxtButtonReset);
        _home = Kit.IconButton(_tools, Glaze.Shell, Symbol.HouseFill, 80).Place(20, 164, 80, 80);
        _home.Object.Name = "gui_btn_home";
        _save = Kit.Button(_tools, Glaze.Sea, Locales.GameUI.EditorSettingsTxtButtonSave, Symbol.FloppyDiskFill).Place(112, 164, 236, 80);
        _test = Kit.Button(_tools, Glaze.Sun, Locales.GameUI.EditorSettingsTxtButtonTestMap, Symbol.PlayFill).Place(360, 158, 320, 92);
        _close = Kit.IconButton(_tools, Glaze.Night, Symbol.CaretDownBold, 64).At(.5f, 0, 0, -52);
        // Hangs on the view and not on the tray: ShowTools switches the tray off, and this button
        // must then remain to bring it back.
        _open = Kit.IconButton(Object, Glaze.Night, Symbol.CaretUpBold, 64).At(.5f, .5f, 0, 126);
        AddPadGuide();
        // Comes after the tray and the opening button exist, since it sets both: the tray on, the
        // button off.
        ShowTools(true);
    }

    /// <summary>Steps of the focus don't lead to the cells, and until one is picked no mark is on them.</summary>
    void AddPadGuide()
    {
        var guide = Plates.Add(_tools).At(.5f, 1, 0, 64, 300, 54).Object;
        InputHelpHint.Over(guide, InputEventType.RightStickUp, 0, .5f, 34);
        InputHelpHint.Over(guide, InputEventType.WestButtonPressed, 0, .5f, 82);
        Kit.Text(guide, TextStyle.Strong, Locales.GameUI.EditorTxtPickCell).Toned(SKColors.White).Beside().Fill(112, 0, 20, 0);
        // Follows the input device, so the guide shows only while that device has a sign for the
        // button; AddTo ends the subscription with the view.
        InputHelpHintManager
            .Of(World)
            .CurrentInput.Subscribe(input => guide.Active = PadSign.Of(InputEventType.WestButtonPressed, input) != null)
            .AddTo(this);
    }

    TileButton AddTool(int place, Picture art, Phrase name)
    {
        // Tools are 159 wide in steps of 167, which leaves gaps of 8: places 0 to 3 start at 20,
        // 187, 354 and 521, and the last ends at 680, 20 short of the tray's 700. A fifth wouldn't
        // fit.
        var tool = Kit.ArtButton(_tools, art, name).Place(20 + place * 167, 20, 159, 126);
        // Named by the phrase's key and not its text, so the name doesn't hang on the language;
        // the phrase must have a key.
        tool.Object.Name = name.Key!;
        return tool;
    }
}
