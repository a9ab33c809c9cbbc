/*
 * Lets several games meet in one set of in-memory rooms on one backend, and checks how players
 * find each other, how they return after a break and what an abandoned search leaves behind. Time
 * moves when a world is stepped: the class's Until steps all games in turn, a game's own Until
 * just that one. A broken line is played by making the rooms unreachable and then cutting the
 * client. Connect notes each game for Dispose, which ends them before the backend.
 */
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Multiplayer;

public sealed class RoomManagementTests : IDisposable
{
    readonly BackendService _backend = new();
    readonly InMemoryRooms _rooms = new();
    readonly List<GameRun> _games = [];

    public void Dispose()
    {
        _games.ForEach(game => game.Dispose());
        _backend.Dispose();
    }

    [Fact]
    public void Players_find_each_other_by_mode_name_and_short_id_unless_one_blocks_the_other()
    {
        var (ann, bob, eve) = (Connect(), Connect(), Connect());
        var mode = new GameModeSettings
        {
            ModeWithBet = true,
            GadgetsMode = GadgetsMode.GadgetsStandard,
            BetValue = 500,
        }.ToTable();
        (mode["C5"], mode["C6"], mode["C8"]) = ("", ann.Services.UserInfo.MasterId, true);
        // Nobody has a room yet.
        Assert.Equal(ConnectionReason.PhotonDeclined, Refused(ann, rooms => rooms.JoinRandomRoom(mode)));
        Do(ann, rooms => rooms.CreateRoom("", mode, 4));
        Play(ann);

        // "Eve" doesn't want to meet Ann.
        var wish = new Dictionary<string, object?>(mode) { ["C5"] = ann.Services.UserInfo.MasterId };
        // The table differs from Bob's in C5 alone, which holds Ann's id here, the same that her
        // room carries in C6. Bob gets in with the table as it was.
        Assert.Equal(ConnectionReason.PhotonDeclined, Refused(eve, rooms => rooms.JoinRandomRoom(wish)));
        Do(bob, rooms => rooms.JoinRandomRoom(mode));
        Play(bob);
        Until(() => RoomOf(ann)?.PlayerCount == 2 && RoomOf(bob)?.PlayerCount == 2);

        // Bob, who didn't create the room, can name it too: a 4 and six more digits.
        string id = bob.Services.RoomManagement.GetIdForJoin(RoomOf(bob)!);
        Assert.Matches("^4[0-9]{6}$", id);
        Do(eve, rooms => rooms.JoinRoom(id));
        // She reads first who sits there.
        Until(() => RoomOf(eve)?.PlayerCount == 3);
        // Eve counts herself as the third, but she hasn't called Play yet, and Ann's game still
        // counts two.
        Assert.Equal(2, RoomOf(ann)!.PlayerCount);

        // Another room like this one.
        Do(eve, rooms => rooms.CacheRoomProperty());
        // The room's properties had to be cached before this, while she still had a room.
        Do(eve, rooms => rooms.LeaveRoom());
        Until(() => RoomOf(eve) == null);
        // These default settings don't describe Ann's room, which has a bet and gadgets. That Eve
        // meets Ann again comes from the cached properties.
        Do(eve, rooms => rooms.JoinRandomRoom(new GameModeSettings().ToTable()));
        Play(eve);
        Until(() => ann.Services.RoomManagement.IsExistPlayer(eve.Services.UserInfo.MasterId));
        // A well-formed id without a room gets a reason of its own, unlike a random search that
        // finds nothing.
        Assert.Equal(ConnectionReason.RoomDoesNotExist, Refused(Connect(), rooms => rooms.JoinRoom("4999999")));
    }

