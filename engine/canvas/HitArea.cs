using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Takes pointers where nothing is drawn: the room around a window, or a button larger than its picture.</summary>
public sealed class HitArea : Graphic
{
    public override void Paint(SKCanvas canvas, float opacity) { }
}
