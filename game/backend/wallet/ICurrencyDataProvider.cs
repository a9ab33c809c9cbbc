namespace Mercavia;

/// <summary>The player's balances, by the currencies' codes at the backend.</summary>
public interface ICurrencyDataProvider
{
    /// <summary>Balances are known anew. True says that the backend hasn't confirmed them yet.</summary>
    event EventHandler<bool> CurrencyDataUpdated;

    IReadOnlyCollection<string> GetAllCurrencies();

    /// <summary>0 for a currency that he has never had.</summary>
    int GetCurrencyValue(string currencyCode);

    void RequestUpdatedData();

    /// <summary>The same. One of the callbacks runs, once.</summary>
    void RequestUpdatedData(Action? onSuccess, Action? onFailure);

    /// <summary>Shows a balance without the bet that is on the table; with 0 there is none any more.</summary>
    void SetWage(string currencyCode, int wage);

    bool CanSubtract(string currencyCode, int delta);

    /// <summary>False, and nothing spent, when he has less.</summary>
    bool Subtract(string currencyCode, int delta);
}

public static class CurrencyDataProviderExtensions
{
    /// <summary>Listens to one update only.</summary>
    public static ICurrencyDataProvider OnCurrencyDataUpdated(this ICurrencyDataProvider provider, Action handler)
    {
        void Once(object? sender, bool isFakeUpdate)
        {
            provider.CurrencyDataUpdated -= Once;
            handler();
        }
        provider.CurrencyDataUpdated += Once;
        return provider;
    }
}
