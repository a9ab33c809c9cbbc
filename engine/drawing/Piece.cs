using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Pixels on their way to the frame.</summary>
struct Piece
{
    static readonly SKSamplingOptions Exact = new(SKFilterMode.Nearest, SKMipmapMode.None),
        Smooth = new(SKFilterMode.Linear, SKMipmapMode.None);

    public Tile Tile;

    /// <summary>From the tile's pixels to those of the screen.</summary>
    public Matrix3x2 Matrix;

    /// <summary>The matrix only moves by whole pixels.</summary>
    public bool Whole;

    public byte Alpha;

    /// <summary>The group that it fades with, if any, and the opacity of that.</summary>
    public OpacityGroup? Layer;

    public byte LayerAlpha;

    public SKBlendMode Blend;

    /// <summary>The pixels of the screen that it may touch.</summary>
    public SKRectI Area;

    /// <summary>Whether <see cref="Area"/> is smaller than the tile, so that it has to be cut.</summary>
    public bool Cut;

    /// <summary>The shapes that cut it, when they are more than <see cref="Area"/>.</summary>
    public ClipNode? Clip;

    /// <summary>The part of the screen where nothing behind it shows.</summary>
    public readonly SKRectI Core
    {
        get
        {
            if (!Whole || Alpha < 255 || Layer != null || Clip != null || Blend != SKBlendMode.SrcOver || Tile.Core.IsEmpty)
                return SKRectI.Empty;
            var core = Tile.Core;
            core.Offset((int)Matrix.M31, (int)Matrix.M32);
            return core.IntersectsWith(Area) ? SKRectI.Intersect(core, Area) : SKRectI.Empty;
        }
    }

    /// <summary>Draws pieces in their order, as far as they touch an area.</summary>
    public static void Draw(ReadOnlySpan<Piece> pieces, SKCanvas canvas, SKRectI area, SKPaint paint)
    {
        OpacityGroup? layer = null;
        // What hides all behind it is copied, which takes half as long as mixing. Of that there is none above the first that doesn't.
        bool copies = true;
        for (int i = 0; i < pieces.Length; i++)
        {
            ref readonly var piece = ref pieces[i];
            if (!piece.Area.IntersectsWith(area))
                continue;
            if (piece.Layer != layer)
            {
                if (layer != null)
                    canvas.Restore();
                layer = piece.Layer;
                if (layer != null)
                {
                    paint.Color = new SKColor(255, 255, 255, piece.LayerAlpha);
                    paint.BlendMode = SKBlendMode.SrcOver;
                    canvas.SaveLayer(area, paint);
                }
            }
            copies = copies && piece.Core is { IsEmpty: false } core && core.Contains(SKRectI.Intersect(piece.Area, area));
            piece.Draw(canvas, paint, copies ? SKBlendMode.Src : piece.Blend);
        }
        if (layer != null)
            canvas.Restore();
    }

    readonly void Draw(SKCanvas canvas, SKPaint paint, SKBlendMode blend)
    {
        if (Tile.Image is not { } image)
            return;
        paint.Color = new SKColor(255, 255, 255, Alpha);
        paint.BlendMode = blend;
        bool plain = Whole && !Cut && Clip == null;
        if (plain)
        {
            canvas.DrawImage(image, Matrix.M31, Matrix.M32, Exact, paint);
            return;
        }
        canvas.Save();
        if (Cut)
            canvas.ClipRect(Area);
        Clip?.Apply(canvas);
        bool masked = Clip is { Masked: true };
        if (masked)
            canvas.SaveLayer();
        canvas.SetMatrix(Matrix.ToSkia());
        canvas.DrawImage(image, 0, 0, Whole ? Exact : Smooth, paint);
        if (masked)
        {
            Clip!.ApplyMasks(canvas);
            canvas.Restore();
        }
        canvas.Restore();
    }
}
