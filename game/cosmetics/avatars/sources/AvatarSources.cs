namespace Mercavia;

/// <summary>The signed-in player's picture: that of his platform, or the one that he chose in the game.</summary>
public sealed class MyAvatarSource(IContext context, IDisplayOptionsProvider optionsProvider, INativeAvatarSource nativeProvider)
    : Entity(context),
        IAvatarSource
{
    public void Request(Action<string?> callback) =>
        optionsProvider.Request(option =>
        {
            if (option == AvatarDisplayOption.Undefined)
                nativeProvider.Setup(profile =>
                {
                    this.TakeProfile(profile);
                    callback(UserInfo.AvatarName ?? profile.Avatar);
                });
            else if (option == nativeProvider.Option)
                nativeProvider.Request(callback);
            else
                callback(UserInfo.AvatarName);
        });
}

/// <summary>Another player's picture, as his seat or profile tells it.</summary>
public sealed class OtherAvatarSource(IAvatarConfig config) : IAvatarSource
{
    public void Request(Action<string?> callback) => callback(config.Url);
}

/// <summary>
/// The platform's account. It has neither name nor picture to give, so the player has the name that goes with his number and the face of
/// the pawn that he shows, until he chooses others.
/// </summary>
public sealed class GoogleAvatarSource(IContext context) : Entity(context), INativeAvatarSource
{
    public AvatarDisplayOption Option => AvatarDisplayOption.Google;

    string Face => CharactersViewProvider.GetCharacterDefinition(CharacterIconIdProvider.GetCurrentIconId()).PortraitUrl;

    public void Request(Action<string?> callback) => callback(Face);

    public void Setup(Action<INativeProfile> callback) =>
        callback(new NativeProfile(new PrecreatedPlayerInfoProvider(UserInfo.MasterId, CharacterSet).GetPlayerName(), Face));
}

/// <summary>Draws a name and a character for players without any account elsewhere.</summary>
public sealed class StandardAvatarSource(IContext context) : Entity(context), INativeAvatarSource
{
    const int Names = 37;

    string? _name,
        _avatar;

    public AvatarDisplayOption Option => AvatarDisplayOption.Standard;

    public void Request(Action<string?> callback) => callback(GetRandomPortraitUrl());

    public void Setup(Action<INativeProfile> callback)
    {
        _avatar ??= GetRandomPortraitUrl();
        _name ??= Localization.GetTranslation($"precreated_name_{World.Random.Next(Names) + 1:00}");
        Log.Info("SETUP AVATAR");
        Log.Info("AVATAR " + _avatar);
        Log.Info("NAME " + _name);
        callback(new NativeProfile(_name, _avatar));
    }

    /// <summary>Null while the player may use no character.</summary>
    string? GetRandomPortraitUrl()
    {
        CharacterDefinition[] characters =
        [
            .. CharactersDataProvider.Definitions.Where(character => CharactersDataProvider.IsActivated(character.ItemId)),
        ];
        Log.Info($"GetRandomPortraitUrl list length is {characters.Length}");
        return characters.Length > 0 ? characters[World.Random.Next(characters.Length)].PortraitUrl : null;
    }
}
