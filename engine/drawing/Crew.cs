using System.Collections.Concurrent;

namespace Mercavia.Engine;

/// <summary>
/// Threads that stand ready to share a piece of work with the one that asks, and others that do what can wait while frames go on.
/// </summary>
sealed class Crew : IDisposable
{
    readonly SemaphoreSlim _start = new(0);
    readonly ManualResetEventSlim _done = new();
    readonly BlockingCollection<Action> _later = new();
    Action<int, int> _work = static (_, _) => { };
    int _parts,
        _next,
        _busy;
    Exception? _fault;
    bool _closed;

    /// <param name="size">How many work, the asking thread among them.</param>
    public Crew(int size)
    {
        Size = Math.Max(1, size);
        for (int i = 1; i < Size; i++)
        {
            int worker = i;
            new Thread(() => Wait(worker)) { IsBackground = true, Name = "Drawing " + worker }.Start();
        }
        for (int i = 0; i < Math.Max(1, Size / 2); i++)
            new Thread(DoLater)
            {
                IsBackground = true,
                Name = "Painting " + i,
                Priority = ThreadPriority.BelowNormal,
            }.Start();
    }

    public int Size { get; }

    /// <summary>Does all parts of a work and returns when the last is done. The work is told the part and the worker, from 0.</summary>
    /// <param name="most">How many may work. Waking a thread costs as much as a little drawing.</param>
    public void Run(int parts, Action<int, int> work, int most = int.MaxValue)
    {
        if (parts <= 0)
            return;
        (_work, _parts, _next) = (work, parts, 0);
        int helpers = Math.Min(Math.Min(Size, parts), most) - 1;
        if (helpers > 0)
        {
            _busy = helpers;
            _done.Reset();
            _start.Release(helpers);
        }
        Work(0);
        if (helpers > 0)
            _done.Wait();
        if (Interlocked.Exchange(ref _fault, null) is { } fault)
            throw new InvalidOperationException("Drawing failed.", fault);
    }

    /// <summary>Does something by and by. What it throws comes up at the next <see cref="Run"/>.</summary>
    public void Later(Action work) => _later.Add(work);

    void DoLater()
    {
        foreach (var work in _later.GetConsumingEnumerable())
            try
            {
                work();
            }
            catch (Exception e)
            {
                _fault = e;
            }
    }

    void Wait(int worker)
    {
        while (true)
        {
            _start.Wait();
            if (_closed)
                return;
            Work(worker);
            if (Interlocked.Decrement(ref _busy) == 0)
                _done.Set();
        }
    }

    void Work(int worker)
    {
        try
        {
            for (int part; (part = Interlocked.Increment(ref _next) - 1) < _parts; )
                _work(part, worker);
        }
        catch (Exception e)
        {
            _fault = e;
        }
    }

    public void Dispose()
    {
        _closed = true;
        _later.CompleteAdding();
        _start.Release(Size);
    }
}
