namespace Mercavia;

/// <summary>Which cells a player can shield.</summary>
public sealed class ShieldTurnConfig(IBoardManager board, Func<Cell, bool> isOffered)
    : CellTurnConfig<ShieldTurnDecision>(board, isOffered, (cellId, time) => new(cellId, time))
{
    /// <summary>The buildings of his side, save hotels and what has a shield.</summary>
    public ShieldTurnConfig(IBoardManager board, Player player)
        : this(board, cell => cell.Team == player.Team && cell.Building!.IsDestroyable && !cell.HasShield) { }
}
