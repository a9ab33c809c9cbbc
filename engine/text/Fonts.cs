using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// Chooses the face for every letter. The interface's language decides on the family; words that it can't write (players' names come
/// from everywhere) are set in the family of their own script.
/// </summary>
public sealed class Fonts
{
    const string Main = "Rubik",
        Round = "MPLUSRounded1c",
        Thai = "Mitr",
        Arabic = "NotoSansArabic";
    const string Korean = "NotoSansKR",
        Chinese = "NotoSansSC";

    readonly World _world;
    readonly Dictionary<string, FontFamily> _families;
    readonly HashSet<string> _missing = new();

    // What the system has for letters that no packaged font has; null for nothing.
    readonly Dictionary<int, SKTypeface?> _ofSystem = [];
    string _language = "en";

    internal Fonts(World world)
    {
        _world = world;
        // Files are named Family_500Medium.ttf.
        string folder = Path.Combine(world.Options.ContentFolder, "fonts");
        _families = (Directory.Exists(folder) ? Directory.GetFiles(folder, "*.ttf") : [])
            .Select(file => (File: file, Parts: Path.GetFileNameWithoutExtension(file).Split('_')))
            .Where(font => font.Parts.Length == 2 && font.Parts[1].Length > 3 && int.TryParse(font.Parts[1][..3], out _))
            .GroupBy(font => font.Parts[0])
            .ToDictionary(
                family => family.Key,
                family => new FontFamily(Shift(family.Key), family.ToDictionary(font => int.Parse(font.Parts[1][..3]), font => font.File))
            );
        Typesetter = new Typesetter(this);
        LetterFallback.Install();
    }

    /// <summary>The interface's language as a code such as "ja-JP". All texts that show follow a change.</summary>
    public string Language
    {
        get => _language;
        set
        {
            if (_language == value)
                return;
            _language = value;
            Typesetter.Forget();
            LanguageChanged?.Invoke();
        }
    }

    public event Action? LanguageChanged;

    /// <summary>The interface's language is read from right to left: texts that stood on one side stand on the other.</summary>
    public bool RightToLeft => _language.Split('-')[0] is "ar" or "he" or "fa" or "ur";

    /// <summary>Tags of the program's own, beside those that every text knows.</summary>
    public TextTags Tags { get; } = new();

    internal Typesetter Typesetter { get; }

