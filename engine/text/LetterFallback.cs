using SkiaSharp;
using Topten.RichTextKit;

namespace Mercavia.Engine;

/// <summary>
/// Finds faces for single letters that the chosen face lacks. The text library asks one matcher for the whole process, so the fonts
/// of the world whose text is being set are noted for the thread that sets it.
/// </summary>
sealed class LetterFallback : ICharacterMatcher
{
    [ThreadStatic]
    static Fonts? _asking;

    public static void Install()
    {
        if (FontFallback.CharacterMatcher is not LetterFallback)
            FontFallback.CharacterMatcher = new LetterFallback();
    }

    public static void For(Fonts fonts, Action lay)
    {
        _asking = fonts;
        try
        {
            lay();
        }
        finally
        {
            _asking = null;
        }
    }

    public SKTypeface? MatchCharacter(string familyName, int weight, int width, SKFontStyleSlant slant, string[] bcp47, int character) =>
        Scripts.IsControl(character) ? null : _asking?.Fallback(character, (Weight)weight);
}
