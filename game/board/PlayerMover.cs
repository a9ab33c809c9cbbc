/*
 * Turns a throw or a target cell into a path and walks it in one call. Both MoveToCell overloads
 * and MovePlayerForward end in Move, which passes each cell, applies the landing rewards, stores
 * the new position and only then tells the view. After that either a trap or the after-turn
 * commands of the last cell take over. When no target or way is found, the turn goes to the next
 * player instead.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Moves pawns: everything on the way happens at once, then the cell where the pawn ends carries the turn on. The view shows it later.
/// </summary>
public sealed class PlayerMover(IBoardManager board)
{
    public void MovePlayerForward(Player player, int cells) => Move(player, board.Map.GetPathByOffset(player.CurrentCellId, cells));

    public void MoveToCell(Player player, Cell target)
    {
        // A pawn already on its target gets an empty path, not null: it passes nothing, yet the
        // cell's after-turn commands still run.
        if (board.Map.GetPath(player.CurrentCellId, target.Id) is { } path)
        {
            Move(player, path);
            return;
        }
        World.Current?.Log.Error($"No way leads from cell {player.CurrentCellId} to cell {target.Id}");
        // Move isn't reached here, so the turn has to be handed on explicitly.
        board.GoToNextPlayer();
    }

    /// <summary>To the first cell of a type. Without one the turn is over.</summary>
    public void MoveToCell(Player player, CellType type)
    {
        if (board.Map.GetCell(type) is { } target)
        {
            MoveToCell(player, target);
            return;
        }
        World.Current?.Log.Error($"Can't move to cell {type}. No cells of this type on board");
        board.GoToNextPlayer();
    }

    void Move(Player player, IReadOnlyList<Cell> path)
    {
        if (path.Count > 0)
        {
            var start = board.Map.GetCellById(player.CurrentCellId)!;
            var end = path[^1];
            // The path leaves out the starting cell and includes the last one. Over three cells
            // Pass runs three times, while landing rewards come from the third alone.
            // CurrentCellId is set after both loops, so code called from them shouldn't take it
            // for the cell being passed.
            foreach (var cell in path)
                Pass(player, cell);
            foreach (var reward in end.CellData.LandRewardEntries)
                Apply(player, reward);
            player.CurrentCellId = end.Id;
            board.Events.MovePlayer(player, start, path);
            if (end.HasTournament)
                board.Events.InformPlayerLandedOnTournamentCell();
            if (end.GetTrapFor(player) is { } trap)
            {
                // The trap leaves the cell before it triggers, and the return skips the after-turn
                // commands below.
                end.RemoveTrap(trap);
                board.TrapProcessor.TriggerTrap(player, trap);
                return;
            }
        }
        board.BoardCommandsFacade.ExecuteAfterTurn(player.CurrentCellId, player);
    }

    void Pass(Player player, Cell cell)
    {
        board.BoardCommandsFacade.ExecutePassCell(cell.Id, player);
        if (cell.IsStartCell())
            board.GameplayInventory.BankPayToPlayer(player, StartRewardUtils.GetStartMoneyReward(player, cell, board), silent: true);
        foreach (var reward in cell.CellData.PassRewardEntries)
            Apply(player, reward);
    }

    void Apply(Player player, CellPassRewardEntry reward)
    {
        switch (reward.RewardType)
        {
            case CellPassRewardType.DecrementBlackout:
                // Shortens the blackout on the player's own cells, stopping at 0: a duration of 1
                // less a reward of 2 gives 0, not -1.
                foreach (var cell in board.Map.GetAllCells())
                    if (cell.GetOwner() == player && cell.BlackoutDuration > 0)
                        cell.BlackoutDuration = Math.Max(0, cell.BlackoutDuration - reward.RewardQuantity);
                break;
            case CellPassRewardType.LapsCounterIncrease:
                if (player.PlayerInventory.HasCard(CardType.RoyalRevenge))
                    player.PlayerInventory.RemoveCard(CardType.RoyalRevenge);
                board.GameplayInventory.UpdateWithPlayer(player);
                player.IncrementLaps();
                break;
            default:
                World.Current?.Log.Error($"No handler for reward type {reward.RewardType}");
                break;
        }
    }
}
