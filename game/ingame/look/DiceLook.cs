using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A pair of dice as it lies after a throw. They may stand out of their rectangle.</summary>
/// <param name="Size">Length of an edge on the ground; the pair is a little more than four of them wide.</param>
/// <param name="Body">Without colours they are white.</param>
/// <param name="Twins">Both show the same.</param>
public sealed record DiceLook(float Size, SKColor? Body = null, SKColor? Pips = null, bool Twins = false) : Look
{
    public override float Reach => Size;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        var dice = Body is { } body ? new Dice(body, Pips ?? SKColors.White, Pips ?? SKColors.White) : Dice.White;
        void Die(float x, float y, int top, int left, int right)
        {
            canvas.Save();
            canvas.Translate(area.MidX + x * Size, area.Bottom + y * Size);
            dice.Draw(canvas, Size, top, left, right);
            canvas.Restore();
        }
        if (Twins)
            Die(1.03f, -.54f, 5, 3, 6);
        else
            Die(1.03f, -.54f, 2, 4, 1);
        Die(-.92f, -.36f, 5, 3, 6);
    }
}

/// <summary>One or two faces of a die that say what a booster brings.</summary>
public sealed record DiceFacesLook(int First, int Second = 0) : Look
{
    /// <summary>Height of the picture at its usual size.</summary>
    const float Height = 72;

    public override float Reach => 12;

    public override void Draw(SKCanvas canvas, SKRect area)
    {
        float scale = area.Height / Height;
        void Face(float x, float y, float size, int value, float angle)
        {
            canvas.Save();
            canvas.Translate(area.MidX + x * scale, area.MidY + y * scale);
            canvas.RotateDegrees(angle);
            Dice.White.DrawFace(canvas, size * scale, value);
            canvas.Restore();
        }
        if (Second == 0)
        {
            Face(0, -2, 46, First, -8);
            return;
        }
        Face(13, -6, 38, Second, 12);
        Face(-12, 2, 38, First, -8);
    }
}
