/*
 * Picks the words and buttons of the dialog for a purse that is too small. Movie tickets and
 * stardust are settled first, with a plain notice and a button that closes it. For other
 * currencies a store is chosen, and the player is offered the way there only if the window manager
 * has that store's window. Otherwise he reads a general notice.
 */
namespace Mercavia;

public static class NotEnough
{
    /// <summary>Tells a player that his purse is too small, and leads to where it's filled, if the game has such a place.</summary>
    /// <param name="reason">Said instead of the usual words.</param>
    public static DialogHandle TellNotEnough(
        this IUIManager<LogicAtomWindowLobby> windows,
        VirtualCurrency currency,
        IRxLocale? reason = null
    )
    {
        var dialog = new DialogData(currency.Coin, Locales.GameUI.RulesTxtSection4Header).OfTrouble();
        // These aren't for sale.
        if (currency == VirtualCurrency.MovieTicket || currency == VirtualCurrency.Stardust)
            return windows.Tell(
                dialog
                    .WithDescription(
                        currency == VirtualCurrency.Stardust
                            ? Locales.GameUI.StorecinemaTxtNostardust
                            : Locales.GameUI.StorecinemaTxtNotickets
                    )
                    .WithButton(Locales.GameUI.GuiBtnOk, ButtonCommands.Close)
            );
        // Whatever isn't chips goes with the gold store here, so tickets and stardust must have
        // returned before this line. The window and the command are picked together, as the button
        // has to open the very store that is checked below.
        var (store, way) =
            currency == VirtualCurrency.Chips
                ? (LogicAtomWindowLobby.WndChipsStore, ButtonCommands.OpenChipStore)
                : (LogicAtomWindowLobby.WndGoldStore, ButtonCommands.OpenGoldStore);
        // The caller's reason replaces the usual words only where a store can be offered.
        return windows.Tell(
            windows.HasWindow(store)
                ? dialog
                    .WithDescription(
                        reason
                            ?? (
                                currency == VirtualCurrency.Chips
                                    ? Locales.GameUI.StoreboostersTxtNotEnoughChips
                                    : Locales.GameUI.StoreboostersTxtNotEnoughGold
                            )
                    )
                    .WithButton(Locales.GameUI.NotEnoughGoldBtnBuy, way)
                    .WithButton(Locales.GameUI.NotEnoughGoldBtnLater, ButtonCommands.Close)
                : dialog
                    .WithDescription(Locales.GameCommon.FeedbackTxtInsufficientFunds)
                    .WithButton(Locales.GameUI.GuiBtnOk, ButtonCommands.Close)
        );
    }
}
