/*
 * Turns an asset path into a bundle name and an asset name, then loads the asset from that bundle.
 * LoadAsset and LoadAll both go through GetBundle, which first loads the bundles that the manifest
 * lists as needed. GetOrLoad keeps what the source delivers in _loaded, and UnloadBundles drops
 * entries from there except those in _notToUnload.
 */
using System.Text.RegularExpressions;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Finds assets in bundles. The bundle of "UI/Windows/Store" is "ui/windows_bundle", and what lies at the top is in none. A bundle stays
/// loaded, with those that it needs, until all are let go.
/// </summary>
public sealed partial class AssetBundlesHelper
{
    const string BundlesPostfix = "_bundle";
    const string AssetBundleManifestFileName = "StreamingAssets";
    const string ManifestName = "AssetBundleManifest";
    const string MainMenuBundle = "prefabs" + BundlesPostfix;

    readonly World _world;
    readonly AssetBundlesSource _source;
    /// <summary>
    /// Stays empty when the constructor finds no manifest. Bundles can then still be loaded, but
    /// without those they need, and _notToUnload keeps just its three fixed names.
    /// </summary>
    readonly AssetBundleManifest _manifest = new();
    readonly Dictionary<string, AssetBundle> _loaded = new();
    readonly HashSet<string> _notToUnload = [MainMenuBundle, "prefabs/globalnavmaps" + BundlesPostfix, "inputprovider" + BundlesPostfix];

    public AssetBundlesHelper(World world)
        : this(
            world,
            new AssetPacksBundlesSource(world, world.Assets.Load<AssetBundlesBelongingInfo>("AssetBundlesBelongingInfo") ?? new())
        ) { }

    public AssetBundlesHelper(World world, AssetBundlesSource source)
    {
        _world = world;
        _source = source;
        // Asks the source directly, so the manifest's own bundle never enters _loaded.
        if (source.GetBundle(AssetBundleManifestFileName)?.LoadAsset<AssetBundleManifest>(ManifestName) is not { } manifest)
        {
            world.Log.Error($"#resources main asset bundle manifest {AssetBundleManifestFileName} could not been found.");
            return;
        }
        _manifest = manifest;
        _notToUnload.UnionWith(manifest.GetAllDependencies(MainMenuBundle));
        // The pattern is not anchored and heeds case: "sprites/buttons/red_bundle" matches,
        // "Sprites/Buttons/red_bundle" doesn't.
        _notToUnload.UnionWith(manifest.GetAllAssetBundles().Where(name => ButtonsBundleRegex().IsMatch(name)));
    }

    public T? LoadAsset<T>(string path)
        where T : class
    {
        string type = typeof(T).Name,
            name = path[(path.LastIndexOf('/') + 1)..];
        if (name.Length == 0)
        {
            _world.Log.Error($"#resources unable to load asset of type {type}: name is not defined (path: {path})");
            return null;
        }
        if (GetBundle(path, out string bundleName) is not { } bundle)
            return null;
        var asset = bundle.LoadAsset<T>(name);
        if (asset == null)
            _world.Log.Error($"#resources unable to load asset of type {type} named '{name}' in bundle '{bundleName}' at path: {path}");
        return asset;
    }

    /// <summary>
    /// The added slash makes the whole path count as the folder: "UI/Windows/" gives
    /// "ui/windows_bundle", where "UI/Windows" would give "ui_bundle".
    /// </summary>
    public IReadOnlyList<T> LoadAll<T>(string path)
        where T : class => GetBundle(path + "/", out _)?.LoadAllAssets<T>() ?? [];

    public void UnloadBundles()
    {
        // Copied to an array, so that the log line can still count the names after their removal.
        string[] names = [.. _loaded.Keys.Except(_notToUnload)];
        foreach (string name in names)
            _loaded.Remove(name);
        _world.Log.Info($"Unloaded {names.Length} bundles");
    }

    AssetBundle? GetBundle(string path, out string bundleName)
    {
        int end = path.LastIndexOf('/');
        bundleName = "";
        // "Store" gives -1 and "/Store" gives 0; neither has a folder to name a bundle after.
        if (end <= 0)
        {
            _world.Log.Warning($"There is no asset \"{path}\".");
            return null;
        }
        bundleName = path[..end].ToLowerInvariant() + BundlesPostfix;
        // A needed bundle that is missing doesn't stop the load here; only the asset's own bundle
        // decides the result.
        foreach (string needed in _manifest.GetAllDependencies(bundleName))
            GetOrLoad(needed);
        var bundle = GetOrLoad(bundleName);
        if (bundle == null)
            _world.Log.Error($"#resources no bundle found with name: {bundleName} (asset name: {path[(end + 1)..]}, path: {path})");
        return bundle;
    }

    AssetBundle? GetOrLoad(string name)
    {
        // A null result is not stored, so a bundle that was missing is asked for again next time.
        if (!_loaded.TryGetValue(name, out var bundle) && (bundle = _source.GetBundle(name)) != null)
            _loaded[name] = bundle;
        return bundle;
    }

    [GeneratedRegex("sprites/buttons(.*)" + BundlesPostfix)]
    private static partial Regex ButtonsBundleRegex();
}
