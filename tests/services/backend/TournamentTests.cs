/*
 * Plays the week's tournament through the backend's cloud functions, with the same tests run
 * against two stores. In most tests Gather signs in four players and puts their match into
 * Matches.Noted, TakeStakes takes a ticket from each and returns the ids of those from whom none
 * could be taken, and Service.CloseMatch settles a made-up result. AssertTickets then counts the
 * tickets left, or the leaderboard shows the cups. The match must be noted before stakes are
 * taken, and the clock decides whether a tournament runs and whether a new ticket is due.
 */
using System.Globalization;

namespace Mercavia.Services.Tests;

public sealed class TournamentTests() : TournamentTestsBase(Sqlite);

public sealed class TournamentTestsOnPostgres() : TournamentTestsBase(Postgres);

/// <summary>The week's tournament as the backend keeps it. The clock begins on a Wednesday.</summary>
public abstract class TournamentTestsBase(string store) : BackendTest(store)
{
    /// <summary>
    /// Names the same room as the match that Gather notes.
    /// </summary>
    static readonly StartGameInfo Start = new("room");

    /// <summary>
    /// 2030-01-07 is a Monday. The tournament runs from Tuesday 00:00 to Sunday 22:00, which makes
    /// 5 days and 22 hours, and the last two hours of the week are for the results.
    /// </summary>
    [Theory]
    [InlineData("2030-01-07 00:00", "timeTillStart", 24 * 60)]
    [InlineData("2030-01-08 00:00", "tillEnd", 5 * 24 * 60 + 22 * 60)]
    [InlineData("2030-01-13 21:59", "tillEnd", 1)]
    [InlineData("2030-01-13 22:00", "timeToShowResults", 2 * 60)]
    public async Task Each_week_has_its_tournament(string time, string end, int minutes)
    {
        Clock.Set(time);
        var answer = (await (await SignIn("Marina")).Call("initLocalTournamentManager"))!;
        // The times come as strings of milliseconds: one minute is "60000".
        Assert.Equal($"{minutes * 60_000L}", (string?)answer[end]);
        Assert.Single(new[] { "timeTillStart", "tillEnd", "timeToShowResults" }, name => answer[name] != null);
        Assert.Equal(end == "tillEnd", (bool)answer["isInProgress"]!);
        Assert.Equal("events_txt_skin_45_header", (string?)answer["name"]);
    }

    [Fact]
    public async Task Who_has_no_ticket_gets_one_every_eight_hours()
    {
        // Nobody has to ask for his first ticket before a stake is taken: Gather below only signs
        // the others in, and TakeStakes still finds a ticket for each.
        var marina = await SignIn("Marina");
        Assert.Equal(1, await CountTickets());
        Clock.Now = Clock.Now.AddHours(7);
        Assert.Equal(1, await CountTickets());
        var players = await Gather();
        Assert.Empty(TakeStakes());
        Assert.Equal(0, await CountTickets());
        // Six times eight hours go by, yet only one ticket comes: they don't pile up for who stays
        // away.
        Clock.Now = Clock.Now.AddDays(2);
        Assert.Equal(1, await CountTickets());
        Assert.Equal(1, await CountTickets());
        // Not on the day without a tournament.
        await Spend(marina);
        // More than eight hours after the last ticket, so only the Monday keeps a new one from
        // him.
        Clock.Set("2030-01-07 12:00");
        Assert.Equal(0, await CountTickets());

        // Days go by, and sessions with them.
        async Task<int> CountTickets() => (int)(await (await SignIn("Marina")).Call("getTournamentBet"))!["ticketsAvailable"]!;
    }

    /// <summary>
    /// Each round takes another ticket from all four while the earlier matches are still open.
    /// </summary>
    [Fact]
    public async Task Who_lays_out_his_tickets_at_many_tables_gets_only_the_last_one_back()
    {
        var matches = new List<string>();
        for (int i = 0; i < 3; i++, Clock.Now += TimeSpan.FromHours(8))
        {
            await Gather();
            Assert.Empty(TakeStakes());
            matches.Add(Matches.Noted!.Id);
        }
        // A result without a win type has no winner, which gives stakes back. Three returns would
        // make 3 tickets each, but the balance must be 1.
        foreach (string id in matches)
            Service.CloseMatch(id, static () => new(null, []));
        await AssertTickets([1, 1, 1, 1], await SignInAll());
    }

