using Mercavia.Services;

namespace Mercavia.Tests;

/// <summary>Lets players get on with the day's tasks as if they had played.</summary>
public static class TaskDay
{
    static TaskDay() => CloudFunctions.Register(typeof(TaskDay));

    /// <summary>Plays a match in which so many of the tasks are done, and half of the next one.</summary>
    public static CloudScript<int, Nothing> Finish => new("sample.finishTasks");

    /// <summary>Begins one that doesn't end.</summary>
    public static CloudScript Begin => new("sample.beginMatch");

    [CloudFunction("sample.beginMatch")]
    static void Open(BackendCall call) =>
        new MatchBook(call).Open(new NotedMatch($"{Guid.CreateVersion7()}", $"{Guid.NewGuid()}", [call.PlayerId], 0));

    [CloudFunction("sample.finishTasks")]
    static void Play(BackendCall call, int count)
    {
        var deeds = DailyTasks
            .Read(call, call.PlayerId, call.Today())
            .Take(count + 1)
            .Select((task, i) => (task.Key, Done: (long)task.Value.Needs / (i < count ? 1 : 2)))
            .ToDictionary();
        var match = new NotedMatch($"{Guid.CreateVersion7()}", $"{Guid.NewGuid()}", [call.PlayerId], 0);
        var book = new MatchBook(call);
        book.Open(match);
        book.Close(match.Id, new MatchResult("Last", [new MatchPlayer(call.PlayerId, "1", true, false, false, 100, 0, Deeds: deeds)]));
    }
}
