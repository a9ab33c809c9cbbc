using System.Globalization;

namespace Mercavia;

/// <summary>Writes the conditions under which a player wants to come into a room.</summary>
static class MatchmakingFilter
{
    /// <param name="properties">Of the room that he looks for. What they say of players is said of him.</param>
    /// <param name="ownPlatform">Only rooms of this platform, unless he and the room take others; null for any.</param>
    public static string Build(IReadOnlyDictionary<string, object?> properties, MercaviaPlatform? ownPlatform, bool takesOthers) =>
        string.Join(" AND ", properties.SelectMany(property => Build(property.Key, property.Value, ownPlatform, takesOthers)));

    static IEnumerable<string> Build(string key, object? value, MercaviaPlatform? ownPlatform, bool takesOthers) =>
        key switch
        {
            MatchmakingConst.StateKey => [$"{key} < {(int)RoomState.ConfirmStart}"],
            // Nobody in the room whom he blocks, and nobody who blocks him.
            MatchmakingConst.BlockedPlayers => Exclude(MatchmakingConst.CurrentPlayers, value),
            MatchmakingConst.CurrentPlayers => Exclude(MatchmakingConst.BlockedPlayers, value),
            MatchmakingConst.IsCrossPlatform when ownPlatform is { } platform => [RestrictPlatforms(value, platform, takesOthers)],
            MatchmakingConst.IsCrossPlatform => [],
            _ => [Compare(key, value)],
        };

    public static string[] Split(object? text, char separator) =>
        (text as string ?? "").Split(separator, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    public static string Compare(string key, object? value) =>
        value is string text ? $"{key} = {Quote(text)}" : string.Create(CultureInfo.InvariantCulture, $"{key} = {value}");

    /// <summary>Only rooms where that user sits.</summary>
    public static string With(string userId) => $"{MatchmakingConst.CurrentPlayers} LIKE {Quote($"%{userId}%")}";

    static IEnumerable<string> Exclude(string key, object? ids) => Split(ids, ' ').Select(id => $"{key} NOT LIKE {Quote($"%{id}%")}");

    static string RestrictPlatforms(object? value, MercaviaPlatform platform, bool takesOthers)
    {
        var filled = Enumerable
            .Range(1, MatchmakingConst.MaxPlayersInGameRoom)
            .Select(count => $"{MatchmakingConst.ConnectedPlatforms} == \"{string.Join('.', Enumerable.Repeat(platform, count))}\"");
        string same = $"({string.Join(" OR ", filled)})";
        return takesOthers ? $"({MatchmakingConst.IsCrossPlatform} = {value} OR {same})" : same;
    }

    // Texts come from other players, too. One with both kinds of quotes would be of no room.
    static string Quote(string text) => text.Contains('"') ? $"'{text.Replace('\'', '"')}'" : $"\"{text}\"";
}
