namespace Mercavia.Services;

/// <summary>Each day has some tasks of all that there are, the same for everybody. They're done in matches that begin on that day.</summary>
static class DailyTasks
{
    const string Seen = "TasksSeen";

    static DailyTasksPreset Preset => Content.Get<DailyTasksPreset>("DailyTasks");

    [CloudFunction("getTasks")]
    static DailyTaskSet Get(BackendCall call)
    {
        CountLastMatch(call);
        int day = call.Today();
        bool isFresh = call.Data.ReadState<string>(call.PlayerId, Seen) is not { } seen || call.IsNew(Period.Day, int.Parse(seen));
        if (isFresh)
            call.Data.WriteState(call.PlayerId, Seen, $"{day}");
        return new(
            Read(call, call.PlayerId, day),
            isFresh,
            (long)(call.Calendar.StartOf(Period.Day, day + 1) - call.Now).TotalMilliseconds,
            new MatchBook(call).HasOpenSince(call.PlayerId, call.Calendar.StartOf(Period.Day, day))
        );
    }

    /// <summary>What the player's client has counted isn't believed. But it says that a match may be over, whose own count is due then.</summary>
    [CloudFunction("updateTasksV2")]
    static void Update(BackendCall call, Dictionary<string, int> _) => CountLastMatch(call);

    /// <summary>The tasks of a day in their order, and how far a player has come with each.</summary>
    public static Dictionary<string, UserTaskState> Read(BackendCall call, string player, int day)
    {
        var deeds = DeedBook.Read(call, player, day);
        return TasksOf(day).ToDictionary(task => task.Key, task => task.Value.By(deeds.GetValueOrDefault(task.Key)));
    }

    /// <summary>The next day goes on where this one ends.</summary>
    static IEnumerable<KeyValuePair<string, UserTaskState>> TasksOf(int day)
    {
        var (count, all) = (Preset.ADay, Preset.Needs.ToArray());
        for (int i = 0; i < count; i++)
        {
            var (task, needs) = all[(int)(((long)day * count + i) % all.Length + all.Length) % all.Length];
            yield return new(task, new UserTaskState(needs, 0));
        }
    }

    static void CountLastMatch(BackendCall call) => new MatchBook(call).CloseEnded(call.PlayerId);
}

/// <param name="ADay">How many of them each day has.</param>
/// <param name="Needs">How much is to be done, by task.</param>
sealed record DailyTasksPreset(int ADay, IReadOnlyDictionary<string, ulong> Needs);

/// <summary>A player's tasks of the day.</summary>
/// <param name="IsFresh">He hasn't asked for them before.</param>
/// <param name="RemainingTime">Until there are others, in milliseconds.</param>
/// <param name="AwaitsMatch">One of his matches goes on, and what he has done there isn't counted yet.</param>
[JsonCamelCase]
public sealed record DailyTaskSet(
    IReadOnlyDictionary<string, UserTaskState> Tasks,
    bool IsFresh,
    long RemainingTime,
    bool AwaitsMatch = false
);
