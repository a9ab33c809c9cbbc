using Mercavia.Engine;

namespace Mercavia;

/// <summary>Where a board comes from.</summary>
public enum MapDefinitionType
{
    Undefined = -1,
    OfficialMap = 0,
    LastPlayedMap = 1,
    FreeSlot = 2,
    PlayfabMap = 3,
    SteamWorkshopMap = 4,
}

/// <summary>Names of the four assets that a match on a board is made from.</summary>
public interface IMapDefinition : ISerializedSkinItemWithAvailableProperty
{
    string Map { get; }

    string Cards { get; }

    string Rules { get; }

    string GameView { get; }
}

/// <summary>A board that can be chosen.</summary>
public abstract class BaseMapDefinition(IMapDefinition item, string skin, string itemType)
    : SkinItemDefinitionActivation(item, skin, itemType, itemType),
        IMapDefinition
{
    public string Map { get; } = item.Map;

    public string Cards { get; } = item.Cards;

    public string Rules { get; } = item.Rules;

    public string GameView { get; } = item.GameView;

    public string ScreenshotPath => FolderPath + "/Screenshot";

    /// <summary>The same without its water.</summary>
    public string CellsPath => FolderPath + "/Map";

    public virtual MapDefinitionType DefinitionType => MapDefinitionType.Undefined;
}

/// <summary>A board for matches.</summary>
public class MapDefinition(IMapDefinition item, string skin) : BaseMapDefinition(item, skin, "Map")
{
    public override MapDefinitionType DefinitionType => MapDefinitionType.OfficialMap;
}

/// <summary>A board to begin a board of one's own with.</summary>
public sealed class MapPresetDefinition(IMapDefinition item, string skin) : BaseMapDefinition(item, skin, "MapPreset");

/// <summary>A board in its collection's file.</summary>
public sealed class SerializedMapDefinition : SerializedSkinItemWithAvailableProperty, IMapDefinition
{
    readonly MapConfig? _map = default;
    readonly CardsConfig? _cards = default;
    readonly RulesConfig? _rules = default;
    readonly GameViewConfig? _gameView = default;

    public string Map => NameOf(_map);

    public string Cards => NameOf(_cards);

    public string Rules => NameOf(_rules);

    public string GameView => NameOf(_gameView);

    static string NameOf(Asset? asset) => asset?.Name ?? "";
}
