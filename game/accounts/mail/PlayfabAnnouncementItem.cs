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
    public IReadOnlyList<AnnouncementPageData> Pages { get; } =
    [.. Page().Matches(news.Body).Select(page => new AnnouncementPageData(page.Value.Trim('\r', '\n')))];

    /// <summary>Until the next news come.</summary>
    public void SetAsRead() => IsNew = false;

    [GeneratedRegex(@"(?<=\[page(\d*)\]\n*\r*)\n*.*(?=\n*\r*\[\/page\1\])")]
    private static partial Regex Page();
}
