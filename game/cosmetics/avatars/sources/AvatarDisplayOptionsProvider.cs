namespace Mercavia;

/// <summary>Which picture the player shows. Stored by name.</summary>
public enum AvatarDisplayOption
{
    /// <summary>He has never chosen.</summary>
    Undefined = 0,
    Steam = 1,
    Google = 2,
    NintendoSwitch = 3,
    PlayStation = 4,
    Xbox = 5,

    /// <summary>One of the game's own. The others are those of a platform's account.</summary>
    Standard = 6,
}

/// <summary>Keeps the choice.</summary>
public interface IDisplayOptionsProvider
{
    event Action OptionChanged;

    void Set(AvatarDisplayOption option);

    void Request(Action<AvatarDisplayOption> callback);
}

/// <summary>In the player's data, so that he looks the same on every machine.</summary>
public sealed class AvatarDisplayOptionsProvider(IContext context) : Entity(context), IDisplayOptionsProvider
{
    /// <summary>Another account has another one.</summary>
    (string Player, AvatarDisplayOption Value)? _option;

    public event Action? OptionChanged;

    string UserDataKey => UserDataKeys.Config.MyAvatarDispayOptions;

    public void Set(AvatarDisplayOption option)
    {
        _option = (UserInfo.MasterId, option);
        GameService.UpdatePlayerData(new Dictionary<string, string?> { [UserDataKey] = option.ToString() });
        OptionChanged?.Invoke();
    }

    public void Request(Action<AvatarDisplayOption> callback)
    {
        string player = UserInfo.MasterId;
        if (_option is { } known && known.Player == player)
        {
            callback(known.Value);
            return;
        }
        GameService.RequestUserDataAlt(
            player,
            DataAccessLevel.Write,
            (_, data) =>
            {
                // A choice that was made meanwhile counts.
                if (_option?.Player != player)
                    _option = (
                        player,
                        Enum.TryParse(data.GetValueOrDefault(UserDataKey), out AvatarDisplayOption option) ? option : default
                    );
                callback(_option!.Value.Value);
            },
            UserDataKey
        );
    }
}
