namespace Mercavia.Services;

/// <summary>Tells the operator once that nothing can be written, since the disk is full, and once that it has room again.</summary>
sealed class FullDisk(TimeProvider time, Action<string> log)
{
    /// <summary>A full disk may still take a small change now and then. Only after so long without a failure it has room.</summary>
    static readonly TimeSpan Proof = TimeSpan.FromMinutes(1);

    readonly Lock _lock = new();
    DateTimeOffset? _failed;

    /// <summary>The disk hasn't taken a change.</summary>
    public void Note(StoreException reason)
    {
        lock (_lock)
        {
            bool isKnown = _failed != null;
            _failed = time.GetUtcNow();
            if (isKnown)
                return;
        }
        log($"The store's disk is full: {reason.Message}");
    }

    /// <summary>The disk has taken a change.</summary>
    public void End()
    {
        lock (_lock)
        {
            if (_failed == null || time.GetUtcNow() - _failed < Proof)
                return;
            _failed = null;
        }
        log("The store's disk has room again");
    }
}
