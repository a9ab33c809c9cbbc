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

/// <summary>Work that falls due without a request: the end of a season, a key that expires. It stands in the store with its time.</summary>
sealed class DueWork(BackendCall call)
{
    static readonly TimeSpan Delay = TimeSpan.FromMinutes(10);

    static readonly ConcurrentDictionary<string, (DueWorkAttribute Attribute, Action<BackendCall, string> Run)> Kinds = [];

    static DueWork() => Register(typeof(DueWork).Assembly.GetTypes());

    /// <summary>Adds work that isn't the game's, such as that of tests.</summary>
    public static void Register(params IEnumerable<Type> types)
    {
        foreach (var type in types)
        foreach (
            var method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        )
            if (method.GetCustomAttribute<DueWorkAttribute>() is { } attribute)
                if (!Kinds.TryAdd(attribute.Kind, (attribute, method.CreateDelegate<Action<BackendCall, string>>())))
                    throw new InvalidOperationException($"There are two kinds of work called {attribute.Kind}.");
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

    public void ScheduleRegular()
    {
        foreach (var (kind, work) in Kinds)
            if (work.Attribute.Every > 0)
                call.Database.Run($"insert into due (kind, key, time) values ({kind}, '', {call.Now}) on conflict (kind, key) do nothing");
    }

    public Next? FindNext() =>
        call.Database.First<Next>(
            $"select kind, key from due where time <= {call.Now} and kind in {Kinds.Keys} order by time, kind, key limit 1"
        );

    /// <summary>Does the work, unless another server has.</summary>
    public void Run(Next next)
    {
        if (call.Database.Run($"delete from due where kind = {next.Kind} and key = {next.Key} and time <= {call.Now}") == 0)
            return;
        var (attribute, run) = Kinds[next.Kind];
        if (attribute.Every > 0)
            Schedule(next.Kind, next.Key, call.Now.AddMinutes(attribute.Every));
        run(call, next.Key);
    }

    public void PutOff(Next next) =>
        call.Database.Run($"update due set time = {call.Now + Delay} where kind = {next.Kind} and key = {next.Key} and time <= {call.Now}");

    public sealed record Next(string Kind, string Key);
}
