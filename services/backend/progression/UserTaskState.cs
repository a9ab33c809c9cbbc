namespace Mercavia.Services;

/// <summary>How far a player has come with a task.</summary>
public sealed record UserTaskState(ulong Needs, ulong Has)
{
    /// <summary>The same when so much has been done. More than it needs doesn't count.</summary>
    internal UserTaskState By(long done) => this with { Has = (ulong)Math.Clamp(done, 0, (long)Needs) };
}
