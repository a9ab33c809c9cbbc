namespace Mercavia.Engine;

/// <summary>Springs without bounce: things that come to rest where they should.</summary>
public static class Damping
{
    /// <summary>
    /// Brings a value towards its goal in about <paramref name="seconds"/>, as a critically damped spring does, and keeps its speed from
    /// step to step.
    /// </summary>
    public static float Approach(float value, float goal, ref float speed, float seconds, float step)
    {
        if (step <= 0)
            return value;
        float rate = 2 / Math.Max(1e-4f, seconds),
            away = value - goal;
        float pull = (speed + rate * away) * step,
            fade = MathF.Exp(-rate * step);
        speed = (speed - rate * pull) * fade;
        float next = goal + (away + pull) * fade;
        // Past the goal it stays there.
        if (away > 0 == next < goal && away != 0)
        {
            speed = 0;
            return goal;
        }
        return next;
    }
}
