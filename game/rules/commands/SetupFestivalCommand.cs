namespace Mercavia;

/// <summary>Puts festivals on cells, where they last as long as the match.</summary>
public sealed class SetupFestivalCommand(IBoardManager board, IReadOnlyList<int> cellIds) : GameplayCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        foreach (int id in cellIds)
            if (BoardManager.Map.GetCellById(id) is { } cell)
                cell.HasFestival = true;
        Events.InformFestivalsSet(cellIds);
        Complete();
    }
}
