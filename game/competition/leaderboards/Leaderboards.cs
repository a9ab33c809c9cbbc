namespace Mercavia;

/// <summary>What players can be best at. Stored as its number.</summary>
public enum Leaderboards
{
    MonthlyChips = 0,
    StarDust = 1,
    WinCount = 2,
    TournamentPoints = 3,
    Daily = 4,
    Leagues = 5,
}
