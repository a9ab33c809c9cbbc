using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// Lies over the whole match and takes every press, but for what the lesson lets answer: that lies in an opening. Fingers, mouse and gamepads
/// reach it there as ever.
/// </summary>
public sealed class TutorialVeil : Graphic, IPointerDown
{
    SKRect? _lit,
        _spot;

    /// <summary>Something was pressed that doesn't answer now.</summary>
    public event Action? Missed;

    /// <summary>What always answers.</summary>
    public RectTransform? Exempt { get; set; }

    /// <summary>The opening, within the veil; null while nothing answers.</summary>
    public SKRect? Lit
    {
        get => _lit;
        set => Change(ref _lit, value);
    }

    /// <summary>All else lies in the shade; null for no shade. Cells have a light of their own.</summary>
    public SKRect? Spot
    {
        get => _spot;
        set => Change(ref _spot, value);
    }

    void Change<T>(ref T field, T value)
    {
        if (Equals(field, value))
            return;
        field = value;
        Repaint();
    }

    public override bool Contains(Vector2 world) =>
        base.Contains(world)
        && Exempt?.Contains(world) != true
        && !(Lit is { } lit && Rect.TryToLocal(world, out var point) && lit.Contains(point.X, -point.Y));

    public void OnPointerDown(PointerEvent e) => Missed.Raise(World);

    public override void Paint(SKCanvas canvas, float opacity)
    {
        if (Spot is not { } lit)
            return;
        lit.Offset(-Rect.Picture.Left, -Rect.Picture.Top);
        new SpotLook(lit).Draw(canvas, Rect.Picture);
    }
}
