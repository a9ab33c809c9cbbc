using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

public enum TournamentStatus
{
    None = 0,
    Soon = 1,
    Active = 2,
    Over = 3,
}

/// <summary>The tournament of the present week, as the backend told of it.</summary>
/// <param name="Changes">When it begins, ends, or makes way for the next one, in UTC.</param>
/// <param name="NextTicket">When whoever has no ticket gets one; null when nobody does any more.</param>
public sealed record Tournament(TournamentData Data, TournamentStatus ProgressStatus, DateTime Changes, DateTime? NextTicket)
{
    /// <param name="now">When the answer came.</param>
    public static Tournament Read(TournamentData data, DateTime now) =>
        new(
            data,
            data.IsInProgress ? TournamentStatus.Active
                : data.TimeTillStart != null ? TournamentStatus.Soon
                : TournamentStatus.Over,
            now.AddMilliseconds(data.TillEnd ?? data.TimeTillStart ?? data.TimeToShowResults ?? 0),
            data.TillNextCheckpoint is { } left ? now.AddMilliseconds(left) : null
        );

    public string TournamentId => Data.Id;

    /// <summary>Hours from one free ticket to the next.</summary>
    public int TicketsPeriod => Data.FreeTicketsPeriodTime;

    /// <summary>Only whoever has no ticket gets one.</summary>
    public bool ZeroTicketsOnly => Data.RequreZeroTickets;

    public LocaleKey NameLocaleKey => Data.Name;

    public LocaleKey DescriptionLocaleKey => Data.Description;

    /// <summary>The sign of its style, which its chests wear too.</summary>
    public Picture Sign => Picture.At($"Skin{Data.Set:00}_01");

    /// <summary>What it costs to play a match.</summary>
    public TournamentBet Bet => Data.Bet;

    public IPrice Price => new Price(Bet.Currency, Bet.Amount);

    /// <summary>Null for a place that brings none.</summary>
    /// <param name="place">From 1 for the best.</param>
    public IReadOnlyDictionary<string, ulong>? GetPrizes(int place) =>
        Data
            .PrizeTable.FirstOrDefault(row => row.From <= place && place <= row.To)
            ?.GoodsOf(place)
            .ToDictionary(prize => prize.Key, prize => (ulong)prize.Value);

    /// <summary>The time in which cups count twice, if there is one now, or the next one.</summary>
    public MultiplierPeriod? FindDoubleCups(DateTime now) => Data.MultiplierDates.FirstOrDefault(period => period.EndDate > now);
}
