using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>Puts prices of the store on the pieces of the kit, with the pictures of their currencies.</summary>
public static class Prices
{
    /// <summary>Says a price, or that there is none.</summary>
    /// <param name="before">What it was. It shows only while it was higher.</param>
    public static void Show(this PriceLine line, IPrice? price, IPrice? before = null)
    {
        line.Coin = price is { Value: > 0 } ? price.Coin : default;
        line.Say(price is { Value: > 0 } ? price.Words : Locales.GameUI.ContentPreviewStackLootboxFreeTxt);
        line.Old = DiscountOf(price, before) > 0 ? before!.Words : "";
    }

    /// <summary>The same on a button, which also tells the discount.</summary>
    public static void Show(this PriceButton button, IPrice? price, IPrice? before = null)
    {
        button.Price.Show(price, before);
        button.Less.SetValue(price, before);
    }

    /// <summary>The same for the player of this machine: a button whose price he can't pay turns slate, and wakes when he can.</summary>
    public static void ShowPrice(this Entity services, PriceButton button, IPrice? price, IPrice? before = null)
    {
        button.Show(price, before);
        button.Object.GetOrAdd<PurseWatch>().Follow(services.CurrencyDataProvider, price, isTooDear => button.TooDear = isTooDear);
    }

    /// <summary>The same for a button that says something else.</summary>
    public static void ShowPrice(this Entity services, LootboxConsumeButton button, IPrice? price)
    {
        button.Price.SetPrice(price);
        button
            .Object.GetOrAdd<PurseWatch>()
            .Follow(services.CurrencyDataProvider, price, isTooDear => button.Skin.Dull = button.Price.Price.TooDear = isTooDear);
    }

    /// <summary>Percent off; 0 without a higher price before.</summary>
    public static int DiscountOf(IPrice? price, IPrice? before) =>
        before is { Value: > 0 } && (price?.Value ?? 0) < before.Value
            ? (int)Math.Round(Math.Round(1 - (price?.Value ?? 0) / (double)before.Value, 2) * 100)
            : 0;

    extension(IPrice price)
    {
        /// <summary>In a currency of the game, which the player has in his purse.</summary>
        public bool IsInCoins => string.IsNullOrWhiteSpace(price.CurrencyCode);

        /// <summary>Gold unless it says otherwise.</summary>
        public VirtualCurrency Currency =>
            !price.IsInCoins ? VirtualCurrency.RealMoney
            : VirtualCurrency.GetByID(price.Id) is { IsNotEmpty: true } currency ? currency
            : VirtualCurrency.GetByAlias(price.Id) is { IsNotEmpty: true } named ? named
            : VirtualCurrency.Gold;

        public string Words => price.IsInCoins ? Formatter.FormatUint(price.Value) : price.GetRealMoneyTextPrice();

        public Picture Coin => price.Currency.Coin;
    }

    extension(VirtualCurrency currency)
    {
        /// <summary>None for money of the world outside.</summary>
        public Picture Coin =>
            currency == VirtualCurrency.Chips ? Coins.Chip
            : currency == VirtualCurrency.Gold ? Coins.Gold
            : currency == VirtualCurrency.MovieTicket ? Emoji.Ticket
            : currency == VirtualCurrency.TournamentTickets ? Emoji.AdmissionTickets
            : currency == VirtualCurrency.Stardust ? Emoji.Sparkles
            : currency == VirtualCurrency.Hearts ? Emoji.RedHeart
            : default(Picture);
    }

    /// <summary>Tells whether the purse holds enough, now and after every change, while its object stands.</summary>
    sealed class PurseWatch : Component
    {
        IDisposable? _following;

        public void Follow(ICurrencyDataProvider purse, IPrice? price, Action<bool> tell)
        {
            _following?.Dispose();
            void Check(object? sender, bool isUnconfirmed) =>
                tell(
                    price is { Value: > 0, IsInCoins: true }
                        && !purse.CanSubtract(price.Currency.ID, (int)Math.Min(price.Value, int.MaxValue))
                );
            purse.CurrencyDataUpdated += Check;
            _following = Disposable.Create(() => purse.CurrencyDataUpdated -= Check).AddTo(this);
            Check(null, false);
        }
    }
}
