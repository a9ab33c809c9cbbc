using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// A round pier in the water, for a pawn to stand on. Its rectangle is twice as wide as high; the pawn's foot belongs in the middle,
/// <see cref="Foot"/> of its height from the top.
/// </summary>
/// <param name="Free">Nobody has come yet: a dashed ring marks the place.</param>
/// <param name="Plus">Somebody can be put there.</param>
public sealed record PierLook(bool Free = false, bool Plus = false) : Look
{
    public const float Foot = .44f;

    const float Width = 164;

    static readonly SKColor Stone = SKColor.Parse("#FFF3DC"),
        Ground = SKColor.Parse("#F3DDB2");

    /// <summary>Lays one under whatever stands on a point.</summary>
    public static Surface Add(SceneObject parent, float x, float y, float width)
    {
        var pier = Kit.Surface(parent, new PierLook()).Place(x - width / 2, y - width / 2 * Foot, width, width / 2);
        pier.TakesHits = false;
        return pier;
    }

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        canvas.Save();
        canvas.Translate(area.MidX, area.MidY);
        canvas.Scale(area.Width / Width);
        using (var foam = Brush.Stroke(SKColors.White.Faint(.75f), 2))
        {
            canvas.DrawOval(0, 4, 72, 35, foam);
            foam.Color = SKColors.White.Faint(.3f);
            canvas.DrawOval(0, 4, 80, 39, foam);
        }
        canvas.Drum(new SKPoint(0, 2), 46, 10, Ground, Ground.Lit(.2f));
        canvas.Drum(new SKPoint(0, -7), 41, 4, SKColors.White, Stone);
        canvas.On(new SKMatrix(1, -1, 0, .5f, .5f, -11, 0, 0, 1), () =>
        {
            canvas.Pattern(new SKRect(-38, -38, 38, 38), 38, Ornament.Tiles, .36f, .8f, Paper.Line);
            if (!Free)
                return;
            canvas.Circle(0, 0, 30, Paper.White);
            using (var ring = Brush.Stroke(Ink.Soft, 2.6f))
            using (ring.PathEffect = SKPathEffect.CreateDash([7.8f, 5.8f], 0))
                canvas.DrawCircle(0, 0, 26, ring);
            if (!Plus)
                return;
            // Diagonals of the ground run straight across the screen and up.
            using var plus = Brush.Stroke(Glaze.Leaf.Base, 5);
            canvas.DrawLine(-8, -8, 8, 8, plus);
            canvas.DrawLine(-8, 8, 8, -8, plus);
        });
        canvas.Restore();
    }
}
