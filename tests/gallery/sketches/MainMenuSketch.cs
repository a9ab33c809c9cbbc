/*
 * Draws the main menu from sample data. Open adds the town first and then the games at the right,
 * the places along the lower edge, the line about the community and an offer. The games take 592 +
 * 28 = 620 from the right, so the town, the word mark and the community plate are moved 310, half
 * of that, to the left to stand in the middle of what is left. AddMode builds the tiles for the
 * further ways to play, and its caller places them.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>The hub of everything outside a match, as it is to look.</summary>
static class MainMenuSketch
{
    /// <summary>Games to play on the right, places to visit along the lower edge, the town in between.</summary>
    [Showcase("main-menu", At = [1])]
    public static void Open(SceneObject root)
    {
        Sketch.Begin(root);
        AddTown(root);
        AddGames(root.AddRect("Games"));
        AddPlaces(root.AddRect("Places"));
        AddCommunity(root);
        Sketch.AddOffer(root, side: 0, y: 150);
    }

    static void AddTown(SceneObject root)
    {
        // The town is enlarged through its width and height, not through a transform, so what
        // stands on it is not enlarged with it. Positions and pawn sizes below are therefore
        // multiplied by Size as well: a pawn of 1.5 becomes 1.92.
        const float Size = 1.28f;
        foreach (var (x, y, size, opacity) in new[] { (90, -310, 1f, .75f), (1020, -290, .8f, .6f) })
            Kit.Surface(root, new CloudLook(opacity)).At(0, .5f, x, y, CloudLook.Width * size, CloudLook.Height * size);
        var town = Kit.Surface(root, new TownLook()).At(.5f, .5f, -310, 0, TownLook.Width * Size, TownLook.Height * Size).Object;
        (string Figure, PlayerColor Color, float A, float B, float Size)[] people =
        [
            ("bear", PlayerColor.Red, 338, 222, 1.5f),
            ("tiger-face", PlayerColor.Yellow, 212, 34, 1.75f),
            ("frog", PlayerColor.Green, 326, 140, 1.75f),
            ("panda", PlayerColor.Blue, 296, 50, 2.25f),
        ];
        foreach (var (figure, color, a, b, size) in people)
        {
            // Place turns the pair a and b into a point on the town at its plain size, before Size
            // is applied.
            var place = TownLook.Place(a, b);
            Sketch.AddPawn(town, place.X * Size, place.Y * Size, size * Size, figure, color);
        }
        var word = WordMark.Make(root);
        word.At(.5f, .5f, -310, -336);
        Kit.Art(root, Emoji.Sailboat, 84).At(.5f, .5f, 196, 210);
    }

    static void AddGames(SceneObject games)
    {
        // Held by the lower right corner. The rows inside are 290, 204, 196 and 166 high with 20
        // between them, which makes exactly 916, so a higher row needs a higher column.
        games.Rect.At(1, 1, -28, -28, 592, 916);
        Kit.Banner(games, Glaze.Sun, Emoji.GameDie, "Play solo", "Four players, one winner").Place(0, 0, 592, 290);
        AddMode(games, Glaze.Sea, Emoji.Handshake, "Team game", "Two against two").Place(0, 310, 286, 204);
        AddMode(games, Glaze.Iris, Emoji.Trophy, "Leagues", "Silver II, place 4").Place(306, 310, 286, 204);

        var cup = AddMode(games, Glaze.Coral, Emoji.Ship, "Harbour Cup", "Ends in 2 d 4 h").Place(0, 534, 592, 196);
        cup.Badge.Content = "×2";
        var tickets = Kit.Surface(cup.Face, new PlateLook(Ink.Dark.Faint(.34f), 100)).Place(20, 108, 404, 64).Object;
        Kit.Art(tickets, Emoji.AdmissionTickets, 60).Place(14, 2);
        Kit.Text(tickets, TextStyle.Name, "12").Toned(SKColors.White).Place(84, 0, 50, 64);
        Kit.Label(tickets, "A free one every 4 h").Toned(SKColors.White).Place(134, 0, 204, 64);
        // A radius of 28 makes the button of 56 round, and 4 from the right edge equals the space
        // above and below it on a plate 64 high.
        var more = Kit.IconButton(tickets, Glaze.Shell, Symbol.PlusBold, 56).At(1, .5f, -4, 0);
        (more.Skin.Radius, more.Skin.Edge, more.Skin.Shadow) = (28, 3, false);

        var table = Kit.Panel(games).Place(0, 750, 592, 166).Object;
        Kit.Text(table, TextStyle.Strong, "Private table").Place(28, 18, 400, 36);
        Kit.Button(table, Glaze.Leaf, "New", Symbol.PlusBold).Place(24, 68, 170, 66);
        Kit.Field(table, "Table number").Place(212, 68, 226, 62);
        Kit.Button(table, Glaze.Sea, "Join").Place(452, 68, 116, 66);
    }

    /// <summary>A way to play besides the first one: name and a line above, art in the lower corner.</summary>
    static TileButton AddMode(SceneObject parent, Glaze glaze, Picture art, string name, string line)
    {
        // The glow and the art are both hung on the lower right corner, with offsets that bring
        // their middles almost together: 68 from the right and about 60 from below. The glow takes
        // no hits, so that it does not stand in the way of the tile.
        var tile = Kit.Tile(parent, glaze);
        (tile.Skin.Radius, tile.Skin.Edge, tile.Skin.Ornament) = (Radius.Panel, Edge.Large, .09f);
        Kit.Surface(tile.Face, new GlowLook(SKColors.White.Faint(.38f))).At(1, 1, 22, 30, 180, 180).TakesHits = false;
        Kit.Art(tile.Face, art, 108).At(1, 1, -14, -4);
        Kit.Heading(tile.Face, name).On(glaze).Place(24, 18, 240, 44);
        Kit.Label(tile.Face, line).Toned(glaze.Text.Faint(.92f)).Place(25, 62, 240, 28);
        return tile;
    }

    static void AddPlaces(SceneObject places)
    {
        (string Name, Picture Art, string Badge)[] all =
        [
            ("Shop", Emoji.ShoppingBags, ""),
            ("Gold pass", Emoji.Crown, ""),
            ("Roulette", Wheels.Fortune, "1"),
            ("Chip wheel", Wheels.Capitalist, ""),
            ("Leaders", Emoji.StPlaceMedal1, ""),
            ("Map editor", Emoji.WorldMap, ""),
            ("Tutorial", Emoji.GraduationCap, ""),
            ("Mailbox", Emoji.ClosedMailboxWithRaisedFlag, "3"),
        ];
        // Each tile is 138 wide and followed by 20, and the last 20 is taken off: 8 * 158 - 20 =
        // 1244. The width follows the list when a place is added.
        places.Rect.At(0, 1, 28, -28, all.Length * 158 - 20, 138);
        foreach (var (i, (name, art, badge)) in all.Index())
        {
            var tile = Kit.ArtButton(places, art, name).Place(i * 158, 0, 138, 138);
            tile.Badge.Content = badge;
            // The tick is found by the name that is shown, so another wording in the list has to
            // be repeated here.
            if (name == "Tutorial")
                Kit.Tick(tile.Face, Glaze.Leaf).At(1, 0, -8, 8);
        }
    }

    static void AddCommunity(SceneObject root)
    {
        var plate = Plates.Add(root).At(.5f, 0, -310, 32, 500, 64).Object;
        // Leaves 200 free on the right for the three signs, which are held by the right edge at
        // -146, -86 and -26.
        Kit.Label(plate, "Players online: 12 480").Toned(SKColors.White).Fill(28, 0, 200, 0);
        foreach (var (i, sign) in new[] { Symbol.DiscordLogoFill, Symbol.YoutubeLogoFill, Symbol.TiktokLogoFill }.Index())
            Kit.Icon(plate, sign, 34, SKColors.White).At(1, .5f, i * 60 - 146, 0);
    }
}
