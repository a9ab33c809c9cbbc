namespace Mercavia.Engine;

/// <summary>One animation that a skeleton plays.</summary>
public sealed class SkeletonTrack
{
    internal SkeletonTrack(ClipRun run) => Run = run;

    public AnimationClip Clip => Run.Clip;

    /// <summary>Seconds from the start of the current pass.</summary>
    public float Time
    {
        get => Run.Time;
        set => Run.Time = value;
    }

    /// <summary>The animation came to its end; a looping one each time.</summary>
    public event Action? Completed;

    internal ClipRun Run { get; }

    internal void Complete() => Completed?.Invoke();
}
