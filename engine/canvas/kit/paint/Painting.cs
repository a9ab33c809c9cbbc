using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>The strokes that all pictures of the look are made of.</summary>
public static class Painting
{
    /// <summary>The same rectangle with every edge moved outward.</summary>
    public static SKRect Grown(this SKRect area, float by) => new(area.Left - by, area.Top - by, area.Right + by, area.Bottom + by);

    /// <summary>The same rectangle with its edges on the nearest pixels, so that they are sharp. Turned ones stay as they are.</summary>
    public static SKRect OnPixels(this SKCanvas canvas, SKRect area)
    {
        var matrix = canvas.TotalMatrix;
        if (matrix is not { SkewX: 0, SkewY: 0, ScaleX: > 0, ScaleY: > 0 })
            return area;
        float X(float x) => (MathF.Round(x * matrix.ScaleX + matrix.TransX) - matrix.TransX) / matrix.ScaleX;
        float Y(float y) => (MathF.Round(y * matrix.ScaleY + matrix.TransY) - matrix.TransY) / matrix.ScaleY;
        return new SKRect(X(area.Left), Y(area.Top), X(area.Right), Y(area.Bottom));
    }

    public static void Box(this SKCanvas canvas, SKRect area, float radius, SKColor color)
    {
        using var paint = Brush.Fill(color);
        canvas.DrawRoundRect(area, radius, radius, paint);
    }

    /// <summary>Fills a rounded box with a gradient and disposes that.</summary>
    public static void Box(this SKCanvas canvas, SKRect area, float radius, SKShader shader)
    {
        using (shader)
        {
            using var paint = Brush.Fill(shader);
            canvas.DrawRoundRect(area, radius, radius, paint);
        }
    }

    /// <summary>A line round a box, half inside and half outside of its edge.</summary>
    public static void Line(this SKCanvas canvas, SKRect area, float radius, SKColor color, float width)
    {
        using var paint = Brush.Stroke(color, width);
        canvas.DrawRoundRect(area, radius, radius, paint);
    }

    public static void Circle(this SKCanvas canvas, float x, float y, float radius, SKColor color)
    {
        using var paint = Brush.Fill(color);
        canvas.DrawCircle(x, y, radius, paint);
    }

    public static void Shape(this SKCanvas canvas, SKPaint paint, Action<SKPathBuilder> draw)
    {
        using var path = Brush.Shape(draw);
        canvas.DrawPath(path, paint);
    }

