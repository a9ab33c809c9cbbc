namespace Mercavia;

/// <summary>Something that happens in a window without a control of its own, such as a turn to another page. Only <see cref="Execute"/> fires it.</summary>
public sealed class SimpleExecutableEventSource : IEventSource
{
    Action? _listener;

    public void Execute() => _listener?.Invoke();

    public void AddListener(Action action) => _listener = action;

    public void RemoveListener(Action action) => _listener = null;

    public void RemoveAllListeners() => _listener = null;

    /// <summary>Nothing: no player could do it.</summary>
    public void Invoke() { }
}
