using System.Collections;

namespace Mercavia.Engine;

/// <summary>
/// Runs iterators that yield waits. A routine runs up to its first wait before <see cref="Start"/> returns, and goes on in a later
/// frame at the earliest. Those started here belong to the world; <see cref="Component.StartRoutine"/> ties them to a component.
/// </summary>
public sealed class Routines
{
    readonly List<Routine> _running = new();

    internal Routines(World world) => World = world;

    internal World World { get; }

    public int Count => _running.Count;

    public Routine Start(IEnumerator body)
    {
        var routine = new Routine(this, body);
        routine.Advance();
        if (!routine.Ended)
            _running.Add(routine);
        return routine;
    }

    internal void StopAll()
    {
        foreach (var routine in _running.ToArray())
            routine.Stop();
    }

    internal void Update() => Test(atEndOfFrame: false);

    internal void EndFrame() => Test(atEndOfFrame: true);

    void Test(bool atEndOfFrame)
    {
        int count = _running.Count;
        for (int i = 0; i < count; i++)
            if (_running[i].AtEndOfFrame == atEndOfFrame)
                _running[i].Test();
        _running.RemoveAll(routine => routine.Ended);
    }
}