    public static void Shadow(this SKCanvas canvas, SKRect area, float radius, Shadow shadow)
    {
        using var paint = Brush.Fill(Ink.Dark.Faint(shadow.Opacity));
        paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, shadow.Blur);
        area.Offset(0, shadow.Down);
        canvas.DrawRoundRect(area, radius, radius, paint);
    }

    /// <summary>Light that fades from a point outward.</summary>
    public static void Glow(this SKCanvas canvas, float x, float y, float radius, SKColor color)
    {
        using var shader = Brush.Round(x, y, radius, [color, color.WithAlpha((byte)(color.Alpha * .45f)), color.WithAlpha(0)]);
        using var paint = Brush.Fill(shader);
        canvas.DrawCircle(x, y, radius, paint);
    }

    /// <summary>Draws on a part of the canvas inside a rounded box.</summary>
    public static void Inside(this SKCanvas canvas, SKRect area, float radius, Action draw)
    {
        canvas.Save();
        using (var clip = new SKRoundRect(area, radius))
            canvas.ClipRoundRect(clip, antialias: true);
        draw();
        canvas.Restore();
    }

    /// <summary>A coloured picture that fits an area, with a soft shadow of its own shape.</summary>
    public static void Picture(this SKCanvas canvas, Sprite sprite, SKRect area, Shadow? shadow = null)
    {
        float scale = Math.Min(area.Width / sprite.Size.X, area.Height / sprite.Size.Y);
        var fitted = SKRect.Create(
            area.MidX - sprite.Size.X * scale / 2,
            area.MidY - sprite.Size.Y * scale / 2,
            sprite.Size.X * scale,
            sprite.Size.Y * scale
        );
        if (shadow is { } thrown)
        {
            // Only the shadow: what passes a filter gets soft where it is turned.
            using var filter = SKImageFilter.CreateDropShadowOnly(0, thrown.Down, thrown.Blur, thrown.Blur, Ink.Dark.Faint(thrown.Opacity));
            using var paint = new SKPaint { ImageFilter = filter };
            canvas.SaveLayer(fitted, paint);
            sprite.Draw(canvas, fitted);
            canvas.Restore();
        }
        sprite.Draw(canvas, fitted);
    }

    /// <summary>A picture by its middle and size.</summary>
    public static void Picture(this SKCanvas canvas, Sprite sprite, float x, float y, float size, Shadow? shadow = null) =>
        canvas.Picture(sprite, SKRect.Create(x - size / 2, y - size / 2, size, size), shadow);

    /// <summary>A picture that fills a rounded box, and loses what stands over.</summary>
    public static void Photo(this SKCanvas canvas, Sprite sprite, SKRect area, float radius)
    {
        float ratio = sprite.Size.X / sprite.Size.Y,
            width = Math.Max(area.Width, area.Height * ratio),
            height = width / ratio;
        canvas.Inside(area, radius, () => sprite.Draw(canvas, SKRect.Create(area.MidX - width / 2, area.MidY - height / 2, width, height)));
    }

    /// <summary>Lays an ornament over a box, faintly.</summary>
    public static void Pattern(
        this SKCanvas canvas,
        SKRect area,
        float radius,
        Ornament ornament,
        float scale,
        float opacity,
        SKColor? color = null,
        bool tilted = false
    ) => ornament.Fill(canvas, area, radius, scale, (color ?? SKColors.White).Faint(opacity), tilted);

    /// <summary>The glazed tile that everything pressable is: shadow, edge below, face with gradient, bright rim and gloss.</summary>
    public static void Tile(
        this SKCanvas canvas,
        SKRect area,
        Glaze glaze,
        float radius,
        float edge,
        bool pressed = false,
        bool shadow = true,
        bool gloss = true
    )
    {
        if (shadow)
            canvas.Shadow(area, radius, pressed ? Engine.Shadow.Pressed : Engine.Shadow.Tile with { Down = edge + 4 });
        canvas.Box(area, radius, glaze.Edge);
        float sunk = pressed ? edge - 2 : 0;
        canvas.TileFace(new SKRect(area.Left, area.Top + sunk, area.Right, area.Bottom - edge + sunk), glaze, radius, pressed, gloss);
    }

    /// <summary>The upper side of a tile alone.</summary>
    public static void TileFace(this SKCanvas canvas, SKRect face, Glaze glaze, float radius, bool pressed = false, bool gloss = true)
    {
        canvas.Box(
            face,
            radius,
            pressed
                ? Brush.Down(face.Top, face.Bottom, glaze.Base.Dim(.10f), glaze.Base)
                : Brush.Down(face.Top, face.Bottom, [glaze.Light, glaze.Base, glaze.Base.Dim(.05f)], [0, .62f, 1])
        );
        if (gloss && !pressed)
            canvas.Inside(face, radius, () =>
            {
                using var sheet = Brush.Fill(SKColors.White.Faint(.13f));
                canvas.Shape(sheet, path =>
                {
                    path.MoveTo(face.Left, face.Top);
                    path.LineTo(face.Right, face.Top);
                    path.LineTo(face.Right, face.Top + face.Height * .36f);
                    path.QuadTo(face.MidX, face.Top + face.Height * .56f, face.Left, face.Top + face.Height * .36f);
                    path.Close();
                });
            });
        var rim = face.Grown(-1.25f);
        using var light = Brush.Down(
            rim.Top,
            rim.Bottom,
            [SKColors.White.Faint(pressed ? .15f : .75f), SKColors.White.Faint(.10f), SKColors.White.Faint(0)],
            [0, .45f, 1]
        );
        using var line = Brush.Stroke(SKColors.White, 2.5f);
        line.Shader = light;
        canvas.DrawRoundRect(rim, radius - 1.25f, radius - 1.25f, line);
    }

    /// <summary>The panel on which things are read. Shadow is the opacity of its shadow.</summary>
    public static void Sheet(this SKCanvas canvas, SKRect area, float radius = Radius.Window, float edge = Edge.Large, float shadow = .35f)
    {
        if (shadow > 0)
        {
            canvas.Shadow(area, radius, Engine.Shadow.Window with { Opacity = shadow });
            canvas.Shadow(area, radius, new Shadow(edge, 4, shadow * .6f));
        }
        canvas.Box(area, radius, Paper.Edge);
        var face = new SKRect(area.Left, area.Top, area.Right, area.Bottom - edge);
        canvas.Box(face, radius, Brush.Down(face.Top, face.Bottom, Paper.White, Paper.Warm));
        canvas.Line(face.Grown(-1.5f), radius - 1.5f, SKColors.White, 3);
    }

    /// <summary>A hollow in the paper: fields, tracks, grounds of lists.</summary>
    public static void Hollow(this SKCanvas canvas, SKRect area, float radius, SKColor? color = null)
    {
        var ground = color ?? Paper.Hollow;
        canvas.Box(area, radius, Brush.Down(area.Top, area.Bottom, ground.Dim(.07f), ground));
        canvas.Inside(area, radius, () =>
        {
            using var shade = Brush.Stroke(Ink.Dark.Faint(.16f), 5);
            shade.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.5f);
            var outer = area.Grown(1.5f);
            outer.Offset(0, 1.5f);
            canvas.DrawRoundRect(outer, radius + 1.5f, radius + 1.5f, shade);
        });
    }

    /// <summary>The ring round what keys and gamepads speak to: an ink line with light on it.</summary>
    public static void FocusRing(this SKCanvas canvas, SKRect area, float radius)
    {
        var ring = area.Grown(Engine.FocusRing.Distance);
        canvas.Line(ring, radius + Engine.FocusRing.Distance, Ink.Dark, 9);
        canvas.Line(ring, radius + Engine.FocusRing.Distance, Glaze.Sun.Light, 5);
    }

    /// <summary>The glow of the focus ring, which lies below it and breathes.</summary>
    public static void FocusGlow(this SKCanvas canvas, SKRect area, float radius)
    {
        using var glow = Brush.Stroke(Glaze.Sun.Base.Faint(.55f), 16);
        glow.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9);
        canvas.DrawRoundRect(
            area.Grown(Engine.FocusRing.Distance),
            radius + Engine.FocusRing.Distance,
            radius + Engine.FocusRing.Distance,
            glow
        );
    }
}
