namespace Mercavia;

/// <summary>A player on a travel cell may pay to fly to a place of his choice. Otherwise he throws the dice.</summary>
[OnCell(CellCommand.TripAroundTheWorldBefore)]
public sealed class TravelTurnCommand(IBoardManager board, Cell cell) : TurnCommand(board)
{
    /// <summary>The flight takes the place of a throw. One at the beginning of a turn comes on top of it.</summary>
    public bool UsesThrow { get; init; }

    protected override void OnExecute(object?[] args)
    {
        var player = CurrentActivePlayer;
        if (player.RollsAllowed <= 0)
        {
            // A card carries him off already, and the turn goes on where he arrives.
            Complete();
            return;
        }
        uint price = cell.CellData.TravelSettings.TravelPrice;
        if (!player.PlayerInventory.IsEnoughMoney(price))
        {
            Events.InformTravelFailed(player);
            ThrowDice();
            return;
        }
        var config = new TravelTurnConfig(BoardManager, player, price) { UsesThrow = UsesThrow };
        if (config.Cells.Count == 0)
        {
            ThrowDice();
            return;
        }
        Ask(TurnType.Travel, config, decision =>
        {
            if (!decision.IsSelected)
            {
                ThrowDice();
                return;
            }
            if (UsesThrow)
                player.RollsAllowed--;
            GameplayInventory.PlayerPayToBank(player, price, new(PaymentReason.Place, cell));
            BoardManager.TravelToCell(player, Map.GetCellById(decision.CellId)!);
            Complete();
        });
    }
}
