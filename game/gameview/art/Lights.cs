using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Lights and lines that lie on the ground of a cell, under everything that stands there.</summary>
static class Lights
{
    /// <summary>The cell is one of several to choose from, or where the pawn will go.</summary>
    public static void Highlight(SKCanvas canvas, float width) => Ring(canvas, width, Glaze.Sun.Light, SKColors.White);

    /// <summary>Something bad happens here.</summary>
    public static void Warning(SKCanvas canvas, float width) => Ring(canvas, width, Glaze.Coral.Base, Glaze.Coral.Light);

    /// <summary>Gamepad and keyboard are here.</summary>
    public static void Cursor(SKCanvas canvas, float width) => OnCell(canvas, width, top =>
        {
            canvas.FocusGlow(top, CellShape.Radius);
            canvas.FocusRing(top, CellShape.Radius);
        });

    /// <summary>One side owns the whole suit.</summary>
    public static void Monopoly(SKCanvas canvas, float width) =>
        OnCell(canvas, width, top => canvas.Line(top.Grown(-2.4f), CellShape.Radius - 1, Glaze.Sun.Light, 4.5f));

    static void Ring(SKCanvas canvas, float width, SKColor glow, SKColor line) => OnCell(canvas, width, top =>
        {
            using (var light = Brush.Stroke(glow, 22))
            {
                light.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7);
                canvas.DrawRoundRect(top, CellShape.Radius, CellShape.Radius, light);
            }
            canvas.Line(top.Grown(-1), CellShape.Radius, glow, 9);
            canvas.Line(top.Grown(-1), CellShape.Radius, line, 5);
        });

    static void OnCell(SKCanvas canvas, float width, Action<SKRect> draw) =>
        canvas.On(CellShape.Frame(width).Ground(), () => draw(CellShape.Top(width)));
}
