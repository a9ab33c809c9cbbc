/*
 * Turns each WinConditionType into an object wired to the board's map and to the methods of its
 * events that announce a win or a near win. The conditions subscribe in their constructors, so
 * creating one already starts it, and whoever receives it has to dispose of it to stop it.
 * Bankruptcy alone gets no near-win callback.
 */
namespace Mercavia;

/// <summary>Makes the win conditions that rule sets name. Each watches the board from then on.</summary>
public sealed class WinConditionsFactory(IBoardManager board, CellsUpdateManager updates)
{
    /// <summary>
    /// Two whole suits and one cell lacking in a third is therefore the near win.
    /// </summary>
    const int SuitsToWin = 3;

    /// <summary>
    /// Left out of the count, so a side of the board is complete without its service cells.
    /// </summary>
    static readonly HashSet<CellSuit> Services = [CellSuit.Service];

    /// <summary>
    /// Excluded by suit, so that neither services nor resorts help towards the whole suits needed.
    /// </summary>
    static readonly HashSet<CellSuit> AllButCities =
    [
        CellSuit.Service,
        CellSuit.ResortsSuit1,
        CellSuit.ResortsSuit2,
        CellSuit.ResortsSuit3,
        CellSuit.ResortsSuit4,
    ];

    /// <summary>
    /// Compared with the type of a cell, not with its suit as the sets above are.
    /// </summary>
    static readonly HashSet<CellType> Resorts = [CellType.Resort];

    public IWinCondition Create(WinConditionType type)
    {
        // The cell-based conditions keep this map, so the board must have it before they are
        // created.
        var (map, events) = (board.Map, board.Events);
        return type switch
        {
            WinConditionType.LineMonopolyExceptServices => new LineMonopoly_WinCondition(
                map,
                updates,
                Services,
                events.InformPlayerWonLineMonopoly,
                events.InformPlayerAlmostWonLineMonopoly
            ),
            WinConditionType.TrippleMonopoly => new TrippleMonopolyWinCondition(
                map,
                updates,
                AllButCities,
                SuitsToWin,
                events.InformPlayerWonTrippleMonopoly,
                events.InformPlayerAlmostWonTrippleMonopoly
            ),
            WinConditionType.ResortsMonopoly => new AllCellsOfTypesOwned_WinCondition(
                map,
                updates,
                Resorts,
                events.InformPlayerWonResorts,
                events.InformPlayerAlmostWonResorts
            ),
            WinConditionType.OthersHaveBankrupted => new OthersHaveBankrupted_WinCondition(board, events.InformPlayerWonBankrupt),
            _ => throw new NotSupportedException($"No WinCondition for {type} WinConditionType"),
        };
    }
}
