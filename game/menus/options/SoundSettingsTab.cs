/*
 * Lets the player set both volumes and background sounds, and reset them together. Build makes the
 * controls and fills the fields, so it has to come before Initialize, which binds them to
 * Variables and the audio manager.
 */
using System.Globalization;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>How loud music and sounds are.</summary>
public sealed class SoundSettingsTab : Component
{
    const float DefaultVolume = 50;

    Slider _music = null!,
        _sounds = null!;
    Text _musicValue = null!,
        _soundsValue = null!;
    Toggle _background = null!;
    TileButton _reset = null!;

    public void Initialize(Variables variables, IAudioManager? audio, bool isMatchInProgress)
    {
        // Both sliders are bound before they get their stored values, so that these can reach the
        // numbers beside them. Without an audio manager the volume is still stored.
        _music.ClearBind(value =>
        {
            variables.MusicVolume = value;
            audio?.SetMusicVolume(value);
            _musicValue.SetText(value.ToString("0", CultureInfo.InvariantCulture));
        });
        _sounds.ClearBind(value =>
        {
            variables.SoundVolume = value;
            audio?.SetSfxVolume(value);
            _soundsValue.SetText(value.ToString("0", CultureInfo.InvariantCulture));
        });
        (_music.Value, _sounds.Value) = (variables.MusicVolume, variables.SoundVolume);
        // Shows as on when there is no audio manager. The value is set before the new binding, so
        // showing it doesn't send it back.
        _background.IsOn = audio?.EnableBackgroundSoundsPlayback.CurrentValue ?? true;
        _background.ClearBind(isOn => audio?.SetEnableBackgroundSoundsPlayback(isOn));
        // Only the controls are set here; their bindings store and apply the values.
        _reset.ClearBind(() => (_music.Value, _sounds.Value, _background.IsOn) = (DefaultVolume, DefaultVolume, true));
        // Decided once, from the argument: a match that begins later doesn't close the button.
        _reset.Interactable = !isMatchInProgress;
    }

    internal static SoundSettingsTab Build(SceneObject page)
    {
        var tab = page.Add<SoundSettingsTab>();
        (tab._music, tab._musicValue) = Volume(page, "options_txt_volume_music");
        (tab._sounds, tab._soundsValue) = Volume(page, "options_txt_volume_sound");
        tab._background = UIOptionsWindow.Switch(page, default, "options_txt_background_sound");
        tab._reset = Kit.Button(page, Glaze.Shell, Locales.GameUI.OptionsTxtResetToGeneralValueButton);
        return tab;
    }

    /// <summary>
    /// The text starts empty, and the slider's binding writes whole numbers into it, 49.6 as 50.
    /// </summary>
    static (Slider, Text) Volume(SceneObject page, LocaleKey name)
    {
        var control = UIOptionsWindow.Line(page, default, name).Control;
        var slider = Kit.Slider(control, 0, 100);
        return (slider, Kit.Text(control, TextStyle.Strong).Aligned(Alignment.Right).Sized(60, 40));
    }
}
