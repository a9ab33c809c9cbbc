using Mercavia.Engine;

namespace Mercavia;

/// <summary>One style within a kind of collectables: its name, and the signs of the button that filters by it.</summary>
public sealed record SkinSet(string SkinId)
{
    public LocaleKey KeySet => $"skins_txt_{SkinId[..4]}_{SkinId[4..]}_name".ToLowerInvariant();

    public string IconOn => SkinId + "_01";

    public string IconOff => SkinId + "_02";
}

/// <summary>All collectables of one kind, style by style.</summary>
public abstract class DefinitionsSet<T> : Asset, IDefinitionsCollection<T>
    where T : SkinItemDefinition
{
    readonly Dictionary<string, T[]> _skins = new();

    public IEnumerable<T> Definitions => _skins.Values.SelectMany(definitions => definitions);

    public IReadOnlyList<SkinSet> Skins => [.. _skins.Keys.Select(id => new SkinSet(id))];

    /// <summary>Empty for a style that the kind doesn't have.</summary>
    public IReadOnlyList<T> DefinitionsInSet(string skinId) => _skins.GetValueOrDefault(skinId) ?? [];

    protected override void OnLoaded()
    {
        foreach (var (skin, definitions) in _skins)
            foreach (var definition in definitions)
                definition.Skin = skin;
    }
}

public sealed class CharacterSet : DefinitionsSet<CharacterDefinition>;

public sealed class DiceSet : DefinitionsSet<DiceDefinition>;

public sealed class Smile3DCollection : DefinitionsSet<EmojiDefinition>;

public sealed class BackgroundSet : DefinitionsSet<BackgroundDefinition>;

public sealed class BuildingsSkinsSet : DefinitionsSet<BuildingsSkinsDefinition>;

public sealed class MoneySkinsSet : DefinitionsSet<MoneySkinsDefinition>;

public sealed class CustomItemDefinitionCollection : DefinitionsSet<CustomItemDefinition>;
