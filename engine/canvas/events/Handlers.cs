namespace Mercavia.Engine;

/// <summary>Calls event handlers one by one, as they stood when the event was raised: what one throws ends only that one.</summary>
public static class Handlers
{
    public static void Raise(this Action? handlers, World world)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            world.Guard(handler, static h => h());
    }

    public static void Raise<T>(this Action<T>? handlers, World world, T value)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            world.Guard((handler, value), static call => call.handler(call.value));
    }

    public static void Raise<T1, T2>(this Action<T1, T2>? handlers, World world, T1 first, T2 second)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            world.Guard((handler, first, second), static call => call.handler(call.first, call.second));
    }
}
