/*
 * Shows the card of a tapped city over the running board. Open first sets up the board through
 * HudShows, giving two cities to the green player and lighting the tapped one, then builds a
 * window on top. The window has the plot and its owner on the left, the price and rent of each
 * level on the right, and the progress in the group below. AddPlot draws plots for both places,
 * and AddLevel one row of the table.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>The card of a city that was tapped on the board, as it is to look.</summary>
static class CitySketch
{
    /// <summary>
    /// The index is the building level used throughout, from 0 for the bare plot row to 4.
    /// </summary>
    static readonly (string Name, string Price, string Rent)[] Levels =
    [
        ("Plot", "60 000", "6 000"),
        ("House", "140 000", "22 000"),
        ("Villa", "260 000", "70 000"),
        ("Palace", "460 000", "190 000"),
        ("Hotel", "760 000", "420 000"),
    ];

    static readonly SuitLook Suit = SuitLook.Of(CellSuit.Suit6);

    static readonly Glaze Owner = PlayerColor.Green.Glaze();

    static Surface AddPlot(SceneObject parent, Glaze owner, int level)
    {
        // A level below zero stands for a plot without a building. File names count from one, so
        // level 2 loads "Quarter6_3", and the cast writes the colour as its number, not its name.
        // The sprite's colour is set here and does not follow owner.
        var building =
            level < 0 ? null : parent.World.Assets.Load<Sprite>($"board/Classic/Quarter6_{level + 1}_Color{(int)PlayerColor.Green}");
        return Kit.Surface(parent, new PlotLook(Suit, owner, building));
    }

    /// <summary>What it costs to stop there stands out; the rest is for whoever plans.</summary>
    [Showcase("cell-info", At = [1.8])]
    static void Open(SceneObject root)
    {
        const int Lisbon = 23,
            Madrid = 21;
        HudShows.Open(root, change: board =>
        {
            board.Own(Madrid, PlayerColor.Green, 1, "44K");
            // Level 2 for this city returns in the large plot, in the marked row of the table and
            // as the last entry of the progress list, and "70K" is the rent of that row. They have
            // to be changed together.
            board.Own(Lisbon, PlayerColor.Green, 2, "70K");
            board.Light(root, Sketch.Shade, Lisbon);
        });
        var window = Kit.Window(root, "Lisbon", 880, 560, Suit.Band).At(.5f, .5f, -10, 8);
        window.Close.Badge.Content = "";
        var body = window.Body;
        AddPlot(body, Owner, 2).Place(0, 0, 246, 242);
        Kit.Avatar(body, Owner, Emoji.Frog, 60).Place(0, 254, 60, 60);
        Kit.Text(body, TextStyle.Strong, "Captain Kiko").Place(74, 253, 172, 34);
        Kit.Text(body, TextStyle.Small, "Owner").Place(74, 284, 172, 28);
        Kit.Sum(body, Symbol.ArrowsLeftRightFill, Glaze.Coral.Base, "Buy-out price", "520 000").Place(0, 326, 246, 84);

        // The headings line up with columns inside the rows: a row starts at 270 and its price
        // ends at 340 within it, which is 610, the same as 470 + 140. Rent meets at 792 in the
        // same way.
        Kit.Label(body, "Price").Aligned(Alignment.Right).Place(470, 0, 140, 28);
        Kit.Label(body, "Rent").Aligned(Alignment.Right).Place(652, 0, 140, 28);
        for (int level = 0; level < Levels.Length; level++)
            AddLevel(body, level, isBuilt: level == 2).Place(270, 32 + level * 50, 546, 48);

        var progress = Kit.Hollow(body).Place(270, 306, 546, 104).Object;
        // One entry for each city of the group, where -1 is a city not yet owned and gets the
        // plain glaze. The text beside it is written out, so its "2 of 3" has to match the
        // entries.
        foreach (var (i, level) in ((int[])[1, -1, 2]).Index())
            AddPlot(progress, level < 0 ? Glaze.Shell : Owner, level).Place(12 + i * 88, 12, 80, 80);
        Kit.Text(progress, TextStyle.Strong, "2 of 3 cities").Place(294, 18, 240, 34);
        Kit.Text(progress, TextStyle.Small, "All three: rents ×2").Place(294, 52, 240, 30);
    }

    static Surface AddLevel(SceneObject parent, int level, bool isBuilt)
    {
        var (name, price, rent) = Levels[level];
        // Only even rows are tinted, to guide the eye along the lines. The built row replaces this
        // with a tile in the owner's colour.
        Look plain = new PlateLook(level % 2 == 0 ? Paper.Hollow.Faint(.5f) : SKColors.Transparent);
        var row = Kit.Surface(parent, isBuilt ? new TileLook(Owner, Radius.Field, Edge.Small, Gloss: false) : plain);
        // On the built row the owner's text colour takes the place of every tone passed in,
        // because the tones are meant for the light rows.
        void Write(Weight weight, SKColor tone, string words, float x, float width, Alignment side) =>
            Kit.Text(row.Object, TextStyle.Strong with { Weight = weight, Color = isBuilt ? Owner.Text : tone }, words)
                .Aligned(side)
                .Place(x, 0, width, 45);
        Write(Weight.Extra, Ink.Dark, name, 20, 170, Alignment.Left);
        Write(Weight.Medium, Ink.Soft, price, 200, 140, Alignment.Right);
        Write(Weight.Black, Ink.Dark, rent, 382, 140, Alignment.Right);
        return row;
    }
}
