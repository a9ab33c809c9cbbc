/*
 * Checks the seats of a multiplayer room: how a seat is copied, changed and sent, how a table of
 * seats finds places, and how several members come to hold the same list. The first tests work on
 * single objects without a network. The others build Member objects, each with its own client and
 * RoomSettings, around one shared InMemoryRooms and one TestGame. Nothing travels until a client
 * is pumped, so the order of the Pump calls decides who knows what at which moment. ANN has to
 * join first, since she creates the room that the others enter.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Tests.Multiplayer;

public class SeatTests
{
    /// <summary>
    /// Lets a name be censored at once and fails the test if the list version with a callback is
    /// called, so copying a seat must use the direct call.
    /// </summary>
    sealed class Filter : IProfanityFilter
    {
        /// <summary>
        /// A null text would throw here, so a seat copied under this filter needs a name.
        /// </summary>
        public string CheckAndReplace(string? text) => text!.Replace("bad", "***");

        public void CheckAndReplaceAsync(IReadOnlyList<string?> textList, Action<IReadOnlyList<string>> onDone) => Assert.Fail();
    }

    [Fact]
    public void Copies_and_received_seats_carry_the_censored_name()
    {
        using var game = new TestGame();
        game.Context.Add<IProfanityFilter>(() => new Filter());
        game.Do(() =>
        {
            var seat = new RoomPlayerInfo
            {
                Id = "3",
                NickName = "bad <size=700>boy",
                IsBot = true,
                MoneyType = BoardDecorationMoney.AncientTales,
            };
            // Gives the seat a second Id, so that it answers to "2" as well as to "3"; both have
            // to survive copying.
            seat.AddIdToLast("2");
            // Takes both ways a seat is duplicated, the copying constructor and a round trip
            // through bytes, because each could forget a property or the filter by itself.
            foreach (
                var copy in new[] { new RoomPlayerInfo(seat), PhotonSerializer.FromBytes<RoomPlayerInfo>(PhotonSerializer.ToBytes(seat))! }
            )
            {
                // Besides the censored word the opening bracket is exchanged for a similar
                // character, so the size tag is no longer markup. The closing bracket stays.
                Assert.Equal("*** ‹size=700>boy", copy.NickName);
                Assert.True(copy.IsBot && copy.IsThisPlayer("2") && copy.IsThisPlayer("3") && !copy.IsThisPlayer("1"));
                Assert.Equal(BoardDecorationMoney.AncientTales, copy.MoneyType);
            }
            // The source keeps the raw text: the name is cleaned on its way into the copy, not
            // when it is set.
            Assert.Equal("bad <size=700>boy", seat.NickName);
        });
    }

    /// <summary>
    /// The last case begins with a long run of spaces: shortening that keeps just the first
    /// characters would leave a blank name, although a real one follows.
    /// </summary>
    [Theory, InlineData(null), InlineData(" "), InlineData("                                  Ann")]
    public void Nobody_comes_without_a_name(string? name) =>
        Assert.False(
            string.IsNullOrWhiteSpace(
                new RoomPlayerInfo { NickName = name }
                    .Shorten()
                    .NickName
            )
        );

    /// <summary>
    /// Update gives back a changed seat and leaves its source alone, which the null IconId at the
    /// end proves. A text that can't be read as the property's type keeps the old value: "no"
    /// leaves IsReady true and "x" leaves League 4. PlayerPlatform stays 13 although "2" is a
    /// number, and the unknown key is passed over without an exception. An enum may come by name,
    /// as "Disconnected", or by number, as "2", and DisplayedName ends up in NickName.
    /// </summary>
    [Fact]
    public void Properties_are_set_from_texts_that_fit()
    {
        var seat = new RoomPlayerInfo
        {
            IsReady = true,
            League = 4,
            PlayerPlatform = 13,
        };
        var changed = seat.Update(
            new Dictionary<string, string?>
            {
                ["IsReady"] = "no",
                ["League"] = "x",
                ["PlayerPlatform"] = "2",
                ["Nothing"] = "1",
                ["IsConnected"] = "false",
                ["IconId"] = "cat",
                ["State"] = "Disconnected",
                ["MoneyType"] = "2",
                ["DisplayedName"] = "Ann",
            }
        );
        Assert.Equal(
            (true, 4, 13, "cat", PlayerState.Disconnected, BoardDecorationMoney.WonderlandCards, "Ann"),
            (changed.IsReady, changed.League, changed.PlayerPlatform, changed.IconId, changed.State, changed.MoneyType, changed.NickName)
        );
        Assert.Null(seat.IconId);
    }

    /// <summary>
    /// The result tells whether the state changed. A kick turns Reconnecting into Left, and the
    /// network problem reported after it finds nothing worse to set, so it returns false and Left
    /// stays.
    /// </summary>
    [Fact]
    public void A_players_state_only_gets_worse()
    {
        var seat = new RoomPlayerInfo { State = PlayerState.Reconnecting };
        Assert.True(seat.TrySetDisconnected(PlayerDisconnectReason.Kick));
        Assert.False(seat.TrySetDisconnected(PlayerDisconnectReason.NetworkProblems));
        Assert.Equal(PlayerState.Left, seat.State);
    }

    [Fact]
    public void Seats_are_kept_by_place_and_found_again_by_account()
    {
        var seats = new RoomPlayersSettings(2, new Log());
        var told = new List<string?>();
        seats.PlayerPropertiesAdded += seat => told.Add(seat.Id);
        seats.SetPlayerProperties(1, new RoomPlayerInfo { Id = "1", GameServiceId = "A" });
        // Asks for place 3, but account A already sits at place 1, so that seat takes the new Id
        // "2" and no second one arises.
        seats.SetPlayerProperties(3, new RoomPlayerInfo { Id = "2", GameServiceId = "A" });
        // An empty account matches nobody, and place 3 lies outside a table of two, whose places
        // are 0 and 1. No event is raised for it.
        seats.SetPlayerProperties(3, new RoomPlayerInfo { Id = "3", GameServiceId = "" });
        Assert.Equal(["1", "2"], told);
        Assert.Equal(1, seats.GetRoomPlayerInfo("2")!.SlotIndex);
        // The one seat is at place 1, which leaves 0 as the free place.
        Assert.Equal(0, seats.GetFreeSlotIndex());
        // Removing by the newer Id empties the table, so nothing was left behind under "1".
        seats.RemovePlayer("2");
        Assert.Equal(0, seats.PlayerCount);
    }

    /// <summary>
    /// Pins exact seeds, so that a change of the calculation shows up here. A missing id gives 0
    /// just as an empty one does, without an exception.
    /// </summary>
    [Theory, InlineData("12345", 48), InlineData("a1-b2", 19), InlineData("", 0), InlineData(null, 0)]
    public void The_rooms_id_gives_the_seed(string? id, int seed) => Assert.Equal(seed, SeedByRoomIdCalculator.Calculate(id));

    /// <summary>
    /// One person in the room, with a connection and a view of the seats of his own. The rooms and
    /// the game are shared between members. Join has to come before the other calls, which use the
    /// client and Room it creates; Dispose alone can do without it.
    /// </summary>
    sealed class Member(InMemoryRooms rooms, TestGame game, string name) : IDisposable
    {
        RoomClient? _client;

        /// <summary>
        /// Goes into the room's options when ANN creates it; for members who join or rejoin it has
        /// no effect.
        /// </summary>
        public IReadOnlyDictionary<string, object?> Mode { get; init; } = new Dictionary<string, object?>();

        public RoomSettings Room { get; private set; } = null!;

        public void Cut() => _client!.Cut();

        /// <summary>
        /// Comes back with the same client and keeps Room with all it knew, whereas Join with
        /// isBack starts with a new client and an empty view.
        /// </summary>
        public void Return() => _client!.ReconnectAndRejoin();

        /// <param name="isBack">Comes back by another line, and the service hasn't noticed yet that the first one is dead.</param>
        public Member Join(bool isBack = false)
        {
            var client = _client = rooms.CreateClient(name);
            bool hasJoined = false;
            // Subscribed before Connect, so that the first connection isn't missed. The event can
            // come again after a reconnection, hence the flag.
            client.ConnectedToMaster += () =>
            {
                // Who was sent home stays there.
                if (hasJoined)
                    return;
                hasJoined = true;
                if (isBack)
                    client.RejoinRoom("12345678-0000-1234-5678-00");
                else if (name == "ANN")
                    client.CreateRoom("12345678-0000-1234-5678-00", "", new RoomOptions(4, Mode, [], PlayerTimeToLive: 5000));
                else
                    client.JoinRoom("12345678-0000-1234-5678-00");
            };
            // Built before Connect, so that it is listening when the client's first events arrive.
            Room = new RoomSettings(client, new GameplayMessaging(client, game.World.Log), 4, game.World.Log);
            client.Connect("eu", "1");
            // Stops as soon as the request to enter is under way. The answer is still unread when
            // Join returns, so callers can set callbacks on Room or let something happen first,
            // and must pump to get in.
            while (client.State != RoomClientState.Joining)
                client.Pump();
            return this;
        }

        public void Pump() => _client!.Pump();

        /// <summary>
        /// Writes a room property directly through the client, past RoomSettings, so that a test
        /// can store values which the game's own code might not produce.
        /// </summary>
        public void Write(string key, object? value) => _client!.SetProperties(new Dictionary<string, object?> { [key] = value });

        /// <summary>
        /// Sends to the others and not to the sender, so his own list stays as it was.
        /// </summary>
        public void Say(MessageCode code, object? content) => _client!.SendEvent((byte)code, content, EventReceivers.Others);

        /// <summary>Says who sits where, as he knows it.</summary>
        public void TellSeats() =>
            Say(MessageCode.UpdatePlayers, PhotonSerializer.Serialize<RoomPlayerInfo[]>([.. Room.RoomPlayersSettings.RoomPlayerInfos]));

        /// <summary>Says who he is.</summary>
        public void Tell(object? card) => _client!.SendEvent((byte)MessageCode.PlayerConnected, card, EventReceivers.Master);

        /// <summary>
        /// Gives for example "1:Connected 2:Disconnected", in the order in which the seats are
        /// listed, so a comparison covers Ids, states and order at once.
        /// </summary>
        public string States => string.Join(' ', Room.RoomPlayersSettings.RoomPlayerInfos.Select(seat => $"{seat.Id}:{seat.State}"));

        public void Dispose() => _client?.Dispose();
    }

    /// <summary>
    /// One round isn't enough for question and answer. What BOB sends in round one is read by ANN
    /// in round two, because she was pumped before him, and he reads her reply later in that round.
    /// The third leaves room for what follows from it.
    /// </summary>
    static void Pump(Member[] members)
    {
        for (int i = 0; i < 3; i++)
            Array.ForEach(members, member => member.Pump());
    }

    /// <summary>Three in a lobby, who know where each of them sits.</summary>
    static Member[] Gather(TestGame game)
    {
        var rooms = new InMemoryRooms();
        Member[] members = [.. new[] { "ANN", "BOB", "CAT" }.Select(name => new Member(rooms, game, name))];
        // ANN's request goes out first, so the room is there when BOB and CAT ask for it.
        Array.ForEach(members, member => member.Join());
        Pump(members);
        // Sets the seats in ANN's own list, which is why TellSeats follows. Members get their
        // numbers in the order of entering, so place 0 belongs to "1" and place 2 to "3".
        for (int i = 0; i < 3; i++)
            members[0].Room.RoomPlayersSettings.SetPlayerProperties(i, new RoomPlayerInfo { Id = $"{i + 1}" });
        members[0].TellSeats();
        Pump(members);
        return members;
    }

    /// <summary>
    /// CAT asks to enter while BOB still sits there, and reads the answer when he is already cut
    /// off. The seats she then gets from ANN must show him as Disconnected, exactly as ANN's own
    /// list does.
    /// </summary>
    [Fact]
    public void Who_comes_in_holds_the_same_seats_though_somebody_leaves_meanwhile()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            var rooms = new InMemoryRooms();
            using var ann = new Member(rooms, game, "ANN").Join();
            ann.Pump();
            using var bob = new Member(rooms, game, "BOB").Join();
            bob.Pump();
            ann.Pump();
            for (int i = 0; i < 2; i++)
                ann.Room.RoomPlayersSettings.SetPlayerProperties(i, new RoomPlayerInfo { Id = $"{i + 1}" });
            // The seats were set just in ANN's list; the room moves on to the countdown before CAT
            // arrives.
            ann.Room.CurrentRoomState = RoomState.PreStartCountdown;
            ann.Pump();
            bob.Pump();

            using var cat = new Member(rooms, game, "CAT").Join();
            bob.Cut();
            cat.Pump();
            // Being in the room isn't yet knowing its seats: ANN hasn't been pumped since CAT
            // asked to enter, so she can't have answered.
            Assert.False(cat.Room.KnowsSeats);
            ann.Pump();
            cat.Pump();
            // Both halves are compared with CAT's list: it must equal the expected text, and ANN's
            // list must equal it too.
            Assert.Equal(("1:Connected 2:Disconnected", ann.States), (cat.States, cat.States));
        });
    }

    /// <summary>
    /// ANN closes the lobby while her list still shows BOB as Connected. The loss reaches her in
    /// the pumping that follows, and CAT must come to the same result, whichever of the two news
    /// she reads first.
    /// </summary>
    [Fact]
    public void Who_is_cut_off_as_the_lobby_closes_has_his_seat_on_all_boards()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            var members = Gather(game);
            var (ann, bob, cat) = (members[0], members[1], members[2]);
            // She hasn't heard of it yet.
            bob.Cut();
            ann.Room.CurrentRoomState = RoomState.ConfirmStart;
            Pump(members);
            Assert.Equal(("1:Connected 2:Disconnected 3:Connected", ann.States), (cat.States, cat.States));
            Array.ForEach(members, member => member.Dispose());
        });
    }

    /// <summary>
    /// BOB misses CAT's change of state while he is away, and then gets a list from ANN that is
    /// older than both his loss and that change. He must keep what the room recorded, or he would
    /// show himself and CAT as Connected.
    /// </summary>
    [Fact]
    public void Who_comes_back_into_a_match_believes_its_log_and_no_list_of_a_moment_ago()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            var members = Gather(game);
            var (ann, bob, cat) = (members[0], members[1], members[2]);
            ann.Room.CurrentRoomState = RoomState.ConfirmStart;
            Pump(members);

            bob.Cut();
            bob.Pump();
            // Sent while BOB is cut off, so he can learn of it only from what the room has kept
            // for him.
            cat.Room.UpdateCurrentPlayerProperty(nameof(RoomPlayerInfo.State), $"{PlayerState.Reconnecting}");
            bob.Return();
            // Pumps until BOB is inside the room again, so that ANN's outdated list reaches him
            // after he has rejoined.
            while (bob.Room.RoomId == null)
                bob.Pump();
            // She hasn't heard of it yet.
            ann.TellSeats();
            bob.Pump();
            Assert.Equal("1:Connected 2:Disconnected 3:Reconnecting", bob.States);
            Array.ForEach(members, member => member.Dispose());
        });
    }

    /// <summary>He hears nothing meanwhile, or says so.</summary>
    [Fact]
    public void A_list_of_seats_costs_the_same_however_much_its_sender_has_missed()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            var members = Gather(game);
            // ANN isn't pumped during the swaps, so she hasn't heard them come back when she sends
            // her list. An even number of swaps puts both seats back where they were.
            for (int i = 0; i < 120; i++)
                members[0].Room.SwapPlayers(0, 1);
            // BOB works off the swaps before the counter is attached, so that just the handling of
            // the list is counted.
            members[1].Pump();
            int changes = 0;
            members[1].Room.RoomPlayersSettings.PlayerPropertiesAdded += _ => changes++;
            members[0].TellSeats();
            members[1].Pump();
            // At least one change for each of the three seats, and few enough to rule out a replay
            // of the swaps: two seats in each of 120 swaps would already make 240.
            Assert.InRange(changes, 3, 200);
            Array.ForEach(members, member => member.Dispose());
        });
    }

    /// <summary>
    /// The list breaks the rules in two ways. "02" is member 2 written differently and would give
    /// him a second seat, and bot "4" has a number that the next member could get. BOB keeps "2"
    /// and "1001", and the rejected bot doesn't block place 3 for the other one.
    /// </summary>
    [Fact]
    public void Each_member_has_one_seat_and_no_bot_has_his_number()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            var members = Gather(game);
            RoomPlayerInfo[] seats =
            [
                .. new[] { "2", "02" }.Select((id, place) => new RoomPlayerInfo { Id = id, SlotIndex = place }),
                .. new[] { "4", "1001" }.Select(id => new RoomPlayerInfo
                {
                    Id = id,
                    OwnerId = "1",
                    IsBot = true,
                    SlotIndex = 3,
                }),
            ];
            members[0].Say(MessageCode.UpdatePlayers, PhotonSerializer.Serialize(seats));
            Pump(members);
            Assert.Equal(["2", "1001"], members[1].Room.RoomPlayersSettings.RoomPlayerInfos.Select(seat => seat.Id));
            Array.ForEach(members, member => member.Dispose());
        });
    }

    /// <summary>
    /// BOB reads the writes one after another as changes, CAT reads what is left of them when she
    /// enters. Some values are malformed, of another type or null, and a fallback to the previous
    /// value would part the two, because CAT never saw a previous value. The test asks for equal
    /// tables and doesn't fix what they contain.
    /// </summary>
    [Fact]
    public void Whatever_the_master_writes_all_read_the_same_mode_of_it()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            var rooms = new InMemoryRooms();
            using var ann = new Member(rooms, game, "ANN").Join();
            ann.Pump();
            using var bob = new Member(rooms, game, "BOB").Join();
            bob.Pump();
            foreach (
                var (key, value) in new (string, object?)[]
                {
                    ("C1", "1.0.0.0"),
                    ("C2", "1.30.1.2.300"),
                    ("startMoney", "5"),
                    ("C9", "rules"),
                    ("C1", "x.y.z.0"),
                    ("C2", "7.99.x.2.300"),
                    ("startMoney", null),
                    ("C9", 5),
                }
            )
                ann.Write(key, value);
            // BOB has been in the room since before the first write, so all eight reach him as
            // changes; CAT enters after the last.
            bob.Pump();
            using var cat = new Member(rooms, game, "CAT").Join();
            cat.Pump();
            Assert.Equal(cat.Room.GameModeSettings.ToTable(), bob.Room.GameModeSettings.ToTable());
        });
    }

    [Fact]
    public void Who_comes_in_knows_whose_seat_was_taken_back_by_somebody_gone_again()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            var rooms = new InMemoryRooms();
            string[] names = ["ANN", "BOB", "CAT"];
            using var ann = new Member(rooms, game, names[0]).Join();
            // Pumps the newcomer so that he gets in, and then ANN so that she hears of him. The
            // numbers thus follow the order of the calls.
            Member Enter(string name)
            {
                var member = new Member(rooms, game, name).Join();
                member.Pump();
                ann.Pump();
                return member;
            }
            // The kick follows the cut so that the member is out for good and isn't waited for;
            // the same name can then enter again under a new number.
            void Lose(Member member, string name)
            {
                member.Cut();
                member.Pump();
                ann.Pump();
                ann.Room.KickPlayerById(name);
                ann.Pump();
            }
            ann.Pump();
            Member[] former = [Enter("BOB"), Enter("CAT")];
            // KickPlayerById is given a name, so each seat carries its member's name as
            // RTMultiplayerUserID.
            for (int i = 0; i < 3; i++)
                ann.Room.RoomPlayersSettings.SetPlayerProperties(i, new RoomPlayerInfo { Id = $"{i + 1}", RTMultiplayerUserID = names[i] });
            ann.TellSeats();
            ann.Room.CurrentRoomState = RoomState.ConfirmStart;
            ann.Pump();
            Lose(former[0], "BOB");
            Lose(former[1], "CAT");

            // BOB's second entry gets number 4, as 1 to 3 have been used. He takes seat "2" back
            // under this number and is lost again, which is why the middle seat ends as
            // "4:Disconnected".
            using var bob = Enter("BOB");
            // CAT asks to enter before BOB takes his seat and reads the answer after he has gone,
            // so she must learn of the change of number without having met him.
            using var cat = new Member(rooms, game, "CAT").Join();
            bob.Room.ChangePlayerId("2");
            Lose(bob, "BOB");
            cat.Pump();
            cat.Pump();
            Assert.Equal(("1:Connected 4:Disconnected 3:Disconnected", ann.States), (cat.States, cat.States));
        });
    }

    [Fact]
    public void A_lobby_gives_seats_to_who_comes_and_only_its_master_says_who_goes()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            var rooms = new InMemoryRooms();
            var (members, refused) = (new List<Member>(), new List<string>());
            // Covers whoever has joined so far, since the list grows with each Join; a member
            // taken out of it is no longer pumped.
            void Pump()
            {
                for (int i = 0; i < 4; i++)
                    members.ForEach(member => member.Pump());
            }
            Member Join(string name)
            {
                var member = new Member(rooms, game, name).Join();
                // Set in time because Join returns before the answer is read; the pumping below
                // brings the member in and uses it. CAT claims to have Left, which ANN must not
                // believe: all seats are expected as Connected.
                member.Room.CreateRoomPlayerInfo = id => new RoomPlayerInfo
                {
                    Id = id,
                    GameServiceId = name,
                    State = name == "CAT" ? PlayerState.Left : PlayerState.Connected,
                };
                member.Room.AllPlacesAreOccupied += () => refused.Add(name);
                members.Add(member);
                Pump();
                return member;
            }
            string Seats(Member member) =>
                string.Join(' ', member.Room.RoomPlayersSettings.RoomPlayerInfos.Select(seat => seat.IsBot ? "bot" : seat.GameServiceId));

            var ann = Join("ANN");
            // The bot takes place 1, so with ANN, BOB and CAT all four places are filled. DAN can
            // still enter the room, as he is its fourth member, but finds no seat and stays as an
            // onlooker who sees the same list.
            ann.Room.CreateBot(1);
            var (bob, cat, dan) = (Join("BOB"), Join("CAT"), Join("DAN"));
            Assert.Equal(["DAN"], refused);
            Assert.All(members, member => Assert.Equal("ANN bot BOB CAT", Seats(member)));
            Assert.All(ann.Room.RoomPlayersSettings.RoomPlayerInfos, seat => Assert.Equal(PlayerState.Connected, seat.State));
            // BOB isn't the master, so he gets no bot.
            Assert.Null(bob.Room.CreateBot(3));

            // Nobody takes anybody out but himself, nor another's seat, nor changes it.
            dan.Tell(PhotonSerializer.Serialize(new RoomPlayerInfo { Id = dan.Room.MyPlayerId, GameServiceId = "BOB" }));
            // Of these five calls two may take effect, CAT removing herself and BOB declaring
            // himself ready. Removing or swapping others and setting ANN ready come from members
            // without that right.
            bob.Room.RemovePlayerFromSlot(0);
            cat.Room.ChangePlayerReady(ann.Room.MyPlayerId, true);
            bob.Room.SwapPlayers(0, 2);
            cat.Room.RemoveSelf();
            bob.Room.ChangePlayerReady(bob.Room.MyPlayerId, true);
            Pump();
            members.Remove(cat);
            Assert.All(members, member => Assert.Equal("ANN bot BOB", Seats(member)));
            // ANN is still not ready, the bot is ready from the start, and BOB has just said so.
            Assert.Equal([false, true, true], dan.Room.RoomPlayersSettings.RoomPlayerInfos.Select(seat => seat.IsReady));

            // The swap gives "ANN BOB bot", so place 2 now holds the bot and its removal leaves
            // "ANN BOB".
            ann.Room.SwapPlayers(1, 2);
            Pump();
            ann.Room.RemovePlayerFromSlot(2);
            // DAN changes just his own copy of the mode. ANN's next change must overwrite it,
            // which is why the value is empty afterwards.
            dan.Room.GameModeSettings.AddModification(ModificationConstants.MoneyModName, "his own");
            ann.Room.ChangeMode(mode => mode.TimeMode = GameTimeMode.QuickGame);
            Pump();
            Assert.Equal("", dan.Room.GameModeSettings.GetModValue(ModificationConstants.MoneyModName));
            Assert.All(members, member => Assert.Equal("ANN BOB", Seats(member)));
            Assert.Equal(GameTimeMode.QuickGame, dan.Room.GameModeSettings.TimeMode);

            // Whoever is cut off finds his seat again, and those of his bots.
            bob.Cut();
            // The bot is made while BOB is away: his seat stays, and he has to find the bot when
            // he returns.
            ann.Room.CreateBot(3);
            Pump();
            Assert.Equal("ANN BOB bot", Seats(dan));
            bob.Return();
            // ANN goes as BOB comes back, so her bot must stay in his list without her.
            ann.Cut();
            Pump();
            Assert.Equal("ANN BOB bot", Seats(bob));
            ann.Return();
            Pump();
            Assert.All(members, member => Assert.Equal("ANN BOB bot", Seats(member)));
        });
    }

    [Fact]
    public void Whatever_a_member_says_of_himself_all_have_the_same_seats_and_short_names()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            var (rooms, members) = (new InMemoryRooms(), new List<Member>());
            var mode = new GameModeSettings().ToTable();
            void Enter(string name)
            {
                var member = new Member(rooms, game, name) { Mode = mode }.Join();
                // The card names no account, yet the seats are expected with "ANN", "BOB" and
                // "CAT": the account comes from the connection and not from what a member says.
                member.Room.CreateRoomPlayerInfo = id => new RoomPlayerInfo { Id = id, NickName = $"{name}'s name" };
                members.Add(member);
                Pump([.. members]);
                Pump([.. members]);
            }
            Enter("ANN");
            Enter("BOB");
            members[0].Tell(new byte[] { 0xC1, 7, 9 });
            // BOB claims ANN's Id, another place and texts far too long. He must stay number 2 at
            // place 1, lose the icon, and get a name of at most 32 characters and a defined
            // BuildingsType.
            members[1]
                .Tell(
                    PhotonSerializer.Serialize(
                        new RoomPlayerInfo
                        {
                            Id = "1",
                            SlotIndex = 3,
                            OwnerId = "1",
                            NickName = new string('W', 200),
                            IconId = new string('W', 200),
                            // His cities would stand there unseen.
                            BuildingsType = (BoardDecorationBuilding)99,
                        }
                    )
                );
            // CAT enters after the odd cards were sent, so her list shows what the master passes
            // on to newcomers.
            Enter("CAT");
            Assert.All(members, member => Assert.Equal("1:Connected 2:Connected 3:Connected", member.States));
            Assert.Equal(
                [(0, "ANN", null), (1, "BOB", null), (2, "CAT", null)],
                members[2].Room.RoomPlayersSettings.RoomPlayerInfos.Select(seat => (seat.SlotIndex, seat.GameServiceId, seat.IconId))
            );
            Assert.All(members[2].Room.RoomPlayersSettings.RoomPlayerInfos, seat => Assert.InRange(seat.NickName?.Length ?? 0, 0, 32));
            Assert.All(members[2].Room.RoomPlayersSettings.RoomPlayerInfos, seat => Assert.True(Enum.IsDefined(seat.BuildingsType)));
            members.ForEach(member => member.Dispose());
        });
    }

    /// <summary>
    /// Covers both ways back: a new client that rejoins under the same name, and the old client
    /// that reconnects. In either case nobody has been told that ANN was gone, so her seat and the
    /// lead must still be hers.
    /// </summary>
    [Theory, InlineData(true), InlineData(false)]
    public void A_master_who_is_back_before_anybody_missed_him_has_his_seat_and_leads(bool isNewProgram)
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            var rooms = new InMemoryRooms();
            var members = new List<Member>();
            void Pump()
            {
                for (int i = 0; i < 6; i++)
                    members.ForEach(member => member.Pump());
            }
            void Enter(string name, bool isBack = false)
            {
                members.Add(new Member(rooms, game, name).Join(isBack));
                members[^1].Room.CreateRoomPlayerInfo = id => new RoomPlayerInfo { Id = id, GameServiceId = name };
                Pump();
            }
            Enter("ANN");
            Enter("BOB");
            // From here on the service doesn't report a broken connection, so BOB goes on seeing
            // ANN as present.
            rooms.NoticesLosses = false;
            members[0].Cut();
            Pump();
            if (isNewProgram)
                Enter("ANN", isBack: true);
            else
                members[0].Return();
            Pump();
            // After a return with a new client the list holds the dead ANN, BOB and the new ANN,
            // so the last two are the living ones. Otherwise it holds just two members.
            Assert.All(members.TakeLast(2), member => Assert.Equal("1:Connected 2:Connected", member.States));
            Assert.Equal("1", members[1].Room.MasterClientId);
        });
    }

    [Fact]
    public void The_lead_goes_to_the_next_human_who_is_there()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            var rooms = new InMemoryRooms();
            Member[] members =
            [
                .. new[] { "ANN", "BOB", "CAT" }.Select(name =>
                {
                    var member = new Member(rooms, game, name).Join();
                    member.Pump();
                    return member;
                }),
            ];
            var (ann, seats) = (members[0].Room, members[0].Room.RoomPlayersSettings);
            members[0].Pump();
            // BOB doesn't lead, so he can't hand the lead on.
            Assert.False(members[1].Room.ChooseOtherMasterClient());
            seats.SetPlayerProperties(3, new RoomPlayerInfo { Id = "1" });
            // ANN's list now offers a bot, BOB who is Reconnecting, and ANN herself at place 3.
            // None of them can take over, so the first attempt fails; it succeeds once CAT is
            // seated.
            seats.SetPlayerProperties(0, new PlayerGenerator(seats).GenerateBot("1"));
            seats.SetPlayerProperties(1, new RoomPlayerInfo { Id = "2", State = PlayerState.Reconnecting });
            Assert.False(ann.ChooseOtherMasterClient());
            seats.SetPlayerProperties(2, new RoomPlayerInfo { Id = "3" });
            Assert.True(ann.ChooseOtherMasterClient());
            // The new master is read after a pump, since the change comes back through the
            // service.
            members[0].Pump();
            Assert.Equal("3", ann.MasterClientId);
            foreach (var member in members)
                member.Dispose();
        });
    }

    /// <summary>
    /// Numbers count up from 1001 and skip taken ones. The bot gets 1001 and is never seated, yet
    /// the guest doesn't get that number again, so the generator itself remembers it; 1002 is
    /// seated already, which leaves 1003. Both belong to "3" and are ready, but just the first is a
    /// bot.
    /// </summary>
    [Fact]
    public void Bots_and_guests_get_numbers_that_nobody_has()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            var seats = new RoomPlayersSettings(4, game.World.Log);
            seats.SetPlayerProperties(0, new RoomPlayerInfo { Id = "1002" });
            var generator = new PlayerGenerator(seats);
            Assert.Equal(
                [("1001", true, "3", true), ("1003", false, "3", true)],
                new[] { generator.GenerateBot("3"), generator.GenerateHotSeat("3") }.Select(seat =>
                    (seat.Id!, seat.IsBot, seat.OwnerId!, seat.IsReady)
                )
            );
        });
    }
}
