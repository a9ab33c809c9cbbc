/*
 * Turns each cell's type into up to three commands: before a turn, after a landing and on passing.
 * All are created with this object through CellCommandFactory, so an unhandled cell type or an
 * unregistered command fails here and not in mid-match. Later calls only look them up by cell id.
 */
namespace Mercavia;

/// <summary>The commands of all cells of a board, made once for a match.</summary>
public sealed class CellCommands(IBoardManager board)
{
    /// <summary>
    /// A cell's place in this list serves as its id, so GetAllCells must yield the cells in order
    /// of id, from 0 and without gaps.
    /// </summary>
    readonly IReadOnlyList<CellCommandsContainer> _containers = [.. board.Map.GetAllCells().Select(cell => Make(board, cell))];

    public CellCommandsContainer GetCommandsContainer(int cellId) => _containers[cellId];

    static CellCommandsContainer Make(IBoardManager board, Cell cell)
    {
        var (before, after, pass) = Of(cell.CellData.CellType);
        // Cells don't share instances, even for the same command, since each is bound to its cell.
        GameplayCommand? Create(CellCommand command) => CellCommandFactory.Create(command, board, cell);
        return new(Create(before), Create(after), Create(pass));
    }

    /// <summary>
    /// Here default is CellCommand.Undefined, for which the factory returns null. A Start cell thus
    /// gets three commands, while a Tax cell gets two and a null PassCell.
    /// </summary>
    static (CellCommand Before, CellCommand After, CellCommand Pass) Of(CellType type) =>
        type switch
        {
            CellType.City or CellType.Resort or CellType.Obelisk or CellType.AliceRoom => (
                CellCommand.ThrowDice,
                CellCommand.CityOrResortAfter,
                default
            ),
            CellType.Start => (CellCommand.ThrowDice, CellCommand.StartCellAfter, CellCommand.StartCellPass),
            CellType.Island => (CellCommand.LostIslandBefore, CellCommand.LostIslandAfter, default),
            CellType.Chance => (CellCommand.ThrowDice, CellCommand.ChanceCellAfter, default),
            CellType.Tournament => (CellCommand.ThrowDice, CellCommand.SelectTournamentCellAfter, default),
            CellType.TravelNextTurn => (CellCommand.TripAroundTheWorldBefore, CellCommand.TravelNextTurnAfter, default),
            CellType.Tax => (CellCommand.ThrowDice, CellCommand.TaxCellAfter, default),
            CellType.RogueTrap => (CellCommand.EscapeRogueTrap, CellCommand.SetRogueTrap, default),
            CellType.Travel => (CellCommand.TripAroundTheWorldBefore, CellCommand.TravelAfter, default),
            CellType.Court => (CellCommand.EscapeRogueTrap, CellCommand.SetCourtTrap, default),
            CellType.TeaParty => (CellCommand.ThrowDice, CellCommand.SelectTeaParty, default),
            CellType.TravelWonderland => (CellCommand.RandomTripAroundTheWorldBefore, CellCommand.RandomTravelNextTurnAfter, default),
            _ => throw new NotSupportedException($"Unhandled cell type {type}"),
        };
}
