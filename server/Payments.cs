using System.Collections.Concurrent;
using Mercavia.Services;

namespace Mercavia.Server;

/// <summary>Pays matches whose rooms are gone. Nobody else knows who has won: while the store is out of reach, they wait.</summary>
sealed class Payments(BackendService backend, Referees referees, StoreThreads threads, Action<string> log)
{
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(1);

    readonly ConcurrentDictionary<string, Task> _open = new();

    /// <summary>Free tables are closed one by one: their boards may take long, and nobody waits for chips.</summary>
    readonly SemaphoreSlim _freeTable = new(1);

    /// <summary>Returns at once.</summary>
    public void Add(NotedMatch match, MatchLog played)
    {
        var payment = _open[match.Id] = Task.Run(() => Pay(match, played));
        payment.ContinueWith(_ => _open.TryRemove(match.Id, out var _), TaskScheduler.Default);
    }

    /// <summary>Completes when nobody waits for his chips any more.</summary>
    public Task Finish() => Task.WhenAll(_open.Values);

    async Task Pay(NotedMatch match, MatchLog played)
    {
        if (!match.HasPrice)
            await _freeTable.WaitAsync();
        try
        {
            // That a free one had begun was for its players to say, and nobody may have heard them.
            bool Close() =>
                (match.HasPrice || backend.Begin(match) != null) && backend.CloseMatch(match.Id, () => referees.Judge(match, played));
            while (!await threads.Do(Close, () => false))
                await Task.Delay(Pause);
        }
        catch (Exception e)
        {
            // The next server finds it open, and gives the stakes back.
            log($"The match in {match.Room} can't be paid: {e}");
        }
        finally
        {
            if (!match.HasPrice)
                _freeTable.Release();
        }
    }
}
