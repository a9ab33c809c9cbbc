using System.Globalization;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Knows what coming back brings today. The backend decides it, and gives it.</summary>
public interface IDailyBonusManager
{
    /// <summary>The backend has answered, or couldn't be reached.</summary>
    event EventHandler? Initialized;

    /// <summary>The day that is due, from 1.</summary>
    int Day { get; }

    /// <summary>What waits to be taken, or null.</summary>
    DailyReward? Rewards { get; }

    /// <summary>Asks what is due. Without an answer the menu asks again when it opens next.</summary>
    void Initialize();

    /// <summary>Takes what is due. It is offered once, whatever comes of it.</summary>
    /// <param name="then">Hears whether the backend has given it.</param>
    void ReceiveRewards(int multiplier, Action<bool>? then = null);

    /// <summary>Forgets what waits.</summary>
    void Reset();
}

/// <inheritdoc cref="IDailyBonusManager"/>
public sealed class DailyBonusManager(IContext context) : Entity(context), IDailyBonusManager
{
    public event EventHandler? Initialized;

    public int Day { get; private set; }

    public DailyReward? Rewards { get; private set; }

    public void Initialize()
    {
        // It may have been another player's.
        Reset();
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetDailyReward.MakeSeveralAttempts()
                .OnSuccess(rewards =>
                {
                    Log.Info("Daily rewards initialised");
                    Rewards = rewards.Progression.Count > 0 ? rewards : null;
                    Day = int.Parse(rewards.DaysCount, CultureInfo.InvariantCulture);
                })
                .OnFailure(error => Log.Error("Daily rewards failed to initialise. Result: " + error))
                .OnAnyResult(() => Initialized?.Invoke(this, EventArgs.Empty))
        );
    }

    public void ReceiveRewards(int multiplier, Action<bool>? then)
    {
        Reset();
        GameService.ExecuteCloudScript(
            CloudScripts
                .ReceiveDailyRewards.WithPayload(new(multiplier))
                .MakeSeveralAttempts()
                .OnSuccess(() =>
                {
                    Log.Info($"Daily bonus rewards received with multiplier {multiplier}");
                    // What flies to the purse lets it wait for the new sums.
                    then?.Invoke(true);
                    CurrencyDataProvider.RequestUpdatedData();
                })
                .OnFailure(error =>
                {
                    Log.Error("Failed to receive daily login rewards:\n" + error);
                    LobbyUIManager.SomethingWentWrong();
                    then?.Invoke(false);
                })
        );
    }

    public void Reset() => Rewards = null;
}
