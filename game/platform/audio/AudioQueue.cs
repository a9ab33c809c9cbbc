using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Plays clips side by side into one channel of the mixer.</summary>
public interface IAudioQueue
{
    /// <param name="pitch">Half tones above the clip's own.</param>
    void Play(AudioClip clip, float pitch = 0);

    /// <summary>Silences every playing clip of that name.</summary>
    void Stop(string name);
}

/// <summary>
/// Has as many sources as ever played at once, and uses them again and again. However many of the same begin together, they are at most twice
/// as loud as one.
/// </summary>
public sealed class AudioQueue(IContext context, IFactory<AudioSource> audioSourceHolder, AudioGroup? audioMixerGroup)
    : Entity(context),
        IAudioQueue
{
    /// <summary>Seconds within which sounds are heard as one.</summary>
    const float Together = .08f;

    readonly Queue<AudioSource> _availableList = new();
    readonly List<AudioSource> _usedList = new();

    public void Play(AudioClip clip, float pitch)
    {
        if (!_availableList.TryDequeue(out var source))
        {
            source = audioSourceHolder.Create();
            source.Group = audioMixerGroup;
        }
        int others = _usedList.Count(other => other.Clip == clip && other.Time < Together);
        (source.Clip, source.Pitch, source.Volume) = (clip, pitch, MathF.Pow(.5f, others));
        _usedList.Add(source);
        CoroutineManager.StartCoroutine(PlayOut(source));
    }

    IEnumerator PlayOut(AudioSource source)
    {
        source.Play();
        yield return Wait.While(() => source.Playing);
        _usedList.Remove(source);
        _availableList.Enqueue(source);
    }

    public void Stop(string name)
    {
        foreach (var source in _usedList)
            if (source.Clip?.Name == name)
                source.Stop();
    }
}
