namespace Mercavia;

/// <inheritdoc/>
[Strategy(TurnType.Earthquake)]
public sealed class BotEarthquakeStrategySelector(StrategySeat seat)
    : BotCellStrategySelector<EarthquakeTurnConfig, EarthquakeTurnDecision>(seat);
