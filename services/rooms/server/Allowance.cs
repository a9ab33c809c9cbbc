namespace Mercavia.Services;

/// <summary>How much a client may still say. It fills up again as time goes by.</summary>
/// <param name="perSecond">In messages.</param>
/// <param name="clock">In milliseconds; null for the machine's.</param>
/// <param name="most">That it can say at once, in messages.</param>
/// <param name="messageLength">In bytes: a longer message counts for several.</param>
sealed class Allowance(int perSecond = 50, Func<long>? clock = null, int most = 2000, int messageLength = 4096)
{
    /// <summary>For speech, which comes in pieces of a fiftieth of a second, of some sixty bytes each; many at once when a line has stood still.</summary>
    public static Allowance OfSpeech(Func<long>? clock = null) => new(perSecond: 100, clock, messageLength: 256);

    readonly Func<long> _clock = clock ?? (() => Environment.TickCount64);

    double _left = most;
    long _at;

    /// <summary>False when the client says more than any game would.</summary>
    public bool Take(int length)
    {
        var now = _clock();
        _left = Math.Min(most, _left + (now - _at) * perSecond / 1000.0);
        _at = now;
        if (_left < PriceOf(length))
            return false;
        _left -= PriceOf(length);
        return true;
    }

    /// <summary>The client may say as much more.</summary>
    public void Give(int length) => _left = Math.Min(most, _left + PriceOf(length));

    double PriceOf(int length) => 1 + length / (double)messageLength;
}
