namespace Mercavia;

/// <summary>Who can get the cell that a player gives away: his opponents who are still in the match.</summary>
public sealed class PlayerForRoyalGiftTurnConfig(IBoardManager board, Player player) : TurnConfigBase<PlayerForRoyalGiftTurnDecision>(board)
{
    public IReadOnlyList<Player> Players { get; } =
        [.. board.PlayersHolder.Players.Where(other => !other.IsBankrupt && other.Team != player.Team)];

    // By player, not by id: who came back to the room has a new one.
    public override PlayerForRoyalGiftTurnDecision Check(PlayerForRoyalGiftTurnDecision decision) =>
        Board.PlayersHolder.GetPlayerById(decision.PlayerId) is { } player && Players.Contains(player)
            ? decision
            : new(Players[0].Id, decision.TimeStamp);
}
