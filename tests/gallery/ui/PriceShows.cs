/*
 * Lays price buttons out in a grid, with a column for each pair of current and former price and a
 * row for each state, small buttons above and large ones below. Under the grid come chest buttons
 * with a price, an offer and a plain price line. It is all built straight from Kit on one panel,
 * without a running game.
 */
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>What things cost, in all its states.</summary>
static class PriceShows
{
    /// <summary>
    /// Virtual currencies go into the first argument and leave the second empty. The dollar prices
    /// at the end of Prices do it the other way round.
    /// </summary>
    static Price Chips(uint sum) => new(VirtualCurrency.Chips.ID, "", sum);

    static Price Gold(uint sum) => new(VirtualCurrency.Gold.ID, "", sum);

    [Showcase("price")]
    static void Prices(SceneObject root)
    {
        Kit.Sea(root);
        var panel = Kit.Panel(root).Place(28, 28, 1864, 1024).Object;
        (string Name, IPrice? Now, IPrice? Before)[] prices =
        [
            ("A price", Gold(120), null),
            ("A long one", Chips(1_250_000), null),
            ("Less than before", Gold(120), Gold(150)),
            ("Both are long", Chips(990_000), Chips(1_250_000)),
            ("Nothing", null, null),
            ("Nothing any more", null, Gold(50)),
        ];
        (string Name, Action<PriceButton> Put)[] states =
        [
            ("", static _ => { }),
            ("Too dear", static button => button.TooDear = true),
            ("Locked", static button => button.Interactable = false),
        ];
        foreach (var (column, (name, now, before)) in prices.Index())
        {
            // A step of 304 leaves 24 between buttons 280 wide, and the sixth column ends at 36 +
            // 5 * 304 + 280 = 1836, inside the panel's 1864.
            float x = 36 + column * 304;
            Kit.Text(panel, TextStyle.Strong, name).Beside().Place(x, 16, 280, 40);
            foreach (var (row, (_, put)) in states.Index())
            {
                // Nothing is never too dear.
                if (now == null && row == 1)
                    continue;
                var small = Kit.PriceButton(panel, Glaze.Sea).Place(x, 76 + row * 96);
                small.Show(now, before);
                // The state is set after the price, on a button that is already filled.
                put(small);
                // The large rows start at 380, 532 and 684, and the last ends at 816, above the
                // chest buttons at 856.
                var large = Kit.PriceButton(panel, row == 0 ? Glaze.Sun : Glaze.Sea).Place(x, 380 + row * 152, 280, 132);
                large.Show(now, before);
                put(large);
            }
        }
        foreach (
            var (i, (words, price)) in new (string, IPrice?)[]
            {
                ("Open one", null),
                ("Open 10", Gold(350)),
                ("Open 100", Chips(1_250_000)),
            }.Index()
        )
        {
            var button = Kit.Button<LootboxConsumeButton>(panel, i == 0 ? Glaze.Sun : Glaze.Sea, words).Place(36 + i * 304, 856, 280, 100);
            button.Price.SetPrice(price);
            // Sets both flags from one comparison, so the third button is dull and too dear, and
            // the first two are neither.
            button.Skin.Dull = button.Price.Price.TooDear = i == 2;
        }
        var offer = OfferPriceView.Add(panel).Place(960, 850, 540, 120);
        offer.Show(Gold(400), Gold(1000));
        var line = Kit.Price(panel, "").Place(1530, 880, 280, 60);
        line.Show(new Price("", "USD", 199), new Price("", "USD", 499));
    }
}
