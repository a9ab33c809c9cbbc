using Mercavia.Services;

namespace Mercavia;

/// <summary>Where a friend comes from.</summary>
public enum SocialPlatform
{
    Undefined = 0,
    Steam = 1,
    Playfab = 2,
    Playstation = 3,
    Xbox = 4,
    Nintendo = 5,
    EpicGames = 6,
}

/// <summary>Somebody whom the player knows.</summary>
/// <param name="Id">By which the game knows him.</param>
/// <param name="PlatformId">By which the platform does, or null.</param>
public sealed record FriendProfile(SocialPlatform SocialPlatform, string Id, string Name, string? AvatarUrl, string? PlatformId = null)
{
    public static FriendProfile Of(Profile player) =>
        new(SocialPlatform.Playfab, player.PlayerId, player.DisplayName ?? UserInfo.DefaultName, player.AvatarUrl);
}
