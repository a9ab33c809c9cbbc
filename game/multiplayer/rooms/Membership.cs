namespace Mercavia;

/// <summary>
/// What a player writes of himself into the table of his room, so that filters find it or pass it over. Each adds himself when he comes and
/// takes himself out when he goes.
/// </summary>
/// <param name="Blocked">Ids with blanks between them.</param>
sealed record Membership(string Id, string Blocked, MercaviaPlatform Platform, bool TakesOtherPlatforms)
{
    public static bool Holds(IReadOnlyDictionary<string, object?> table, string id) =>
        Split(table.GetValueOrDefault(MatchmakingConst.CurrentPlayers), ' ').Contains(id);

    public static string[] Split(object? text, char separator) =>
        (text as string ?? "").Split(separator, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    /// <summary>What changes in the table when he comes.</summary>
    public Dictionary<string, object?> AddTo(IReadOnlyDictionary<string, object?> table) =>
        Write(
                [.. Read(table, MatchmakingConst.CurrentPlayers, ' '), Id],
                [.. Read(table, MatchmakingConst.ConnectedPlatforms, '.'), $"{Platform}"],
                [.. Read(table, MatchmakingConst.BlockedPlayers, ' '), .. Split(Blocked, ' ')],
                CountLonely(table) + (TakesOtherPlatforms ? 0 : 1)
            )
            .Append(KeyValuePair.Create<string, object?>(MatchmakingConst.IsWithoutCrossplay, !TakesOtherPlatforms))
            .Append(KeyValuePair.Create<string, object?>(MatchmakingConst.OwnPlatform, $"{Platform}"))
            .ToDictionary();

    /// <summary>What changes when he goes.</summary>
    public Dictionary<string, object?> TakeFrom(IReadOnlyDictionary<string, object?> table)
    {
        var blocked = Read(table, MatchmakingConst.BlockedPlayers, ' ');
        // Others may block the same players.
        foreach (string id in Split(Blocked, ' '))
            blocked.Remove(id);
        var players = Read(table, MatchmakingConst.CurrentPlayers, ' ');
        var platforms = Read(table, MatchmakingConst.ConnectedPlatforms, '.');
        int place = players.IndexOf(Id);
        if (place >= 0)
            players.RemoveAt(place);
        if (place >= 0 && place < platforms.Count)
            platforms.RemoveAt(place);
        return Write(players, platforms, blocked, CountLonely(table) - (TakesOtherPlatforms ? 0 : 1));
    }

    static Dictionary<string, object?> Write(List<string> players, List<string> platforms, List<string> blocked, int lonely) =>
        new()
        {
            [MatchmakingConst.ConnectedPlatforms] = string.Join('.', platforms),
            [MatchmakingConst.BlockedPlayers] = string.Join(' ', blocked),
            [MatchmakingConst.CurrentPlayers] = string.Join(' ', players),
            [MatchmakingConst.IsCrossPlatform] = lonely <= 0,
            [MatchmakingConst.PlayersWithoutCrossplayCount] = Math.Max(0, lonely),
        };

    static int CountLonely(IReadOnlyDictionary<string, object?> table) =>
        table.GetValueOrDefault(MatchmakingConst.PlayersWithoutCrossplayCount) as int? ?? 0;

    static List<string> Read(IReadOnlyDictionary<string, object?> table, string key, char separator) =>
        [.. Split(table.GetValueOrDefault(key), separator)];
}
