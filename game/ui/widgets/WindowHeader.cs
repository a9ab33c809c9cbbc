using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The head of a window in two shades of one colour, such as that of a suit of cities.</summary>
public sealed class WindowHeader : Component
{
    public Graphic? HeaderBack { get; set; }

    public Graphic? HeaderFront { get; set; }

    public void SetHeaderColor(SKColor dark, SKColor light)
    {
        HeaderBack.SetColor(dark);
        HeaderFront.SetColor(light);
    }
}
