using Mercavia.Engine;

namespace Mercavia;

/// <summary>Base of controllers that take the picture of an address when it comes, whoever asked for it.</summary>
public abstract class AvatarBase(IContext context, IAvatarConfig avatarConfig) : Entity(context), IAvatarController
{
    const string DEFAULT_CHARACTERS_SKIN = "Skin01";

    public virtual UIAvatar? UIAvatar => field ??= AvatarConfig.AvatarHolder is { } holder ? UIAvatar.In(holder) : null;

    protected virtual IAvatarConfig AvatarConfig { get; set; } = avatarConfig;

    public virtual void Refresh()
    {
        PlayerAvatarsManager.AvatarLoaded -= OnAvatarLoaded;
        PlayerAvatarsManager.AvatarLoaded += OnAvatarLoaded;
        Reload();
    }

    public virtual void Release() => PlayerAvatarsManager.AvatarLoaded -= OnAvatarLoaded;

    public virtual void VerifyImage()
    {
        if (UIAvatar is { IsImageLoaded: false })
            Refresh();
    }

    protected virtual void Reload() { }

    protected virtual void OnAvatarLoaded(object? sender, (string Url, Sprite? Texture) loaded)
    {
        if (loaded.Url == AvatarConfig.Url)
            UIAvatar?.SetAvatar(loaded.Texture);
    }

    /// <summary>Whether the address is that of a character.</summary>
    protected bool IsInGameAvatar(string url) => CharacterSet.Definitions.Any(character => character.PortraitUrl == url);

    /// <summary>Puts one of the first characters in the place of any other picture.</summary>
    protected void ReplaceCustomAvatar(IAvatarConfig config)
    {
        if (!string.IsNullOrEmpty(config.Url) && !IsInGameAvatar(config.Url))
            config.Url = CharacterSet.DefinitionsInSet(DEFAULT_CHARACTERS_SKIN)!.ToArray().GetRandom()?.PortraitUrl;
    }
}
