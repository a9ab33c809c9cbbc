namespace Mercavia.Services;

/// <summary>Who may play in the week's tournament, for what, and where the tickets come from.</summary>
static class Tournaments
{
    /// <summary>The statistic by which its players are ranked, a week each.</summary>
    public const string Points = "tournamentPointsV22";

    const string Key = "FreeTicket";

    const int Seats = 4;

    /// <summary>Key of the text with a week's name.</summary>
    public static string NameOf(BackendCall call, int week) =>
        $"events_txt_skin_{new CalendarPrizes(call.Calendar, Period.Week, week).SetOfTheCup:00}_header";

    public static TournamentRules Rules => Content.Get<TournamentRules>("Tournament");

    /// <summary>What a match costs the caller.</summary>
    /// <exception cref="FunctionException">Nothing is played at present.</exception>
    public static Bet FindPrice(BackendCall call)
    {
        CheckTime(call);
        IssueTicket(call, call.PlayerId);
        return new Bet(Rules.Bet.Currency, Rules.Bet.Amount);
    }

    /// <summary>
    /// Whether a match can begin as one of the tournament's. Its host only says that it's meant to be one: it takes four accounts, and the time
    /// for it; the tickets are collected then.
    /// </summary>
    /// <exception cref="FunctionException">It can't.</exception>
    public static void CheckTable(BackendCall call, NotedMatch match)
    {
        CheckTime(call);
        if (match.Players.Count < Seats || match.HasPartners)
            throw new FunctionException("The tournament is played by four");
        foreach (string player in match.Players.Where(player => call.Accounts.Profile(player) != null))
            IssueTicket(call, player);
    }

    static void CheckTime(BackendCall call)
    {
        if (!new TournamentWeek(call.Calendar, call.Now).IsOn(call.Now))
            throw new FunctionException("No tournament is played now");
    }

    /// <summary>
    /// Gives a player the free ticket that he hasn't heard of yet. Those who have some get none; so it's asked for before any is spent, and it
    /// doesn't matter how late he comes.
    /// </summary>
    public static void IssueTicket(BackendCall call, string player)
    {
        var week = new TournamentWeek(call.Calendar, call.Now);
        if (!week.IsOn(call.Now) || Residents.Find(player) != null)
            return;
        var now = new FreeTicket(week.Number, week.CountHandouts(call.Now));
        if (call.Data.ReadState<FreeTicket>(player, Key) is { } last && last.Week == now.Week && last.Number >= now.Number)
            return;
        call.Data.WriteState(player, Key, now);
        if (!Rules.RequreZeroTickets || call.Inventory.Balance(player, Currencies.TournamentTickets) == 0)
            call.Inventory.Grant(player, new Dictionary<string, int> { [Currencies.TournamentTickets] = 1 }, "tournament");
    }

    /// <param name="Number">The how many-th of its week.</param>
    sealed record FreeTicket(int Week, int Number);
}
