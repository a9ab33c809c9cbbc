using Mercavia.Engine;

namespace Mercavia;

/// <summary>A button that says what it does, with the price of that on its lower edge.</summary>
public sealed class LootboxConsumeButton : LabelButton
{
    LootboxConsumePrice? _price;

    public LabelButton Button => this;

    /// <summary>Made on first use.</summary>
    public LootboxConsumePrice Price => _price ??= Kit.PricePill(Object);
}

public static class LootboxConsumePriceExtensions
{
    /// <param name="showsFree">Whether it says so when there is no price; else it hides.</param>
    public static void SetPrice(this LootboxConsumePrice pill, IPrice? price, bool showsFree = true)
    {
        pill.Object.Active = price != null || showsFree;
        pill.Price.Show(price);
    }
}
