using Mercavia.Engine;

namespace Mercavia;

/// <summary>Loads from the world's assets.</summary>
public sealed class ResourceManager(World world) : IResourceManager
{
    public T? Load<T>(string? path)
        where T : class => string.IsNullOrEmpty(path) ? null : world.Assets.Load<T>(path);

    public IReadOnlyList<T> LoadAll<T>(string folder)
        where T : class => world.Assets.LoadAll<T>(folder);
}
