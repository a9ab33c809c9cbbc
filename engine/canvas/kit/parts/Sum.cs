using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>A number that matters, with its name and sign.</summary>
public sealed class Sum : Component
{
    public Icon Icon { get; private set; } = null!;

    public Text Label { get; private set; } = null!;

    public Text Value { get; private set; } = null!;

    internal void Build(Picture icon, SKColor tone, Phrase label, Phrase value)
    {
        Icon = Kit.Icon(Object, icon, 42, tone).At(0, .5f, 17, 0);
        Label = Kit.Label(Object, label).Fill(72, 0, 12, 30);
        // Numbers keep their side in all languages.
        Label.KeepsSide = true;
        Value = Kit.Text(Object, TextStyle.Name with { Weight = Weight.Black }, value).Fill(72, 32, 12, 0);
    }
}
