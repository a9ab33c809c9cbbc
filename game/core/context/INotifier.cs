namespace Mercavia;

/// <summary>Carries news between those who don't know each other. Several are registered, told apart by name.</summary>
public interface INotifier<T>
{
    event EventHandler<T> NotifyEvent;

    void Notify(T value);
}
