namespace Mercavia;

/// <summary>What a player's money looks like.</summary>
public sealed class MoneySkinsDefinition(SerializedMoneySkinsDefinition item, string skin)
    : SkinItemDefinitionActivation(item, skin, MoneySkinType, MoneySkinType),
        ISkinItemDefinitionWithMapPreview
{
    public const string MoneySkinType = "MoneySkin";

    public BoardDecorationMoney MoneyType => item.MoneyType;

    public string MapPreviewPath => FolderPath + "/Money";
}

/// <summary>A look of money in its collection's file.</summary>
public sealed class SerializedMoneySkinsDefinition : SerializedSkinItemWithAvailableProperty
{
    readonly BoardDecorationMoney _moneyType = default;

    public BoardDecorationMoney MoneyType => _moneyType;
}
