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

    /// <summary>The count at once, then each new one.</summary>
    /// <param name="what">Null for all that waits there.</param>
    Observable<int> Behind(LogicAtomWindowLobby window, Enum? what = null);
}

/// <inheritdoc cref="IWaitingThings"/>
public sealed class WaitingThings : IWaitingThings
{
    readonly Dictionary<(LogicAtomWindowLobby Window, Enum? What), ReactiveProperty<int>> _counts = [];

    public void Set(LogicAtomWindowLobby window, Enum what, int count)
    {
        var all = Count(window, null);
        var own = Count(window, what);
        int more = count - own.Value;
        own.Value = count;
        all.Value += more;
    }

    public Observable<int> Behind(LogicAtomWindowLobby window, Enum? what) => Count(window, what);

    ReactiveProperty<int> Count(LogicAtomWindowLobby window, Enum? what)
    {
        if (!_counts.TryGetValue((window, what), out var count))
            _counts.Add((window, what), count = new ReactiveProperty<int>());
        return count;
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
