namespace Mercavia;

/// <summary>What an earthquake can destroy: opponents' buildings, save their hotels.</summary>
public sealed class EarthquakeTurnConfig(IBoardManager board, Player player)
    : CellTurnConfig<EarthquakeTurnDecision>(
        board,
        cell => cell.GetOwner() != null && cell.Team != player.Team && cell.Building!.IsDestroyable,
        (cellId, time) => new(cellId, time)
    );
