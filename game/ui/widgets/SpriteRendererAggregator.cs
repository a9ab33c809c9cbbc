using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Gives several pictures one colour, so that one clip can fade or tint them all.</summary>
public sealed class SpriteRendererAggregator : Component
{
    public IReadOnlyList<SpriteRenderer> SpriteRenderers { get; set; } = [];

    public SKColor CurrentColor
    {
        get;
        set
        {
            field = value;
            foreach (var renderer in SpriteRenderers)
                renderer.SetColor(value);
        }
    } = SKColors.White;
}
