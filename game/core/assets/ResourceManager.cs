using Mercavia.Engine;

namespace Mercavia;

/// <summary>Loads from the world's assets, after a look into the index of those that lie elsewhere than their short name says.</summary>
public sealed class ResourceManager(World world) : IResourceManager
{
    readonly Dictionary<string, string> _places = world.Assets.TryLoad<ResourcesData>("ResourcesData", out var index) ? index.Places : [];

    public T? Load<T>(string? path)
        where T : class => string.IsNullOrEmpty(path) ? null : world.Assets.Load<T>(_places.GetValueOrDefault(path, path));

    public IReadOnlyList<T> LoadAll<T>(string folder)
        where T : class => world.Assets.LoadAll<T>(_places.GetValueOrDefault(folder, folder));
}
