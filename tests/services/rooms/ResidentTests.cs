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

    [Fact]
    public void Something_is_at_stake_until_the_last_player_of_a_match_has_gone()
    {
        var host = Enter("host");
        var mode = new Dictionary<string, object?> { ["C1"] = "1.0.0.0", ["C2"] = "0.0.0.0.100" };
        _server.Receive(host.Peer, new CreateRoom("table", "lobby", new RoomOptions(2, mode, [], PlayerTimeToLive: 5000), [], null));
        Assert.False(_server.IsAnythingAtStake);
        _server.Receive(host.Peer, new ChangeRoom(new Dictionary<string, object?> { ["C0"] = MatchProtocol.Ready }));
        Assert.True(_server.IsAnythingAtStake);
        _server.Disconnect(host.Peer);
        _server.Update();
        Assert.True(_server.IsAnythingAtStake);
        host = Enter("host");
        _server.Receive(host.Peer, new RejoinRoom("table"));
        _server.Receive(host.Peer, new ChangeRoom(new Dictionary<string, object?> { ["C0"] = MatchProtocol.Over }));
        Assert.True(_server.IsAnythingAtStake);
        _server.Receive(host.Peer, new SendEvent(MatchProtocol.Farewell, "1", EventReceivers.All, false, 0));
        _server.Receive(host.Peer, new LeaveRoom(false));
        _server.Update();
        Assert.False(_server.IsAnythingAtStake);
    }

    [Fact]
    public void Nobody_wins_from_a_resident_who_has_waited_for_the_match_in_vain()
    {
        var host = Enter("host");
        void Write(int state) => _server.Receive(host.Peer, new ChangeRoom(new Dictionary<string, object?> { ["C0"] = state }));
        var mode = new Dictionary<string, object?> { ["C1"] = "1.0.0.0", ["C2"] = "0.0.0.0.100" };
        _server.Receive(host.Peer, new CreateRoom("table", "lobby", new RoomOptions(2, mode, []), [], null));
        var resident = Join("Ada");
        Write(MatchProtocol.Ready);
        resident.LeaveRoom(keepSeat: false);
        Write(MatchProtocol.Playing);
        foreach (byte code in new byte[] { MatchProtocol.Decision, 19 })
            _server.Receive(host.Peer, new SendEvent(code, "1", EventReceivers.All, false, 0));
        Assert.True(_server.FindMatch("host")!.Value.Match.IsOver);
        Assert.Empty(host.Heard.OfType<EventSent>());
        Assert.DoesNotContain(host.Heard.OfType<RoomChanged>(), change => change.Properties.ContainsKey(MatchProtocol.Chance));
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
