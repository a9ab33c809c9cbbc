using Mercavia.Services;

namespace Mercavia;

/// <summary>The quest of one league, and how far the player is with it.</summary>
public sealed class LeagueTaskData(string leagueID, LocaleKey description, UserLeagueTaskState state)
    : TaskData(state.Quest.Keys.First(), description, state.Quest.Values.First())
{
    public string LeagueID => leagueID;

    public UserLeagueTaskReward Reward => state.Reward;

    /// <summary>Names the day to which it belongs.</summary>
    public string IterationID => state.IterationId;

    /// <inheritdoc cref="UserLeagueTaskState"/>
    public DateTime? CompletionDate => state.CompletionDate;
}
