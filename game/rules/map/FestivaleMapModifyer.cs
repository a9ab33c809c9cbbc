/*
 * Draws distinct building cells from the given stream as soon as it is initialized, and leaves
 * placing the festivals to a command on the next tick.
 */
namespace Mercavia;

/// <summary>Festivals in places that chance picks.</summary>
public sealed class FestivaleMapModifyer(IBoardManager board, DeterminatedRandom random, int festivalesCount) : IMapModifyerRule
{
    public void Initialize() => board.BoardCommandsFacade.ExecuteOnNextTick(new SetupFestivalCommand(board, ChooseRandomFestivalCells()));

    // As many as there is room for.
    List<int> ChooseRandomFestivalCells()
    {
        var free = board.Map.GetAllCells().Where(cell => cell.IsBuilding()).Select(cell => cell.Id).ToList();
        var chosen = new List<int>();
        while (chosen.Count < festivalesCount && free.Count > 0)
        {
            int place = random.Next(0, free.Count);
            chosen.Add(free[place]);
            // Keeps a cell from being drawn twice: with 3 free cells and a count of 5, the loop
            // ends after 3.
            free.RemoveAt(place);
        }
        return chosen;
    }
}
