/*
 * Fits a pill around a short text: Content sets the words, visibility and width together, and
 * BadgeLook paints whatever area results. Build must come first, since it makes the text Content
 * works on.
 */
using System.Numerics;

namespace Mercavia.Engine;

/// <summary>A number or a short word over the upper right corner of something. Without a content it hides.</summary>
public sealed class Badge : Component
{
    const float Height = 30;

    Text _text = null!;

    public string Content
    {
        get => _text.Content;
        set
        {
            _text.Content = value;
            Object.Active = value.Length > 0;
            // Never narrower than high: words 8 wide give 30 by 30, a circle; words 40 wide give
            // 58 by 30.
            Rect.Size = new Vector2(Math.Max(Height, World.Fonts.Measure(value, TextStyle.Tiny.Size, TextStyle.Tiny.Weight) + 18), Height);
        }
    }

    internal void Build()
    {
        Object.Add<Surface>().Look = new BadgeLook();
        _text = Kit.Text(Object, TextStyle.Tiny).Aligned(Alignment.Center).Fill();
        Content = "";
    }
}

sealed record BadgeLook : Look
{
    public override float Reach => 11;

    public override void Draw(SkiaSharp.SKCanvas canvas, SkiaSharp.SKRect area)
    {
        canvas.Shadow(area, area.Height / 2, new Shadow(2, 3, .35f));
        canvas.Box(area, area.Height / 2, SkiaSharp.SKColors.White);
        // Leaves 3 of the white box showing as a ring.
        var inner = area.Grown(-3);
        canvas.Box(inner, inner.Height / 2, Brush.Down(inner.Top, inner.Bottom, Glaze.Coral.Light, Glaze.Coral.Base));
    }
}
