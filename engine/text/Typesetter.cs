/*
 * Turns a setting into a layout: Set looks among the kept ones and otherwise lets Fit search for a
 * scale at which the text fits. Read makes the marked letters once for each search; Lay then sets
 * them as often as needed, through Fill, the letter fallback and Take. Even narrows the column of
 * a finished layout. Every Lay refills the one shared block, so Take has to copy out what a layout
 * needs before the next one begins, and two threads must not set texts at once.
 */
using System.Runtime.InteropServices;
using SkiaSharp;
using Topten.RichTextKit;
using Topten.RichTextKit.Utils;

namespace Mercavia.Engine;

/// <summary>Sets texts in lines and keeps the results while they are in use.</summary>
sealed class Typesetter(Fonts fonts)
{
    /// <summary>Height of a line, in sizes of its letters.</summary>
    const float LineHeight = 1.35f;

    /// <summary>The middle of capitals over the baseline, in sizes: it stands in the middle of the line.</summary>
    const float MiddleOfCapitals = .35f;

    /// <summary>What blanks within a number have more than others, in sizes.</summary>
    const float WiderBlank = .09f;

    const int MostTitleLines = 2;

    const int KeptLetters = 100_000;
    const int LeftToRight = 0x202D,
        NoJoin = 0x200C,
        BlankInNumber = 0xA0;

    readonly TextBlock _block = new() { FontMapper = new RunStyle.Mapper() };
    /// <summary>
    /// A layout weighs as many letters as its source has characters, and 20 more, so that empty and
    /// short texts count too: four characters weigh 24.
    /// </summary>
    readonly Recent<TextSetting, TextLayout> _kept = new(KeptLetters, static layout => layout.Boxes.Count + 20);

    public TextLayout Set(TextSetting setting) => _kept.Get(setting, this, static (s, setter) => setter.Fit(s));

    /// <summary>
    /// The kept layouts also depend on the tags, language and reading direction of the fonts, which
    /// are no part of the setting. When one of these changes, equal settings would still find the
    /// old layout until this is called.
    /// </summary>
    public void Forget() => _kept.Clear();

    TextLayout Fit(TextSetting s)
    {
        var text = Read(s);
        // Nothing is shrunk here, so one pass at full size is enough. A width of 0 lets lines run
        // on.
        if (s.Overflow is Overflow.Show or Overflow.Dots || s.Width <= 0)
            return Even(text, s, Lay(text, s, s.Wrap || s.Overflow == Overflow.Dots ? s.Width : 0, 1));
        // Set without a width, the text breaks only where it says so. Its measures at full size
        // are what the scales below are reckoned from.
        var whole = Lay(text, s, 0, 1);
        // A title 300 wide with Unbroken .8 gives up wrapping in a rectangle of 240 or more, and
        // the branch for unwrapped text then shrinks it to one line.
        if (s.Unbroken < 1 && whole.Lines.Count == 1 && s.Width >= whole.Width * s.Unbroken)
            s = s with { Wrap = false };
        // A single line may stand out of a low rectangle, several may not.
        bool FitsHeight(TextLayout layout, float scale) =>
            s.Height <= 0 || layout.Lines.Count < 2 || layout.Height * scale <= s.Height + s.Size * scale * (LineHeight - 1);
        // Wrapped text must only have room for its longest unbreakable stretch: a word of 125 in a
        // width of 100 starts the search at .8. The 1 keeps a text without width from dividing by
        // zero.
        float widest = s.Wrap ? LongestWord(text, whole) : whole.Width,
            scale = Math.Min(1, s.Width / Math.Max(widest, 1));
        if (!s.Wrap)
        {
            // Without wrapping the lines stay the same at any scale, so the height gives the scale
            // directly and no search is needed.
            if (!FitsHeight(whole, scale))
                scale = Math.Min(scale, s.Height / whole.Height);
            if (scale >= 1)
                return whole;
            // Below the smallest scale, Cut stays at that scale and stands out of the width; any
            // other text is set once more to end in dots.
            return scale >= s.Smallest || s.Overflow == Overflow.Cut
                ? Lay(text, s, 0, Math.Max(scale, s.Smallest))
                : Lay(text, s with { Overflow = Overflow.Dots }, s.Width, s.Smallest);
        }
        // A smaller scale moves the line breaks, so each step sets the text anew. From .68 with a
        // smallest of .6 it tries .68, .63 and .6.
        for (scale = Math.Max(scale, s.Smallest); ; scale = Math.Max(scale - .05f, s.Smallest))
        {
            // This layout's height is already scaled, so it is checked with a scale of 1. The
            // limit on lines counts only when Unbroken is below 1.
            var layout = Lay(text, s, s.Width, scale);
            if (FitsHeight(layout, 1) && (s.Unbroken == 1 || layout.Lines.Count <= MostTitleLines))
                return Even(text, s, layout);
            if (scale <= s.Smallest)
                return Lay(text, s with { Overflow = Overflow.Dots }, s.Width, scale);
        }
    }

