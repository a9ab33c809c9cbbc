namespace Mercavia;

/// <summary>Reads settings that the backend keeps for all players.</summary>
public sealed class RequestTitleDataCommand(IContext context) : RequestDataCommand<RequestTitleDataCommand>(context)
{
    protected override string Subject => "title.data";

    protected override void Request(
        IReadOnlyCollection<string> keys,
        Action<IReadOnlyDictionary<string, string>> onSuccess,
        Action<string> onError
    ) => GameService.RequestTitleData(keys, onSuccess, onError);
}
