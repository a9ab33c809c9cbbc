namespace Mercavia;

/// <summary>
/// A generator with a state of its own. Give every stream of draws that clients share one of its own, or a draw that only one of them
/// makes will part them. Its arithmetic is spelt out here so that no runtime can change it.
/// </summary>
public sealed class Randomizer : IRandomizer
{
    ulong _state;

    /// <summary>Seeded from the clock.</summary>
    public Randomizer()
        : this((int)DateTime.UtcNow.Ticks) { }

    public Randomizer(int seed) => SetSeed(seed);

    public void SetSeed(int seed) => _state = (uint)seed;

    // 24 bits are all that a float holds.
    public float GetValue() => (Next() >> 40) / (float)((1 << 24) - 1);

    public float GetValue(float min, float max) => Math.Clamp(min + (max - min) * GetValue(), Math.Min(min, max), Math.Max(min, max));

    public int GetValue(int min, int max)
    {
        if (min >= max)
            return min;
        ulong range = (ulong)((long)max - min);
        return (int)(min + (long)Math.BigMul(Next(), range, out _));
    }

    // SplitMix64.
    ulong Next()
    {
        ulong z = _state += 0x9E3779B97F4A7C15;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
        return z ^ (z >> 31);
    }
}
