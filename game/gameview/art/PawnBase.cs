using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>What a pawn stands on: two drums in its player's colour and a white ring. 0 is the middle of its foot.</summary>
static class PawnBase
{
    /// <summary>From the ground to the figure's feet.</summary>
    public const float Height = 10;

    public static void Draw(SKCanvas canvas, Glaze owner)
    {
        canvas.Spot(7, 3, 30, 14, .42f, 4);
        canvas.Drum(default, 19.5f, 4, owner.Edge, SKColors.White);
        canvas.Drum(new SKPoint(0, -4), 17.5f, 6, owner.Base, owner.Light);
        // The figure's own shade on the base.
        using var shade = Brush.Fill(owner.Edge.Faint(.55f));
        canvas.DrawOval(0, -9, 15, 6.5f, shade);
    }
}
