/*
 * Shows a pass that rewards buying gold, as a panel on the right of the shop screen. Open prepares
 * the screen and the panel, and AddPass fills it with a head with a timer and three ranks, which
 * stand for the three states of a reward: taken, ready to take and still in progress.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>What buying gold adds up to, as it is to look. It belongs on the right of the gold store.</summary>
static class GoldPassSketch
{
    [Showcase("gold-pass", At = [1])]
    static void Open(SceneObject root)
    {
        Sketch.Begin(root, "Shop");
        AddPass(Kit.Panel(root).Place(1352, 136, 540, 916).Object);
    }

    static void AddPass(SceneObject panel)
    {
        var head = Kit.Surface(panel, new TileLook(Glaze.Iris, Radius.Button, Edge.Small, Gloss: false, Ornament: .14f))
            .Place(20, 20, 500, 204)
            .Object;
        // Centred on (400, 96), almost the crown's own middle at (402, 96), so the two should be
        // moved together.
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
        // The index picks the state, because the share can't: the first two ranks are both at 1,
        // yet one is taken and the other waits for its button. Reordering the ranks therefore
        // changes what they show.
        foreach (var (i, (name, prize, grade, share, sum)) in ranks.Index())
        {
            var rank = Kit.Hollow(panel, Radius.Button).Place(20, 240 + i * 220, 500, 208).Object;
            var item = Kit.Item(rank, Sketch.Of(prize, grade, name: name)).Place(18, 22, 136, 160);
            item.Owned = i == 0;
            Kit.Text(rank, TextStyle.Name, name).Place(176, 22, 300, 40);
            // A full bar turns green. For the last rank, .42 is 1 260 / 3 000, and the 1 740 named
            // below it is the remainder. All three are typed in separately and must agree.
            Kit.Progress(rank, share < 1 ? Glaze.Sun : Glaze.Leaf, share).Place(176, 70, 302, 34).Caption.Content = sum;
            if (i == 1)
                Kit.Button(rank, Glaze.Leaf, "Take").Place(176, 118, 302, 66);
            else
                Kit.Label(rank, i == 0 ? "It's yours" : "1 740 gold to go").Place(176, 116, 302, 34);
        }
    }
}