    /// <summary>The one paint that letters are drawn with; only its colours change from text to text.</summary>
    internal SKPaint Pen { get; } = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };

    /// <summary>
    /// Draws a single line for pictures made by code: x is its left end, middle or right end by <paramref name="align"/> (0, ½, 1), y the
    /// middle of its capitals. A width makes it shrink to fit.
    /// </summary>
    public void Write(
        SKCanvas canvas,
        string text,
        float x,
        float y,
        float size,
        Weight weight,
        SKColor color,
        float align = 0,
        float width = 0,
        TextRelief? relief = null,
        TextOutline? outline = null,
        Func<SKRect, SKShader>? gradient = null
    )
    {
        var layout = Typesetter.Set(Line(text, size, weight) with { Width = width });
        var area = SKRect.Create(x - layout.Width * align, y - layout.Height / 2, layout.Width, layout.Height);
        new LetterColors(color, relief, outline, gradient).Draw(canvas, Pen, layout, area, 0, 0);
    }

    /// <summary>Width of a single line.</summary>
    public float Measure(string text, float size, Weight weight) => Typesetter.Set(Line(text, size, weight)).Width;

    static TextSetting Line(string text, float size, Weight weight) =>
        new(text, size, weight, false, 1, false, false, false, Overflow.Shrink, 0, 0);

    /// <summary>Stand-ins look lighter than the main family, the Thai one heavier.</summary>
    static int Shift(string family) =>
        family switch
        {
            Main => 0,
            Thai => -200,
            _ => 100,
        };

    string Family =>
        _language.Split('-')[0] switch
        {
            "vi" or "el" or "ja" => Round,
            _ => Main,
        };

    /// <summary>Chooses the faces of a text: one a letter, in the same order.</summary>
    /// <param name="wanted">The family for Latin and Cyrillic words; null leaves it to the language.</param>
    internal Face[] Choose(ReadOnlySpan<int> letters, ReadOnlySpan<Weight> weights, string? wanted)
    {
        var faces = new Face[letters.Length];
        string han = Han(letters),
            family = wanted ?? ForAll(letters);
        for (int start = 0; start < letters.Length; )
        {
            var script = Scripts.At(letters, start);
            int end = start + 1;
            while (end < letters.Length && weights[end] == weights[start] && (Scripts.At(letters, end) == script || IsMark(letters[end])))
                end++;
            var face = Choose(script, letters[start..end], weights[start], family, han);
            faces.AsSpan(start..end).Fill(face);
            start = end;
        }
        return faces;
    }

    Face Choose(Script script, ReadOnlySpan<int> word, Weight weight, string family, string han)
    {
        string own = script switch
        {
            Script.Greek or Script.Kana => Round,
            Script.Arabic => Arabic,
            Script.Thai => Thai,
            Script.Hangul => Korean,
            Script.Han => han,
            _ => family,
        };
        var first = Find(own, weight);
        if (first is { } face && face.HasAll(word))
            return face;
        // At least one family for a whole word, or its letters don't match each other.
        foreach (string other in (ReadOnlySpan<string>)[Main, Round])
            if (other != own && Find(other, weight) is { } stand && stand.HasAll(word))
                return stand;
        return first ?? Find(Main, weight) ?? new Face(SKTypeface.Default, 0);
    }

    /// <summary>The family for all Latin and Cyrillic words of a text: the interface's own unless another is needed and has them all.</summary>
    string ForAll(ReadOnlySpan<int> letters)
    {
        foreach (string family in (ReadOnlySpan<string>)[Family, Main, Round])
        {
            var face = Find(family, Weight.Medium);
            bool all = face != null;
            for (int i = 0; all && i < letters.Length; i++)
                all = letters[i] < 0x80 || Scripts.Of(letters[i]) != Script.Letters || face!.Has(letters[i]);
            if (all)
                return family;
        }
        return Family;
    }

    Face? Find(string family, Weight weight)
    {
        if (_families.TryGetValue(family, out var found) && found.Of(weight) is { } face)
            return face;
        if (_missing.Add(family))
            _world.Log.Warning($"The font {family} is missing.");
        return null;
    }

    /// <summary>Chinese signs look different from country to country.</summary>
    string Han(ReadOnlySpan<int> text)
    {
        if (_language.StartsWith("ja"))
            return Round;
        if (_language.StartsWith("zh"))
            return Chinese;
        foreach (int letter in text)
            if (letter >= 0x3000 && Scripts.Of(letter) is var script and (Script.Kana or Script.Hangul))
                return script == Script.Kana ? Round : Korean;
        return _language.StartsWith("ko") ? Korean : Chinese;
    }

    /// <summary>Accents and joiners that belong to the letter before.</summary>
    static bool IsMark(int letter) => letter is >= 0x300 and <= 0x36F or 0x200C or 0x200D or >= 0xFE00 and <= 0xFE0F;

    /// <summary>A face for one letter that the chosen one lacks: from any packaged font, else from the system's.</summary>
    internal SKTypeface? Fallback(int letter, Weight weight)
    {
        foreach (var family in _families.Values)
            if (family.Of(weight) is { } face && face.Has(letter))
                return face.Typeface;
        // To ask the system takes a millisecond, and somebody may write thousands of them.
        if (_ofSystem.TryGetValue(letter, out var known))
            return known;
        if (SKFontManager.Default.MatchCharacter(letter) is { } system)
            return _ofSystem[letter] = system;
        _world.Log.Warning($"No font has the letter U+{letter:X4}.");
        return _ofSystem[letter] = null;
    }
}
