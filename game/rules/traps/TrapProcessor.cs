using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lays traps on cells, and springs them.</summary>
public sealed class TrapProcessor(IBoardManager board)
{
    /// <summary>There is one court trap on the board. Laid again on the same cell by the same side it takes more.</summary>
    public void AddTrap(Cell cell, Trap trap)
    {
        if (trap is CourtTrap)
        {
            if (CourtTrap.Find(cell, trap.Owner) is { } own)
            {
                own.AddAnotherTrap();
                World.Current?.Log.Info($"CourtTrap payment percentage is set to {own.PaymentPercentage} on cell {cell.Id}");
                cell.AddTrap(own);
                return;
            }
            foreach (var other in board.Map.GetAllCells())
                if (other.GetTrapByCondition(laid => laid is CourtTrap) is { } old)
                    other.RemoveTrap(old);
        }
        cell.AddTrap(trap);
    }

    /// <summary>The victim goes to jail, which hands the turn on.</summary>
    public void TriggerTrap(Player player, Trap trap)
    {
        // Whoever is out has no use for money, and keeps his place among the others who are.
        if (trap is CourtTrap court && !trap.Owner.IsBankrupt)
            board.GameplayInventory.PlayerPayToPlayer(
                player,
                trap.Owner,
                (uint)(court.PaymentPercentage * player.PlayerInventory.Money),
                new(PaymentReason.Court)
            );
        board.SendToJail(player);
    }
}
