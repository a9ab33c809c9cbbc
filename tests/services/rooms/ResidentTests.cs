/*
 * Checks how residents, the players that ResidentRooms supplies, give way to people. People are
 * bare peers whose messages Enter records, while Join runs a resident as a RoomClient; both talk
 * to the same RoomServer. A resident's client has to be pumped before its state is checked, so
 * that it takes in what has happened meanwhile.
 */
namespace Mercavia.Services.Tests;

public sealed class ResidentTests
{
    readonly RoomServer _server = new(TimeProvider.System);

    [Fact]
    public void A_resident_gives_his_seat_to_a_person_and_takes_none_from_anybody()
    {
        var host = Enter("host");
        // Two seats in all: the host and Ada fill them, so Bruno is refused, yet the guest gets
        // Ada's.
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

    [Fact]
    public void A_guest_who_wants_no_resident_keeps_none_from_the_others()
    {
        const string Table = "12345678-0000-1234-5678-00";
        string all = string.Join(' ', Residents.All.Select(resident => resident.Id));
        var (host, guest) = (Enter("host"), Enter("guest"));
        var table = new Dictionary<string, object?>
        {
            ["C1"] = "1.0.0.0",
            ["C2"] = "0.0.0.0.300",
            ["C5"] = all,
            ["C6"] = "host",
        };
        _server.Receive(host.Peer, new CreateRoom(Table, "lobby", new RoomOptions(4, table, []), [], null));
        string resident = Residents.All.First().Id;
        // C5 names all residents, so this one is refused while the host is alone; once a second
        // person sits there, the same resident is let in.
        Assert.Null(Join(resident, Table).Room);
        _server.Receive(guest.Peer, new JoinRoom(Table, []));
        var here = Join(resident, Table);
        // Whatever he says as he wants to play.
        here.Agree(true);
        here.Pump();
        Assert.NotNull(here.Room);
    }

    (RoomPeer Peer, List<RoomMessage> Heard) Enter(string user)
    {
        var heard = new List<RoomMessage>();
        var peer = _server.Connect(letter => heard.Add(letter.Message), () => { });
        _server.Receive(peer, new EnterRegion("eu", "1", user, ""));
        return (peer, heard);
    }

    RoomClient Join(string user, string table = "table")
    {
        var client = new ResidentRooms(_server).CreateClient(user);
        // Attached before Connect, or the event could pass unheard and nobody would join.
        client.ConnectedToMaster += () => client.JoinRoom(table);
        client.Connect("eu", "1");
        // Five rounds carry connecting and joining through. If the join is refused, the client is
        // returned with Room null.
        for (int i = 0; i < 5; i++)
            client.Pump();
        return client;
    }
}
