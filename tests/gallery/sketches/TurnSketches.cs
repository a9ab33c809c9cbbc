using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>
/// What a player decides on his turn, as it is to look: a night tray in the basin, and art that stands out of what he presses.
/// </summary>
static class TurnSketches
{
    static SceneObject AddTray(SceneObject root, float height, float down = 19, float width = 664) =>
        Kit.Tray(root).At(.5f, .5f, 0, down, width, height).Object;

    /// <summary>A tile that means one decision. Its art belongs on its face.</summary>
    static TileButton AddChoice(SceneObject tray, Glaze glaze, string name, float x, float y, float width, float height, float letters = 24)
    {
        var tile = Kit.Tile(tray, glaze).Place(x, y, width, height);
        (tile.Skin.Radius, tile.Skin.Edge) = (Radius.Button, glaze == Glaze.Sun ? Edge.Large : Edge.Button);
        var text = Kit.Text(tile.Face, TextStyle.Strong with { Size = letters, Weight = Weight.Black }, name).Aligned(Alignment.Center);
        text.On(glaze).At(.5f, 1, 0, -letters * .42f, width - 20, letters * 1.3f);
        return tile;
    }

    /// <summary>What it is about, over the tray.</summary>
    static void AddTitle(SceneObject tray, Picture art, string title, string line)
    {
        var plate = Kit.Surface(tray, new PlateLook(Ink.Dark, Radius.Panel, Shadow: Shadow.Pill)).At(.5f, 0, 0, -126, 380, 88).Object;
        Kit.Art(plate, art, 120).At(0, .5f, -24, -14);
        Kit.Text(plate, TextStyle.Heading, title).Toned(SKColors.White).Place(110, 8, 256, 42);
        Kit.Text(plate, TextStyle.Small, line).Toned(SKColors.White.Faint(.85f)).Place(110, 49, 256, 28);
    }

    /// <summary>
    /// The throw first, then what can bend it, each with its price. While the pointer is on Odd, the cells that odd sums lead to shine.
    /// </summary>
    [Showcase("dice", At = [1.8])]
    public static void Throw(SceneObject root)
    {
        const int Pawn = 3;
        HudShows.Open(root, change: board =>
        {
            board.Place(0, Pawn);
            for (int distance = 3; distance < 12; distance += 2)
            {
                board[Pawn + distance].SetHighlighted(true);
                board[Pawn + distance].ShowDiceNumber(distance);
            }
        });
        var tray = AddTray(root, 194);
        AddBooster(tray, "Odd", 18, "×2", new DiceFacesLook(3)).Held(ControlState.Hover);
        AddBooster(tray, "Even", 129, "5", new DiceFacesLook(4));
        var main = AddChoice(tray, Glaze.Sun, "Throw", 244, 12, 194, 160, 42);
        Kit.Surface(main.Face, new DiceLook(50)).At(.5f, 0, 0, -46, 210, 140);
        AddBooster(tray, "Double", 451, "12", new DiceFacesLook(5, 5));
        AddCounters(tray, 564, 20, 134);
    }

    /// <summary>The dice lie there, and can be thrown once more until the booster has filled with shade.</summary>
    [Showcase("dice-again", At = [1.8])]
    static void ThrowAgain(SceneObject root)
    {
        HudShows.Open(root);
        Kit.Surface(root, new GlowLook(SKColors.White.Faint(.5f))).At(.5f, .5f, 0, -106, 380, 380);
        Kit.Surface(root, new DiceLook(64)).At(.5f, .5f, 0, -104, 270, 170);
        var tray = AddTray(root, 166, 96, 520);
        var again = AddChoice(tray, Glaze.Sea, "Throw again", 18, 18, 180, 108, 22);
        var wait = again.Face.AddRect("Wait");
        (wait.SiblingIndex, wait.Add<RectClip>().Radius) = (0, Radius.Button);
        wait.Rect.Fill();
        Kit.Surface(wait, new PlateLook(Ink.Dark.Faint(.4f), 0)).Fill(0, 58, 0, 0);
        Kit.Surface(again.Face, new DiceFacesLook(6, 2)).At(.5f, 0, 0, 2, 96, 70);
        AddPrice(again, "12");
        var keep = AddChoice(tray, Glaze.Sun, "Keep it", 210, 14, 200, 134, 34);
        Kit.Icon(keep.Face, Symbol.CheckBold, 60, Glaze.Sun.Text).At(.5f, 0, 0, 10);
        AddCounters(tray, 422, 14, 134);
    }

