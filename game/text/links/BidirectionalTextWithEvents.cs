using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// A text with words to click, each written as &lt;abc href=shop&gt;the shop&lt;/abc&gt;. Every id gets a <see cref="TextEventButton"/>
/// of its name below the text, or uses the one that the template has there. To change with its button, a link stands right within a
/// colour tag of eight digits.
/// </summary>
public sealed partial class BidirectionalTextWithEvents : BidirectionalText
{
    /// <summary>"&lt;color=#" is followed by eight digits and "&gt;".</summary>
    const int ColorEnd = 1,
        ColorLength = 8;

    public override string Content
    {
        get => base.Content;
        set
        {
            base.Content = value;
            ValidateButtons();
        }
    }

    /// <summary>Shows one place where a link occurs in another colour.</summary>
    /// <param name="colorInHex">Eight digits.</param>
    public void ChangeTextColor(string linkName, int id, string colorInHex)
    {
        var place = Link().Matches(OriginalText).Where(link => link.Groups["id"].Value == linkName).ElementAtOrDefault(id);
        int start = (place?.Index ?? 0) - ColorEnd - ColorLength;
        if (start >= 0 && ColorTag().IsMatch(OriginalText[..place!.Index]))
            base.Content = OriginalText[..start] + colorInHex + OriginalText[(start + ColorLength)..];
    }

    /// <summary>Which occurrence of a link lies under a point; -1 for none.</summary>
    public int OccurrenceAt(string linkName, Vector2 world) =>
        LinkAt(world)?.Split(' ') is [var id, var number] && id == linkName ? int.Parse(number, CultureInfo.InvariantCulture) : -1;

    public int CountOf(string linkName) => Link().Matches(OriginalText).Count(link => link.Groups["id"].Value == linkName);

    protected override void OnCreate()
    {
        base.OnCreate();
        World.Fonts.Tags.Add("abc", static (value, mark) => value.Length > 0 ? mark with { Link = value } : null);
        ValidateButtons();
    }

    /// <summary>Numbers the occurrences: shaping turns their order round.</summary>
    protected override string Shown(string content)
    {
        var seen = new Dictionary<string, int>();
        return base.Shown(
            Link()
                .Replace(content, link =>
                {
                    string id = link.Groups["id"].Value;
                    int number = seen[id] = seen.GetValueOrDefault(id, -1) + 1;
                    return string.Create(CultureInfo.InvariantCulture, $"<abc href={id} {number}>");
                })
        );
    }

    void ValidateButtons()
    {
        foreach (string id in Link().Matches(OriginalText).Select(link => link.Groups["id"].Value).Distinct())
        {
            if (Object.Find(id) is { } child)
                child.Active = true;
            else
            {
                child = Object.AddRect(id);
                child.Rect.Fill();
                child.Add<HitArea>();
                child.Add<TextEventButton>();
            }
            child.Get<TextEventButton>()?.Recolor();
        }
    }

    [GeneratedRegex(@"<abc href=(?<id>[^>\s]+)>")]
    private static partial Regex Link();

    [GeneratedRegex("<color=#[0-9A-Fa-f]{8}>$")]
    private static partial Regex ColorTag();
}
