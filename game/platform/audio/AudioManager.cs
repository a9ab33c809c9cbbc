/*
 * Plays effects and music through the channels of one mixer and sets their volumes. Effects go to
 * a queue for each mixer group, made at its first use, and may push the music down for a while
 * through a routine of their own. Music runs on a single source: ChangeTo fades the old track out
 * and the new one in, waits for its end and asks for the next. Init has to come before anything
 * else, because without the mixer volumes are dropped and groups are null.
 */
using System.Collections;
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <inheritdoc cref="IAudioManager"/>
public sealed class AudioManager : Entity, IAudioManager, IDisposable
{
    /// <summary>
    /// Names of parameters in the mixer. They must match it letter by letter, uneven capitals
    /// included.
    /// </summary>
    const string COMMON_KEY = "CommonVol",
        MUSIC_KEY = "musicVol",
        SFX_KEY = "sfxVol",
        UNMUTABLE_SFX_KEY = "unmutableSfxVol",
        VOICE_CHAT_KEY = "voiceChat",
        DUCK_KEY = "musicDuck";

    /// <summary>Decibels in a second by which music steps back, and comes again.</summary>
    const float Retreat = 60,
        Return = 8;

    /// <summary>The share of a sound after which it only rings out.</summary>
    const float Heard = .7f;

    /// <summary>Of the full volume, a second: tracks take ten seconds to go and ten to come.</summary>
    const float FadeSpeed = .1f;

    /// <summary>The part of the music's channel that steps back.</summary>
    const string TrackGroup = "Track";

    static readonly Decibell Silence = new(AudioGroup.Silence),
        Usual = new(-.03f);

    readonly IFactory<AudioSource> _audioSourceHolder;
    readonly ReactiveProperty<bool> _enableBackgroundSoundsPlayback;
    /// <summary>
    /// A queue keeps the mixer group it was made with, so one made before Init would stay without a
    /// group.
    /// </summary>
    readonly Dictionary<NamesMixerGroup, IAudioQueue> _audioCollection = new();
    readonly IDisposable _disposables;

    /// <summary>What is heard of a place, by name.</summary>
    readonly Dictionary<string, AudioSource> _currPlayingAmbiences = new();

    /// <summary>They have played, and wait for something else.</summary>
    readonly Queue<AudioSource> _freeAudioSources = new();

    /// <summary>For what the music steps back: by how many decibels, and until when.</summary>
    readonly List<(float Decibels, double End)> _heard = [];
    AudioMixer? _mixer;
    /// <summary>
    /// At most one runs at a time; it serves all the entries in _heard.
    /// </summary>
    Routine? _ducking;

    /// <summary>The frame in which an effect began last.</summary>
    long _lastFx = -1;
    /// <summary>
    /// Stays set once there has been music, even after the track ended, so that the next track
    /// reuses the source.
    /// </summary>
    AudioSource? _currPlayingMusic;

    /// <summary>The track that plays or is on its way in, and what brings it in.</summary>
    (AudioClip Clip, Routine Change)? _music;

    public AudioManager(IContext context, IFactory<AudioSource> audioSourceHolder)
        : base(context)
    {
        _audioSourceHolder = audioSourceHolder;
        var stored = Variables.EnableBackgroundSoundsPlayback;
        _enableBackgroundSoundsPlayback = new(stored.Value);
        // Subscribing delivers the current value at once, so the stored setting is written back
        // and logged during construction too.
        var changes = _enableBackgroundSoundsPlayback.Subscribe(on =>
        {
            stored.Value = on;
            Log.Info($"#backgroundSoundsPlayback enabled changed: {on}");
        });
        ApplicationEvents.ApplicationFocusChanged += OnFocusChanged;
        World.Selection.Answered += OnPressed;
        _disposables = Disposable.Combine(
            changes,
            Disposable.Create(() =>
            {
                ApplicationEvents.ApplicationFocusChanged -= OnFocusChanged;
                World.Selection.Answered -= OnPressed;
            })
        );
    }

    public event EventHandler? CurrentMusicEnded;

    public ReadOnlyReactiveProperty<bool> EnableBackgroundSoundsPlayback => _enableBackgroundSoundsPlayback;

    public void Init() => _mixer = ResourceManager.Load<AudioMixer>("MasterMixer");

    /// <summary>
    /// Only detaches the handlers and the subscription; sounds and routines that are running go on.
    /// </summary>
    public void Dispose() => _disposables.Dispose();

