using Mercavia.Engine;

namespace Mercavia;

/// <summary>A folder of assets that is delivered apart from the program. It holds no folders itself.</summary>
public sealed class AssetBundle(World world, string folder)
{
    readonly Assets _assets = world.Assets.At(Path.GetDirectoryName(folder)!);
    readonly string _name = Path.GetFileName(folder);

    public T? LoadAsset<T>(string name)
        where T : class => _assets.TryLoad<T>($"{_name}/{name}", out var asset) ? asset : null;

    public IReadOnlyList<T> LoadAllAssets<T>()
        where T : class => _assets.LoadAll<T>(_name);
}

/// <summary>Lists all bundles, each with those that it needs.</summary>
public sealed class AssetBundleManifest : Asset
{
    readonly Dictionary<string, string[]> _bundles = new();

    public IEnumerable<string> GetAllAssetBundles() => _bundles.Keys;

    public IReadOnlyList<string> GetAllDependencies(string bundle) => _bundles.GetValueOrDefault(bundle) ?? [];
}
