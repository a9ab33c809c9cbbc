using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>What the sketches of several screens have in common.</summary>
static class Sketch
{
    /// <summary>Lets the board step back while something on it matters, and play go on.</summary>
    public static readonly Look Shade = new PlateLook(Ink.Dark.Faint(.4f), 0);

    /// <summary>Water, and what stands along the top of every menu: who plays, where he is, what he has.</summary>
    /// <param name="title">Empty in the main menu, which nothing leads back from.</param>
    /// <param name="back">The way out: home, or one step back.</param>
    public static void Begin(SceneObject root, string title = "", Picture back = default)
    {
        root.World.Drawing.SetLayers(DrawingLayers.All);
        root.Get<Canvas>()!.Layer = DrawingLayers.UI;
        Kit.Sea(root);
        AddTop(root, title, back.IsNone ? Symbol.HouseFill : back);
    }

    static void AddTop(SceneObject root, string title, Picture back)
    {
        float left = Space.Screen;
        if (title.Length > 0)
        {
            Kit.IconButton(root, Glaze.Shell, back, 76).Place(left, 24);
            left += 96;
        }
        var name = AddPlate(root).Place(left + 44, 37, 236, 54).Object;
        Kit.Text(name, TextStyle.Name, "Marina").Toned(SKColors.White).Fill(62, 0, 20, 0);
        Kit.Avatar(root, PlayerColor.Blue.Glaze(), Emoji.Panda, 88).Place(left, 20);
        Kit.Title(root, title).OnWater().Aligned(Alignment.Center).At(.5f, 0, 0, 34, 640, 60);

        // One purse with one way to fill it.
        var purse = AddPlate(root).At(1, 0, -212, 37, 0, 54).Object;
        var row = purse.Add<RowLayout>();
        (row.Alignment, row.Spacing, row.Padding) = (Alignment.Left, Space.Small, new Padding(0, 0, 4, 0));
        purse.Add<SizeFitter>().FitsWidth = true;
        foreach (var (coin, sum) in new[] { (Coins.Chip, "184 500"), (Coins.Gold, "340") })
        {
            Kit.Art(purse, coin, 64).Shadow = null;
            Kit.Text(purse, TextStyle.Name, sum).Toned(SKColors.White);
        }
        var plus = Kit.IconButton(purse, Glaze.Leaf, Symbol.PlusBold, 46);
        (plus.Skin.Radius, plus.Skin.Edge, plus.Skin.Gloss, plus.Skin.Shadow) = (23, 3, false, false);
        Kit.IconButton(root, Glaze.Night, Symbol.CheckSquareOffsetFill, 74).At(1, 0, -118, 26).Badge.Content = "1";
        Kit.IconButton(root, Glaze.Night, Symbol.GearSixFill, 74).At(1, 0, -28, 26);
    }

    /// <summary>An offer for a while, which slid in from the left (0) or right edge (1) of the screen.</summary>
    public static void AddOffer(SceneObject root, int side, float y)
    {
        const float Hidden = 24;
        var offer = Kit.Tile(root, Glaze.Iris).At(side, 0, (side * 2 - 1) * Hidden, y, 190, 190);
        float middle = (.5f - side) * Hidden;
        Kit.Art(offer.Face, Emoji.WrappedGift, 110).At(.5f, 0, middle, 12);
        Kit.Text(offer.Face, TextStyle.Strong with { Size = 20 }, "23 h 14 min")
            .On(Glaze.Iris)
            .Aligned(Alignment.Center)
            .At(.5f, 1, middle, -14, 150, 34);
    }

    /// <summary>A window over the main menu; gives the room below its title.</summary>
    public static SceneObject OpenWindow(SceneObject root, string title, float width, float height, Glaze? band = null)
    {
        MainMenuSketch.Open(root);
        var window = Kit.Window(Cover(root), title, width, height, band);
        window.Close.Badge.Content = "";
        return window.Body;
    }

    /// <summary>Lays a veil over a screen and everybody on it; gives the room above.</summary>
    public static SceneObject Cover(SceneObject root)
    {
        var above = root.AddRect("Above");
        above.Rect.Fill();
        above.Add<Canvas>().Order = 1000;
        Kit.Veil(above);
        return above;
    }

