using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Starts several routines and waits for all of them.</summary>
public sealed class CoroutinesJoin : IDisposable
{
    readonly Func<IEnumerator, Routine> _start;
    readonly List<Routine?> _routines = new();
    readonly List<Action> _onEnd = new();

    public CoroutinesJoin(ICoroutineManager owner) => _start = owner.StartCoroutine;

    public CoroutinesJoin(Component owner) => _start = owner.StartRoutine;

    /// <summary>Starts a routine at once.</summary>
    public CoroutinesJoin Add(IEnumerator routine) => Add(_start(routine));

    public CoroutinesJoin Add(Routine? running)
    {
        _routines.Add(running);
        return this;
    }

    public CoroutinesJoin AddRange(IEnumerable<IEnumerator> routines)
    {
        foreach (var routine in routines)
            Add(routine);
        return this;
    }

    public CoroutinesJoin AddRange(IEnumerable<Routine?> running)
    {
        _routines.AddRange(running);
        return this;
    }

    /// <summary>Does something when <see cref="WaitAll"/> has ended, once.</summary>
    public CoroutinesJoin OnEnd(Action action)
    {
        _onEnd.Add(action);
        return this;
    }

    /// <summary>A routine for the caller to run or to wait for.</summary>
    public IEnumerator WaitAll()
    {
        // By index: routines may be added while this waits.
        for (int i = 0; i < _routines.Count; i++)
            if (_routines[i] is { Ended: false } routine)
                yield return routine;
        _routines.Clear();
        var actions = _onEnd.ToArray();
        _onEnd.Clear();
        foreach (var action in actions)
            action();
    }

    public void Stop()
    {
        foreach (var routine in _routines.ToArray())
            routine?.Stop();
    }

    public void Dispose()
    {
        Stop();
        _routines.Clear();
    }
}
