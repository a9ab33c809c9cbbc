namespace Mercavia.Engine;

/// <summary>
/// A sound: its length is known at once, its samples when somebody has asked for them and they have been worked out in the background.
/// </summary>
public sealed class AudioClip
{
    readonly Func<Wave>? _render;
    readonly Lock _lock = new();
    volatile Wave? _wave;

    internal AudioClip(string name, float length, Func<Wave> render)
    {
        Name = name;
        Length = length;
        _render = render;
    }

    /// <summary>A clip of samples from -1 to 1, those of several channels in turn.</summary>
    public AudioClip(string name, ReadOnlySpan<float> samples, int rate, int channels = 1)
    {
        Name = name;
        _wave = Wave.From(samples, rate, channels);
        Length = _wave.Length;
    }

    /// <summary>The last part of the path that it is loaded by.</summary>
    public string Name { get; }

    /// <summary>In seconds.</summary>
    public float Length { get; }

    /// <summary>The samples if they are there already.</summary>
    internal Wave? Ready => _wave;

    /// <summary>Works the samples out now, unless they are there. Takes its time; <see cref="Audio.Prepare"/> does it in the background.</summary>
    public void Render()
    {
        lock (_lock)
            _wave ??= _render!();
    }
}
