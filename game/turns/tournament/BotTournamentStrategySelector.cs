namespace Mercavia;

/// <summary>Bots with money to spare hold it where the rent is highest.</summary>
[Strategy(TurnType.Tournament)]
public sealed class BotTournamentStrategySelector(StrategySeat seat)
    : BotStrategySelector<TournamentTurnConfig, TournamentTurnDecision>(seat)
{
    protected override TournamentTurnDecision Decide(TournamentTurnConfig config)
    {
        var cell = config.Player.PlayerInventory.IsEnoughMoney(3L * config.Price)
            ? CellSelector.GetCellWithMaxValue(config.Cells, cell => cell.GetCurrentRent())
            : null;
        return new(cell?.Id ?? -1, config.Timestamp, config.Bonus);
    }
}
