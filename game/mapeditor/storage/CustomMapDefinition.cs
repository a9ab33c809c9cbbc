namespace Mercavia;

/// <summary>Behind every entry for a board that somebody has made: its parts come from the room where it's played.</summary>
public sealed record CustomMapSerializedData(string ItemId) : IMapDefinition
{
    public string Map => ModificationConstants.CustomTableName;

    public string Cards => ModificationConstants.CustomDeckName;

    public string Rules => ModificationConstants.CustomRulesName;

    public string GameView => ModificationConstants.DefaultGameViewName;

    public bool IsAlwaysAvailable => true;

    public string ItemNumber => "00";
}

/// <summary>A board that a player has made, where boards are chosen.</summary>
public class CustomMapDefinitionBase(string itemId, MapDefinitionType type, LocaleKey name, LocaleKey description)
    : MapDefinition(new CustomMapSerializedData(itemId), MapDefinitionUtil.CustomMapSkinId)
{
    public override MapDefinitionType DefinitionType => type;

    public override LocaleKey LockitKeyName => name;

    public override LocaleKey LockitKeyDescription => description;
}

/// <summary>One that is in the catalogue.</summary>
public sealed class CustomMapDefinition(string itemId, string name, DateTime? creationDate, DateTime? lastEditDate)
    : CustomMapDefinitionBase(itemId, MapDefinitionType.PlayfabMap, "custom_map_txt_header", "custom_map_txt_description")
{
    public string Name => name;

    public string CreationDate => Write(creationDate);

    public string LastEditDate => Write(lastEditDate ?? creationDate);

    public override string[] NameLocaleArgs => [Name];

    public override string[] DescriptionLocaleArgs => [CreationDate, LastEditDate];

    static string Write(DateTime? date) => date is { } day ? Formatter.FormatDate(day) : "";
}

/// <summary>The one that was played last.</summary>
public sealed class CustomMapLastPlayedMapDefinition(DateTime usedDate)
    : CustomMapDefinitionBase(
        MapDefinitionUtil.LastPlayedMapId,
        MapDefinitionType.LastPlayedMap,
        "editor_load_map_last_played_map_header",
        "editor_load_map_last_played_map_info"
    )
{
    public override string[] DescriptionLocaleArgs => [Formatter.FormatDate(usedDate)];
}

/// <summary>A place where the player can keep another one.</summary>
public sealed class CustomMapFreeSlotDefinition()
    : CustomMapDefinitionBase(
        MapDefinitionUtil.FreeSlotId,
        MapDefinitionType.FreeSlot,
        "editor_load_map_free_slot_header",
        "editor_load_map_free_slot_info"
    )
{
    public override string[] DescriptionLocaleArgs => [$"{UserMapManager.Places}"];
}

public static class MapDefinitionUtil
{
    public const string FreeSlotId = "FreeSlot",
        LastPlayedMapId = "LastPlayedMap",
        CustomMapSkinId = "Skin00";

    /// <summary>The board of a room, of which nobody there has to know more than that somebody has made it.</summary>
    public static MapDefinition CreateGenericCustomMap() =>
        new CustomMapDefinitionBase(
            "",
            MapDefinitionType.PlayfabMap,
            "custom_map_generic_txt_header",
            "custom_map_generic_txt_description"
        );
}
