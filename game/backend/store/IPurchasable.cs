namespace Mercavia;

/// <summary>What something costs.</summary>
public interface IPrice
{
    /// <summary>The currency's code at the backend; blank for a price of the platform's own store.</summary>
    string Id { get; }

    string CurrencyCode { get; }

    /// <summary>Of real money in hundredths.</summary>
    uint Value { get; }

    /// <summary>"1.99 USD"</summary>
    string GetRealMoneyTextPrice();

    IPrice AddMultiplier(uint multiplier);
}

/// <summary>Something that can be bought.</summary>
public interface IPurchasable
{
    /// <summary>Null for what has none.</summary>
    IPrice? Price { get; }

    /// <summary>One of the callbacks runs, once.</summary>
    void Purchase(Action onComplete, Action onFailure);
}

/// <summary>The same with an id.</summary>
public interface IPurchasableItem : IPurchasable
{
    string Id { get; }
}

/// <summary>Something that a store lists.</summary>
public interface IProduct : IPurchasableItem;
