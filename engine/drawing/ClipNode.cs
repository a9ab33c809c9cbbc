using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>A shape that cuts what lies below it, together with the shapes above it.</summary>
sealed class ClipNode(Clip clip)
{
    ClipNode? _above;
    Matrix3x2 _matrix;
    bool _shaped;
    int _revision;
    long _frame;
    int _changes;

    /// <summary>The next shape above, if any.</summary>
    public ClipNode? Above
    {
        get => _above;
        set
        {
            if (_above != value)
                _changes++;
            _above = value;
        }
    }

    /// <summary>The pixels that all shapes together leave.</summary>
    public SKRectI Bounds { get; private set; }

    /// <summary>Whether the shapes are more than <see cref="Bounds"/> tells.</summary>
    public bool Shaped { get; private set; }

    public bool Masked { get; private set; }

    /// <summary>Counts the changes of what is cut.</summary>
    public int Version => _changes + (_above?.Version ?? 0);

    /// <summary>Finds the shape's place in this frame.</summary>
    /// <param name="probe">A canvas of the screen's size that draws nothing and only minds what is clipped.</param>
    public void Update(long frame, in Matrix3x2 view, SKCanvas probe, World world)
    {
        if (_frame == frame)
            return;
        _frame = frame;
        _above?.Update(frame, view, probe, world);
        var matrix = Drawing.ToScreen(clip.Transform, view);
        probe.Save();
        probe.SetMatrix(matrix.ToSkia());
        world.Guard((clip, probe), static x => x.clip.Apply(x.probe));
        probe.GetDeviceClipBounds(out var bounds);
        _shaped = !probe.IsClipRect || clip.Mask != null;
        probe.Restore();
        if (_above != null && !bounds.IntersectsWith(_above.Bounds))
            bounds = SKRectI.Empty;
        else if (_above != null)
            bounds.Intersect(_above.Bounds);
        Shaped = _shaped || _above is { Shaped: true };
        Masked = clip.Mask != null || _above is { Masked: true };
        if (bounds == Bounds && (!Shaped || (matrix == _matrix && clip.Revision == _revision)))
            return;
        Bounds = bounds;
        _matrix = matrix;
        _revision = clip.Revision;
        _changes++;
    }

    public void Apply(SKCanvas canvas)
    {
        _above?.Apply(canvas);
        if (!_shaped)
            return;
        canvas.SetMatrix(_matrix.ToSkia());
        clip.Apply(canvas);
    }

    /// <summary>Thins out the current layer.</summary>
    public void ApplyMasks(SKCanvas canvas)
    {
        _above?.ApplyMasks(canvas);
        if (clip.Mask is not { } mask)
            return;
        using var inside = new SKPaint { BlendMode = SKBlendMode.DstIn };
        canvas.SetMatrix(_matrix.ToSkia());
        canvas.DrawImage(mask, clip.MaskArea, new SKSamplingOptions(SKFilterMode.Linear), inside);
    }
}
