/*
 * Turns the reason text of a balance or item change into the phrase a history row shows. Both
 * public Say overloads hand the reason and a gain flag to the private one, which looks up the
 * first word that KindOf cuts from the reason. The flag matters only where no word matches.
 * IsUnpacked tests the same first word, so an item row picks its pill by the same rule that picks
 * its phrase.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>What a history says of why something came or went: mostly the place where it happened, by its name in the menus.</summary>
static class ChangeReasons
{
    /// <summary>It has left the inventory, and is the player's for good.</summary>
    public static bool IsUnpacked(ItemChange change) => KindOf(change.Reason) == "activated";

    /// <summary>
    /// A change of zero counts as no gain, just as it does for the pill of the currency row.
    /// </summary>
    public static Phrase Say(BalanceChange change) => Say(change.Reason, change.Change > 0);

    public static Phrase Say(ItemChange change) => Say(change.Reason, change.IsReceived);

    /// <summary>Behind it stands which letter, chest or product it was.</summary>
    static string KindOf(string reason) => reason.Split(' ', '_')[0];

    /// <summary>
    /// Matching is case-sensitive and sees the first word only. "daily bonus" and "daily 3" both
    /// give "daily", so that arm looks at the whole reason again, and nothing but the exact "daily
    /// bonus" gets the bonus header. An empty reason gives an empty word and ends in the last arm.
    /// </summary>
    static Phrase Say(string reason, bool isGain) =>
        KindOf(reason) switch
        {
            "bet" => Locales.GameUI.CreateroomTxtAnte,
            "match" => Locales.GameUI.BalanceHistoryTxtMatch,
            "bought" => Locales.GameUI.StoreTxtHeader,
            "offer" => Locales.GameUI.LobbyTxtOffer,
            "letter" => Locales.GameUI.NotificationsTxtHeader,
            "wheel" => Locales.GameUI.FortuneRouletteTxtMainMenuButton,
            "exchanged" => Locales.GameUI.ExchangeTxtHeader,
            "cinema" => Locales.GameUI.StorecinemaTxtHeader,
            "daily" => reason == "daily bonus" ? Locales.GameUI.DailybonusTxtHeader : Locales.GameUI.DailyTasksTxtHeader,
            "quest" => Locales.GameUI.LeaguesTxtHeader,
            "tournament" => Locales.GameCommon.TournamentTxtHeader,
            "GoldPass" => Locales.GameUI.GoldpassTxtHeader,
            "InvestorPass" => Locales.GameUI.MainmenuBtnInvestorPass,
            "code" or "coupon" => Locales.GameUI.PromocodesWndHeaderTxt,
            "lesson" => Locales.GameUI.MainmenuBtnTutorial,
            "welcome" => Locales.GameUI.BalanceHistoryTxtWelcome,
            "from" => Locales.GameUI.BalanceHistoryTxtFromChest,
            "opened" or "keys" => Locales.GameUI.BalanceHistoryTxtOpened,
            "activated" => Locales.GameUI.BalanceHistoryTxtUnpacked,
            "turned" => Locales.GameUI.BalanceHistoryTxtStardust,
            "booster" => Locales.GameUI.StoreBtnBoosters,
            "sticker" or "basket" => Locales.GameCommon.EmojiTxtSmiles,
            _ => isGain ? Locales.GameUI.BalanceHistoryItemReceivedTxt : Locales.GameUI.BalanceHistoryItemConsumedTxt,
        };
}