    static TileButton AddBooster(SceneObject tray, string name, float x, string price, Look picture)
    {
        var tile = AddChoice(tray, Glaze.Sea, name, x, 20, 101, 134, 20);
        Kit.Surface(tile.Face, picture).At(.5f, 0, 0, 4, 96, 78);
        AddPrice(tile, price);
        return tile;
    }

    /// <summary>How many there are, or what one costs in gold.</summary>
    static void AddPrice(TileButton tile, string price)
    {
        bool isGold = price[0] != '×';
        var pill = Kit.Surface(tile.Object, new PlateLook(Paper.White, 100, Shadow: new Shadow(3, 3, .35f)))
            .At(.5f, 1, 0, 24, isGold ? 78 : 60, 36)
            .Object;
        if (isGold)
            Kit.Art(pill, Coins.Gold, 26).At(0, .5f, 7, 0).Shadow = null;
        Kit.Text(pill, TextStyle.Strong with { Weight = Weight.Black, Size = 22 }, price)
            .Aligned(Alignment.Center)
            .Fill(isGold ? 34 : 8, 0, isGold ? 10 : 8, 0);
    }

    /// <summary>How many boosters can still be used in the match, and the gold for more.</summary>
    static void AddCounters(SceneObject tray, float x, float y, float height)
    {
        var plate = Kit.Surface(tray, new PlateLook(SKColors.White.Faint(.13f), Radius.Button)).Place(x, y, 82, height).Object;
        var style = TextStyle.Strong with { Size = 20, Color = SKColors.White };
        Kit.Text(plate, style, "Left: 2").Aligned(Alignment.Center).At(.5f, 0, 0, 10, 74, 30);
        Kit.Surface(plate, new PlateLook(SKColors.White.Faint(.25f), 1)).At(.5f, .5f, 0, -16, 54, 2);
        Kit.Art(plate, Coins.Gold, 34).At(.5f, 1, 0, -38).Shadow = null;
        Kit.Text(plate, style, "340").Aligned(Alignment.Center).At(.5f, 1, 0, -8, 74, 28);
    }

    /// <summary>Three ways off the island. The one that costs nothing stands in the middle.</summary>
    [Showcase("escape", At = [1.8])]
    static void Escape(SceneObject root)
    {
        const int Island = 8;
        HudShows.Open(root, change: board =>
        {
            board.Place(0, Island);
            board[Island].SetHighlighted(true);
        });
        var tray = AddTray(root, 186, 34);
        AddTitle(tray, Emoji.DesertIsland, "The Island", "Turns left here: 2");
        var pay = AddChoice(tray, Glaze.Sea, "Pay 50K", 18, 30, 186, 134);
        Kit.Art(pay.Face, root.World.Assets.Load<Sprite>("board/money/DollarBills5"), 300).At(.5f, 0, 6, -112);
        var main = AddChoice(tray, Glaze.Sun, "Throw a double", 216, 12, 232, 160, 25);
        Kit.Surface(main.Face, new DiceLook(50, Twins: true)).At(.5f, 0, 0, -36, 210, 136);
        var card = AddChoice(tray, Glaze.Sea, "Use the card", 460, 30, 186, 134);
        AddCard(card.Face, Glaze.Iris, "canoe").At(.5f, 0, 0, -40, 136, 161);
    }

    /// <summary>A small card that is all picture.</summary>
    static Surface AddCard(SceneObject parent, Glaze glaze, string picture)
    {
        var card = Kit.Surface(parent, new CardLook(glaze, parent.World.Assets.Load<Sprite>("pictures/fluent-emoji/" + picture)));
        card.Transform.LocalScale = new Vector3(.74f, .74f, 1);
        card.Rect.LocalRotation = -7;
        return card;
    }

