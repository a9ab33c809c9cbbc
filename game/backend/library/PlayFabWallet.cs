using Mercavia.Services;

namespace Mercavia.Backend;

/// <summary>What the player has of a currency, under an id of the program's own.</summary>
public interface ICurrency : IConsumable, ICountable, IGrantable, IIdentifiable;

/// <summary>All his currencies.</summary>
public interface IWallet : IRefreshable
{
    IReadOnlyList<ICurrency> Currencies { get; }
}

/// <summary>Keeps one object for each currency, whatever its balance becomes. Nobody can grant himself money: the backend would refuse.</summary>
/// <param name="currencyMap">Currency ids, and what the backend calls them.</param>
public sealed class PlayFabWallet(IContext context, IReadOnlyList<KeyValuePair<string, string>> currencyMap) : Entity(context), IWallet
{
    readonly List<Currency> _currencies = [];

    public IReadOnlyList<ICurrency> Currencies => _currencies;

    BackendClient Client => Context.Get<BackendClient>()!;

    public void Refresh(Action onComplete, Action onFailure) =>
        Client.Ask(
            this,
            new GetInventory(),
            owned =>
            {
                foreach (var (id, code) in currencyMap)
                    if (code == VirtualCurrency.RealMoney.ID)
                        continue;
                    else if (owned.Balances.TryGetValue(code, out int balance))
                        Find(id, code).Count = balance;
                    else
                        Log.Error($"The PlayFabVirtualCurrency is not found for the PlayFabVirtualCurrencyId \"{code}\"!");
                onComplete();
            },
            onFailure
        );

    Currency Find(string id, string code)
    {
        var currency = _currencies.Find(currency => currency.Id == id);
        if (currency == null)
            _currencies.Add(currency = new Currency(this, id, code));
        return currency;
    }

    sealed class Currency(PlayFabWallet wallet, string id, string code) : ICurrency
    {
        public string Id => id;

        public int Count { get; set; }

        public void Consume(uint count, Action onComplete, Action onFailure) =>
            wallet.Client.Ask(
                wallet,
                new SubtractCurrency(code, count),
                left =>
                {
                    Count = left.Balance;
                    onComplete();
                },
                onFailure
            );

        public void Grant(uint count, Action onComplete, Action onFailure) => onFailure();
    }
}
