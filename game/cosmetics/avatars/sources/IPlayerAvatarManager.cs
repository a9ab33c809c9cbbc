using Mercavia.Engine;

namespace Mercavia;

/// <summary>Brings the pictures that players show themselves with.</summary>
public interface IPlayerAvatarManager
{
    /// <summary>A picture has come, or couldn't be had: then there is none.</summary>
    event EventHandler<(string Url, Sprite? Texture)> AvatarLoaded;

    /// <summary>Answers by <see cref="AvatarLoaded"/>.</summary>
    void RequestPlayerAvatar(string? url);

    /// <summary>One of the callbacks runs, once; at once for a picture that is there.</summary>
    void RequestPlayerAvatar(string? url, Action<Sprite>? onSuccess, Action? onFailure);

    /// <summary>A picture of the game's own; null when there is none of that name.</summary>
    Sprite? LoadPortrait(string name);

    /// <summary>True for a picture that is there. Any other is sent for, and there later.</summary>
    bool TryGetTextureFromCache(string? url, out Sprite? texture);
}
