using Mercavia.Services;
using R3;

namespace Mercavia;

/// <summary>Something to do a number of times, while the player is at it.</summary>
public class TaskData : IDisposable
{
    readonly ReactiveProperty<bool> _completed = new();
    readonly ReactiveProperty<ulong> _has = new();
    readonly IDisposable _completeObserver;

    /// <param name="description">Takes the number as its argument.</param>
    public TaskData(string id, LocaleKey description, ulong needs, ulong has)
    {
        (ID, Description, Needs, Has) = (id, description, needs, has);
        _completeObserver = _has.Subscribe(now => _completed.Value = now >= Needs);
    }

    public TaskData(string id, LocaleKey description, UserTaskState state)
        : this(id, description, state.Needs, state.Has) { }

    public string ID { get; }

    public LocaleKey Description { get; }

    public ulong Needs { get; }

    /// <summary>Never more than it needs.</summary>
    public ulong Has
    {
        get => _has.Value;
        set => _has.Value = Math.Min(value, Needs);
    }

    public bool IsCompleted => Has >= Needs;

    /// <summary>From 0 to 1.</summary>
    public float Progress => (float)Has / Needs;

    public Observable<bool> ObserveCompleted() => _completed;

    public Observable<ulong> ObserveHas() => _has;

    public void Dispose()
    {
        _completeObserver.Dispose();
        _completed.Dispose();
        _has.Dispose();
    }
}

/// <summary>One of the day's.</summary>
public sealed class DailyTaskData(string id, LocaleKey description, UserTaskState state) : TaskData(id, description, state);
