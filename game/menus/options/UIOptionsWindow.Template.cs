using Mercavia.Engine;

namespace Mercavia;

partial class UIOptionsWindow
{
    [Template(WindowNames.UIOptionsWindow)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIOptionsWindow>();
        var body = view.Frame(Localization.GetRxLocale("options_txt_header"), 900, 620).Body;
        var tabs = Kit.Tabs(body).Place(0, 0, 836, 68);
        List<SceneObject> pages = [];

        SceneObject Page(LocaleKey name)
        {
            tabs.Add("").Translate(name);
            var page = Kit.Hollow(body).Fill(0, 84).Object;
            page.Active = pages.Count == 0;
            pages.Add(page);
            return Kit.Scroll(page, 0).Fill(Space.Small, Space.Tight, Space.Small, Space.Tight).Content!.Object;
        }

        var general = Page("options_txt_general_tab");
        view._ping = Switch(general, Symbol.WifiHighBold, "options_txt_ping_header", "options_txt_ping_description");
        view._hideAvatars = Switch(general, Symbol.UserFill, "options_txt_avatars_header", "options_txt_avatars_description");
        view._muteEmojis = Switch(general, Symbol.SmileyFill, "options_txt_emojis_header", "options_txt_emojis_description");
        view._disableZoom = Switch(general, Symbol.MagnifyingGlassBold, "options_txt_zoom_header");

        var picture = Page("options_txt_video");
        view._fullscreen = Switch(picture, default, "options_txt_fullscreen");
        var rates = Line(picture, default, "options_txt_FPS_settings").Control;
        foreach (var rate in Enum.GetValues<FrameRate>())
            view._frameRates[rate] = Kit.Button(rates, Glaze.Shell, $"{(int)rate}").Sized(100, 60);
        var waits = Line(picture, default, "options_txt_vsync_header").Control;
        foreach (var (count, name) in new[] { "options_txt_vsync_off", "options_txt_vsync_on", "options_txt_vsync_every_other" }.Index())
            view._vSync[(VSyncCount)count] = Kit.Button(waits, Glaze.Shell, "")
                .Sized(count == 2 ? 220 : 100, 60)
                .Translate((LocaleKey)name)!;

        view.Sound = SoundSettingsTab.Build(Page("options_txt_sound_tab"));
        tabs.Changed.Keep(chosen =>
        {
            foreach (var (i, page) in pages.Index())
                page.Active = i == chosen;
        });
    }

    internal static Setting Line(SceneObject page, Picture icon, LocaleKey name, LocaleKey line = default)
    {
        var setting = Kit.Setting(page, "", line.IsEmpty ? "" : " ", icon);
        setting.Control.Get<RowLayout>()!.Spacing = Space.Tight;
        setting.Title.Translate(name);
        if (!line.IsEmpty)
            setting.Line.Translate(line);
        return setting;
    }

    internal static Toggle Switch(SceneObject page, Picture icon, LocaleKey name, LocaleKey line = default) =>
        Kit.Toggle(Line(page, icon, name, line).Control);
}
