using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A bubble of ink whose tail points at whoever speaks.</summary>
/// <param name="Speaker">From the middle of the bubble, y up; null for no tail.</param>
sealed record SpeechLook(Vector2? Speaker) : Look
{
    /// <summary>From the tip of the tail to whoever speaks, how far it stands out at most, and half its width.</summary>
    const float Gap = 34,
        Tail = 30,
        Half = 14;

    public override float Reach => 40;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        canvas.Shadow(area, Radius.Field, new Shadow(8, 10, .35f));
        if (Speaker is { } speaker)
            DrawTail(canvas, area, speaker);
        canvas.Box(area, Radius.Field, Ink.Dark);
    }

    static void DrawTail(SKCanvas canvas, SKRect area, Vector2 speaker)
    {
        using var ink = Brush.Fill(Ink.Dark);
        var way = Vector2.Normalize(speaker with { Y = -speaker.Y });
        float edge = Math.Min(area.Width / 2 / Math.Max(.01f, MathF.Abs(way.X)), area.Height / 2 / Math.Max(.01f, MathF.Abs(way.Y)));
        var tip = way * Math.Max(edge, Math.Min(edge + Tail, speaker.Length() - Gap));
        var side = new Vector2(-way.Y, way.X) * Half;
        SKPoint At(Vector2 place) => new(area.MidX + place.X, area.MidY + place.Y);
        canvas.Shape(ink, path => path.AddPoly([At(side), At(tip), At(-side)], true));
    }
}