    /// <summary>Finds the narrowest column that needs no more lines.</summary>
    TextLayout Even(MarkedText text, TextSetting s, TextLayout layout)
    {
        const int Most = 6,
            Tries = 5;
        // A text that already ends in dots is left alone, since a narrower column could hide more
        // of it.
        if (!s.Even || !layout.Complete || layout.Lines.Count is < 2 or > Most)
            return layout;
        // Narrower than the longest word, the column would break within it. Throughout the search,
        // the layout in hand has the first one's number of lines or fewer, and wide is a column
        // that holds it.
        float narrow = LongestWord(text, layout),
            wide = layout.Width;
        // Five halvings leave a thirty-second of the range. Between 60 and 220 the first try is
        // 140; if that takes another line, the next is 180.
        for (int i = 0; i < Tries; i++)
        {
            float width = (narrow + wide) / 2;
            var other = Lay(text, s, width, layout.Scale);
            if (other.Lines.Count > layout.Lines.Count)
                narrow = width;
            else
                (layout, wide) = (other, width);
        }
        return layout;
    }

    MarkedText Read(TextSetting s)
    {
        var text = MarkedText.Read(s.Source, s.Tags ? fonts.Tags : null);
        var breaks = new WordBreaks(text.Letters, s.Wrap, fonts.Language);
        // Going backwards, an insertion at i does not move the letters that are still to be
        // visited.
        for (int i = text.Letters.Count - 1; i >= 0; i--)
        {
            int letter = text.Letters[i],
                before = i > 0 ? text.Letters[i - 1] : '\n';
            if (breaks.Before(i) is { } mark)
                text.Insert(i, mark);
            if (letter == ' ' && before is >= '0' and <= '9' && IsGroup(text.Letters, i + 1))
            {
                // The fonts' blank is so narrow that "1 180 500" would read as "1180 500".
                // One blank it must stay: between two, groups would change places among Arabic words.
                text.Letters[i] = BlankInNumber;
                text.Marks[i] = text.Marks[i] with { Spacing = WiderBlank };
            }
            if (!s.Ordered)
                continue;
            // Letters already in display order must not be joined by the font, so each pair of
            // Arabic neighbours gets a NoJoin between them.
            if (letter is >= 0x620 and <= 0x6D3 && before is >= 0x620 and <= 0x6D3)
                text.Insert(i, NoJoin);
            // The override ends with its paragraph, so every line needs its own. The first letter
            // counts as following a line end.
            if (before == '\n')
                text.Insert(i, LeftToRight);
        }
        if (fonts.RightToLeft && !s.Ordered)
            KeepSigns(text);
        return text;
    }

    /// <summary>
    /// Among words that are read from the right, the sign of "-6" and the underscore of "Kiko_" would change sides: they belong to the
    /// letters or digits that they touch.
    /// </summary>
    static void KeepSigns(MarkedText text)
    {
        static bool IsWord(int letter) => letter is '_' or >= '0' and <= '9' || Scripts.Of(letter) == Script.Letters;
        var letters = text.Letters;
        // Takes one stretch of word letters, from start up to end, in each round. Coming from the
        // end, insertions leave the earlier places valid.
        for (int end = letters.Count, start; end > 0; end = start)
        {
            start = end - 1;
            if (!IsWord(letters[start]))
                continue;
            while (start > 0 && IsWord(letters[start - 1]))
                start--;
            // A sign belongs to the stretch only at the beginning of the text or after a blank:
            // "-6" takes it in, while the hyphen of "a-6" stays out.
            int first = start,
                before = start > 0 ? letters[start - 1] : ' ';
            // Between an Arabic word and what follows it, an underscore stands right as it is.
            if (Scripts.Of(before) == Script.Arabic)
                while (first < end && letters[first] == '_')
                    first++;
            else if (before is '-' or '+' or '−' && (start == 1 || letters[start - 2] == ' '))
                first--;
            if (first == start - 1 || letters.IndexOf('_', first, end - first) >= 0)
            {
                // The end goes in first; the other way round, it would land one place too early.
                text.Insert(end, MarkedText.EndApart);
                text.Insert(first, MarkedText.BeginApart);
            }
        }
    }

