namespace Mercavia.Services;

/// <summary>A number that players can be proud of before others. Their choice is kept by these values.</summary>
public enum PublicProfileAchievementType
{
    None = 0,
    WinCount = 1,
    ChipsAmount = 2,
    GoldAmount = 3,
    TotalTurnsCount = 4,
    BuiltHotelsCount = 5,
    ThreeMonopolyWinCount = 6,
    LineMonopolyWinCount = 7,
    ResortWinCount = 8,
}
