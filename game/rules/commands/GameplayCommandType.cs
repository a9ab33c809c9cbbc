namespace Mercavia;

/// <summary>Changes to a board that others can ask for, by <see cref="IBoardManager.CreateAndAddCommand"/>.</summary>
public enum GameplayCommandType
{
    Undefined = 0,

    /// <summary>Takes the ids of cells and whether they blink.</summary>
    BlinkCellsCommand = 1,

    /// <summary>Takes the ids of cells.</summary>
    SetupFestivalCommand = 2,

    /// <summary>Takes nothing, or the cells of players by their ids.</summary>
    SpawnCharactersCommand = 3,

    /// <summary>Takes a place in the order of seats.</summary>
    SelectFirstPlayerCommand = 4,

    /// <summary>Takes who hands decisions to the board, and a player's id.</summary>
    PlayerThrowDiceCommand = 5,

    /// <summary>Takes a player's id and a number of cells.</summary>
    PlayerMoveCommand = 6,

    ShowGamePlayWindow = 7,
    SetTournamentWithConfigCommand = 8,
}
