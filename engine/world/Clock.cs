namespace Mercavia.Engine;

/// <summary>The times of the current frame, all in seconds and fixed when the frame begins.</summary>
public sealed class Clock
{
    /// <summary>Length of a fixed step.</summary>
    public const double FixedStep = 0.02;

    double _fixedDue;
    double _frameDelta;

    /// <summary>Counts frames from 1; 0 before the first.</summary>
    public long Frame { get; private set; }

    /// <summary>How fast game time runs against real time.</summary>
    public double Scale { get; set; } = 1;

    /// <summary>Game time since the start: scaled, standing still at scale 0.</summary>
    public double Time { get; private set; }

    /// <summary>Real time since the start.</summary>
    public double RealTime { get; private set; }

    /// <summary>Game time that the running step covers: the frame's length, or <see cref="FixedStep"/> inside a fixed step.</summary>
    public float Delta { get; private set; }

    public float RealDelta { get; private set; }

    internal void Begin(double seconds)
    {
        Frame++;
        _frameDelta = seconds * Scale;
        RealTime += seconds;
        Time += _frameDelta;
        Delta = (float)_frameDelta;
        RealDelta = (float)seconds;
        _fixedDue += _frameDelta;
    }

    internal bool TakeFixedStep()
    {
        // The sum of many frame lengths must not lose a step to rounding.
        if (_fixedDue < FixedStep - 1e-6)
        {
            Delta = (float)_frameDelta;
            return false;
        }
        _fixedDue -= FixedStep;
        Delta = (float)FixedStep;
        return true;
    }
}
