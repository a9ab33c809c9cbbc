namespace Mercavia;

/// <inheritdoc cref="ICapitalistRouletteManager"/>
public sealed class CapitalistRouletteManager(IContext context, string key) : RouletteManagerBase(context, key), ICapitalistRouletteManager
{
    public int SpinCost => Data?.CurrentSpinCost ?? 0;

    /// <summary>Nobody turns it with his last chip.</summary>
    public override bool CanSpin => IsFresh && CurrencyDataProvider.GetCurrencyValue(VirtualCurrency.Chips.ID) > SpinCost;
}