    [Theory, InlineData(2, true), InlineData(8, false)]
    public void Who_is_cut_off_is_back_in_his_room_within_seconds_or_learns_that_he_is_not(double seconds, bool comesBack)
    {
        var ann = Connect();
        Do(ann, rooms => rooms.CreateRoom("", new GameModeSettings { ModeWithBet = true, BetValue = 500 }.ToTable(), 4));
        Until(() => RoomOf(ann) != null);
        var told = new List<string>();
        var (line, rooms) = (ann.Services.RealtimeMultiplayerBackend, ann.Services.RoomManagement);
        // Listeners are added once Ann is in her room, so the list holds just what the break
        // causes.
        line.Connected += status => told.Add($"{status}");
        line.Disconnected += () => told.Add("Disconnected");
        line.FailedToConnectToBackend += () => told.Add("Failed");
        rooms.JoinedRoom += () => told.Add("Joined");
        rooms.LeftRoom += () => told.Add("Left");
        // Comes before the cut, or the client could be back at once.
        _rooms.IsReachable = false;
        ann.World.Do(ann.Context.Get<RoomClient>()!.Cut);
        for (double time = 0; time < seconds; time += .1)
            ann.World.Step(.1);
        _rooms.IsReachable = true;
        // Two more seconds with the line restored. After the long break this shows that she isn't
        // put back into the room late.
        for (int i = 0; i < 20; i++)
            ann.World.Step(.1);
        // A short break is told as a single "InRoom", with neither Left nor Joined; a long one as
        // Left and then Disconnected.
        Assert.Equal(comesBack ? ["InRoom"] : ["Left", "Disconnected"], told);
        Assert.Equal(comesBack, RoomOf(ann) != null);
        Assert.False(ann.Services.UIRoot.IsSpinnerVisible);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void A_search_that_was_given_up_brings_nobody_to_a_table(bool joins)
    {
        var (ann, bob) = (Connect(), Connect());
        Command command = null!;
        ann.World.Do(() =>
        {
            command = joins
                ? new JoinRoomCommand(ann.Context, "4123567").TryFor(5)
                : new CreateRoomCommand(ann.Context, new GameModeSettings(), 4);
            command.Execute();
        });
        // The search gets half a second to get under way before it is given up; the creation is
        // given up without these steps.
        if (joins)
            for (int i = 0; i < 5; i++)
                ann.World.Step(.1);
        ann.World.Do(command.Dispose);
        // Bob opens his room after Ann's command is disposed, so a search that lived on would have
        // something to find.
        if (joins)
            Do(bob, rooms => rooms.CreateRoom(
                    "12345678-0000-1234-5678-0000",
                    new GameModeSettings
                    {
                        ModeWithBet = true,
                        GadgetsMode = GadgetsMode.GadgetsStandard,
                        BetValue = 500,
                    }.ToTable(),
                    4
                ));
        // Six seconds of steps for both, so that whatever is left of Ann's command has time to
        // bring her to a table.
        for (int i = 0; i < 60; i++)
        {
            bob.World.Step(.1);
            ann.World.Step(.1);
        }
        Assert.Equal((true, joins), (RoomOf(ann) == null, RoomOf(bob) != null));
    }

    [Fact]
    public void Whose_line_breaks_in_the_menu_is_back_as_soon_as_there_is_one()
    {
        // Built without Connect, because the game has to reach the lobby by itself here, with no
        // connecting command from the test.
        var ann = new GameRun(new InProcessConnection(_backend), _rooms);
        _games.Add(ann);
        ann.Until(() => ann.IsReady && ann.Services.RealtimeMultiplayerBackend.IsInsideLobby);
        _rooms.IsReachable = false;
        ann.World.Do(ann.Context.Get<RoomClient>()!.Cut);
        for (int i = 0; i < 20; i++)
            ann.World.Step(.1);
        // Proves that the break was noticed; otherwise the wait below could pass on the old
        // connection.
        Assert.False(ann.Services.RealtimeMultiplayerBackend.IsConnected);
        _rooms.IsReachable = true;
        Until(() => ann.Services.RealtimeMultiplayerBackend.IsInsideLobby);
    }

    GameRun Connect()
    {
        var game = new GameRun(new InProcessConnection(_backend), _rooms);
        // Noted before the first wait, so Dispose also reaches a game that fails to start.
        _games.Add(game);
        game.Until(() => game.IsReady);
        // Naming the region puts the games into the same one, where they can meet.
        game.World.Do(() => new ConnectToMultiplayerBackendCommand(game.Context, "eu", true).Execute());
        game.Until(() => game.Services.RealtimeMultiplayerBackend.IsInsideLobby);
        return game;
    }

    static void Do(GameRun game, Action<RoomManagement> action) => game.World.Do(() => action(game.Services.RoomManagement));

    /// <summary>He says who he is, and that he wants to play.</summary>
    void Play(GameRun game)
    {
        // Joining or creating was merely started by Do, and the room appears some steps later.
        Until(() => RoomOf(game) != null);
        var client = game.Context.Get<RoomClient>()!;
        client.SendEvent(6, client.UserId, EventReceivers.All);
        client.Agree(true);
    }

    static Room? RoomOf(GameRun game) => game.Services.RoomManagement.CurrentRoom;

    /// <summary>
    /// Starts the request inside the game's world and steps all games until it is answered. A null
    /// answer means success, and Value then throws, so a join that should have been refused fails
    /// the test.
    /// </summary>
    ConnectionReason Refused(GameRun game, Func<RoomManagement, Task<ConnectionReason?>> action)
    {
        Task<ConnectionReason?>? answer = null;
        Do(game, rooms => answer = action(rooms));
        Until(() => answer!.IsCompleted);
        return answer!.Result!.Value;
    }

    /// <summary>
    /// Gives up after 300 rounds of 0.1, thirty seconds of game time. The condition is evaluated
    /// once more at the end, so it must be repeatable and change nothing.
    /// </summary>
    void Until(Func<bool> condition)
    {
        for (int i = 0; i < 300 && !condition(); i++)
            _games.ForEach(game => game.World.Step(.1));
        Assert.True(condition());
    }
}
