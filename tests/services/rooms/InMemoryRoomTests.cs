/*
 * Runs the demands of RoomTests on InMemoryRooms within one process, and adds two that need a
 * service which can be switched off and a clock which can be set. Time passes only when Wait moves
 * the clock, and clients take notice of what has happened when they are pumped.
 */
namespace Mercavia.Services.Tests;

public sealed class InMemoryRoomTests : RoomTests
{
    readonly Clock _clock = new();
    readonly InMemoryRooms _rooms;

    public InMemoryRoomTests() => _rooms = new InMemoryRooms(_clock);

    protected override RoomClient CreateClient(string name) => _rooms.CreateClient(name);

    protected override void Wait(int milliseconds) => _clock.Now += milliseconds;

    protected override void Yield() { }

    [Fact]
    public void Nobody_connects_while_the_service_is_down()
    {
        using var client = _rooms.CreateClient("ANN");
        DisconnectCause? cause = null;
        client.Disconnected += reason => cause = reason;
        _rooms.IsReachable = false;
        client.Connect("eu", "1");
        client.Pump();
        Assert.Equal(DisconnectCause.ConnectFailed, cause);
        _rooms.IsReachable = true;
        client.Connect("eu", "1");
        client.Pump();
        client.Pump();
        Assert.True(client.IsReady);
    }

    /// <summary>
    /// The second message is sent after the clock was put two hours ahead, but in the old room, and
    /// must still read 0. Only the room created afterwards shows the 2.
    /// </summary>
    [Fact]
    public void A_clock_that_was_put_right_holds_for_the_next_room()
    {
        using var client = _rooms.CreateClient("ANN");
        var times = new List<long>();
        client.EventReceived += message => times.Add(message.Time);
        client.Connect("eu", "1");
        client.Pump();
        client.Pump();
        void Play(string room)
        {
            client.CreateRoom(room, "", new RoomOptions(4, new Dictionary<string, object?>(), []));
            client.Pump();
            client.SendEvent(1, null, EventReceivers.All);
            client.Pump();
        }
        Play("one");
        _clock.Ahead = TimeSpan.FromHours(2);
        client.SendEvent(1, null, EventReceivers.All);
        client.Pump();
        client.LeaveRoom(keepSeat: false);
        client.Pump();
        Play("two");
        // Times are milliseconds, so 7,200,000 after the first rounds to 2 hours.
        Assert.Equal([0, 0, 2], times.Select(time => (int)Math.Round((time - times[0]) / 3600_000d)));
    }

    /// <summary>
    /// Keeps two times apart: Now drives the timestamps, in milliseconds because of the frequency
    /// of 1000, while the date stands still but for Ahead. So a corrected date can be tried without
    /// any time passing.
    /// </summary>
    sealed class Clock : TimeProvider
    {
        public long Now { get; set; }

        public TimeSpan Ahead { get; set; }

        public override DateTimeOffset GetUtcNow() => DateTimeOffset.UnixEpoch.AddYears(60) + Ahead;

        public override long TimestampFrequency => 1000;

        public override long GetTimestamp() => Now;
    }
}
