namespace Mercavia.Engine;

/// <summary>
/// A button that buys: it says nothing but the price. What is too dear turns slate and still answers, so that somebody can say what is
/// missing.
/// </summary>
public sealed class PriceButton : TileButton
{
    Sticker? _less;

    public PriceLine Price { get; private set; } = null!;

    /// <summary>Over the upper right corner, for how much less it costs now. Made on first use.</summary>
    public Sticker Less => _less ??= Kit.Sticker(Object, "", Rect.Height < 96 ? 36 : 46);

    public bool TooDear
    {
        get => Skin.Dull;
        set
        {
            Skin.Dull = value;
            Color();
        }
    }

    internal void Build()
    {
        Spends = true;
        Price = Kit.Price(Face, "");
        Skin.Dress(worn =>
        {
            float letters = LettersIn(Rect.Height);
            Price.Letters = letters;
            Price.Ground = worn;
            // Sums get closer to the edges than words.
            Price.Fill(letters * .55f, 0, letters * .55f, 0);
        });
        StateChanged += _ => Color();
    }

    /// <summary>Locked it is only slate, as any other button.</summary>
    void Color() => Price.TooDear = TooDear && Interactable;
}
