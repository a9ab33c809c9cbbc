namespace Mercavia.Engine;

/// <summary>Calls event handlers one by one, as they stood when the event was raised: what one throws ends only that one.</summary>
static class Handlers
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
}
