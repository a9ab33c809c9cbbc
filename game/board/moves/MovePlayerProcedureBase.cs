/*
 * Carries out a move in the model: a subclass supplies the path, and Execute applies the effects
 * of the cells on it, sets the pawn's new cell and raises the event with start and path. The turn
 * is then handed on in one of three ways: to the next player without a path, to the trap processor
 * on a trap, otherwise to the commands of the cell where the pawn stands. An empty path skips
 * passing, landing and traps, yet still runs those commands.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// One move of a pawn. Everything on the way happens at once, then the cell where the pawn ends carries the turn on. The view shows it
/// later.
/// </summary>
public abstract class MovePlayerProcedureBase(Player player, IBoardManager board)
{
    protected Player Player { get; } = player;

    protected MapPathFinder PathFinder => board.Map.PathFinder;

    /// <summary>The cells that the pawn enters; none when it stays, null when it can't get there.</summary>
    protected abstract IReadOnlyList<Cell>? GetPath();

    public void Execute()
    {
        if (GetPath() is { } path)
            MovePlayer(path);
        else
        {
            World.Current?.Log.Error($"{Player.Id} can't get away from cell {Player.CurrentCellId}");
            board.GoToNextPlayer();
        }
    }

    void MovePlayer(IReadOnlyList<Cell> path)
    {
        if (path.Count > 0)
        {
            var start = board.Map.GetCellById(Player.CurrentCellId)!;
            var end = path[^1];
            // The last cell is passed too, so ending on a start cell pays, and its land rewards
            // come on top of its pass rewards. CurrentCellId still names the start here.
            foreach (var cell in path)
                Pass(cell);
            foreach (var reward in end.CellData.LandRewardEntries)
                Apply(reward);
            Player.CurrentCellId = end.Id;
            board.Events.MovePlayer(Player, start, path);
            if (end.HasTournament)
                board.Events.InformPlayerLandedOnTournamentCell();
            if (end.GetTrapFor(Player) is { } trap)
            {
                // Taken off before it triggers; the return keeps the cell's own commands from
                // running as well.
                end.RemoveTrap(trap);
                board.TrapProcessor.TriggerTrap(Player, trap);
                return;
            }
        }
        board.BoardCommandsFacade.ExecuteAfterTurn(Player.CurrentCellId, Player);
    }

    void Pass(Cell cell)
    {
        board.BoardCommandsFacade.ExecutePassCell(cell.Id, Player);
        // Start money hangs on the cell's kind, the lap count on a reward entry.
        if (cell.IsStartCell())
            board.GameplayInventory.BankPayToPlayer(Player, StartRewardUtils.GetStartMoneyReward(Player, cell, board), silent: true);
        foreach (var reward in cell.CellData.PassRewardEntries)
            Apply(reward);
    }

    void Apply(CellPassRewardEntry reward)
    {
        switch (reward.RewardType)
        {
            case CellPassRewardType.DecrementBlackout:
                foreach (var cell in board.Map.GetAllCells())
                    if (cell.GetOwner() == Player && cell.BlackoutDuration > 0)
                        cell.BlackoutDuration = Math.Max(0, cell.BlackoutDuration - reward.RewardQuantity);
                break;
            case CellPassRewardType.LapsCounterIncrease:
                if (Player.PlayerInventory.HasCard(CardType.RoyalRevenge))
                    Player.PlayerInventory.RemoveCard(CardType.RoyalRevenge);
                // Runs before the lap is counted, so IsFirstRound still holds here on the first
                // lap.
                board.GameplayInventory.UpdateWithPlayer(Player);
                Player.IncrementLaps();
                break;
            default:
                World.Current?.Log.Error($"No handler for reward type {reward.RewardType}");
                break;
        }
    }
}
