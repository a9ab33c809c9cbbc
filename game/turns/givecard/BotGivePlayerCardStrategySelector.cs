namespace Mercavia;

/// <summary>Bots help their team-mate or the poorest, harm the richest, and send anybody on a journey.</summary>
[
    Strategy(TurnType.PlayerForWonderlandPortal),
    Strategy(TurnType.PlayerForReportToQueen),
    Strategy(TurnType.PlayerForRoyalRevenge),
    Strategy(TurnType.PlayerForPardon),
    Strategy(TurnType.PlayerForRoyalCroquet)
]
public sealed class BotGivePlayerCardStrategySelector(StrategySeat seat)
    : BotStrategySelector<GivePlayerCardTurnConfig, GivePlayerCardTurnDecision>(seat)
{
    protected override GivePlayerCardTurnDecision Decide(GivePlayerCardTurnConfig config) =>
        new(Choose(config.Players).Id, config.Timestamp);

    Player Choose(IReadOnlyList<Player> players) =>
        Seat.TurnType switch
        {
            TurnType.PlayerForWonderlandPortal => players.GetRandom()!,
            TurnType.PlayerForPardon => players.FirstOrDefault(player => player.Team == Seat.Player.Team)
                ?? players.MinBy(player => player.PlayerInventory.Money)!,
            _ => players.MaxBy(player => player.PlayerInventory.Money)!,
        };
}
