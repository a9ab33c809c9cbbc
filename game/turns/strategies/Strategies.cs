/*
 * Maps a kind of turn to the selector that decides it for one player. Reflection fills one static
 * table from the assembly's attributed classes. The constructor builds a delegate that makes
 * selectors, and the indexer calls it on the first request for a turn type and keeps the result
 * for later turns.
 */
using System.Reflection;

namespace Mercavia;

/// <summary>The selectors that decide for one player, found by their <see cref="StrategyAttribute"/>.</summary>
public sealed class Strategies
{
    static readonly ILookup<TurnType, Type> Selectors = typeof(Strategies)
        .Assembly.GetTypes()
        .SelectMany(type => type.GetCustomAttributes<StrategyAttribute>(inherit: false).Select(strategy => (strategy.TurnType, type)))
        .ToLookup(pair => pair.TurnType, pair => pair.type);

    readonly Dictionary<TurnType, IStrategySelector> _selectors = new();
    readonly Func<TurnType, IStrategySelector> _make;

    /// <summary>Windows for a human who is there, rules for everybody else.</summary>
    public Strategies(Player player, IBoardManager board, IMatchView view)
    {
        // Read once, so a player who disconnects afterwards keeps the kind of selector settled
        // here.
        bool hasWindows = !player.IsBot && player.IsConnected;
        _make = turnType => Make(new StrategySeat(player, board, view, turnType), hasWindows);
    }

    public IStrategySelector this[TurnType turnType]
    {
        get
        {
            if (!_selectors.TryGetValue(turnType, out var selector))
                _selectors[turnType] = selector = _make(turnType);
            return selector;
        }
    }

    static IStrategySelector Make(StrategySeat seat, bool hasWindow)
    {
        // Two classes of the same kind for one turn type make SingleOrDefault throw; none gives
        // null and leads to the exception below.
        var type = Selectors[seat.TurnType].SingleOrDefault(type => typeof(IForceStrategySelector).IsAssignableFrom(type) == hasWindow)
            ?? throw new NotSupportedException($"{(hasWindow ? "No window" : "No rule")} decides {seat.TurnType}.");
        return (IStrategySelector)Activator.CreateInstance(type, seat)!;
    }
}
