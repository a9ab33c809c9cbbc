using Mercavia.Engine;

namespace Mercavia;

/// <summary>Where an asset lies that is asked for by a short name.</summary>
public sealed record InternalResourcesData(string RelativePath, string ResourceName, bool IsBundledResource);

/// <summary>The index of assets that don't lie where their name says.</summary>
public sealed class ResourcesData : Asset
{
    readonly InternalResourcesData[] _data = [];

    /// <summary>Null for an asset that lies under its own name. Of two entries with one name the first counts.</summary>
    public InternalResourcesData? Find(string name) => Array.Find(_data, entry => entry.ResourceName == name);
}
