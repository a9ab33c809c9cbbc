using System.Text.RegularExpressions;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// A text that says itself how it is read: by the language, by a tag such as &lt;flags=RTL&gt; in it, or by its template. It puts the
/// letters in order before they are drawn. Plain texts follow the language by themselves and need none of this.
/// </summary>
public partial class BidirectionalText : Text
{
    /// <summary>Arabic letters reach further down than others, so narrow lines get more room.</summary>
    const float LineSpacingMultiplierForRtl = 1.1f;

    TextAlignmentFlipper? _flipper;
    Flags _localeFlags;
    bool _isArabic;
    (string Words, float Width, string Shown) _last;

    [System.Flags]
    public enum Flags
    {
        None = 0,
        LTR = 1,
        RTL = 2,
    }

    /// <summary>Stands on the other side in a language that is read from the right.</summary>
    public bool FlipAlignmentForRtl { get; set; }

    /// <summary>Keeps the order in which it is written, until a text says that it is read from the right.</summary>
    public bool NoNeedArabicTranslation { get; set; }

    /// <summary>The text as it was set, with its flags.</summary>
    public string OriginalText { get; private set; } = "";

    public bool IsRtl => (_isArabic || _localeFlags.HasFlag(Flags.RTL)) && !NoNeedArabicTranslation;

    public override string Content
    {
        get => base.Content;
        set
        {
            value ??= "";
            if (value == OriginalText)
                return;
            OriginalText = value;
            string words = ExtractFlags(value);
            _isArabic = Localization.IsCurrentLanguageRtl;
            if (_localeFlags == Flags.RTL)
                NoNeedArabicTranslation = false;
            Ordered = IsRtl && words.IsArabic();
            base.Content = words;
        }
    }

    public void FlipAlignment(bool flipped) => (_flipper ??= new TextAlignmentFlipper(this)).FlipAlignment(flipped);

    protected override void OnCreate()
    {
        base.OnCreate();
        KeepsSide = Tags = true;
        if (!Localization.IsCurrentLanguageRtl)
            return;
        if (LineSpacing < 1)
            LineSpacing *= LineSpacingMultiplierForRtl;
        if (FlipAlignmentForRtl)
            FlipAlignment(true);
    }

    /// <summary>Line by line, or the end of the text would stand on the first one.</summary>
    protected override string Shown(string content)
    {
        if (!Ordered)
            return content;
        if (_last.Words != content || _last.Width != Rect.Width)
            _last = (content, Rect.Width, string.Join('\n', SplitLines(content).Select(Localization.RtlFixer.Fix)));
        return _last.Shown;
    }

    /// <summary>Cuts a text where its lines end. Tags that go on are closed and opened again.</summary>
    IEnumerable<string> SplitLines(string content)
    {
        var lines = Try(content).Lines;
        var open = new List<Match>();
        for (int i = 0; i < lines.Count; i++)
        {
            string line = content[(i == 0 ? 0 : lines[i].First)..(i + 1 < lines.Count ? lines[i + 1].First : content.Length)].Trim(),
                before = string.Concat(open);
            foreach (Match tag in Tag().Matches(line))
                if (tag.Groups["end"].Length == 0)
                    open.Add(tag);
                else if (open.FindLastIndex(other => other.Groups["name"].Value == tag.Groups["name"].Value) is var last and >= 0)
                    open.RemoveAt(last);
            yield return before + line + string.Concat(open.AsEnumerable().Reverse().Select(tag => $"</{tag.Groups["name"]}>"));
        }
    }

    string ExtractFlags(string text)
    {
        _localeFlags = Flags.None;
        return FlagsTag()
            .Replace(text, tag =>
            {
                if (Enum.TryParse(tag.Groups[1].Value, out Flags flags))
                    _localeFlags |= flags;
                else
                    World.Log.Error($"Invalid flags tag: {tag.Value}");
                return "";
            });
    }

    [GeneratedRegex("<flags=(.*?)>")]
    private static partial Regex FlagsTag();

    [GeneratedRegex("<(?<end>/?)(?<name>color|size|b|i|h|abc)(?=[ =>])[^>]*>")]
    private static partial Regex Tag();
}
