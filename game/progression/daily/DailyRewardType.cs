using Mercavia.Services;

namespace Mercavia;

/// <summary>What a prize of the day is given for.</summary>
public enum DailyRewardType
{
    /// <summary>Half of the tasks.</summary>
    ThreeTasksReward = 0,

    /// <summary>All of them.</summary>
    FiveTasksReward = 1,

    /// <summary>Half of them, too.</summary>
    BonusTasksReward = 2,

    /// <summary>Each single one.</summary>
    IndividualTasks = 3,
}

/// <summary>Prizes by the names that they have at the backend, which are those of their cards.</summary>
public static class DailyTaskUtils
{
    public const string DAILY_THREE_TASKS_REWARD_KEY = nameof(DailyRewardsPreset.DailyRewardThree),
        DAILY_FIVE_TASKS_REWARD_KEY = nameof(DailyRewardsPreset.DailyRewardFive),
        DAILY_BONUS_TASKS_REWARD_KEY = nameof(DailyRewardsPreset.DailyRewardBonus),
        DAILY_INDIVIDUAL_TASKS_REWARD_KEY = nameof(DailyRewardsPreset.DailyRewardPerTask);

    public static string GetKey(DailyRewardType type) =>
        type switch
        {
            DailyRewardType.ThreeTasksReward => DAILY_THREE_TASKS_REWARD_KEY,
            DailyRewardType.FiveTasksReward => DAILY_FIVE_TASKS_REWARD_KEY,
            DailyRewardType.BonusTasksReward => DAILY_BONUS_TASKS_REWARD_KEY,
            DailyRewardType.IndividualTasks => DAILY_INDIVIDUAL_TASKS_REWARD_KEY,
            _ => "",
        };

    /// <summary>What isn't a card is a task.</summary>
    public static DailyRewardType GetType(string key) =>
        key switch
        {
            DAILY_THREE_TASKS_REWARD_KEY => DailyRewardType.ThreeTasksReward,
            DAILY_FIVE_TASKS_REWARD_KEY => DailyRewardType.FiveTasksReward,
            DAILY_BONUS_TASKS_REWARD_KEY => DailyRewardType.BonusTasksReward,
            _ => DailyRewardType.IndividualTasks,
        };

    public static DailyPrize GetContentByType(DailyRewardsPreset preset, DailyRewardType type) => preset[GetKey(type)];
}
