/*
 * Computes a sine wave in place of recorded sound, at a pace set by Now, which the caller moves on
 * by hand. Open hands out a reader that starts at the present moment, and Read yields no more
 * samples than the time since then allows.
 */
using Mercavia.Engine;

namespace Mercavia.Tests;

/// <summary>Microphones into which somebody hums one tone.</summary>
public sealed class ToneMicrophones(int frequency) : IMicrophones
{
    public int Frequency => frequency;

    public IReadOnlyList<string> Names { get; set; } = ["Headset", "Camera"];

    public float Loudness { get; set; } = .3f;

    /// <summary>The system keeps them back.</summary>
    public bool AreRefused { get; set; }

    /// <summary>Seconds that have passed.</summary>
    public double Now { get; set; }

    public string? Opened { get; private set; }

    public IMicrophone? Open(string? name, int rate, int channels = 1)
    {
        if (AreRefused || !Names.Contains(name))
            return null;
        Opened = name;
        return new Microphone(this, rate);
    }

    sealed class Microphone(ToneMicrophones owner, int rate) : IMicrophone
    {
        /// <summary>
        /// Counted from time 0: opened at .5 seconds with a rate of 16,000, it starts at sample
        /// 8,000.
        /// </summary>
        long _read = (long)(owner.Now * rate);

        public int Read(Span<float> samples)
        {
            // Gives 0 until Now has moved on. What doesn't fit into the span waits for the next
            // call, and the running count keeps the wave unbroken between calls.
            int count = (int)Math.Min(samples.Length, (long)(owner.Now * rate) - _read);
            for (int i = 0; i < count; i++)
                samples[i] = owner.Loudness * MathF.Sin((float)(2 * Math.PI * owner.Frequency * _read++ / rate));
            return count;
        }

        public void Dispose() => owner.Opened = null;
    }
}
