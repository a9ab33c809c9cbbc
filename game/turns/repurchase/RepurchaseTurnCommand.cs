namespace Mercavia;

/// <summary>A player who paid the rent may buy the city out. Never hands the turn on.</summary>
public sealed class RepurchaseTurnCommand(IBoardManager board, Cell cell) : TurnCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        var config = new RepurchaseTurnConfig(BoardManager, CurrentActivePlayer, cell);
        if (config.RepurchaseAvailability != RepurchaseOptions.Available)
        {
            Events.InformCantRepurchase(config.Player, config.RepurchaseAvailability);
            Complete();
            return;
        }
        Ask(TurnType.Repurchase, config, decision =>
        {
            if (decision.IsConfirmed)
                BoardManager.RepurchaseCell(cell.Id, config.Player);
            Complete();
        });
    }
}
