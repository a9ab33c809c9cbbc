namespace Mercavia;

/// <summary>Where an electricity outage can strike: whatever opponents own.</summary>
public sealed class BlackoutTurnConfig(IBoardManager board, Player player)
    : CellTurnConfig<BlackoutTurnDecision>(
        board,
        cell => cell.GetOwner() != null && cell.Team != player.Team,
        (cellId, time) => new(cellId, time)
    );
