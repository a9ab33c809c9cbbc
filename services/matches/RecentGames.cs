using System.Text.Json;
using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>The last matches of a player, for his public profile. What he says of them only decorates: how they ended is the server's word.</summary>
static class RecentGames
{
    const string Key = "RecentGames";
    const int MaxGames = 20;

    /// <summary>In characters.</summary>
    const int MaxResultLength = 16 * 1024;

    /// <summary>From everybody in a match that has begun.</summary>
    [CloudFunction("SetGameStartInfo")]
    static void Start(BackendCall call, StartInfo start)
    {
        if (call.Matches?.Find(call.PlayerId) is not { } match || match.Room != start.RoomId)
            throw new FunctionException("The player is in no such match");
        var info = new GameInfo(start.GameInfo?.GameSettings, match.Stake > 0 ? new("ch", match.Stake) : null, match.Players);
        var games = Read(call, call.PlayerId).FindAll(game => game.Room != match.Room);
        Write(call, call.PlayerId, [new(match.Room, Milliseconds(call), null, info, null, "unfinished"), .. games]);
    }

    /// <summary>From everybody who has seen the result, as he has seen it: JSON of a record with "roomId" and "data".</summary>
    [CloudFunction("saveGameFinishData")]
    static void SaveResult(BackendCall call, string json)
    {
        if (json.Length > MaxResultLength)
            throw new FunctionException("The result is too long");
        var seen = JsonSerializer.Deserialize<FinishData>(json, BackendJson.Arguments) ?? throw new JsonException("The result is null.");
        Change(call, call.PlayerId, seen.RoomId, game => game with { Result = seen.Data });
    }

    [CloudFunction("setRecentGameStatusLeaved")]
    static void Leave(BackendCall call, string roomId) =>
        Change(call, call.PlayerId, roomId, game => game.Status == "unfinished" ? game with { Status = "leaved" } : game);

    [CloudFunction("GetRecentGamesInfo")]
    static Dictionary<string, RecentGame> Get(BackendCall call, string playerId) => Read(call, playerId).ToDictionary(game => game.Room);

    /// <summary>Notes how a match ended for each of its players.</summary>
    public static void Finish(BackendCall call, NotedMatch match, MatchResult result)
    {
        var winners = result.Players.Where(player => player.IsWinner).Select(player => player.PlayerId).ToHashSet();
        foreach (var player in match.Players)
            Change(call, player, match.Room, game => game with { Finish = Milliseconds(call), Status =
                        result.WinType == null ? game.Status
                        : winners.Contains(player) ? "win"
                        : game.Status == "leaved" ? game.Status
                        : "lose" });
    }

    static void Change(BackendCall call, string player, string room, Func<RecentGame, RecentGame> change)
    {
        var games = Read(call, player);
        if (games.FindIndex(game => game.Room == room) is var place and >= 0)
        {
            games[place] = change(games[place]);
            Write(call, player, games);
        }
    }

    static List<RecentGame> Read(BackendCall call, string player) => call.Data.ReadState<List<RecentGame>>(player, Key) ?? [];

    static void Write(BackendCall call, string player, List<RecentGame> games) =>
        call.Data.WriteState(player, Key, games.Take(MaxGames).ToList());

    static long Milliseconds(BackendCall call) => new DateTimeOffset(call.Now).ToUnixTimeMilliseconds();

    sealed record StartInfo(string RoomId, StartedGame? GameInfo = null);

    sealed record StartedGame(JsonElement? GameSettings = null);

    sealed record FinishData(string RoomId, JsonElement Data);

    sealed record RecentGame(
        [property: JsonPropertyName("roomId")] string Room,
        [property: JsonPropertyName("gameStartTime")] long Start,
        [property: JsonPropertyName("gameFinishTime")] long? Finish,
        [property: JsonPropertyName("gameStartInfo")] GameInfo Info,
        [property: JsonPropertyName("gameFinishData")] JsonElement? Result,
        [property: JsonPropertyName("gameStatus")] string Status
    );

    sealed record GameInfo(
        [property: JsonPropertyName("gameSettings")] JsonElement? Settings,
        [property: JsonPropertyName("bet")] Stake? Bet,
        [property: JsonPropertyName("players")] IReadOnlyList<string> Players
    );

    sealed record Stake(string Currency, long Amount);
}
