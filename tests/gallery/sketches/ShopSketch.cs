using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>The shop, as it is to look.</summary>
static class ShopSketch
{
    static readonly (string Name, string Amount, string Price)[] Packs =
    [
        ("A pinch of gold", "100", "0.99 €"),
        ("A purse of gold", "320", "2.99 €"),
        ("A pot of gold", "1 200", "4.99 €"),
        ("A casket of gold", "1 300", "9.99 €"),
        ("A chest of gold", "2 800", "19.99 €"),
        ("A dragon's bed of gold", "7 500", "49.99 €"),
    ];

    /// <summary>Counters along the top, heaps that grow from pack to pack, one of them in the sun; on the right what buying adds up to.</summary>
    [Showcase("shop", At = [1])]
    static void Gold(SceneObject root)
    {
        const int Best = 2;
        Sketch.Begin(root, "Shop");
        AddCounters(root, 1);
        for (int i = 0; i < Packs.Length; i++)
            AddPack(root, i, isBest: i == Best).Place(28 + i % 3 * 440, 240 + i / 3 * 416, 420, 396);
        AddPass(Kit.Panel(root).Place(1352, 136, 540, 916).Object);
    }

    public static void AddCounters(SceneObject root, int chosen)
    {
        var tabs = Kit.Tabs(root).Place(28, 136, 1300, 80);
        tabs.Add("Chips", Coins.Chip);
        tabs.Add("Gold", Coins.Gold);
        tabs.Add("Boosters", Emoji.HighVoltage);
        tabs.Add("Cinema", Emoji.Popcorn);
        tabs.Selected = chosen;
    }

    static TileButton AddPack(SceneObject root, int size, bool isBest)
    {
        var (name, amount, price) = Packs[size];
        var pack = Kit.Tile(root, Glaze.Shell);
        (pack.Skin.Radius, pack.Skin.Edge, pack.Skin.Gloss) = (Radius.Panel, Edge.Large, false);
        Kit.Surface(pack.Face, new OrnamentLook(Paper.Hollow, .5f, Radius.Panel)).Fill().TakesHits = false;
        Kit.Surface(pack.Face, new GlowLook(Glaze.Sun.Light.Faint(.75f))).At(.5f, 0, 0, -30, 320, 320).TakesHits = false;
        Kit.Art(pack.Face, Hoards.Gold(size)).At(.5f, 0, 0, 0, 272, 215).Shadow = null;
        var sum = Kit.Price(pack.Face, amount).Place(20, 212, 380, 52);
        (sum.Letters, sum.Old) = (TextStyle.Title.Size, isBest ? "600" : "");
        Kit.Label(pack.Face, name).Aligned(Alignment.Center).Place(20, 262, 380, 30);
        Kit.PriceButton(pack.Face, isBest ? Glaze.Sun : Glaze.Sea, price).Place(24, 302, 372, 72);
        if (isBest)
            Kit.Sticker(pack.Face, "×2", height: 64).At(1, 0, -16, 16);
        if (size > 2)
        {
            Kit.Art(pack.Face, Emoji.Sparkles, 40).Place(20, 18);
            Kit.Text(pack.Face, TextStyle.Strong, $"+{(size - 2) * 20}").Place(66, 20, 80, 36);
        }
        return pack;
    }

    static void AddPass(SceneObject panel)
    {
        var head = Kit.Surface(panel, new TileLook(Glaze.Iris, Radius.Button, Edge.Small, Gloss: false, Ornament: .14f))
            .Place(20, 20, 500, 204)
            .Object;
        Kit.Surface(head, new GlowLook(SKColors.White.Faint(.5f))).Place(280, -24, 240, 240);
        Kit.Art(head, Emoji.Crown, 168).Place(318, 12);
        Kit.Title(head, "Gold pass").On(Glaze.Iris).Place(26, 24, 290, 54);
        Kit.Text(head, TextStyle.Strong with { Wraps = true }, "Gifts for those\nwho buy gold")
            .On(Glaze.Iris)
            .Aligned(Alignment.Upper | Alignment.Left)
            .Place(27, 78, 290, 68);
        TimerView.Bare(head, ground: Glaze.Iris).Place(26, 146, 0, 44).With(new(12, 4, 0, 0));

        (string Name, Picture Prize, int Grade, float Share, string Sum)[] ranks =
        [
            ("Ten Doubles", Emoji.GameDie, 1, 1, "300"),
            ("Signor Volpe", Picture.Named("fox"), 3, 1, "1 000"),
            ("Lady Sparkle", Emoji.Unicorn, 4, .42f, "1 260 / 3 000"),
        ];
        foreach (var (i, (name, prize, grade, share, sum)) in ranks.Index())
        {
            var rank = Kit.Hollow(panel, Radius.Button).Place(20, 240 + i * 220, 500, 208).Object;
            var item = Kit.Item(rank, Sketch.Of(prize, grade, name: name)).Place(18, 22, 136, 160);
            item.Owned = i == 0;
            Kit.Text(rank, TextStyle.Name, name).Place(176, 22, 300, 40);
            Kit.Progress(rank, share < 1 ? Glaze.Sun : Glaze.Leaf, share).Place(176, 70, 302, 34).Caption.Content = sum;
            if (i == 1)
                Kit.Button(rank, Glaze.Leaf, "Take").Place(176, 118, 302, 66);
            else
                Kit.Label(rank, i == 0 ? "It's yours" : "1 740 gold to go").Place(176, 116, 302, 34);
        }
    }
}
