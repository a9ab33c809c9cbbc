using System.Globalization;

namespace Mercavia;

/// <inheritdoc cref="IPrice"/>
public sealed record Price(string Id, string CurrencyCode, uint Value) : IPrice
{
    public string GetRealMoneyTextPrice() => string.Create(CultureInfo.InvariantCulture, $"{Value / 100m} {CurrencyCode}");

    public IPrice AddMultiplier(uint multiplier) => this with { Value = unchecked(Value * multiplier) };
}
