namespace Mercavia;

/// <summary>What a player can give away: all that is his own. He must give something.</summary>
public sealed class RoyalGiftTurnConfig(IBoardManager board, Player player)
    : CellTurnConfig<RoyalGiftTurnDecision>(board, cell => cell.GetOwner() == player, (cellId, time) => new(cellId, time))
{
    protected override int DefaultCellId => Cells[0].Id;
}
