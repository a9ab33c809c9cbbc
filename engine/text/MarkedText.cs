namespace Mercavia.Engine;

/// <summary>A text taken apart: its letters without the tags, each with its mark and its place in the source.</summary>
sealed class MarkedText
{
    /// <summary>Between them the direction is found anew.</summary>
    public const int BeginApart = 0x2066,
        EndApart = 0x2069;

    public List<int> Letters { get; } = new();

    public List<TextMark> Marks { get; } = new();

    /// <summary>Index in the source of each letter; -1 for helpers that were put in.</summary>
    public List<int> Sources { get; } = new();

    /// <summary>Without tags every letter stands for itself, as in players' names.</summary>
    public static MarkedText Read(string source, TextTags? tags)
    {
        var text = new MarkedText();
        var open = new Stack<(string Name, TextMark Before)>();
        var mark = new TextMark();
        int apart = 0;
        for (int i = 0; i < source.Length; )
        {
            if (source[i] == '<' && tags != null && text.Tag(source, i, tags, open, ref mark) is var length and > 0)
            {
                i += length;
                continue;
            }
            // Half a surrogate pair is no letter.
            int letter =
                char.IsSurrogatePair(source, i) ? char.ConvertToUtf32(source, i)
                : char.IsSurrogate(source[i]) ? 0xFFFD
                : EndsLine(source[i]) ? '\n'
                : source[i];
            // What stands apart by its direction does so to the end of its line.
            if (letter == '\n')
                for (; apart > 0; apart--)
                    text.Add(EndApart, mark, -1);
            else if (letter is >= BeginApart and < EndApart)
                apart++;
            else if (letter == EndApart)
                apart = Math.Max(0, apart - 1);
            // A carriage return is half of a line end.
            if (letter != '\r')
                text.Add(letter, mark, i);
            i += letter > char.MaxValue ? 2 : 1;
        }
        return text;
    }

    /// <summary>Other signs than the usual one do so, too.</summary>
    static bool EndsLine(char letter) => letter is '\v' or '\f' or >= '\x1C' and <= '\x1E' or '\x85' or '\u2028' or '\u2029';

    public void Add(int letter, TextMark mark, int source)
    {
        Letters.Add(letter);
        Marks.Add(mark);
        Sources.Add(source);
    }

    public void Insert(int index, int letter)
    {
        Letters.Insert(index, letter);
        Marks.Insert(index, Marks[Math.Min(index, Marks.Count - 1)]);
        Sources.Insert(index, -1);
    }

    /// <summary>Length of the tag that begins here; 0 when there is none.</summary>
    int Tag(string source, int start, TextTags tags, Stack<(string Name, TextMark Before)> open, ref TextMark mark)
    {
        int end = source.IndexOf('>', start);
        if (end < 0 || end - start < 2)
            return 0;
        var body = source.AsSpan(start + 1, end - start - 1);
        if (body[0] == '/')
        {
            string name = body[1..].Trim().ToString().ToLowerInvariant();
            if (open.All(tag => tag.Name != name))
                return 0;
            // Tags that were closed in the wrong order end with the outer one.
            while (true)
            {
                var (inner, before) = open.Pop();
                mark = before;
                if (inner == name)
                    return end - start + 1;
            }
        }
        int equals = body.IndexOf('=');
        // Both <color=red> and <a href=shop> give their value behind the sign.
        var head = (equals < 0 ? body : body[..equals]).Trim();
        string tagName = (head.IndexOf(' ') is var blank and > 0 ? head[..blank] : head).ToString().ToLowerInvariant();
        string value = equals < 0 ? "" : body[(equals + 1)..].Trim().Trim('"').ToString();
        if (tags.Find(tagName)?.Invoke(value, mark) is not { } next)
            return 0;
        open.Push((tagName, mark));
        mark = next;
        return end - start + 1;
    }
}
