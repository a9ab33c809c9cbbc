using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>Cards that turn and show what has been won, as they are to look.</summary>
static class PrizeCardSketches
{
    /// <summary>The best one lies in the middle; the others follow to its left and right in turn.</summary>
    static readonly (string Name, string Count, int Grade, Picture Art, float Size)[] Prizes =
    [
        ("Masked Chest", "", 3, Chests.Of(Glaze.Iris), 384),
        ("Chips", "5 000", 2, Hoards.Chips(5), 336),
        ("Stardust", "50", 2, Emoji.Sparkles, 262),
        ("Double", "3", 1, default, 0),
        ("Fortune ticket", "1", 1, Emoji.Ticket, 230),
    ];

    static readonly (float X, float Y, float Size, float Angle)[] Places =
    [
        (960, 526, 1.26f, 0),
        (574, 548, 1.02f, 4),
        (1346, 548, 1.02f, -4),
        (240, 592, .9f, 8),
        (1680, 592, .9f, -8),
    ];

    /// <summary>First the present: its lid flies off, and the cards rise out of it with their backs up.</summary>
    [Showcase("prize-cards-present", At = [1])]
    static void Unpack(SceneObject root)
    {
        var above = Begin(root, new(960, 640));
        var cards = new (float X, float Y, float Size, float Angle)[]
        {
            (506, 436, .68f, 28),
            (1414, 436, .68f, -28),
            (716, 308, .82f, 14),
            (1204, 308, .82f, -14),
            (960, 270, .96f, 0),
        };
        foreach (var (x, y, size, angle) in cards)
            AddBack(above, x, y, size, angle);
        Kit.Surface(above, new GlowLook(Glaze.Sun.Light.Faint(.9f))).Place(560, 300, 800, 800);
        Kit.Surface(above, new OpenGiftLook(Emoji.WrappedGift.Load(root.World)!)).Place(650, 430, 620, 620);
        foreach (var (x, y, size) in new[] { (500, 690, 120f), (1500, 620, 76f), (620, 600, 64f), (420, 880, 84f), (1420, 910, 100f) })
            Kit.Art(above, Emoji.Sparkles, size).Place(x, y);
    }

    /// <summary>Then they lie in a row and turn, a quarter of a second apart. The last one is still on its way.</summary>
    [Showcase("prize-cards", At = [1])]
    static void Turn(SceneObject root)
    {
        var above = Begin(root, new(960, 520));
        Kit.Text(above, TextStyle.Hero, "Prize for five tasks").OnWater().Aligned(Alignment.Center).Place(360, 40, 1200, 84);
        Kit.Text(above, TextStyle.Name, "A tidy day's work. Here is your pay!")
            .Toned(SKColors.White)
            .Aligned(Alignment.Center)
            .Place(360, 122, 1200, 44);
        for (int i = Prizes.Length - 1; i >= 0; i--)
        {
            var (x, y, size, angle) = Places[i];
            if (i == Prizes.Length - 1)
            {
                AddBack(above, x, y, size, angle, turned: .5f);
                continue;
            }
            var (name, count, grade, art, width) = Prizes[i];
            var picture = AddCard(above, grade, name, count, x, y, size, angle);
            if (width > 0)
                Kit.Art(picture, art, width).At(.5f, .5f, 0, i == 0 ? -34 : -12).Shadow = null;
            else
                Boosters.Add(picture, Boosters.All[1], 232).At(.5f, .5f, 0, -14, 294, 232);
        }
        Kit.Button(above, Glaze.Sun, "Take it").At(.5f, 1, 0, -44, 440, 116);
    }

    static SceneObject Begin(SceneObject root, SKPoint light)
    {
        MainMenuSketch.Open(root);
        BoardPictures.AddTo(root.World);
        var above = Sketch.Cover(root);
        Kit.Veil(above);
        Kit.Surface(above, new PlateLook(Ink.Dark.Faint(.4f), 0)).Fill(-100, -100, -100, -100);
        AddLight(above, light);
        return above;
    }

    static void AddLight(SceneObject above, SKPoint at)
    {
        Kit.Surface(above, new GlowLook(SKColors.White.Mix(Glaze.Sun.Light, .3f).Faint(.6f))).Place(at.X - 650, at.Y - 650, 1300, 1300);
        Kit.Art(above, above.World.Assets.Load<Sprite>("board/effects/Rays"), 1700).Place(at.X - 850, at.Y - 850).Opacity = .42f;
    }

