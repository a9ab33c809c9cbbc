using System.Collections.Concurrent;

namespace Mercavia.Services;

/// <summary>How much one client may ask of a server. A game that behaves stays far below; <see cref="LimitWatch"/> hears of who doesn't.</summary>
public sealed record ServerLimits
{
    /// <summary>Lines that one address may have open, such as a school's. The machine's own has no limit.</summary>
    public int LinesPerAddress { get; init; } = 2000;

    /// <summary>
    /// What one address adds to the store within an hour: boards, logs, reports and all else. Who adds little goes on all the same. The machine's own
    /// has no limit.
    /// </summary>
    public int MegabytesPerAddress { get; init; } = 20;

    /// <summary>Lines on which one player sits at tables or speaks.</summary>
    public int LinesPerPlayer { get; init; } = 16;

    /// <summary>What may wait for a player on these lines. Who doesn't read loses them.</summary>
    public int KilobytesWaiting { get; init; } = 4096;

    /// <summary>Requests of one player that are answered at the same time.</summary>
    public int CallsAtOnce { get; init; } = 6;

    /// <summary>Requests of one player that wait for their turn. More are refused, and his game asks again. It begins with 75 in all.</summary>
    public int CallsWaiting { get; init; } = 100;

    /// <summary>Decisions that a player may send into a match beyond as many as it has taken from all.</summary>
    public int SpareDecisions { get; init; } = 100;

    /// <summary>Whatever else he may add to its log: changes of seats and of the room.</summary>
    public int LogEntries { get; init; } = 500;

    /// <summary>Letters of a player's own board, packed, as a room holds it. The largest that the editor can make has 4,500.</summary>
    public int RoomBoardLength { get; init; } = 12_000;

    /// <summary>Letters of the ids that a player keeps from his table: some 500 of them.</summary>
    public int RoomBlockListLength { get; init; } = 8_000;

    /// <summary>Letters of whatever else a room says of itself.</summary>
    public int RoomPropertyLength { get; init; } = 250;

    /// <summary>Numbers that no table has, by which a player may ask for one in an hour.</summary>
    public int WrongTablesPerHour { get; init; } = 60;

    /// <summary>How often a player may ask in an hour for gifts by codes that aren't right. The game asks twice for each, by either kind of code.</summary>
    public int WrongCodesPerHour { get; init; } = 100;
}

/// <summary>The limits that hold at present, and who ran into them: the operator reads that in one line a minute. Any thread may use it.</summary>
public sealed class LimitWatch
{
    /// <summary>Of each limit, in a line.</summary>
    const int MostNamed = 3;

    /// <summary>A crowd that comes only to run into limits mustn't fill the memory.</summary>
    const int MostKept = 10_000;

    readonly ConcurrentDictionary<(string Limit, string Who), int> _met = new();

    /// <summary>They change when the operator changes his settings: don't keep them.</summary>
    public ServerLimits Now { get; internal set; } = new();

    internal RecentCounts WrongCodes { get; } = new(RecentCounts.Hour);

    /// <param name="limit">As the operator calls it in his settings.</param>
    /// <param name="who">A player's id, or an address.</param>
    public void Note(string limit, string who)
    {
        if (_met.Count < MostKept || _met.ContainsKey((limit, who)))
            _met.AddOrUpdate((limit, who), 1, (_, times) => times + 1);
    }

    /// <summary>Who met which limit since it was last asked; null for nobody.</summary>
    public string? Describe()
    {
        var met = _met.Keys.Select(key => (key.Limit, key.Who, Times: _met.TryRemove(key, out int times) ? times : 0)).ToList();
        return met.Count == 0 ? null : string.Join("; ", met.GroupBy(each => each.Limit).OrderBy(limit => limit.Key).Select(Describe));
    }

    static string Describe(IGrouping<string, (string Limit, string Who, int Times)> limit)
    {
        var worst = limit.OrderByDescending(each => each.Times).Take(MostNamed).Select(each => $"{each.Who} {each.Times}×");
        int others = limit.Count() - MostNamed;
        return $"{limit.Key}: {string.Join(", ", worst)}{(others > 0 ? $" and {others} others" : "")}";
    }
}
