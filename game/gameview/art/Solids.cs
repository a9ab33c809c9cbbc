using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Simple bodies in the board's space, lit from the upper left.</summary>
static class Solids
{
    /// <summary>How far each sheet of a <see cref="Slab"/> reaches in: a few times what is seen of it.</summary>
    const float Rim = 6;

    /// <summary>Draws on a wall or on the ground through one of the matrices of <see cref="Iso"/>.</summary>
    public static void On(this SKCanvas canvas, SKMatrix plane, Action draw)
    {
        canvas.Save();
        canvas.Concat(plane);
        draw();
        canvas.Restore();
    }

    public static void Face(this SKCanvas canvas, SKColor color, params ReadOnlySpan<SKPoint> corners) =>
        canvas.Face(SKShader.CreateColor(color), corners);

    /// <summary>A flat face. Disposes the shader.</summary>
    public static void Face(this SKCanvas canvas, SKShader shader, params ReadOnlySpan<SKPoint> corners)
    {
        using var builder = new SKPathBuilder();
        builder.AddPoly(corners.ToArray(), true);
        using var path = builder.Detach();
        using (shader)
        {
            using var paint = Brush.Fill(shader);
            canvas.DrawPath(path, paint);
            // A hairline of the same paint closes the seams between neighbouring faces.
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = .5f;
            paint.StrokeJoin = SKStrokeJoin.Round;
            canvas.DrawPath(path, paint);
        }
    }

    /// <summary>A box with lit, shaded and top face.</summary>
    public static void Block(
        this SKCanvas canvas,
        Iso f,
        float a0,
        float a1,
        float b0,
        float b1,
        float z0,
        float z1,
        SKColor color,
        SKColor? top = null
    )
    {
        canvas.Face((top ?? color).Lit(.30f), f.P(a0, b0, z1), f.P(a1, b0, z1), f.P(a1, b1, z1), f.P(a0, b1, z1));
        canvas.Face(
            Wall(f.FrontTone(color), f.P(a0, b0, z1).Y, f.P(a1, b0, z0).Y),
            f.P(a0, b0, z0),
            f.P(a1, b0, z0),
            f.P(a1, b0, z1),
            f.P(a0, b0, z1)
        );
        canvas.Face(
            Wall(f.EndTone(color), f.P(a1, b1, z1).Y, f.P(a1, b0, z0).Y),
            f.P(a1, b0, z0),
            f.P(a1, b1, z0),
            f.P(a1, b1, z1),
            f.P(a1, b0, z1)
        );
        using var edge = Brush.Stroke(SKColors.White.Faint(.45f), .8f);
        canvas.DrawLine(f.P(a1, b0, z0), f.P(a1, b0, z1), edge);
        canvas.DrawLine(f.P(a0, b0, z1), f.P(a1, b0, z1), edge);
        canvas.DrawLine(f.P(a1, b0, z1), f.P(a1, b1, z1), edge);
    }

    /// <summary>The wall of a rounded slab from one height up to another; z0 is its foot. Its top is still to be laid on.</summary>
    public static void Slab(this SKCanvas canvas, Iso f, SKRect ground, float z0, float z1, float radius, SKColor color)
    {
        // Rims on rims make the wall, which turns from one tone to the other round the near corner.
        SKColor front = f.FrontTone(color),
            end = f.EndTone(color);
        float corner = (ground.Right - ground.Bottom) / 2,
            turn = radius / 2;
        using var outer = new SKRoundRect(ground, radius);
        using var inner = new SKRoundRect(ground.Grown(-Rim), Math.Max(0, radius - Rim));
        for (float z = z0; z < z1; z++)
        {
            float dim = .20f * (1 - (z - z0) / (z1 - z0));
            using var wall = SKShader.CreateLinearGradient(
                new SKPoint(corner - turn, turn - corner),
                new SKPoint(corner + turn, -corner - turn),
                [front.Dim(dim), end.Dim(dim)],
                SKShaderTileMode.Clamp
            );
            using var paint = Brush.Fill(wall);
            canvas.On(f.Ground(z), () => canvas.DrawRoundRectDifference(outer, inner, paint));
        }
    }

    /// <summary>An upright cylinder; its radius is measured on the ground.</summary>
    public static void Drum(this SKCanvas canvas, SKPoint foot, float radius, float height, SKColor color, SKColor? top = null)
    {
        float rx = radius * 1.4142f,
            ry = rx / 2;
        using (var shader = Brush.Across(foot.X - rx, foot.X + rx, color.Lit(.10f), color.Lit(.30f), color, color.Dim(.28f)))
        using (var side = Brush.Fill(shader))
            canvas.Shape(side, path =>
            {
                path.AddArc(SKRect.Create(foot.X - rx, foot.Y - ry, rx * 2, ry * 2), 0, 180);
                path.LineTo(foot.X - rx, foot.Y - height);
                path.LineTo(foot.X + rx, foot.Y - height);
                path.Close();
            });
        var lid = SKRect.Create(foot.X - rx, foot.Y - height - ry, rx * 2, ry * 2);
        using (var shader = Brush.Across(lid.Left, lid.Right, (top ?? color).Lit(.55f), (top ?? color).Lit(.2f)))
        using (var upper = Brush.Fill(shader))
            canvas.DrawOval(lid, upper);
    }

    public static void Ball(this SKCanvas canvas, float x, float y, float rx, float ry, SKColor color)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(rx, ry);
        using var shader = Brush.Round(-.35f, -.45f, 1.5f, [color.Lit(.45f), color, color.Dim(.38f)], [0, .5f, 1]);
        using var paint = Brush.Fill(shader);
        canvas.DrawCircle(0, 0, 1, paint);
        canvas.Restore();
    }

    /// <summary>Soft dark patch on the ground under a body of that height, thrown to the right.</summary>
    public static void CastShadow(this SKCanvas canvas, Iso f, float a0, float a1, float b0, float b1, float height, float opacity = .26f)
    {
        // The hull of the footprint and of its copy at the shadow's far end.
        SKPoint[] foot = [f.P(a0, b0), f.P(a1, b0), f.P(a1, b1), f.P(a0, b1)];
        SKPoint left = foot.MinBy(p => p.X),
            back = foot.MinBy(p => p.Y),
            right = foot.MaxBy(p => p.X),
            near = foot.MaxBy(p => p.Y);
        SKPoint Far(SKPoint p) => new(p.X + height * .55f, p.Y - height * .06f);
        using var paint = Soft(opacity, 2.6f);
        canvas.Shape(paint, path => path.AddPoly([left, back, Far(back), Far(right), Far(near), near], true));
    }

    /// <summary>An oval shadow under something round.</summary>
    public static void Spot(this SKCanvas canvas, float x, float y, float rx, float ry, float opacity, float blur)
    {
        using var paint = Soft(opacity, blur);
        canvas.DrawOval(x, y, rx, ry, paint);
    }

    static SKPaint Soft(float opacity, float blur)
    {
        var paint = Brush.Fill(new SKColor(0x10, 0x1C, 0x48).Faint(opacity));
        paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        return paint;
    }

    static SKShader Wall(SKColor color, float top, float bottom) =>
        Brush.Down(top, bottom, [color.Lit(.08f), color, color.Dim(.13f)], [0, .5f, 1]);
}
