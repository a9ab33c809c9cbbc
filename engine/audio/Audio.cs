namespace Mercavia.Engine;

/// <summary>
/// The sound of a world. Sources play on their own; <see cref="Open"/> lets them be heard. The device's thread mixes from what the
/// world's thread has published and never waits for it, nor the other way round.
/// </summary>
public sealed class Audio : IDisposable
{
    /// <summary>Frames in a second that <see cref="Mix"/> gives.</summary>
    public const int Rate = 48000;

    /// <summary>Seconds that a voice without a source may take to fade, or to be played out by a device that is behind.</summary>
    const double Grace = 1;

    readonly World _world;
    readonly List<(Voice Voice, AudioSource Source, double Left)> _playing = new();
    readonly Studio _studio;
    volatile Voice[] _voices = [];
    IDisposable? _speaker;

    internal Audio(World world)
    {
        _world = world;
        _studio = new Studio(world);
        world.Assets.AddLoader([".sound"], file => SoundRecipe.Load(file, world.Options.DataFolder, world.Log));
    }

    /// <summary>Whether sound reaches a device.</summary>
    public bool Heard => _speaker != null;

    /// <summary>A device came or went.</summary>
    public event Action? DevicesChanged;

    /// <summary>The machine's microphones.</summary>
    public IMicrophones Microphones { get; set; } = new SdlMicrophones();

    /// <summary>
    /// Plays on the machine's usual device from now on, and works out all sounds of a content folder in the background, the short ones
    /// first: a click can't wait, music can. Where there is no device, everything goes on in silence.
    /// </summary>
    public void Open(string sounds)
    {
        _speaker ??= SdlSpeaker.Open(this, _world.Log);
        if (Heard)
            foreach (var clip in _world.Assets.LoadAll<AudioClip>(sounds).OrderBy(clip => clip.Length))
                Prepare(clip);
    }

    /// <summary>Adds up everything that plays, left and right in turn, within -1 and 1. For the one thread that feeds the speaker.</summary>
    public void Mix(Span<float> frames)
    {
        frames.Clear();
        foreach (var voice in _voices)
            voice.Mix(frames, Rate);
        foreach (ref float sample in frames)
            sample = Soft(sample);
    }

    /// <summary>Works out a clip's samples in the background, before it is played.</summary>
    public void Prepare(AudioClip clip) => _studio.Add(clip);

    /// <summary>Whoever hears of the machine's devices says that there are others now.</summary>
    public void ChangeDevices() => DevicesChanged.Raise(_world);

    internal Voice Begin(AudioSource source)
    {
        if (Heard && source.Clip is { } clip)
            Prepare(clip);
        var voice = new Voice(source.Clip, source.Clip?.TakeForm() ?? 0, source.Stream, source.Loop, source.Gain, source.Pace);
        _playing.Add((voice, source, Grace));
        Publish();
        return voice;
    }

    internal void Update()
    {
        int before = _playing.Count;
        for (int i = _playing.Count - 1; i >= 0; i--)
        {
            var (voice, source, left) = _playing[i];
            if (source.Follow(voice) && source.Playing)
                continue;
            // Heard to its end where somebody listens, forgotten where nobody does.
            left -= _world.Clock.RealDelta;
            if (voice.Done || left <= 0)
                _playing.RemoveAt(i);
            else
                _playing[i] = (voice, source, left);
        }
        if (_playing.Count != before)
            Publish();
    }

    public void Dispose()
    {
        _speaker?.Dispose();
        _speaker = null;
    }

    void Publish() => _voices = _playing.Select(playing => playing.Voice).ToArray();

    /// <summary>Many sounds at once bend softly at the top instead of being cut off.</summary>
    static float Soft(float sample)
    {
        const float Knee = .75f;
        float size = Math.Abs(sample);
        return size <= Knee ? sample : MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh((size - Knee) / (1 - Knee)), sample);
    }
}
