using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The front of a prize's card: a white rim, a picture in the glaze of its grade, and paper for the words.</summary>
public sealed record PrizeCardLook(Glaze Glaze, int Dots) : Look
{
    public const float Width = 316,
        Height = 424;

    /// <summary>Round the picture, and the room of the words below it.</summary>
    public const float Rim = 15,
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
