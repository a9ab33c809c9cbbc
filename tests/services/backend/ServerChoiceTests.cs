/*
 * Checks which server's folder a starting game is sent to when others run on the same machine.
 * Start takes charge of a folder, asks ServerChoice, puts a store into the server it got and gives
 * back that folder's name. End gives the charge up, so that the game no longer counts as running.
 * The folders lie under one temporary root, and charges stay in _running until End or Dispose.
 */
namespace Mercavia.Services.Tests;

/// <summary>Games of one machine, each in charge of its folder for as long as it runs.</summary>
public sealed class ServerChoiceTests : IDisposable
{
    readonly string _root = Directory.CreateTempSubdirectory("mercavia-").FullName;
    readonly Dictionary<string, FolderCharge> _running = [];

    string Home => Folder("home");

    string Folder(string name) => Path.Combine(_root, name);

    /// <summary>Starts a game, which makes a store where its server has none, and tells whose server that is.</summary>
    string Start(string name, bool joins = false)
    {
        var data = Directory.CreateDirectory(Folder(name)).FullName;
        _running[name] = FolderCharge.Take(data, "game")!;
        string server = new ServerChoice(Home).Find(data, joins);
        // The store decides later starts: a folder that has one is a server of its own, as with
        // alone, while second never gets one and goes back to home.
        File.WriteAllText(Path.Combine(server, ServerNote.Store), "");
        return Path.GetFileName(server);
    }

    void End(string name)
    {
        _running.Remove(name, out var charge);
        charge!.Dispose();
    }

    [Fact]
    public void A_second_player_beside_the_first_shares_his_server_for_good_and_whoever_plays_alone_has_his_own()
    {
        Assert.Equal("home", Start("home"));
        Assert.Equal("home", Start("second"));
        // The second one plays on.
        End("home");
        Assert.Equal("home", Start("third"));
        End("second");
        End("third");
        Assert.Equal("home", Start("second"));
        End("second");

        Assert.Equal("alone", Start("alone"));
        Assert.Equal("home", Start("home"));
        End("alone");
        Assert.Equal("alone", Start("alone"));
    }

    /// <summary>
    /// b has a store of its own and leaves it to join a, who is running. Started again without
    /// joining, it goes back to its own, though a still runs.
    /// </summary>
    [Fact]
    public void Whoever_asks_for_a_table_plays_where_the_others_are_and_finds_his_account_again()
    {
        foreach (string name in new[] { "a", "b" })
        {
            Assert.Equal(name, Start(name));
            End(name);
        }
        Assert.Equal("a", Start("a", joins: true));
        Assert.Equal("a", Start("b", joins: true));
        End("b");
        Assert.Equal("b", Start("b"));
    }

    [Fact]
    public void Of_those_who_start_together_all_meet()
    {
        string[] names = [.. Enumerable.Range(0, 6).Select(i => $"{i}")];
        foreach (string name in names)
            _running[name] = FolderCharge.Take(Directory.CreateDirectory(Folder(name)).FullName, "game")!;
        // All six are in charge of their folders before the first one asks, and none has a store,
        // so nothing but the search itself settles whose server it is.
        var servers = names.AsParallel().WithDegreeOfParallelism(6).Select(name => new ServerChoice(Home).Find(Folder(name))).ToList();
        Assert.Single(servers.Distinct());
    }

    [Theory]
    [InlineData(""), InlineData("{"), InlineData("""[{"Data":"/nowhere","Server":"/nowhere"}]""")]
    public void A_note_that_nobody_stands_behind_counts_for_nothing(string note)
    {
        Directory.CreateDirectory(Home);
        File.WriteAllText(Path.Combine(Home, "running.json"), note);
        Assert.Equal("a", Start("a"));
    }

    public void Dispose()
    {
        foreach (var charge in _running.Values)
            charge.Dispose();
        Directory.Delete(_root, true);
    }
}
