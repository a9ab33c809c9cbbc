namespace Mercavia;

/// <summary>The cells on which a player can lay a trap. He must take one.</summary>
public sealed class TrapTurnConfig(IBoardManager board, IReadOnlyCollection<Cell> offer)
    : CellTurnConfig<TrapTurnDecision>(board, offer.Contains, (cellId, time) => new(true, cellId, time))
{
    protected override int DefaultCellId => CellIds[0];
}
