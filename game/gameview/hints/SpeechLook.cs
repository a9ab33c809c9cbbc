using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A bubble of ink with its tail on one side.</summary>
/// <param name="OnLeft">The bubble is left of whoever speaks.</param>
sealed record SpeechLook(bool OnLeft) : Look
{
    const float Tail = 20,
        Half = 13;

    public override float Reach => 40;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        canvas.Shadow(area, Radius.Field, new Shadow(8, 10, .35f));
        using var ink = Brush.Fill(Ink.Dark);
        float edge = OnLeft ? area.Right - 2 : area.Left + 2,
            tip = OnLeft ? area.Right + Tail : area.Left - Tail;
        canvas.Shape(ink, path => path.AddPoly([new(edge, area.MidY - Half), new(tip, area.MidY + 6), new(edge, area.MidY + Half)], true));
        canvas.Box(area, Radius.Field, Ink.Dark);
    }
}