    /// <summary>Whom a card is meant for: the others stand there, and their panels still tell what they have.</summary>
    [Showcase("choose-player", At = [1.8])]
    static void ChoosePlayer(SceneObject root)
    {
        HudShows.Open(root, change: board => board.Light(root, Sketch.Shade));
        var tray = AddTray(root, 186, 34);
        AddTitle(tray, Emoji.WrappedGift, "Royal gift", "Choose a player");
        (string Name, string Figure, PlayerColor Color)[] others =
        [
            ("Captain Kiko", "frog", PlayerColor.Green),
            ("Old Tobias", "bear", PlayerColor.Red),
            ("Sunniva", "tiger-face", PlayerColor.Yellow),
        ];
        foreach (var (i, (name, figure, color)) in others.Index())
        {
            var tile = AddChoice(tray, color.Glaze(), name, 20 + i * 216, 20, 192, 144);
            Sketch.AddPawn(tile.Face, 96, 72, 1.8f, figure, color);
            if (i == 1)
                tile.Held(ControlState.Focused);
        }
    }

    /// <summary>What is needed and what there is, then what to do about it. Tags stand outside the ring, where they hide nothing.</summary>
    [Showcase("debt", At = [1.8])]
    static void Debt(SceneObject root)
    {
        // Each with the point that its tag's arrow touches.
        (int Cell, string Price, float X, float Y, bool Marked)[] sales =
        [
            (1, "230 000", 806, 962, false),
            (2, "130 000", 674, 896, true),
            (13, "95 000", 638, 222, true),
            (21, "30 000", 1470, 312, false),
            (27, "50 000", 1510, 770, false),
        ];
        var hud = HudShows.Open(root, change: board => board.Light(root, Sketch.Shade, [.. sales.Select(sale => sale.Cell)]));
        hud.Panels[0].SetMoney(84_000);
        foreach (var (_, price, x, y, marked) in sales)
            AddTag(root, price, x, y, marked);

        var tray = AddTray(root, 206);
        AddAmount(tray, "You need", "300 000", 0, SKColors.White);
        AddAmount(tray, "You have", "309 000", 1, Glaze.Leaf.Light);
        Kit.Progress(tray, Glaze.Leaf, 1).Place(22, 90, 620, 18);
        Kit.Button(tray, Glaze.Night, "Go bankrupt").Place(18, 124, 188, 62);
        Kit.Button(tray, Glaze.Sea, "Choose for me").Place(216, 124, 208, 62);
        Kit.Button(tray, Glaze.Sun, "Sell").Place(434, 116, 212, 74);
    }

    static void AddAmount(SceneObject tray, string label, string sum, int side, SKColor tone)
    {
        var alignment = side == 0 ? Alignment.Left : Alignment.Right;
        float inset = side == 0 ? 26 : -26;
        Kit.Label(tray, label).Toned(SKColors.White.Faint(.85f)).Aligned(alignment).At(side, 0, inset, 12, 280, 26);
        Kit.Text(tray, TextStyle.Title, sum).Toned(tone).Aligned(alignment).At(side, 0, inset, 36, 280, 48);
    }

    /// <summary>Away from the middle of the board, so that it lies on water.</summary>
    static void AddTag(SceneObject root, string price, float x, float y, bool marked)
    {
        const float Width = 174,
            Height = 52,
            Arrow = 30,
            Gap = 18;
        bool isBelow = y > 540;
        float arrow = x < 960 ? Width - Arrow : Arrow;
        var glaze = marked ? Glaze.Leaf : Glaze.Shell;
        var tag = Kit.Surface(root, new PriceTagLook(glaze, arrow, isBelow))
            .Place(x - arrow, isBelow ? y + Gap : y - Gap - Height, Width, Height)
            .Object;
        if (marked)
            Kit.Tick(tag, Glaze.Leaf).Place(10, 9);
        else
            Kit.Surface(tag, new PlateLook(Paper.Hollow, 100, Paper.Edge, 2.5f)).Place(10, 9, 30, 30);
        Kit.Text(tag, TextStyle.Strong with { Weight = Weight.Black }, price)
            .On(glaze)
            .Aligned(Alignment.Center)
            .Fill(46, 0, 12, Edge.Small);
    }
}
