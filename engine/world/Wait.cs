namespace Mercavia.Engine;

/// <summary>
/// What a routine can yield besides null (the next frame), another <see cref="Routine"/>, a nested iterator or a task.
/// Waits hold no state of their own, so one object can be yielded again and again.
/// </summary>
public abstract class Wait
{
    /// <summary>Until this frame has been drawn.</summary>
    public static readonly Wait EndOfFrame = new FrameEnd();

    public static Wait Seconds(double seconds) => new Timed(seconds, world => world.Clock.Time);

    public static Wait RealSeconds(double seconds) => new Timed(seconds, world => world.Clock.RealTime);

    public static Wait Until(Func<bool> condition) => new Condition(condition);

    public static Wait While(Func<bool> condition) => new Condition(() => !condition());

    /// <summary>Begins one use of this wait. The answer is asked once a frame, from the next frame on.</summary>
    public abstract Func<bool> Begin(World world);

    sealed class FrameEnd : Wait
    {
        public override Func<bool> Begin(World world) => () => true;
    }

    sealed class Timed(double seconds, Func<World, double> clock) : Wait
    {
        public override Func<bool> Begin(World world)
        {
            double due = clock(world) + seconds;
            return () => clock(world) >= due - 1e-6;
        }
    }

    sealed class Condition(Func<bool> condition) : Wait
    {
        public override Func<bool> Begin(World world) => condition;
    }
}
