namespace Mercavia;

/// <summary>Reads what the backend has written about a player.</summary>
public sealed class RequestUserDataCommand(IContext context) : RequestDataCommand<RequestUserDataCommand>(context)
{
    string? _userId;

    protected override string Subject => $"user[{_userId}].data";

    /// <summary>Another player than the signed-in one.</summary>
    public RequestUserDataCommand ForUser(string userId)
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
