/*
 * Builds three sample purchase screens: buying out a rival's city, buying a hotel and buying a
 * resort. Each showcase method first calls Begin, which opens the board with the cell in question
 * set up, then AddCard, whose returned body takes the texts and buttons. Sums, rents and balances
 * are literal strings, so figures that belong together must be kept in step by hand.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>One card for all that is bought with a yes or no: what it is, large; then the sum; then the answer.</summary>
static class PurchaseSketches
{
    /// <summary>
    /// Picture is the height of the picture at the top of a card; AddSum and the resort chips count
    /// downwards from it.
    /// </summary>
    const float Width = 620,
        Inside = Width - 2 * Space.Wide,
        Picture = 300;

    /// <summary>
    /// Returns the window's body, not the window, so callers count from the picture's top left
    /// corner. What they place at a y under 300 lies on the picture, as the avatars at 102 do.
    /// </summary>
    static SceneObject AddCard(SceneObject root, string name, Glaze band, PlotLook picture, float height = 708)
    {
        var window = Kit.Window(root, name, Width, height, band).At(.5f, .5f, 0, 6);
        window.Close.Badge.Content = "";
        Kit.Surface(window.Body, picture).Place(0, 0, Inside, Picture);
        return window.Body;
    }

    /// <summary>The buyer stands on what it is about, in the light.</summary>
    static void Begin(SceneObject root, int cell, int level, string rent, PlayerColor owner = PlayerColor.Blue) =>
        HudShows.Open(root, change: board =>
        {
            board.Own(cell, owner, level, rent);
            board.Place(0, cell);
            board.Light(root, Sketch.Shade, cell);
        });

    /// <summary>Of what the picture shows, where the city's name doesn't tell.</summary>
    static void AddName(SceneObject body, string name)
    {
        var plate = Kit.Surface(body, new PlateLook(SKColors.White.Faint(.85f), 100)).Place(16, 16, 110, 44).Object;
        Kit.Text(plate, TextStyle.Strong, name).Aligned(Alignment.Center).Fill(12, 0, 12, 0);
    }

    /// <summary>
    /// A note in after moves the lines up by 14: y is 312, the sum spans 342 to 412 and the note
    /// starts at 414. Without one, y is 326 and the sum ends at 426, still above the buttons at
    /// 462.
    /// </summary>
    static void AddSum(SceneObject body, string line, string sum, string after = "")
    {
        float y = Picture + (after.Length > 0 ? 12 : 26);
        Kit.Body(body, line).Aligned(Alignment.Center).Place(0, y, Inside, 34);
        Kit.Text(body, TextStyle.Hero, sum).Aligned(Alignment.Center).Place(0, y + 30, Inside, 70);
        Kit.Text(body, TextStyle.Small, after).Aligned(Alignment.Center).Place(0, Picture + 114, Inside, 30);
    }

    /// <summary>The band is the owner's; the house already wears the colour of whoever may buy it.</summary>
    [Showcase("buy-out", At = [1.8])]
    static void BuyOut(SceneObject root)
    {
        const int Lisbon = 23;
        Begin(root, Lisbon, 2, "70K", PlayerColor.Green);
        var (owner, buyer, suit) = (PlayerColor.Green.Glaze(), PlayerColor.Blue.Glaze(), SuitLook.Of(CellSuit.Suit6));
        var house = root.World.Assets.Load<Sprite>("board/Classic/Quarter6_3_Color0");
        var body = AddCard(root, "Lisbon", owner, new PlotLook(suit, buyer, house, .96f));
        // Left and right mirror each other: 118 is the avatar's 96 plus the margin of 22, and for
        // the carets 160 is 36 plus 124. Whoever changes a size has to change the right-hand
        // offset too.
        foreach (var (x, glaze, figure) in new[] { (22, owner, Emoji.Frog), (Inside - 118, buyer, Emoji.Panda) })
            Kit.Avatar(body, glaze, figure, 96).Place(x, 102);
        foreach (float x in (float[])[124, Inside - 160])
            Kit.Icon(body, Symbol.CaretRightBold, 36, suit.Deep).Place(x, 132);
        AddSum(body, "This city can be yours for", "520 000", "You will have 1 930 000 left");
        Kit.Button(body, Glaze.Shell, "No").Place(0, 462, 170, 88);
        Kit.Button(body, Glaze.Sun, "Buy it out").Place(186, 462, 370, 88);
    }

    [Showcase("buy-hotel", At = [1.8])]
    static void BuyHotel(SceneObject root)
    {
        const int Lisbon = 23;
        var own = PlayerColor.Blue.Glaze();
        Begin(root, Lisbon, 3, "190K");
        var hotel = root.World.Assets.Load<Sprite>("board/Classic/Quarter6_5_Color0");
        var body = AddCard(root, "Lisbon", own, new PlotLook(SuitLook.Of(CellSuit.Suit6), own, hotel, .86f));
        AddName(body, "Hotel");
        AddSum(body, "Rent you earn", "420 000");
        Kit.Button(body, Glaze.Sun, "Buy for 300 000").Place(0, 462, Inside, 88);
    }

    /// <summary>In place of one sum stands what one, two, three and four of them bring.</summary>
    [Showcase("buy-resort", At = [1.8])]
    static void BuyResort(SceneObject root)
    {
        // Offered is an index into levels, so 1 picks "2 resorts" at 100K, the rent that Begin
        // also writes on the board. Levels below it get a tick.
        const int Aspen = 20,
            Offered = 1;
        var own = PlayerColor.Blue.Glaze();
        Begin(root, Aspen, 1, "100K");
        var body = AddCard(root, "Aspen", own, new PlotLook(SuitLook.Of(CellSuit.ResortsSuit3), own, null, .96f));
        // The plot gets null for its sprite, so the snowman is laid over it; half of its 220 is
        // subtracted to centre it.
        Kit.Art(body, Emoji.SnowmanWithoutSnow, 220).Place(Inside / 2 - 110, 14);
        (string Name, string Rent)[] levels = [("1 resort", "50K"), ("2 resorts", "100K"), ("3 resorts", "200K"), ("4 resorts", "400K")];
        foreach (var (level, (count, rent)) in levels.Index())
        {
            const float Chip = 130;
            bool isOffered = level == Offered;
            Look look = isOffered ? new TileLook(own, Radius.Field, Edge.Small, Gloss: false) : new HollowLook();
            // Four chips and three gaps take 4 * 130 + 3 * 12 = 556, which is also where BuyOut's
            // right button ends (186 + 370).
            var chip = Kit.Surface(body, look).Place(level * (Chip + 12), Picture + 28, Chip, 104).Object;
            var name = Kit.Text(chip, TextStyle.Label, count).Aligned(Alignment.Center).At(.5f, 0, 0, 14, Chip - 12, 28);
            var sum = Kit.Text(chip, TextStyle.Heading, rent).Aligned(Alignment.Center).At(.5f, 0, 0, 46, Chip - 12, 42);
            if (isOffered)
            {
                name.On(own);
                sum.On(own);
            }
            if (level < Offered)
                Kit.Tick(chip, Glaze.Leaf).At(1, 0, 6, -8);
        }
        Kit.Button(body, Glaze.Sun, "Buy for 200 000").Place(0, 462, Inside, 88);
    }
}
