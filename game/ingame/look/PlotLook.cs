using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A building on a tile of its city, whose edge has its owner's colour.</summary>
/// <param name="Building">With its pivot in the middle of its foot, as the board has it; null for free land.</param>
/// <param name="Size">At 1 the plot is as wide as the picture, if that is no higher than wide.</param>
/// <param name="Sight">What travellers come for, where there are no houses. Buildings are the flags round it.</param>
public sealed record PlotLook(SuitLook Suit, Glaze Owner, Sprite? Building, float Size = 1, Sprite? Sight = null) : Look
{
    public override float Reach => 24;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        canvas.Box(area, Radius.Field, Brush.Down(area.Top, area.Bottom, Suit.Around.Lit(.55f), Suit.Around));
        canvas.Pattern(area, Radius.Field, Ornament.Tiles, .7f, .22f);
        canvas.Save();
        // Towers may stand out of their picture, shadows not.
        canvas.ClipRect(new SKRect(area.Left, area.Top - Reach, area.Right, area.Bottom));
        canvas.Translate(area.MidX, area.Bottom - area.Height * .33f);
        canvas.Scale(Math.Min(area.Width, area.Height) / 164 * Size);
        var (space, ground) = (new Iso(-70), new SKRect(-6, -72, 78, 6));
        canvas.Slab(space, ground, -14, 0, 9, Owner.Base);
        canvas.On(space.Ground(), () =>
        {
            canvas.Box(ground, 9, Suit.Top.Lit(.25f));
            canvas.Line(ground, 9, SKColors.White.Faint(.8f), 2.4f);
        });
        if (Building != null)
        {
            canvas.Save();
            // Flags stand on the longer tile of the board, behind and beside the sight.
            canvas.Scale((Sight == null ? 1 : .78f) / CellShape.Unit);
            Building.Draw(canvas, Building.Bounds);
            canvas.Restore();
        }
        if (Sight != null)
            canvas.Picture(
                Sight,
                Building == null ? 0 : -10,
                Building == null ? -44 : -22,
                Building == null ? 112 : 66,
                new Shadow(5, 4, .35f)
            );
        canvas.Restore();
    }
}
