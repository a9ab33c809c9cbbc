using Mercavia.Services;

namespace Mercavia;

/// <summary>Knows what coming back brings today. The backend decides it, and gives it.</summary>
public sealed class DailyBonusManager(IContext context) : Entity(context)
{
    /// <summary>What waits to be taken, or null.</summary>
    public DailyReward? Rewards { get; private set; }

    /// <summary>Asks what is due.</summary>
    /// <param name="then">Runs without an answer, too: the menu asks again when it opens next.</param>
    public void Initialize(Action then) =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetDailyReward.MakeSeveralAttempts()
                .OnSuccess(rewards => Rewards = rewards.Progression.Count > 0 ? rewards : null)
                .OnFailure(Log.Error)
                .OnAnyResult(then)
        );

    /// <summary>Takes what is due. It is offered once, whatever comes of it.</summary>
    /// <param name="then">Hears whether the backend has given it.</param>
    public void ReceiveRewards(Action<bool> then)
    {
        Rewards = null;
        GameService.ExecuteCloudScript(
            CloudScripts
                .ReceiveDailyRewards.MakeSeveralAttempts()
                .OnSuccess(() =>
                {
                    // What flies to the purse lets it wait for the new sums.
                    then(true);
                    CurrencyDataProvider.RequestUpdatedData();
                })
                .OnFailure(error =>
                {
                    Log.Error(error);
                    LobbyUIManager.SomethingWentWrong();
                    then(false);
                })
        );
    }
}
