/*
 * Reads three histories from the player's data in one request and keeps each as a list, newest
 * first. Each key has its own handler, and a handler that finds nothing usable leaves the list
 * from before.
 */
using Mercavia.Services;

namespace Mercavia;

/// <inheritdoc cref="IBalanceHistoryProvider"/>
public sealed class BalanceHistoryProvider(IContext context) : Entity(context), IBalanceHistoryProvider
{
    public IReadOnlyList<BalanceChange> ChipsHistory { get; private set; } = [];

    public IReadOnlyList<BalanceChange> GoldHistory { get; private set; } = [];

    public IReadOnlyList<(ItemChange Change, IItemDefinition Item)> ItemsHistory { get; private set; } = [];

    public void RequestData(Action callback, Action? onFailure = null) =>
        new RequestManyUserDataCommand(Context)
            .OnKey<BalanceChange[]>("ChipsHistory[0]", changes =>
            {
                // A missing key only gives a warning and isn't a failure of the request, so the
                // other histories can still be filled.
                if (changes == null)
                    Log.Warning("#balance chips history is not defined");
                else
                    ChipsHistory = [.. changes.OrderByDescending(change => change.Date)];
            })
            .OnKey<Dictionary<string, List<BalanceChange>>>("GoldHistory[1]", platforms =>
            {
                // Gold is kept separately for each platform, under the social type in lower case.
                // If the player's platform has no entry, GoldHistory stays as it was, without a
                // warning.
                if (platforms == null)
                    Log.Warning("#balance gold history is not defined");
                else if (platforms.TryGetValue($"{GameService.GetSocialType()}".ToLowerInvariant(), out var changes))
                    GoldHistory = [.. changes.OrderByDescending(change => change.Date)];
            })
            .OnKey<ItemChange[]>("ItemsHistory[0]", changes =>
            {
                // Definitions are looked up once, here, and stored beside the changes: of five
                // changes with two unknown items, three remain.
                if (changes == null)
                    Log.Warning("#balance items history is not defined");
                else
                    ItemsHistory =
                    [
                        .. from change in changes
                        let item = Belongings.GetDefinition(change.ItemId)
                        where item != null
                        orderby change.Date descending
                        select (change, item),
                    ];
            })
            .OnSuccess(_ => callback())
            .OnFailure(() => onFailure?.Invoke())
            .Execute();
}
