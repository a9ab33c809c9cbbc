using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>Everything that is heard: short effects and one track of music at a time, by the names of their recipes, and how loud.</summary>
public interface IAudioManager
{
    /// <summary>A track has played to its end; the next one follows by itself.</summary>
    event EventHandler? CurrentMusicEnded;

    /// <summary>Whether the game is heard while the player looks at something else.</summary>
    ReadOnlyReactiveProperty<bool> EnableBackgroundSoundsPlayback { get; }

    /// <summary>Loads the mixer; before it nothing has a level.</summary>
    void Init();

    /// <param name="pitch">Half tones above the sound's own.</param>
    void PlayFx(string name, float pitch = 0);

    /// <summary>Plays an effect at the end of the frame, if nothing else has begun in it: what a press leads to says enough.</summary>
    void PlayFxIfSilent(string name);

    /// <summary>
    /// Lets the music step back for something that should be heard. Sounds whose recipes say "hush" do so by themselves.
    /// </summary>
    void DuckMusic(float decibels, float seconds);

    /// <summary>Plays what must be heard beside silenced effects.</summary>
    void PlayUnmutableFx(string name);

    /// <summary>Silences every sound of that name that <see cref="PlayFx"/> began.</summary>
    void StopPlayFx(string name);

    /// <summary>Goes over to a track of the season.</summary>
    void PlayMusic();

    void PlayMusic(string? name);

    void StopMusic();

    /// <summary>Until it is released, only these tracks play.</summary>
    void SetMusicCollection(IReadOnlyCollection<string> names);

    void ReleaseMusicCollection();

    /// <param name="percent">0 to 100, as the options show it.</param>
    void SetMusicVolume(float percent);

    /// <param name="percent">0 to 100, as the options show it.</param>
    void SetSfxVolume(float percent);

    void SetEnableBackgroundSoundsPlayback(bool on);

    void SetVoiceChatVolume(Decibell level);

    void Mute(bool muted);

    /// <summary>A channel of the mixer, for sources of one's own; null when there is none of that name.</summary>
    AudioGroup? GetAudioMixerGroupByName(string name);
}
