/*
 * Carries a chosen face and mark into the text library as a style and gives them back with each
 * laid-out run. The nested mapper casts the style and returns its face's typeface, so the library
 * matches no font by family, weight or slant. Each style in a block that uses this mapper must
 * therefore be a RunStyle.
 */
using SkiaSharp;
using Topten.RichTextKit;

namespace Mercavia.Engine;

/// <summary>Hands a face and a mark through the text library. Colours are added when the text is drawn.</summary>
sealed record RunStyle(Face Face, TextMark Mark, float FontSize, int FontWeight) : IStyle
{
    public string FontFamily => Face.Typeface.FamilyName;
    public SKFontStyleWidth FontWidth => SKFontStyleWidth.Normal;
    public bool FontItalic => Mark.Italic;
    public UnderlineStyle Underline => UnderlineStyle.None;
    public StrikeThroughStyle StrikeThrough => StrikeThroughStyle.None;
    public float LineHeight => 1;
    public SKColor TextColor => SKColors.White;
    public SKColor BackgroundColor => default;
    public SKColor HaloColor => default;
    public float HaloWidth => 0;
    public float HaloBlur => 0;
    /// <summary>
    /// The mark counts in sizes, the library in units: .09 at size 20 gives 1.8.
    /// </summary>
    public float LetterSpacing => Mark.Spacing * FontSize;
    public FontVariant FontVariant => FontVariant.Normal;
    public TextDirection TextDirection => TextDirection.Auto;
    public char ReplacementCharacter => '\0';

    public sealed class Mapper : FontMapper
    {
        public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants) => ((RunStyle)style).Face.Typeface;
    }
}
