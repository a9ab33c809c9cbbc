namespace Mercavia;

/// <summary>Who can get the cell that a player gives away: his opponents who are still in the match.</summary>
public sealed class PlayerForRoyalGiftTurnConfig(IBoardManager board, Player player)
    : PlayerTurnConfig<PlayerForRoyalGiftTurnDecision>(
        board,
        board.PlayersHolder.Players.Where(other => !other.IsBankrupt && other.Team != player.Team),
        (playerId, time) => new(playerId, time)
    );
