namespace Mercavia;

/// <summary>How a match was won.</summary>
public enum WinType
{
    None = 0,

    /// <summary>By the last player or team standing, or the richest when time is over.</summary>
    Last = 1,

    Line = 2,
    Tripple = 3,
    Resort = 4,
}

/// <summary>What the winners of a match get.</summary>
public enum AwardType
{
    None = 0,
    TournamentPoints = 1,
    TournamentPointsV22 = 2,
    Chips = 3,
    Hearts = 4,
}
