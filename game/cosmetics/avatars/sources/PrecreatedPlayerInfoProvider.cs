using System.Globalization;

namespace Mercavia;

/// <summary>Name and face for a player who has told neither. They follow from his id, so that everybody sees the same.</summary>
public sealed class PrecreatedPlayerInfoProvider(string playerId, IDefinitionsCollection<CharacterDefinition> characterDefinitions)
{
    /// <summary>0 for an id that is no number.</summary>
    public long PlayerID { get; } =
        long.TryParse(playerId, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out long id) ? id : 0;

    /// <summary>The ones that every player has.</summary>
    CharacterDefinition[] CharacterDefinitions => [.. characterDefinitions.Definitions.Where(character => character.IsAlwaysAvailable)];

    public string GetPlayerName()
    {
        string[] names = Localization.GetTranslation("precreated_names").Split('/');
        return names[GetFakeIndex(names.Length)];
    }

    public string? GetPlayerAvatar()
    {
        var characters = CharacterDefinitions;
        return characters.Length > 0 ? characters[GetFakeIndex(characters.Length)].PortraitUrl : null;
    }

    /// <summary>A place in a list, from 0 to its length.</summary>
    public int GetFakeIndex(int length)
    {
        long quotient = PlayerID / length;
        return (int)Math.Abs(quotient == 0 ? PlayerID : PlayerID % quotient);
    }
}

/// <summary>What a player has before he chooses anything.</summary>
public sealed class DefaultPlayerItemProvider
{
    const string DEFAULT_DICE_SKIN_ID = "0";
    const int DEFAULT_MONEY_TYPE = 0,
        DEFAULT_BUILDING_TYPE = 0;

    public string GetDefaultDiceSkinID() => DEFAULT_DICE_SKIN_ID;

    public int GetDefaultMoneyType() => DEFAULT_MONEY_TYPE;

    public int GetDefaultBuildingType() => DEFAULT_BUILDING_TYPE;
}
