namespace Mercavia.Services;

/// <summary>Gives movie tickets: one for each press, so many times a day.</summary>
static class BoxOffice
{
    const string Visits = "MovieTicketsTaken";

    [CloudFunction("getMovieTicketsLeft")]
    static MovieTicketsLeft GetLeft(BackendCall call) => Tell(call, Read(call));

    [CloudFunction("ProcessShowResult")]
    static MovieTicketsLeft Give(BackendCall call)
    {
        var taken = Read(call);
        if (Tell(call, taken).Count == 0)
            throw new FunctionException("There are no more tickets today");
        taken = taken with { Count = taken.Count + 1 };
        call.Data.WriteState(call.PlayerId, Visits, taken);
        call.Grant(new Dictionary<string, int> { [Currencies.MovieTickets] = 1 }, "cinema");
        return Tell(call, taken);
    }

    static Taken Read(BackendCall call) =>
        call.Data.ReadState<Taken>(call.PlayerId, Visits) is { } last && !call.IsNew(Period.Day, last.Last) ? last : new(call.Now, 0);

    static MovieTicketsLeft Tell(BackendCall call, Taken taken) =>
        new(Math.Max(0, Content.Get<int>("MovieTickets") - taken.Count), call.Calendar.StartOf(Period.Day, call.Today() + 1));

    /// <param name="Last">The day that counts.</param>
    sealed record Taken(DateTime Last, int Count);
}

/// <param name="Count">How many the player can still take today.</param>
/// <param name="Renewed">When the next day brings others.</param>
[JsonCamelCase]
public sealed record MovieTicketsLeft(int Count, DateTime Renewed);
