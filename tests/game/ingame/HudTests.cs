/*
 * Checks what the display over the board tells of the players: names, money, keys, payments, who
 * is out or away, and the way out of the match. The model changes at once, but the display follows
 * along the timeline, so most tests change something inside Do, step the world to a moment
 * reckoned from the timeline's end, and then search the scene for the exact text. Players are
 * addressed by their place in view, where 0 is this client's own, and not by their seat in the
 * room.
 */
using System.Globalization;
using Mercavia.Engine;
using Mercavia.Tests.GameView;
using Mercavia.Tests.Match;

namespace Mercavia.Tests.Ingame;

public sealed class HudTests : IDisposable
{
    readonly World _world = new(new WorldOptions { Seed = 1 });
    readonly WatchedMatch _match;

    /// <summary>Four bots on a board with special rooms; the third seat is this client's own.</summary>
    public HudTests()
    {
        _match = new WatchedMatch(_world, CellSkin.Wonderland);
        var own = _match.Room.RoomPlayersSettings.GetRoomPlayerInfo(2)!;
        // Set before Start, so that the match begins with this seat as the client's own and shows
        // it at place 0.
        own.Id = _match.Room.MyPlayerId;
        _match.WithWindows().Start();
        _world.Step(.1);
    }

    public void Dispose()
    {
        _match.Dispose();
        _world.Dispose();
    }

    SceneObject Panel(int place) =>
        _match.Windows.GetWindow(LogicAtomWindowGameplay.WndGameHud).GetElement(EventSource.WndGameHudPlayer, place)!;

    /// <summary>
    /// The whole text has to match, so a sum within a longer sentence isn't found.
    /// </summary>
    bool Says(int place, string text) => Panel(place).GetAllInChildren<Mercavia.Engine.Text>().Any(part => part.Content == text);

    Player At(int place) => _match.Board.PlayersHolder.Players.Single(player => player.PlaceInView == place);

    void Step(double seconds)
    {
        for (double time = 0; time < seconds; time += .05)
            _world.Step(.05);
    }

    [Fact]
    public void Everybody_sits_round_this_clients_own_player()
    {
        Assert.True(Says(0, "Old Tobias"));
        Assert.True(Says(1, "Sunniva"));
        Assert.True(Says(2, "Marina"));
        Assert.True(Says(3, "Captain Kiko"));
    }

    [Fact]
    public void A_payment_says_what_it_is_for_and_reaches_its_receiver_last()
    {
        // This reads the model, which has the new sum as soon as the payment is made. What the
        // panel still shows has to be noted before it.
        string Sum(int place) => Formatter.FormatUint(At(place).PlayerInventory.Money);
        string before = Sum(2);
        // The payment is shown from the end of what is already planned, so both steps below are
        // measured from here.
        double start = _match.View.Timeline.GetLastTweenEndTime();
        _world.Do(() =>
            _match.Board.GameplayInventory.PlayerPayToPlayer(
                At(1),
                At(2),
                250_000,
                new(PaymentReason.Rent, _match.Board.Map.GetCellById(1))
            )
        );
        Step(start - _world.Clock.Time + 1);
        // One second into the showing, the payer's panel has the new sum and the receiver's still
        // the old one.
        Assert.Equal((true, true, false), (Says(1, Sum(1)), Says(2, before), Says(2, Sum(2))));
        Assert.Contains(_world.Scenes.Top.SelectMany(root => root.GetAllInChildren<Mercavia.Engine.Text>()), text =>
            text.Content == "Rent, Crumb"
        );
        Step(1.5);
        Assert.True(Says(2, Sum(2)));
    }

    [Fact]
    public void The_money_for_a_round_comes_when_the_pawn_passes_the_start()
    {
        var map = _match.Board.Map;
        var start = map.GetCell(CellType.Start)!;
        // The ring has 32 cells and the walk begins four before the start: were the start 0, it
        // would lead from 28 to 2. The start is thus passed after four of six cells.
        var path = map.PathFinder.GetPathByOffset((start.Id + 28) % 32, 6);
        string before = Formatter.FormatUint(At(1).PlayerInventory.Money);
        double begins = 0;
        _world.Do(() =>
        {
            begins = _match.View.Timeline.GetLastTweenEndTime();
            // Paid before the move is announced and without a notice of its own, so the money is
            // in the model while the panel has to hold it back.
            _match.Board.GameplayInventory.BankPayToPlayer(
                At(1),
                StartRewardUtils.GetStartMoneyReward(At(1), start, _match.Board),
                silent: true
            );
            _match.Board.Events.MovePlayer(At(1), map.GetCellById((start.Id + 28) % 32)!, path);
        });
        double walk = _match.View.Timeline.GetLastTweenEndTime() - begins;
        // A third of the walk is about two cells, still short of the start. Another whole walk
        // then leads past its end.
        Step(begins - _world.Clock.Time + walk / 3);
        Assert.True(Says(1, before));
        Step(walk);
        Assert.True(Says(1, Formatter.FormatUint(At(1).PlayerInventory.Money)));
    }

