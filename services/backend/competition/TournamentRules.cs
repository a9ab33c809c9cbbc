namespace Mercavia.Services;

/// <summary>What a week's tournament costs and brings.</summary>
/// <param name="FreeTicketsPeriodTime">Hours from one free ticket to the next.</param>
/// <param name="RequreZeroTickets">Only who has no ticket gets one.</param>
[JsonCamelCase]
sealed record TournamentRules(
    TournamentBet Bet,
    int FreeTicketsPeriodTime,
    bool RequreZeroTickets,
    IReadOnlyList<TournamentPrizes> PrizeTable
);

/// <summary>How a cup's matches look: names that the game knows.</summary>
/// <param name="Boards">They take turns, week by week, and so does the music.</param>
/// <param name="Backgrounds">By the set of pieces that the cup is about.</param>
sealed record TournamentLooks(
    IReadOnlyList<TournamentBoard> Boards,
    IReadOnlyList<string> Music,
    IReadOnlyDictionary<int, string> Backgrounds
);

/// <param name="Map">The board.</param>
/// <param name="Buildings">What everybody builds there.</param>
/// <param name="Money">What everybody pays with.</param>
sealed record TournamentBoard(string Map, string Buildings, string Money);

/// <summary>The price of a tournament match, and whether the player can pay it.</summary>
/// <param name="Currency">By its code.</param>
/// <param name="TicketsAvailable">How many he has.</param>
/// <param name="MillisecondsToCooldown">Until he can exchange chests for a ticket again.</param>
[JsonCamelCase]
public sealed record TournamentBet(
    string Currency,
    int Amount,
    bool Available = false,
    int TicketsAvailable = 0,
    string TournamentId = "",
    long MillisecondsToCooldown = 0
);

/// <summary>When a tournament is played.</summary>
/// <param name="FirstDay">0 is Monday.</param>
/// <param name="EndHour">On the last day.</param>
/// <param name="DoubleDays">Cups count twice on these days, within these hours.</param>
sealed record TournamentTimes(int FirstDay, int LastDay, int EndHour, IReadOnlyList<int> DoubleDays, IReadOnlyList<int> DoubleHours);
