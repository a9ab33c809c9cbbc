namespace Mercavia.Services;

/// <summary>
/// Each league has a quest of its own for each day. It's done in that league's matches that begin on that day, as the referee counts them. Who has
/// done one and not taken its prize finds it there on the next day, too.
/// </summary>
static class LeagueQuests
{
    const string Key = "LeagueQuests";

    [CloudFunction("getLeaguesQuests")]
    static LeagueTasksResponse Get(BackendCall call)
    {
        CountLastMatch(call);
        return new(Read(call));
    }

    /// <summary>What the player's client has counted isn't believed. But it says that a match may be over, whose own count is due then.</summary>
    [CloudFunction("updateLeaguesTasks")]
    static void Update(BackendCall call, Dictionary<string, int> _) => CountLastMatch(call);

    /// <summary>Gives the prize of a quest that is done, once.</summary>
    [CloudFunction("giveRewardForQuest")]
    static LeagueQuestGiveRewardResponse GiveReward(BackendCall call, LeagueQuestGiveRewardRequest request)
    {
        CountLastMatch(call);
        var taken = ReadTaken(call);
        int place = LeagueDefinition.All.Keys.ToList().IndexOf(request.LeagueId);
        if (place < 0)
            throw new FunctionException("There is no such league");
        int day = FindDay(call, place, taken);
        if (!IsWaiting(call, place, day, taken))
            return new(false, Read(call));
        taken[request.LeagueId] = day;
        call.Data.WriteState(call.PlayerId, Key, taken);
        var prizes = Leagues.Read(call, day)[request.LeagueId].QuestReward.Items;
        call.Grant(prizes.Select(prize => new Reward(prize.ItemID, prize.Amount)), "quest");
        return new(true, Read(call));
    }

    static Dictionary<string, UserLeagueTaskState> Read(BackendCall call)
    {
        var taken = ReadTaken(call);
        return LeagueDefinition
            .All.Keys.Select((league, place) => (league, Read(call, place, FindDay(call, place, taken), taken)))
            .ToDictionary();
    }

    static UserLeagueTaskState Read(BackendCall call, int place, int day, IReadOnlyDictionary<string, int> taken)
    {
        var (league, definition) = Leagues.Read(call, day).ElementAt(place);
        var (task, state) = ReadTask(call, place, day);
        return new(
            $"day {day}",
            new Dictionary<string, UserTaskState> { [task] = state },
            new(definition.QuestReward.RewardID, taken.GetValueOrDefault(league, int.MinValue) >= day, definition.QuestReward.Items),
            state.Has >= state.Needs ? call.Calendar.StartOf(Period.Day, day) : null
        );
    }

    /// <summary>The day whose quest a player has in a league: yesterday's as long as its prize waits for him.</summary>
    static int FindDay(BackendCall call, int place, IReadOnlyDictionary<string, int> taken) =>
        call.Today() is var today && IsWaiting(call, place, today - 1, taken) ? today - 1 : today;

    static bool IsWaiting(BackendCall call, int place, int day, IReadOnlyDictionary<string, int> taken) =>
        ReadTask(call, place, day).State is var state
        && state.Has >= state.Needs
        && taken.GetValueOrDefault(LeagueDefinition.All.Keys.ElementAt(place), int.MinValue) < day;

    /// <summary>Each day the leagues pass their quests on to each other.</summary>
    static (string Task, UserTaskState State) ReadTask(BackendCall call, int place, int day)
    {
        var all = Content.Get<Dictionary<string, ulong>>("LeagueQuests");
        var (task, needs) = all.ElementAt(((day + place) % all.Count + all.Count) % all.Count);
        var deeds = DeedBook.Read(call, call.PlayerId, day, LeagueDefinition.All.Keys.ElementAt(place));
        return (task, new UserTaskState(needs, 0).By(deeds.GetValueOrDefault(task)));
    }

    /// <summary>The last day whose prize a player has had, by league. A day that is far ahead is no such day: a clock went wrong.</summary>
    static Dictionary<string, int> ReadTaken(BackendCall call) =>
        call.Data.ReadState<Dictionary<string, int>>(call.PlayerId, Key)?.Where(taken => taken.Value <= call.Today() + 1).ToDictionary()
        ?? [];

    static void CountLastMatch(BackendCall call) => new MatchBook(call).CloseEnded(call.PlayerId);
}

/// <summary>A player's quests, by league.</summary>
[JsonCamelCase]
public sealed record LeagueTasksResponse(IReadOnlyDictionary<string, UserLeagueTaskState> Quests);

/// <summary>How far a player has come with a league's quest.</summary>
/// <param name="IterationId">Names the day to which it belongs.</param>
/// <param name="Quest">The one task that it has, by its id.</param>
/// <param name="CompletionDate">In the day for which it was done; null until it is.</param>
[JsonCamelCase]
public sealed record UserLeagueTaskState(
    string IterationId,
    IReadOnlyDictionary<string, UserTaskState> Quest,
    UserLeagueTaskReward Reward,
    DateTime? CompletionDate = null
);

/// <param name="Collected">The player has had it.</param>
public sealed record UserLeagueTaskReward(
    [property: System.Text.Json.Serialization.JsonPropertyName("RewardId")] string RewardID,
    bool Collected,
    IReadOnlyList<RewardDefinition> Items
);

[JsonCamelCase]
public sealed record LeagueQuestGiveRewardRequest(string LeagueId);

/// <param name="RewardIssued">False when there was nothing to give.</param>
/// <param name="Progress">All quests after that.</param>
public sealed record LeagueQuestGiveRewardResponse(bool RewardIssued, IReadOnlyDictionary<string, UserLeagueTaskState> Progress);
