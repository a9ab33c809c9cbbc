/*
 * Turns arrays of serialized entries into the definitions that the game looks up, one class for
 * each kind of item. The base class calls Build when Definitions is first read and keeps the
 * result as an array, which Find then indexes by ItemId. Every definition gets the SkinId of its
 * collection, which ties it to its style. Sets such as CharacterSet join several of these
 * collections into one.
 */
namespace Mercavia;

public sealed class CharactersCollection : DefinitionCollection<CharacterDefinition>
{
    readonly SerializedCharacterDefinition[] _characterDefinitions = [];

    /// <summary>
    /// Select is lazy and would make new objects on each pass; the base class copies the result
    /// once, so later reads give the same instances.
    /// </summary>
    protected override IEnumerable<CharacterDefinition> Build() =>
        _characterDefinitions.Select(item => new CharacterDefinition(item, SkinId));
}

public sealed class DiceCollection : DefinitionCollection<DiceDefinition>
{
    readonly SerializedDieDefinition[] _diceDefinitions = [];

    /// <summary>
    /// SkinId also yields the style's texts and icons: "SkinGold" gives the key
    /// "skins_txt_skin_gold_name" and the icon "SkinGold_01".
    /// </summary>
    protected override IEnumerable<DiceDefinition> Build() => _diceDefinitions.Select(item => new DiceDefinition(item, SkinId));
}

/// <summary>What can be thrown at others. Of every style there is little, so all of it is one collection.</summary>
public sealed class Smile3DCollection : DefinitionCollection<EmojiDefinition>
{
    readonly SerializableEmojiDefinition[] _data = [];

    protected override IEnumerable<EmojiDefinition> Build() => _data.Select(item => new EmojiDefinition(item, SkinId));
}

public sealed class BackgroundCollection : DefinitionCollection<BackgroundDefinition>
{
    readonly SerializedBackgroundDefinition[] _backgroundsDefinitions = [];

    protected override IEnumerable<BackgroundDefinition> Build() =>
        _backgroundsDefinitions.Select(item => new BackgroundDefinition(item, SkinId));
}

public sealed class BuildingsSkinsCollection : DefinitionCollection<BuildingsSkinsDefinition>
{
    /// <summary>
    /// Passed twice to each BuildingsSkinsDefinition, so a change here alters both arguments.
    /// </summary>
    public const string BuldingsSkinType = "BuildingsSkin";

    readonly SerializedBuildingSkinDefinition[] _serializedDefinitions = [];

    protected override IEnumerable<BuildingsSkinsDefinition> Build() =>
        _serializedDefinitions.Select(item => new BuildingsSkinsDefinition(item, SkinId, BuldingsSkinType, BuldingsSkinType));
}

public sealed class MoneySkinsCollecttion : DefinitionCollection<MoneySkinsDefinition>
{
    readonly SerializedMoneySkinsDefinition[] _moneySkinsDefinitions = [];

    protected override IEnumerable<MoneySkinsDefinition> Build() =>
        _moneySkinsDefinitions.Select(item => new MoneySkinsDefinition(item, SkinId));
}

/// <summary>
/// CollectionsAndSetsFactory registers this collection directly, without a set around it.
/// </summary>
public sealed class CustomItemDefinitionCollection : DefinitionCollection<CustomItemDefinition>
{
    readonly SerializedCustomItemDefinition[] _serializedDefinitions = [];

    protected override IEnumerable<CustomItemDefinition> Build() =>
        _serializedDefinitions.Select(item => new CustomItemDefinition(item, SkinId));
}

public sealed class MapCollection : DefinitionCollection<MapDefinition>
{
    readonly SerializedMapDefinition[] _mapDefinitions = [];

    protected override IEnumerable<MapDefinition> Build() => _mapDefinitions.Select(item => new MapDefinition(item, SkinId));
}

public sealed class MapPresetCollection : DefinitionCollection<MapPresetDefinition>
{
    /// <summary>
    /// The same serialized type as in MapCollection, but each entry becomes a MapPresetDefinition,
    /// so a change to that type touches both.
    /// </summary>
    readonly SerializedMapDefinition[] _mapDefinitions = [];

    protected override IEnumerable<MapPresetDefinition> Build() => _mapDefinitions.Select(item => new MapPresetDefinition(item, SkinId));
}
