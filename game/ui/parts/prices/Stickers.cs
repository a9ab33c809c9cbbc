namespace Mercavia;

/// <summary>What stickers on goods say.</summary>
public static class Stickers
{
    /// <summary>How much less it costs now. It hides when that's nothing, or all: then the price itself says so.</summary>
    public static void SetValue(this DiscountView sticker, IPrice? price, IPrice? before) =>
        sticker.Content = Prices.DiscountOf(price, before) is var less and > 0 and < 100 ? "−" + Formatter.FormatPercent((int)less) : "";

    /// <summary>How many times as much there is in it.</summary>
    public static void SetValue(this MultiplierView sticker, uint multiplier) => sticker.Content = $"×{multiplier}";
}
