/*
 * Plugs title data into the shared command: keys and callbacks go to GameService unchanged, while
 * the base does the collecting, logging and completing.
 */
namespace Mercavia;

/// <summary>Reads settings that the backend keeps for all players.</summary>
public sealed class RequestManyTitleDataCommand(IContext context) : RequestManyDataCommand<RequestManyTitleDataCommand>(context)
{
    protected override string Subject => "title.data";

    protected override void Request(
        IReadOnlyCollection<string> keys,
        Action<IReadOnlyDictionary<string, string>> onSuccess,
        Action<string> onError
    ) => GameService.RequestTitleData(keys, onSuccess, onError);
}
