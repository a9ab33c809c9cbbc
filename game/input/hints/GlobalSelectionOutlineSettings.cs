using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>How the things look that gamepad or keys have chosen.</summary>
public sealed class GlobalSelectionOutlineSettings : Asset
{
    readonly SKColor _outlineColor = SKColors.White;

    public SKColor OutlineColor => _outlineColor;
}
