namespace Mercavia.Engine;

/// <summary>One animation that a skeleton plays or has queued.</summary>
public sealed class SkeletonTrack
{
    readonly ClipRun _run;

    internal SkeletonTrack(ClipRun run, float after)
    {
        _run = run;
        StartsAfter = after;
    }

    public AnimationClip Clip => _run.Clip;

    public bool Loops => _run.Loops;

    /// <summary>Seconds from the start of the current pass.</summary>
    public float Time
    {
        get => _run.Time;
        set => _run.Time = value;
    }

    /// <summary>The animation came to its end; a looping one each time.</summary>
    public event Action? Completed;

    internal ClipRun Run => _run;

    /// <summary>Seconds that the one before plays from its start; 0 lets it come to its end.</summary>
    internal float StartsAfter { get; }

    /// <summary>Seconds since it took its turn.</summary>
    internal float Played { get; set; }

    internal void Complete() => Completed?.Invoke();
}
