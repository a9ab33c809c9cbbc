/*
 * Checks who of the residents may be sent to a table and how chips move when they play, once on
 * Sqlite and once on Postgres through the two sealed classes at the end. A match goes the same way
 * in each money test: residents are sent, Matches.Noted is set, stakes are taken, and CloseMatch
 * pays out. Service and Second stand for two servers that know of each other's residents, and
 * Clock is moved by hand so that claims and days run out at once.
 */
namespace Mercavia.Services.Tests;

/// <summary>Residents at the tables of two servers, and what becomes of their chips.</summary>
public abstract class ResidentPurseTests(string store) : BackendTest(store)
{
    const int Stake = 300;

    [Fact]
    public void Nobody_sits_at_two_tables_and_a_dead_server_keeps_nobody()
    {
        // An even count asks Service and an odd one Second, until Send gives null. 120 sent and
        // 120 distinct means that neither server sent somebody who was already out with the other.
        var away = new List<Resident>();
        while ((away.Count % 2 == 0 ? Service : Second).Residents.Send() is { } sent)
            away.Add(sent);
        Assert.Equal((120, 120), (away.Count, away.Distinct().Count()));
        // All are out, so the one taken home is the only one whom Second can send.
        Service.Residents.TakeHome(away[0]);
        Assert.Equal(away[0], Second.Residents.Send());

        Clock.Now += TimeSpan.FromMinutes(4);
        // Keep renews a claim. Four minutes later the first three are still held, while the
        // others, last renewed eight minutes ago, may be sent again.
        Service.Residents.Keep(away[..3]);
        Clock.Now += TimeSpan.FromMinutes(4);
        Assert.DoesNotContain(Second.Residents.Send(), away[..3]);
        Service.Residents.TakeAllHome();
        // Six minutes also end the claim of Second, for which Service.TakeAllHome doesn't answer.
        // Then all are free, and the only one not named in met has to come.
        Clock.Now += TimeSpan.FromMinutes(6);
        string[] met = [.. Residents.All.Skip(1).Select(resident => resident.Id)];
        Assert.Equal(Residents.All.First(), Service.Residents.Send(met));
        Assert.Empty(Service.FindWrongBalances());
    }

    /// <param name="ends">Of matches of one person against three residents: who wins, and "left" for a person who goes for good.</param>
    [Theory]
    [InlineData(5900, 900, "person")]
    [InlineData(4700, -300, "resident")]
    [InlineData(4700, -300, "resident left")]
    [InlineData(5000, 0, "nobody")]
    [InlineData(6200, 1200, "person", "resident", "nobody", "resident", "person")]
    public async Task What_people_win_from_residents_is_counted(int chips, int won, params string[] ends)
    {
        var person = await SignIn("Ann");
        foreach (string end in ends)
        {
            // New residents come for each match. With a stake of 300 a win brings the person 3 x
            // 300 = 900 and a loss costs 300, so the five matches of the last case make 900 - 300
            // + 0 - 300 + 900 = 1200.
            Resident[] company = [.. Enumerable.Range(0, 3).Select(_ => Service.Residents.Send()!)];
            string[] players = [person.Id, .. company.Select(resident => resident.Id)];
            Matches.Noted = new NotedMatch($"{Guid.NewGuid()}", "room", players, Stake);
            Assert.Empty(TakeStakes());
            // Gives seat 0 for "person", seat 1, the first resident, for "resident", and -1 for
            // "nobody". With -1 no seat wins and the line is null, and the stakes come back.
            int winner = Array.IndexOf(["person", "resident"], end.Split(' ')[0]);
            var result = new MatchResult(
                winner < 0 ? null : "Line",
                [
                    .. players.Select(
                        (player, i) => new MatchPlayer(player, $"{i}", i == winner, false, i == 0 && end.EndsWith("left"), 0, 0)
                    ),
                ]
            );
            // Closing the same match twice must pay once: a second payment would show in the
            // balance and in WonByPeople.
            for (int i = 0; i < 2; i++)
                Service.CloseMatch(Matches.Noted.Id, () => result);
            foreach (var resident in company)
                Service.Residents.TakeHome(resident);
        }
        Assert.Equal((chips, won), (await person.Balance("ch"), Service.Residents.WonByPeople));
        Assert.Empty(Service.FindWrongBalances());
        // No list of winners names them.
        var best = await person.Client.Ask(new GetLeaderboard("winCount"));
        Assert.All(best.Entries, entry => Assert.Equal(person.Id, entry.Player.PlayerId));
    }

