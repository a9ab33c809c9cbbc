namespace Mercavia.Services;

/// <summary>What the content says of a wheel of prizes. Two are turned for tickets, one for chips.</summary>
/// <param name="FreeTickets">The day's first turns that cost nothing.</param>
/// <param name="MaxRotations">How often it can be turned a day; 0 for as often as one can pay.</param>
/// <param name="TicketPrice">What a ticket costs, in things of the kind that this wheel takes.</param>
/// <param name="CurrentSpinCost">Chips for the day's first turn, the second and so on. The last holds for all that follow.</param>
[JsonCamelCase]
sealed record Roulette(
    IReadOnlyList<RoulettePie> Content,
    int FreeTickets = 0,
    int MaxRotations = 0,
    int TicketPrice = 0,
    IReadOnlyList<int>? CurrentSpinCost = null
)
{
    public RoulettePie Draw(Random random)
    {
        int number = random.Next(Content.Sum(pie => pie.Weight));
        return Content.First(pie => (number -= pie.Weight) < 0);
    }
}

/// <param name="Weight">Its chance in percent.</param>
[JsonCamelCase]
public sealed record RoulettePie(string Type, int Value, int Weight);

/// <summary>A wheel as it stands for the player today.</summary>
/// <param name="EndDate">When it gets other prizes, and he new turns.</param>
/// <param name="Content">Clockwise.</param>
/// <param name="SpinsLeft">How often he can still turn it today, if he has tickets.</param>
/// <param name="MaxRotations">How often it can be turned a day; 0 for as often as one can pay.</param>
/// <param name="ExchangedTickets">How many he got for things today.</param>
/// <param name="TicketPrice">What one costs, in such things.</param>
/// <param name="TicketAmount">How many he has, with those that are free today.</param>
/// <param name="CurrentSpinCost">Chips for the next turn; 0 where tickets are taken.</param>
[JsonCamelCase]
public sealed record RouletteData(
    DateTime EndDate,
    IReadOnlyList<RoulettePie> Content,
    int SpinsLeft,
    int MaxRotations,
    int ExchangedTickets,
    int TicketPrice,
    int TicketAmount,
    int CurrentSpinCost
);

/// <summary>What a wheel has on one day.</summary>
[JsonCamelCase]
public sealed record RouletteDay(DateTime StartDate, DateTime EndDate, IReadOnlyList<RoulettePie> Content);
