namespace Mercavia;

/// <summary>Base of what adds one thing to a controller. Whatever listens does so from the start until its release.</summary>
public abstract class AvatarDecorator(IAvatarController decorated) : IAvatarController
{
    public IAvatarController DecoratedObject { get; set; } = decorated;

    public virtual UIAvatar? UIAvatar => DecoratedObject.UIAvatar;

    public virtual void Refresh() => DecoratedObject.Refresh();

    public virtual void Release() => DecoratedObject.Release();

    public virtual void VerifyImage() => DecoratedObject.VerifyImage();
}

/// <summary>Brings the picture.</summary>
public class AvatarWithSource(IAvatarController decorated, ITextureProvider textureProvider) : AvatarDecorator(decorated)
{
    int _requests;

    public override void Refresh()
    {
        int request = ++_requests;
        textureProvider.Request(
            texture =>
            {
                if (request == _requests)
                    UIAvatar?.SetAvatar(texture);
            },
            null
        );
        base.Refresh();
    }

    /// <summary>What comes later isn't shown any more: the widget may have gone over to somebody else.</summary>
    public override void Release()
    {
        _requests++;
        base.Release();
    }
}

/// <summary>Brings it to a widget that a list lends.</summary>
public sealed class DynamicAvatarWithSource(IAvatarController decorated, ITextureProvider textureProvider)
    : AvatarWithSource(decorated, textureProvider),
        IDynamicAvatarController
{
    UIAvatar? _uiAvatar;

    public override UIAvatar? UIAvatar => _uiAvatar;

    public void AssignAvatarHolder(UIAvatar widget)
    {
        _uiAvatar = widget;
        UpdateAvatar();
    }

    public void UpdateAvatar() => Refresh();

    public void ReleaseAvatar()
    {
        _uiAvatar?.SetAvatar(null);
        _uiAvatar = null;
    }

    public void ChangeAvatar(IAvatarConfig config) => throw new NotSupportedException("Its source belongs to one player.");
}

/// <summary>Shows the character of those who have no picture, and of everybody when the player wants to see no pictures.</summary>
public sealed class AvatarOrPortrait : AvatarDecorator
{
    readonly Entity _services;
    readonly IAvatarConfig _config;

    public AvatarOrPortrait(IAvatarController decorated, IContext context, IAvatarConfig config)
        : base(decorated)
    {
        (_services, _config) = (new Entity(context), config);
        _services.Variables.AvatarOptionsChanged += OnAvatarOptionsChanged;
    }

    public override void Refresh()
    {
        // Until the picture comes, and for good if it never does.
        if (_config.IconId.Length > 0)
            UIAvatar?.SetAvatar(_services.PlayerAvatarsManager.LoadPortrait(_config.GetPortraitName(_services.CharacterSet)));
        if (!_services.Variables.DoHideAvatars && !string.IsNullOrEmpty(_config.Url))
            base.Refresh();
        else
            DecoratedObject.Release();
    }

    public override void Release()
    {
        _services.Variables.AvatarOptionsChanged -= OnAvatarOptionsChanged;
        base.Release();
    }

    void OnAvatarOptionsChanged(object? sender, bool isHide) => Refresh();
}

/// <summary>Sets the picture into the player's colour.</summary>
public sealed class ColorizedBorderAvatar(IAvatarController decorated, PlayerColor? color) : AvatarDecorator(decorated)
{
    public override void Refresh()
    {
        base.Refresh();
        UIAvatar?.SetBorderColor(color);
    }
}

/// <summary>Marks who is ready, also for whoever comes later.</summary>
public sealed class ReadyStateDecorator : AvatarDecorator
{
    readonly IAvatarConfig _config;

    public ReadyStateDecorator(IAvatarController decorated, IAvatarConfig config)
        : base(decorated)
    {
        _config = config;
        config.ReadyStateChanged += OnReadyStateChanged;
    }

    public override void Refresh()
    {
        base.Refresh();
        OnReadyStateChanged();
    }

    public override void Release()
    {
        _config.ReadyStateChanged -= OnReadyStateChanged;
        base.Release();
    }

    void OnReadyStateChanged()
    {
        if (_config.Color != null)
            UIAvatar?.SetReady(_config.IsReady);
    }
}

/// <summary>Lets the player choose it.</summary>
public sealed class SelectableAvatarDecorator : AvatarDecorator
{
    /// <summary>Stands for the picture of the player's account, where others have the id of a pawn.</summary>
    public const string ServiceAvatar = "ServiceAvatar";

    readonly Entity _services;
    readonly IAvatarConfig _config;

    public SelectableAvatarDecorator(IAvatarController decorated, IContext context, IAvatarConfig config)
        : base(decorated)
    {
        (_services, _config) = (new Entity(context), config);
        config.IsSelected += OnSelected;
    }

    public override void Refresh()
    {
        base.Refresh();
        if (UIAvatar is not { } widget)
            return;
        widget.IsLocked = !_config.SelectButtonActive;
        OnSelected(this, _config.SelectedState);
        // A list may have lent it to another one before.
        widget.SelectButton.Clear();
        widget.SelectButton.BindSource(
            _services.LobbyUIManager.UIBinder,
            EventSource.SelectAvatarButton,
            _config.Id == _services.UserInfo.MasterId ? ServiceAvatar : _config.IconId
        );
    }

    public override void Release()
    {
        _config.IsSelected -= OnSelected;
        base.Release();
    }

    void OnSelected(object? sender, bool isSelected) => UIAvatar?.SetBorderColor(isSelected ? PlayerColor.Blue : PlayerColor.Undefined);
}

/// <summary>Follows the player's choice of a picture.</summary>
public sealed class DisplayOptionsTrigger : AvatarDecorator
{
    readonly IDisplayOptionsProvider _displayOptions;

    public DisplayOptionsTrigger(IAvatarController decorated, IDisplayOptionsProvider displayOptions)
        : base(decorated)
    {
        _displayOptions = displayOptions;
        displayOptions.OptionChanged += Refresh;
    }

    public override void Release()
    {
        _displayOptions.OptionChanged -= Refresh;
        base.Release();
    }
}

/// <summary>Follows what the player tells of himself.</summary>
public sealed class UserInfoTrigger : AvatarDecorator
{
    readonly IUserInfo _userInfo;

    public UserInfoTrigger(IAvatarController decorated, IUserInfo userInfo)
        : base(decorated)
    {
        _userInfo = userInfo;
        userInfo.Changed += OnUserInfoChanged;
    }

    public override void Release()
    {
        _userInfo.Changed -= OnUserInfoChanged;
        base.Release();
    }

    void OnUserInfoChanged(object? sender, EventArgs e)
    {
        UIAvatar?.World.Log.Info($"UserInfoTrigger.OnUserInfoChanged(). Decorated:{DecoratedObject}");
        Refresh();
    }
}
