namespace Mercavia.Services;

/// <summary>
/// What the rooms ask of those who know the game and its accounts. Where somebody is missing who could tell, everybody is believed, as in a
/// match without a backend. Null stands for an answer that can't be given at present.
/// </summary>
public sealed record RoomCounsel
{
    /// <summary>Whether games of a version play by the same rules as this server. Without an answer all do.</summary>
    public Func<string, bool>? Fits { get; init; }

    /// <summary>Which users have seats, by a lobby's log. Without an answer every member has one.</summary>
    public Func<MatchLog, IReadOnlyCollection<string>?>? FindPlayers { get; init; }

    /// <summary>
    /// How many decisions a match has taken, by its log. Without an answer players may send any. It may take long: no room waits for it.
    /// </summary>
    public Func<MatchLog, Task<int?>>? CountDecisions { get; init; }

    /// <summary>Takes the stakes of a match, all or none, and tells who can't pay. It's asked until it can tell.</summary>
    public Func<NotedMatch, Task<IReadOnlyList<string>?>>? Begin { get; init; }

    /// <summary>Which of these users are friends of one who wants to know whether they're here. Nobody else hears that.</summary>
    public Func<string, IReadOnlyList<string>, Task<IReadOnlyList<string>>>? FindFriends { get; init; }

    /// <summary>Whether a user may say something to his room, where he has this number.</summary>
    public Func<string, int, (byte Code, object? Content), ValueTask<bool>>? MaySay { get; init; }
}