    /// <summary>Whether exactly three digits stand here: a sum such as "25 000" stays on one line.</summary>
    static bool IsGroup(List<int> letters, int start)
    {
        int end = start;
        while (end < letters.Count && letters[end] is >= '0' and <= '9')
            end++;
        // All digits are counted, not just three, so that the blank in "25 0001" stays a common
        // one.
        return end - start == 3;
    }

    TextLayout Lay(MarkedText text, TextSetting s, float width, float scale)
    {
        // An empty text, or one of nothing but tags, still has a line of full height: 27 units at
        // size 20 and spacing 1.
        if (text.Letters.Count == 0)
            return new TextLayout(
                [new TextLine(0, 0, s.Size * LineHeight * s.Spacing * scale, 0)],
                [],
                new SKRect[s.Source.Length],
                scale,
                true
            );
        _block.Clear();
        bool rightToLeft = !s.Ordered && Scripts.IsRightToLeft(text.Letters, fonts.RightToLeft);
        _block.BaseDirection = rightToLeft ? TextDirection.RTL : TextDirection.LTR;
        // Lines begin at 0; whoever draws them aligns them.
        _block.Alignment = TextAlignment.Left;
        // Half a unit more, so that a text fits the width that was measured for it.
        _block.MaxWidth = width > 0 ? width + .5f : null;
        _block.EllipsisEnabled = s.Overflow == Overflow.Dots;
        // A line counts once three quarters of it have room. At size 20 and spacing 1, a height of
        // 100 holds 3.7 lines and gives 3, while 102 gives 4. One line remains however low the
        // rectangle is.
        _block.MaxLines =
            s.Overflow != Overflow.Dots ? null
            : s.Wrap && s.Height > 0 ? Math.Max(1, (int)((s.Height / scale / s.Size / LineHeight / s.Spacing) + .25f))
            : s.Wrap ? null
            : 1;
        Fill(text, s, scale);
        LetterFallback.For(fonts, _block.Layout);
        return Take(text, s, scale, rightToLeft);
    }

    void Fill(MarkedText text, TextSetting s, float scale)
    {
        // The span looks into the list's own store, so no letter may be inserted while it is in
        // use.
        var letters = CollectionsMarshal.AsSpan(text.Letters);
        var weights = new Weight[letters.Length];
        // Bold has to differ from its surroundings: text lighter than Bold goes to Extra, text
        // that is Bold or heavier goes to Black.
        for (int i = 0; i < weights.Length; i++)
            weights[i] = text.Marks[i].Bold
                ? s.Weight < Weight.Bold
                    ? Weight.Extra
                    : Weight.Black
                : s.Weight;
        var faces = fonts.Choose(letters, weights, s.Family);
        var all = letters.ToArray();
        for (int start = 0, end; start < letters.Length; start = end)
        {
            // Equal marks are equally bold and so have equal weights, which is why the first
            // letter's weight serves the whole run.
            var (face, mark) = (faces[start], text.Marks[start]);
            for (end = start + 1; end < letters.Length && faces[end] == face && text.Marks[end] == mark; )
                end++;
            // A negative size is a share of the text's own: 50% arrives as -.5 and gives 12 in a
            // text of 24. Sizes in units shrink with the rest, too.
            float size =
                mark.Size is not { } own ? s.Size
                : own < 0 ? -own * s.Size
                : own;
            _block.AddText(
                new Slice<int>(all, start, end - start),
                new RunStyle(face, mark with { Italic = mark.Italic || s.Italic }, size * scale, (int)weights[start])
            );
        }
    }

    TextLayout Take(MarkedText text, TextSetting s, float scale, bool rightToLeft)
    {
        var lines = new TextLine[_block.Lines.Count];
        var runs = new List<TextRun>();
        var boxes = new SKRect[s.Source.Length];
        float top = 0;
        for (int i = 0; i < lines.Length; i++)
        {
            var line = _block.Lines[i];
            // The largest letters on a line decide its height and baseline, so one big word moves
            // the whole line down.
            float size = 0;
            foreach (var run in line.Runs)
                size = Math.Max(size, run.Style.FontSize);
            // At size 20 and spacing 1 the line is 27 high and its baseline lies 20.5 below the
            // top. The capitals' middle, 7 higher, is then at 13.5, half the height.
            float height = size * LineHeight * s.Spacing,
                baseline = top + height / 2 + size * MiddleOfCapitals;
            foreach (var run in line.Runs)
            {
                if (run.RunKind != FontRunKind.TrailingWhitespace && run.Glyphs.Length > 0 && Letters(run, line) is { } letters)
                    runs.Add(
                        new TextRun(
                            i,
                            baseline,
                            ((RunStyle)run.Style).Mark,
                            letters,
                            ((RunStyle)run.Style).Face.Thicker * run.Style.FontSize
                        )
                    );
                // Blanks at a line's end are not drawn but keep their boxes. The dots are drawn
                // but stand for no character of the source.
                if (run.RunKind != FontRunKind.Ellipsis)
                    Box(run, text, boxes, top, top + height);
            }
            lines[i] = new TextLine(FirstSource(text, line.Start), top, height, line.Width);
            top += height;
        }
        return new TextLayout(lines, runs.ToArray(), boxes, scale, !_block.Truncated)
        {
            RightToLeft = rightToLeft,
            HasWords = HasWords(text),
        };
    }

