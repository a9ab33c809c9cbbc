using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Base of the commands that run a list of others; enumerates those that still wait.</summary>
public abstract class CompositeCommand : ICompositeCommand, IEnumerable<ICommand>
{
    readonly Queue<ICommand> _waiting = new();

    public event EventHandler<(int Done, int Total)>? CurrentCommandDone;

    public event EventHandler? Done;

    public int CurrentCount => _waiting.Count;

    public int TotalCount { get; private set; }

    public string CommandKey => GetType().Name;

    /// <summary>Nothing waits any more; the last command may still be running.</summary>
    public bool IsCompleted => _waiting.Count == 0;

    public void Add(ICommand? command)
    {
        if (command == null)
            return;
        _waiting.Enqueue(command);
        TotalCount = _waiting.Count;
    }

    public void Execute(params object?[] args) => OnExecute(args);

    /// <summary>Completes what still waits. The running command goes on, and its end is the end of the whole.</summary>
    public void ForceComplete()
    {
        World.Current?.Log.Warning("ForceComplete of CompositeCommand: " + CommandKey);
        while (Dequeue() is { } command)
            command.ForceComplete();
    }

    public void Dispose()
    {
        CurrentCommandDone = null;
        Done = null;
        GC.SuppressFinalize(this);
    }

    public IEnumerator<ICommand> GetEnumerator() => _waiting.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    protected abstract void OnExecute(object?[] args);

    protected ICommand? Dequeue() => _waiting.TryDequeue(out var command) ? command : null;

    protected void OnCurrentCommandDone() => CurrentCommandDone?.Invoke(this, (TotalCount - CurrentCount, TotalCount));

    protected virtual void OnAllCommandsDone()
    {
        Done?.Invoke(this, EventArgs.Empty);
        Done = null;
    }
}
