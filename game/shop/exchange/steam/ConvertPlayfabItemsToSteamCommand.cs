/*
 * Sends amounts by item to the backend function that converts them, then tells the callbacks how
 * it went. Add the callbacks before running the command, since they are looked up when the answer
 * comes.
 */
namespace Mercavia;

/// <summary>Has the backend put things into the player's Steam account.</summary>
public sealed class ConvertPlayfabItemsToSteamCommand(IContext context, IReadOnlyDictionary<string, int> playfabItems)
    : SteamConversion(context)
{
    Action? _onSuccess;

    public ConvertPlayfabItemsToSteamCommand OnSuccess(Action callback)
    {
        // Callbacks add up and run in the order they were added.
        _onSuccess += callback;
        return this;
    }

    public ConvertPlayfabItemsToSteamCommand OnFailure(Action callback)
    {
        Failed += callback;
        return this;
    }

    protected override void OnExecute(object?[] args)
    {
        Log.Info($"#lootboxes.steam convert playfab items to steam started ({playfabItems.Count})");
        GameService.ExecuteCloudScript(
            CloudScripts
                .ConvertPlayfabItemsToSteam.WithPayload(new(playfabItems.ToDictionary()))
                .OnSuccess(result =>
                {
                    // Things missing or not consumed are reported, but the conversion still counts
                    // as a success.
                    Complain("missing", result.Missing);
                    Complain("not consumed", result.NotConsumed);
                    Log.Info("#lootboxes.steam convert playfab items to steam success");
                    _onSuccess?.Invoke();
                    Complete();
                })
                .OnFailure(error => Recover("#lootboxes.steam convert playfab items to steam failed: " + error))
        );
    }
}
