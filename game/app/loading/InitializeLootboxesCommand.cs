using Mercavia.Services;

namespace Mercavia;

/// <summary>Asks the backend what lootboxes hold. Without an answer they keep what the game knows itself.</summary>
/// <param name="take">Gets the settings by lootbox.</param>
sealed class InitializeLootboxesCommand(IContext context, Action<IReadOnlyDictionary<string, LootboxSettings>> take) : Command(context)
{
    protected override void OnExecute(object?[] args) =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetParsedLootboxContent.MakeSeveralAttempts()
                .OnSuccess(settings =>
                {
                    take(settings);
                    Complete();
                })
                .OnFailure(Complete)
        );
}