    /// <summary>Ann has won the day's sum from residents, Bob hasn't.</summary>
    /// <param name="table">A and B are they, and each r is a resident.</param>
    /// <param name="winners">By their seats.</param>
    [Theory]
    [InlineData("Arrr", "0", 0, 0)]
    [InlineData("Arrr", "1", 0, 0)]
    [InlineData("ABrr", "0", 300, -300)]
    [InlineData("ABrr", "1", -300, 900)]
    [InlineData("ABrr", "2", 0, -300)]
    [InlineData("AB", "1", -300, 300)]
    [InlineData("ABrr", "01", 0, 300)]
    [InlineData("ABrr", "23", 0, -300)]
    [InlineData("ArBr", "01", 150, -300)]
    [InlineData("ArBr", "23", -150, 300)]
    public async Task No_chips_pass_between_residents_and_who_has_won_much_from_them(string table, string winners, int ann, int bob)
    {
        // Ann's first win brings 900, which leaves her 100 of the day's 1000, less than another
        // win could bring. Bob has won nothing, and 900 would still fit, so only she plays for
        // honour.
        const int DaysSum = 1000;
        Service.Settings = Service.Settings with { ChipsFromResidents = DaysSum };
        TestPlayer[] people = [await SignIn("Ann"), await SignIn("Bob")];
        async Task<bool> IsForHonour(TestPlayer player) =>
            (bool)(await player.Call("readyToStartV3", new GameInfo(Bet: new("ch", Stake))))!["bet"]!["isForHonour"]!;
        async Task<(bool, bool)> ReadTerms() => (await IsForHonour(people[0]), await IsForHonour(people[1]));
        Task<int[]> ReadPurses() => Task.WhenAll(people.Select(player => player.Balance("ch")));

        // In the cases that follow, chips go from person to person as usual, but Ann neither wins
        // from residents nor loses to them. With "ABrr" and winner 1, Bob gets 300 from Ann and
        // 600 from two residents. With "ArBr" and winners 2 and 3, Ann pays only Bob's half of her
        // stake, 150, and he gets another 150 from the losing resident.
        await Play("Arrr", "0");
        Assert.Equal((true, false), await ReadTerms());
        var (purses, won) = (await ReadPurses(), Service.Residents.WonByPeople);
        // Before it has ended she can lose only to people.
        Assert.Equal(!table.Contains('B'), await Play(table, winners));
        Assert.Equal([ann, bob], (await ReadPurses()).Zip(purses, (after, before) => after - before));
        // Whatever people have more now, residents have less.
        Assert.Equal(ann + bob, Service.Residents.WonByPeople - won);
        Assert.Empty(Service.FindWrongBalances());
        // The sum is counted by the day, so a day later Ann may win from residents again.
        Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal((false, false), await ReadTerms());

        async Task<bool> Play(string table, string winners)
        {
            // The letter gives the index in people: 'A' is 0 and 'B' is 1. Winners are named by
            // seat digits, and two of them mean that the match has partners.
            string[] players = [.. table.Select(seat => seat == 'r' ? Service.Residents.Send()!.Id : people[seat - 'A'].Id)];
            Matches.Noted = new NotedMatch($"{Guid.NewGuid()}", "room", players, Stake) { HasPartners = winners.Length > 1 };
            Assert.Empty(TakeStakes());
            // Asked after the stakes are taken and before the match is closed, so it is about the
            // match just noted. Both calls must give Ann the same answer.
            bool isForHonour = (bool)(await people[0].Call("isForHonour", "0room"))!;
            Assert.Equal(isForHonour, (bool)(await people[0].Call("tellMissedGame"))!["isForHonour"]!);
            var seats = players.Select((player, i) => new MatchPlayer(player, $"{i}", winners.Contains($"{i}"), false, false, 0, 0));
            Service.CloseMatch(Matches.Noted.Id, () => new("Line", [.. seats], Turns: 30));
            return isForHonour;
        }
    }

    /// <summary>What counts is how many can sit there.</summary>
    [Theory, InlineData(10_000, false), InlineData(25_000, true), InlineData(50_000, false), InlineData(100_000, true)]
    public async Task Who_could_win_more_than_a_days_sum_from_residents_reads_that_he_plays_for_honour(int stake, bool isForHonour)
    {
        var person = await SignIn("Ann");
        // He gets the stake as a gift, so that his purse can't be what decides the answer. The
        // answers don't rise with the stake: 25,000 is for honour and 50,000 isn't, because a win
        // is the stake times the number of opponents.
        await person.Call("test.give", new Dictionary<string, int> { ["chips"] = stake });
        var terms = await person.Call("readyToStartV3", new GameInfo(Bet: new("ch", stake)));
        Assert.Equal(isForHonour, (bool)terms!["bet"]!["isForHonour"]!);
    }

    [Fact]
    public async Task Residents_are_nobodys_friends()
    {
        var person = await SignIn("Ann");
        string resident = Service.Residents.Send()!.Id;
        Assert.Equal("The player takes no requests", await person.Refusal("sendFriendRequest", resident));
    }
}

public sealed class ResidentPurseOnSqlite() : ResidentPurseTests(Sqlite);

public sealed class ResidentPurseOnPostgres() : ResidentPurseTests(Postgres);
