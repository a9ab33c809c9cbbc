using Mercavia.Engine;

namespace Mercavia;

/// <summary>The way back and the way out, and the players as they stand now.</summary>
public sealed partial class UIGamePause : UIWindowCommonView
{
    TileButton _back = null!,
        _options = null!,
        _mapSettings = null!,
        _exit = null!;

    /// <summary>Lie over those of the match, which the veil darkens.</summary>
    public IReadOnlyList<PlayerView> Panels { get; private set; } = [];

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _back.BindSource(binder, EventSource.WndGamePauseBackBtn, id);
        _options.BindSource(binder, EventSource.WndGamePauseOptionsBtn, id);
        _mapSettings.BindSource(binder, EventSource.WndGamePauseMapSettings, id);
        _exit.BindSource(binder, EventSource.WndGamePauseExitBtn, id);
    }

    public void ShowOptionsButton(bool isShown) => _options.Object.Active = isShown;

    public void ShowMapSettingsButton(bool isShown) => _mapSettings.Object.Active = isShown;
}
