namespace Mercavia.Engine;

/// <summary>
/// Samples that arrive while they are played, such as a voice. One thread writes and another plays, neither waits for the other: what
/// comes too late leaves a pause, what comes too fast is dropped.
/// </summary>
public sealed class SampleStream
{
    /// <summary>Seconds that are gathered before a silent stream is heard, so that uneven arrival doesn't break it up.</summary>
    const float Lead = .06f;

    readonly float[] _ring;
    long _written,
        _read;
    bool _flowing;

    /// <param name="rate">Samples in a second, one channel.</param>
    public SampleStream(int rate)
    {
        Rate = rate;
        _ring = new float[rate];
    }

    public int Rate { get; }

    /// <summary>Seconds that wait to be played.</summary>
    public float Waiting => (Volatile.Read(ref _written) - Volatile.Read(ref _read)) / (float)Rate;

    public void Write(ReadOnlySpan<float> samples)
    {
        long written = _written;
        int room = (int)(_ring.Length - (written - Volatile.Read(ref _read)));
        foreach (float sample in samples[..Math.Min(room, samples.Length)])
            _ring[written++ % _ring.Length] = sample;
        Volatile.Write(ref _written, written);
    }

    internal float Next()
    {
        long read = _read;
        long waiting = Volatile.Read(ref _written) - read;
        _flowing = waiting > 0 && (_flowing || waiting >= Lead * Rate);
        if (!_flowing)
            return 0;
        float sample = _ring[read % _ring.Length];
        Volatile.Write(ref _read, read + 1);
        return sample;
    }
}