    /// <summary>Who stands at a place of a table, and with how much. What is to be said at the end of the row comes on top.</summary>
    /// <param name="ground">Of a row that isn't white.</param>
    public static void AddStanding(
        SceneObject row,
        int place,
        string name,
        string figure,
        PlayerColor color,
        string points,
        Glaze? ground = null
    )
    {
        // The edge of a tile belongs to its lower end.
        float down = ground == null ? 0 : -Edge.Button / 2;
        Text Say(TextStyle style, string words, float x, float y, float width, float height)
        {
            var text = Kit.Text(row, style, words).At(0, .5f, x, y + down, width, height);
            return ground == null ? text : text.On(ground);
        }
        if (place <= 3)
            Kit.Art(
                    row,
                    place == 1 ? Emoji.StPlaceMedal1
                        : place == 2 ? Emoji.NdPlaceMedal2
                        : Emoji.RdPlaceMedal3,
                    58
                )
                .At(0, .5f, 8, 0);
        else
            Say(TextStyle.Name with { Color = Ink.Soft }, $"{place}", 8, 0, 58, 40).Aligned(Alignment.Center);
        Kit.Avatar(row, color.Glaze(), Picture.Named(figure), 62).At(0, .5f, 76, down);
        Say(TextStyle.Strong, name, 152, -16, 200, 34);
        Say(TextStyle.Label, points, 152, 16, 200, 30);
    }

    /// <summary>A dark plate with a pale rim, for what is read on water.</summary>
    public static Surface AddPlate(SceneObject parent) =>
        Kit.Surface(parent, new PlateLook(Ink.Dark.Faint(.62f), 100, SKColors.White.Faint(.28f), 2, Shadow.Pill));

    /// <summary>A pawn that stands on a point of a canvas; at a size of 1 its figure is 58 high.</summary>
    public static ICharacterView AddPawn(SceneObject parent, float x, float y, float size, string figure, PlayerColor color)
    {
        var world = parent.World;
        if (world.Templates.Get(figure) == null)
            Pawns.Add(world, figure, figure);
        var place = parent.AddRect("Pawn");
        place.Rect.Place(x, y, 0, 0);
        place.Transform.LocalScale = new Vector3(size, size, 1);
        var pawn = world.Templates.Get(figure)!.Instantiate(world).Get<ICharacterView>()!;
        pawn.Setup(color, isUi: true);
        pawn.SetParent(place);
        if (parent.GetInParents<Canvas>() is { IsRoot: false, Order: var order })
            pawn.SortingOrder = order + 1;
        return pawn;
    }

    /// <summary>Puts a player's pawn on a cell.</summary>
    public static void Place(this BoardStage board, int player, int cell)
    {
        var (pawn, view) = (board.Pawns[player], board[cell]);
        pawn.Move(view.GetCharacterPoints()[0], 0);
        pawn.SortingOrder = view.GetCharacterOrders()[0];
        pawn.LookDirection(view.LookDirection);
    }

    /// <summary>Lays a veil over the board and its pawns, and lifts some cells out of it with whoever stands on them.</summary>
    public static void Light(this BoardStage board, SceneObject canvas, Look veil, params int[] cells)
    {
        const int Above = 10_000;
        var shade = Kit.Surface(canvas, veil).Fill().Object.Add<Canvas>();
        (shade.Layer, shade.Order) = (DrawingLayers.Characters, Above);
        // Once everything is built.
        board
            .World.Tweens.Sequence(board.Location)
            .Rest(1.2f)
            .Call(() =>
            {
                foreach (int cell in cells)
                {
                    board[cell].SetHighlighted(true);
                    Lift(board[cell], 0);
                    foreach (var pawn in board.Pawns.Where(pawn => board[cell].GetCharacterOrders().Contains(pawn.SortingOrder)))
                        Lift((Component)pawn, Above);
                }
            });

        static void Lift(Component thing, int order)
        {
            foreach (var part in thing.Object.GetAllInChildren<Renderer>(alsoHidden: true))
                (part.Layer, part.Order) = (DrawingLayers.Signs, part.Order + order);
        }
    }
}
