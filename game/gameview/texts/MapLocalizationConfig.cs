using Mercavia.Engine;

namespace Mercavia;

/// <summary>The words in which a map speaks of a match.</summary>
public interface IMapLocalizationConfig
{
    /// <summary>The key for a text. Some keys have places of their own, such as a number of resorts; the arguments fill them.</summary>
    LocaleKey Get(LocalesTypes type, params object?[] args);
}

/// <summary>What a map doesn't say itself, another map says for it.</summary>
public sealed class MapLocalizationConfig : Asset, IMapLocalizationConfig
{
    public MapLocalizationConfig? Fallback { get; private set; }

    public Dictionary<LocalesTypes, LocaleKey> Locales { get; private set; } = [];

    public LocaleKey Get(LocalesTypes type, params object?[] args)
    {
        if (Locales.TryGetValue(type, out var key))
            return args.Length > 0 ? key.Format(args) : key;
        if (Fallback != null)
            return Fallback.Get(type, args);
        World.Current?.Log.Error($"no fallback locale found for: {type}");
        return type.ToString().ToLowerInvariant();
    }
}
