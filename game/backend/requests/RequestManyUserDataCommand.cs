/*
 * Plugs a player's read-only data into the shared command. ForUser has to come before execution,
 * because the id is read when the request is made.
 */
namespace Mercavia;

/// <summary>Reads what the backend has written about a player.</summary>
public sealed class RequestManyUserDataCommand(IContext context) : RequestManyDataCommand<RequestManyUserDataCommand>(context)
{
    string? _userId;

    /// <summary>
    /// Without an id the log names the signed-in player, while Request passes the null on to
    /// GameService.
    /// </summary>
    protected override string Subject => $"user[{_userId ?? UserInfo.MasterId}].data";

    protected override void OnNothingAsked() => Log.Warning($"#requests.{Subject} can't request user data: no keys provided");

    /// <summary>Another player than the signed-in one.</summary>
    public RequestManyUserDataCommand ForUser(string userId)
    {
        _userId = userId;
        return this;
    }

    protected override void Request(
        IReadOnlyCollection<string> keys,
        Action<IReadOnlyDictionary<string, string>> onSuccess,
        Action<string> onError
    ) => GameService.RequestUserData(_userId, DataAccessLevel.Readonly, keys, (_, data) => onSuccess(data), onError);
}
