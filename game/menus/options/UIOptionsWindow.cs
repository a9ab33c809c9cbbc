using Mercavia.Engine;

namespace Mercavia;

/// <summary>Pages of settings, each in a line with its control.</summary>
public sealed partial class UIOptionsWindow : UIWindowCommonView
{
    readonly Dictionary<FrameRate, TileButton> _frameRates = [];
    readonly Dictionary<VSyncCount, TileButton> _vSync = [];
    Toggle _ping = null!,
        _hideAvatars = null!,
        _muteEmojis = null!,
        _disableZoom = null!,
        _fullscreen = null!;

    public SoundSettingsTab Sound { get; private set; } = null!;

    public bool DoShowPing
    {
        get => _ping.IsOn;
        set => _ping.SetSilently(value);
    }

    public bool DoHideAvatars
    {
        get => _hideAvatars.IsOn;
        set => _hideAvatars.SetSilently(value);
    }

    public bool DoMuteEmojis
    {
        get => _muteEmojis.IsOn;
        set => _muteEmojis.SetSilently(value);
    }

    public bool DoDisableZoom
    {
        get => _disableZoom.IsOn;
        set => _disableZoom.SetSilently(value);
    }

    public bool IsFullscreen
    {
        get => _fullscreen.IsOn;
        set => _fullscreen.SetSilently(value);
    }

    public FrameRate FrameRate
    {
        set
        {
            foreach (var (rate, button) in _frameRates)
                button.Chosen = rate == value;
        }
    }

    public VSyncCount VSyncCount
    {
        set
        {
            foreach (var (count, button) in _vSync)
                button.Chosen = count == value;
        }
    }

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _ping.BindSource(binder, EventSource.WndOptioonsPing, id);
        _hideAvatars.BindSource(binder, EventSource.WndOptionsDisableAvatars, id);
        _muteEmojis.BindSource(binder, EventSource.WndOptionsMuteEmojis, id);
        _disableZoom.BindSource(binder, EventSource.WndOptionsDisableZoom, id);
        _fullscreen.BindSource(binder, EventSource.WndOptionsFullscreen, id);
        foreach (var (rate, button) in _frameRates)
            button.BindSource(binder, EventSource.WndOptionsFps, (int)rate);
        foreach (var (count, button) in _vSync)
            button.BindSource(binder, EventSource.WndOptionsVSync, (int)count);
    }
}