    void OnFocusChanged(object? sender, bool focused)
    {
        // When sounds may play in the background, a change of focus leaves the volume alone.
        if (!_enableBackgroundSoundsPlayback.Value)
            Mute(!focused);
    }

    void OnPressed(Selectable control)
    {
        if (control is not ClickHandler)
            PlayFxIfSilent(Sounds.Press);
    }

    public void PlayFxIfSilent(string name)
    {
        // Waits for the end of the frame, to give way to any effect that starts meanwhile. For a
        // press in frame 120, an effect begun in 119 doesn't matter, but one begun in 120 keeps
        // this one silent. It also means that two calls in one frame play only once.
        long frame = World.Clock.Frame;
        CoroutineManager.WaitForEndOfFrame(() =>
        {
            if (_lastFx < frame)
                PlayFx(name);
        });
    }

    public void PlayFx(string name, float pitch = 0) => Play(NamesMixerGroup.SoundFx, name, pitch);

    public void PlayUnmutableFx(string name) => Play(NamesMixerGroup.UnmutableFx, name);

    void Play(NamesMixerGroup group, string name, float pitch = 0)
    {
        if (Config.LogAudio)
            Log.Info($"AudioManager -> Play. Mixer Group: {group}. Audio clip: {name}".Highlight("lime", true));
        if (ResourceManager.Load<AudioClip>(name) is not { } clip)
            return;
        if (!_audioCollection.TryGetValue(group, out var queue))
            _audioCollection[group] = queue = new AudioQueue(Context, _audioSourceHolder, GetAudioMixerGroupByName(group.ToString()));
        queue.Play(clip, pitch);
        _lastFx = World.Clock.Frame;
        // Effects that nobody can hear don't disturb the music. An audible one of 2 seconds holds
        // it down for 1.4, and the rest rings out while the music returns.
        if (clip.Hush > 0 && _mixer?.Get(SFX_KEY) > AudioGroup.Silence)
            DuckMusic(clip.Hush, clip.Length * Heard);
    }

    public void DuckMusic(float decibels, float seconds)
    {
        _heard.Add((decibels, World.Clock.RealTime + seconds));
        // A running routine reads _heard in each frame and picks up the new entry by itself; a
        // second one would fight it over the same parameter.
        if (_ducking is not { Ended: false })
            _ducking = CoroutineManager.StartCoroutine(Duck());
    }

    IEnumerator Duck()
    {
        float level = 0;
        do
        {
            yield return Wait.EndOfFrame;
            _heard.RemoveAll(sound => sound.End <= World.Clock.RealTime);
            // The strongest request wins, they aren't added up: 6 and 12 decibels together give
            // 12.
            float wanted = _heard.Count > 0 ? -_heard.Max(sound => sound.Decibels) : 0,
                step = World.Clock.RealDelta;
            // Moves towards the wanted level without overshooting. 12 decibels take 0.2 seconds
            // down and 1.5 back up, and the level ends at exactly 0, which lets the loop finish.
            level += Math.Clamp(wanted - level, -Retreat * step, Return * step);
            _mixer?.Set(DUCK_KEY, level);
        } while (level < 0 || _heard.Count > 0);
    }

    public void StopPlayFx(string name) => _audioCollection.GetValueOrDefault(NamesMixerGroup.SoundFx)?.Stop(name);

    public void PlayMusic() => PlayMusic(Context.Get<IMusicProvider>()?.GetRandomAvailableCompositionName(Calendar.Season));

    public void PlayMusic(string? name)
    {
        // Also true for a track that is still fading in. Without the check for null, a missing
        // name would equal the missing track and pass for one that is playing.
        if (_music?.Clip.Name == name && name != null)
        {
            Log.Info($"Clip '{name}' is already playing");
            return;
        }
        if (ResourceManager.Load<AudioClip>(name) is not { } clip)
        {
            Log.Error("no clip");
            return;
        }
        // One that is still fading gives way: the new one goes on from its volume.
        _music?.Change.Stop();
        _music = (clip, CoroutineManager.StartCoroutine(ChangeTo(clip)));
    }

