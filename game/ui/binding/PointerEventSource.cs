using Mercavia.Engine;

namespace Mercavia;

/// <summary>One kind of thing that pointers do to an object, such as coming over it. Several kinds can be sources side by side.</summary>
public sealed class PointerEventSource(PointerEvents events, PointerKind kind) : IEventSource
{
    Action<PointerEvent>? _action;

    public Component Control => events;

    public void Listen(Action action)
    {
        if (_action != null)
            events.Remove(kind, _action);
        events.Add(kind, _action = _ => action());
    }

    public void Invoke() => events.World.Pointers.Send(events.Object, kind);
}
