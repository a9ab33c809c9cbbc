/*
 * Registers the avatar services and builds, for a behaviour and a configuration, the controller
 * that fills one widget. A chain starts with a plain Avatars.Avatar that only knows its widget;
 * wrappers then add a source, a fallback portrait, a border, a ready mark or a button. Refresh and
 * Release run from the outermost wrapper inwards. Create itself shows nothing: ShowAvatar hands
 * the controller to the widget and starts it.
 */
namespace Mercavia;

/// <summary>How an avatar behaves on the kind of screen where it stands.</summary>
public enum AvatarBehaviours
{
    /// <summary>
    /// Built exactly like Gameplay.
    /// </summary>
    AvatarOrPortrait = 0,
    OtherPlayer = 1,
    TopPanel = 2,
    Gameplay = 3,
    SelectOtherPlayer = 4,
    /// <summary>
    /// For rows of a list: the widget is assigned later and can be taken back.
    /// </summary>
    DynamicAvatar = 5,
    SelectableAvatar = 6,
    LobbyAvatar = 7,
    Portrait = 8,
    OnlyAvatar = 9,
    NativeClicableAvatar = 10,
    SteamFriend = 11,
    SteamFriendDynamic = 12,
}

/// <summary>Makes the controller of every avatar on a screen.</summary>
public interface IAvatarProviderFactory
{
    /// <summary>Null, with a line in the log, for a behaviour that nobody knows.</summary>
    IAvatarController? Create(AvatarBehaviours behaviour, IAvatarConfig config);
}

/// <summary>Puts each together out of a plain widget and what is wrapped round it.</summary>
public sealed class AvatarProviderFactory(IContext context) : Entity(context), IAvatarProviderFactory
{
    /// <summary>Registers it, with everything that brings pictures.</summary>
    public static void AddTo(IContext context)
    {
        context.AddSingle<ITextureCache>(() => new TextureCache(context.World));
        context.AddSingle<INativeAvatarSource>(() => AvatarSourceCreator.Create(context));
        context.AddSingle<IDisplayOptionsProvider>(() => new AvatarDisplayOptionsProvider(context));
        context.AddSingle<IPlayerAvatarManager>(() => new PlayerAvatarManager(context));
        // The name is part of the key, and Entity.AvatarProviderFactory asks with the same one.
        context.AddSingle<IAvatarProviderFactory>(() => new AvatarProviderFactory(context), "AvatarProviderFactory");
    }

    /// <summary>
    /// Several of these controllers subscribe to events in their constructors, so one that is made
    /// must also be released, even if it was never refreshed.
    /// </summary>
    public IAvatarController? Create(AvatarBehaviours behaviour, IAvatarConfig config)
    {
        switch (behaviour)
        {
            case AvatarBehaviours.AvatarOrPortrait:
            case AvatarBehaviours.Gameplay:
                return CreatePortrait(config);
            case AvatarBehaviours.OtherPlayer:
                return new AvatarOrDefault(Context, config);
            case AvatarBehaviours.TopPanel:
            case AvatarBehaviours.OnlyAvatar:
                return CreateMyAvatar(config);
            case AvatarBehaviours.SelectOtherPlayer:
                // The border is coloured on Refresh; a null colour leaves it alone and logs an
                // error.
                return new ColorizedBorderAvatar(CreatePortrait(config), config.Color);
            case AvatarBehaviours.DynamicAvatar:
                return new DynamicAvatar(Context, config);
            case AvatarBehaviours.SelectableAvatar:
                return new SelectableAvatarDecorator(new Portrait(Context, config), Context, config);
            case AvatarBehaviours.LobbyAvatar:
                // The tick appears only if the configuration has a colour.
                return new ReadyStateDecorator(CreatePortrait(config), config);
            case AvatarBehaviours.Portrait:
                return new Portrait(Context, config);
            case AvatarBehaviours.NativeClicableAvatar:
                // Takes the platform's picture directly, whatever the player has set as his
                // display option.
                return new SelectableAvatarDecorator(WithSource(config, NativeAvatarProvider), Context, config);
            case AvatarBehaviours.SteamFriend:
                return new AvatarWithSource(new Avatars.Avatar(config), new SteamTextureProvider());
            case AvatarBehaviours.SteamFriendDynamic:
                // Can't change to another player: ChangeAvatar throws.
                return new DynamicAvatarWithSource(new Avatars.Avatar(config), new SteamTextureProvider());
            default:
                Log.Error($"unable to create avatar by behaviour: {behaviour}");
                return null;
        }
    }

    /// <summary>
    /// The wrapper numbers its requests, so a picture that arrives after a newer request or a
    /// release is dropped.
    /// </summary>
    AvatarWithSource WithSource(IAvatarConfig config, IAvatarSource source) =>
        new(new Avatars.Avatar(config), new TextureFromSource(source, PlayerAvatarsManager));

    /// <summary>
    /// The trigger is outermost, so a change in the user's data requests the picture again until
    /// release.
    /// </summary>
    UserInfoTrigger CreateMyAvatar(IAvatarConfig config) => new(WithSource(config, CreateMyUrlProvider()), UserInfo);

    /// <summary>
    /// The player's own id gets his own source, any other id the one made from the configuration.
    /// Either is asked only if the configuration's Url isn't empty and pictures aren't hidden;
    /// otherwise the character stays.
    /// </summary>
    AvatarOrPortrait CreatePortrait(IAvatarConfig config) =>
        new(WithSource(config, config.Id == UserInfo.MasterId ? CreateMyUrlProvider() : new OtherAvatarSource(config)), Context, config);

    MyAvatarSource CreateMyUrlProvider() => new(Context, AvatarDisplayOptionsProvider, NativeAvatarProvider);
}
