namespace Mercavia;

/// <summary>
/// Knuth's subtractive generator: one seed gives the same draws on every client and in every replay, so nothing here may ever change.
/// It can be copied, and asked for draws to come.
/// </summary>
public sealed class DeterminatedRandom
{
    const int Big = int.MaxValue;
    const int Start = 161803398;

    readonly int[] _table = new int[56];
    int _next;
    int _nextOther = 21;

    public DeterminatedRandom(int seed)
    {
        Seed = seed;
        unchecked
        {
            int last = Start - (seed == int.MinValue ? int.MaxValue : Math.Abs(seed));
            _table[55] = last;
            int value = 1;
            for (int i = 1; i < 55; i++)
            {
                int place = 21 * i % 55;
                _table[place] = value;
                value = last - value;
                if (value < 0)
                    value += Big;
                last = _table[place];
            }
            for (int round = 0; round < 4; round++)
            for (int i = 1; i < 56; i++)
            {
                _table[i] -= _table[1 + (i + 30) % 55];
                if (_table[i] < 0)
                    _table[i] += Big;
            }
        }
    }

    DeterminatedRandom(DeterminatedRandom other)
    {
        Seed = other.Seed;
        other._table.CopyTo(_table, 0);
        _next = other._next;
        _nextOther = other._nextOther;
    }

    public int Seed { get; }

    public DeterminatedRandom Clone() => new(this);

    /// <summary>A number from <paramref name="min"/> up to, without, <paramref name="max"/>.</summary>
    public int Next(int min, int max)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(min, max);
        long range = (long)max - min;
        return range <= int.MaxValue ? min + (int)(Sample() * (1.0 / Big) * range) : (int)(min + (long)(LargeSample() * range));
    }

    /// <summary>What <see cref="Next"/> will give after so many more draws of this range.</summary>
    public int PeekNext(int min, int max, int drawsBefore)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(min, max);
        var copy = Clone();
        int value = 0;
        for (int i = 0; i <= drawsBefore; i++)
            value = copy.Next(min, max);
        return value;
    }

    int Sample()
    {
        if (++_next > 55)
            _next = 1;
        if (++_nextOther > 55)
            _nextOther = 1;
        int value = _table[_next] - _table[_nextOther];
        if (value == Big)
            value--;
        if (value < 0)
            value += Big;
        return _table[_next] = value;
    }

    double LargeSample()
    {
        int value = Sample();
        if (Sample() % 2 == 0)
            value = -value;
        return (value + (double)(Big - 1)) / (2 * (uint)Big - 1);
    }
}
