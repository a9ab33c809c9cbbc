/*
 * Paints a prize wheel as layers of the same size: the rim below, the turning fields with their
 * lamps, and the hub with the rim's shade on top. WheelLook and WheelFrameLook move the origin to
 * the middle of their area and measure from half its width, while PointerLook works in the area's
 * own coordinates. WheelLook.Inner ties the layers together, since the fields end where the rim's
 * inner ring and the hub's shade expect them.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// The fields of a prize wheel and the pins of its rim: all that turns. The first field lies under the pointer, the others follow clockwise.
/// Its rectangle is a square round the rim.
/// </summary>
public sealed record WheelLook(params Glaze[] Fields) : Look
{
    /// <summary>Of the radius: where the fields end, and where prizes lie best.</summary>
    public const float Inner = .88f,
        Prizes = .6f;

    /// <summary>
    /// An even number, so that the two lamp colours still alternate where the circle closes.
    /// </summary>
    const int Lamps = 24;

    /// <summary>
    /// The equality that a record generates would compare the arrays by reference; this compares
    /// the fields in order, and GetHashCode has to follow the same content.
    /// </summary>
    public bool Equals(WheelLook? other) => base.Equals(other) && Fields.SequenceEqual(other.Fields);

    public override int GetHashCode() => Fields.Aggregate(0, HashCode.Combine);

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        float radius = area.Width / 2,
            inner = radius * Inner,
            step = 360f / Fields.Length;
        canvas.Save();
        canvas.Translate(area.MidX, area.MidY);
        // Angles are degrees clockwise from the right, so -90 puts the middle of field 0 at the
        // top. With 8 fields it spans -112.5 to -67.5.
        for (int i = 0; i < Fields.Length; i++)
            Field(canvas, inner, i * step - 90, step, Fields[i]);
        for (int i = 0; i < Lamps; i++)
        {
            // The half step keeps lamps off the very top: the nearest two stand 7.5 degrees to
            // either side.
            var (sin, cos) = MathF.SinCos((i + .5f) * MathF.Tau / Lamps);
            // Halfway between the outer edge and the ring that Rim leaves 7 beyond the fields: at
            // radius 300, between 271 and 300, so 285.5.
            float middle = (radius + inner + 7) / 2;
            canvas.Glow(cos * middle, sin * middle, 17, SKColors.White.Faint(.7f));
            canvas.Circle(cos * middle, sin * middle, 7, i % 2 == 0 ? Paper.White : Glaze.Sun.Light);
        }
        canvas.Restore();
    }

    static SKRect Round(float radius) => new(-radius, -radius, radius, radius);

    static void Field(SKCanvas canvas, float radius, float middle, float step, Glaze glaze)
    {
        using var shape = Brush.Shape(path =>
        {
            path.MoveTo(0, 0);
            path.ArcTo(Round(radius), middle - step / 2, step, false);
            path.Close();
        });
        using (var shader = Brush.Round(0, 0, radius, [glaze.Light, glaze.Base, glaze.Base.Dim(.07f)], [.2f, .82f, 1]))
        using (var fill = Brush.Fill(shader))
            canvas.DrawPath(shape, fill);
        canvas.Save();
        // Clipped before the turn, because the shape already lies at its final angle; the turn
        // then lets the pattern and glow be drawn as if the field pointed up.
        canvas.ClipPath(shape, antialias: true);
        canvas.RotateDegrees(middle + 90);
        canvas.Pattern(Round(radius), 0, Ornament.Tiles, 1.1f, .12f);
        // Radius is already the wheel's times Inner, so dividing by Inner puts the glow at Prizes
        // of the whole wheel.
        canvas.Glow(0, -radius * Prizes / Inner, radius * .36f, SKColors.White.Faint(.5f));
        canvas.Restore();
        using var line = Brush.Stroke(Paper.White, 5);
        canvas.DrawPath(shape, line);
    }
}

/// <summary>What holds the wheel and keeps its light from above: the rim below it, or the hub over it with the rim's shade.</summary>
public sealed record WheelFrameLook(bool IsHub) : Look
{
    public override float Reach => 60;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        canvas.Save();
        canvas.Translate(area.MidX, area.MidY);
        if (IsHub)
            Hub(canvas, area.Width / 2);
        else
            Rim(canvas, area.Width / 2);
        canvas.Restore();
    }

    static SKRect Round(float radius) => new(-radius, -radius, radius, radius);

    static void Rim(SKCanvas canvas, float radius)
    {
        canvas.Shadow(Round(radius), radius, new Shadow(22, 18, .45f));
        canvas.Circle(0, 10, radius, Glaze.Sun.Edge);
        canvas.Box(
            Round(radius),
            radius,
            Brush.Down(-radius, radius, [Glaze.Sun.Light, Glaze.Sun.Base, Glaze.Sun.Base.Dim(.06f)], [0, .62f, 1])
        );
        canvas.Line(Round(radius - 2), radius, SKColors.White.Faint(.5f), 3);
        // Shows as a ring 7 wide, as the fields cover the rest.
        canvas.Circle(0, 0, radius * WheelLook.Inner + 7, Glaze.Sun.Edge);
    }

    static void Hub(SKCanvas canvas, float radius)
    {
        float inner = radius * WheelLook.Inner,
            hub = radius * .17f;
        // The stroke lies just outside the fields and 5 lower, so the clip leaves a shade that is
        // strongest at the top.
        canvas.Inside(Round(inner), inner, () =>
        {
            using var shade = Brush.Stroke(Ink.Dark.Faint(.3f), 14);
            shade.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6);
            canvas.DrawCircle(0, 5, inner + 5, shade);
        });
        canvas.Shadow(Round(hub), hub, new Shadow(7, 7, .4f));
        canvas.Circle(0, 6, hub, Paper.Edge);
        canvas.Box(Round(hub), hub, Brush.Down(-hub, hub, SKColors.White, Paper.Warm));
        Coins.Gold.Draw(canvas, Round(hub * .74f));
    }
}

/// <summary>The pointer over a wheel: its tip is the middle of the lower edge.</summary>
public sealed record PointerLook : Look
{
    /// <summary>
    /// The shadow falls 9 lower and its blur of 7 fades out within about 21 more.
    /// </summary>
    public override float Reach => 30;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        float radius = area.Width / 2,
            middle = area.Top + radius;
        using var drop = Brush.Shape(path =>
        {
            path.MoveTo(area.MidX, area.Bottom);
            path.LineTo(area.MidX - radius * .94f, middle + radius * .34f);
            // Starts at 160 degrees, where the line before it ends (cosine -.94, sine .34), and
            // runs over the top to 20 degrees; closing draws the right flank back to the tip.
            path.ArcTo(new SKRect(area.Left, area.Top, area.Right, area.Top + radius * 2), 160, 220, false);
            path.Close();
        });
        using (var shadow = Brush.Fill(Ink.Dark.Faint(.4f)))
        {
            shadow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7);
            canvas.Save();
            canvas.Translate(0, 9);
            canvas.DrawPath(drop, shadow);
            canvas.Restore();
        }
        // Stroked before the fill, which covers the inner half and leaves 4.5 of white outside.
        using (var rim = Brush.Stroke(SKColors.White, 9))
            canvas.DrawPath(drop, rim);
        using (var shader = Brush.Down(area.Top, area.Bottom, Glaze.Coral.Light, Glaze.Coral.Base))
        using (var fill = Brush.Fill(shader))
            canvas.DrawPath(drop, fill);
        canvas.Circle(area.MidX, middle, radius * .42f, Glaze.Coral.Edge);
        canvas.Circle(area.MidX, middle - 2, radius * .38f, Paper.White);
    }
}
