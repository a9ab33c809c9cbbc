using Newtonsoft.Json;

namespace Mercavia;

/// <summary>Texts that the catalogue keeps beside an item.</summary>
public interface ICustomDataProvider
{
    /// <summary>Null when there is none of that name; empty when the item has no texts at all.</summary>
    string? GetCustomProperty(string propertyName);
}

/// <summary>Reads them from a product's place in the catalogue.</summary>
public sealed class PlayfabCustomDataProvider(IProduct product) : ICustomDataProvider
{
    readonly Dictionary<string, string>? _data = product is IPlayFabProduct { CatalogItem.CustomData: { Length: > 0 } json }
        ? JsonConvert.DeserializeObject<Dictionary<string, string>>(json)
        : null;

    public string? GetCustomProperty(string propertyName) => _data == null ? "" : _data.GetValueOrDefault(propertyName);
}

/// <summary>The texts that the shop's windows know.</summary>
public interface IShopItemCustomData
{
    string? HeaderLocaleKey { get; }
    string? NameBigImage { get; }
    string? NameDisabledImage { get; }
    string? NameCurrencyImage { get; }
    string? PriceImage { get; }
    string? Discount { get; }
    string? Cooldown { get; }
    string? Multiplier { get; }
    string? BaseReward { get; }

    /// <summary>A cloud function to run after the purchase.</summary>
    string? PostCloudScriptAction { get; }
}

/// <inheritdoc cref="IShopItemCustomData"/>
public sealed class ShopItemCustomData(ICustomDataProvider? data = null) : IShopItemCustomData
{
    public string? HeaderLocaleKey => data?.GetCustomProperty("header");
    public string? NameBigImage => data?.GetCustomProperty("imageBig");
    public string? NameDisabledImage => data?.GetCustomProperty("imageDisabled");
    public string? NameCurrencyImage => data?.GetCustomProperty("currencyImage");
    public string? PriceImage => data?.GetCustomProperty("priceImage");
    public string? Discount => data?.GetCustomProperty("Discount");
    public string? Cooldown => data?.GetCustomProperty("CooldownInMinutes");
    public string? Multiplier => data?.GetCustomProperty("Multiplier");
    public string? BaseReward => data?.GetCustomProperty("BaseReward");
    public string? PostCloudScriptAction => data?.GetCustomProperty("PostAction");
}
