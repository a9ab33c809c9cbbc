using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>A line of a laid-out text. Places are units from the text's upper left corner; letters are counted in the source.</summary>
public readonly record struct TextLine(int First, float Top, float Height, float Width)
{
    public float Bottom => Top + Height;
}

/// <summary>
/// A text set in lines, ready to be drawn any number of times. It never changes, so equal texts share one. Its lines begin at 0;
/// whoever draws it aligns them.
/// </summary>
public sealed class TextLayout
{
    internal TextLayout(TextLine[] lines, TextRun[] runs, SKRect[] boxes, float scale, bool complete)
    {
        Lines = lines;
        Runs = runs;
        Boxes = boxes;
        Scale = scale;
        Complete = complete;
        foreach (var line in lines)
        {
            Width = Math.Max(Width, line.Width);
            Height = Math.Max(Height, line.Bottom);
        }
    }

    public float Width { get; }

    public float Height { get; }

    public IReadOnlyList<TextLine> Lines { get; }

    /// <summary>
    /// Where each character of the source stands, from the line's beginning; tags have empty boxes, and a pair of surrogates has one box
    /// at its first half.
    /// </summary>
    public IReadOnlyList<SKRect> Boxes { get; }

    /// <summary>How much the text was shrunk to fit.</summary>
    public float Scale { get; }

    /// <summary>Whether it begins in a script that is read from the right.</summary>
    public bool RightToLeft { get; init; }

    /// <summary>Whether all of the text is shown.</summary>
    public bool Complete { get; }

    /// <summary>Whether there is more to read than numbers and signs.</summary>
    internal bool HasWords { get; init; }

    internal TextRun[] Runs { get; }
}

/// <summary>Letters of one face and mark on one line.</summary>
sealed class TextRun(int line, float baseline, TextMark mark, SKTextBlob letters, float thicker)
{
    public int Line { get; } = line;

    public float Baseline { get; } = baseline;

    public TextMark Mark { get; } = mark;

    public SKTextBlob Letters { get; } = letters;

    /// <summary>Width of a line in the letters' own colour that makes them heavier.</summary>
    public float Thicker { get; } = thicker;
}
