/*
 * Composes a player's own profile on a full screen instead of in a window. Open begins the screen,
 * then AddParty fills the large picture on the left, a row of art buttons is set below it from the
 * Doors table, and AddPerson fills the panel on the right. AddPerson stacks its blocks from top to
 * bottom at fixed heights and uses AddDoor for the two tiles that lead further. The parts share no
 * state beyond the root and panel they are handed.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>One's own profile, as it is to look.</summary>
static class OwnProfileSketch
{
    /// <summary>
    /// The order here is the order on screen, from left to right.
    /// </summary>
    static readonly (string Name, Picture Art)[] Doors =
    [
        ("Pawns", Emoji.Panda),
        ("Dice", Emoji.GameDie),
        ("Emoji", Emoji.StarStruck),
        ("Backgrounds", Emoji.ArtistPalette),
        ("Inventory", Emoji.Luggage),
        ("Achievements", Emoji.Trophy),
        ("Leaders", Emoji.StPlaceMedal1),
    ];

    /// <summary>His party on his own board, doors to what can be changed below it; on the right who he is.</summary>
    [Showcase("own-profile", At = [1])]
    static void Open(SceneObject root)
    {
        Sketch.Begin(root, "Profile");
        AddParty(root);
        // Seven doors fill the width of the picture above: the step of 185.2 puts the last at
        // 1139.2, and with its 169 it ends at about 1308, where the picture ends too. Another door
        // needs a smaller step and width, or it runs under the panel at 1332.
        foreach (var (i, (name, art)) in Doors.Index())
            Kit.ArtButton(root, art, name).Place(28 + i * 185.2f, 906, 169, 146);
        AddPerson(Kit.Panel(root).Place(1332, 136, 560, 916).Object);
    }

    static void AddParty(SceneObject root)
    {
        // Both sets of pictures are added before the first sprite is loaded below.
        BoardPictures.AddTo(root.World);
        ItemPictures.AddTo(root.World);
        // Puts the common folder before the name. The result is taken as not null without a check,
        // so a name has to lead to a sprite that exists.
        Sprite Load(string name) => root.World.Assets.Load<Sprite>("SteamItems/" + name)!;
        var stage = Kit.Surface(root, new FramedLook(Load("Background/Skin01/Background03/Profile"))).Place(28, 136, 1280, 746).Object;
        (string Figure, PlayerColor Color, float X, float Y, float Size)[] pawns =
        [
            ("tiger-face", PlayerColor.Yellow, 300, 330, 3),
            ("unicorn", PlayerColor.Red2, 980, 310, 3),
            ("frog", PlayerColor.Green, 1040, 640, 3.4f),
            ("panda", PlayerColor.Blue, 640, 580, 5.6f),
        ];
        // Positions are measured within the picture, not on the screen, so the party moves along
        // with it.
        foreach (var (figure, color, x, y, size) in pawns)
            Sketch.AddPawn(stage, x, y, size, figure, color);
        Kit.Art(stage, Load("Dice/Skin04/Dice01/Preview"), 270).Place(128, 420).Shadow = null;
        var bubble = Kit.Surface(stage, new BubbleLook(44, false, SKColors.White)).Place(704, 40, 142, 132).Object;
        Kit.Art(bubble, Emoji.StarStruck, 102).At(.5f, .5f);
    }

    static void AddPerson(SceneObject panel)
    {
        // The head takes the glaze of the blue pawn, and the avatar and title are given the same
        // one; change them together.
        var head = Kit.Surface(panel, new TileLook(PlayerColor.Blue.Glaze(), Radius.Button, Edge.Small, Gloss: false, Ornament: .12f))
            .Place(20, 20, 520, 236)
            .Object;
        Kit.Surface(head, new GlowLook(SKColors.White.Faint(.5f))).Place(-30, -24, 290, 290);
        Kit.Avatar(head, PlayerColor.Blue.Glaze(), Emoji.Panda, 176).Place(24, 26);
        Kit.Title(head, "Marina").On(PlayerColor.Blue.Glaze()).Place(224, 62, 280, 54);
        Kit.Text(head, TextStyle.Strong, "Matches won: 318").Toned(SKColors.White).Place(225, 118, 280, 36);

        var number = Kit.Hollow(panel, Radius.Button).Place(20, 276, 520, 104).Object;
        Kit.Label(number, "Player number").Place(24, 16, 300, 28);
        Kit.Text(number, TextStyle.Name, "4C18 E07B").Place(24, 46, 300, 40);
        Kit.IconButton(number, Glaze.Sea, Symbol.CopyFill, 68).At(1, .5f, -18, 0);

        // Blocks of 104 follow at 276, 396, 516 and 632, and the button ends at 880 in a panel of
        // 916. A taller block pushes nothing down; the heights below it have to be changed by
        // hand.
        var region = Kit.Hollow(panel, Radius.Button).Place(20, 396, 520, 104).Object;
        Kit.Art(region, Emoji.GlobeShowingEuropeAfrica, 72).At(0, .5f, 20, 0);
        Kit.Label(region, "Region").Place(112, 16, 200, 28);
        Kit.Text(region, TextStyle.Name, "Europe").Place(112, 46, 200, 40);
        Kit.Button(region, Glaze.Shell, "Change").At(1, .5f, -18, -2, 164, 68);

        AddDoor(panel, 516, Emoji.Scroll, "Balance history", "What came in, and what went out");
        AddDoor(panel, 632, Emoji.Mirror, "Public profile", "What others see of you");
        Kit.Button(panel, Glaze.Sun, "Edit profile", Symbol.PencilSimpleFill).Place(20, 760, 520, 120);
    }

    /// <summary>
    /// The caller gives only the height at which the tile starts; it takes up 104 from there.
    /// </summary>
    static void AddDoor(SceneObject panel, float y, Picture art, string name, string line)
    {
        // What is on the tile hangs on its Face, not on the tile itself, while the look is changed
        // through its Skin.
        var door = Kit.Tile(panel, Glaze.Shell).Place(20, y, 520, 104);
        (door.Skin.Radius, door.Skin.Gloss) = (Radius.Button, false);
        Kit.Art(door.Face, art, 72).At(0, .5f, 20, 0);
        Kit.Text(door.Face, TextStyle.Name, name).Place(112, 12, 340, 40);
        Kit.Text(door.Face, TextStyle.Small, line).Place(112, 52, 340, 30);
        Kit.Icon(door.Face, Symbol.CaretRightBold, 32, Ink.Idle).At(1, .5f, -20, 0);
    }
}
