using Mercavia.Engine;

namespace Mercavia;

/// <summary>The player's settings on this machine. Each takes effect at once.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndOptions)]
public sealed class UIOptionsWindowController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    Toggle _fullscreen = null!;

    /// <param name="args">Whether it opens over a match.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        var view = CreateView<UIOptionsWindow>(binder, WindowNames.UIOptionsWindow, GUILayer.ModalDialog, WindowId);
        OptionLines Page(Phrase name) => new(view.AddPage(name), binder, WindowId);
        AddGeneral(Page(Locales.GameUI.OptionsTxtGeneralTab));
        AddPicture(Page(Locales.GameUI.OptionsTxtVideo));
        new UIOptionsAudioSettingsTabController(Context).Initialize(
            view.AddSheet(Locales.GameUI.OptionsTxtSoundTab),
            binder,
            WindowId,
            isMatchInProgress: args is [true, ..]
        );
        if (VoiceChatService is { IsAvailable: true } voice)
            new UIOptionsVoiceChatSettingsController(Context, voice, Rebind).Initialize(
                view.AddSheet(Locales.GameUI.OptionsTxtVoiceChatHeader),
                binder,
                WindowId,
                isMatchInProgress: args is [true, ..]
            );
        Variables.FullscreenOptionsChanged += OnFullscreenChanged;
    }

    void AddGeneral(OptionLines page)
    {
        page.AddSwitch(
            Symbol.WifiHighBold,
            Locales.GameUI.OptionsTxtPingHeader,
            Variables.DoShowPing,
            isOn => Variables.DoShowPing = isOn,
            Locales.GameUI.OptionsTxtPingDescription,
            source: EventSource.WndOptioonsPing
        );
        page.AddSwitch(
            Symbol.UserFill,
            Locales.GameUI.OptionsTxtAvatarsHeader,
            Variables.DoHideAvatars,
            isOn => Variables.DoHideAvatars = isOn,
            Locales.GameUI.OptionsTxtAvatarsDescription,
            source: EventSource.WndOptionsDisableAvatars
        );
        page.AddSwitch(
            Symbol.SmileyFill,
            Locales.GameUI.OptionsTxtEmojisHeader,
            Variables.DoMuteEmojis,
            isOn => Variables.DoMuteEmojis = isOn,
            Locales.GameUI.OptionsTxtEmojisDescription,
            source: EventSource.WndOptionsMuteEmojis
        );
        page.AddSwitch(
            Symbol.MagnifyingGlassBold,
            Locales.GameUI.OptionsTxtZoomHeader,
            Variables.DoDisableZoom,
            isOn => Variables.DoDisableZoom = isOn,
            source: EventSource.WndOptionsDisableZoom
        );
    }

    void AddPicture(OptionLines page)
    {
        _fullscreen = page.AddSwitch(
            Symbol.MonitorFill,
            Locales.GameUI.OptionsTxtFullscreen,
            Variables.IsFullscreen,
            isOn => Variables.IsFullscreen = isOn,
            source: EventSource.WndOptionsFullscreen
        );
        page.AddChoice(
            Symbol.LightningFill,
            Locales.GameUI.OptionsTxtFPSSettings,
            Variables.TargetFrameRate,
            rate => Variables.TargetFrameRate = rate,
            [.. Enum.GetValues<FrameRate>().Select(rate => (rate, (Phrase)$"{(int)rate}"))],
            source: EventSource.WndOptionsFps
        );
        page.AddChoice(
            Symbol.SlidersHorizontalFill,
            Locales.GameUI.OptionsTxtVsyncHeader,
            Variables.VSyncCount,
            count => Variables.VSyncCount = count,
            [
                ((VSyncCount)0, Locales.GameUI.OptionsTxtVsyncOff),
                ((VSyncCount)1, Locales.GameUI.OptionsTxtVsyncOn),
                ((VSyncCount)2, Locales.GameUI.OptionsTxtVsyncEveryOther),
            ],
            source: EventSource.WndOptionsVSync
        );
    }

    void Rebind(IKeyController key) => key.Rebind(Context.Get<IKeysController>()!.SaveBindings, null);

    void OnFullscreenChanged(object? sender, bool isOn) => _fullscreen.SetSilently(isOn);

    protected override void OnClose() => Variables.FullscreenOptionsChanged -= OnFullscreenChanged;
}
