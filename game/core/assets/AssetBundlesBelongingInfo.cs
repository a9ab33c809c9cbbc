using Mercavia.Engine;

namespace Mercavia;

/// <summary>Which pack a bundle comes in.</summary>
public sealed record BelongingInfo(string BundleName, string PackName);

/// <summary>The packs of all bundles.</summary>
public sealed class AssetBundlesBelongingInfo : Asset
{
    readonly List<BelongingInfo> _info = [];

    /// <summary>Null for a bundle that no pack holds.</summary>
    public string? GetPackName(string bundle) => _info.Find(info => info.BundleName == bundle)?.PackName;
}
