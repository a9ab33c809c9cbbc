using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A cell on its own with what stands on it, for choosing what a place of the board is to be.</summary>
/// <param name="Ground">It and the landmark have their pivots where the board puts them.</param>
/// <param name="Building">With its pivot in the middle of its foot.</param>
/// <param name="Size">At 1 a cell of the sides fills its picture; corners are larger.</param>
public sealed record CellLook(Sprite Ground, Sprite? Landmark = null, Sprite? Building = null, float Size = 1) : Look
{
    /// <summary>Of a cell that fills its picture.</summary>
    const float Width = 212;

    public override float Reach => 24;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        canvas.Save();
        canvas.Translate(area.MidX, area.MidY + area.Height * .12f);
        canvas.Scale(Math.Min(area.Width, area.Height) / Width / CellShape.Unit * Size);
        Ground.Draw(canvas, Ground.Bounds);
        Landmark?.Draw(canvas, Landmark.Bounds);
        if (Building != null)
        {
            var foot = CellShape.Frame(CellShape.Width).P(49, 103);
            canvas.Translate(foot.X * CellShape.Unit, foot.Y * CellShape.Unit);
            Building.Draw(canvas, Building.Bounds);
        }
        canvas.Restore();
    }
}
