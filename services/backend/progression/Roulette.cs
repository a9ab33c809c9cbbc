namespace Mercavia.Services;

/// <summary>A wheel of prizes. Two are turned for tickets, one for chips.</summary>
/// <param name="FreeTickets">New ones each day.</param>
/// <param name="MaxRotations">How often it can be turned a day.</param>
/// <param name="TicketPrice">What a ticket costs, in things of the kind that this wheel takes.</param>
/// <param name="CurrentSpinCost">Chips for the day's first turn, the second and so on. The last holds for all that follow.</param>
[JsonCamelCase]
sealed record Roulette(
    IReadOnlyList<RoulettePie> Content,
    int FreeTickets = 0,
    int MaxRotations = 0,
    int TicketPrice = 0,
    IReadOnlyList<int>? CurrentSpinCost = null
);

/// <param name="Weight">Its chance in percent.</param>
[JsonCamelCase]
public sealed record RoulettePie(string Type, int Value, int Weight);
