/*
 * Draws the window of a closed chest from sample data, all in one method. The left side has the
 * chest on a stage with its rarity, its count and two ways to open it; the right side lays out
 * Contents as a grid. The order of that table is the order on the screen, since nothing sorts it.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>A box that is still closed, as it is to look.</summary>
static class LootboxSketch
{
    /// <summary>
    /// The fifteen entries make three rows of five. The row ends at 18 + 4 * 161 + 150 = 812 in a
    /// list 832 wide, so a sixth column does not fit without smaller steps.
    /// </summary>
    const int Columns = 5;

    /// <summary>
    /// Kept by hand with the things not yet owned first and the grade falling within each of the
    /// two groups. Grade is handed to Sketch.Of, and Chance is plain text under the item.
    /// </summary>
    static readonly (Picture Thing, int Grade, string Count, string Chance, bool Owned)[] Contents =
    [
        (Emoji.Dragon, 4, "", "1 %", false),
        (Emoji.Unicorn, 4, "", "1 %", false),
        (Emoji.MagicWand, 3, "", "3 %", false),
        (Picture.Named("peacock"), 3, "", "3 %", false),
        (Hoards.Gold(3), 3, "300", "4 %", false),
        (Emoji.Octopus, 2, "", "8 %", false),
        (Emoji.GameDie, 2, "×2-5", "11 %", false),
        (Hoards.Chips(2), 2, "50K", "11 %", false),
        (Emoji.AdmissionTickets, 1, "×3", "14 %", false),
        (Coins.Chip, 1, "5K", "14 %", false),
        (Picture.Named("fox"), 3, "", "4 %", true),
        (Emoji.Dolphin, 2, "", "8 %", true),
        (Emoji.Owl, 1, "", "4 %", true),
        (Picture.Named("crab"), 1, "", "3 %", true),
        (Emoji.Balloon, 1, "", "3 %", true),
    ];

    /// <summary>The box and how to open it on the left, what may be in it on the right: the rarest first, what one has last.</summary>
    [Showcase("lootbox", At = [1])]
    static void Open(SceneObject root)
    {
        // The grade is set in three places that have to agree: this glaze, the word Epic and the
        // four dots beside it.
        var grade = RarityLook.Glazes[3];
        var body = Sketch.OpenWindow(root, "Pirate's chest", 1480, 920, grade);
        var stage = Kit.Surface(body, new TileLook(grade, Radius.Panel, Edge.Button, Gloss: false, Shadow: false, Ornament: .14f))
            .Place(0, 0, 560, 576)
            .Object;
        Kit.Surface(stage, new GlowLook(SKColors.White.Faint(.75f))).At(.5f, .5f, 0, 0, 620, 620);
        Kit.Surface(stage, new PierLook()).At(.5f, 0, 0, 282, 540, 270);
        Kit.Art(stage, Chests.Of(Glaze.Coral), 470).At(.5f, 0, 0, 106).Shadow = null;
        var rarity = Kit.Surface(stage, new PlateLook(Ink.Dark.Faint(.62f), 100)).Place(20, 20, 168, 52).Object;
        Kit.Text(rarity, TextStyle.Strong, "Epic").Toned(SKColors.White).Place(20, 0, 64, 52);
        for (int i = 0; i < 4; i++)
            Kit.Surface(rarity, new PlateLook(SKColors.White, 5)).Place(84 + i * 17, 21, 10, 10);
        var count = Kit.Surface(stage, new TileLook(Glaze.Shell, 34, Edge.Small, Gloss: false)).At(1, 0, -20, 20, 112, 68).Object;
        Kit.Heading(count, "×12").Aligned(Alignment.Center).Fill(8, 0, 8, Edge.Small);

        // One box has no sum: the price is null and a key takes the place of the coin. Ten boxes
        // cost gold instead.
        var one = Kit.Button<LootboxConsumeButton>(body, Glaze.Sun, "Open one").Place(0, 604, 300, 112);
        one.Price.SetPrice(null);
        one.Price.Price.Coin = Emoji.Key;
        Kit.Button<LootboxConsumeButton>(body, Glaze.Sea, "Open 10").Place(320, 618, 240, 88).Price.SetPrice(Sketch.Gold(350));

        var list = Kit.Hollow(body, Radius.Panel).Place(584, 0, 832, 772).Object;
        foreach (var (i, (thing, rank, amount, chance, owned)) in Contents.Index())
        {
            // Entry 7, for example, goes to column 7 % 5 = 2 and row 7 / 5 = 1, which is x = 340
            // and y = 266.
            var (x, y) = (18 + i % Columns * 161, 18 + i / Columns * 248);
            var item = Kit.Item(list, Sketch.Of(thing, rank, amount)).Place(x, y, 150, 190);
            (item.Mark, item.Foot.Content) = (owned ? ItemMark.Taken : ItemMark.None, chance);
        }
    }
}
