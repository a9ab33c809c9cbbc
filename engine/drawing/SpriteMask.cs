using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Lets whatever is drawn below its object show only where a sprite is: a portrait in a silhouette, a figure in a portal.</summary>
public sealed class SpriteMask : Clip
{
    /// <summary>Pixels along the longer side; the edge of a mask may be soft.</summary>
    const float Detail = 512;

    SKImage? _mask;

    public Sprite? Sprite
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Forget();
            Reshape();
        }
    }

    internal override SKImage? Mask
    {
        get
        {
            if (_mask != null || Sprite == null)
                return _mask;
            var size = Sprite.Size * (Detail / Math.Max(Sprite.Size.X, Sprite.Size.Y));
            return _mask = Sprite.ToImage((int)MathF.Ceiling(size.X), (int)MathF.Ceiling(size.Y));
        }
    }

    internal override SKRect MaskArea => Sprite?.Bounds ?? SKRect.Empty;

    public override void Apply(SKCanvas canvas) => canvas.ClipRect(MaskArea);

    public override bool Contains(Vector2 world) => Transform.TryToLocal(world, out var p) && MaskArea.Contains(p.X, -p.Y);

    protected override void OnDestroy() => Forget();

    void Forget()
    {
        _mask?.Dispose();
        _mask = null;
    }
}
