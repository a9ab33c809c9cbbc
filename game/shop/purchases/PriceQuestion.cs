using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>
/// Asks before the player pays with what he has saved: one press too many, or one that was meant for what lay there a moment ago, costs him
/// nothing. The keys begin at no.
/// </summary>
public static class PriceQuestion
{
    /// <summary>Asks whether he wants a thing for its price.</summary>
    /// <param name="id">Of an item or a currency.</param>
    /// <returns>Takes the question back.</returns>
    public static IDisposable AskToBuy(this Entity services, string id, ulong count, IPrice price, Action buy)
    {
        var definition = services.SkinIndicatorFactory.GetDefinition(id)!;
        var thing = services.SkinIndicatorFactory.Describe(definition, count);
        var name =
            id == VirtualCurrency.Chips.ID ? Localization.GetRxLocale("store_dlg_chips", Formatter.FormatUlong(count))
            : id == VirtualCurrency.Gold.ID ? Localization.GetRxLocale("store_dlg_gold", Formatter.FormatUlong(count))
            : count > 1 ? Locales.GameUI.StoreDlgThing(Formatter.FormatUlong(count), new LiveWords(() => thing.Story!().Name))
            : Localization.GetRxLocale(definition.NameLocaleKey, [.. definition.NameLocaleArgs]);
        return services.LobbyUIManager.AskToPay(thing.Picture, name, price.Currency, price.Words, buy);
    }

    /// <summary>The same for what is no thing, as a turn of a wheel.</summary>
    /// <param name="sum">As it's written.</param>
    public static IDisposable AskToPay(
        this IUIManager<LogicAtomWindowLobby> windows,
        Picture art,
        IRxLocale? what,
        VirtualCurrency currency,
        string sum,
        Action pay
    )
    {
        // Of these he gets new ones each day.
        if (currency == VirtualCurrency.MovieTicket)
        {
            pay();
            return Disposable.Empty;
        }
        var question =
            currency == VirtualCurrency.Chips ? Locales.GameUI.StoreDlgPriceChips(sum)
            : currency == VirtualCurrency.Stardust ? Locales.GameUI.StoreDlgPriceStardust(sum)
            : currency == VirtualCurrency.RealMoney ? Locales.GameUI.BattlePassBtnPurchase(sum)
            : Locales.GameUI.StoreDlgPriceGold(sum);
        return windows.Ask(new DialogData(art, what).WithDescription(question).InDoubt(), pay);
    }
}
