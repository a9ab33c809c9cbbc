using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>The start and the end of matches. Who plays and who won isn't for a player to say: his call only asks that it be looked up.</summary>
static class MatchFunctions
{
    /// <summary>From everybody in a room with a bet, once its lobby is closed. Who has no stake there is refused.</summary>
    [CloudFunction("startGameV2")]
    static void Start(BackendCall call)
    {
        new MatchBook(call).Open(FindNoted(call));
        if (!HasStarted(call))
            throw new FunctionException("The player has no stake in the match");
    }

    /// <summary>
    /// From a master whom too few others have stayed with to begin: whoever led before him may have started the match. If not, the player's
    /// stake is his again, and nobody can start it with him any more.
    /// </summary>
    [CloudFunction("checkGameStarted")]
    static bool CheckStarted(BackendCall call)
    {
        bool hasStarted = HasStarted(call);
        if (!hasStarted)
            BetFunctions.Take(call, call.PlayerId);
        return hasStarted;
    }

    static bool HasStarted(BackendCall call) => new MatchBook(call).Find(FindNoted(call).Id)?.Match.Players.Contains(call.PlayerId) == true;

    /// <summary>From everybody in a match without a bet.</summary>
    [CloudFunction("startGameV2NoBet")]
    static void StartNoBet(BackendCall call)
    {
        if (FindNoted(call) is { Stake: 0 } match)
            new MatchBook(call).Open(match);
    }

    /// <summary>The same answer for everybody, however often they ask. Until the match has ended it's refused.</summary>
    [CloudFunction("finishGameV2")]
    static FinishGameResponse Finish(BackendCall call, FinishRequest request)
    {
        var book = new MatchBook(call);
        var id = book.FindLast(call.PlayerId, request.RoomId) ?? throw new FunctionException("There is no such match");
        if (book.Find(id) is not { Result: { } result } entry)
        {
            result = call.Matches?.Judge(id, call.PlayerId) ?? throw new FunctionException("The match hasn't ended");
            entry = book.Close(id, result);
        }
        return new FinishGameResponse(
            result.WinType ?? "None",
            result.Players.FirstOrDefault()?.Seat,
            [.. result.Players.Where(player => player.PlayerId != null).Select(player => Describe(player, result, entry))]
        );
    }

    static NotedMatch FindNoted(BackendCall call) =>
        call.Matches?.Find(call.PlayerId) ?? throw new FunctionException("The player is in no match");

    static FinishGamePlayer Describe(MatchPlayer player, MatchResult result, MatchBook.Entry entry)
    {
        // The game adds the stake again when it shows the sum.
        var reward = entry.Rewards!.GetValueOrDefault(player.PlayerId!) - entry.Match.Stake;
        return new(
            player.Seat,
            player.PlayerId!,
            player.Score,
            player.IsWinner ? result.WinType ?? "None" : "None",
            player.IsWinner,
            player.IsAbsent,
            player.Hotels,
            reward,
            reward != 0 ? "ch" : null
        );
    }

    /// <summary>The rest of what the game sends is its own opinion.</summary>
    sealed record FinishRequest(string? RoomId = null);

    sealed record FinishGameResponse(
        [property: JsonPropertyName("winFeedbackType")] string WinFeedbackType,
        [property: JsonPropertyName("winnerPlayerId")] string? WinnerPlayerId,
        [property: JsonPropertyName("players")] IReadOnlyList<FinishGamePlayer> Players
    );

    sealed record FinishGamePlayer(
        [property: JsonPropertyName("playerId")] string PlayerId,
        [property: JsonPropertyName("playfabId")] string PlayfabId,
        [property: JsonPropertyName("score")] long Score,
        string WinType,
        [property: JsonPropertyName("win")] bool Win,
        [property: JsonPropertyName("isDisconnected")] bool IsDisconnected,
        [property: JsonPropertyName("builtHotels")] int BuiltHotels,
        [property: JsonPropertyName("reward")] int Reward,
        [property: JsonPropertyName("awardType")] string? AwardType
    );
}
