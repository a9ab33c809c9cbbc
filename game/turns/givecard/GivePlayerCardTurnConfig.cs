namespace Mercavia;

/// <summary>Who can be given a card.</summary>
public sealed class GivePlayerCardTurnConfig(IBoardManager board, IEnumerable<Player> players)
    : PlayerTurnConfig<GivePlayerCardTurnDecision>(board, players, (playerId, time) => new(playerId, time));