    [Fact]
    public void Who_is_out_reads_it_and_may_leave_and_the_others_read_who_it_is()
    {
        int left = 0;
        _match.View.LeaveWanted += () => left++;
        Mercavia.Engine.Text? Find(string words) =>
            _world
                .Scenes.Top.SelectMany(root => root.GetAllInChildren<Mercavia.Engine.Text>())
                .FirstOrDefault(text => text.Content == words);
        void Ruin(int place)
        {
            _world.Do(() => _match.Board.SetPlayerBankrupt(At(place), selfDecision: false, landlord: null));
            // Stops three seconds before the end of the plan, while the words are still to be
            // read.
            Step(_match.View.Timeline.GetLastTweenEndTime() - _world.Clock.Time - 3);
        }
        Ruin(1);
        Assert.NotNull(Find($"{At(1).NetPlayer.RoomInfo!.DisplayedName} is bankrupt"));
        Ruin(0);
        Assert.NotNull(Find("The fine was too much: you are bankrupt"));
        Step(5);
        // One was out before him, and two are still in.
        Assert.NotNull(Find("Your place: 3\nCities built: 0"));
        _world.Do(() => Find("Leave")!.Object.GetInParents<Button>()!.Click());
        Step(1);
        Assert.Equal(1, left);
    }

    /// <param name="isGone">The log begins before he went.</param>
    [
        Theory,
        InlineData(false, "{0} is catching up with the match", "{0} has lost the connection"),
        InlineData(true, "{0} has lost the connection")
    ]
    public void Who_comes_and_goes_all_the_time_is_told_of_as_he_is_now(bool isGone, params string[] news)
    {
        // A match of its own, because the rival's state may have to change before Start, which the
        // shared one has behind it.
        using var world = new World(new WorldOptions { Seed = 1 });
        using var match = new WatchedMatch(world, CellSkin.Classic).WithPerson(2).WithWindows();
        if (isGone)
            match.Room.RoomPlayersSettings.GetRoomPlayerInfo(1)!.State = PlayerState.Disconnected;
        match.Start();
        world.Step(.1);
        var rival = match.Board.PlayersHolder.Players[1];
        string name = rival.NetPlayer.RoomInfo!.DisplayedName!;
        var told = new List<string>();
        // A text is noted only when it names the rival and differs from the last one, so the list
        // holds each change of words once, in order.
        void Watch(double seconds)
        {
            for (double time = 0; time < seconds; time += .1)
            {
                world.Step(.1);
                var notes = world.Scenes.Top.SelectMany(root => root.GetAllInChildren<TableNotes>()).Single();
                string words = notes.Object.GetInChildren<Mercavia.Engine.Text>()!.Content;
                if (words.Contains(name) && told.LastOrDefault() != words)
                    told.Add(words);
            }
        }
        world.Do(() =>
        {
            // The pair is assigned from left to right, so each round goes away from Connected and
            // back, or is Connected twice. Out of some two hundred changes within one call, only
            // the one or two texts still worth telling may appear.
            for (int i = 0; i < 100; i++)
                (rival.PlayerState, rival.PlayerState) = (isGone ? PlayerState.Connected : PlayerState.Reconnecting, PlayerState.Connected);
            rival.PlayerState = PlayerState.Disconnected;
        });
        Watch(15);
        Assert.Equal(news.Select(words => string.Format(CultureInfo.InvariantCulture, words, name)), told);
    }

    [Fact]
    public void Money_shows_when_everything_before_it_has_been_shown()
    {
        double before = 0;
        _world.Do(() =>
        {
            // The empty step gives the plan an end from which both payments are measured.
            _match.View.Timeline.Add(() => { });
            before = _match.View.Timeline.GetLastTweenEndTime() - _world.Clock.Time;
            _match.Board.GameplayInventory.PlayerPayToPlayer(At(1), At(2), 250_000);
            // The rest waits until it has been read.
            Assert.Equal(before + .8, _match.View.Timeline.GetLastTweenEndTime() - _world.Clock.Time, .01);
            // And so does the next payment, whose place is the same.
            _match.Board.GameplayInventory.PlayerPayToBank(At(1), 50_000);
            double first = PaymentView.ReadingTimeOf(250_000);
            Assert.True(first > .8);
            // The second payment starts when the first has been read, not after its .8, and takes
            // .4 itself. The check that the reading time exceeds .8 keeps the two cases apart.
            Assert.Equal(before + first + .4, _match.View.Timeline.GetLastTweenEndTime() - _world.Clock.Time, .01);
        });
        // The player begins with 1 000 000, and 250 000 and 50 000 go off. The model is there
        // already, the panel isn't.
        Assert.False(Says(1, "700 000"));
        // Each payment is counted once, while it's told.
        var sums = new List<uint>();
        for (double time = 0; time < before + 4; time += .05)
        {
            Step(.05);
            // The sum is taken to be the largest number on the panel, and texts that are no
            // numbers count as 0. In order from high to low means that it never rose again between
            // the payments.
            sums.Add(Panel(1).GetAllInChildren<Mercavia.Engine.Text>().Max(text => SumIn(text.Content)));
        }
        Assert.Equal(sums.OrderDescending(), sums);
        Assert.True(Says(1, "700 000"));

        static uint SumIn(string text) => uint.TryParse(text.Replace(" ", ""), out uint sum) ? sum : 0;
    }

