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

    sealed class Clock : TimeProvider
    {
        public long Now { get; set; }

        public override long TimestampFrequency => 1000;

        public override long GetTimestamp() => Now;
    }
}
