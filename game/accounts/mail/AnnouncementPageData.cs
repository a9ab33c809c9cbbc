using System.Text.RegularExpressions;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>What stands on one page of the news: pictures, and perhaps a few words.</summary>
public sealed partial class AnnouncementPageData(string rawData)
{
    /// <summary>Addresses of the pictures, each between [img1] and [/img1] or whatever number it has.</summary>
    public IReadOnlyList<string> ImageUrls { get; } = [.. ImagesRegex().Matches(rawData).Select(image => image.Value)];

    readonly string _words = Image().Replace(rawData, "").Trim();

    /// <summary>The rest of the page: a text of the game by its key, or the words themselves.</summary>
    public Phrase Words => Localization.HasWord(_words) ? new LocaleKey(_words) : (Phrase)_words;

    public string? FirstImageUrl => ImageUrls.Count > 0 ? ImageUrls[0] : null;

    [GeneratedRegex(@"(?<=\[img(\d*)\]).*(?=\[\/img\1\])", RegexOptions.None, matchTimeoutMilliseconds: 200)]
    private static partial Regex ImagesRegex();

    [GeneratedRegex(@"\[img(\d*)\].*\[\/img\1\]", RegexOptions.None, matchTimeoutMilliseconds: 200)]
    private static partial Regex Image();
}
