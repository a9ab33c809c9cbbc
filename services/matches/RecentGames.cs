using System.Text.Json;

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
    static void Start(BackendCall call, StartGameInfo start)
    {
        if (call.FindMatch() is not { } match || match.Room != start.RoomId)
            throw new FunctionException("The player is in no such match");
        start.GameInfo?.GameSettings?.Check();
        var games = Read(call, call.PlayerId);
        // Who comes back says it again, and by then it may have ended.
        if (games.Exists(game => game.RoomId == match.Room))
            return;
        var info = new RecentGameInfo(start.GameInfo?.GameSettings, match.Stake > 0 ? new("ch", match.Stake) : null, match.Players);
        Write(call, call.PlayerId, [new(match.Room, Milliseconds(call), null, info, null, "unfinished"), .. games]);
    }

    /// <summary>From everybody who has seen the result, as he has seen it: a <see cref="GameFinishData"/> as JSON.</summary>
    [CloudFunction("saveGameFinishData")]
    static void SaveResult(BackendCall call, string json)
    {
        if (json.Length > MaxResultLength)
            throw new FunctionException("The result is too long");
        var seen = BackendJson.Read<GameFinishData>(json);
        Change(call, call.PlayerId, seen.RoomId, game => game with { GameFinishData = seen.Data });
    }

    /// <summary>
    /// How the player's last match ended that he has paid for, if that was without him and he doesn't know: at another device nothing reminds him of it.
    /// </summary>
    [CloudFunction("tellMissedGame")]
    static MissedGame TellMissed(BackendCall call)
    {
        var book = new MatchBook(call);
        if (book.FindLast(call.PlayerId) is { } id && book.Find(id) is { Result: null, Match: { HasPrice: true } match })
        {
            call.LeaveTo(match.Region);
            book.CloseEnded(call.PlayerId);
            // Who has left it himself, maybe at another device, misses nothing.
            if (book.Find(id) is { Result: null } entry)
                return new MissedGame(
                    GoesOn: !Read(call, call.PlayerId).Exists(game => game.RoomId == match.Room && game.GameStatus == "leaved"),
                    IsForHonour: entry.IsForHonour(call.PlayerId)
                );
        }
        var games = Read(call, call.PlayerId);
        var missed = games.Find(static game =>
            game is { IsTold: false, GameFinishData: null, GameStartInfo: { Bet: not null } or { GameSettings.ModeTournament: true } }
        );
        if (missed != null)
            Write(call, call.PlayerId, [.. games.Select(static game => game with { IsTold = true })]);
        return new MissedGame(missed);
    }

    [CloudFunction("setRecentGameStatusLeaved")]
    static void Leave(BackendCall call, string roomId)
    {
        // That it has begun may be heard later, if the store was silent then.
        var book = new MatchBook(call);
        if (book.FindLast(call.PlayerId) is { } id && book.Find(id) is { } entry && entry.Match.Room == roomId)
            Note(call, call.PlayerId, entry, "leaved");
        Change(call, call.PlayerId, roomId, game => game.GameStatus == "unfinished" ? game with { GameStatus = "leaved" } : game);
    }

    [CloudFunction("GetRecentGamesInfo")]
    static Dictionary<string, RecentGame> Get(BackendCall call, string playerId) =>
        Read(call, playerId)
            .ToDictionary(
                game => game.RoomId,
                game => game.GameFinishData is { } seen && HasStrangeFace(call, seen) ? game with { GameFinishData = null } : game
            );

    /// <summary>Whoever opens the result fetches the pictures that it names.</summary>
    static bool HasStrangeFace(BackendCall call, JsonElement data) =>
        data.ValueKind switch
        {
            JsonValueKind.Array => data.EnumerateArray().Any(part => HasStrangeFace(call, part)),
            JsonValueKind.Object => data.EnumerateObject()
                .Any(member =>
                    member.Value.ValueKind == JsonValueKind.String
                        ? member.Name.Equals(nameof(Profile.AvatarUrl), StringComparison.OrdinalIgnoreCase)
                            && member.Value.GetString() is { Length: > 0 } address
                            && !Wardrobe.IsFace(call.Settings, address)
                        : HasStrangeFace(call, member.Value)
                ),
            _ => false,
        };

    /// <summary>Notes how a match ended for each of its players.</summary>
    public static void Finish(BackendCall call, MatchBook.Entry entry)
    {
        var (match, result) = (entry.Match, entry.Result!);
        foreach (var player in match.Players)
        {
            int place = result.Players.ToList().FindIndex(seat => seat.PlayerId == player);
            var seat = place < 0 ? null : result.Players[place];
            var played = place < 0 ? null : PlayedMatch.Of(entry, place);
            // Whatever his profile counts stands in its list.
            bool isCounted = match.HasPrice || played?.Result.WinType != null;
            if (isCounted && Residents.Find(player) == null && call.Accounts.Profile(player) != null)
                Note(call, player, entry, seat is { HasLeft: true } ? "leaved" : "unfinished");
            string Conclude(string status) =>
                result.WinType == null ? status
                : seat is { IsWinner: true } ? "win"
                // Who is out is free to go.
                : status == "leaved" && seat is not { IsOut: true } ? status
                : "lose";
            // Who has left, or was there when he was ruined, knows that he has lost. His partner could still win for both.
            bool isTold = seat is { IsWinner: false } && (seat.HasLeft || seat.HasSeenRuin && !match.HasPartners);
            Change(call, player, match.Room, game =>
                game with
                {
                    GameFinishTime = Milliseconds(call),
                    GameStatus = Conclude(game.GameStatus),
                    Won = match.Stake > 0 ? entry.Rewards!.GetValueOrDefault(player) - match.Stake : null,
                    Cups = match.IsTournament && played != null ? MatchCups.Count(call, played) : null,
                    IsTold = isTold,
                    IsUncounted = played is { IsUncounted: true },
                }
            );
        }
    }

    /// <summary>In a match without a price nobody says that he is there; nor has he in another whose program ended as it began.</summary>
    static void Note(BackendCall call, string player, MatchBook.Entry entry, string status)
    {
        var (match, games) = (entry.Match, Read(call, player));
        if (games.Exists(game => game.RoomId == match.Room))
            return;
        var settings = entry.Result?.Settings ?? new GameSettings(ModeTournament: match.IsTournament);
        var info = new RecentGameInfo(settings, match.Stake > 0 ? new("ch", match.Stake) : null, match.Players);
        Write(
            call,
            player,
            [new(match.Room, new DateTimeOffset(entry.Began).ToUnixTimeMilliseconds(), null, info, null, status), .. games]
        );
    }

    static void Change(BackendCall call, string player, string room, Func<RecentGame, RecentGame> change)
    {
        var games = Read(call, player);
        if (games.FindIndex(game => game.RoomId == room) is var place and >= 0)
        {
            games[place] = change(games[place]);
            Write(call, player, games);
        }
    }

    static List<RecentGame> Read(BackendCall call, string player) => call.Data.ReadState<List<RecentGame>>(player, Key) ?? [];

    /// <summary>The oldest make room.</summary>
    static void Write(BackendCall call, string player, List<RecentGame> games)
    {
        games = [.. games.Take(MaxGames)];
        while (!PlayerData.HasRoom(BackendJson.Write(games)))
            games.RemoveAt(games.Count - 1);
        call.Data.WriteState(player, Key, games);
    }

    static long Milliseconds(BackendCall call) => new DateTimeOffset(call.Now).ToUnixTimeMilliseconds();
}

