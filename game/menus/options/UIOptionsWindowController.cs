using Mercavia.Engine;

namespace Mercavia;

/// <summary>The player's settings on this machine. Each takes effect at once.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndOptions)]
public sealed class UIOptionsWindowController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    UIOptionsWindow _view = null!;

    /// <param name="args">Whether it opens over a match.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        bool isMatchInProgress = args is [true, ..];
        _view = CreateView<UIOptionsWindow>(binder, WindowNames.UIOptionsWindow, GUILayer.ModalDialog, WindowId);
        _view.DoShowPing = Variables.DoShowPing;
        _view.DoHideAvatars = Variables.DoHideAvatars;
        _view.DoMuteEmojis = Variables.DoMuteEmojis;
        _view.DoDisableZoom = Variables.DoDisableZoom;
        _view.IsFullscreen = Variables.IsFullscreen;
        _view.FrameRate = Variables.TargetFrameRate;
        _view.VSyncCount = Variables.VSyncCount;
        Variables.FullscreenOptionsChanged += OnFullscreenChanged;
        _view.Sound.Initialize(Variables, AudioManager, isMatchInProgress);
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndOptioonsPing, () => Variables.DoShowPing = _view.DoShowPing, WindowId);
        binder.BindAction(EventSource.WndOptionsDisableAvatars, () => Variables.DoHideAvatars = _view.DoHideAvatars, WindowId);
        binder.BindAction(EventSource.WndOptionsMuteEmojis, () => Variables.DoMuteEmojis = _view.DoMuteEmojis, WindowId);
        binder.BindAction(EventSource.WndOptionsDisableZoom, () => Variables.DoDisableZoom = _view.DoDisableZoom, WindowId);
        binder.BindAction(EventSource.WndOptionsFullscreen, () => Variables.IsFullscreen = _view.IsFullscreen, WindowId);
        foreach (var rate in Enum.GetValues<FrameRate>())
            binder.BindAction(EventSource.WndOptionsFps, () => Variables.TargetFrameRate = _view.FrameRate = rate, (int)rate);
        foreach (var count in Enum.GetValues<VSyncCount>())
            binder.BindAction(EventSource.WndOptionsVSync, () => Variables.VSyncCount = _view.VSyncCount = count, (int)count);
    }

    void OnFullscreenChanged(object? sender, bool isOn) => _view.IsFullscreen = isOn;

    protected override void OnClose() => Variables.FullscreenOptionsChanged -= OnFullscreenChanged;
}
