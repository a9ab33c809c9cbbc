using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>The tournament of the present week, for one player. Which of its times are there tells whether it's to come, on, or over.</summary>
/// <param name="Name">Key of its text, as is the description.</param>
/// <param name="LeaderboardId">The statistic by which its players are ranked.</param>
/// <param name="Bet">What a match costs, and what the player has.</param>
/// <param name="Map">Its board, background, buildings, money and music, by the names that leagues use, too.</param>
[JsonCamelCase]
public sealed record TournamentData(
    string Id,
    string Name,
    string Description,
    string LeaderboardId,
    bool IsInProgress,
    int FreeTicketsPeriodTime,
    bool RequreZeroTickets,
    IReadOnlyList<TournamentPrizes> PrizeTable,
    IReadOnlyList<MultiplierPeriod> MultiplierDates,
    [property: JsonPropertyName("Map")] string Map,
    [property: JsonPropertyName("Background")] string Background,
    [property: JsonPropertyName("Buildings")] string Buildings,
    [property: JsonPropertyName("Money")] string Money,
    [property: JsonPropertyName("Music")] string Music,
    TournamentBet Bet
)
{
    const JsonNumberHandling Text = JsonNumberHandling.WriteAsString | JsonNumberHandling.AllowReadingFromString;

    /// <summary>Number of the style that it celebrates.</summary>
    public int Set { get; init; }

    /// <summary>Path of the picture that it hangs out; empty for none.</summary>
    public string Icon { get; init; } = "";

    /// <summary>Cups that a match brings, by place.</summary>
    public IReadOnlyList<int> Cups { get; init; } = [];

    /// <summary>In milliseconds, like the other times.</summary>
    [JsonNumberHandling(Text)]
    public long? TillEnd { get; init; }

    /// <summary>Until the next free ticket; null when no more come.</summary>
    [JsonNumberHandling(Text)]
    public long? TillNextCheckpoint { get; init; }

    [JsonNumberHandling(Text)]
    public long? TimeTillStart { get; init; }

    [JsonNumberHandling(Text)]
    public long? TimeToShowResults { get; init; }

    [JsonIgnore]
    public LeagueMapDefinition Look => new(Map, Background, Buildings, Money, Music);
}

/// <summary>A time in which cups count twice, in UTC.</summary>
[JsonCamelCase]
public sealed record MultiplierPeriod(DateTime StartDate, DateTime EndDate);
