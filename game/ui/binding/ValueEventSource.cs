using Mercavia.Engine;

namespace Mercavia;

/// <summary>The changes of a control that holds a value: a toggle, a slider, a drop-down list.</summary>
public sealed class ValueEventSource<T>(Component control, Signal<T> changed, Func<T> value) : IEventSource
{
    Action<T>? _action;

    public Component Control => control;

    public void Listen(Action action)
    {
        if (_action != null)
            changed.Remove(_action);
        changed.Add(_action = _ => action());
    }

    public void Invoke() => changed.Raise(value());
}
