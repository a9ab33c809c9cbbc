/*
 * Sends a kind of chest with its Steam instance ids to a cloud script and passes on the id that
 * comes back. A usable answer runs the success callbacks and then Complete. An error, or an answer
 * without an id, goes through Fail to the base class's Recover, which settles remembered items and
 * refreshes the inventory before it runs the failure callbacks and Complete.
 */
namespace Mercavia;

/// <summary>Has the backend take chests from the player's Steam account, so that they can be opened.</summary>
public sealed class ConvertSteamLootboxesToPlayfabCommand(IContext context, string itemID, string[] steamInstances)
    : SteamConversion(context)
{
    Action<string>? _onSuccess;

    /// <param name="callback">Gets the backend's id for them.</param>
    public ConvertSteamLootboxesToPlayfabCommand OnSuccess(Action<string> callback)
    {
        _onSuccess += callback;
        return this;
    }

    public ConvertSteamLootboxesToPlayfabCommand OnFailure(Action callback)
    {
        Failed += callback;
        return this;
    }

    protected override void OnExecute(object?[] args)
    {
        Log.Info($"#lootboxes.steam convert lootboxes started: {itemID} ({steamInstances.Length})");
        GameService.ExecuteCloudScript(
            CloudScripts
                .ConvertSteamLootboxesToPlayfab.WithPayload(new(itemID, steamInstances))
                .OnSuccess(result =>
                {
                    // Missing or unconsumed instances are only logged; they don't stop the
                    // conversion as long as an id came.
                    Complain("missing", result.Missing);
                    Complain("not consumed", result.NotConsumed);
                    // The script can succeed and still bring no id, and then there is nothing to
                    // hand on.
                    if (result.Lootbox.Length == 0)
                    {
                        Fail("no playfab lootbox instance in response");
                        return;
                    }
                    Log.Info($"#lootboxes.steam convert lootboxes success: {itemID} ({steamInstances.Length})");
                    _onSuccess?.Invoke(result.Lootbox);
                    Complete();
                })
                .OnFailure(Fail)
        );
    }

    void Fail(string error) => Recover($"#lootboxes.steam convert lootboxes failed: {itemID} ({steamInstances.Length}): {error}");
}
