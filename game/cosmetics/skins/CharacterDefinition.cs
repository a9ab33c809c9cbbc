namespace Mercavia;

/// <summary>A pawn and its portrait.</summary>
public sealed class CharacterDefinition() : SkinItemDefinition("Characters", "Character")
{
    /// <summary>The colour that it wears where nobody plays it.</summary>
    public PlayerColor DefaultColor { get; private set; } = PlayerColor.Blue;

    public string PortraitName => GetPortraitName(DefaultColor);

    /// <summary>Template of the pawn.</summary>
    public string PawnName => $"{FolderPath}/{ItemName}{ItemNumber}";

    public string GetPortraitName(PlayerColor color) => $"{FolderPath}/Avatars/Avatar{ItemNumber}Color{(int)color}";
}
