using Mercavia.Engine;

namespace Mercavia;

/// <summary>Knows the address of somebody's picture.</summary>
public interface IAvatarSource
{
    /// <param name="callback">Gets null or an empty text when he has none.</param>
    void Request(Action<string?> callback);
}

/// <summary>How somebody calls and shows himself on a platform. What he has told nobody is null.</summary>
public interface INativeProfile
{
    string? Name { get; }

    string? Avatar { get; }
}

public readonly record struct NativeProfile(string? Name, string? Avatar) : INativeProfile;

/// <summary>The account of the platform on which the game runs.</summary>
public interface INativeAvatarSource : IAvatarSource
{
    /// <summary>What is stored when the player shows the picture of this account.</summary>
    AvatarDisplayOption Option { get; }

    /// <summary>What a new player begins with.</summary>
    void Setup(Action<INativeProfile> callback);
}

/// <summary>Brings one picture.</summary>
public interface ITextureProvider
{
    void Request(Action<Sprite> onSuccess, Action<string>? onFailure);
}

/// <summary>The picture behind the address that a source knows.</summary>
public sealed class TextureFromSource(IAvatarSource avatarSource, IPlayerAvatarManager playerAvatarManager) : ITextureProvider
{
    public void Request(Action<Sprite> onSuccess, Action<string>? onFailure) =>
        avatarSource.Request(url =>
            playerAvatarManager.RequestPlayerAvatar(url, onSuccess, () => onFailure?.Invoke("failed to request avatar by url: " + url))
        );
}

/// <summary>The pictures of that platform can't be had.</summary>
public sealed class SteamTextureProvider : ITextureProvider
{
    public void Request(Action<Sprite> onSuccess, Action<string>? onFailure) => onFailure?.Invoke("steam not supported");
}
