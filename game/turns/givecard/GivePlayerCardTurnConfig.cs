namespace Mercavia;

/// <summary>Who can be given a card. One of them gets it.</summary>
/// <param name="players">Never empty.</param>
public sealed class GivePlayerCardTurnConfig(IBoardManager board, IReadOnlyList<Player> players)
    : TurnConfigBase<GivePlayerCardTurnDecision>(board)
{
    public IReadOnlyList<Player> Players { get; } = players;

    // By player, not by id: who came back to the room has a new one.
    public override GivePlayerCardTurnDecision Check(GivePlayerCardTurnDecision decision) =>
        Board.PlayersHolder.GetPlayerById(decision.PlayerId) is { } player && Players.Contains(player)
            ? decision
            : new(Players[0].Id, decision.TimeStamp);
}
