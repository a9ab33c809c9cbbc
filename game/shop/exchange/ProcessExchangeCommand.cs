using Mercavia.Services;

namespace Mercavia;

/// <summary>The functions that take things for something else, by where the things lie.</summary>
public sealed record ExchangeFunctions(CloudScript<ExchangedItem[], Nothing> Own, CloudScript<SteamItems, Nothing> Steam);

/// <summary>Gives things that the player owns for something else. All of them must lie in one place.</summary>
/// <param name="selection">How many of each stack.</param>
/// <param name="callback">Hears whether it was done.</param>
public sealed class ProcessExchangeCommand(
    IContext context,
    IReadOnlyList<(IItemsStack Stack, int Count)> selection,
    ExchangeFunctions functions,
    Action<bool>? callback
) : Command(context)
{
    protected override void OnExecute(object?[] args)
    {
        switch (selection.Select(part => part.Stack.Platform).Distinct().ToArray())
        {
            case [InventoryPlatform.PlayfabItems]:
                Send(functions.Own.WithPayload([.. selection.Select(part => new ExchangedItem(part.Stack.Id, part.Count))]));
                break;
            case [InventoryPlatform.SteamItems]:
                Send(functions.Steam.WithPayload(new([.. selection.SelectMany(part => part.Stack.InstanceIds.Take(part.Count))])));
                break;
            case [var other]:
                OnExchangeFailed($"Can't consume an item of the platform: {other}");
                break;
            default:
                OnExchangeFailed("Tried to exchange items of different platforms!");
                break;
        }
    }

    void Send(CloudScript exchange) =>
        GameService.ExecuteCloudScript(exchange.OnSuccess(() => End(isDone: true)).OnFailure(OnExchangeFailed));

    void OnExchangeFailed(string error)
    {
        Log.Error(error);
        End(isDone: false);
    }

    void End(bool isDone)
    {
        callback?.Invoke(isDone);
        Complete();
    }
}
