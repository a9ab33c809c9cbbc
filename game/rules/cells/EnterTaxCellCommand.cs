/*
 * Charges the active player a share of the summed sell prices of what he owns, through a
 * PayTurnCommand that names no receiving player, and then ends the turn.
 */
namespace Mercavia;

/// <summary>A move ended at the tax office, which takes a share of what the player has built.</summary>
[OnCell(CellCommand.TaxCellAfter)]
public sealed class EnterTaxCellCommand(IBoardManager board, Cell cell) : GameplayCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        var player = BoardManager.CurrentActivePlayer;
        var owned = BoardManager.Map.GetCellsByCondition(other => other.GetOwner() == player);
        // Summed as long, so that many prices together don't overflow. Without any cells the sum
        // and the fee are 0, and the payment turn still runs.
        long invested = owned.Sum(other => (long)other.Building!.GetSellPrice());
        uint fee = (uint)(cell.CellData.TaxSettings.TaxAmount * invested);
        var turn = new PayTurnCommand(BoardManager, player, null, fee)
        {
            Cause = new(PaymentReason.Place, cell),
            OnNoNeedToPay = () => Events.InformNoPropertyToTax(player),
            OnCantPayNow = () => Events.InformCantPayTax(player),
            OnMoneyPayed = () => Events.InformTaxesPayed(player, fee),
        };
        Run(turn, EndTurn);
    }
}
