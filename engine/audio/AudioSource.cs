namespace Mercavia.Engine;

/// <summary>
/// Plays one clip at a time, or a stream. It counts as playing for as long as its clip lasts in real time, heard or not: muted, in the
/// background, on a machine without sound. Hidden or disabled, it falls silent.
/// </summary>
public sealed class AudioSource : Component
{
    Voice? _voice;
    double _since;

    public AudioClip? Clip { get; set; }

    /// <summary>Played in place of a clip while it is set.</summary>
    public SampleStream? Stream { get; set; }

    /// <summary>From 0 to 1, within the level of the group.</summary>
    public float Volume { get; set; } = 1;

    public bool Loop { get; set; }

    /// <summary>Half tones above the clip's own pitch. It is over the sooner.</summary>
    public float Pitch { get; set; }

    /// <summary>The mixer's group that it plays into; none plays at full level.</summary>
    public AudioGroup? Group { get; set; }

    public bool Muted { get; set; }

    public bool Playing => _voice != null && (Stream != null || Loop || Time * Pace < Clip?.Length);

    /// <summary>Seconds since it began to play.</summary>
    public float Time => (float)(World.Clock.RealTime - _since);

    internal float Pace => MathF.Pow(2, Pitch / 12);

    internal float Gain => Muted ? 0 : Volume * (Group?.Gain ?? 1);

    /// <summary>Plays from the start.</summary>
    public void Play()
    {
        Stop();
        if (!ActiveAndEnabled || (Clip == null && Stream == null))
            return;
        _since = World.Clock.RealTime;
        _voice = World.Audio.Begin(this);
    }

    public void Stop()
    {
        _voice?.Stop();
        _voice = null;
    }

    /// <summary>Sets the gain of the moment; false when the voice is no longer this source's.</summary>
    internal bool Follow(Voice voice)
    {
        if (voice != _voice)
            return false;
        voice.Gain = Gain;
        return true;
    }

    protected override void OnDisable() => Stop();
}
