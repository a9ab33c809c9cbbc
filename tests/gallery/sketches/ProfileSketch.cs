/*
 * Presents another player's profile in a window coloured after him. Open takes the glaze of his
 * pawn, makes the window, and has AddStage fill the picture at the upper left; it then adds the
 * shares of wins below that picture and the avatar, number, tabs, totals and button in a column on
 * the right. AddStage needs the root for its world's assets and the body as the place to draw on.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>What a player shows to others, as it is to look.</summary>
static class ProfileSketch
{
    /// <summary>His pawns on his own board first, then what he is proud of, then what to do about him.</summary>
    [Showcase("profile", At = [1])]
    static void Open(SceneObject root)
    {
        // Used for both the window and the avatar, so the two keep the same colour.
        var owner = PlayerColor.Green.Glaze();
        var body = Sketch.OpenWindow(root, "Captain Kiko", 1400, 900, owner);
        AddStage(root, body);

        var numbers = Kit.Hollow(body, Radius.Button).Place(0, 584, 860, 168).Object;
        // The two shares stand side by side, 414 apart. The text and the bar come from the same
        // number: .46 is written as "46 %" and fills .46 of the bar.
        foreach (var (i, (name, share)) in new[] { ("Share of wins", .46f), ("Wins with all resorts", .31f) }.Index())
        {
            Kit.Text(numbers, TextStyle.Strong, name).Place(28 + i * 414, 26, 270, 36);
            Kit.Text(numbers, TextStyle.Strong with { Weight = Weight.Black }, $"{share * 100:0} %")
                .Aligned(Alignment.Right)
                .Place(298 + i * 414, 26, 92, 36);
            // The bar runs from 28 to 390, where the percentage above it ends as well (298 + 92).
            Kit.Progress(numbers, Glaze.Leaf, share).Place(28 + i * 414, 70, 362, 28);
        }
        Kit.Label(numbers, "Counted since 12/03/26").Place(28, 116, 500, 32);

        Kit.Avatar(body, owner, Emoji.Frog, 132).Place(888, 0);
        var number = Kit.Hollow(body, Radius.Button).Place(1040, 16, 296, 100).Object;
        Kit.Label(number, "Player number").Place(20, 14, 180, 28);
        Kit.Text(number, TextStyle.Name, "7F3A 92C1").Place(20, 44, 190, 40);
        Kit.IconButton(number, Glaze.Sea, Symbol.CopyFill, 64).At(1, .5f, -16, 0);
        Kit.Tabs(body, "Profile", "Matches").Place(888, 156, 448, 72);
        (string Sign, string Name, string Value)[] proud =
        [
            ("trophy-fill", "Matches won", "318"),
            ("house-fill", "Hotels built", "1 204"),
            ("coins-fill", "Chips", "2 480 000"),
        ];
        // Rows of 92 step by 104, so they start at 252, 356 and 460 and end at 552, clear of the
        // button at 640.
        foreach (var (i, (sign, name, value)) in proud.Index())
            Kit.Sum(body, Picture.Named(sign), Glaze.Sea.Base, name, value).Place(888, 252 + i * 104, 448, 92);
        // Ends at 752, level with the block of shares on the left (584 + 168).
        Kit.Button(body, Glaze.Sun, "Add friend", Symbol.UserPlusBold).Place(888, 640, 448, 112);
    }

    /// <summary>The board that he likes best, with his party, his die and his emoji.</summary>
    static void AddStage(SceneObject root, SceneObject body)
    {
        BoardPictures.AddTo(root.World);
        ItemPictures.AddTo(root.World);
        // Names are relative to the items' folder, and a sprite is expected to be there: the
        // result is passed on without a null check.
        Sprite Load(string name) => root.World.Assets.Load<Sprite>("SteamItems/" + name)!;
        var stage = Kit.Surface(body, new FramedLook(Load("Background/Skin01/Background07/Profile"))).Place(0, 0, 860, 560).Object;
        (string Figure, PlayerColor Color, float X, float Y, float Size)[] pawns =
        [
            ("owl", PlayerColor.Blue2, 206, 250, 2.1f),
            ("crab", PlayerColor.Red, 690, 232, 2.1f),
            ("octopus", PlayerColor.Yellow, 676, 462, 2.5f),
            ("frog", PlayerColor.Green, 430, 430, 3.7f),
        ];
        // The green frog, the largest at 3.7, matches the avatar and the glaze in Open; a change
        // of figure or colour belongs in both methods.
        foreach (var (figure, color, x, y, size) in pawns)
            Sketch.AddPawn(stage, x, y, size, figure, color);
        Kit.Art(stage, Load("Dice/Skin04/Dice01/Preview"), 210).Place(70, 310).Shadow = null;
        var bubble = Kit.Surface(stage, new BubbleLook(34, false, SKColors.White)).Place(478, 22, 116, 108).Object;
        Kit.Art(bubble, Emoji.StarStruck, 84).At(.5f, .5f);
    }
}
