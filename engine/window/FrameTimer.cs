using System.Diagnostics;
using SDL;

namespace Mercavia.Engine;

/// <summary>Measures frames and holds them back to a rate.</summary>
sealed class FrameTimer
{
    long _frame = Stopwatch.GetTimestamp(),
        _due;

    /// <summary>Seconds since the last call.</summary>
    public double Next()
    {
        long now = Stopwatch.GetTimestamp();
        double passed = (now - _frame) / (double)Stopwatch.Frequency;
        _frame = now;
        return passed;
    }

    /// <summary>Waits until the next frame of that rate is due; 0 doesn't wait.</summary>
    /// <param name="exactly">Motion wants it to the microsecond, which keeps the processor awake for the last bit of the way.</param>
    public void Wait(float rate, bool exactly)
    {
        long now = Stopwatch.GetTimestamp();
        if (rate <= 0)
        {
            _due = now;
            return;
        }
        long length = (long)(Stopwatch.Frequency / rate);
        // Counted from when it was due, so that small delays don't add up; a long one isn't made up for.
        _due = Math.Max(_due + length, now - length);
        if (_due <= now)
            return;
        ulong left = (ulong)((_due - now) * (1e9 / Stopwatch.Frequency));
        if (exactly)
            SDL3.SDL_DelayPrecise(left);
        else
            SDL3.SDL_DelayNS(left);
    }
}
