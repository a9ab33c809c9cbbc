/*
 * Draws two states of the solo lobby from sample data: First, with empty panels that invite one to
 * begin, and Waiting, with one seat still free. Both put their panels at the left and right edges
 * and a group of piers between them. They share AddPrize for the winnings and AddPier for a place
 * with its pawn and name. HopLook is the shadow that AddPier lays under a pawn in the air.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>The solo lobby while nobody else is there yet, as it is to look.</summary>
static class LobbySketches
{
    /// <summary>
    /// Middle of the free space between the left panels, which end at 28 + 500 = 528, and the right
    /// ones, which begin at 1342: (528 + 1342) / 2 = 935. The piers, the buttons below them and the
    /// tray are measured from it.
    /// </summary>
    const float PierX = 935;

    /// <summary>The first visit: what one can stake, who lives here, and a way to begin in every panel that is still empty.</summary>
    [Showcase("lobby-empty", At = [1])]
    static void First(SceneObject root)
    {
        Sketch.Begin(root, "Solo game", isNew: true);
        AddStakes(Kit.Panel(root).Place(28, 136, 500, 520).Object);
        AddLeaders(Kit.Panel(root).Place(28, 680, 500, 372).Object);

        AddPier(root, PierX, 330, 240, "Old Tobias", "bear", PlayerColor.Red, hop: 46);
        // Side piers stand 252 from the middle. With a width of 240 that leaves 12 between
        // neighbours.
        AddPier(root, PierX - 252, 452, 240, "Captain Kiko", "frog", PlayerColor.Green);
        AddPier(root, PierX + 252, 452, 240, "Sunniva", "tiger-face", PlayerColor.Yellow, hop: 18);
        AddPier(root, PierX, 762, 460, "You", "panda", PlayerColor.Blue);
        // The arrows keep 21 free on both sides of the player's own pier, which is 460 wide and
        // reaches 230 from PierX. Another pier width needs other offsets here.
        Kit.IconButton(root, Glaze.Shell, Symbol.CaretLeftBold, 84).Place(PierX - 335, 690);
        Kit.IconButton(root, Glaze.Shell, Symbol.CaretRightBold, 84).Place(PierX + 251, 690);
        Kit.Button(root, Glaze.Sun, "Play", Symbol.PlayFill).Place(PierX - 310, 918, 620, 134);

        var tables = Kit.Panel(root).Place(1342, 136, 550, 576).Object;
        Kit.Heading(tables, "Open tables").Place(32, 18, 480, 48);
        Kit.Placeholder(
                Kit.Hollow(tables, Radius.Button).Place(24, 78, 502, 376).Object,
                "Nobody waits at a table yet.\nOpen one of your own!",
                Emoji.GameDie,
                Emoji.GameDie
            )
            .ShowEmpty(true);
        Kit.Button(tables, Glaze.Leaf, "New table", Symbol.PlusBold).Place(24, 474, 502, 72);
        AddRules(Kit.Panel(root).Place(1342, 736, 550, 316).Object);
    }

    static void AddStakes(SceneObject panel)
    {
        Kit.Heading(panel, "Your stake").Place(32, 18, 430, 48);
        foreach (var (i, stake) in new[] { "100", "500", "1K", "5K" }.Index())
        {
            // Two tiles to a row: the remainder picks the column and the whole-number division the
            // row. For i = 3 that is column 1 and row 1, so x = 26 + 232 = 258 and y = 82 + 146 =
            // 228.
            var tile = Kit.Tile(panel, Glaze.Shell).Place(26 + i % 2 * 232, 82 + i / 2 * 146, 216, 130);
            tile.Chosen = i == 0;
            // The tile is made with the Shell glaze and then marked as chosen, so the words on the
            // first one have to be given the colours of Sun separately.
            var glaze = i == 0 ? Glaze.Sun : Glaze.Shell;
            Kit.Art(tile.Face, Hoards.Chips(i + 1), 122).Place(0, -2).Shadow = null;
            Kit.Text(tile.Face, TextStyle.Heading, stake).On(glaze).Toned(i == 0 ? glaze.Text : Ink.Dark).Place(126, 36, 84, 50);
        }
        AddPrize(panel, 386);
    }

    /// <summary>
    /// The caller gives y because the space above differs: 386 follows the four stake tiles, 664
    /// follows the tall stage of the waiting lobby.
    /// </summary>
    static void AddPrize(SceneObject panel, float y)
    {
        var prize = Kit.Hollow(panel, Radius.Button).Place(26, y, 448, 104).Object;
        Kit.Art(prize, Emoji.Trophy, 84).Place(16, 8);
        Kit.Label(prize, "The winner takes").Place(118, 16, 300, 30);
        Kit.Art(prize, Coins.Chip, 42).Place(118, 48);
        Kit.Heading(prize, "360").Place(170, 46, 240, 46);
    }

    static void AddLeaders(SceneObject panel)
    {
        // Has to agree with the five matches named in the text below. The row of dice is also
        // centred for five: it runs from 104 to 104 + 4 * 50 + 40 = 344, around the middle of a
        // hollow 448 wide.
        const int Matches = 5;
        Kit.Heading(panel, "Leaders").Place(32, 18, 430, 48);
        var hollow = Kit.Hollow(panel, Radius.Button).Place(26, 78, 448, 262).Object;
        Kit.Placeholder(
                hollow,
                "Play five matches for chips,\nand you are on the list!",
                Emoji.StPlaceMedal1,
                Emoji.NdPlaceMedal2,
                Emoji.RdPlaceMedal3
            )
            .Fill(0, 0, 0, 56)
            .ShowEmpty(true);
        for (int i = 0; i < Matches; i++)
        {
            // The dice stand near the lower edge, where the placeholder above leaves 56 free. An
            // icon of 24 sits 8 inside its plate of 40, which centres it.
            Kit.Surface(hollow, new PlateLook(SKColors.White, 100, Paper.Line, 3)).Place(104 + i * 50, 200, 40, 40);
            Kit.Icon(hollow, Symbol.DiceFiveFill, 24, Ink.Idle).Place(112 + i * 50, 208);
        }
    }

    static void AddRules(SceneObject panel)
    {
        Kit.Heading(panel, "Rules").Place(32, 16, 480, 48);
        (Picture Sign, string Name, string Line, bool On)[] rules =
        [
            (Symbol.LightningFill, "Quick game", "30 min", true),
            (Symbol.DiceFiveFill, "Boosters", "3 for each player", true),
            (Symbol.UsersThreeFill, "Teams", "Two against two", false),
        ];
        foreach (var (i, (sign, name, line, on)) in rules.Index())
        {
            var rule = Kit.Setting(panel, name, line, sign).Place(24, 68 + i * 76, 502, 74);
            Kit.Toggle(rule.Object, on).At(1, .5f, -8, 0);
        }
    }

    /// <summary>The stake alone, one resident at the table, the next in the air; what is still missing stands above them all.</summary>
    [Showcase("lobby-waiting", At = [1])]
    static void Waiting(SceneObject root)
    {
        Sketch.Begin(root, "Solo game", isNew: true);
        var stake = Kit.Panel(root).Place(28, 136, 500, 916).Object;
        Kit.Heading(stake, "Your stake").Place(32, 18, 430, 48);
        var suit = SuitLook.Of(CellSuit.Suit5);
        var stage = Kit.Surface(stake, new PlateLook(suit.Top.Lit(.6f), Radius.Panel, Lower: suit.Top)).Place(26, 82, 448, 560).Object;
        Kit.Surface(stage, new OrnamentLook(SKColors.White, .3f, Radius.Panel)).Fill();
        Kit.Surface(stage, new GlowLook(SKColors.White)).At(.5f, 0, 0, -10, 460, 460);
        Kit.Surface(stage, new PierLook()).At(.5f, 0, 0, 188, 430, 215);
        Kit.Art(stage, Hoards.Chips(3), 410).At(.5f, 0, 0, -18).Shadow = null;
        // The with expression makes a copy, so the larger size does not touch the shared Hero
        // style.
        Kit.Text(stage, TextStyle.Hero with { Size = 92 }, "100").Aligned(Alignment.Center).At(.5f, 0, 0, 420, 400, 100);
        AddPrize(stake, 664);
        Kit.Body(stake, "The stake is taken\nwhen the match begins.").Aligned(Alignment.Center).Place(26, 792, 448, 90);

        var missing = Kit.Tray(root).Place(PierX - 320, 124, 640, 84).Object;
        (string Figure, PlayerColor Color)?[] seats =
        [
            ("panda", PlayerColor.Blue),
            ("frog", PlayerColor.Green),
            ("bear", PlayerColor.Red),
            null,
        ];
        // A null entry is a free seat. The pattern with two parts fails on null, unlike a plain
        // var pattern, so the else branch draws the question mark. The seats repeat the figures
        // and colours of the piers below, and a change has to be made in both places.
        foreach (var (i, seat) in seats.Index())
            if (seat is var (figure, color))
                Kit.Avatar(missing, color.Glaze(), Picture.Named(figure), 60).Place(16 + i * 68, 12);
            else
            {
                Kit.Surface(missing, new PlateLook(SKColors.White.Faint(.14f), 18, Glaze.Sun.Light, 3)).Place(16 + i * 68, 12, 60, 60);
                Kit.Text(missing, TextStyle.Heading, "?").Toned(Glaze.Sun.Light).Aligned(Alignment.Center).Place(16 + i * 68, 10, 60, 60);
            }
        // Begins behind the fourth seat, which ends at 16 + 3 * 68 + 60 = 280. A fifth seat would
        // run into these words.
        Kit.Text(missing, TextStyle.Name, "Looking for a player…").Toned(SKColors.White).Place(302, 0, 320, 84);

        AddPier(root, PierX - 252, 520, 240, "Captain Kiko", "frog", PlayerColor.Green);
        AddPier(root, PierX, 424, 240, "Old Tobias", "bear", PlayerColor.Red, hop: 44);
        // No figure is passed, so AddPier draws the free look and a die instead of a pawn.
        AddPier(root, PierX + 252, 520, 240, "Free seat");
        AddPier(root, PierX, 790, 440, "You", "panda", PlayerColor.Blue);
        Kit.Button(root, Glaze.Shell, "Cancel", Symbol.XBold).Place(PierX - 150, 968, 300, 84);

        var match = Kit.Panel(root).Place(1342, 136, 550, 916).Object;
        Kit.Heading(match, "Your match").Place(32, 18, 480, 48);
        var theme = CellSkin.Classic;
        // The same skin is used for the water and for all four entries of the board, so the
        // picture has to be changed through theme alone.
        Kit.Surface(match, new StandingBoardLook(OwnBoards.Water(theme), OwnBoards.Of(root.World, [theme, theme, theme, theme], 0)))
            .Place(30, 92, 490, 286);
        Kit.Title(match, "Lagoon").Aligned(Alignment.Center).Place(24, 396, 502, 54);
        (Picture Art, string Name, string Line)[] rules =
        [
            (Emoji.HighVoltage, "Quick game", "30 min"),
            (Emoji.GameDie, "Boosters", "3 for each player"),
            (Emoji.Crown, "One winner", "By monopoly, or the last with money"),
        ];
        var list = Kit.Hollow(match, Radius.Button).Place(24, 466, 502, 418).Object;
        foreach (var (i, (art, name, line)) in rules.Index())
        {
            var row = Kit.Surface(list, new PlateLook(SKColors.White)).Place(12, 12 + i * 133, 478, 126).Object;
            Kit.Art(row, art, 84).Place(18, 20);
            Kit.Text(row, TextStyle.Name, name).Place(122, 24, 340, 42);
            Kit.Label(row, line).Place(122, 66, 344, 34);
        }
    }

    /// <param name="figure">None while the place is free.</param>
    /// <param name="hop">How high the pawn is above its place.</param>
    static void AddPier(
        SceneObject root,
        float x,
        float y,
        float width,
        string name,
        string? figure = null,
        PlayerColor color = PlayerColor.Undefined,
        float hop = 0
    )
    {
        // The y that comes in is the line on which the pawn stands, not the upper edge, and x is
        // the middle. The pier is half as high as wide, so its top is y less the part of that
        // height above the foot line.
        var pier = Kit.Surface(root, new PierLook(Free: figure == null))
            .Place(x - width / 2, y - width / 2 * PierLook.Foot, width, width / 2)
            .Object;
        float foot = width / 2 * PierLook.Foot;
        // The shadow stays on the foot line while the pawn is raised by hop. It is centred, since
        // .33 plus half of .34 is one half of the width, and it is added before the pawn that
        // floats over it.
        if (hop > 0)
            Kit.Surface(pier, new HopLook()).Place(width * .33f, foot - width * .075f, width * .34f, width * .16f);
        // The pawn grows with the pier: width / 108 gives about 2.2 for 240 and about 4.3 for 460.
        // On a free place the die, 84 wide, is centred by the 42 and ends 12 above the foot line.
        if (figure != null)
            Sketch.AddPawn(pier, width / 2, foot - hop, width / 108, figure, color);
        else
            Kit.Art(pier, Emoji.GameDie, 84).Place(width / 2 - 42, foot - 96);
        float plate = width > 300 ? 210 : 196;
        // The name plate hangs on the root, not on the pier, so it is placed from x and y again.
        // It begins .17 of the width below the foot line, about 41 for a pier of 240.
        var label = Kit.Plate(root, .78f).Place(x - plate / 2, y + width * .17f, plate, 46).Object;
        Kit.Text(label, TextStyle.Strong, name).Toned(SKColors.White).Aligned(Alignment.Center).Fill(14, 0, 14, 0);
    }

    /// <summary>What a pawn in the air leaves on its place.</summary>
    sealed record HopLook : Look
    {
        public override void Draw(SKCanvas canvas, SKRect area)
        {
            using var shadow = Brush.Fill(Ink.Dark.Faint(.24f));
            // DrawOval takes a centre and two radii, hence the halves. The paint is disposed when
            // Draw ends, so it must not be kept for later.
            canvas.DrawOval(area.MidX, area.MidY, area.Width / 2, area.Height / 2, shadow);
        }
    }
}
