/*
 * Lays out the pause window: four buttons in a column, and the players' panels on the root,
 * outside that column. Build fills the fields which the rest of the class binds and hides.
 */
using Mercavia.Engine;

namespace Mercavia;

partial class UIGamePause
{
    [Template(WindowNames.UIGamePause)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIGamePause>();
        var window = view.Frame(Localization.GetRxLocale("ingamemenu_txt_header"), 520, 0);
        window.Rect.Height = 570;
        var column = window.Body.Add<ColumnLayout>();
        (column.Alignment, column.Spacing, column.StretchesWidth) = (Alignment.Center, Space.Normal, true);
        // Width 0 is enough because the column stretches its children; the empty caption is filled
        // by Translate.
        TileButton Add(Glaze glaze, Picture icon, LocaleKey name) => Kit.Button(window.Body, glaze, "", icon).Sized(0, 88).Translate(name);
        view._back = Add(Glaze.Sun, Symbol.PlayFill, "ingamemenu_btn_continue");
        view._options = Add(Glaze.Shell, Symbol.GearSixFill, "ingamemenu_btn_options");
        view._mapSettings = Add(Glaze.Shell, Symbol.SlidersHorizontalFill, "quick_settings_txt_game_pause_btn");
        view._exit = Add(Glaze.Coral, Symbol.SignOutBold, "ingamemenu_btn_exit");
        view.Panels = PlayerView.BuildAll(root);
    }
}
