/*
 * Queues callbacks posted from any thread and runs them when World.Step calls Pump, after the next
 * scene is loaded and before actions and pointers update.
 */
using System.Collections.Concurrent;

namespace Mercavia.Engine;

/// <summary>Brings continuations and results of other threads to the world's own thread, where they run when the next frame begins.</summary>
sealed class WorldContext(World world) : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> _waiting = new();

    public World World { get; } = world;

    public override void Post(SendOrPostCallback d, object? state) => _waiting.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state)
    {
        // Code already running in this world goes straight on; waiting for a Pump on its own
        // thread would never end.
        if (Current == this)
        {
            d(state);
            return;
        }
        using var done = new ManualResetEventSlim();
        Post(
            _ =>
            {
                try
                {
                    d(state);
                }
                finally
                {
                    // Releases the sender even if the callback throws; Guard in Pump then logs the
                    // exception.
                    done.Set();
                }
            },
            null
        );
        done.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;

    internal void Pump()
    {
        // The count is taken once, so a callback posted during this loop waits for the next frame.
        for (int i = _waiting.Count; i > 0 && _waiting.TryDequeue(out var item); i--)
            World.Guard(item, static x => x.Callback(x.State));
    }
}
