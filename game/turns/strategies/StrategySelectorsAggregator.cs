using System.Reflection;

namespace Mercavia;

/// <summary>The selectors that decide for one player, found by their <see cref="StrategyAttribute"/>.</summary>
public sealed class StrategySelectorsAggregator
{
    static readonly ILookup<TurnType, Type> Selectors = typeof(StrategySelectorsAggregator)
        .Assembly.GetTypes()
        .SelectMany(type => type.GetCustomAttributes<StrategyAttribute>(inherit: false).Select(strategy => (strategy.TurnType, type)))
        .ToLookup(pair => pair.TurnType, pair => pair.type);

    readonly Dictionary<TurnType, IStrategySelector> _selectors = new();
    readonly Func<TurnType, IStrategySelector> _make;

    /// <summary>Windows for a human who is there, rules for everybody else.</summary>
    public StrategySelectorsAggregator(Player player, IBoardManager board, IMatchView view)
    {
        bool hasWindows = !player.IsBot && player.NetPlayer.IsHere;
        _make = turnType => Make(new StrategySeat(player, board, view, turnType), hasWindows);
    }

    /// <param name="onSelected">Called once, at once or later; told whether the player let his time run out.</param>
    public void MakeDecision(TurnType turnType, TurnConfigBase config, Action<ITurnDecision, bool> onSelected)
    {
        if (!_selectors.TryGetValue(turnType, out var selector))
            _selectors[turnType] = selector = _make(turnType);
        selector.SelectStrategy(config, onSelected);
    }

    /// <summary>What a bot would do. Rules answer at once.</summary>
    public static ITurnDecision DecideByRules(StrategySeat seat, TurnConfigBase config)
    {
        ITurnDecision? answer = null;
        Make(seat, hasWindow: false).SelectStrategy(config, (decision, _) => answer = decision);
        return answer!;
    }

    static IStrategySelector Make(StrategySeat seat, bool hasWindow)
    {
        var type = Selectors[seat.TurnType].SingleOrDefault(type => typeof(IForceStrategySelector).IsAssignableFrom(type) == hasWindow)
            ?? throw new NotSupportedException($"{(hasWindow ? "No window" : "No rule")} decides {seat.TurnType}.");
        return (IStrategySelector)Activator.CreateInstance(type, seat)!;
    }
}
