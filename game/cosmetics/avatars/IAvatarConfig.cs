using Mercavia.Engine;

namespace Mercavia;

/// <summary>Whose avatar a screen shows, where and how.</summary>
public interface IAvatarConfig
{
    event EventHandler<bool> IsSelected;

    event Action ReadyStateChanged;

    /// <summary>The player's id at the backend.</summary>
    string Id { get; }

    /// <summary>Address of his picture.</summary>
    string? Url { get; set; }

    /// <summary>Item of the character that stands in for the picture.</summary>
    string IconId { get; }

    PlayerColor? Color { get; }

    /// <summary>Gets the widget, or is one already: any <see cref="Avatar"/> of the kit.</summary>
    SceneObject? AvatarHolder { get; set; }

    bool IsReady { get; set; }

    bool SelectButtonActive { get; }

    bool SelectedState { get; set; }
}

/// <summary>Base of those configurations: whatever one of them doesn't know stays empty.</summary>
public abstract class AvatarConfigBase(SceneObject? avatarHolder) : IAvatarConfig
{
    public event EventHandler<bool>? IsSelected;

    public event Action? ReadyStateChanged;

    public virtual string Id { get; set; } = "";

    public virtual string? Url { get; set; }

    public virtual string IconId { get; set; } = "";

    public virtual PlayerColor? Color { get; set; }

    public SceneObject? AvatarHolder { get; set; } = avatarHolder;

    public virtual bool SelectButtonActive { get; set; }

    public bool IsReady
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            ReadyStateChanged?.Invoke();
        }
    }

    public bool SelectedState
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            IsSelected?.Invoke(this, value);
        }
    }
}

/// <summary>Just a picture.</summary>
public sealed class AvatarConfig : AvatarConfigBase
{
    public AvatarConfig(SceneObject? avatarHolder)
        : base(avatarHolder) { }

    public AvatarConfig(string id, string? url, SceneObject? avatarHolder)
        : base(avatarHolder) => (Id, Url) = (id, url);
}

/// <summary>A player at a table: without a picture he shows his character, in his colour.</summary>
public sealed class AvatarOrPortraitConfig : AvatarConfigBase
{
    public AvatarOrPortraitConfig(
        string id,
        string? url,
        string iconId,
        PlayerColor? color,
        SceneObject? avatarHolder,
        bool isReady = false
    )
        : base(avatarHolder) => (Id, Url, IconId, Color, IsReady) = (id, url, iconId, color, isReady);
}

/// <summary>The player himself, whatever he looks like at the moment.</summary>
public sealed class MyAvatarConfig(IUserInfo user, SceneObject? avatarHolder) : AvatarConfigBase(avatarHolder)
{
    public override string Id => user.MasterId;

    public override string? Url
    {
        get => user.AvatarName;
        set { }
    }

    public override bool SelectButtonActive => true;
}

/// <summary>The picture of his account elsewhere, for him to choose.</summary>
public sealed class MyNativeAvatarConfig : AvatarConfigBase
{
    public MyNativeAvatarConfig(string id, SceneObject? avatarHolder)
        : base(avatarHolder) => (Id, SelectButtonActive) = (id, true);
}

/// <summary>A character, for him to choose.</summary>
public sealed class SelectableAvatarConfig : AvatarConfigBase
{
    public SelectableAvatarConfig(string iconId, SceneObject? avatarHolder, bool selectButtonActive)
        : base(avatarHolder) => (IconId, SelectButtonActive) = (iconId, selectButtonActive);
}
