using Mercavia.Engine;

namespace Mercavia;

/// <summary>Which sound a map plays for what happens on it.</summary>
public sealed class MapSoundConfig : Asset
{
    readonly Dictionary<string, string> _sounds = new();

    /// <summary>Null for what it doesn't know.</summary>
    public string? GetSoundName(string key) => _sounds.GetValueOrDefault(key);
}
