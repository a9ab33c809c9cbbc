/*
 * Draws two windows: one asks for a rating in stars, the other holds a letter being written. Ask
 * builds its night scene from back to front, so the order of the calls decides what covers what.
 * NightLook and RopeLook paint sky and rope on the canvas, and RopeLook.At gives points on that
 * same rope, from which Ask hangs the glows and stars.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>What a player thinks of the game, as it is to look.</summary>
static class RateSketch
{
    /// <summary>Five stars on a rope over the harbour at night. Both answers are welcome, so both are friendly.</summary>
    [Showcase("rate-us", At = [1])]
    static void Ask(SceneObject root)
    {
        var body = Sketch.OpenWindow(root, "Do you like Mercavia?", 1180, 908);
        var night = Kit.Surface(body, new PlateLook(SKColors.White, Radius.Panel, Shadow: Shadow.Pill)).Place(0, 0, 1116, 520).Object;
        // The harbour is inset by 5 and its clip radius is smaller by the same 5, which leaves an
        // even rim along the plate's corners. What is added to harbour is cut to this shape; the
        // rope and stars belong to night and are not.
        var harbour = night.AddRect("Harbour");
        harbour.Rect.Place(5, 5, 1106, 510);
        harbour.Add<RectClip>().Radius = Radius.Panel - 5;
        Kit.Surface(harbour, new NightLook()).Fill();
        const float Size = .8f;
        var town = Kit.Surface(harbour, new TownLook())
            .Place(553 - TownLook.Width * Size / 2, 116, TownLook.Width * Size, TownLook.Height * Size)
            .Object;
        foreach (
            var (figure, color, a, b) in new[]
            {
                ("bear", PlayerColor.Red, 326f, 138f),
                ("tiger-face", PlayerColor.Yellow, 214f, 36f),
                ("rabbit-face", PlayerColor.Red2, 300f, 58f),
            }
        )
        {
            // TownLook.Place answers for the town at full size, so both coordinates are multiplied
            // by Size to fit the drawing at .8.
            var place = TownLook.Place(a, b);
            Sketch.AddPawn(town, place.X * Size, place.Y * Size, 1.3f, figure, color);
        }
        // This layer comes after the town and its pawns but before the piers, so it darkens only
        // the background. Below the next loop it would dim the panda and the frog too.
        Kit.Surface(harbour, new PlateLook(Lagoon.Night.Faint(.06f), 0, Lower: Lagoon.Night.Faint(.42f))).Fill();
        foreach (var (figure, color, x) in new[] { ("panda", PlayerColor.Blue, 132f), ("frog", PlayerColor.Green, 974f) })
        {
            Kit.Surface(harbour, new PierLook()).Place(x - 120, 422 - 120 * PierLook.Foot, 240, 120);
            Sketch.AddPawn(harbour, x, 422, 2.5f, figure, color);
        }
        for (int i = 0; i < 5; i++)
        {
            // The glows measure the rope by the harbour's width, 1106, the stars by that of night,
            // 1116. A glow's centre is 60 below the rope, about where its star has its own.
            var place = RopeLook.At(1106, (i + .5f) / 5);
            Kit.Surface(harbour, new GlowLook(Glaze.Sun.Light.Faint(.65f))).Place(place.X - 170, place.Y - 110, 340, 340);
        }
        Kit.Surface(night, new RopeLook()).Place(0, 0, 1116, 200);
        for (int i = 0; i < 5; i++)
        {
            var place = RopeLook.At(1116, (i + .5f) / 5);
            // Sizes run 136, 146, 156, 146, 136. Adding size / 2 to the centre puts the top of
            // each star 10 above the rope, whatever its size.
            float size = 156 - Math.Abs(i - 2) * 10;
            var star = Kit.Art(night, Emoji.Star, size);
            star.Rect.At(0, 0, place.X, place.Y - 10 + size / 2, size, size, new(.5f));
            star.Rect.LocalRotation = (i - 2) * 5;
        }
        Kit.Heading(body, "How many stars shall we hang over the harbour?").Aligned(Alignment.Center).Place(0, 540, 1116, 60);
        Kit.Button(body, Glaze.Sea, "Write to us", Symbol.EnvelopeSimpleFill).Place(0, 624, 420, 112);
        Kit.Button(body, Glaze.Sun, "Hang up stars").Place(444, 614, 672, 128);
    }

    /// <summary>A letter to those who make the game. The parrot takes it along.</summary>
    [Showcase("rate-us-letter", At = [1])]
    static void Write(SceneObject root)
    {
        var body = Sketch.OpenWindow(root, "Write to us", 1280, 820);
        var stage = Kit.Surface(body, new TileLook(Glaze.Sea, Radius.Panel, Edge.Button, Gloss: false, Shadow: false, Ornament: .14f))
            .Place(0, 0, 420, 672)
            .Object;
        Kit.Surface(stage, new GlowLook(SKColors.White.Faint(.8f))).At(.5f, 0, 0, 50, 560, 560);
        Kit.Surface(stage, new PierLook()).At(.5f, 0, 0, 330, 400, 200);
        Kit.Art(stage, Emoji.Parrot, 370).At(.5f, 0, 0, 54);
        Kit.Text(stage, TextStyle.Name with { Wraps = true }, "What would make\nMercavia better?")
            .On(Glaze.Sea)
            .Aligned(Alignment.Center)
            .Place(20, 556, 380, 88);

        var letter = Kit.LetterField(body, "", 500).Place(444, 0, 772, 520);
        letter.Content =
            "I love the hotels! Could the frog get a little hat? And my grandma would like to see the dice a bit longer before they vanish.";
        letter.Edit();
        // The caret goes behind the last letter, so Content has to be set before its length is
        // read.
        letter.Caret = letter.Content.Length;
        Kit.Button(body, Glaze.Sun, "Send", Symbol.PaperPlaneTiltFill).Place(444, 548, 772, 120);
    }

    /// <summary>A sky with small stars that gets light over the water.</summary>
    sealed record NightLook : Look
    {
        public override void Draw(SKCanvas canvas, SKRect area)
        {
            canvas.Box(
                area,
                0,
                Brush.Down(area.Top, area.Bottom, [Lagoon.Night, Lagoon.Deep, Lagoon.Open, Lagoon.Deep], [0, .34f, .62f, 1])
            );
            // The fixed seed gives the same sky on each draw. Stars and ripples share one
            // sequence, so one NextSingle call more or less changes all that is drawn after it.
            var chance = new Random(5);
            for (int i = 0; i < 60; i++)
                canvas.Circle(
                    area.Left + chance.NextSingle() * area.Width,
                    area.Top + chance.NextSingle() * area.Height * .5f,
                    1 + chance.NextSingle() * 1.8f,
                    SKColors.White.Faint(.3f + chance.NextSingle() * .5f)
                );
            using var ripple = Brush.Stroke(SKColors.White, 3);
            for (int i = 0; i < 26; i++)
            {
                // In the harbour, 510 high, y runs from 295 to about 524; the harbour's clip cuts
                // off what falls below its edge.
                float x = area.Left + chance.NextSingle() * area.Width,
                    y = area.MidY + 40 + chance.NextSingle() * area.Height * .45f;
                ripple.Color = SKColors.White.Faint(.08f + .14f * chance.NextSingle());
                canvas.DrawLine(x - 20, y, x + 20, y, ripple);
            }
        }
    }

    /// <summary>A rope that hangs through between both upper corners.</summary>
    sealed record RopeLook : Look
    {
        const float Top = 18,
            Sag = 62;

        /// <summary>
        /// A parabola: shares 0 and 1 give y 18, .5 gives 18 + 62 = 80, and the first star's .1
        /// gives 18 + 62 * .36 = 40.3. The point counts from the rope's own top left corner.
        /// </summary>
        public static SKPoint At(float width, float share) => new(width * share, Top + Sag * (1 - MathF.Pow(share * 2 - 1, 2)));

        public override float Reach => 10;

        public override void Draw(SKCanvas canvas, SKRect area)
        {
            foreach (var (down, color) in new[] { (4f, Ink.Dark.Faint(.4f)), (0f, Paper.Line) })
            {
                using var rope = Brush.Stroke(color, 6);
                canvas.Shape(rope, path =>
                {
                    path.MoveTo(area.Left, area.Top + Top + down);
                    // A quadratic curve gets only half way to its control point, hence Sag * 2:
                    // the middle hangs at Top + Sag, as in At. Both must change together, or the
                    // stars leave the rope.
                    path.QuadTo(area.MidX, area.Top + Top + Sag * 2 + down, area.Right, area.Top + Top + down);
                });
            }
        }
    }
}
