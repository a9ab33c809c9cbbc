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