    [Fact]
    public void More_than_four_keys_are_counted()
    {
        // The holder is inactive as long as there are no keys, so it's only found when hidden ones
        // are searched too.
        var keys = Panel(1).GetInChildren<PlayerViewAdditionalElementsHolder>(alsoHidden: true)!;
        int Shown() => keys.Object.GetAllInChildren<Art>().Count();
        _world.Do(() =>
        {
            Assert.False(keys.Object.Active);
            for (int i = 0; i < 4; i++)
                keys.AddAdditionalElement();
            Assert.Equal(4, Shown());
            keys.AddAdditionalElement();
            // Up to four keys have a picture each. The fifth replaces them by one picture and
            // "×5", and taking it away brings the four back.
            Assert.Equal(1, Shown());
            Assert.True(Says(1, "×5"));
            keys.RemoveAdditionalElement();
            Assert.Equal(4, Shown());
        });
    }

    [Fact]
    public void The_owner_of_a_room_has_its_key()
    {
        var room = _match.Board.Map.GetCell(CellType.AliceRoom)!;
        // Hidden holders aren't found here, so finding one means that at least one key is shown.
        bool HasKey(int place) => Panel(place).GetInChildren<PlayerViewAdditionalElementsHolder>() != null;
        _world.Do(() => _match.Board.SetCellLevelAndOwner(room.Id, 0, At(1)));
        Assert.True(HasKey(1));
        _world.Do(() => _match.Board.AcceptRoyalGift(room.Id, At(3)));
        Assert.False(HasKey(1));
        Assert.True(HasKey(3));
    }

    [Theory]
    [InlineData("gui_btn_no", true)]
    [InlineData("gui_btn_yes", false)]
    public void Who_wants_to_leave_is_asked_first(string answer, bool stays)
    {
        WindowResult? result = null;
        // If several buttons bear the name, the last one found is pressed.
        void Press(string button) =>
            _world.Do(() =>
                _world.Scenes.Top.SelectMany(root => root.GetAllInChildren<Button>()).Last(found => found.Object.Name == button).Click()
            );
        _world.Do(() =>
        {
            // The question is asked by a window of the lobby, so the lobby's windows have to be
            // known to this match first.
            _match.View.Context.Get<IUIManager<LogicAtomWindowLobby>>()!.AddWindows(_match.View.Context, typeof(UIRoot).Assembly);
            // With no window open, escape opens the pause menu, whose closing is watched next. If
            // the answer is no it stays open, and result remains null.
            Assert.True(_match.Windows.EscapeTopWindow());
            _match.Windows.GetWindow(LogicAtomWindowGameplay.WndGamePause).OnAfterClosed(closed => result = closed);
        });
        Step(.5);
        Press("ingamemenu_btn_exit");
        Step(.5);
        Press(answer);
        Step(.5);
        Assert.Equal(stays ? null : WindowResult.Quit, result);
    }

    /// <summary>
    /// Of five groups the second and third are shown. A name with fewer groups, such as "one-two",
    /// is shown whole.
    /// </summary>
    [Theory]
    [InlineData("8d2f-4a1b-9c3e-77aa-0001", "NO BET; Table: 4a1b-9c3e")]
    [InlineData("one-two", "NO BET; Table: one-two")]
    [InlineData("private", "NO BET; Table: private")]
    public void Tables_are_named_by_the_middle_of_their_number(string room, string info) =>
        Assert.Equal(info, UIGameInfoHUDController.GetTableInfo(new GameModeSettings(), room));

    [Theory]
    [InlineData("3", "Marina", false, "Marina")]
    [InlineData("1001", "Bot_1001", true, "Bot_1001")]
    [InlineData("1002", null, false, "Guest_1002")]
    // Somebody gave it a name.
    [InlineData("1003", "Captain Kiko", true, "Captain Kiko")]
    public void Seats_are_called_by_name(string id, string? name, bool isBot, string shown)
    {
        string? said = null;
        // The name comes through the callback and must have come when Do returns, or said is still
        // null. Without a nickname it's made of "Guest_" and the id.
        _world.Do(() =>
            new RoomPlayerInfo
            {
                Id = id,
                NickName = name,
                IsBot = isBot,
            }.InitPlayerNameRxLocale(Panel(0).Get<PlayerView>()!, text => said = text)
        );
        Assert.Equal(shown, said);
    }
}
