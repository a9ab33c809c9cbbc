/*
 * Starts the server as a separate process and checks how games find it, share it, replace it and
 * let it end. Each test works in a temporary folder of its own, which holds the store and the note
 * that tells the server's address, id and process. LocalServer.Find returns the address of a
 * running server or starts one. Servers started that way outlive the call, so most tests note them
 * with Track and Dispose kills them before it deletes the folder. Other tests start the program
 * themselves and wait for it to end.
 */
using System.Diagnostics;
using Microsoft.Data.Sqlite;

namespace Mercavia.Services.Tests;

/// <summary>Runs the real server program.</summary>
public sealed class LocalServerTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("mercavia-").FullName;
    /// <summary>
    /// The processes that Dispose has to end; a server found through LocalServer is no child whose
    /// handle the test holds.
    /// </summary>
    readonly List<Process> _servers = [];

    static CancellationToken Cancel => TestContext.Current.CancellationToken;

    [Theory]
    [InlineData("""{"Address":"http://127.0.0.1:9","Id":"gone"}""")] // left behind by a server that was killed
    [InlineData("""{"Address":"nowhere","Id":"gone"}""")]
    [InlineData("""{"Address":null}""")]
    public async Task Two_games_that_start_together_share_one_server(string note)
    {
        // The note is there before either game looks, and it leads to no server that answers or
        // isn't usable at all, so both must get past it and still agree on one.
        await File.WriteAllTextAsync(Path.Combine(_folder, "server.json"), note, Cancel);
        using var one = new LocalServer(_folder);
        using var two = new LocalServer(_folder);
        var found = await Task.WhenAll(one.Find(Cancel), two.Find(Cancel));
        Assert.Equal(found[0], found[1]);
        Track();
    }

    [Fact]
    public async Task A_killed_server_comes_back_with_its_players()
    {
        using var server = new LocalServer(_folder);
        // The connection gets the method, not an address, so it can look for a server again when
        // the old one is gone.
        using var connection = new HttpConnection(server.Find);
        var client = new BackendClient(connection);
        var player = await client.Send(new SignInWithCustomId("a long and secret text", true), Cancel);
        Assert.True(player.IsSuccess, player.Error?.ToString());
        Track();
        _servers[0].Kill();
        // Only when the process has really ended does the next request meet a dead server.
        _servers[0].WaitForExit();

        // The same client goes on without signing in again: the new server must know both the
        // player and the session from the store.
        var profile = await client.Send(new GetProfile(player.Value.PlayerId), Cancel);
        Assert.True(profile.IsSuccess, profile.Error?.ToString());
        // This is another process than the first one, so it has to be noted too.
        Track();
    }

    [Fact]
    public async Task A_game_that_replaces_another_one_gets_a_server_of_its_own()
    {
        using (var older = new LocalServer(_folder))
            await older.Find(Cancel);
        // Read now, since the newer game's server replaces the note.
        int before = ServerNote.Read(_folder)!.ProcessId;
        using var newer = new LocalServer(_folder, version: "another");
        await newer.Find(Cancel);
        Assert.NotEqual(before, ServerNote.Read(_folder)!.ProcessId);
        Track();
    }

    [Fact]
    public async Task A_store_that_a_newer_version_has_used_is_told_from_others()
    {
        // Opening and closing the service once creates the store with the steps this version
        // knows.
        using (var service = new BackendService(Path.Combine(_folder, ServerNote.Store))) { }
        // Without pooling the file is let go as soon as the connection is disposed, before the
        // server opens it.
        using (var store = new SqliteConnection($"Data Source={Path.Combine(_folder, ServerNote.Store)};Pooling=false"))
        {
            store.Open();
            // A step this version doesn't know marks the store as used by a newer one, which must
            // give Outgrown and no general failure.
            using var step = new SqliteCommand("insert into step values ('999-tomorrow')", store);
            step.ExecuteNonQuery();
        }
        using var server = new LocalServer(_folder);
        var result = await new BackendClient(new HttpConnection(server.Find)).Send(new GetServerTime(), Cancel);
        Assert.Equal(BackendErrorCode.Outgrown, result.Error?.Code);
    }

    [Fact]
    public async Task A_store_out_of_reach_is_reported()
    {
        var store = Path.Combine(_folder, "backend.db");
        // A folder in the place of the database file makes the store impossible to open, and the
        // message must name that path.
        Directory.CreateDirectory(store);
        using var server = new LocalServer(_folder);
        var client = new BackendClient(new HttpConnection(server.Find));
        var result = await client.Send(new GetServerTime(), Cancel);
        Assert.False(result.IsSuccess);
        Assert.Equal(BackendErrorCode.Unreachable, result.Error.Code);
        Assert.Contains(store, result.Error.Message);
    }

    [Theory]
    [InlineData("17300", "--help")]
    [InlineData("192.0.2.1:17300", "192.0.2.1:17300", "--proxy", "192.0.2.2")]
    [InlineData("0.0.0.0:17300", "--certificate")]
    public async Task An_address_that_cant_be_served_is_told(string address, string told, params string[] more)
    {
        var program = Path.Combine(AppContext.BaseDirectory, "Mercavia.Server.dll");
        var start = new ProcessStartInfo("dotnet", [program, "--data", _folder, "--address", address, .. more])
        {
            RedirectStandardError = true,
        };
        using var process = Process.Start(start)!;
        // Reading to the end returns only when the program closes its error output, so this also
        // checks that it gives up instead of serving.
        var words = await process.StandardError.ReadToEndAsync(Cancel).WaitAsync(TimeSpan.FromSeconds(60), Cancel);
        Assert.Contains(told, words);
        // The user gets a single line, not a stack trace.
        Assert.Single(words.Trim().Split('\n'));
    }

    [Fact]
    public async Task A_server_without_clients_ends_and_cleans_up()
    {
        var program = Path.Combine(AppContext.BaseDirectory, "Mercavia.Server.dll");
        using var process = Process.Start("dotnet", [program, "--data", _folder, "--linger", "1"]);
        await process.WaitForExitAsync(Cancel).WaitAsync(TimeSpan.FromSeconds(60), Cancel);
        Assert.Equal(0, process.ExitCode);
        // A clean end also takes the note away, so that no later game looks for this server.
        Assert.Null(ServerNote.Read(_folder));
    }

    [Fact]
    public async Task A_server_stays_until_the_last_game_has_closed()
    {
        var program = Path.Combine(AppContext.BaseDirectory, "Mercavia.Server.dll");
        using var process = Process.Start("dotnet", [program, "--data", _folder, "--linger", "600"]);
        // The note appears once the server is up; a game that looked earlier might start one of
        // its own.
        Assert.True(SpinWait.SpinUntil(() => ServerNote.Read(_folder) != null, 60_000));
        using (var stays = new LocalServer(_folder))
        {
            await stays.Find(Cancel);
            using (var leaves = new LocalServer(_folder))
                await leaves.Find(Cancel);
            // Three heartbeats are time enough to show that the departure of one game doesn't end
            // the server while the other stays.
            await Task.Delay(3 * LocalServer.Heartbeat, Cancel);
            Assert.False(process.HasExited);
        }
        // With a linger of 600, against 1 and 3 in the other tests, an end within a minute comes
        // from the last game's closing.
        await process.WaitForExitAsync(Cancel).WaitAsync(TimeSpan.FromSeconds(60), Cancel);
    }

    [Fact]
    public async Task A_server_that_ends_leaves_the_note_of_the_one_after_it()
    {
        var program = Path.Combine(AppContext.BaseDirectory, "Mercavia.Server.dll");
        using var process = Process.Start("dotnet", [program, "--data", _folder, "--linger", "3"]);
        Assert.True(SpinWait.SpinUntil(() => ServerNote.Read(_folder) != null, 60_000));
        // While the server still runs, the note is overwritten as if a successor had written it.
        // On its way out the server may remove only a note that carries its own id.
        new ServerNote(new Uri("http://127.0.0.1:9"), "the next one").Write(_folder);
        await process.WaitForExitAsync(Cancel).WaitAsync(TimeSpan.FromSeconds(60), Cancel);
        Assert.Equal("the next one", ServerNote.Read(_folder)?.Id);
    }

    /// <summary>Notes the server that is now in charge of the folder.</summary>
    void Track() => _servers.Add(Process.GetProcessById(ServerNote.Read(_folder)!.ProcessId));

    public void Dispose()
    {
        foreach (var server in _servers)
        {
            server.Kill();
            server.WaitForExit();
            server.Dispose();
        }
        // Comes last, as a running server would still have files open in this folder.
        Directory.Delete(_folder, true);
    }
}
