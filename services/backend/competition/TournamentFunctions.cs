namespace Mercavia.Services;

/// <summary>What a player sees of the week's tournament.</summary>
static class TournamentFunctions
{
    [CloudFunction("initLocalTournamentManager")]
    static TournamentData GetTournament(BackendCall call)
    {
        var week = new TournamentWeek(call.Calendar, call.Now);
        var looks = Content.Get<TournamentLooks>("TournamentLooks");
        int set = new CalendarPrizes(call.Calendar, Period.Week, week.Number).SetOfTheCup;
        var board = looks.Boards[Wrap(week.Number, looks.Boards.Count)];
        bool isOn = week.IsOn(call.Now);
        var rules = call.GetContent<TournamentRules>("Tournament", Period.Week, week.Number);
        return new TournamentData(
            IdOf(week),
            Tournaments.NameOf(call, week.Number),
            $"events_txt_skin_{set:00}_description",
            Tournaments.Points,
            isOn,
            rules.FreeTicketsPeriodTime,
            rules.RequreZeroTickets,
            rules.PrizeTable,
            [.. week.DoubleCups],
            board.Map,
            looks.Backgrounds[set],
            board.Buildings,
            board.Money,
            looks.Music[Wrap(week.Number, looks.Music.Count)],
            GetBet(call)
        )
        {
            Set = set,
            Icon = $"Tournaments/Skin{set:00}",
            Cups = Content.Get<Cups>("Cups").Four,
            TillEnd = isOn ? Until(week.End) : null,
            TillNextCheckpoint = isOn ? Until(week.FindNextHandout(call.Now)) : null,
            TimeTillStart = call.Now < week.Start ? Until(week.Start) : null,
            TimeToShowResults = call.Now >= week.End ? Until(week.Results) : null,
        };

        // Nobody who asks again at once is told of no time at all.
        long? Until(DateTime? time) => time == null ? null : Math.Max(1, (long)Math.Ceiling((time.Value - call.Now).TotalMilliseconds));
    }

    /// <summary>Also gives the player the free ticket that is due.</summary>
    [CloudFunction("getTournamentBet")]
    static TournamentBet GetBet(BackendCall call)
    {
        Tournaments.IssueTicket(call, call.PlayerId);
        var price = Tournaments.Rules.Bet;
        int tickets = call.Inventory.Balance(call.PlayerId, Currencies.TournamentTickets);
        return price with
        {
            Available = call.Inventory.Balance(call.PlayerId, price.Currency) >= price.Amount,
            TicketsAvailable = tickets,
            TournamentId = IdOf(new TournamentWeek(call.Calendar, call.Now)),
            MillisecondsToCooldown = Math.Max(0, (long)(ExchangeFunctions.FindEnd(call) - call.Now).TotalMilliseconds),
        };
    }

    /// <summary>Ids of boards that players have made for tournaments, by name. There are none: cups are played on the game's own.</summary>
    [CloudFunction("getTournamentMapData")]
    static Dictionary<string, string> GetMaps(BackendCall call) => [];

    static string IdOf(TournamentWeek week) => $"cup{week.Number}";

    /// <summary>From 0 up, also for weeks before the first.</summary>
    static int Wrap(int number, int count) => (number % count + count) % count;
}