    /// <summary>A card by its middle, face up; gives the room of its picture, 286 by 264.</summary>
    static SceneObject AddCard(SceneObject above, int grade, string name, string count, float x, float y, float size, float angle)
    {
        var card = Kit.Surface(above, new PrizeCardLook(RarityLook.Glazes[grade], grade + 1)).Object;
        card.Rect.At(0, 0, x, y, PrizeCardLook.Width, PrizeCardLook.Height, new(.5f));
        (card.Rect.LocalRotation, card.Rect.LocalScale) = (angle, new(size));
        if (count.Length > 0)
        {
            Kit.Title(card, count).Aligned(Alignment.Center).Place(16, 304, 284, 56);
            Kit.Text(card, TextStyle.Strong, name).Toned(Ink.Soft).Aligned(Alignment.Center).Place(16, 358, 284, 40);
        }
        else
            Kit.Heading(card, name).Aligned(Alignment.Center).Place(16, 304, 284, 92);
        var picture = card.AddRect("Picture");
        picture.Rect.Place(15, 15, 286, 282);
        return picture;
    }

    /// <param name="turned">How much of its width is seen while it turns.</param>
    static void AddBack(SceneObject above, float x, float y, float size, float angle, float turned = 1)
    {
        float scale = size * PrizeCardLook.Height / Card.Height;
        var card = Kit.Card(above);
        card.Rect.At(0, 0, x, y, Card.Width, Card.Height, new(.5f));
        (card.Rect.LocalRotation, card.Rect.LocalScale) = (angle, new(scale * turned, scale, 1));
    }

    /// <summary>The front of a prize's card: white rim, a picture in the glaze of its grade, paper for the words.</summary>
    sealed record PrizeCardLook(Glaze Glaze, int Dots) : Look
    {
        public const float Width = 316,
            Height = 424;

        const float Rim = 15,
            Words = 112;

        public override float Reach => 60;

        public override void Draw(SKCanvas canvas, SKRect area)
        {
            canvas.Shadow(area, Radius.Panel, new Shadow(14, 14, .42f));
            canvas.Box(area, Radius.Panel, Paper.Edge);
            var face = area with { Bottom = area.Bottom - Edge.Large };
            canvas.Box(face, Radius.Panel, Brush.Down(face.Top, face.Bottom, SKColors.White, Paper.Warm));
            var picture = face.Grown(-Rim);
            picture.Bottom -= Words - Rim;
            canvas.Box(picture, Radius.Field, Brush.Down(picture.Top, picture.Bottom, Glaze.Light, Glaze.Base));
            canvas.Pattern(picture, Radius.Field, Ornament.Tiles, .8f, .16f);
            canvas.Inside(picture, Radius.Field, () => canvas.Glow(picture.MidX, picture.MidY, 190, SKColors.White.Faint(.7f)));
            for (int i = 0; i < Dots; i++)
                canvas.Circle(picture.MidX + (i - (Dots - 1) / 2f) * 19, picture.Bottom - 20, 6, SKColors.White);
        }
    }

    /// <summary>A present whose lid has flown off.</summary>
    sealed record OpenGiftLook(Sprite Gift) : Look
    {
        /// <summary>Where the lid ends in the closed present, as a share of its height.</summary>
        const float Seam = .47f;

        public override float Reach => 420;

        public override void Draw(SKCanvas canvas, SKRect area)
        {
            float seam = area.Top + area.Height * Seam;
            using (var shade = Brush.Fill(Ink.Dark.Faint(.5f)))
            {
                shade.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 14);
                canvas.DrawOval(area.MidX, area.Bottom - area.Height * .05f, area.Width * .42f, area.Height * .06f, shade);
            }
            // The inside, seen a little from above and full of light.
            var mouth = new SKRect(area.Left + area.Width * .158f, seam - 44, area.Right - area.Width * .158f, seam + 40);
            using (var light = Brush.Round(area.MidX, seam, area.Width * .34f, [SKColors.White, Glaze.Sun.Light, Glaze.Sun.Edge]))
            using (var inside = Brush.Fill(light))
                canvas.Shape(inside, path =>
                    path.AddPoly(
                        [
                            new(mouth.Left + 34, mouth.Top),
                            new(mouth.Right - 34, mouth.Top),
                            new(mouth.Right, seam + 2),
                            new(mouth.Left, seam + 2),
                        ],
                        true
                    )
                );
            canvas.Save();
            canvas.ClipRect(area with { Top = seam });
            Gift.Draw(canvas, area);
            canvas.Restore();
            canvas.Glow(area.MidX, seam - 20, area.Width * .42f, SKColors.White.Faint(.8f));

            canvas.Save();
            canvas.Translate(area.Right + 120, area.Top + 330);
            canvas.RotateDegrees(38);
            canvas.Translate(-area.MidX, -area.Top - area.Height * .3f);
            canvas.ClipRect(area with { Bottom = seam });
            Gift.Draw(canvas, area);
            canvas.Restore();
        }
    }
}
