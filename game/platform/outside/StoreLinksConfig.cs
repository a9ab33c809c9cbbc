using Mercavia.Engine;

namespace Mercavia;

/// <summary>Where the game can be had, by store, and the picture that invites to it.</summary>
public sealed class StoreLinksConfig : Asset
{
    readonly Sprite? _promoImage = null;
    readonly Dictionary<SocialType, string> _shortStoreLinks = [];
    readonly Dictionary<SocialType, string> _fullStoreLinks = [];

    /// <summary>The short address where there is one; null where the game can't be had.</summary>
    public string? GetLink(SocialType platform) => _shortStoreLinks.GetValueOrDefault(platform) ?? GeFullLink(platform);

    public string? GeFullLink(SocialType platform) => _fullStoreLinks.GetValueOrDefault(platform);

    public Sprite? GetInviteImage() => _promoImage;
}
