/*
 * Adds a group to the left half of a page, with fullscreen, frame rate and vertical sync, each of
 * which writes its choice straight to Variables. Fullscreen also listens to Variables, so that the
 * switch follows changes made elsewhere for as long as it exists.
 */
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>Options for the window and its frames.</summary>
sealed class OptionsPicturePage(IContext context) : Entity(context)
{
    public void Initialize(SceneObject page, IUIBinder binder, int window)
    {
        var lines = new OptionLines(UIOptionsWindow.AddGroup(page), binder, window);
        // A window of a size that somebody asked for stays as it is.
        bool isFixed = Context.Get<Launch>() is { KeepsWindow: true };
        // A window that keeps its size shows this as off and closed, whatever Variables holds.
        var fullscreen = lines.AddSwitch(
            Symbol.MonitorFill,
            Locales.GameUI.OptionsTxtFullscreen,
            !isFixed && Variables.IsFullscreen,
            isOn => Variables.IsFullscreen = isOn,
            source: EventSource.WndOptionsFullscreen
        );
        fullscreen.Interactable = !isFixed;
        // The system can change it too.
        void Follow(object? sender, bool isOn) => fullscreen.SetSilently(isOn);
        Variables.FullscreenOptionsChanged += Follow;
        // Variables would otherwise go on calling a switch that is gone.
        Disposable.Create(() => Variables.FullscreenOptionsChanged -= Follow).AddTo(fullscreen);
        lines.AddChoice(
            Symbol.LightningFill,
            Locales.GameUI.OptionsTxtFPSSettings,
            Variables.TargetFrameRate,
            rate => Variables.TargetFrameRate = rate,
            [.. Enum.GetValues<FrameRate>().Select(rate => (rate, (Phrase)$"{(int)rate}"))],
            source: EventSource.WndOptionsFps
        );
        // The texts must stand in the order of the VSyncCount values, because the position in the
        // list is cast to one and back. They are looked up at each call, in the language of that
        // moment.
        static string[] Syncs() =>
            [
                Localization.GetTranslation("options_txt_vsync_off"),
                Localization.GetTranslation("options_txt_vsync_on"),
                Localization.GetTranslation("options_txt_vsync_every_other"),
            ];
        var sync = lines.AddList(
            Symbol.SlidersHorizontalFill,
            Locales.GameUI.OptionsTxtVsyncHeader,
            Syncs(),
            (int)Variables.VSyncCount,
            count => Variables.VSyncCount = (VSyncCount)count,
            source: EventSource.WndOptionsVSync
        );
        // The list holds finished strings, not phrases, so they have to be fetched again when the
        // language changes.
        OptionLines.RefillInOtherLanguages(sync, () => sync.SetOptions(Syncs()));
    }
}
