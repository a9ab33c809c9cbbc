namespace Mercavia.Engine;

// What is bought, counted and reduced.
public static partial class Kit
{
    /// <summary>A coin and a sum on paper, as in a line "Price".</summary>
    public static PriceLine Price(SceneObject parent, Phrase sum, Picture coin = default)
    {
        var price = parent.AddRect("Price").Add<PriceLine>();
        price.Build();
        price.Coin = coin;
        price.Say(sum);
        return price;
    }

    /// <summary>A button that says its price, 162 by 78. Letters and coin grow with it: the one thing to buy on a screen is 132 high.</summary>
    public static PriceButton PriceButton(SceneObject parent, Glaze glaze, Phrase sum = default, Picture coin = default)
    {
        var button = Tile<PriceButton>(parent, "Buy", glaze);
        button.Rect.Size = new(162, 78);
        button.Build();
        button.Price.Coin = coin;
        button.Price.Say(sum);
        return button;
    }

    /// <summary>What it costs to press a button that says something else: a pill on its lower edge, unless it is put elsewhere.</summary>
    public static PricePill PricePill(SceneObject parent, Phrase sum = default, Picture coin = default, float height = 46)
    {
        var pill = parent.AddRect("Price").Add<PricePill>();
        pill.Build(height);
        pill.Price.Coin = coin;
        pill.Price.Say(sum);
        return pill.At(.5f, 1, 0, height * .65f, 0, height);
    }

    /// <summary>"−20 %" or "×2", over the upper right corner unless it is put elsewhere.</summary>
    public static Sticker Sticker(SceneObject parent, string words, float height = 46, Glaze? glaze = null)
    {
        var sticker = parent.AddRect("Sticker").Add<Sticker>();
        sticker.Build(glaze ?? Glaze.Coral, height);
        sticker.Content = words;
        // Little of it lies on the thing itself, which may have something to say there.
        return sticker.At(1, 0, 8, -height * .7f);
    }

    /// <summary>How many of something, between a minus and a plus, 236 by 68.</summary>
    public static Counter Counter(SceneObject parent, int max, int value = 0)
    {
        var counter = parent.AddRect("Counter").Add<Counter>();
        counter.Rect.Size = new(236, 68);
        counter.Build(max, value);
        return counter;
    }

    internal static HoldButton HoldButton(SceneObject parent, Glaze glaze, Picture icon)
    {
        var button = Tile<HoldButton>(parent, "Button", glaze);
        button.Icon.Picture = icon;
        return button;
    }
}
