namespace Mercavia;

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
