namespace Mercavia.Services.Tests;

/// <summary>Residents at the tables of two servers, and what becomes of their chips.</summary>
public abstract class ResidentPurseTests(string store) : BackendTest(store)
{
    const int Stake = 300;

    [Fact]
    public void Nobody_sits_at_two_tables_and_a_dead_server_keeps_nobody()
    {
        var away = new List<Resident>();
        while ((away.Count % 2 == 0 ? Service : Second).Residents.Send(Stake) is { } sent)
            away.Add(sent);
        Assert.Equal((120, 120), (away.Count, away.Distinct().Count()));
        Service.Residents.TakeHome(away[0]);
        Assert.Equal(away[0], Second.Residents.Send(Stake));

        Clock.Now += TimeSpan.FromMinutes(4);
        Service.Residents.Keep(away[..3]);
        Clock.Now += TimeSpan.FromMinutes(4);
        Assert.DoesNotContain(Second.Residents.Send(Stake), away[..3]);
        Service.Residents.TakeAllHome();
        Clock.Now += TimeSpan.FromMinutes(6);
        string[] met = [.. Residents.All.Skip(1).Select(resident => resident.Id)];
        Assert.Equal(Residents.All.First(), Service.Residents.Send(Stake, met));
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
            Resident[] company = [.. Enumerable.Range(0, 3).Select(_ => Service.Residents.Send(Stake)!)];
            string[] players = [person.Id, .. company.Select(resident => resident.Id)];
            Matches.Noted = new NotedMatch($"{Guid.NewGuid()}", "room", players, Stake);
            Assert.Empty(TakeStakes());
            int winner = Array.IndexOf(["person", "resident"], end.Split(' ')[0]);
            var result = new MatchResult(
                winner < 0 ? null : "Line",
                [
                    .. players.Select(
                        (player, i) => new MatchPlayer(player, $"{i}", i == winner, false, i == 0 && end.EndsWith("left"), 0, 0)
                    ),
                ]
            );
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

    [Fact]
    public async Task Who_has_won_much_from_residents_today_meets_them_for_small_stakes()
    {
        const int Much = 10_000;
        var person = await SignIn("Ann");
        await person.Call("test.give", new Dictionary<string, int> { ["chips"] = Much });
        Resident? Send(int stake) => Service.Residents.Send(stake);
        string[] players = [person.Id, .. Enumerable.Range(0, 3).Select(_ => Send(Much)!.Id)];
        Matches.Noted = new NotedMatch("m", "room", players, Much);
        Assert.Empty(TakeStakes());
        Service.CloseMatch("m", () =>
            new("Line", [.. players.Select((player, i) => new MatchPlayer(player, $"{i}", i == 0, false, false, 0, 0))], Turns: 30)
        );
        Assert.Null(Send(Much));
        var guest = Send(500)!;
        // Nor does one who sat there before the host wanted more.
        const int More = 25_000;
        Matches.Noted = new NotedMatch("n", "room", [person.Id, guest.Id], More);
        Assert.Equal([guest.Id], TakeStakes());
        // From a table for four he goes himself, and they stay with who else is there.
        var other = await SignIn("Bob");
        await other.Call("test.give", new Dictionary<string, int> { ["chips"] = More });
        var partner = Send(500)!;
        Matches.Noted = new NotedMatch("o", "room", [other.Id, person.Id, guest.Id, partner.Id], More) { HasPartners = true };
        Assert.Equal([person.Id], TakeStakes());
        Clock.Now += TimeSpan.FromDays(1);
        Assert.NotNull(Send(Much));
    }

    [Fact]
    public async Task Residents_are_nobodys_friends()
    {
        var person = await SignIn("Ann");
        string resident = Service.Residents.Send(Stake)!.Id;
        Assert.Equal("The player takes no requests", await person.Refusal("sendFriendRequest", resident));
    }
}

public sealed class ResidentPurseOnSqlite() : ResidentPurseTests(Sqlite);

public sealed class ResidentPurseOnPostgres() : ResidentPurseTests(Postgres);
