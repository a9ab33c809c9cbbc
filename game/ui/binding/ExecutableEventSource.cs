using Mercavia.Engine;

namespace Mercavia;

/// <summary>Something that only code can notice: a swipe, another page of a window.</summary>
public sealed class ExecutableEventSource : IEventSource
{
    Action? _action;

    public Component? Control => null;

    public void Listen(Action action) => _action = action;

    public void Invoke() => _action?.Invoke();
}
