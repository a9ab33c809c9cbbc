/*
 * Picks one of the config's players at random and answers with his id; a subclass overrides
 * SelectPlayer to prefer somebody.
 */
namespace Mercavia;

/// <summary>Bots have no favourites, unless a turn gives them reason.</summary>
public abstract class BotPlayerStrategySelector<TConfig, TDecision>(StrategySeat seat) : BotStrategySelector<TConfig, TDecision>(seat)
    where TConfig : PlayerTurnConfig<TDecision>
    where TDecision : class, ITurnDecision, IPlayerTurnDecision
{
    protected override TDecision Decide(TConfig config) => config.Pick(SelectPlayer(config.Players).Id);

    /// <summary>
    /// The list must hold at least one player, for an empty one has no valid index.
    /// </summary>
    protected virtual Player SelectPlayer(IReadOnlyList<Player> availablePlayers) =>
        availablePlayers[Seat.Random.Next(availablePlayers.Count)];
}
