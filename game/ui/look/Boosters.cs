/*
 * Builds the picture of a booster from its id. Add lays down a surface whose look paints dice for
 * three of the ids, while the fourth gets card objects as children of that surface instead. An id
 * therefore needs either a case in the look's Draw or children from Add, or its picture stays
 * blank. Sizes are shares of the height, so the parts keep their proportions.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>What boosters do, said with dice and cards.</summary>
public static class Boosters
{
    const string OddEven = "booster_odd_even",
        Double = "booster_double",
        ThrowAgain = "booster_throw_again",
        Chance = "booster_chance";

    /// <summary>In the order in which they are shown.</summary>
    public static readonly string[] All = [OddEven, Double, ThrowAgain, Chance];

    /// <param name="id">The item.</param>
    public static Surface Add(SceneObject parent, string id, float height)
    {
        var picture = Kit.Surface(parent, new BoosterLook(id)).Sized(height * 1.27f, height);
        if (id != Chance)
            return picture;
        // Each card keeps its own layout and is scaled as a whole to .78 of the height; at a
        // height of 100 their middles stand 22 to either side.
        foreach (var (angle, x) in new[] { (13f, -.22f), (-11f, .22f) })
        {
            var card = Kit.Card(picture.Object);
            card.Rect.At(.5f, .5f, x * height, 0, Card.Width, Card.Height, new(.5f));
            (card.Rect.LocalRotation, card.Rect.LocalScale) = (angle, new(height * .78f / Card.Height));
        }
        return picture;
    }

    /// <summary>Even or odd: two faces; a double: the same twice; another throw: dice under an arrow that leads back.</summary>
    sealed record BoosterLook(string Id) : Look
    {
        public override float Reach => 30;

        public override void Draw(SKCanvas canvas, SKRect area)
        {
            float size = area.Height * .27f;
            switch (Id)
            {
                case OddEven:
                    new DiceFacesLook(3, 4).Draw(canvas, area.Grown(area.Height * .08f));
                    break;
                case Double:
                    new DiceLook(size, Twins: true).Draw(canvas, area with { Bottom = area.Bottom + size * .1f });
                    break;
                case ThrowAgain:
                    // Smaller dice than for the double leave room for the arrow, which is drawn
                    // afterwards and so lies over them.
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
            var round = SKRect.Create(area.MidX - radius * 1.25f, area.Top + area.Height * .12f, radius * 2.5f, radius * 1.5f);
            // The edge colour goes first and .4 of a line lower, so that it shows beneath the
            // light arrow as thickness.
            foreach (var (down, color) in new[] { (width * .4f, Glaze.Sun.Edge), (0f, Glaze.Sun.Light) })
            {
                using var line = Brush.Stroke(color, width);
                var arc = round;
                arc.Offset(0, down);
                canvas.DrawArc(arc, 190, 150, false, line);
                using var tip = Brush.Fill(color);
                // Angles run clockwise from the right, so an arc from 190 over 150 degrees ends at
                // 340, the same as -20. The head has to move with the arc if either number
                // changes.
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
