namespace Mercavia;

/// <summary>Opponents' buildings that can lose a level.</summary>
public sealed class SabotageTurnConfig(IBoardManager board, Player player)
    : CellTurnConfig<SabotageTurnDecision>(
        board,
        cell => cell.GetOwner() != null && cell.Team != player.Team && cell.CanSabotage,
        (cellId, time) => new(cellId, time)
    );
