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
    /// <param name="isNew">He has only just come, with what everybody begins with.</param>
    public static void Begin(SceneObject root, string title = "", Picture back = default, bool isNew = false)
    {
        root.World.Drawing.SetLayers(DrawingLayers.All);
        root.Get<Canvas>()!.Layer = DrawingLayers.UI;
        Kit.Sea(root);
        AddTop(root, title, back.IsNone ? Symbol.HouseFill : back, isNew);
    }

    static void AddTop(SceneObject root, string title, Picture back, bool isNew)
    {
        float left = Space.Screen;
        if (title.Length > 0)
        {
            Kit.IconButton(root, Glaze.Shell, back, 76).Place(left, 24);
            left += 96;
        }
        var name = Plates.Add(root).Place(left + 44, 37, 236, 54).Object;
        Kit.Text(name, TextStyle.Name, "Marina").Toned(SKColors.White).Fill(62, 0, 20, 0);
        Kit.Avatar(root, PlayerColor.Blue.Glaze(), Emoji.Panda, 88).Place(left, 20);
        Kit.Title(root, title).OnWater().Aligned(Alignment.Center).At(.5f, 0, 0, 34, 640, 60);

        var purse = Purse.Add(root, (UITopPanel.Chips, Coins.Chip), (UITopPanel.Gold, Coins.Gold)).At(1, 0, -212, 37, 0, 54);
        purse.Show(UITopPanel.Chips, isNew ? "5 000" : "184 500");
        purse.Show(UITopPanel.Gold, isNew ? "10" : "340");
        Kit.IconButton(root, Glaze.Night, Symbol.ListChecksBold, 74).At(1, 0, -118, 26).Badge.Content = "1";
        Kit.IconButton(root, Glaze.Night, Symbol.GearSixFill, 74).At(1, 0, -28, 26);
    }

    /// <summary>An offer for a while, which slid in from the left (0) or right edge (1) of the screen.</summary>
    public static void AddOffer(SceneObject root, int side, float y)
    {
        const float Hidden = 24;
        var offer = Kit.Tile(root, Glaze.Iris).At(side, 0, (side * 2 - 1) * Hidden, y, 190, 190);
        float middle = (.5f - side) * Hidden;
        Kit.Art(offer.Face, Emoji.WrappedGift, 110).At(.5f, 0, middle, 12);
        TimerView.Bare(offer.Face, ground: Glaze.Iris).At(.5f, 1, middle, -14, 0, 34).With(new(23, 14, 0));
    }

    /// <summary>Lets a countdown begin with some time left.</summary>
    public static TimerView With(this TimerView timer, TimeSpan left)
    {
        var clock = new ServerClock(timer.World);
        timer.Run(clock, clock.GetTime() + left.Add(TimeSpan.FromSeconds(30)));
        return timer;
    }

    /// <summary>What something costs in the sketches.</summary>
    public static IPrice Gold(uint sum) => new Price(VirtualCurrency.Gold.ID, "", sum);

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

    /// <summary>A thing as tiles, rows and cards show it.</summary>
    /// <param name="grade">From 0 up.</param>
    public static Thing Of(Picture picture, int grade, string count = "", string name = "") =>
        new(picture, RarityLook.Glazes[grade], grade + 1)
        {
            Id = name,
            Count = count,
            Rank = grade,
            Story = name.Length > 0 ? () => new ThingStory(name, $"{(ItemRarity)(grade + 1)}") : null,
        };

    /// <summary>A pawn that stands on a point of a canvas; at a size of 1 its figure is 58 high.</summary>
    public static ICharacterView AddPawn(SceneObject parent, float x, float y, float size, string figure, PlayerColor color)
    {
        var world = parent.World;
        if (world.Templates.Get(figure) == null)
            Pawns.Add(world, figure, figure);
        var pawn = world.Templates.Get(figure)!.Instantiate(world).Get<ICharacterView>()!;
        pawn.Setup(color, isUi: true);
        CanvasPawn.Add(parent, pawn, size).Place(x, y, 0, 0);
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
