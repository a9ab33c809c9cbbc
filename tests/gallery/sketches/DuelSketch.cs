/*
 * Lays out a league lobby in two states, searching and found. Search and Find both start with
 * Begin, which draws what they share: the player's pawn on the left, the portal on the right, the
 * stakes between them and the player's plate. Each then adds its own right-hand side on top, a
 * question mark with a waiting plate or the rival with his plate and a countdown. Left, Right and
 * Foot are shared so that piers, pawns and portal line up.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>The lobby of a league, where a portal finds the rival, as it is to look.</summary>
static class DuelSketch
{
    /// <summary>
    /// Left and Right add up to 1920, so the two sides mirror each other around 960, the Middle
    /// used in AddPrize. Foot is the height at which the pawns stand.
    /// </summary>
    const float Left = 398,
        Right = 1522,
        Foot = 706;

    /// <summary>He on the left, the portal on the right, what they play for between them. Nothing is golden: there is only waiting.</summary>
    [Showcase("league-lobby", At = [1.2])]
    static void Search(SceneObject root)
    {
        Begin(root, isFound: false);
        Kit.Text(root, TextStyle.Hero with { Size = 150 }, "?")
            .Toned(SKColors.White)
            .Aligned(Alignment.Center)
            .Place(Right - 100, 384, 200, 180);
        // No glaze means no rival yet: AddPlate then gives a dark, see-through plate at the spot
        // where Find puts the rival's coloured one.
        var rival = AddPlate(root, 1332, null);
        Kit.Spinner(rival, Emoji.GameDie, 70).At(0, .5f, 30, 4);
        Kit.Text(rival, TextStyle.Name, "Looking for a player…").Toned(SKColors.White).Fill(128, 0, 20, 0);
        Kit.Button(root, Glaze.Shell, "Cancel", Symbol.XBold).Place(730, 932, 460, 106);
    }

    /// <summary>The rival has come out of the portal: his colour, his name, and the seconds that are left.</summary>
    [Showcase("league-lobby-found", At = [1.2])]
    static void Find(SceneObject root)
    {
        Begin(root, isFound: true);
        foreach (var (x, y, size) in new[] { (1216, 182, 92f), (1748, 240, 120f), (1214, 560, 76f) })
            Kit.Art(root, Emoji.Sparkles, size).Place(x, y);
        // The rival is smaller than the player, 5.5 against 6.7, and stands 8 lower. He is added
        // after Begin, so that the portal lies behind him.
        Sketch.AddPawn(root, Right, Foot + 8, 5.5f, "frog", PlayerColor.Green);
        AddPlayer(root, 1332, "Captain Kiko", Emoji.Frog, PlayerColor.Green, "204");

        // The tray is centred on 960 and leaves 62 free on either side, between the plates that
        // end at 588 and begin at 1332.
        var timer = Kit.Tray(root).Place(650, 918, 620, 134).Object;
        Kit.Icon(timer, Symbol.TimerFill, 60, SKColors.White).At(0, .5f, 120, 0);
        Kit.Heading(timer, "Starts in").Toned(SKColors.White).Place(206, 0, 200, 134);
        Kit.Text(timer, TextStyle.Hero with { Size = 84 }, "03").Toned(Glaze.Sun.Light).Place(396, 0, 140, 134);
    }

    static void Begin(SceneObject root, bool isFound)
    {
        Sketch.Begin(root, "Lagoon league", Symbol.ArrowLeftBold);
        Kit.Surface(root, new GlowLook(SKColors.White.Faint(.5f))).Place(Left - 400, 90, 800, 800);
        AddPier(root, Left, Foot, 700);
        Sketch.AddPawn(root, Left, Foot, 6.7f, "panda", PlayerColor.Blue);

        // The item pictures have to be added to the world before the dice sprite is loaded from
        // it, as the result is taken to be non-null.
        ItemPictures.AddTo(root.World);
        Kit.Art(root, root.World.Assets.Load<Sprite>("SteamItems/Dice/Skin04/Dice01/Preview")!, 124).Place(Left + 136, Foot - 30).Shadow =
            null;
        var bubble = Kit.Surface(root, new BubbleLook(36, false, SKColors.White)).Place(Left + 150, 166, 122, 114).Object;
        Kit.Art(bubble, Emoji.StarStruck, 88).At(.5f, .5f);

        AddPier(root, Right, Foot, 700);
        // ToArray loads the sprites here and now, so PortalLook receives finished pictures and not
        // a query that would load them again whenever it is walked.
        var figures = new[] { "rabbit-face", "tiger-face", "unicorn" }.Select(name => Picture.Named(name).Load(root.World)!).ToArray();
        Kit.Surface(root, new PortalLook(isFound, figures)).Place(Right - 272, 172, 544, 544);

        AddPrize(root);
        AddPlayer(root, 28, "Marina", Emoji.Panda, PlayerColor.Blue, "318");
    }

    /// <summary>
    /// x, y is the standing point and not a corner: the pier is centred on x, is half as high as
    /// wide, and is raised by the share of its height that PierLook.Foot gives.
    /// </summary>
    static void AddPier(SceneObject root, float x, float y, float width) =>
        Kit.Surface(root, new PierLook()).Place(x - width / 2, y - width / 2 * PierLook.Foot, width, width / 2);

    /// <summary>Both stakes lie on a pier of their own.</summary>
    static void AddPrize(SceneObject root)
    {
        const float Middle = 960;
        AddPier(root, Middle, 604, 430);
        Kit.Art(root, Hoards.Chips(5), 360).Place(Middle - 180, 316);
        var versus = Kit.Surface(root, new TileLook(Glaze.Sun, 60, Edge.Large)).Place(Middle - 62, 174, 124, 130).Object;
        // The bottom inset of Edge.Large keeps the letters centred on the face of the tile, above
        // its edge.
        Kit.Title(versus, "VS").On(Glaze.Sun).Aligned(Alignment.Center).Fill(4, 0, 4, Edge.Large);
        var plate = Kit.Plate(root, .78f).Place(Middle - 190, 744, 380, 122).Object;
        foreach (var (i, (name, sum)) in new[] { ("Stake", "5 000"), ("Prize", "9 000") }.Index())
        {
            // Two columns of 170 with a margin of 20 fill the 380 of the plate; the second starts
            // at 190.
            Kit.Label(plate, name).Toned(SKColors.White.Faint(.85f)).Aligned(Alignment.Center).Place(20 + i * 170, 18, 170, 30);
            Kit.Heading(plate, sum)
                .Toned(i == 0 ? SKColors.White : Glaze.Sun.Light)
                .Aligned(Alignment.Center)
                .Place(20 + i * 170, 50, 170, 50);
        }
    }

    static void AddPlayer(SceneObject root, float x, string name, Picture figure, PlayerColor color, string wins)
    {
        // One glaze colours the plate, the avatar and the name, so a player's colour is set in a
        // single place.
        var glaze = color.Glaze();
        var plate = AddPlate(root, x, glaze);
        Kit.Avatar(plate, glaze, figure, 92).At(0, .5f, 20, -4);
        Kit.Heading(plate, name).On(glaze).Place(132, 18, 320, 48);
        Kit.Text(plate, TextStyle.Strong, $"Matches won: {wins}").Toned(SKColors.White).Place(133, 68, 320, 34);
        Kit.Icon(plate, color.Sign(), 48, SKColors.White).At(1, .5f, -28, -4);
    }

    /// <summary>
    /// Both looks get the same size and height on the screen, so a plate differs between searching
    /// and found in its look alone. At x 28 and 1332 the two plates keep 28 from the sides of a
    /// 1920 screen.
    /// </summary>
    static SceneObject AddPlate(SceneObject root, float x, Glaze? glaze) =>
        Kit.Surface(
                root,
                glaze == null
                    ? new PlateLook(Ink.Dark.Faint(.7f), Radius.Panel, SKColors.White.Faint(.3f), 3)
                    : new TileLook(glaze, Radius.Panel, Edge.Large, Gloss: false, Ornament: .12f)
            )
            .Place(x, 918, 560, 134)
            .Object;
}
