using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Cuts off what lies below its object outside a shape that code draws into its rectangle: a star, a veil with a hole.</summary>
public sealed class ShapeClip : Clip
{
    SKPath? _path;

    /// <summary>Gives the shape that fills a rectangle (y down). It is asked again when the size changes.</summary>
    public Func<SKRect, SKPath>? Shape
    {
        get;
        set
        {
            field = value;
            Forget();
        }
    }

    SKPath? Path => _path ??= Shape?.Invoke(Rect.Picture);

    public override void Apply(SKCanvas canvas)
    {
        if (Path is { } path)
            canvas.ClipPath(path, antialias: true);
    }

    public override bool Contains(Vector2 world) => Path is not { } path || (Rect.TryToLocal(world, out var p) && path.Contains(p.X, -p.Y));

    void Forget()
    {
        _path?.Dispose();
        _path = null;
        Reshape();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Rect.SizeChanged += Forget;
    }

    protected override void OnDisable()
    {
        Rect.SizeChanged -= Forget;
        base.OnDisable();
    }

    protected override void OnDestroy() => _path?.Dispose();
}
