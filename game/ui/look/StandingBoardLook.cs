using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A board in a framed piece of its water, with its corners and landmarks over the frame.</summary>
public sealed record StandingBoardLook(Sprite Water, Sprite Cells) : Look
{
    const float Frame = 5,
        Beyond = 1.07f;

    public override float Reach => 40;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        float width = Math.Max(area.Width, area.Height * Miniature.Width / Miniature.Height) * Beyond,
            height = width * Miniature.Height / Miniature.Width;
        var board = SKRect.Create(area.MidX - width / 2, area.MidY - height * .51f, width, height);
        canvas.Shadow(area, Radius.Button, new Shadow(5, 5, .3f));
        canvas.Box(area, Radius.Button, SKColors.White);
        canvas.Inside(area.Grown(-Frame), Radius.Button - Frame, () => Water.Draw(canvas, board));
        Cells.Draw(canvas, board);
    }
}
