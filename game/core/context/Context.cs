using Mercavia.Engine;

namespace Mercavia;

/// <summary>The registry behind <see cref="IContext"/>.</summary>
public sealed class Context(World world) : IContext
{
    readonly Dictionary<(Type, string?), Func<object?>> _factories = new();

    /// <summary>The registry of the world whose code is running, for views and static helpers. Everybody else is handed theirs.</summary>
    public static IContext Instance =>
        (World.Current ?? throw new InvalidOperationException("Services belong to a world, and none is running here")).Item(
            w => new Context(w)
        );

    World IContext.World => world;

    public void Add<T>(Func<T> getInstance, string? key = null)
        where T : class => _factories[(typeof(T), key)] = getInstance;

    public void Clear() => _factories.Clear();

    public void Remove<T>(string? key = null)
        where T : class => _factories.Remove((typeof(T), key));

    public T? Get<T>(string? key = null)
        where T : class => _factories.TryGetValue((typeof(T), key), out var factory) ? (T?)factory() : null;
}
