/*
 * Adds a group to the left half of a page, with two volumes, background sounds and a reset. With
 * an audio manager present, a slider stores its volume in Variables and passes it on in one step.
 * The reset goes through the controls and so through the same setters.
 */
using System.Globalization;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Options for music and sounds.</summary>
public sealed class UIOptionsAudioSettingsTabController(IContext context) : Entity(context)
{
    const float DefaultVolume = 50;

    /// <param name="window">Number of the window.</param>
    public void Initialize(SceneObject page, IUIBinder binder, int window, OptionLocks locks)
    {
        var lines = new OptionLines(UIOptionsWindow.AddGroup(page), binder, window);
        var music = AddVolume(lines, Symbol.MusicNotesFill, Locales.GameUI.OptionsTxtVolumeMusic, Variables.MusicVolume, SetMusicVolume);
        var sounds = AddVolume(lines, Symbol.SpeakerHighFill, Locales.GameUI.OptionsTxtVolumeSound, Variables.SoundVolume, SetSoundVolume);
        // Shows as on when there is no audio manager to ask.
        var background = lines.AddSwitch(
            Symbol.MonitorFill,
            Locales.GameUI.OptionsTxtBackgroundSound,
            AudioManager?.EnableBackgroundSoundsPlayback.CurrentValue ?? true,
            isOn => AudioManager?.SetEnableBackgroundSoundsPlayback(isOn)
        );
        var reset = lines.AddReset(() => (music.Value, sounds.Value, background.IsOn) = (DefaultVolume, DefaultVolume, true));
        // Only the reset closes during a match; the sliders and the switch stay open.
        locks.Add(reset, () => !locks.IsPlaying);
    }

    /// <summary>
    /// Both volumes run from 0 to 100, so the default of 50 is the middle. The number is shown
    /// whole, 49.6 as 50.
    /// </summary>
    static Slider AddVolume(OptionLines lines, Picture icon, Phrase name, float value, Action<float> set) =>
        lines.AddSlider(icon, name, (0, 100), value, set, static now => now.ToString("0", CultureInfo.InvariantCulture));

    void SetMusicVolume(float value) => AudioManager?.SetMusicVolume(Variables.MusicVolume = value);

    void SetSoundVolume(float value) => AudioManager?.SetSfxVolume(Variables.SoundVolume = value);
}
