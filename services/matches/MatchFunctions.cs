using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>The start and the end of matches. Who plays and who won isn't for a player to say: his call only asks that it be looked up.</summary>
static class MatchFunctions
{
    /// <summary>From everybody in a match with a price, once its room has told that it begins. Who has no stake there is refused.</summary>
    [CloudFunction("startGameV2")]
    static void Start(BackendCall call, StartGameInfo match)
    {
        // The store knows it also while one server hands its rooms to the next.
        if (new MatchBook(call).FindLast(call.PlayerId, match.RoomId) == null)
            throw new FunctionException("The player has no stake in the match");
    }

    /// <summary>From everybody in a match without a bet.</summary>
    [CloudFunction("startGameV2NoBet")]
    static void StartNoBet(BackendCall call, StartGameInfo _)
    {
        if (FindNoted(call) is { HasPrice: false } match)
            new MatchBook(call).Open(match);
    }

    /// <summary>Whether the player's stake comes back to him however his match ends.</summary>
    /// <param name="room">The short id of its room.</param>
    [CloudFunction("isForHonour")]
    static bool IsForHonour(BackendCall call, string room)
    {
        var book = new MatchBook(call);
        return book.FindLast(call.PlayerId, room) is { } id && book.Find(id)!.IsForHonour(call.PlayerId);
    }

    /// <summary>The same answer for everybody, however often they ask. Until the match has ended it's refused.</summary>
    [CloudFunction("finishGameV2")]
    static FinishGameResponse Finish(BackendCall call, FinishGameRequest request)
    {
        var book = new MatchBook(call);
        var id = book.FindLast(call.PlayerId, request.RoomId) ?? throw new FunctionException("There is no such match");
        var entry = book.Find(id)!;
        if (entry.Result is not { } result)
        {
            call.LeaveTo(entry.Match.Region);
            result = call.Judge(id, call.PlayerId) ?? throw new FunctionException("The match hasn't ended");
            entry = book.Close(id, result);
            result = entry.Result!;
        }
        return new FinishGameResponse(
            result.WinType ?? "None",
            result.Players.FirstOrDefault()?.Seat,
            [
                .. result
                    .Players.Index()
                    .Where(player => player.Item.PlayerId != null)
                    .Select(player => Describe(call, player.Item, player.Index, result, entry)),
            ]
        );
    }

    static NotedMatch FindNoted(BackendCall call) => call.FindMatch() ?? throw new FunctionException("The player is in no match");

    static FinishGamePlayer Describe(BackendCall call, MatchPlayer player, int place, MatchResult result, MatchBook.Entry entry)
    {
        // The game adds the stake again when it shows the sum. In a tournament people play for cups.
        var played = PlayedMatch.Of(entry, place);
        var (reward, type) = entry.Match.IsTournament
            ? (MatchCups.Count(call, played), Tournaments.Points)
            : (played.Won, Currencies.Chips);
        return new(
            player.Seat,
            player.PlayerId!,
            player.Score,
            player.IsWinner ? result.WinType ?? "None" : "None",
            player.IsWinner,
            player.IsAbsent,
            player.Hotels,
            reward,
            reward != 0 || entry.Match.Stake > 0 ? type : null,
            IsBankrupt: player.IsOut,
            IsUncounted: played.IsUncounted
        );
    }
}

/// <summary>A match as one of its clients sees it when it starts.</summary>
/// <param name="RoomId">The room's name, or its short id before it's needed.</param>
/// <param name="Players">Ids at the backend, by their seats.</param>
/// <param name="Master">Who leads the room, in a match without a bet.</param>
[JsonCamelCase]
public sealed record StartGameInfo(
    string RoomId,
    bool IsMaster = false,
    IReadOnlyList<string>? Players = null,
    string? MapName = null,
    GameInfo? GameInfo = null,
    string? Master = null
);

/// <summary>A match as one of its clients saw it end.</summary>
/// <param name="RoomId">The room's short id; null for the player's last match.</param>
/// <param name="WinnerPlayerId">His id in the room.</param>
[JsonCamelCase]
public sealed record FinishGameRequest(
    string? RoomId,
    string? WinFeedbackType,
    string? WinnerPlayerId,
    GameSettings? GameSettings,
    Bet? Bet
);

/// <summary>How a match ended, and what everybody gets.</summary>
/// <param name="WinFeedbackType">The game's word for how it was won; "None" when it was broken off.</param>
/// <param name="WinnerPlayerId">His id in the room.</param>
[JsonCamelCase]
public sealed record FinishGameResponse(string WinFeedbackType, string? WinnerPlayerId, IReadOnlyList<FinishGamePlayer> Players);

/// <param name="PlayerId">His id in the room.</param>
/// <param name="PlayfabId">His id at the backend.</param>
/// <param name="AwardType">The currency of the reward, or the statistic; null for none.</param>
/// <param name="FakeReward">Shown in place of hearts.</param>
/// <param name="IsUncounted">As in <see cref="PlayedMatch.IsUncounted"/>.</param>
[JsonCamelCase]
public sealed record FinishGamePlayer(
    string PlayerId,
    string PlayfabId,
    long Score,
    [property: JsonPropertyName("WinType")] string WinType,
    bool Win,
    bool IsDisconnected,
    int BuiltHotels,
    int Reward,
    string? AwardType,
    int FakeReward = 0,
    bool IsBankrupt = false,
    bool IsUncounted = false
);