    IEnumerator ChangeTo(AudioClip clip)
    {
        var source = _currPlayingMusic;
        if (source == null)
        {
            source = _currPlayingMusic = _freeAudioSources.TryDequeue(out var free) ? free : _audioSourceHolder.Create();
            source.Group = GetAudioMixerGroupByName(TrackGroup);
        }
        else
        {
            // Starts from the present volume, so a track at 0.4 is gone in four seconds. If the
            // source has stopped, the loop is skipped and the new track starts right away.
            while (source.Playing && source.Volume > 0)
            {
                yield return Wait.EndOfFrame;
                source.Volume -= FadeSpeed * World.Clock.RealDelta;
            }
            source.Volume = 0;
        }
        source.Clip = clip;
        source.Play();
        while (source.Playing && source.Volume < 1)
        {
            yield return Wait.EndOfFrame;
            source.Volume = Math.Min(1, source.Volume + FadeSpeed * World.Clock.RealDelta);
        }
        // StopMusic ends this wait, and the fade above, just as the end of the clip does.
        yield return Wait.While(() => source.Playing);
        source.Clip = null;
        source.Volume = 0;
        // Must be cleared before the event. Otherwise PlayMusic called by a listener would stop
        // this very routine, or refuse to play the same track again.
        _music = null;
        CurrentMusicEnded?.Invoke(this, EventArgs.Empty);
        // A listener may have chosen the next one.
        if (_music == null)
            PlayMusic();
    }

    /// <summary>
    /// Only cuts the track short: ChangeTo notices that the source has stopped and goes on to the
    /// next one. ClearMusic is the way to silence.
    /// </summary>
    public void StopMusic() => _currPlayingMusic?.Stop();

    /// <summary>Ends the music. Nothing follows until somebody asks for it.</summary>
    public void ClearMusic()
    {
        // The routine has to stop before the source does, or it would take the silence for the end
        // of the track and start another.
        _music?.Change.Stop();
        _music = null;
        if (_currPlayingMusic is { } source)
            Empty(source);
    }

    /// <summary>Ends what is heard of a place.</summary>
    public void ClearAmbient()
    {
        foreach (var source in _currPlayingAmbiences.Values)
        {
            Empty(source);
            // ChangeTo may take this source for music and waits until it stops playing, which a
            // looping one wouldn't do.
            source.Loop = false;
            _freeAudioSources.Enqueue(source);
        }
        _currPlayingAmbiences.Clear();
    }

    static void Empty(AudioSource source)
    {
        source.Stop();
        (source.Clip, source.Volume) = (null, 0);
    }

    public void SetMusicCollection(IReadOnlyCollection<string> names)
    {
        Log.Info("Setting music collection: " + string.Concat(names.Select(name => name + " ")));
        // The collection has to be set first, since PlayMusic picks from it. If the pick is the
        // track that already plays, that one simply goes on.
        Context.Get<IMusicProvider>()?.SetSpecificCollection(names);
        PlayMusic();
    }

    public void ReleaseMusicCollection()
    {
        Log.Info("Releasing music collection");
        Context.Get<IMusicProvider>()?.ReleaseSpecificCollection();
        PlayMusic();
    }

    public void SetMusicVolume(float percent) => Set(MUSIC_KEY, LevelOf(percent));

    public void SetSfxVolume(float percent)
    {
        Set(SFX_KEY, LevelOf(percent));
        Set(UNMUTABLE_SFX_KEY, LevelOf(percent));
    }

    /// <summary>Half of the way sounds half as loud.</summary>
    static Decibell LevelOf(float percent)
    {
        // 50 percent is an amplitude of 0.5, about -6 decibels, and doubled about -12. From 1
        // percent down it is Silence, as the logarithm has no value at zero; anything above 100
        // counts as 100.
        float share = Math.Clamp(percent / 100, 0, 1);
        return share <= .01f ? Silence : 2 * Decibell.FromAmplitude(share);
    }

    public void SetEnableBackgroundSoundsPlayback(bool on) => _enableBackgroundSoundsPlayback.Value = on;

    public void SetVoiceChatVolume(Decibell level) => Set(VOICE_CHAT_KEY, level);

    /// <summary>
    /// Uses a parameter of its own, so the volumes of music and effects are still there when the
    /// sound comes back.
    /// </summary>
    public void Mute(bool muted) => Set(COMMON_KEY, muted ? Silence : Usual);

    void Set(string parameter, Decibell level) => _mixer?.Set(parameter, level.Value);

    public AudioGroup? GetAudioMixerGroupByName(string name) => _mixer?.Find(name);
}
