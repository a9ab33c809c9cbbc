using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Follows the month's gold pass, and takes its prizes. The backend counts the gold that the player spends, and gives.</summary>
public interface IGoldPassManager
{
    /// <summary>There is another pass, or the player has come further.</summary>
    event Action? Changed;

    /// <summary>Null until the backend has told of it.</summary>
    GoldPassContent? Content { get; }

    /// <summary>Null until the backend has told of it.</summary>
    GoldPassProgress? PlayerProgress { get; }

    /// <param name="onFailure">The backend doesn't tell.</param>
    void RequestCurrentPass(Action? onFailure = null);

    /// <inheritdoc cref="RequestCurrentPass"/>
    void RequestPlayerProgress(Action? onFailure = null);

    /// <summary>Takes a rank's prize, and shows it.</summary>
    /// <param name="then">Runs when the backend has answered.</param>
    void Claim(GoldPassRank rank, Action? then = null);
}

/// <inheritdoc cref="IGoldPassManager"/>
public sealed class GoldPassManager : Entity, IGoldPassManager
{
    /// <summary>Only the answer to the last question counts: those before may know less.</summary>
    int _questions,
        _gold;

    public GoldPassManager(IContext context)
        : base(context)
    {
        GameService.ExecuteAfterEachLogin(Restart);
        GameDays.Began += period =>
        {
            if (period == Period.Month)
                Restart();
        };
        UserResources!.UserResourcesChanged += (_, _) =>
        {
            int gold = UserResources.GetSubtractableResource(VirtualCurrency.Gold.ID).Value;
            bool isSpent = gold < _gold;
            _gold = gold;
            if (isSpent)
                RequestPlayerProgress();
        };
    }

    public event Action? Changed;

    public GoldPassContent? Content { get; private set; }

    public GoldPassProgress? PlayerProgress { get; private set; }

    public void RequestCurrentPass(Action? onFailure = null) =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetCurrentGoldPassContent.MakeSeveralAttempts()
                .OnSuccess(content => Take(content, PlayerProgress))
                .OnFailure(error =>
                {
                    Log.Error("Failed to get current gold pass content: " + error);
                    onFailure?.Invoke();
                })
        );

    public void RequestPlayerProgress(Action? onFailure = null)
    {
        int question = ++_questions;
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetPlayerCurrentGoldPassProgress.MakeSeveralAttempts()
                .OnSuccess(progress =>
                {
                    if (question == _questions)
                        Take(Content, progress);
                })
                .OnFailure(error =>
                {
                    Log.Error("Failed to get player gold pass progress: " + error);
                    onFailure?.Invoke();
                })
        );
    }

    public void Claim(GoldPassRank rank, Action? then) =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .GrantGoldPassReward.WithPayload($"{rank}")
                .MakeSeveralAttempts()
                .OnSuccess(prizes =>
                {
                    RequestPlayerProgress();
                    then?.Invoke();
                    RewardsDisplayer.HandOver(prizes);
                })
                .OnFailure(error =>
                {
                    Log.Error("Failed to grant gold pass reward:\n" + error);
                    // It may have been taken elsewhere, or belong to a month that is over.
                    RequestPlayerProgress();
                    then?.Invoke();
                    LobbyUIManager.SomethingWentWrong();
                })
        );

    void Restart()
    {
        Take(null, null);
        RequestPlayerProgress();
        RequestCurrentPass();
    }

    void Take(GoldPassContent? content, GoldPassProgress? progress)
    {
        (Content, PlayerProgress) = (content, progress);
        foreach (var rank in Enum.GetValues<GoldPassRank>())
            WaitingThings.Set(
                LogicAtomWindowLobby.WndGoldStore,
                rank,
                content != null && progress?.GetStage(content, rank) == PrizeStage.Ready ? 1 : 0
            );
        Changed.Raise(World);
    }
}
