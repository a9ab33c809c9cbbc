namespace Mercavia;

/// <summary>
/// Knuth's subtractive generator: one seed gives the same draws on every client and in every replay, so nothing here may ever change.
/// It can be copied, and asked for draws to come.
/// </summary>
public sealed class DeterminatedRandom
{
    const int MBIG = int.MaxValue;
    const int MSEED = 161803398;

    readonly int[] _seedArray = new int[56];
    int _next;
    int _nextOther = 21;

    public DeterminatedRandom(int seed)
    {
        Seed = seed;
        unchecked
        {
            int last = MSEED - (seed == int.MinValue ? int.MaxValue : Math.Abs(seed));
            _seedArray[55] = last;
            int value = 1;
            for (int i = 1; i < 55; i++)
            {
                int place = 21 * i % 55;
                _seedArray[place] = value;
                value = last - value;
                if (value < 0)
                    value += MBIG;
                last = _seedArray[place];
            }
            for (int round = 0; round < 4; round++)
            for (int i = 1; i < 56; i++)
            {
                _seedArray[i] -= _seedArray[1 + (i + 30) % 55];
                if (_seedArray[i] < 0)
                    _seedArray[i] += MBIG;
            }
        }
    }

    DeterminatedRandom(DeterminatedRandom other)
    {
        Seed = other.Seed;
        other._seedArray.CopyTo(_seedArray, 0);
        _next = other._next;
        _nextOther = other._nextOther;
    }

    public int Seed { get; }

    public DeterminatedRandom Clone() => new(this);

    /// <summary>A number from <paramref name="minValue"/> up to, without, <paramref name="maxValue"/>.</summary>
    public int Next(int minValue, int maxValue)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(minValue, maxValue);
        long range = (long)maxValue - minValue;
        return range <= int.MaxValue ? minValue + (int)(Sample() * range) : (int)(minValue + (long)(GetSampleForLargeRange() * range));
    }

    /// <summary>What <see cref="Next"/> will give after so many more draws of this range.</summary>
    public int PeekNext(int minValue, int maxValue, int drawsBefore)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(minValue, maxValue);
        var copy = Clone();
        int value = 0;
        for (int i = 0; i <= drawsBefore; i++)
            value = copy.Next(minValue, maxValue);
        return value;
    }

    double Sample() => InternalSample() * (1.0 / MBIG);

    int InternalSample()
    {
        if (++_next > 55)
            _next = 1;
        if (++_nextOther > 55)
            _nextOther = 1;
        int value = _seedArray[_next] - _seedArray[_nextOther];
        if (value == MBIG)
            value--;
        if (value < 0)
            value += MBIG;
        return _seedArray[_next] = value;
    }

    double GetSampleForLargeRange()
    {
        int value = InternalSample();
        if (InternalSample() % 2 == 0)
            value = -value;
        return (value + (double)(MBIG - 1)) / (2 * (uint)MBIG - 1);
    }
}
