using System.Numerics;

namespace Mercavia;

/// <summary>Tells which places of a row are left, and finds the n-th of them in a few steps however long the row is.</summary>
sealed class PlaceCounter(int length)
{
    // Each sums up as many places before it as its lowest bit says.
    readonly int[] _sums = new int[length + 1];

    public int Count { get; private set; }

    public void Add(int place) => Change(place, 1);

    public void Remove(int place) => Change(place, -1);

    void Change(int place, int by)
    {
        Count += by;
        for (int i = place + 1; i < _sums.Length; i += i & -i)
            _sums[i] += by;
    }

    /// <param name="n">0 for the first one.</param>
    /// <param name="except">Passes over these, which are all here, too.</param>
    public int Find(int n, PlaceCounter? except = null)
    {
        int place = 0;
        for (int step = (int)BitOperations.RoundUpToPowerOf2((uint)_sums.Length); step > 0; step /= 2)
            if (place + step is var next && next < _sums.Length && _sums[next] - (except?._sums[next] ?? 0) is var count && count <= n)
                (place, n) = (next, n - count);
        return place;
    }
}
