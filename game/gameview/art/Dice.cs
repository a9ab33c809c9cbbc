using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A die as it lies on the board, seen from above its near corner, and its flat face.</summary>
/// <param name="Body">Colour of the die.</param>
/// <param name="Pips">Colour of its pips; the one of the ace is coral on white dice.</param>
public sealed record Dice(SKColor Body, SKColor Pips, SKColor Ace)
{
    public static Dice White { get; } = new(SKColors.White, Ink.Text, Glaze.Coral.Base);

    /// <summary>Places of the pips of a value, from -1 to 1.</summary>
    static readonly (int X, int Y)[][] Patterns =
    [
        [(0, 0)],
        [(-1, -1), (1, 1)],
        [(-1, -1), (0, 0), (1, 1)],
        [(-1, -1), (1, -1), (-1, 1), (1, 1)],
        [(-1, -1), (1, -1), (0, 0), (-1, 1), (1, 1)],
        [(-1, -1), (1, -1), (-1, 0), (1, 0), (-1, 1), (1, 1)],
    ];

    /// <summary>Draws it with its near lower corner at 0.</summary>
    /// <param name="edge">Length of an edge on the ground.</param>
    public void Draw(SKCanvas canvas, float edge, int top, int left, int right, bool shadow = true)
    {
        if (shadow)
            canvas.Spot(edge * .25f, -edge * .42f, edge * 1.05f, edge * .45f, .35f, edge * .12f);
        float height = edge * 1.12f;
        SKPoint[] outline =
        [
            new(0, 0),
            new(edge, -edge / 2),
            new(edge, -edge / 2 - height),
            new(0, -edge - height),
            new(-edge, -edge / 2 - height),
            new(-edge, -edge / 2),
        ];
        using var body = Brush.Shape(path => path.AddPoly(outline, true));
        using var round = Brush.Fill(SKColors.White);
        round.PathEffect = SKPathEffect.CreateCorner(edge * .2f);
        using var builder = new SKPathBuilder();
        round.GetFillPath(body, builder);
        using var clip = builder.Detach();
        canvas.Save();
        canvas.ClipPath(clip, antialias: true);
        SKColor lit = Body.Mix(SKColor.Parse("#FFF3DA"), .35f),
            shade = Body.Mix(SKColor.Parse("#B8995F"), .42f);
        Face(canvas, new SKMatrix(1, 0, -edge, .5f, 1, -edge / 2 - height, 0, 0, 1), edge, height, lit, lit.Dim(.10f), left);
        Face(canvas, new SKMatrix(1, 0, 0, -.5f, 1, -height, 0, 0, 1), edge, height, shade.Lit(.25f), shade, right);
        Face(canvas, new SKMatrix(1, -1, 0, .5f, .5f, -height - edge, 0, 0, 1), edge, edge, Body, Body.Mix(lit, .6f), top);
        using var rim = Brush.Stroke(SKColors.White.Faint(.9f), edge * .06f);
        canvas.DrawLine(0, 0, 0, -height, rim);
        canvas.DrawLine(0, -height, -edge, -edge / 2 - height, rim);
        canvas.DrawLine(0, -height, edge, -edge / 2 - height, rim);
        canvas.Restore();
    }

    /// <summary>The flat face, with its middle at 0.</summary>
    public void DrawFace(SKCanvas canvas, float edge, int value)
    {
        var area = new SKRect(-edge / 2, -edge / 2, edge / 2, edge / 2);
        canvas.Shadow(area, edge * .24f, new Shadow(3, 3, .35f));
        canvas.Box(area, edge * .24f, Brush.Down(area.Top, area.Bottom, Body, Body.Mix(Paper.Hollow, .8f)));
        foreach (var (x, y) in Patterns[value - 1])
            canvas.Circle(x * edge * .26f, y * edge * .26f, edge * .095f, Pips);
    }

    void Face(SKCanvas canvas, SKMatrix plane, float width, float height, SKColor upper, SKColor lower, int value) => canvas.On(plane, () =>
        {
            canvas.Box(new SKRect(0, 0, width, height), 1, Brush.Down(0, height, upper, lower));
            using var paint = Brush.Fill(value == 1 ? Ace : Pips);
            float r = width * (value == 1 ? .15f : .095f);
            foreach (var (x, y) in Patterns[value - 1])
                canvas.DrawOval(width / 2 + x * width / 4, height / 2 + y * height / 4, r, r * height / width, paint);
        });
}
