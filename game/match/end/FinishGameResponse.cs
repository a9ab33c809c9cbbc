using Newtonsoft.Json;

namespace Mercavia;

/// <summary>What the backend says of a match with a bet.</summary>
public sealed record FinishGameResponse
{
    [JsonProperty("winFeedbackType")]
    public WinType WinFeedbackType { get; init; }

    [JsonProperty("winnerPlayerId")]
    public string? WinnerID { get; init; }

    [JsonProperty("players")]
    public IReadOnlyList<FinishGamePlayer> Players { get; init; } = [];

    /// <summary>The result as this client has seen it, in the order and with the awards of the backend.</summary>
    public ResultWindowData Settle(ResultWindowData seen)
    {
        var lines = Players
            .Select(player =>
                seen.Winners.FirstOrDefault(line => line.PlayfabId == player.PlayFabID) is { } line
                    ? player.Settle(line, WinFeedbackType)
                    : null
            )
            .OfType<Winner>()
            .ToList();
        // Bots and guests have no account.
        lines.AddRange(seen.Winners.Where(line => lines.TrueForAll(other => other.PlayerSlot != line.PlayerSlot)));
        return new ResultWindowData(lines, seen.IsTeamMode, IsPublicTable: true, seen.GameModeSettings)
        {
            WinningCells = seen.WinningCells,
        };
    }
}

/// <summary>A player of that match.</summary>
public sealed record FinishGamePlayer
{
    /// <summary>His id in the room.</summary>
    [JsonProperty("playerId")]
    public string? PlayerSlot { get; init; }

    [JsonProperty("playfabId")]
    public string? PlayFabID { get; init; }

    [JsonProperty("score")]
    public uint Score { get; init; }

    public WinType WinType { get; init; }

    [JsonProperty("win")]
    public bool Win { get; init; }

    [JsonProperty("isBankrupt")]
    public bool IsBankrupt { get; init; }

    [JsonProperty("isDisconnected")]
    public bool IsDisconnected { get; init; }

    [JsonProperty("builtHotels")]
    public int BuiltHotels { get; init; }

    [JsonProperty("reward")]
    public int Reward { get; init; }

    /// <summary>Shown in place of hearts.</summary>
    [JsonProperty("fakeReward")]
    public int FakeReward { get; init; }

    [JsonProperty("awardType")]
    public string? AwardCode { get; init; }

    [JsonIgnore]
    public AwardType AwardType =>
        AwardCode switch
        {
            "ch" => AwardType.Chips,
            "HC" => AwardType.Hearts,
            "tournamentPointsV22" => AwardType.TournamentPointsV22,
            _ => AwardType.None,
        };

    public Winner Settle(Winner seen, WinType matchWinType) =>
        seen with
        {
            Wealth = Score,
            Disconnected = IsDisconnected,
            HotelsBuilt = BuiltHotels,
            WinType =
                WinType != WinType.None ? WinType
                : Win ? matchWinType
                : WinType.None,
            Award_type = AwardType == AwardType.Hearts ? AwardType.Chips : AwardType,
            Award_count = AwardType == AwardType.Hearts ? FakeReward : Reward,
        };
}

/// <summary>The result of a match as its player has seen it, for his profile.</summary>
public sealed record GameFinishData(
    [property: JsonProperty("roomId")] string RoomId,
    [property: JsonProperty("data")] ResultWindowData Data
);
