using Mercavia.Engine;

namespace Mercavia;

/// <summary>The picture of an address. Until it comes there is a plain pawn, and for good if it never does or the player wants to see none.</summary>
public class AvatarOrDefault : AvatarBase
{
    public AvatarOrDefault(IContext context, IAvatarConfig config)
        : base(context, config) => Variables.AvatarOptionsChanged += OnAvatarOptionsChanged;

    public override void Release()
    {
        Variables.AvatarOptionsChanged -= OnAvatarOptionsChanged;
        base.Release();
    }

    protected virtual void OnAvatarOptionsChanged(object? sender, bool isHide) => Reload();

    protected override void Reload()
    {
        UIAvatar?.SetAvatar(Emoji.ChessPawn.Load(World));
        if (!Variables.DoHideAvatars)
            PlayerAvatarsManager.RequestPlayerAvatar(AvatarConfig.Url);
    }

    // Somebody else may have asked for it.
    protected override void OnAvatarLoaded(object? sender, (string Url, Sprite? Texture) loaded)
    {
        if (!Variables.DoHideAvatars && loaded.Texture != null)
            base.OnAvatarLoaded(sender, loaded);
    }
}

/// <summary>The same on a widget that a list lends.</summary>
public sealed class DynamicAvatar : AvatarOrDefault, IDynamicAvatarController
{
    UIAvatar? _uiAvatar;

    public DynamicAvatar(IContext context, IAvatarConfig config)
        : base(context, config) => PlayerAvatarsManager.AvatarLoaded += OnAvatarLoaded;

    public override UIAvatar? UIAvatar => _uiAvatar;

    public void AssignAvatarHolder(UIAvatar widget)
    {
        _uiAvatar = widget;
        UpdateAvatar();
    }

    public void ReleaseAvatar()
    {
        _uiAvatar?.SetAvatar(null);
        _uiAvatar = null;
    }

    public void UpdateAvatar() => Reload();

    public void ChangeAvatar(IAvatarConfig config)
    {
        AvatarConfig = config;
        ReplaceCustomAvatar(config);
        Reload();
    }
}

/// <summary>Always the character.</summary>
public sealed class Portrait(IContext context, IAvatarConfig config) : AvatarBase(context, config)
{
    protected override void Reload() => UIAvatar?.SetAvatar(Picture.At(AvatarConfig.GetPortraitName(CharacterSet)));
}
