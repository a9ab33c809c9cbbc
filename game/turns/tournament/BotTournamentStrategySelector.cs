namespace Mercavia;

/// <summary>Bots with money to spare hold it where the rent is highest.</summary>
[Strategy(TurnType.Tournament)]
public sealed class BotTournamentStrategySelector(StrategySeat seat)
    : BotCellStrategySelector<TournamentTurnConfig, TournamentTurnDecision>(seat)
{
    protected override TournamentTurnDecision Decide(TournamentTurnConfig config) =>
        Seat.Player.PlayerInventory.IsEnoughMoney(3L * config.Price) ? base.Decide(config) : config.Pick(-1);
}
