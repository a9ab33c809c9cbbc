/*
 * Shows two screens that frame a match, each a showcase of its own. Versus sets four player cards
 * side by side from its local seats, with VS marks in the gaps and the rules and stake below.
 * Table takes its rows from Lines, whose order is the final placing: AddWinner draws entry 0
 * large, and AddLoser draws each later entry into a list under it. The texts and sums are fixed
 * strings, so nothing is calculated or sorted.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>What frames a match, as it is to look: who meets, and how it ended.</summary>
static class EndSketches
{
    /// <summary>Everybody stands there with what he brought: pawn, dice and picture. Nothing is to be pressed.</summary>
    [Showcase("versus", At = [1])]
    static void Versus(SceneObject root)
    {
        // Four cards of 424 at steps of 460 leave gaps of 36 and end at 58 + 3 * 460 + 424 = 1862,
        // which leaves the same 58 free on the right of a width of 1920.
        const float Width = 424,
            Step = 460,
            Left = 58;
        root.World.Drawing.SetLayers(DrawingLayers.All);
        // The root must already carry a Canvas, as the result is used without a check.
        root.Get<Canvas>()!.Layer = DrawingLayers.UI;
        BoardPictures.AddTo(root.World);
        Kit.Sea(root);
        Kit.Art(root, root.World.Assets.Load<Sprite>("board/effects/Rays"), 2300).At(.5f, .5f).Opacity = .22f;
        Kit.Text(root, TextStyle.Hero, "Lagoon").OnWater().Aligned(Alignment.Center).At(.5f, 0, 0, 44, 900, 84);
        (PlayerColor Color, string Figure, string Picture, string Name, string Device, DiceLook Dice)[] seats =
        [
            (PlayerColor.Blue, "panda", "sailboat", "Marina", "desktop-fill", new(44, SKColors.White, Ink.Dark)),
            (PlayerColor.Green, "frog", "crown", "Captain Kiko", "game-controller-fill", new(44, Glaze.Sun.Base, Ink.Dark)),
            (PlayerColor.Red, "bear", "bear", "Old Tobias", "robot-fill", new(44)),
            (PlayerColor.Yellow, "tiger-face", "rose", "Sunniva", "desktop-fill", new(44, Glaze.Iris.Base)),
        ];
        foreach (var (i, (color, figure, picture, name, device, dice)) in seats.Index())
        {
            var glaze = color.Glaze();
            var tile = Kit.Surface(root, new TileLook(glaze, Radius.Window, Edge.Large, Gloss: false, Ornament: .12f))
                .Place(Left + i * Step, 160, Width, 730)
                .Object;
            Kit.Surface(tile, new GlowLook(SKColors.White.Faint(.6f))).At(.5f, 0, 0, 40, 480, 480);
            Kit.Icon(tile, color.Sign(), 50, glaze.Text).Place(24, 22);
            Kit.Icon(tile, Picture.Named(device), 44, glaze.Text).At(1, 0, -24, 24);
            Sketch.AddPawn(tile, Width / 2, 392, 4.6f, figure, color);
            Kit.Surface(tile, dice).Place(Width - 216, 496, 190, 110);
            var strip = Kit.Surface(tile, new PlateLook(glaze.Edge, Radius.Button)).Place(20, 592, Width - 40, 108).Object;
            Kit.Avatar(strip, glaze, Picture.Named(picture), 88).Place(10, 10);
            Kit.Text(strip, TextStyle.Heading, name).Toned(SKColors.White).Fill(114, 0, 16, 0);
        }
        // Three marks for four cards, so counting starts at 1. Stepping back 18, half the gap, and
        // 50, half the mark, centres each on its gap: the first spans 450 to 550 around the gap
        // from 482 to 518.
        for (int i = 1; i < 4; i++)
        {
            var mark = Kit.Surface(root, new TileLook(Glaze.Sun, 50, Edge.Large)).Place(Left + i * Step - 18 - 50, 424, 100, 106).Object;
            // The bottom inset equals the tile's edge, so the letters are centred on the face
            // above it.
            Kit.Text(mark, TextStyle.Title, "VS").On(Glaze.Sun).Aligned(Alignment.Center).Fill(4, 0, 4, Edge.Large);
        }
        // The two rules mirror each other around the middle and leave room between them for the
        // stake.
        AddRule(root, "lightning-fill", "Quick game", -274);
        AddRule(root, "dice-five-fill", "No boosters", 274);
        var stake = Kit.Pill(root, Coins.Chip, "25K").Sized(206, 76).At(.5f, 1, 4, -46);
        stake.Amount.Size = 42;
    }

    /// <summary>
    /// Here x is an offset from the middle of the lower border, so negative values go left.
    /// </summary>
    static void AddRule(SceneObject root, string sign, string name, float x)
    {
        var plate = Kit.Plate(root).At(.5f, 1, x, -54, 250, 60).Object;
        Kit.Icon(plate, Picture.Named(sign), 32, SKColors.White).At(0, .5f, 22, 0);
        Kit.Text(plate, TextStyle.Strong, name).Toned(SKColors.White).Fill(66, 0, 16, 0);
    }

    /// <summary>
    /// Sorted by placing, not by fortune: Sunniva holds more than the winner, so sorting by money
    /// would crown the wrong player. The winner's +75 000 is the three losses of 25 000 together,
    /// and as these are strings, a change to one has to be carried over by hand.
    /// </summary>
    static readonly (string Name, string Figure, PlayerColor Color, string Fortune, string Reward)[] Lines =
    [
        ("Marina", "panda", PlayerColor.Blue, "2 450 000", "+75 000"),
        ("Sunniva", "tiger-face", PlayerColor.Yellow, "3 020 000", "−25 000"),
        ("Captain Kiko", "frog", PlayerColor.Green, "1 180 500", "−25 000"),
        ("Old Tobias", "bear", PlayerColor.Red, "864 000", "−25 000"),
    ];

    /// <summary>The winner and what it brought him come first. The others are a list to look up.</summary>
    [Showcase("table", At = [1.8])]
    static void Table(SceneObject root)
    {
        const float Width = 1120,
            Top = 330;
        // The board gets its veil through the change callback, and the hud's own object is
        // switched off before the table's parts are added.
        var hud = HudShows.Open(root, change: board => board.Light(root, new VeilLook()));
        hud.Object.Active = false;
        var winner = Lines[0].Color.Glaze();
        Kit.Surface(root, new GlowLook(SKColors.White.Mix(Glaze.Sun.Light, .3f).Faint(.7f))).At(.5f, 0, 0, -150, 720, 720);
        Kit.Art(root, root.World.Assets.Load<Sprite>("board/effects/Rays"), 900).At(.5f, 0, 0, -240).Opacity = .7f;
        var sheet = Kit.Panel(root).At(.5f, 0, 0, Top, Width, 712).Object;
        // Unlike the sheet, the pawn is placed by absolute x, so 960 has to stay the middle of the
        // root for both to line up.
        Sketch.AddPawn(root, 960, Top - 78, 3.1f, Lines[0].Figure, Lines[0].Color).LoopVictoryAnimation();
        // Raised by half of its 112, the ribbon lies half above the sheet's upper border.
        var ribbon = Kit.Surface(sheet, new RibbonLook(winner)).At(.5f, 0, 0, -56, 640, 112).Object;
        Kit.Text(ribbon, TextStyle.Hero, "Victory!").On(winner).Aligned(Alignment.Center).Fill(30, 0, 30, 8);

        Kit.Art(sheet, Emoji.BeachWithUmbrella, 48).Place(38, 74);
        Kit.Text(sheet, TextStyle.Strong, "Won with all resorts").Place(98, 80, 420, 38);
        // Both headings are right-aligned in the sheet's coordinates, while the rows use their
        // own. Fortune ends at 760, which is 28 + 512 + 220 in the winner's row and 28 + 8 + 504 +
        // 220 in the others. Shift one and the other two must follow.
        Kit.Label(sheet, "Fortune").Aligned(Alignment.Right).Place(560, 84, 200, 30);
        Kit.Label(sheet, "Chips").Aligned(Alignment.Right).Place(788, 84, 200, 30);
        AddWinner(sheet, winner);
        var list = Kit.Hollow(sheet, Radius.Button).Place(28, 250, Width - 56, 292).Object;
        for (int i = 1; i < Lines.Length; i++)
            AddLoser(list, i);
        Kit.Button(sheet, Glaze.Sun, "OK").At(.5f, 1, 0, -32, 360, 96);
    }

    /// <summary>
    /// Its row is 1064 wide, the same as Width - 56 for the list in Table, but written out here, so
    /// a new Width has to be matched by hand.
    /// </summary>
    static void AddWinner(SceneObject sheet, Glaze glaze)
    {
        var (name, figure, _, fortune, reward) = Lines[0];
        var row = Kit.Surface(sheet, new TileLook(glaze, Radius.Button, Edge.Button, Gloss: false, Ornament: .1f))
            .Place(28, 128, 1064, 110)
            .Object;
        Kit.Title(row, "1").On(glaze).Aligned(Alignment.Center).Place(8, 0, 64, 104);
        var avatar = Kit.Avatar(row, glaze, Picture.Named(figure), 84).Place(76, 10).Object;
        Kit.Art(avatar, Emoji.Crown, 50).At(.5f, 0, 0, -30);
        Kit.Heading(row, name).On(glaze).Place(184, 0, 330, 104);
        Kit.Heading(row, fortune).On(glaze).Aligned(Alignment.Right).Place(512, 0, 220, 104);
        var prize = Kit.Surface(row, new PlateLook(SKColors.White, 100)).Place(764, 20, 280, 64).Object;
        Kit.Art(prize, Coins.Chip, 76).At(0, .5f, -8, -2);
        Kit.Title(prize, reward).Toned(Glaze.Leaf.Edge).Aligned(Alignment.Center).Fill(70, 0, 16, 0);
    }

    /// <summary>
    /// Expects a place from 1 up, as 0 is the winner's, and prints it plus one. Rows step by 94 and
    /// the third ends at 8 + 2 * 94 + 88 = 284 of the list's 292, so a fifth player needs a taller
    /// list. Lines has no field for bots, so the figure decides who gets the flag button.
    /// </summary>
    static void AddLoser(SceneObject list, int place)
    {
        var (name, figure, color, fortune, reward) = Lines[place];
        var row = Kit.Surface(list, new PlateLook(SKColors.White)).Place(8, 8 + (place - 1) * 94, 1048, 88).Object;
        Kit.Heading(row, $"{place + 1}").Toned(Ink.Soft).Aligned(Alignment.Center).Place(0, 0, 64, 88);
        Kit.Avatar(row, color.Glaze(), Picture.Named(figure), 68).Place(76, 10);
        Kit.Icon(row, color.Sign(), 26, color.Glaze().Base).Place(164, 31);
        Kit.Text(row, TextStyle.Name, name).Place(202, 0, 320, 88);
        Kit.Text(row, TextStyle.Name, fortune).Aligned(Alignment.Right).Place(504, 0, 220, 88);
        Kit.Text(row, TextStyle.Name, reward).Toned(Glaze.Coral.Edge).Aligned(Alignment.Right).Place(752, 0, 200, 88);
        // Bots can't be reported.
        if (figure != "bear")
            Kit.IconButton(row, Glaze.Shell, Symbol.FlagFill, 64).At(1, .5f, -12, 0);
    }
}
