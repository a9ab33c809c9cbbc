namespace Mercavia.Services;

/// <summary>
/// Each league has a quest of its own for each day. It's done in that league's matches that begin on that day, as the referee counts them. A prize that
/// is left when the day is over comes by letter: see <see cref="PrizeCards"/>.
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
        if (!LeagueDefinition.All.ContainsKey(request.LeagueId))
            throw new FunctionException("There is no such league");
        CountLastMatch(call);
        var prizes = Take(call, call.PlayerId, call.Today(), request.LeagueId);
        call.Grant(prizes, "quest");
        return new(prizes.Count > 0, Read(call));
    }

    /// <summary>Takes the prizes of a day's quests that are done, and gives them to nobody yet.</summary>
    /// <param name="league">Null for all.</param>
    public static IReadOnlyList<Reward> Take(BackendCall call, string player, int day, string? league = null)
    {
        var taken = ReadTaken(call, player);
        var done = Leagues
            .Read(call, day)
            .Where(
                (each, place) =>
                    (league ?? each.Key) == each.Key
                    && taken.GetValueOrDefault(each.Key, int.MinValue) < day
                    && ReadTask(call, player, place, day).State is var state
                    && state.Has >= state.Needs
            )
            .ToList();
        if (done.Count == 0)
            return [];
        foreach (var (each, _) in done)
            taken[each] = day;
        call.Data.WriteState(player, Key, taken);
        return [.. done.SelectMany(each => each.Value.QuestReward.Items).Select(prize => new Reward(prize.ItemID, prize.Amount))];
    }

    static Dictionary<string, UserLeagueTaskState> Read(BackendCall call)
    {
        var (day, taken) = (call.Today(), ReadTaken(call, call.PlayerId));
        return Leagues
            .Read(call, day)
            .Select(
                (league, place) =>
                    (league.Key, Read(call, place, day, league.Value.QuestReward, taken.GetValueOrDefault(league.Key, int.MinValue) >= day))
            )
            .ToDictionary();
    }

    static UserLeagueTaskState Read(BackendCall call, int place, int day, LeagueQuestRewardDefinition reward, bool isTaken)
    {
        var (task, state) = ReadTask(call, call.PlayerId, place, day);
        return new(
            $"day {day}",
            new Dictionary<string, UserTaskState> { [task] = state },
            new(reward.RewardID, isTaken, reward.Items),
            state.Has >= state.Needs ? call.Calendar.StartOf(Period.Day, day) : null
        );
    }

    /// <summary>Each day the leagues pass their quests on to each other.</summary>
    static (string Task, UserTaskState State) ReadTask(BackendCall call, string player, int place, int day)
    {
        var all = Content.Get<Dictionary<string, ulong>>("LeagueQuests");
        var (task, needs) = all.ElementAt(((day + place) % all.Count + all.Count) % all.Count);
        var deeds = DeedBook.Read(call, player, day, LeagueDefinition.All.Keys.ElementAt(place));
        return (task, new UserTaskState(needs, 0).By(deeds.GetValueOrDefault(task)));
    }

    /// <summary>The last day whose prize a player has had, by league. A day that is far ahead is no such day: a clock went wrong.</summary>
    static Dictionary<string, int> ReadTaken(BackendCall call, string player) =>
        call.Data.ReadState<Dictionary<string, int>>(player, Key)?.Where(taken => taken.Value <= call.Today() + 1).ToDictionary() ?? [];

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
