/*
 * Raises one event with the ids and the flag, then completes without waiting for an answer.
 */
namespace Mercavia;

/// <summary>Lets cells blink, or ends it.</summary>
public sealed class BlinkCellsCommand(IBoardManager board, IReadOnlyList<int> cellIds, bool isBlink) : GameplayCommand(board)
{
    protected override void OnExecute(object?[] args)
    {
        Events.ShowBlinkCells(cellIds, isBlink);
        Complete();
    }
}
