using Mercavia.Engine;

namespace Mercavia;

/// <summary>Where friends of the game meet, as far as there are such places in the player's language.</summary>
static class CommunityLinks
{
    public static IEnumerable<(Picture Sign, string Name, string Address)> Of(IReadOnlyDefs? defs)
    {
        if (defs?.Links is not { } links)
            yield break;
        var language = Localization.CurrentLanguageEntry;
        (Picture Sign, string Name, string? Address)[] places =
        [
            (Symbol.DiscordLogoFill, "Discord", links.DiscordUrl),
            (Symbol.YoutubeLogoFill, "YouTube", links.YoutubeUrl?.For(language)),
            (Symbol.TiktokLogoFill, "TikTok", links.TiktokUrl?.For(language)),
        ];
        foreach (var (sign, name, address) in places)
            if (!string.IsNullOrEmpty(address))
                yield return (sign, name, address);
    }
}
