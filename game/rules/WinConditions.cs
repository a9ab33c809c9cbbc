/*
 * Turns ownership changes, bankruptcies and seat changes into won and almost-won events of the
 * board. A changed cell leads to counts of what the owner's team still lacks for a line, the
 * resorts or the suits; a bankruptcy or changed seat leads to CheckBankrupts. Each check counts
 * afresh from the map or the players, so no progress is stored between events.
 */
namespace Mercavia;

/// <summary>
/// Watches a board for the ways to win that its rule set names. It tells only that the match is won; who won is worked out at its end.
/// The same win can be told more than once.
/// </summary>
public sealed class WinConditions : IDisposable
{
    const int SuitsToWin = 3;

    readonly IBoardManager _board;
    readonly HashSet<WinConditionType> _conditions;

    public WinConditions(IBoardManager board, CellsUpdateManager updates)
    {
        _board = board;
        _conditions = [.. board.RulesConfig.WinConditions];
        updates.CellOwnershipUpdated += OnCellOwnershipUpdated;
        // Bankruptcies and seats matter to this condition alone.
        if (!_conditions.Contains(WinConditionType.OthersHaveBankrupted))
            return;
        board.Events.PlayerBankrupted += (_, _, _) => CheckBankrupts();
        board.RoomSettings.RoomPlayersSettings.PlayerPropertiesAdded += OnSeatChanged;
    }

    BoardManagerEvents Events => _board.Events;

    /// <summary>The room outlives the board.</summary>
    public void Dispose() => _board.RoomSettings.RoomPlayersSettings.PlayerPropertiesAdded -= OnSeatChanged;

    void OnCellOwnershipUpdated(Cell cell, Player owner, bool ownerChanged)
    {
        if (!ownerChanged)
            return;
        // Service cells are left out, so a line counts as full even while others own its services.
        if (_conditions.Contains(WinConditionType.LineMonopolyExceptServices))
            Check(
                CountMissing(owner, other => other.CellData.SuitId != CellSuit.Service && other.CellData.LineId == cell.CellData.LineId),
                Events.InformPlayerWonLineMonopoly,
                Events.InformPlayerAlmostWonLineMonopoly
            );
        if (_conditions.Contains(WinConditionType.ResortsMonopoly) && cell.CellData.CellType == CellType.Resort)
            Check(
                CountMissing(owner, other => other.CellData.CellType == CellType.Resort),
                Events.InformPlayerWonResorts,
                Events.InformPlayerAlmostWonResorts
            );
        if (_conditions.Contains(WinConditionType.TrippleMonopoly) && cell.CellData.SuitId >= CellSuit.Suit1)
            CheckSuits(owner, cell.CellData.SuitId);

        // Two or more missing cells stay silent.
        void Check(int missing, Action won, Action<Player> almostWon)
        {
            if (missing == 0)
                won();
            else if (missing == 1)
                almostWon(owner);
        }
    }

    void CheckSuits(Player owner, CellSuit changed)
    {
        var missing = _board
            .Map.Cells.Where(cell => cell.CellData.SuitId >= CellSuit.Suit1)
            .GroupBy(cell => cell.CellData.SuitId, (suit, cells) => (suit, Missing: cells.Count(cell => cell.Team != owner.Team)))
            .ToList();
        int completed = missing.Count(suit => suit.Missing == 0);
        if (completed >= SuitsToWin)
            Events.InformPlayerWonTrippleMonopoly();
        else if (completed == SuitsToWin - 1 && missing.Contains((changed, 1)))
            Events.InformPlayerAlmostWonTrippleMonopoly(owner);
    }

    /// <summary>
    /// Compares teams, so a cell of a teammate isn't missing.
    /// </summary>
    int CountMissing(Player owner, Func<Cell, bool> condition) =>
        _board.Map.Cells.Count(cell => condition(cell) && cell.Team != owner.Team);

    void OnSeatChanged(RoomPlayerInfo seat) => CheckBankrupts();

    void CheckBankrupts()
    {
        var players = _board.PlayersHolder.Players;
        // A player who lost the connection counts as out, just like a bankrupt one.
        bool IsOut(Player player) => player.IsBankrupt || !player.IsConnected;
        // In pairs, one team with both players out decides it. Otherwise fewer than two must
        // remain: of four players, three out leave 1.
        bool isWon = _board.RoomSettings.GameModeSettings.ModeTwoWithTwo
            ? players.Where(IsOut).GroupBy(player => player.Team).Any(team => team.Count() == 2)
            : players.Count(player => !IsOut(player)) < 2;
        if (isWon)
            Events.InformPlayerWonBankrupt();
    }
}
