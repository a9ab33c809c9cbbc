/*
 * Puts together a tooltip's name, rarity and set as plain strings. They are read at the moment of
 * the call, so a text made earlier doesn't follow a change of language; SkinIndicatorFactory
 * therefore keeps a function that calls Tell anew. A part that has no words becomes an empty
 * string.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>What tooltips say of items, in the present language.</summary>
static class ItemStories
{
    public static ThingStory Tell(Log log, IItemDefinition definition, ItemRarity rarity, ulong count = 1) =>
        new(
            definition is VirtualCurrenciesDefinition
                ? Say(NameOf(definition.ItemId, count))
                : Localization.GetTranslation(definition.NameLocaleKey, [.. definition.NameLocaleArgs]),
            Say(rarity == ItemRarity.Undefined ? null : ItemRarityUtils.GetRarityLocale(log, rarity)),
            // Tickets belong to no set.
            definition is SkinItemDefinitionBase collectable
            && Localization.HasWord(collectable.KeySet)
                ? Localization.GetTranslation(collectable.KeySet)
                : ""
        );

    /// <summary>
    /// Reads the text once and disposes of it; null is allowed and gives "".
    /// </summary>
    static string Say(IRxLocale? text)
    {
        using (text)
            return text?.CurrentValue ?? "";
    }

    /// <summary>
    /// The count matters only for tournament tickets: 2 take the plural, 1 or 0 the singular. The
    /// guarded case has to stay first.
    /// </summary>
    static IRxLocale? NameOf(string currency, ulong count) =>
        currency switch
        {
            "chips" => Locales.GameUI.StoreBtnChips,
            "gold" => Locales.GameUI.StoreBtnGold,
            "stardust" => Locales.GameUI.StorecinemaTxtItemStardust,
            "tournamentTickets" when count > 1 => Locales.GameUI.StorecinemaTxtItemTournamenttickets,
            "tournamentTickets" => Locales.GameUI.StorecinemaTxtItemTournamentticket,
            "movieticket" => Locales.GameUI.CinemaTicketTxtName,
            "hearts" => Locales.GameUI.Hearts,
            "tournamentpointsv22" => Locales.GameCommon.ResultTxtTableCups,
            _ => null,
        };
}
