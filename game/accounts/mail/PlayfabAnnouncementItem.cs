using System.Text.RegularExpressions;
using Mercavia.Services;

namespace Mercavia;

/// <summary>One piece of news, on pages to turn.</summary>
public sealed partial class PlayfabAnnouncementItem(TitleNews news, bool isNew)
{
    public string Id => news.Id;

    public string Header => news.Title;

    public DateTime Timestamp => news.Time;

    public bool IsNew { get; private set; } = isNew;

    /// <summary>Each is one line of the body between [page1] and [/page1], or whatever number it has.</summary>
    public IReadOnlyList<AnnouncementPageData> Pages => field ??= news.Body.Length > MostLetters ? [] : [.. Read(news.Body)];

    /// <summary>Of news that make sense. To look for pages in more would take minutes.</summary>
    const int MostLetters = 20_000;

    static IEnumerable<AnnouncementPageData> Read(string body)
    {
        try
        {
            // In a row line ends say no more than one.
            return [.. Page().Matches(LineEnds().Replace(body, "\n")).Select(page => new AnnouncementPageData(page.Value.Trim('\n')))];
        }
        catch (RegexMatchTimeoutException)
        {
            return [];
        }
    }

    /// <summary>Until the next news come.</summary>
    public void SetAsRead() => IsNew = false;

    [GeneratedRegex(@"[\r\n]+")]
    private static partial Regex LineEnds();

    [GeneratedRegex(@"(?<=\[page(\d*)\]\n*\r*)\n*.*(?=\n*\r*\[\/page\1\])", RegexOptions.None, matchTimeoutMilliseconds: 200)]
    private static partial Regex Page();
}