    [Fact]
    public async Task Tickets_add_up_where_a_day_takes_a_minute()
    {
        // At this pace a day takes 60 seconds and the eight hours between two tickets take 20. The
        // loop's 7 * 60 seconds are one whole week, so it has to begin at the start of one.
        var calendar = new GameCalendar(pace: 24 * 60);
        Clock.Now = calendar.StartOf(Period.Week, calendar.Find(Period.Week, Clock.Now.UtcDateTime) + 1);
        // This service has a calendar of its own, so the players sign in to it and its own Begin
        // and CloseMatch are called, not those of Service.
        using var service = new BackendService(time: Clock, matches: Matches, calendar: calendar);
        var players = await Task.WhenAll(Enumerable.Range(0, 4).Select(i => TestPlayer.SignIn(new InProcessConnection(service), $"{i}")));
        int matches = 0;
        for (int second = 0; second < 7 * 60; second++, Clock.Now = Clock.Now.AddSeconds(1))
        {
            // A refusal means that no tournament is on or that somebody has no ticket yet. A match
            // is played only in a second when all four may search.
            if ((await Task.WhenAll(players.Select(player => player.Refusal("readyToStartV3", Search)))).Any(refusal => refusal != null))
                continue;
            Matches.Noted = new($"{second}", "room", [.. players.Select(player => player.Id)], 0, IsTournament: true);
            Assert.Empty(service.Begin(Matches.Noted)!);
            service.CloseMatch($"{second}", () => End("Line", players));
            matches++;
        }
        // Every eight hours, from Tuesday to Sunday, 22:00.
        Assert.Equal(18, matches);
        Assert.Empty(service.FindWrongBalances());
    }

    [Theory]
    [InlineData(1, 1000), InlineData(4, 700), InlineData(10, 100)]
    public void Prizes_may_fall_with_the_places(int place, int chips)
    {
        var pieces = new TournamentPrize("bundleItems", OptionsInt: ["dice_01_01", "dice_01_02"]);
        // Chips fall evenly from place 1 to place 10, by (1000 - 100) / 9 = 100 a place, so place
        // 4 gets 1000 - 3 * 100 = 700. Goods without a top and bottom value are the same for all
        // places, and a bundle gives one of each piece.
        var row = new TournamentPrizes(1, 10, new([new("chips", TopValue: 1000, BottomValue: 100), new("101", 2), pieces]));
        Assert.Equal(
            [("chips", chips), ("101", 2), ("dice_01_01", 1), ("dice_01_02", 1)],
            row.GoodsOf(place).Select(prize => (prize.Key, prize.Value))
        );
    }

    [Theory]
    [InlineData("2030-01-04 12:00", new[] { 30, 20, 12, 8 })]
    [InlineData("2030-01-05 21:45", new[] { 60, 40, 24, 16 })]
    public async Task Four_play_for_a_ticket_each_and_rise_by_their_cups(string time, int[] cups)
    {
        // The second row begins at 21:45 and is closed at 22:15, and still brings twice the cups
        // of the first.
        Clock.Set(time);
        var players = await Gather();
        foreach (var player in players)
        {
            // Stakes are asked for four times over, but each player pays once for a match: the
            // later calls find nobody lacking, though all balances are 0.
            Assert.Empty(TakeStakes());
            await player.Call("startGameV2", Start);
        }
        await AssertTickets([0, 0, 0, 0], players);
        // Cups count as they did when it began.
        Clock.Now += TimeSpan.FromMinutes(30);
        players = await SignInAll();
        var end = End("Line", players);
        var winner = end.Players[0] with { Feats = new Dictionary<AchievementGroup, long> { [AchievementGroup.Practice] = 1 } };
        // Closing the same match again must change nothing. Otherwise the winner would have 60
        // cups instead of 30, and 2 in the achievement instead of 1.
        for (int i = 0; i < 2; i++)
            Service.CloseMatch(Matches.Noted!.Id, () => end with { Players = [winner, .. end.Players.Skip(1)] });
        var achievements = (await players[0].Call("getAchievements"))!["all"]!.AsArray();
        Assert.Contains(achievements, each => (int)each!["has"]! == 1);
        // Both dates lie in the same week, so 261 serves for both rows.
        var week = await Task.WhenAll(players.Select(player => player.Client.Ask(new GetLeaderboard("tournamentPointsV22", 261))));
        Assert.Equal(cups, week.Select(board => board.Own!.Value));
        // The second player asks, but the first line is the winner's, with his cups.
        var lines = (await players[1].Call("finishGameV2", new { }))!["players"]!.AsArray();
        Assert.Equal((cups[0], "tournamentPointsV22"), ((int)lines[0]!["reward"]!, (string?)lines[0]!["awardType"]));
    }

    [Fact]
    public async Task A_ticket_comes_back_from_a_match_that_nobody_won()
    {
        var players = await Gather();
        Assert.Empty(TakeStakes());
        // Without a win type nobody has won, even though End marks the first player as winner.
        var broken = End(null, players);
        // Who has left before the end forfeits his ticket, hence the 0 in front. The others get
        // one back, and only one though the match is closed twice.
        broken = broken with { Players = [broken.Players[0] with { HasLeft = true }, .. broken.Players.Skip(1)] };
        for (int i = 0; i < 2; i++)
            Service.CloseMatch(Matches.Noted!.Id, () => broken);
        await AssertTickets([0, 1, 1, 1], players);
    }

