using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The logos that the program begins with, in their order.</summary>
public sealed class SplashConfig : Asset
{
    public List<SplashItem> Splashes { get; private set; } = [];
}

/// <summary>One logo. Larger than the screen, it shrinks to fit.</summary>
public sealed class SplashItem
{
    public Sprite? Logo { get; private set; }

    public float Width { get; private set; }

    public float Height { get; private set; }

    /// <summary>Scale after fitting.</summary>
    public float Factor { get; private set; } = 1;

    /// <summary>As "#RRGGBB".</summary>
    public string Background { get; private set; } = "#000000";

    public SKColor BackgroundColor => SKColor.Parse(Background);
}
