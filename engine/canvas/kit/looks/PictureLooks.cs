using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>A sign of one colour, in any colour, with a copy below it where it stands on a glaze.</summary>
public sealed record SignLook(Sprite Sprite, SKColor Color, TextRelief? Relief = null) : Look
{
    public override float Reach => Math.Abs(Relief?.Down ?? 0);

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        if (Relief is { } relief)
            Sprite.Draw(canvas, SKRect.Create(area.Left, area.Top + relief.Down, area.Width, area.Height), ColorEffect.Tint(relief.Color));
        Sprite.Draw(canvas, area, ColorEffect.Tint(Color));
    }
}

/// <summary>A coloured picture with a soft shadow of its own shape.</summary>
public sealed record ArtLook(Sprite Sprite, Shadow? Shadow = null) : Look
{
    public override float Reach => Shadow?.Reach ?? 0;

    public override void Draw(SKCanvas canvas, SKRect area) => canvas.Picture(Sprite, area, Shadow);
}

/// <summary>A figure in a tile of its owner's colour, with a white rim.</summary>
public sealed record AvatarLook(Glaze Glaze, Sprite? Figure) : Look
{
    public override float Reach => 20;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        float radius = area.Width * .26f;
        canvas.Shadow(area, radius, new Shadow(4, 5, .35f));
        canvas.Box(area, radius, SKColors.White);
        // A thin rim on a small one.
        float rim = Math.Clamp(area.Width * .045f, 2.5f, 4.5f);
        var inner = area.Grown(-rim);
        canvas.Box(inner, radius - rim, Brush.Down(inner.Top, inner.Bottom, Glaze.Light, Glaze.Base));
        canvas.Pattern(inner, radius - rim, Ornament.Tiles, inner.Width / 128, .16f);
        if (Figure is { IsOpaque: true })
            canvas.Photo(Figure, inner, radius - rim);
        else if (Figure != null)
            canvas.Inside(inner, radius - rim, () =>
                canvas.Picture(Figure, inner.MidX, inner.MidY + inner.Height * .07f, inner.Width * .86f, new Shadow(3, 3, .4f))
            );
    }
}

/// <summary>What lies on an item's tile: light, ornament, the thing itself.</summary>
/// <param name="Zoom">More than 1 for pictures with much air round them.</param>
/// <param name="IsView">A view of a place fills the tile, in a white frame.</param>
public sealed record ItemLook(Sprite? Sprite, float Zoom = 1, bool IsView = false) : Look
{
    const float Frame = 4;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        canvas.Glow(area.MidX, area.MidY, area.Width * .52f, SKColors.White.Faint(.55f));
        canvas.Pattern(area, Radius.Button, Ornament.Tiles, .5f, .10f);
        if (Sprite == null)
            return;
        if (!IsView)
        {
            canvas.Picture(Sprite, area.MidX, area.MidY - 2, Math.Min(area.Width, area.Height) * .70f * Zoom, new Shadow(5, 4, .35f));
            return;
        }
        var view = new SKRect(area.Left + 10, area.Top + 10, area.Right - 10, area.Bottom - area.Height * .22f);
        canvas.Shadow(view, Radius.Field, new Shadow(5, 5, .3f));
        canvas.Box(view, Radius.Field, SKColors.White);
        canvas.Photo(Sprite, view.Grown(-Frame), Radius.Field - Frame);
    }
}

/// <summary>Dots along the lower edge of a tile, which name a grade without a colour.</summary>
/// <param name="Below">Of the rim that keeps them legible on pale glazes.</param>
public sealed record DotsLook(int Count, SKColor Color, SKColor Below) : Look
{
    public override void Draw(SKCanvas canvas, SKRect area)
    {
        float dot = Math.Clamp(area.Width * .037f, 3, 7),
            y = area.Bottom - dot * 3.25f;
        for (int i = 0; i < Count; i++)
        {
            float x = area.MidX + (i - (Count - 1) / 2f) * dot * 3.25f;
            canvas.Circle(x, y + 1.2f, dot + .8f, Below);
            canvas.Circle(x, y, dot, Color);
        }
    }
}

/// <summary>A playing card: paper with a white rim, its picture in a glaze. Without a picture it shows its back.</summary>
public sealed record CardLook(Glaze Glaze, Sprite? Sprite) : Look
{
    /// <summary>Height of the picture on the card's face.</summary>
    public const float PictureHeight = 116;

    public override float Reach => 46;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        canvas.Shadow(area, Radius.Button, new Shadow(10, 12, .40f));
        canvas.Box(area, Radius.Button, Sprite == null ? Glaze.Edge : Paper.Edge);
        var face = new SKRect(area.Left, area.Top, area.Right, area.Bottom - 5);
        canvas.Box(face, Radius.Button, Brush.Down(face.Top, face.Bottom, SKColors.White, Paper.Warm));
        var picture = face.Grown(-10);
        if (Sprite != null)
            picture.Bottom = picture.Top + PictureHeight;
        canvas.Box(picture, Radius.Field, Brush.Down(picture.Top, picture.Bottom, Glaze.Light, Glaze.Base));
        canvas.Pattern(picture, Radius.Field, Ornament.Tiles, picture.Width / 256, .16f);
        if (Sprite == null)
        {
            canvas.Line(picture.Grown(-10), Radius.Tag, Glaze.Sun.Base, 3);
            return;
        }
        canvas.Glow(picture.MidX, picture.MidY, 78, SKColors.White.Faint(.6f));
        canvas.Picture(Sprite, picture.MidX, picture.MidY, 96, new Shadow(5, 4, .35f));
    }
}
