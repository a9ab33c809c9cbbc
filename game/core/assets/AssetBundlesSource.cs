/*
 * Resolves a bundle name to a folder on disk and wraps it in an AssetBundle. The subclasses differ
 * in the root folder they choose, and all end in Open, which checks the name and the folder. The
 * pack source first looks up which pack holds the bundle.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Where bundles come from.</summary>
public abstract class AssetBundlesSource(World world)
{
    protected World World => world;

    /// <summary>Null for a bundle that isn't there.</summary>
    public abstract AssetBundle? GetBundle(string name);

    /// <summary>
    /// Slashes in a name become nested folders: "ui/windows_bundle" is the folder windows_bundle
    /// inside ui. Each successful call makes a new AssetBundle, so keeping one for reuse is up to
    /// the caller.
    /// </summary>
    protected AssetBundle? Open(string folder, string name) =>
        Assets.IsPath(name) && Directory.Exists(Path.Combine(folder, name)) ? new AssetBundle(world, Path.Combine(folder, name)) : null;
}

/// <summary>Bundles that a developer has just built, beside the program.</summary>
public sealed class ExternalFolderBundlesSource(World world) : AssetBundlesSource(world)
{
    const string BundlesFolder = "AssetBundles";

    public override AssetBundle? GetBundle(string name) =>
        Open(Path.Combine(World.Options.ContentFolder, "..", BundlesFolder, "StreamingAssets"), name);
}

/// <summary>Bundles among the program's own assets.</summary>
public sealed class StreamingAssetsBundlesSource(World world) : AssetBundlesSource(world)
{
    public override AssetBundle? GetBundle(string name) => Open(Path.Combine(World.Options.ContentFolder, "StreamingAssets"), name);
}

/// <summary>Bundles in packs: folders that are delivered whole, maybe after the program.</summary>
public sealed class AssetPacksBundlesSource(World world, AssetBundlesBelongingInfo belongingInfo) : AssetBundlesSource(world)
{
    public override AssetBundle? GetBundle(string name)
    {
        // Holds for the manifest's bundle too: AssetBundlesHelper asks for "StreamingAssets" by
        // this same way, so that name needs an entry as well.
        if (belongingInfo.GetPackName(name) is not { } pack)
        {
            World.Log.Error("packName == null. packName: , bundleName " + name);
            return null;
        }
        string folder = Path.Combine(World.Options.ContentFolder, "AssetPacks", pack);
        // Checked apart from the bundle, so the log tells an absent pack from a bundle absent
        // within its pack.
        if (!Directory.Exists(folder))
        {
            World.Log.Error(pack + " is not downloaded yet! There's no handling for fast-follow & on-demand packs");
            World.Log.Error($"Return value for bundle {name} will be null");
            return null;
        }
        var bundle = Open(folder, name);
        if (bundle == null)
            World.Log.Error($"Asset bundle {name} could not been found.");
        return bundle;
    }
}
