namespace Mercavia;

/// <summary>What opponents can be made to sell: all save their hotels.</summary>
public sealed class ForceSellTurnConfig(IBoardManager board, Player player)
    : CellTurnConfig<ForceSellTurnDecision>(
        board,
        cell => cell.GetOwner() != null && cell.Team != player.Team && cell.Building!.IsDestroyable,
        (cellId, time) => new(cellId, time)
    );
