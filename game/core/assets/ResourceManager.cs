using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Loads from the program's own assets and from the bundles beside them. The index says where a short name lies; what it doesn't know
/// lies under its own path.
/// </summary>
public sealed class ResourceManager(World world) : IResourceManager
{
    readonly ResourcesData _resourcesData = world.Assets.Load<ResourcesData>("ResourcesData") ?? new();

    AssetBundlesHelper Bundles => world.Item(w => new AssetBundlesHelper(w));

    public T? Load<T>(string? path)
        where T : class
    {
        if (string.IsNullOrEmpty(path))
            return null;
        var entry = _resourcesData.Find(path);
        string fullPath = entry?.RelativePath ?? path;
        if (entry is not { IsBundledResource: true } && world.Assets.TryLoad<T>(fullPath, out var own))
            return own;
        return Bundles.LoadAsset<T>(fullPath);
    }

    public void LoadAssetAsync<T>(string? path, Action<T?> onLoaded)
        where T : class
    {
        if (string.IsNullOrEmpty(path))
            onLoaded(null);
        else
            world.Routines.Start(LoadLater());

        IEnumerator LoadLater()
        {
            yield return null;
            onLoaded(Load<T>(path));
        }
    }

    public IReadOnlyList<T> LoadAll<T>(string? folder)
        where T : class
    {
        if (string.IsNullOrEmpty(folder))
            return [];
        string fullPath = _resourcesData.Find(folder)?.RelativePath ?? folder;
        return world.Assets.LoadAll<T>(fullPath) is { Count: > 0 } own ? own : Bundles.LoadAll<T>(fullPath);
    }

    public void UnloadBundles() => Bundles.UnloadBundles();
}
