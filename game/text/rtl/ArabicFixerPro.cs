using System.Text.RegularExpressions;

namespace Mercavia;

/// <summary>Works on texts with tags: what lies between two of them is put in order by itself, and they stay round it.</summary>
public sealed partial class ArabicFixerPro : IRtlTextFixer
{
    readonly ArabicFixer _fixer = new();

    public string Fix(string input)
    {
        var parts = new List<string>();
        int end = 0;
        foreach (Match element in TaggedElement().Matches(input))
        {
            parts.Add(_fixer.Fix(input[end..element.Index]));
            end = element.Index + element.Length;
            var inner = element.Groups["inner"];
            if (inner.Length > 0)
                parts.Add(input[element.Index..inner.Index] + Fix(inner.Value) + input[(inner.Index + inner.Length)..end]);
        }
        parts.Add(_fixer.Fix(input[end..]));
        parts.Reverse();
        return string.Concat(parts);
    }

    [GeneratedRegex(@"<(?<tag>color|size|b|h|abc).*?>(?<inner>.*?)</\k<tag>>")]
    private static partial Regex TaggedElement();
}
