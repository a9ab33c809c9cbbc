namespace Mercavia;

/// <summary>Words that people wrote, players' names above all, as they go into a text that has tags.</summary>
static class PlainWords
{
    /// <summary>Has no width, and makes the "&lt;" before it a letter like others.</summary>
    const char NoTag = '\u2060';

    /// <summary>They keep together also among words that are read from the other side.</summary>
    const char BeginApart = '\u2068',
        EndApart = '\u2069';

    public static string Of(string words) => words.Contains('<') ? BeginApart + words.Replace("<", $"<{NoTag}") + EndApart : words;
}

/// <summary>A filling of a text whose tags count.</summary>
public readonly record struct TaggedWords(string Text);
