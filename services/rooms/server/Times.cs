namespace Mercavia.Services;

/// <summary>How long who waits for whom, in milliseconds.</summary>
static class Times
{
    /// <summary>That are counted down to a match for chips.</summary>
    public const int Count = 10_000;

    /// <summary>The same at a table that has filled up since fewer were enough, and for who comes late.</summary>
    public const int ShortCount = 3000;

    /// <summary>After which who was in a count plays, whoever has left it.</summary>
    public const int OfLine = 2 * Count;

    /// <summary>After the count, for the word of whoever has left at its last moment.</summary>
    public const int Grace = 1000;

    /// <summary>After which somebody who is cut off is missing.</summary>
    public const int Absence = 3000;

    /// <summary>For which his seat waits for him before a match: a minute, and time to find back.</summary>
    public const int OfSeat = 90_000;

    /// <summary>The same in a match for chips. Then he comes back as one of its players.</summary>
    public const int OfPlayer = 5000;

    /// <summary>For which a host's word keeps somebody away who knows his table's number. Whom he blocks doesn't come back at all.</summary>
    public const int SentAway = 60_000;

    /// <summary>In which somebody says to friends who he is, and the host's game gives him a place. It may stand still for a moment.</summary>
    public const int ToBeSeen = 45_000;

    /// <summary>After which a master leads no longer who lets all wait that are ready; and then his heir.</summary>
    public const int OfMaster = 60_000,
        OfHeir = 10_000;

    /// <summary>For which a match waits when all its players are cut off.</summary>
    public const int OfMatch = 5 * 60_000;

    /// <summary>In which a match takes some decisions, or it's broken off. Friends may go and eat.</summary>
    public const int Silence = 10 * 60_000,
        FreeSilence = 12 * 3_600_000;
}
