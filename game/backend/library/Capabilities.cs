namespace Mercavia.Backend;

/// <summary>Something with an id of the program's own.</summary>
public interface IIdentifiable
{
    string Id { get; }
}

/// <summary>Something of which there are so many.</summary>
public interface ICountable
{
    int Count { get; }
}

/// <summary>Something that can be used up. Exactly one of the callbacks runs, once, as with all operations here.</summary>
public interface IConsumable
{
    void Consume(uint count, Action onComplete, Action onFailure);
}

/// <summary>Something that can be given.</summary>
public interface IGrantable
{
    void Grant(uint count, Action onComplete, Action onFailure);
}

/// <summary>Something that the backend knows better.</summary>
public interface IRefreshable
{
    void Refresh(Action onComplete, Action onFailure);
}

/// <summary>The same operations for those who wait. A failure is an <see cref="InvalidOperationException"/>: what it was stands in the log.</summary>
public static class CapabilityExtensions
{
    public static Task ConsumeAsync(this IConsumable self, uint count) => Await((done, failed) => self.Consume(count, done, failed));

    public static Task GrantAsync(this IGrantable self, uint count) => Await((done, failed) => self.Grant(count, done, failed));

    public static Task RefreshAsync(this IRefreshable self) => Await(self.Refresh);

    internal static Task Await(Action<Action, Action> start) => Await<bool>((done, failed) => start(() => done(true), failed));

    internal static Task<T> Await<T>(Action<Action<T>, Action> start)
    {
        var outcome = new TaskCompletionSource<T>();
        start(value => outcome.TrySetResult(value), () => outcome.TrySetException(new InvalidOperationException()));
        return outcome.Task;
    }
}
