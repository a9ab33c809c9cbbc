/*
 * Holds an amount with its currency; a changed price is a new record. For real money, 199 with
 * "USD" reads "1.99 USD", with a point in any system language.
 */
using System.Globalization;

namespace Mercavia;

/// <inheritdoc cref="IPrice"/>
public sealed record Price(string Id, string CurrencyCode, uint Value) : IPrice
{
    /// <summary>In a currency of the game.</summary>
    public Price(string id, int value)
        : this(id, "", (uint)value) { }

    public string GetRealMoneyTextPrice() => string.Create(CultureInfo.InvariantCulture, $"{Value / 100m} {CurrencyCode}");

    /// <summary>
    /// Wraps past uint.MaxValue instead of throwing.
    /// </summary>
    public IPrice AddMultiplier(uint multiplier) => this with { Value = unchecked(Value * multiplier) };
}
