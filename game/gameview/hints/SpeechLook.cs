using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A bubble of ink whose tail points at whoever speaks.</summary>
/// <param name="Speaker">From the middle of the bubble, y up.</param>
sealed record SpeechLook(Vector2 Speaker) : Look
{
    /// <summary>From the tip of the tail to whoever speaks, and half the tail's width.</summary>
    const float Gap = 34,
        Half = 14;

    public override float Reach => Speaker.Length() + 20;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        canvas.Shadow(area, Radius.Field, new Shadow(8, 10, .35f));
        using var ink = Brush.Fill(Ink.Dark);
        var way = Vector2.Normalize(Speaker with { Y = -Speaker.Y });
        var tip = way * (Speaker.Length() - Gap);
        var side = new Vector2(-way.Y, way.X) * Half;
        SKPoint At(Vector2 place) => new(area.MidX + place.X, area.MidY + place.Y);
        canvas.Shape(ink, path => path.AddPoly([At(side), At(tip), At(-side)], true));
        canvas.Box(area, Radius.Field, Ink.Dark);
    }
}
