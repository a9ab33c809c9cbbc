/*
 * Builds the booster counter of the shop in two states, told apart by one flag: the day's offer
 * still open, or already bought. Both showcase methods call the same Open, which draws a column
 * for each row of Boosters and then the offer panel on the right. A booster is known by its index
 * throughout: it picks the row, the column's position and the picture. Pictures come from
 * AddBooster, which lets BoosterLook draw the dice and adds real card objects for the one that has
 * none.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>The counter for boosters, with the day's offer for chips, as it is to look.</summary>
static class BoosterSketch
{
    /// <summary>
    /// The row order is tied to the cases in BoosterLook.Draw and to the test in AddBooster, so
    /// moving a row means changing those too. Ten and Thirty are prices for the whole pack, not for
    /// one piece.
    /// </summary>
    static readonly (string Name, string Line, CellSuit Suit, uint Ten, uint Thirty)[] Boosters =
    [
        ("Even or Odd", "You decide whether your throw is even or odd.", CellSuit.Suit2, 50, 120),
        ("Double", "Your next throw comes up as a double.", CellSuit.Suit6, 120, 290),
        ("Throw Again", "Didn't like that throw? Nobody saw it. Throw again.", CellSuit.Suit3, 90, 215),
        ("Second Chance", "Don't like your Chance card? Draw another.", CellSuit.Suit4, 60, 145),
    ];

    /// <summary>A column for each booster: ten on top, thirty below for less. On the right what chips buy, once a day.</summary>
    [Showcase("boosters", At = [1])]
    static void Open(SceneObject root) => Open(root, isOpen: true);

    /// <summary>The day's offer has been bought: its pier is empty until the next one comes.</summary>
    [Showcase("boosters-wait", At = [1])]
    static void Wait(SceneObject root) => Open(root, isOpen: false);

    static void Open(SceneObject root, bool isOpen)
    {
        Sketch.Begin(root, "Shop");
        ShopSketch.AddCounters(root, 2);
        for (int i = 0; i < Boosters.Length; i++)
            AddColumn(root, i);
        AddOffer(root, isOpen);
    }

    /// <summary>What a booster does, said with dice.</summary>
    public static Surface AddBooster(SceneObject parent, int booster, float height)
    {
        // The width follows from the height, about 292 for a height of 230, and the cards below
        // are measured by the height alone. Callers may still place the returned surface with a
        // size of their own.
        var picture = Kit.Surface(parent, new BoosterLook(booster)).Sized(height * 1.27f, height);
        // Boosters 0 to 2 are drawn completely by the look. From 3 on the look draws nothing, and
        // the surface only carries the two cards.
        if (booster < 3)
            return picture;
        // Two cards lean apart, one left and one right of the middle. At a height of 230 each is
        // shifted by .22 * 230 = 50.6.
        foreach (var (angle, x) in new[] { (13f, -.22f), (-11f, .22f) })
        {
            // The card keeps its own full size and is scaled down as a whole, so that its contents
            // shrink with it. The scale brings it to .78 of the picture's height, about 179 for
            // 230.
            var card = Kit.Card(picture.Object);
            card.Rect.At(.5f, .5f, x * height, 0, Card.Width, Card.Height, new(.5f));
            (card.Rect.LocalRotation, card.Rect.LocalScale) = (angle, new(height * .78f / Card.Height));
        }
        return picture;
    }

    /// <summary>
    /// Columns are 310 wide and 330 apart, so the fourth runs from 1018 to 1328 and just clears the
    /// offer panel at 1352. A fifth would run into it.
    /// </summary>
    static void AddColumn(SceneObject root, int booster)
    {
        var (name, line, suit, ten, thirty) = Boosters[booster];
        var colors = SuitLook.Of(suit);
        var column = Kit.Surface(root, new TileLook(Glaze.Shell, Radius.Panel, Edge.Large, Gloss: false))
            .Place(28 + booster * 330, 240, 310, 812)
            .Object;
        Kit.Surface(column, new OrnamentLook(Paper.Hollow, .5f, Radius.Panel)).Fill(0, 0, 0, Edge.Large);
        var head = Kit.Surface(column, new PlateLook(colors.Top, Radius.Button, Lower: colors.Deep)).Place(12, 12, 286, 420).Object;
        Kit.Surface(head, new OrnamentLook(SKColors.White, .2f, Radius.Button)).Fill();
        Kit.Surface(head, new GlowLook(SKColors.White.Faint(.75f))).At(.5f, 0, 0, -20, 400, 400);
        // The pier has to come before the booster, which is then drawn over it and seems to stand
        // on it.
        Kit.Surface(head, new PierLook()).At(.5f, 0, 0, 198, 280, 140);
        AddBooster(head, booster, 230).At(.5f, 0, 0, 34, 286, 230);
        Kit.Heading(head, name).OnWater().Aligned(Alignment.Center).Place(10, 348, 266, 48);
        Kit.Text(column, TextStyle.Small with { Size = 20, Wraps = true, Color = Ink.Text }, line)
            .Aligned(Alignment.Center)
            .Place(18, 440, 274, 66);
        AddPack(column, "×10", Sketch.Gold(ten), 514);
        // The struck comparison is worked out from the small pack, not stored: for the first
        // booster three tens cost 150 against 120 for thirty. Thirty must stay below three times
        // Ten for the pack to look like a saving.
        AddPack(column, "×30", Sketch.Gold(thirty), 656, before: Sketch.Gold(ten * 3));
    }

    /// <summary>
    /// Both packs of a column share this layout and differ in their y. Without a price in before,
    /// null is handed on to the button, as for the pack of ten.
    /// </summary>
    static void AddPack(SceneObject column, string count, IPrice price, float y, IPrice? before = null)
    {
        var pack = Kit.Hollow(column, Radius.Button).Place(12, y, 286, 130).Object;
        Kit.Title(pack, count).Aligned(Alignment.Center).Place(8, 0, 104, 130);
        Kit.PriceButton(pack, Glaze.Sea).Place(112, 28, 162, 78).Show(price, before);
    }

    /// <summary>
    /// The flag changes the pier, the picture, the words and the button, while the frame around
    /// them stays in place. A change to the layout therefore has to suit both states.
    /// </summary>
    static void AddOffer(SceneObject root, bool isOpen)
    {
        var panel = Kit.Panel(root).Place(1352, 136, 540, 916).Object;
        var stage = Kit.Surface(panel, new TileLook(Glaze.Iris, Radius.Button, Edge.Button, Gloss: false, Shadow: false, Ornament: .14f))
            .Place(20, 20, 500, 560)
            .Object;
        Kit.Surface(stage, new GlowLook(SKColors.White.Faint(.8f))).At(.5f, 0, 0, 40, 580, 580);
        Kit.Title(stage, "Today for chips").On(Glaze.Iris).Aligned(Alignment.Center).Place(16, 20, 468, 58);
        Kit.Surface(stage, new PierLook(Free: !isOpen)).At(.5f, 0, 0, 300, 470, 235);
        if (isOpen)
        {
            Kit.Surface(stage, new DiceLook(94, Twins: true)).At(.5f, 0, 0, 150, 400, 262);
            foreach (var (x, y, size) in new[] { (16, 96, 84f), (404, 120, 70f), (420, 330, 58f) })
                Kit.Art(stage, Emoji.Sparkles, size).Place(x, y);
        }
        else
            Kit.Art(stage, Emoji.AlarmClock, 260).At(.5f, 0, 0, 140);

        var words = Kit.Hollow(panel, Radius.Button).Place(20, 600, 500, 120).Object;
        Kit.Heading(words, isOpen ? "10 × Double" : "New goods in").Aligned(Alignment.Center).Place(16, 16, 468, 48);
        Kit.Label(words, isOpen ? "Once a day" : "Today's offer is yours already").Aligned(Alignment.Center).Place(16, 66, 468, 34);
        // The price button and the timer's button take the same rectangle, so the panel does not
        // shift when the offer is bought.
        if (isOpen)
            Kit.PriceButton(panel, Glaze.Sun, "15 000", Coins.Chip).Place(20, 744, 500, 132);
        else
            TimerView.On(Kit.Button(panel, Glaze.Sun, "").Place(20, 744, 500, 132)).With(new(18, 24, 0));
    }

    /// <summary>Even or odd: two faces; a double: the same twice; another throw: dice under an arrow that leads back.</summary>
    sealed record BoosterLook(int Booster) : Look
    {
        /// <summary>
        /// A fixed number, whereas the drawings overhang their area in proportion to its height:
        /// the faces of booster 0 grow it by .08, which is 18.4 at a height of 230. Check it again
        /// before showing a booster much larger.
        /// </summary>
        public override float Reach => 30;

        public override void Draw(SKCanvas canvas, SKRect area)
        {
            float size = area.Height * .27f;
            // There is no case for booster 3, whose cards AddBooster lays on top as objects of
            // their own.
            switch (Booster)
            {
                case 0:
                    new DiceFacesLook(3, 4).Draw(canvas, area.Grown(area.Height * .08f));
                    break;
                case 1:
                    new DiceLook(size, Twins: true).Draw(canvas, area with { Bottom = area.Bottom + size * .1f });
                    break;
                case 2:
                    new DiceLook(size * .9f).Draw(canvas, area with { Bottom = area.Bottom + size * .2f });
                    Turn(canvas, area);
                    break;
            }
        }

        /// <summary>An arrow that leads back to the throw.</summary>
        static void Turn(SKCanvas canvas, SKRect area)
        {
            float radius = area.Height * .36f,
                width = area.Height * .085f;
            // Half of the oval's width is radius * 1.25, the amount taken from the middle, so it
            // stays centred. At a height of 230 the radius is 82.8 and the oval about 207 by 124.
            var round = SKRect.Create(area.MidX - radius * 1.25f, area.Top + area.Height * .12f, radius * 2.5f, radius * 1.5f);
            // The arrow is drawn twice: first in the edge colour and shifted down by .4 of the
            // line's width, then in the light colour at its true place. Turned round, the shade
            // would cover the arrow.
            foreach (var (down, color) in new[] { (width * .4f, Glaze.Sun.Edge), (0f, Glaze.Sun.Light) })
            {
                using var line = Brush.Stroke(color, width);
                var arc = round;
                arc.Offset(0, down);
                // Skia counts degrees clockwise from the right, so the arc starts at 190 on the
                // left, passes over the top and ends at 190 + 150 = 340.
                canvas.DrawArc(arc, 190, 150, false, line);
                using var tip = Brush.Fill(color);
                // The tip sits where the arc ends: 340 degrees is the same as -20, turned into
                // radians for MathF. If the start or sweep of the arc changes, this angle has to
                // change in both lines.
                float x = arc.MidX + arc.Width / 2 * MathF.Cos(-20 * MathF.PI / 180),
                    y = arc.MidY + arc.Height / 2 * MathF.Sin(-20 * MathF.PI / 180);
                canvas.Shape(tip, path =>
                    path.AddPoly(
                        [new(x - width * 1.6f, y), new(x + width * 1.5f, y - width * .5f), new(x + width * .4f, y + width * 2)],
                        true
                    )
                );
            }
        }
    }
}
