using System.Collections.Concurrent;
using System.Reflection;

namespace Mercavia.Services;

/// <summary>
/// Makes a static method the work that is done when a time comes, once, whichever server comes first. It takes the call, in which
/// nobody is signed in, and the key under which it was scheduled.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class DueWorkAttribute(string kind) : Attribute
{
    public string Kind { get; } = kind;

    /// <summary>Minutes from one time to the next for work that never ends; 0 for what is scheduled by hand.</summary>
    public int Every { get; init; }
}

/// <summary>
/// Makes a static method the work that is done when a day, week or month has ended: once for each, in their order, also for those that ended
/// while no server ran. It takes the call, in which nobody is signed in, and the number of what has ended.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class EndOfAttribute(Period period) : Attribute
{
    public Period Period { get; } = period;
}

/// <summary>Work that falls due without a request: the end of a season, a key that expires. It stands in the store with its time.</summary>
sealed class DueWork(BackendCall call)
{
    static readonly TimeSpan Delay = TimeSpan.FromMinutes(10);

    /// <summary>Periods that may have been missed. More of them ago the calendar was another.</summary>
    const int Memory = 1000;

    static readonly ConcurrentDictionary<string, Work> Kinds = [];

    static DueWork() => Register(typeof(DueWork).Assembly.GetTypes());

    /// <summary>Adds work that isn't the game's, such as that of tests.</summary>
    public static void Register(params IEnumerable<Type> types)
    {
        foreach (var type in types)
        foreach (
            var method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        )
        {
            if (method.GetCustomAttribute<DueWorkAttribute>() is { } due)
                Add(due.Kind, new(method.CreateDelegate<Action<BackendCall, string>>(), due.Every));
            if (method.GetCustomAttribute<EndOfAttribute>() is { } end)
            {
                var run = method.CreateDelegate<Action<BackendCall, int>>();
                Add($"{type.Name}.{method.Name}", new((call, number) => run(call, int.Parse(number)), EndOf: end.Period));
            }
        }

        static void Add(string kind, Work work)
        {
            if (!Kinds.TryAdd(kind, work))
                throw new InvalidOperationException($"There are two kinds of work called {kind}.");
        }
    }

    /// <summary>Has work done at a time. The same kind and key scheduled again just moves it.</summary>
    public void Schedule(string kind, string key, DateTime time)
    {
        if (!Kinds.ContainsKey(kind))
            throw new ArgumentException($"There is no work called {kind}.");
        call.Database.Run(
            $"insert into due (kind, key, time) values ({kind}, {key}, {time}) on conflict (kind, key) do update set time = excluded.time"
        );
    }

    public void Cancel(string kind, string key) => call.Database.Run($"delete from due where kind = {kind} and key = {key}");

    /// <summary>Sees to it that work which comes back does so. Call it also when the clock has been set back: what was due later is due now.</summary>
    public void ScheduleRegular()
    {
        foreach (var (kind, work) in Kinds)
            if (work.EndOf is { } period)
            {
                int today = call.Today(period);
                var planned = call.Database.Rows<string>($"select key from due where kind = {kind}").Select(int.Parse);
                // One ahead: it has ended once already, by a clock that was ahead.
                if (planned.Any(number => number <= today + 1))
                    continue;
                call.Database.Run($"delete from due where kind = {kind}");
                ScheduleEnd(kind, period, today);
            }
            else if (work.Every > 0)
            {
                call.Database.Run($"insert into due (kind, key, time) values ({kind}, '', {call.Now}) on conflict (kind, key) do nothing");
                var latest = call.Now.AddMinutes(work.Every);
                call.Database.Run($"update due set time = {latest} where kind = {kind} and time > {latest}");
            }
    }

    void ScheduleEnd(string kind, Period period, int number) => Schedule(kind, $"{number}", call.Calendar.StartOf(period, number + 1));

    public Next? FindNext() =>
        call.Database.First<Next>(
            $"select kind, key from due where time <= {call.Now} and kind in {Kinds.Keys} order by time, kind, key limit 1"
        );

    /// <summary>Does the work, unless another server has.</summary>
    public void Run(Next next)
    {
        if (call.Database.Run($"delete from due where kind = {next.Kind} and key = {next.Key} and time <= {call.Now}") == 0)
            return;
        var work = Kinds[next.Kind];
        if (work.Every > 0)
            Schedule(next.Kind, next.Key, call.Now.AddMinutes(work.Every));
        if (work.EndOf is { } period)
            ScheduleEnd(next.Kind, period, Math.Max(int.Parse(next.Key) + 1, call.Today(period) - Memory));
        work.Run(call, next.Key);
    }

    public void PutOff(Next next) =>
        call.Database.Run($"update due set time = {call.Now + Delay} where kind = {next.Kind} and key = {next.Key} and time <= {call.Now}");

    public sealed record Next(string Kind, string Key);

    /// <param name="Every">Minutes.</param>
    sealed record Work(Action<BackendCall, string> Run, int Every = 0, Period? EndOf = null);
}