    /// <summary>
    /// Two neighbouring letters make a word, so "x2" has none and "ok" has one.
    /// </summary>
    static bool HasWords(MarkedText text)
    {
        for (int i = 1; i < text.Letters.Count; i++)
            if (Scripts.Of(text.Letters[i]) != Script.Common && Scripts.Of(text.Letters[i - 1]) != Script.Common)
                return true;
        return false;
    }

    /// <summary>
    /// Skips letters that have no place in the source, and falls back to 0 if none with a place
    /// follows.
    /// </summary>
    static int FirstSource(MarkedText text, int letter)
    {
        while (letter < text.Sources.Count - 1 && text.Sources[letter] < 0)
            letter++;
        return Math.Max(0, text.Sources[Math.Min(letter, text.Sources.Count - 1)]);
    }

    static SKTextBlob? Letters(FontRun run, Topten.RichTextKit.TextLine line)
    {
        var style = (RunStyle)run.Style;
        using var font = new SKFont(run.Typeface, style.FontSize)
        {
            Subpixel = true,
            Edging = SKFontEdging.Antialias,
            Hinting = SKFontHinting.None,
            SkewX = style.FontItalic ? -.2f : 0,
        };
        // Works on a copy, so the block's own positions stay as they are. Afterwards the points
        // count from the baseline, which the run carries by itself.
        var points = run.GlyphPositions.ToArray();
        // The library's baselines depend on the face; ours don't.
        for (int i = 0; i < points.Length; i++)
            points[i].Y -= line.YCoord + line.BaseLine;
        using var builder = new SKTextBlobBuilder();
        builder.AddPositionedRun(run.Glyphs.AsSpan(), font, points);
        return builder.Build();
    }

    static void Box(FontRun run, MarkedText text, SKRect[] boxes, float top, float bottom)
    {
        var edges = run.RelativeCodePointXCoords;
        // Closes the last letter's box. Three letters of 10 have their edges at 0, 10, 20 and end
        // at 30; read from the right, they have 30, 20, 10 and end at 0.
        float last = run.Direction == TextDirection.LTR ? run.Width : 0;
        for (int i = 0; i < run.Length; i++)
        {
            float a = edges[i],
                b = i + 1 < run.Length ? edges[i + 1] : last;
            if (text.Sources[run.Start + i] is var source and >= 0)
                boxes[source] = new SKRect(run.XCoord + Math.Min(a, b), top, run.XCoord + Math.Max(a, b), bottom);
        }
    }

    /// <summary>Width of the longest stretch that a line can't break within.</summary>
    static float LongestWord(MarkedText text, TextLayout whole)
    {
        // A stretch reaches from its leftmost to its rightmost box, so the reading direction
        // doesn't matter. The layout must come from the same text, and the result is in its scale.
        float longest = 0,
            left = float.MaxValue,
            right = float.MinValue;
        for (int i = 0; i < text.Letters.Count; i++)
        {
            int letter = text.Letters[i];
            // Begins a new stretch at this letter. After a hyphen or slash the next letter begins
            // one, so "well-known" is measured as "well-" and "known". The blank within a number
            // is none of these, so "25 000" counts as a whole.
            if (
                letter is ' ' or '\n' or WordBreaks.BreakHere
                || Scripts.Of(letter) is Script.Han or Script.Kana && (i == 0 || text.Letters[i - 1] != WordBreaks.NoBreak)
                || (i > 0 && text.Letters[i - 1] is '-' or '/')
            )
                (left, right) = (float.MaxValue, float.MinValue);
            if (text.Sources[i] < 0 || letter is ' ' or '\n' or WordBreaks.BreakHere)
                continue;
            var box = whole.Boxes[text.Sources[i]];
            (left, right) = (Math.Min(left, box.Left), Math.Max(right, box.Right));
            longest = Math.Max(longest, right - left);
        }
        return longest;
    }
}
