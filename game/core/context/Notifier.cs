namespace Mercavia;

/// <summary>Hands each value to all who listen, at once.</summary>
public sealed class Notifier<T> : INotifier<T>
{
    public event EventHandler<T>? NotifyEvent;

    public void Notify(T value) => NotifyEvent?.Invoke(this, value);
}
