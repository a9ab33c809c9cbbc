using System.Globalization;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The page of options for music and sounds.</summary>
public sealed class UIOptionsAudioSettingsTabController(IContext context) : Entity(context)
{
    const float DefaultVolume = 50;

    /// <summary>Fills a page of the options.</summary>
    /// <param name="window">Number of the window.</param>
    public void Initialize(SceneObject page, IUIBinder binder, int window, OptionLocks locks)
    {
        OptionStage.AddTo(page, 364, Emoji.Saxophone);
        var column = page.AddRect("Lines");
        column.Rect.Place(0, 0, 612, 600);
        var lines = new OptionLines(column, binder, window);
        var music = AddVolume(lines, Locales.GameUI.OptionsTxtVolumeMusic, Variables.MusicVolume, SetMusicVolume);
        var sounds = AddVolume(lines, Locales.GameUI.OptionsTxtVolumeSound, Variables.SoundVolume, SetSoundVolume);
        var background = lines.AddSwitch(
            Symbol.MonitorFill,
            Locales.GameUI.OptionsTxtBackgroundSound,
            AudioManager?.EnableBackgroundSoundsPlayback.CurrentValue ?? true,
            isOn => AudioManager?.SetEnableBackgroundSoundsPlayback(isOn)
        );
        var reset = lines.AddReset(() => (music.Value, sounds.Value, background.IsOn) = (DefaultVolume, DefaultVolume, true));
        locks.Add(reset, () => !locks.IsPlaying);
    }

    static Slider AddVolume(OptionLines lines, Phrase name, float value, Action<float> set) =>
        lines.AddSlider(Symbol.SpeakerHighFill, name, (0, 100), value, set, static now => now.ToString("0", CultureInfo.InvariantCulture));

    void SetMusicVolume(float value) => AudioManager?.SetMusicVolume(Variables.MusicVolume = value);

    void SetSoundVolume(float value) => AudioManager?.SetSfxVolume(Variables.SoundVolume = value);
}
