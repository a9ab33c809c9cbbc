/*
 * Turns the address of a player's picture into a sprite. An empty address fails at once, a
 * character's portrait address is answered from the game's resources, and anything else goes to
 * ExternalTextureProvider. The event and the cache lookup both pass through the overload with
 * callbacks.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Portraits of characters have addresses too, and need no net.</summary>
public sealed class PlayerAvatarManager(IContext context) : Entity(context), IPlayerAvatarManager
{
    /// <summary>Units of a face's longer side: hardly anywhere is it shown larger.</summary>
    const int Longest = 256;

    public event EventHandler<(string Url, Sprite? Texture)>? AvatarLoaded;

    public void RequestPlayerAvatar(string? url)
    {
        // The event's Url can't be null, so listeners get an empty text for a null address.
        void Announce(Sprite? texture) => AvatarLoaded?.Invoke(this, (url ?? "", texture));
        RequestPlayerAvatar(url, Announce, () => Announce(null));
    }

    public void RequestPlayerAvatar(string? url, Action<Sprite>? onSuccess, Action? onFailure)
    {
        if (string.IsNullOrEmpty(url))
            onFailure?.Invoke();
        else if (CharacterSet.GetDefinition(character => character.PortraitUrl == url) is { } character)
            onSuccess?.Invoke(LoadPortrait(character.PortraitName)!);
        else
            ExternalTextureProvider.LoadImage(url, Longest, onSuccess, onFailure);
    }

    public Sprite? LoadPortrait(string name) => ResourceManager.Load<Sprite>(name);

    public bool TryGetTextureFromCache(string? url, out Sprite? texture)
    {
        if (string.IsNullOrEmpty(url))
            Log.Warning("TryGetTextureFromCache url is null");
        // A lambda can't capture an out parameter, hence this local. It counts only if the
        // callback runs before RequestPlayerAvatar returns; otherwise the answer is false.
        Sprite? known = null;
        RequestPlayerAvatar(url, found => known = found, null);
        return (texture = known) != null;
    }
}
