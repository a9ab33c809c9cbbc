using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>
/// How much waits for the player behind each window: letters, prizes, requests. A feature says it here whenever it changes; whatever leads
/// there, a button of the menu or a tab, shows it by itself.
/// </summary>
public interface IWaitingThings
{
    /// <param name="what">Tells the things of a window apart: a member of the feature's own enum, often its tabs.</param>
    void Set(LogicAtomWindowLobby window, Enum what, int count);

    /// <param name="what">Nothing for all that waits there.</param>
    int Count(LogicAtomWindowLobby window, params Enum[] what);

    /// <summary>The count at once, then each new one.</summary>
    /// <param name="what">Nothing for all that waits there.</param>
    Observable<int> Behind(LogicAtomWindowLobby window, params Enum[] what);
}

/// <inheritdoc cref="IWaitingThings"/>
public sealed class WaitingThings : IWaitingThings
{
    readonly Dictionary<(LogicAtomWindowLobby Window, Enum What), int> _counts = [];
    readonly Dictionary<LogicAtomWindowLobby, ReactiveProperty<int>> _sums = [];

    public void Set(LogicAtomWindowLobby window, Enum what, int count)
    {
        int more = count - Count(window, what);
        _counts[(window, what)] = count;
        Sum(window).Value += more;
    }

    public int Count(LogicAtomWindowLobby window, params Enum[] what) =>
        what.Length == 0 ? Sum(window).Value : what.Sum(each => _counts.GetValueOrDefault((window, each)));

    public Observable<int> Behind(LogicAtomWindowLobby window, params Enum[] what) =>
        Sum(window).Select(_ => Count(window, what)).DistinctUntilChanged();

    /// <summary>When another player signs in: each feature says anew what waits for him.</summary>
    public void Clear()
    {
        _counts.Clear();
        foreach (var sum in _sums.Values)
            sum.Value = 0;
    }

    ReactiveProperty<int> Sum(LogicAtomWindowLobby window)
    {
        if (!_sums.TryGetValue(window, out var sum))
            _sums.Add(window, sum = new ReactiveProperty<int>());
        return sum;
    }
}

public static class WaitingThingsExtensions
{
    const int Most = 99;

    /// <summary>Shows a count for as long as the badge is there, and nothing for none.</summary>
    public static void Follow(this Badge badge, Observable<int> count) =>
        count
            .Subscribe(number =>
                badge.Content =
                    number == 0 ? ""
                    : number > Most ? $"{Most}+"
                    : $"{number}"
            )
            .AddTo(badge);
}
