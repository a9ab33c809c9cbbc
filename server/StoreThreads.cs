using System.Collections.Concurrent;

namespace Mercavia.Server;

/// <summary>Threads for whatever may have to wait for the store. Rooms wait for nothing, and always find one of their own.</summary>
sealed class StoreThreads : IDisposable
{
    const int Count = 64;

    /// <summary>More would give up before their turn comes.</summary>
    const int MostWaiting = 2000;

    readonly BlockingCollection<Action> _waiting = new(MostWaiting);

    public StoreThreads()
    {
        for (int i = 0; i < Count; i++)
            new Thread(Run) { IsBackground = true, Name = "Store" }.Start();
    }

    /// <summary>Does the work when its turn comes.</summary>
    /// <param name="otherwise">The answer at once when too many wait already.</param>
    public Task<T> Do<T>(Func<T> work, Func<T> otherwise)
    {
        var answer = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        void Work()
        {
            try
            {
                answer.SetResult(work());
            }
            catch (Exception e)
            {
                answer.SetException(e);
            }
        }
        return _waiting.TryAdd(Work) ? answer.Task : Task.FromResult(otherwise());
    }

    void Run()
    {
        foreach (var work in _waiting.GetConsumingEnumerable())
            work();
    }

    public void Dispose() => _waiting.CompleteAdding();
}
