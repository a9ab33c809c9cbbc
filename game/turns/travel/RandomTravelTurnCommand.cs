namespace Mercavia;

/// <summary>Carries a player to a cell that chance picks. Who can afford it may pay to stay, and throws the dice.</summary>
[OnCell(CellCommand.RandomTripAroundTheWorldBefore)]
public sealed class RandomTravelTurnCommand(IBoardManager board, Cell cell) : TurnCommand(board)
{
    [HeldCard(CardType.WonderlandPortal)]
    static void OnTurnStart(IBoardManager board, Player player)
    {
        // The flight is his turn; the throw that waits already comes to nothing.
        player.RollsAllowed = 0;
        var cell = board.Map.GetCellById(player.CurrentCellId)!;
        board.BoardCommandsFacade.ExecuteOnNextTick(new RandomTravelTurnCommand(board, cell) { IsForced = true });
    }

    /// <summary>He can't pay to stay.</summary>
    public bool IsForced { get; init; }

    protected override void OnExecute(object?[] args)
    {
        var player = CurrentActivePlayer;
        uint price = cell.CellData.TravelSettings.TravelPrice;
        if (IsForced || !player.PlayerInventory.IsEnoughMoney(price))
        {
            Fly(player, DrawTarget());
            return;
        }
        Ask(TurnType.RandomTravel, new RandomTravelTurnConfig(BoardManager, price), decision =>
        {
            // Only now: who knows where he would land chooses better. It's drawn for who stays, too, as it ever was.
            var target = DrawTarget();
            if (decision.IsAccepted)
            {
                Fly(player, target);
                return;
            }
            GameplayInventory.PlayerPayToBank(player, price, new(PaymentReason.Place, cell));
            ThrowDice();
        });
    }

    // Only the one cell of a tiny map leads back to itself.
    Cell DrawTarget()
    {
        int target;
        do target = BoardManager.Chance.Travel.Next(0, Map.GetAllCells().Count);
        while (target == cell.Id && Map.GetAllCells().Count > 1);
        return Map.GetAllCells()[target];
    }

    void Fly(Player player, Cell target)
    {
        BoardManager.TravelToCell(player, target);
        Complete();
    }
}
