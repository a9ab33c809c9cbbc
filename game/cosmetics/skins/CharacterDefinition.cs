namespace Mercavia;

/// <summary>A pawn and its portraits.</summary>
public sealed class CharacterDefinition(SerializedCharacterDefinition item, string skin)
    : SkinItemDefinitionActivation(item, skin, "Characters", "Character")
{
    /// <summary>Portraits come with the game. Addresses of this kind are answered from its own pictures.</summary>
    public const string PortraitsRoot = "mercavia://characters/images";

    /// <summary>The colour that it wears where nobody plays it.</summary>
    public PlayerColor DefaultColor { get; set; } = item.PlayerColor;

    public string PortraitName => GetPortraitName(DefaultColor);

    /// <summary>Template of the pawn.</summary>
    public string PawnName => $"{FolderPath}/{ItemName}{ItemNumber}";

    /// <summary>The portrait's address, for players who show it as their avatar.</summary>
    public string PortraitUrl => PortraitsRoot + item.AvatarUrl;

    public string GetPortraitName(PlayerColor color) => $"{FolderPath}/Avatars/Avatar{ItemNumber}Color{(int)color}";

    /// <summary>What a pawn of drawn frames wears in a player's colour.</summary>
    public string GetTextureByColor(PlayerColor color) => $"{PawnName}Color{(int)color}";
}

/// <summary>A character in its collection's file.</summary>
public sealed class SerializedCharacterDefinition : SerializedSkinItemWithAvailableProperty
{
    readonly PlayerColor _defaultColor = PlayerColor.Undefined;
    readonly string _avatarUrl = "";

    public PlayerColor PlayerColor => _defaultColor;

    public string AvatarUrl => _avatarUrl;
}
