using System.Globalization;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Rarities as texts.</summary>
public static class ItemRarityUtils
{
    /// <summary>Null for an item that isn't collected.</summary>
    public static RxLocale? GetRarityLocale(Log log, ItemRarity rarity)
    {
        RxLocale? locale = rarity switch
        {
            ItemRarity.Common => Locales.GameUI.RarityTxtCommon,
            ItemRarity.Uncommon => Locales.GameUI.RarityTxtUncommon,
            ItemRarity.Rare => Locales.GameUI.RarityTxtRare,
            ItemRarity.Epic => Locales.GameUI.RarityTxtEpic,
            ItemRarity.Legendary => Locales.GameUI.RarityTxtLegendary,
            _ => null,
        };
        if (locale == null)
            log.Error($"No locale for rarity {rarity}");
        return locale;
    }

    public static ItemRarity ParseRarity(Log log, string rawRarity)
    {
        if (int.TryParse(rawRarity, NumberStyles.Integer, CultureInfo.InvariantCulture, out int rarity))
            return (ItemRarity)rarity;
        log.Error("Failed to parse rarity from " + rawRarity);
        return ItemRarity.Undefined;
    }
}
