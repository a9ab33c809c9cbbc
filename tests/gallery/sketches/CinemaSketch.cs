/*
 * Builds the shop counter where things are paid for with movie tickets, in two states that differ
 * in the number of tickets, the chest already bought and whether the next ticket is waited for.
 * Open lays out the stage with the chests, the row of small goods and the box office. The ticket
 * count is handed to all three: AddPrice compares it with each price, and the box office shows it.
 * Bought chests and the waiting button carry a timer.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>The cinema, where things cost movie tickets, as it is to look.</summary>
static class CinemaSketch
{
    static readonly (string Name, Glaze Glaze, uint Price)[] Chests =
    [
        ("Harbour Chest", Glaze.Leaf, 6),
        ("Masked Chest", Glaze.Iris, 12),
        ("River Crate", Glaze.Sea, 8),
    ];

    /// <summary>
    /// A size of 0 means that there is no picture of its own and a booster is drawn instead. Such
    /// rows have to start at index 3, since AddGood takes 3 off to find the booster, and must
    /// follow the order of Boosters.All.
    /// </summary>
    static readonly (string Name, Picture Art, float Size, string Count, uint Price)[] Goods =
    [
        ("Chips", Hoards.Chips(3), 172, "2 000", 2),
        ("Stardust", Emoji.Sparkles, 118, "30", 2),
        ("Tournament ticket", Emoji.AdmissionTickets, 128, "1", 3),
        ("Even or Odd", default, 0, "2", 2),
        ("Double", default, 0, "1", 3),
        ("Throw Again", default, 0, "1", 4),
    ];

    /// <summary>The chests of the hour play on the stage, small things lie on the counter below; on the right where tickets come from.</summary>
    [Showcase("cinema", At = [1])]
    static void Open(SceneObject root) => Open(root, tickets: 14, bought: 2, isWaiting: false);

    /// <summary>After a film: the next ticket is waited for, and what costs too much is quiet.</summary>
    [Showcase("cinema-wait", At = [1])]
    static void Wait(SceneObject root) => Open(root, tickets: 2, bought: 1, isWaiting: true);

    static void Open(SceneObject root, int tickets, int bought, bool isWaiting)
    {
        Sketch.Begin(root, "Shop");
        ShopSketch.AddCounters(root, 3);

        var stage = Kit.Surface(root, new StageLook()).Place(28, 240, 1300, 478).Object;
        // bought is an index into Chests, so just one chest can be bought at a time; a number
        // outside the table would leave them all for sale.
        for (int i = 0; i < Chests.Length; i++)
            AddChest(stage, i, tickets, isBought: i == bought);
        // Six goods of 204, set 219.2 apart, end at 28 + 5 * 219.2 + 204 = 1328, flush with the
        // right edge of the stage above.
        for (int i = 0; i < Goods.Length; i++)
            AddGood(root, i, tickets).Place(28 + i * 219.2f, 738, 204, 314);
        AddBoxOffice(root, tickets, isWaiting);
    }

    static void AddChest(SceneObject stage, int place, int tickets, bool isBought)
    {
        var (name, glaze, price) = Chests[place];
        // The chests are centred at 258, 650 and 1042 on a stage 1300 wide, and the middle one is
        // larger. The layout relies on there being three.
        float x = 650 + (place - 1) * 392,
            size = place == 1 ? 330 : 280;
        Kit.Surface(stage, new GlowLook(SKColors.White.Faint(isBought ? .25f : .6f))).Place(x - 200, 40, 400, 400);
        // The namespace is needed because the Chests table of this class hides the type of the
        // same name.
        var chest = Kit.Art(stage, Mercavia.Chests.Of(glaze), size).Place(x - size / 2, place == 1 ? 34 : 66);
        (chest.Shadow, chest.Opacity) = (null, isBought ? .55f : 1);
        Kit.Text(stage, TextStyle.Name, name).OnWater().Aligned(Alignment.Center).Place(x - 170, 312, 340, 42);
        if (isBought)
        {
            // The timer is placed from the middle of the stage, while x counts from its left edge,
            // so 650 is taken off. For the first chest that gives 258 - 650 = -392.
            TimerView.OnWater(stage).At(.5f, 0, x - 650, 362, 0, 68).With(new(3, 12, 0));
        }
        else
            AddPrice(stage, price, tickets).Place(x - 120, 360, 240, 76);
    }

    static TileButton AddGood(SceneObject root, int place, int tickets)
    {
        var (name, art, size, count, price) = Goods[place];
        var good = Kit.Tile(root, Glaze.Shell);
        (good.Skin.Radius, good.Skin.Edge, good.Skin.Gloss) = (Radius.Panel, Edge.Large, false);
        Kit.Surface(good.Face, new OrnamentLook(Paper.Hollow, .5f, Radius.Panel)).Fill().TakesHits = false;
        Kit.Surface(good.Face, new GlowLook(Glaze.Sun.Light.Faint(.75f))).At(.5f, 0, 0, -24, 220, 220).TakesHits = false;
        // Taking off half the size centres each picture at y = 76 whatever its size: 118 starts at
        // 17, and 172 at -10, a little above the tile.
        if (size > 0)
            Kit.Art(good.Face, art, size).At(.5f, 0, 0, 76 - size / 2).Shadow = null;
        else
            Boosters.Add(good.Face, Boosters.All[place - 3], 124).At(.5f, 0, 0, 14, 158, 124);
        Kit.Heading(good.Face, count).Aligned(Alignment.Center).Place(12, 138, 180, 44);
        Kit.Label(good.Face, name).Aligned(Alignment.Center).Place(10, 182, 184, 30);
        AddPrice(good.Face, price, tickets).Place(18, 220, 168, 68);
        return good;
    }

    static TileButton AddPrice(SceneObject parent, uint price, int tickets)
    {
        var button = Kit.PriceButton(parent, Glaze.Sea);
        button.Show(new Price(VirtualCurrency.MovieTicket.ID, "", price));
        // A price equal to the tickets can still be paid. With 2 tickets the goods for 2 stay
        // lively and those for 3 and 4 are too dear; with 14 nothing is. Comparing uint with int
        // is done in long, so neither side wraps.
        button.TooDear = price > tickets;
        return button;
    }

    static void AddBoxOffice(SceneObject root, int tickets, bool isWaiting)
    {
        // The awning hangs over the panel, whose corners it hides.
        var office = Kit.Panel(root).Place(1352, 160, 540, 892).Object;
        var window = Kit.Surface(office, new PlateLook(Glaze.Sun.Light, Radius.Button, Lower: SKColor.Parse("#FFC65C")))
            .Place(20, 20, 500, 476)
            .Object;
        Kit.Surface(window, new OrnamentLook(SKColors.White, .3f, Radius.Button)).Fill();
        Kit.Surface(window, new GlowLook(SKColors.White.Faint(.9f))).At(.5f, .5f, 0, 20, 540, 540);
        Kit.Art(window, Emoji.Parrot, 340).Place(20, 112);
        Kit.Art(window, Emoji.Popcorn, 224).Place(280, 230);
        // The counter follows the parrot and the popcorn so that it covers their lower ends, which
        // reach to about 452 while it begins at 428.
        Kit.Surface(window, new TileLook(Glaze.Coral, Radius.Field, Edge.Large, Gloss: false)).Place(-10, 428, 520, 62);
        Kit.Surface(office, new AwningLook(Glaze.Coral)).Place(-10, -30, 560, 156);

        var own = Kit.Hollow(office, Radius.Button).Place(20, 534, 500, 168).Object;
        Kit.Art(own, Emoji.Ticket, 172).At(0, .5f, 28, 0);
        Kit.Label(own, "Your tickets").Place(228, 28, 250, 34);
        Kit.Text(own, TextStyle.Hero with { Size = 80 }, $"{tickets}").Place(226, 60, 250, 88);

        var get = Kit.Button(office, Glaze.Sun, "Get a ticket", Symbol.TicketFill).Place(20, 726, 500, 136);
        if (isWaiting)
            TimerView.On(get).With(new(1, 30, 0));
    }
}