/// <summary>The result of a match as a player has seen it.</summary>
/// <param name="Data">The game's own record, which only the game reads.</param>
[JsonCamelCase]
public sealed record GameFinishData(string RoomId, JsonElement Data);

/// <summary>A match in a player's profile.</summary>
/// <param name="GameStartTime">In milliseconds since 1970, like its end.</param>
/// <param name="GameFinishData">The data of a <see cref="Services.GameFinishData"/>.</param>
/// <param name="GameStatus">"unfinished", "leaved", "win" or "lose".</param>
/// <param name="Won">Chips that he took from the others, below 0 for what he lost; null without a bet, and before the end.</param>
/// <param name="Cups">What a match of a tournament has brought him; null for others, and before the end.</param>
/// <param name="IsTold">He has heard how it ended, though he didn't see the result. Null before the end.</param>
/// <param name="IsUncounted">As in <see cref="PlayedMatch.IsUncounted"/>.</param>
[JsonCamelCase]
public sealed record RecentGame(
    string RoomId,
    long GameStartTime,
    long? GameFinishTime,
    RecentGameInfo GameStartInfo,
    JsonElement? GameFinishData,
    string GameStatus,
    long? Won = null,
    int? Cups = null,
    bool? IsTold = null,
    bool IsUncounted = false
);

/// <param name="Game">The last one that ended without the player, and of which he hasn't heard. Null for none.</param>
/// <param name="GoesOn">His match hasn't ended yet.</param>
/// <param name="IsForHonour">Nor can anybody take his stake there.</param>
[JsonCamelCase]
public sealed record MissedGame(RecentGame? Game = null, bool GoesOn = false, bool IsForHonour = false);

[JsonCamelCase]
public sealed record RecentGameInfo(GameSettings? GameSettings, RecentGameBet? Bet, IReadOnlyList<string> Players);

public sealed record RecentGameBet(string Currency, long Amount);
