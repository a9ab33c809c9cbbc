using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// The services of one running game, by the interface they serve and, where several serve the same one, by name. It keeps factories,
/// never services: whether two lookups give the same object is up to the factory.
/// </summary>
public interface IContext
{
    /// <summary>The world that these services live in.</summary>
    World World { get; }

    /// <summary>Registers a factory, in place of an earlier one of the same type and name.</summary>
    void Add<T>(Func<T> getInstance, string? key = null)
        where T : class;

    void Clear();

    void Remove<T>(string? key = null)
        where T : class;

    /// <summary>What the factory gives; null where nothing is registered under exactly this type and name.</summary>
    T? Get<T>(string? key = null)
        where T : class;
}
