using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// One family of the packaged fonts, in the weights that are there. Its letters look heavier or lighter than those of the main
/// family, so it is asked for a weight <paramref name="shift"/> away.
/// </summary>
sealed class FontFamily(int shift, IReadOnlyDictionary<int, string> files)
{
    /// <summary>Large fonts come in one weight only, and some are too light for titles: their letters get a line round them, in sizes.</summary>
    const float ThickerByWeight = .0001f;

    readonly Dictionary<Weight, Face> _faces = new();

    /// <summary>The face for a weight; null when no file of the family can be read.</summary>
    public Face? Of(Weight weight)
    {
        if (_faces.TryGetValue(weight, out var face))
            return face;
        int wanted = (int)weight + shift;
        // Of two that are equally near, the heavier.
        foreach (var (has, file) in files.OrderBy(f => Math.Abs(f.Key - wanted)).ThenByDescending(f => f.Key))
            if (Typefaces.Read(file) is { } typeface)
                return _faces[weight] = new Face(typeface, Math.Max(0, wanted - has) * ThickerByWeight);
        return null;
    }
}

/// <summary>Letters of one family and weight.</summary>
sealed class Face(SKTypeface typeface, float thicker)
{
    readonly SKFont _font = new(typeface);

    public SKTypeface Typeface { get; } = typeface;

    /// <summary>Width of the line that makes the letters heavier than they were drawn, in sizes.</summary>
    public float Thicker { get; } = thicker;

    public bool HasAll(ReadOnlySpan<int> letters)
    {
        foreach (int letter in letters)
            if (!Has(letter) && !Scripts.IsControl(letter))
                return false;
        return true;
    }

    public bool Has(int letter) => _font.GetGlyph(letter) != 0;
}
