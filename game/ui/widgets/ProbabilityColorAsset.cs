using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Colours for chances: the rarer something is, the more precious its colour.</summary>
public sealed class ProbabilityColorAsset : Asset
{
    sealed class ColorItem
    {
        public float Value { get; private set; }

        public string Color { get; private set; } = "";
    }

    readonly List<ColorItem> _colorItems = new();
    readonly string _defaultColor = "";

    /// <summary>The first colour, in the order of the asset, whose bound the chance doesn't pass.</summary>
    public SKColor GetColor(float chance) => SKColor.Parse(_colorItems.Find(item => chance <= item.Value)?.Color ?? _defaultColor);
}
