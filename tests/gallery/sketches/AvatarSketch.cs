/*
 * Draws the window in which a player chooses his face and name. On the left is the chosen face
 * with the name field, on the right a grid of all the faces. The order of Faces carries meaning:
 * the first ones are his, the rest are gray and locked, and one index picks both the large avatar
 * and the ticked tile.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>The choice of a face and a name, as it is to look.</summary>
static class AvatarSketch
{
    /// <summary>
    /// Owned is a number of faces from the start of the list, so 18 fills three rows of six. Chosen
    /// is an index, 7 for the fox, and has to stay below Owned, or the ticked face would be locked
    /// too.
    /// </summary>
    const int Columns = 6,
        Owned = 18,
        Chosen = 7;

    static readonly string[] Faces =
    [
        "panda",
        "penguin",
        "frog",
        "bear",
        "tiger-face",
        "unicorn",
        "rabbit-face",
        "fox",
        "owl",
        "octopus",
        "crab",
        "dolphin",
        "crocodile",
        "polar-bear",
        "parrot",
        "peacock",
        "lion",
        "elephant",
        "shark",
        "dragon-face",
        "robot",
        "alien",
        "hedgehog",
        "t-rex",
        "ghost",
        "butterfly",
        "clown-face",
        "teapot",
        "teddy-bear",
        "monkey-face",
    ];

    /// <summary>On the left how others will see him, with his name; on the right the faces of his pawns, then those that come with others.</summary>
    [Showcase("avatar", At = [1])]
    static void Open(SceneObject root)
    {
        var own = PlayerColor.Blue.Glaze();
        var body = Sketch.OpenWindow(root, "Edit profile", 1400, 900, own);
        Kit.Avatar(body, own, Picture.Named(Faces[Chosen]), 448).Place(0, 0);

        Kit.Label(body, "Your name").Place(6, 482, 300, 30);
        // The 6 is the length of "Marina", written by hand, so it changes with the name below.
        Kit.Label(body, "6 / 20").Aligned(Alignment.Right).Place(300, 482, 142, 30);
        Kit.Field(body).Place(0, 520, 448, 76).Content = "Marina";
        Kit.Button(body, Glaze.Sun, "Apply", Symbol.CheckBold).Place(0, 632, 448, 120);

        var grid = Kit.Hollow(body, Radius.Button).Place(476, 0, 860, 752).Object;
        foreach (var (i, figure) in Faces.Index())
        {
            bool isOwned = i < Owned;
            // Face 20 stands in column 2 and row 3, at x = 16 + 278 = 294 and y = 16 + 435 = 451.
            // Thirty faces make five rows, which end at 734 of the grid's 752.
            var tile = Kit.Tile(grid, isOwned ? Glaze.Shell : Glaze.Slate).Place(16 + i % Columns * 139, 16 + i / Columns * 145, 132, 138);
            (tile.Skin.Gloss, tile.Chosen) = (false, i == Chosen);
            var glaze = isOwned ? own : Glaze.Slate;
            var face = Kit.Avatar(tile.Face, glaze, Picture.Named(figure), 104).At(.5f, .5f);
            if (i == Chosen)
                Kit.Tick(tile.Face, Glaze.Leaf).At(1, 0, 6, -6, 40, 40);
            // His own faces are done here; what follows fades and locks the others.
            if (isOwned)
                continue;
            face.Opacity = .5f;
            Kit.Art(tile.Face, Emoji.Locked, 48).At(1, 1, 0, 0);
        }
    }
}
