namespace Mercavia;

/// <summary>A number that players can be proud of before others. The backend keeps their choice by these values.</summary>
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

/// <summary>How somebody's matches go, as far as he wants others to know.</summary>
public enum PublicProfileAnalyticsType
{
    None = 0,
    LastGameResult = 1,
    WinRate = 2,
    ThreeMonopolyWinPortion = 3,
    LineMonopolyWinPortion = 4,
    ResortWinPortion = 5,
    TimeoutWinPortion = 6,
}
