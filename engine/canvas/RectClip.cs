using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Cuts off what lies below its object outside its rectangle, with round corners on request.</summary>
public sealed class RectClip : Clip
{
    /// <summary>Room inside the edges that is cut off too.</summary>
    public Padding Padding
    {
        get;
        set
        {
            field = value;
            Reshape();
        }
    }

    /// <summary>Radius of the corners; half the height makes a pill or a circle.</summary>
    public float Radius
    {
        get;
        set
        {
            field = value;
            Reshape();
        }
    }

    SKRect Area
    {
        get
        {
            var all = Rect.Picture;
            return new SKRect(all.Left + Padding.Left, all.Top + Padding.Top, all.Right - Padding.Right, all.Bottom - Padding.Bottom);
        }
    }

    float Corner(SKRect area) => Math.Max(0, Math.Min(Radius, Math.Min(area.Width, area.Height) / 2));

    public override void Apply(SKCanvas canvas)
    {
        var area = Area;
        float corner = Corner(area);
        if (corner > 0)
            canvas.ClipRoundRect(new SKRoundRect(area, corner), antialias: true);
        else
            canvas.ClipRect(area, antialias: true);
    }

    public override bool Contains(Vector2 world)
    {
        var area = Area;
        if (!Rect.TryToLocal(world, out var p) || !area.Contains(p.X, -p.Y))
            return false;
        float corner = Corner(area);
        float x = Math.Max(0, Math.Max(area.Left + corner - p.X, p.X - area.Right + corner));
        float y = Math.Max(0, Math.Max(area.Top + corner + p.Y, -p.Y - area.Bottom + corner));
        return x * x + y * y <= corner * corner || x == 0 || y == 0;
    }
}
