using Mercavia.Engine;

namespace Mercavia;

/// <summary>Where a template's pictures and sounds come from that can differ by language.</summary>
public abstract class AssetLoader : Asset
{
    public abstract T? Load<T>(string path)
        where T : class;
}

/// <summary>From the game's own assets, then from its bundles.</summary>
public sealed class AssetLoaderResources : AssetLoader
{
    readonly string _prefixPath = "";

    public override T? Load<T>(string path)
        where T : class => Context.Instance.GetResourceManager().Load<T>(_prefixPath + path);
}
