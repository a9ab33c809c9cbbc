namespace Mercavia;

/// <summary>A choice of one player. Somebody must be chosen.</summary>
/// <param name="players">Who can be.</param>
/// <param name="decide">Makes the decision for a player's id and a time.</param>
public abstract class PlayerTurnConfig<TDecision>(IBoardManager board, IEnumerable<Player> players, Func<string, long, TDecision> decide)
    : TurnConfigBase<TDecision>(board)
    where TDecision : class, ITurnDecision, IPlayerTurnDecision
{
    /// <summary>In the order of their seats. Nobody is asked when there are none.</summary>
    public IReadOnlyList<Player> Players { get; } = [.. players];

    public IReadOnlyList<string> PlayerIds => [.. Players.Select(player => player.Id)];

    public TDecision Pick(string playerId) => decide(playerId, Timestamp);

    // By player, not by id: who came back to the room has a new one.
    public override TDecision Check(TDecision decision) =>
        Board.PlayersHolder.GetPlayerById(decision.PlayerId) is { } player && Players.Contains(player)
            ? decision
            : decide(Players[0].Id, decision.TimeStamp);
}
