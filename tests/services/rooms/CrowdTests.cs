/*
 * Lets 24 threads enter, agree, leave and hang up 40 times each on one RoomServer, while the
 * test's own thread moves the clock and calls Update. Begin notes in _paid each match that it lets
 * start, and MatchClosed collects the ends. At last both must name the same matches, and the
 * server must be empty.
 */
using System.Collections.Concurrent;

namespace Mercavia.Services.Tests;

/// <summary>Many come, think better of it and hang up at once, each by a thread of his own.</summary>
public sealed class CrowdTests
{
    const int People = 24,
        Rounds = 40;

    readonly TableTest.Clock _clock = new();
    readonly ConcurrentDictionary<string, NotedMatch> _paid = new();
    readonly RoomServer _server;

    /// <summary>
    /// Begin runs as a task of its own, so players can go while the server waits for its answer.
    /// </summary>
    public CrowdTests() => _server = new(_clock, counsel: new() { Begin = match => Task.Run(() => Begin(match)) });

    /// <summary>
    /// Returns those who have gone. Only an empty list lets the match count as paid.
    /// </summary>
    IReadOnlyList<string>? Begin(NotedMatch match)
    {
        var gone = match.FindGone();
        if (gone.Count == 0)
            _paid[match.Id] = match;
        return gone;
    }

    [Fact]
    public async Task Whoever_has_paid_has_a_match_and_nothing_is_left_of_it_when_all_have_gone()
    {
        ConcurrentBag<string> closed = [],
            failures = [];
        _server.MatchClosed += (match, _) => closed.Add(match.Id);
        _server.Failed += failures.Add;
        // LongRunning asks for a thread apiece: Live spins, and would otherwise hold the pool's
        // threads, which Begin needs.
        var living = Task.WhenAll(
            Enumerable.Range(0, People).Select(person => Task.Factory.StartNew(() => Live(person), TaskCreationOptions.LongRunning))
        );
        // The clock moves only by Pass, so without this loop nobody in Live would get past his
        // wait. The limit is a minute of real time.
        for (var patience = Task.Delay(60_000, TestContext.Current.CancellationToken); !living.IsCompleted && !patience.IsCompleted; )
            Pass(50);
        Assert.True(living.IsCompleted, "They wait for each other.");
        await living;
        Assert.NotEmpty(_paid);
        Assert.All(_paid.Values, match =>
            Assert.True(closed.Contains(match.Id) || match.Players.All(player => _server.FindMatch(player, match.Id) != null))
        );
        // Soon enough: a match in which somebody seems to sit would go on for ten minutes.
        for (int minute = 0; minute < 7; minute++)
            Pass(60_000);
        // The bag keeps duplicates, so a match closed twice fails here, as does one closed without
        // having been paid.
        Assert.Equal(_paid.Keys.Order(), closed.Order());
        Assert.Equal((0, 0, 0), (_server.Online, _server.Matches, _server.FindWaiting().Count));
        Assert.Empty(failures);
    }

    void Pass(int milliseconds)
    {
        _clock.Now += milliseconds;
        _server.Update();
    }

    void Live(int person)
    {
        // Seeded by the person, so his choices are the same in each run, though the order among
        // the threads isn't.
        var random = new Random(person);
        var table = new Dictionary<string, object?> { ["C1"] = "1.0.0.0", ["C2"] = "0.60.0.0.300" };
        for (int round = 0; round < Rounds; round++)
        {
            var peer = _server.Connect(static _ => { }, static () => { });
            _server.Receive(peer, new EnterRegion("eu", "1", $"{person}", ""));
            _server.Receive(peer, new CreateRoom($"12345678-0000-{person:000}0-{round:000}0-00", "", new RoomOptions(4, table, [])));
            _server.Receive(peer, new SendEvent(6, "", EventReceivers.All, Keep: false, Seen: 0));
            _server.Receive(peer, new Agree(true, Seen: int.MaxValue));
            // Waits up to 15 seconds of the server's clock, at most about 300 passes of 50
            // milliseconds.
            for (long end = _clock.Now + random.Next(15_000); _clock.Now < end; )
                Thread.Yield();
            if (random.Next(3) == 0)
                _server.Receive(peer, new Agree(false, Seen: int.MaxValue));
            if (random.Next(3) == 0)
                _server.Receive(peer, new LeaveRoom(KeepSeat: random.Next(2) == 0));
            _server.Disconnect(peer, hasHungUp: random.Next(2) == 0);
        }
    }
}
