namespace Mercavia;

/// <summary>Base of what moves things between the backend and a Steam account. When that fails, what is on its way is settled first.</summary>
public abstract class SteamConversion(IContext context) : Command(context)
{
    protected Action? Failed { get; set; }

    protected void Recover(string error)
    {
        Log.Error(error);
        GameService.ExecuteCloudScript(
            CloudScripts.ConsumeRememberedSteamItems.MakeSeveralAttempts().OnAnyResult(() => GrantRemembered(Refresh))
        );

        void Refresh() =>
            new UpdateInventoryCommand(Context)
                .OnFinish(() =>
                {
                    Failed?.Invoke();
                    Complete();
                })
                .Execute();
    }

    protected void GrantRemembered(Action then) =>
        GameService.ExecuteCloudScript(CloudScripts.GrantAllRemembered.MakeSeveralAttempts().OnAnyResult(then));

    protected void Complain(string what, string[] instances)
    {
        if (instances.Length > 0)
            Log.Error($"#lootboxes.steam has {what} instances after convert ({instances.Length}): {string.Join(", ", instances)}");
    }
}
