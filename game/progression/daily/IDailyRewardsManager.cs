using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>What the day's tasks bring, what of it waits for the player, and what the next days will bring.</summary>
public interface IDailyRewardsManager
{
    /// <summary>Something was earned, taken, or is another day's.</summary>
    event Action? ReceivedRewardsStateUpdated;

    /// <summary>Today's prizes are known.</summary>
    bool IsInitialized { get; }

    DailyRewardsSettings? RewardsSettings { get; }

    /// <summary>From today on, as many days as the backend lets players see.</summary>
    IReadOnlyList<DailyLimitedDateRewardData> RewardsSchedule { get; }

    /// <summary>Today's.</summary>
    IReadOnlyDictionary<DailyRewardType, DailyPrize> RewardsContent { get; }

    /// <param name="length">Days that <see cref="RewardsSchedule"/> has at most; 0 for all.</param>
    void SetDailyPassLength(int length);

    /// <summary>Asks the server for everything.</summary>
    /// <param name="onFailure">It doesn't tell what the next days will bring.</param>
    void Initialize(Action? onFailure = null);

    /// <summary>Asks the server what the player has taken.</summary>
    void RequestReceivedRewardsState();

    PrizeStage GetStage(DailyRewardType type);

    /// <summary>How many prizes of a kind can be taken.</summary>
    int CountAvailable(DailyRewardType type);

    bool IsRewardAvailable();

    /// <summary>Whether the player has the prize of a single task.</summary>
    bool IsTaskRewardCollected(string taskId);

    /// <summary>The window that shows what a prize holds.</summary>
    IWindowRequest<LogicAtomWindowLobby> GetPreview(DailyPrize prize, Phrase title);
}
