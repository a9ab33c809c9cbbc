namespace Mercavia.Services.Tests;

public sealed class ResidentTests
{
    readonly RoomServer _server = new(TimeProvider.System);

    [Fact]
    public void A_resident_gives_his_seat_to_a_person_and_takes_none_from_anybody()
    {
        var host = Enter("host");
        _server.Receive(host.Peer, new CreateRoom("table", "lobby", new RoomOptions(2, new Dictionary<string, object?>(), []), [], null));
        var resident = Join("Ada");
        Assert.Equal([false, true], resident.Room!.Members.Select(member => member.IsResident));
        Assert.Null(Join("Bruno").Room);

        var guest = Enter("guest");
        _server.Receive(guest.Peer, new JoinRoom("table", []));
        resident.Pump();

        Assert.Equal(["host", "guest"], guest.Heard.OfType<RoomEntered>().Single().Members.Select(member => member.UserId));
        Assert.Equal(RoomClientState.Disconnected, resident.State);
    }

    (RoomPeer Peer, List<RoomMessage> Heard) Enter(string user)
    {
        var heard = new List<RoomMessage>();
        var peer = _server.Connect(letter => heard.Add(letter.Message), () => { });
        _server.Receive(peer, new EnterRegion("eu", "1", user, ""));
        return (peer, heard);
    }

    RoomClient Join(string user)
    {
        var client = new ResidentRooms(_server).CreateClient(user);
        client.ConnectedToMaster += () => client.JoinRoom("table");
        client.Connect("eu", "1");
        for (int i = 0; i < 5; i++)
            client.Pump();
        return client;
    }
}
