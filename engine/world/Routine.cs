/*
 * Drives an iterator from wait to wait. Advance runs it until Hold turns something yielded into a
 * condition in _ready; Test asks that condition in later passes and calls Advance again once it
 * holds. Stop, an exception or the last body's end finishes the routine, disposes its bodies and
 * raises the callbacks.
 */
using System.Collections;

namespace Mercavia.Engine;

/// <summary>A running iterator that goes on frame by frame. Stopping one that has ended is harmless.</summary>
public sealed class Routine
{
    readonly Routines _owner;
    /// <summary>
    /// Nested iterators lie on top of the one that yielded them; only the top one runs, and the one
    /// below goes on when it ends.
    /// </summary>
    readonly Stack<IEnumerator> _bodies = new();
    /// <summary>
    /// Null while the routine advances or has ended, which makes Test pass it over.
    /// </summary>
    Func<bool>? _ready;
    Action? _then;
    long _since;
    bool _advancing;

    internal Routine(Routines owner, IEnumerator body)
    {
        _owner = owner;
        _bodies.Push(body);
    }

    public bool Ended { get; private set; }

    internal bool AtEndOfFrame { get; private set; }

    public void Stop()
    {
        if (Ended)
            return;
        Ended = true;
        _ready = null;
        // An iterator can't be disposed while it runs; Advance does it on the way out.
        if (!_advancing)
            Dispose();
        // Ended is set and the callbacks are taken out before they run, so a callback that calls
        // Stop again raises nothing twice.
        var then = _then;
        _then = null;
        then.Raise(_owner.World);
    }

    void Dispose()
    {
        while (_bodies.TryPop(out var body))
            (body as IDisposable)?.Dispose();
    }

    /// <summary>Calls back when the routine ends, however it ends; at once when it has.</summary>
    public void Then(Action action)
    {
        if (Ended)
            action();
        else
            _then += action;
    }

    internal void Test()
    {
        // A wait begun in frame 10 is first asked in frame 11; only a wait for the frame's end may
        // finish in the frame it began.
        if (Ended || _ready == null || (_since >= _owner.World.Clock.Frame && !AtEndOfFrame))
            return;
        bool ready;
        try
        {
            ready = _ready();
        }
        catch (Exception e)
        {
            _owner.World.Log.Exception(e);
            Stop();
            return;
        }
        if (ready)
            Advance();
    }

    internal void Advance()
    {
        _ready = null;
        AtEndOfFrame = false;
        _advancing = true;
        try
        {
            // Goes on within the same frame after a nested iterator starts or ends, or when the
            // routine waited for has already ended.
            while (!Ended && _ready == null && _bodies.TryPeek(out var body))
            {
                if (!body.MoveNext())
                {
                    _bodies.Pop();
                    (body as IDisposable)?.Dispose();
                }
                else if (!Ended && Hold(body.Current))
                    break;
            }
        }
        catch (Exception e)
        {
            _owner.World.Log.Exception(e);
            // Cleared before Stop, which otherwise would leave the bodies undisposed.
            _advancing = false;
            Stop();
            return;
        }
        _advancing = false;
        if (Ended)
            Dispose();
        else if (_bodies.Count == 0)
            Stop();
    }

    /// <summary>Starts waiting for what was yielded; false when there is nothing to wait for.</summary>
    bool Hold(object? yielded)
    {
        _since = _owner.World.Clock.Frame;
        switch (yielded)
        {
            case null:
                _ready = () => true;
                return true;
            case IEnumerator nested:
                _bodies.Push(nested);
                return false;
            case Routine other:
                if (other.Ended)
                    return false;
                // Test can never pass this; the other routine's end calls Resume, which goes on at
                // once.
                _ready = Never;
                other.Then(Resume);
                return true;
            case Wait wait:
                AtEndOfFrame = ReferenceEquals(wait, Wait.EndOfFrame);
                _ready = wait.Begin(_owner.World);
                return true;
            case Task task:
                // Failed and canceled tasks count as completed too.
                _ready = () => task.IsCompleted;
                return true;
            default:
                // Caught in Advance, which logs it and stops the routine.
                throw new InvalidOperationException($"A routine can't wait for {yielded.GetType().Name}.");
        }
    }

    static readonly Func<bool> Never = () => false;

    void Resume()
    {
        if (!Ended && _ready == Never)
            Advance();
    }
}
