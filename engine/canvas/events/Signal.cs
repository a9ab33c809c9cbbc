namespace Mercavia.Engine;

/// <summary>
/// What a control has to tell, as a list of handlers that code can extend, replace and run. A handler may change the list while it is
/// called; those that stood in it are called all the same. What a template hooks up with <see cref="Keep"/> survives
/// <see cref="Clear"/> and <see cref="Set"/>, so that a view can bind a button anew without silencing its sound.
/// </summary>
public abstract class SignalBase<THandler>(Component owner)
    where THandler : Delegate
{
    protected Component Owner { get; } = owner;

    protected THandler? Kept { get; private set; }

    protected THandler? Added { get; private set; }

    /// <summary>Somebody would hear it.</summary>
    public bool IsHeard => (Kept ?? Added) != null;

    public void Add(THandler handler) => Added = (THandler)Delegate.Combine(Added, handler);

    /// <summary>Takes a handler out; one that isn't there is no mistake.</summary>
    public void Remove(THandler handler)
    {
        Added = (THandler?)Delegate.Remove(Added, handler);
        Kept = (THandler?)Delegate.Remove(Kept, handler);
    }

    /// <summary>Takes out every handler that code added.</summary>
    public void Clear() => Added = null;

    /// <summary>This handler in place of all that code added.</summary>
    public void Set(THandler handler) => Added = handler;

    /// <summary>Adds a handler that belongs to the control itself.</summary>
    public void Keep(THandler handler) => Kept = (THandler)Delegate.Combine(Kept, handler);

    /// <summary>Adds a handler and gives what takes it out again.</summary>
    public IDisposable Subscribe(THandler handler)
    {
        Add(handler);
        return R3.Disposable.Create((Signal: this, handler), static s => s.Signal.Remove(s.handler));
    }
}

/// <summary>Says that something happened: a click.</summary>
public sealed class Signal(Component owner) : SignalBase<Action>(owner)
{
    /// <summary>Runs all handlers, as if the control itself had something to tell. A destroyed control keeps silent.</summary>
    public void Raise()
    {
        var (kept, added) = (Kept, Added);
        if ((kept ?? added) == null || !Owner.Alive())
            return;
        kept.Raise(Owner.World);
        added.Raise(Owner.World);
    }
}

/// <summary>Tells a value: the new state of a control.</summary>
public sealed class Signal<T>(Component owner) : SignalBase<Action<T>>(owner)
{
    /// <summary>Runs all handlers, as if the control itself had something to tell. A destroyed control keeps silent.</summary>
    public void Raise(T value)
    {
        var (kept, added) = (Kept, Added);
        if ((kept ?? added) == null || !Owner.Alive())
            return;
        kept.Raise(Owner.World, value);
        added.Raise(Owner.World, value);
    }
}
