/*
 * Sets up the board editor and holds the parts that its other sketches reuse. Open makes the
 * BoardStage with the player's plate and returns it; ComeNear then highlights one cell and moves
 * the camera to it, while AddName and AddKinds lay fields over the board. Cell combines them with
 * the price settings from AddSettings, and Tools leaves the camera alone to show the whole board
 * with a tray in its middle. ComeNear changes the camera it finds, so it belongs once after each
 * Open.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>A board of one's own under construction, as it is to look.</summary>
static class EditorSketches
{
    public static BoardStage Open(SceneObject root, CellSkin theme = CellSkin.Classic)
    {
        var board = new BoardStage(root, theme);
        // The avatar covers the plate's left end up to x 116, so the name is inset by 62 and
        // starts at 134.
        var plate = Plates.Add(root).Place(72, 37, 300, 54).Object;
        Kit.Text(plate, TextStyle.Name, "Marina").Toned(SKColors.White).Fill(62, 0, 20, 0);
        Kit.Avatar(root, PlayerColor.Blue.Glaze(), Emoji.Panda, 88).Place(28, 20);
        return board;
    }

    public static void AddName(SceneObject root, float x, string name = "LAGOON BAY")
    {
        Kit.Field(root, "Name of the board", Symbol.PencilSimpleFill).Place(x, 33, 380, 62).Content = name;
    }

    /// <summary>
    /// A kind with a building shows that on its ground; one without gets the ground's landmark
    /// instead. AddKinds numbers the entries through all three groups: Classic 0 to 3, Fantasy 4 to
    /// 6, Wonderland 7 to 10. Adding one shifts the numbers after it, which callers pass as chosen.
    /// </summary>
    static readonly (CellSkin Skin, (string Ground, string? Building)[] Cells)[] Kinds =
    [
        (CellSkin.Classic, [("Suit2", "Quarter2_3"), ("ResortsSuit1", null), ("Tax", null), ("Chance", null)]),
        (CellSkin.Fantasy, [("Suit2", "Quarter2_3"), ("ResortsSuit1", null), ("Obelisk", null)]),
        (CellSkin.Wonderland, [("Suit2", "Quarter2_3"), ("AliceRoom", "Quarter2_2"), ("Tax", null), ("Chance", null)]),
    ];

    /// <summary>The chosen cell is near and in the light; below it what it could be instead, on the right what it costs.</summary>
    [Showcase("map-editor", At = [1.2])]
    static void Cell(SceneObject root)
    {
        const int Chosen = 6;
        var board = Open(root);
        AddName(root, 480);
        ComeNear(board, Chosen);
        // Kind 0 is the Classic plot with a building, the kind of cell that the price panel
        // describes.
        AddKinds(root, 0);
        AddSettings(Kit.Panel(root).Place(1332, 28, 560, 1024).Object);
    }

    /// <summary>The chosen cell stands in the middle of what the panels leave free, or further left and down by a part of the screen.</summary>
    public static void ComeNear(BoardStage board, int cell, float left = 0, float down = 0)
    {
        const float Near = .56f;
        board[cell].SetHighlighted(true);
        var camera = board.World.Camera;
        var place = board[cell].Transform.Position;
        // The height is multiplied, not set, so a second call would come nearer still, to about
        // .31 of the first height. It has to shrink before the next step, which reads it.
        camera.Height *= Near;
        // The fixed offsets are scaled by Near like the view, so they keep their share of the
        // screen. Moving the camera right and up makes the cell appear left and down. The 16 / 9
        // turns height into width: at a height of 5.6 the view is about 9.96 wide, and a left of
        // .155 moves the camera by about 1.54. Z stays as it was.
        camera.Transform.LocalPosition = new Vector3(
            place.X + 3f * Near + left * camera.Height * 16 / 9,
            place.Y - .75f * Near + down * camera.Height,
            camera.Transform.LocalPosition.Z
        );
    }

    /// <summary>What the cell could be instead.</summary>
    /// <param name="chosen">What it is.</param>
    public static void AddKinds(SceneObject root, int chosen)
    {
        var tray = Kit.Tray(root).Place(28, 902, 1280, 150).Object;
        float x = 20;
        // This number is not reset between the themes, unlike an index within cells.
        int kind = 0;
        foreach (var (skin, cells) in Kinds)
        {
            // The name of the enum value is both the label and, below, the folder of the pictures,
            // so renaming a CellSkin would break the paths.
            Kit.Label(tray, $"{skin}").Toned(SKColors.White).Place(x + 2, 8, 200, 28);
            foreach (var (ground, building) in cells)
            {
                // A missing sprite comes back as null. That is allowed for the landmark and the
                // building, but the ground is taken to exist.
                Sprite? Load(string name) => root.World.Assets.Load<Sprite>(name);
                // Post-increment compares the number before raising it, so the first tile is 0. A
                // chosen outside 0 to 10 marks no tile.
                var tile = Kit.Tile(tray, Glaze.Night).Place(x, 40, 100, 96);
                (tile.ChosenGlaze, tile.Chosen) = (Glaze.Sea, kind++ == chosen);
                // For the Obelisk this gives board/Fantasy/Obelisk and, as it has no building, the
                // same path with _Landmark added.
                string path = $"board/{skin}/{ground}";
                Kit.Surface(
                        tile.Face,
                        new CellLook(
                            Load(path)!,
                            building == null ? Load(path + "_Landmark") : null,
                            building == null ? null : Load($"board/{skin}/{building}_Color0")
                        )
                    )
                    .Fill()
                    .TakesHits = false;
                x += 108;
            }
            // The gap between themes comes on top of the 108 for each tile. The groups start at
            // 20, 478 and 828, and the last tile ends at 1252 in a tray of 1280.
            x += 26;
        }
    }

    /// <summary>
    /// The sum row in AddSettings shows the total of these prices as fixed text: 60, 140, 260, 460
    /// and 760 thousand make 1 680 000.
    /// </summary>
    static readonly (string Name, string Price)[] Levels =
    [
        ("Plot", "60K"),
        ("House", "140K"),
        ("Villa", "260K"),
        ("Palace", "460K"),
        ("Hotel", "760K"),
    ];

    static void AddSettings(SceneObject panel)
    {
        // Levels count from 0 but the picture files from 1, so level 2, the Villa, loads
        // Quarter2_3.
        const int Level = 2;
        Kit.Field(panel, icon: Symbol.PencilSimpleFill).Place(24, 24, 424, 62).Content = "Delhi";
        Kit.IconButton(panel, Glaze.Shell, Symbol.CaretRightBold, 64).At(1, 0, -24, 23);
        Kit.Tabs(panel, "Price", "Rent", "Buy-out").Place(24, 106, 512, 68);

        var suit = SuitLook.Of(CellSuit.Suit2);
        var picture = Kit.Surface(
                panel,
                new PlotLook(suit, Glaze.Shell, panel.World.Assets.Load<Sprite>($"board/Classic/Quarter2_{Level + 1}_Color0"))
            )
            .Place(24, 194, 512, 240)
            .Object;
        Kit.Heading(picture, Levels[Level].Name).Toned(suit.Text).Place(22, 14, 200, 46);
        foreach (var (i, (name, price)) in Levels.Index())
        {
            var tile = Kit.Tile(panel, Glaze.Shell).Place(24 + i * 104, 450, 96, 92);
            (tile.ChosenGlaze, tile.Chosen) = (Glaze.Sea, i == Level);
            var glaze = tile.Chosen ? Glaze.Sea : Glaze.Shell;
            Kit.Text(tile.Face, TextStyle.Tiny, name).On(glaze).Aligned(Alignment.Center).Place(4, 12, 88, 26);
            Kit.Text(tile.Face, TextStyle.Strong with { Weight = Weight.Black }, price)
                .On(glaze)
                .Aligned(Alignment.Center)
                .Place(4, 38, 88, 36);
        }
        // The sliders are the digits of the chosen price: 0 millions, 2 hundred thousands and 6
        // ten thousands make the Villa's 260K. Changing Level calls for new digits here.
        foreach (var (i, (name, value, most)) in new[] { ("× 1 000 000", 0, 5), ("× 100 000", 2, 9), ("× 10 000", 6, 9) }.Index())
        {
            float y = 562 + i * 64;
            Kit.Text(panel, TextStyle.Strong, name).Place(28, y, 160, 54);
            Kit.Slider(panel, 0, most, value).Place(212, y + 4, 262, 46);
            Kit.Text(panel, TextStyle.Name with { Weight = Weight.Black }, $"{value}").Aligned(Alignment.Right).Place(476, y, 56, 54);
        }
        Kit.Sum(panel, Symbol.CoinsFill, Glaze.Sea.Base, "All five levels", "1 680 000").Place(24, 772, 512, 88);
        Kit.Button(panel, Glaze.Sun, "Save", Symbol.CheckBold).Place(24, 884, 512, 104);
    }

    /// <summary>The whole board. Its tools lie in the basin, where they hide no cell.</summary>
    [Showcase("map-editor-tools", At = [1.2])]
    static void Tools(SceneObject root)
    {
        // The returned stage is not needed, as no cell is picked out and the camera keeps its full
        // view.
        Open(root);
        AddName(root, 1512);
        var tray = Kit.Tray(root).At(.5f, .5f, 0, 24, 700, 268).Object;
        (string Name, Picture Art)[] tools =
        [
            ("Load", Emoji.CardIndexDividers),
            ("Boards", Emoji.WorldMap),
            ("Rules", Emoji.Scroll),
            ("Reset", Emoji.Broom),
        ];
        // Four buttons of 159 at steps of 167 end at 680, which leaves 20 on both sides of the
        // tray.
        foreach (var (i, (name, art)) in tools.Index())
            Kit.ArtButton(tray, art, name).Place(20 + i * 167, 20, 159, 126);
        Kit.Button(tray, Glaze.Shell, "Leave", Symbol.HouseFill).Place(20, 164, 184, 80);
        Kit.Button(tray, Glaze.Sea, "Save", Symbol.FloppyDiskFill).Place(216, 164, 184, 80);
        // The main button is 12 higher than its neighbours and starts 6 above them, so the three
        // share a middle line at 204.
        Kit.Button(tray, Glaze.Sun, "Try it out", Symbol.PlayFill).Place(412, 158, 268, 92);
        Kit.IconButton(tray, Glaze.Night, Symbol.CaretDownBold, 64).At(.5f, 0, 0, -52);
    }
}
