/*
 * Draws the history of the balance twice, once for chips and once for items, from fixed rows. Both
 * showcases call Begin for the window, the stage on the left and the tabs, then AddHead for the
 * titles and the empty list, and then AddRow for each entry. They fill the rest of the row
 * themselves, with AddChange for the pill. Titles and cells are placed by separate numbers, so a
 * column moves only if both are changed.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>What came and went of late, as it is to look.</summary>
static class BalanceHistorySketch
{
    /// <summary>
    /// Each balance is the one after its change, and the newest row is first: 184 500 less 9 000 is
    /// the 175 500 of the next row. A new row has to keep this sum right.
    /// </summary>
    static readonly (string Date, string Time, string Change, string Balance)[] Changes =
    [
        ("24.12.2026", "07:12", "+9 000", "184 500"),
        ("24.12.2026", "06:48", "-5 000", "175 500"),
        ("23.12.2026", "22:05", "+45 000", "180 500"),
        ("23.12.2026", "21:31", "-25 000", "135 500"),
        ("23.12.2026", "21:30", "+3 000", "160 500"),
        ("22.12.2026", "19:14", "-10 000", "157 500"),
        ("22.12.2026", "18:52", "+18 000", "167 500"),
    ];

    /// <summary>
    /// Art is either "chest", a path with slashes, or the name of a figure, and Items tells them
    /// apart by that. Grade is an index into RarityLook.Glazes.
    /// </summary>
    static readonly (string Date, string Time, string Art, int Grade, string Name, bool Received)[] Things =
    [
        ("24.12.2026", "07:12", "phoenix-bird", 4, "Ember", true),
        ("24.12.2026", "07:11", "chest", 3, "Captain's Chest", false),
        ("23.12.2026", "22:05", "Dice/Skin23/Dice03", 3, "Jade Pair", true),
        ("23.12.2026", "21:58", "chest", 1, "Harbour Chest", true),
        ("22.12.2026", "19:20", "MoneySkin/Skin01/MoneySkin02", 3, "Dragon Gold", true),
        ("22.12.2026", "18:52", "octopus", 2, "Octavia", true),
        ("21.12.2026", "20:40", "crab", 0, "Pinch", false),
    ];

    /// <summary>The heap as it is now on the left, on the right how it came to be so, newest first.</summary>
    [Showcase("history", At = [1])]
    static void Chips(SceneObject root)
    {
        // The large sum repeats the balance of the first row by hand, so both have to change
        // together.
        var body = Begin(root, 0, Glaze.Sea, "184 500", "The last 50 changes\nof your balance");
        Kit.Art(body, Hoards.Chips(5), 430).Place(-12, 84).Shadow = null;
        var list = AddHead(body, ("Date", 28), ("Time", 222), ("What happened", 356), ("Balance", 700));
        foreach (var (i, (date, time, change, balance)) in Changes.Index())
        {
            var row = AddRow(list, i, date, time);
            // The sign is read from the data, where a loss has a plain hyphen. The proper minus is
            // put in afterwards, for display.
            bool isGain = change[0] == '+';
            AddChange(row, isGain, change.Replace("-", "−"));
            Kit.Text(row, TextStyle.Name, balance).Aligned(Alignment.Right).At(1, .5f, -76, 0, 200, 40);
            Kit.Art(row, Coins.Chip, 42).At(1, .5f, -24, 0).Shadow = null;
        }
    }

    /// <summary>The same for things: the newest stands large.</summary>
    [Showcase("history-items", At = [1])]
    static void Items(SceneObject root)
    {
        // Grade 4, "Ember" and the bird below repeat the first row of Things by hand.
        var body = Begin(root, 2, RarityLook.Glazes[4], "Ember", "The last 50 changes\nof your items");
        Kit.Surface(body, new PierLook()).Place(8, 286, 384, 192);
        Sketch.AddPawn(body, 200, 370, 4, "phoenix-bird", PlayerColor.Blue);
        var list = AddHead(body, ("Date", 28), ("Time", 222), ("Item", 356), ("What happened", 680));
        foreach (var (i, (date, time, art, grade, name, received)) in Things.Index())
        {
            var row = AddRow(list, i, date, time);
            var tile = Kit.Surface(row, new TileLook(RarityLook.Glazes[grade], Radius.Field, Edge.Small, Gloss: false, Shadow: false))
                .At(0, .5f, 346, 0, 64, 64)
                .Object;
            // A chest of grade 3 is coral and one of another grade leaf, so the Captain's Chest
            // and the Harbour Chest differ. Other art is looked up as in the inventory.
            var picture = art == "chest" ? Chests.Of(grade == 3 ? Glaze.Coral : Glaze.Leaf) : InventorySketch.Picture(art);
            // Art from a path gets the full 64 of its tile; figures and chests get 50 and so keep
            // a margin.
            Kit.Art(tile, picture, art.Contains('/') ? 64 : 50).At(.5f, .5f, 0, -2).Shadow = null;
            Kit.Text(row, TextStyle.Strong, name).At(0, .5f, 426, 0, 220, 40);
            // AddChange puts its pill at 344, where the item stands in this list, so it is moved
            // to the right edge and made a little narrower.
            AddChange(row, received, received ? "Received" : "Used").Rect.At(1, .5f, -20, 0, 190, 50);
        }
    }

    static SceneObject Begin(SceneObject root, int tab, Glaze glaze, string sum, string words)
    {
        // Both come before the window is filled, so the callers can use board and item pictures
        // once Begin returns.
        BoardPictures.AddTo(root.World);
        ItemPictures.AddTo(root.World);
        var body = Sketch.OpenWindow(root, "Balance history", 1400, 900);
        var stage = Kit.Surface(body, new TileLook(glaze, Radius.Panel, Edge.Button, Gloss: false, Shadow: false, Ornament: .12f))
            .Place(0, 0, 400, 752)
            .Object;
        Kit.Surface(stage, new GlowLook(SKColors.White.Faint(.85f))).At(.5f, 0, 0, 10, 540, 540);
        Kit.Text(stage, TextStyle.Title with { Size = 56 }, sum).On(glaze).Aligned(Alignment.Center).Place(16, 492, 368, 72);
        Kit.Text(stage, TextStyle.Strong with { Wraps = true }, words).On(glaze).Aligned(Alignment.Center).Place(16, 574, 368, 76);
        var tabs = Kit.Tabs(body).Place(424, 0, 912, 76);
        tabs.Add("Chips", Coins.Chip);
        tabs.Add("Gold", Coins.Gold);
        tabs.Add("Items", Emoji.WrappedGift);
        // Set after the tabs are added, since it is an index into them: 0 for chips, 2 for items.
        tabs.Selected = tab;
        return body;
    }

    static SceneObject AddHead(SceneObject body, params (string Name, float X)[] columns)
    {
        // The fourth title is set to the right and ends 34 before the edge of the list: at x = 700
        // it is 912 - 34 - 700 = 178 wide. The test counts on exactly four columns.
        foreach (var (i, (name, x)) in columns.Index())
            Kit.Label(body, name).Aligned(i == 3 ? Alignment.Right : Alignment.Left).Place(424 + x, 88, i == 3 ? 912 - 34 - x : 200, 34);
        return Kit.Hollow(body, Radius.Button).Place(424, 126, 912, 626).Object;
    }

    static SceneObject AddRow(SceneObject list, int place, string date, string time)
    {
        // A step of 87.4 for a height of 82 leaves a gap of 5.4. Seven rows end at 8 + 6 * 87.4 +
        // 82 = 614.4, just inside the list's 626; an eighth wouldn't fit.
        var row = Kit.Surface(list, new PlateLook(SKColors.White)).Place(8, 8 + place * 87.4f, 896, 82).Object;
        Kit.Text(row, TextStyle.Strong, date).At(0, .5f, 22, 0, 170, 40);
        Kit.Text(row, TextStyle.Strong with { Weight = Weight.Medium, Color = Ink.Soft }, time).At(0, .5f, 216, 0, 100, 40);
        return row;
    }

    /// <summary>Gains point up in leaf, losses down in coral.</summary>
    static Surface AddChange(SceneObject row, bool isGain, string words)
    {
        var glaze = isGain ? Glaze.Leaf : Glaze.Coral;
        // The caller gets the pill back and may move it, as Items does. Icon and words are placed
        // relative to the pill, so they go with it.
        var pill = Kit.Surface(row, new PlateLook(glaze.Light.Faint(.32f), 100)).At(0, .5f, 344, 0, 200, 50);
        Kit.Icon(pill.Object, isGain ? Symbol.CaretUpBold : Symbol.CaretDownBold, 24, glaze.Edge).At(0, .5f, 18, 0);
        // Words start at 44, clear of the icon, which ends at 18 + 24 = 42.
        Kit.Text(pill.Object, TextStyle.Strong, words).Toned(glaze.Edge).Aligned(Alignment.Center).Fill(44, 0, 16, 0);
        return pill;
    }
}
