using System.Globalization;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Opens chests that lie in the player's Steam account: the backend takes and opens them, and what Steam knows by a number goes back there.
/// </summary>
/// <param name="gold">What he agreed to pay for the keys that he lacks.</param>
public sealed class OpenSteamLootboxesCommand(IContext context, IItemsStack stack, int count, int gold) : SteamConversion(context)
{
    Action<List<LootboxPrize>>? _onFinish;

    /// <summary>Hears what was in them. When they can't be opened the player is told.</summary>
    public OpenSteamLootboxesCommand OnFinish(Action<List<LootboxPrize>> callback)
    {
        _onFinish += callback;
        return this;
    }

    protected override void OnExecute(object?[] args)
    {
        Log.Info($"#lootboxes.steam open lootboxes started: {stack.Id} ({count} of {stack.Count})");
        string[] instances = [.. stack.InstanceIds.Where(id => id.Length > 0).Take(count)];
        if (instances.Length == 0)
        {
            Log.Error($"#lootboxes.steam stack '{stack.Id}' contains no instances");
            GiveUp();
            return;
        }
        new ConvertSteamLootboxesToPlayfabCommand(Context, stack.Id, instances).OnSuccess(_ => Open()).OnFailure(GiveUp).Execute();
    }

    void Open() =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .OpenLootboxes.WithPayload(new(stack.Id, count, gold))
                .OnSuccess(prizes =>
                {
                    var items = prizes
                        .Where(prize => prize.Stardust == 0 && int.TryParse(prize.Type, CultureInfo.InvariantCulture, out _))
                        .GroupBy(prize => prize.Type)
                        .ToDictionary(prize => prize.Key, prize => prize.Sum(each => each.Value));
                    if (items.Count == 0)
                        Finish(prizes);
                    else
                        new ConvertPlayfabItemsToSteamCommand(Context, items)
                            .OnFailure(() => LobbyUIManager.SomethingWentWrong())
                            .OnDone(() =>
                                GrantRemembered(() => new UpdateInventoryCommand(Context).OnFinish(() => Finish(prizes)).Execute())
                            )
                            .Execute();
                })
                .OnFailure(error =>
                {
                    Log.Error($"#lootboxes.steam {count} of {stack.Id} can't be opened: {error}");
                    GiveUp();
                })
        );

    void Finish(List<LootboxPrize> prizes)
    {
        _onFinish?.Invoke(prizes);
        Complete();
    }

    void GiveUp()
    {
        LobbyUIManager.SomethingWentWrong();
        Complete();
    }
}
