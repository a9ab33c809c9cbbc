namespace Mercavia.Services;

/// <summary>How long who waits for whom before a match, in milliseconds.</summary>
static class Times
{
    /// <summary>That are counted down to a match for chips.</summary>
    public const int Count = 10_000;

    /// <summary>That are left at least when somebody has just come, and once nobody else can.</summary>
    public const int LastCount = 3000;

    /// <summary>After the count, for the word of whoever has left at its last moment.</summary>
    public const int Grace = 1000;

    /// <summary>Of a match in which somebody who leaves it has let the others down.</summary>
    public const int ToSettle = 60_000;

    /// <summary>For which somebody isn't seated with others when he has let them down twice. The next time it's twice as long, and so on.</summary>
    public const int Pause = 15_000;

    /// <summary>After which it's forgotten.</summary>
    public const int ToForget = 10 * 60_000;

    /// <summary>In which somebody reads what is played among strangers. Then whoever comes may have his seat.</summary>
    public const int ToRead = 5000;

    /// <summary>After which somebody who is cut off is missing.</summary>
    public const int Absence = 3000;

    /// <summary>For which his seat waits for him where everybody pays, and among friends: a minute, and time to find back.</summary>
    public const int OfSeat = 5000,
        OfFriend = 90_000;

    /// <summary>For which a host's word keeps somebody away who knows his table's number. Whom he blocks doesn't come back at all.</summary>
    public const int SentAway = 60_000;

    /// <summary>In which somebody says to friends who he is, and the host's game gives him a place. It may stand still for a moment.</summary>
    public const int ToPlace = 45_000;

    /// <summary>After which a master leads no longer who lets all wait that are ready; and then his heir.</summary>
    public const int OfMaster = 60_000,
        OfHeir = 10_000;
}