    /// <param name="isHasty">He has played on as residents do, who hurry when nobody watches. Who has left him gets no ticket by that.</param>
    [Theory, InlineData(false), InlineData(true)]
    public async Task Who_is_left_alone_at_once_gets_his_ticket_back_and_no_cups(bool isHasty)
    {
        var players = await Gather();
        Assert.Empty(TakeStakes());
        var end = End("Last", players);
        // HasPlayed is true for the first player alone, or for nobody when he was hasty. The
        // tickets must come out the same either way.
        end = end with
        {
            IsDeserted = true,
            Players = [.. end.Players.Select(player => player with { HasPlayed = player.IsWinner && !isHasty })],
        };
        Service.CloseMatch(Matches.Noted!.Id, () => end);
        await AssertTickets([1, 0, 0, 0], players);
        var lines = (await players[0].Call("finishGameV2", new { }))!["players"]!.AsArray();
        Assert.All(lines, line => Assert.Equal(0, (int)line!["reward"]!));
        // Who has never scored may have no entry of his own, which counts as 0 here.
        Assert.Equal(0, (await players[0].Client.Ask(new GetLeaderboard("tournamentPointsV22", 261))).Own?.Value ?? 0);
    }

    [Fact]
    public async Task Residents_fill_a_table_without_tickets()
    {
        var marina = (await Gather())[0];
        // Residents come from the service and never sign in, so only Marina has a ticket to lose.
        string[] residents = [.. Enumerable.Range(0, 3).Select(_ => Service.Residents.Send()!.Id)];
        Matches.Noted = Matches.Noted! with { Players = [marina.Id, .. residents] };
        Assert.Empty(TakeStakes());
        await AssertTickets([0], marina);
        Assert.Empty(Service.FindWrongBalances());
    }

    [Theory, InlineData(true), InlineData(false)]
    public async Task Who_deletes_his_account_keeps_nobody_from_playing(bool isTournament)
    {
        var players = await Gather();
        Matches.Noted = Matches.Noted! with { IsTournament = isTournament };
        // The stamp goes into the check value with the player's id and session key, so it must be
        // fetched first and in the same session.
        var stamp = (string)(await players[3].Call("PrepareToDeleteAccount"))!;
        await players[3]
            .Call(
                "DeleteAccount",
                CheckValues.OfDeletion(players[3].Id, players[3].SessionKey, stamp).ToString(CultureInfo.InvariantCulture)
            );
        // The account is gone after the match was noted. A tournament names him as the one without
        // a stake, while a plain match takes none and so misses nobody.
        Assert.Equal(isTournament ? [players[3].Id] : [], TakeStakes());
    }

    [Fact]
    public async Task No_other_table_is_a_tournaments()
    {
        var players = await Gather();
        // Each gets his ticket.
        foreach (var player in players)
            await player.Call("readyToStartV3", Search);
        var match = Matches.Noted!;
        // Both have tickets by now, so it's the table of two that is turned down.
        Matches.Noted = match with { Players = [players[0].Id, players[1].Id] };
        Assert.Equal(Matches.Noted.Players, TakeStakes());
        Matches.Noted = match;
        await players[0].Call("startGameV2NoBet", Start);
        // He has joined the noted match without a bet, and that doesn't count as a stake.
        Assert.Equal("The player has no stake in the match", await players[0].Refusal("startGameV2", Start));
        // The week's has ended while they waited.
        Clock.Set("2030-01-06 22:00");
        players = await SignInAll();
        Assert.Equal(match.Players, TakeStakes());
        Assert.Equal("No tournament is played now", await players[0].Refusal("readyToStartV3", Search));
        // Stakes that were turned down have cost nobody his ticket.
        await AssertTickets([1, 1, 1, 1], players);
    }

    static object Search => new { gameSettings = new GameSettings(ModeTournament: true) };

    /// <summary>
    /// The order matters: the first one is the winner in End, and expected tickets and cups are
    /// listed in this order.
    /// </summary>
    static readonly string[] Names = ["Marina", "Kiko", "Sunniva", "Ada"];

    /// <summary>
    /// The same names lead to the same accounts with fresh sessions, and WhenAll keeps the order.
    /// </summary>
    Task<TestPlayer[]> SignInAll() => Task.WhenAll(Names.Select(SignIn));

    /// <summary>Four players at one table.</summary>
    async Task<TestPlayer[]> Gather()
    {
        var players = await SignInAll();
        // A new id each time, so that a stake paid for one table isn't taken as paid for the next.
        Matches.Noted = new NotedMatch($"{Guid.NewGuid()}", "room", [.. players.Select(player => player.Id)], 0, IsTournament: true);
        return players;
    }

    /// <summary>
    /// Costs the other three their tickets too, since it takes a whole table to spend one.
    /// </summary>
    async Task Spend(TestPlayer player)
    {
        var players = await Gather();
        Assert.Empty(TakeStakes());
        await AssertTickets([0], player);
    }

    static async Task AssertTickets(int[] expected, params TestPlayer[] players) =>
        Assert.Equal(expected, await Task.WhenAll(players.Select(player => player.Balance("TT"))));

    /// <summary>
    /// The first player wins and nobody has left. Tests change single values with "with".
    /// </summary>
    static MatchResult End(string? type, TestPlayer[] players) =>
        new(type, [.. players.Select((player, i) => new MatchPlayer(player.Id, $"{i + 1}", i == 0, false, false, 100, 0))], Turns: 30);
}
