namespace Mercavia;

/// <summary>What can happen on a cell: before a turn that begins there, after a move that ends there, or when a pawn passes.</summary>
public enum CellCommand
{
    Undefined = 0,
    SelectTournamentCellAfter = 1,
    ChanceCellAfter = 2,
    CityOrResortAfter = 3,
    TaxCellAfter = 4,
    LostIslandAfter = 5,
    LostIslandBefore = 6,
    TravelNextTurnAfter = 7,
    TripAroundTheWorldBefore = 8,
    StartCellAfter = 9,
    StartCellPass = 10,
    ThrowDice = 11,
    SetRogueTrap = 12,
    EscapeRogueTrap = 13,
    TravelAfter = 14,
    SetCourtTrap = 15,
    SelectTeaParty = 16,
    RandomTravelNextTurnAfter = 17,
    RandomTripAroundTheWorldBefore = 18,
}

/// <summary>
/// Registers a command for what happens on a cell. It needs a constructor that takes the board and the cell. One object serves every
/// landing of a match, so each run must start afresh.
/// </summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
public sealed class OnCellAttribute(CellCommand command) : Attribute
{
    public CellCommand Command { get; } = command;

    /// <summary>The lesson's own form of a command.</summary>
    public bool InTutorial { get; init; }
}
