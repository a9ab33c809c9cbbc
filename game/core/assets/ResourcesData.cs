using Mercavia.Engine;

namespace Mercavia;

/// <summary>Where assets lie, by the short names under which code asks for them.</summary>
public sealed class ResourcesData : Asset
{
    public Dictionary<string, string> Places { get; private set; } = [];
}
