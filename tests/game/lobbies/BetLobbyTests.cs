/*
 * Plays lobbies with a stake from the search for a table to the match and back to the menu, with
 * guests who each have a world of their own. Tests press controls by name, let time pass with Wait
 * and WaitFor, and judge by chips, log lines, IsPlaying and IsInMenu. Trouble is made with Cut and
 * Mend, Lose, Rooms.Delay and clients from Hire. The helpers build on each other: EnterLobby opens
 * the solo lobby, LookForCompany also presses Play there, and Search brings a number of guests
 * into a countdown.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Lobbies;

/// <summary>People who find each other at tables with a bet.</summary>
public sealed class BetLobbyTests : LobbyTests
{
    /// <summary>
    /// Runs once, before the first test of this class, so that test.ruin is registered when a guest
    /// calls it.
    /// </summary>
    static BetLobbyTests() => CloudFunctions.Register(typeof(BetLobbyTests));

    [Theory]
    [InlineData(1), InlineData(3)]
    public void Whatever_is_pressed_there_is_a_way_out_and_only_matches_cost_chips(int players) => PressAnything(players);

    [Fact]
    public void Whose_double_click_begins_a_countdown_plays()
    {
        Invite(2);
        var (host, guest) = (Guests[0], Guests[1]);
        LookForCompany(host);
        EnterLobby(guest);
        Wait(5);
        Press(guest, Play);
        // Stands for the second click of the double: for .8 seconds no press on the cancel button
        // may go through, or he'd leave the table he has just asked for. TryPress would really
        // press it, so this line is act and check in one. Within a further second the button has
        // to be clickable.
        Assert.False(WaitFor(() => guest.TryPress(control => control.Object.Name == "gui_btn_cancel"), .8), Describe(guest));
        Assert.True(WaitFor(() => guest.Clickable.Any(control => control.Object.Name == "gui_btn_cancel"), 1), Describe(guest));
        Assert.True(WaitFor(() => Guests.All(player => player.IsPlaying), 60), Describe(guest));
    }

    [Fact]
    public void Who_vanishes_in_the_countdown_leaves_the_other_his_table()
    {
        Invite(2);
        var (left, lost) = (Guests[0], Guests[1]);
        foreach (var guest in Guests)
            LookForCompany(guest);
        // The timer handler is initialized while a countdown runs; the tests use this to tell that
        // a match is about to begin.
        Assert.True(WaitFor(() => Guests.All(guest => guest.Game.StartMatchTimerHandler.IsInitialized), 20));
        Lose(lost);
        Wait(1);
        // Back does what the button offers, but nobody goes by a slip of the hand.
        left.World.Do(() => left.Game.LobbyUIManager.EscapeTopWindow());
        Press(left, "gui_btn_yes");
        Assert.True(WaitFor(() => !left.Game.StartMatchTimerHandler.IsInitialized, 2));
        Assert.False(left.IsPlaying);
        Press(left, "createroom_txt_header");
    }

    [Fact]
    public void Who_cancels_as_somebody_sits_down_sees_nobody_any_more()
    {
        Invite(2);
        var (guest, other) = (Guests[0], Guests[1]);
        LookForCompany(guest);
        Wait(5);
        // So he hears of the other while he leaves.
        Rooms.Delay = static () => 1000;
        LookForCompany(other);
        Wait(3);
        // He gives up while words take a second each, so news of the other can still arrive after
        // he has left. His list of seats must end at 0 and not be filled by a late arrival.
        Assert.True(guest.TryPress(control => control.Object.Name == "gui_btn_cancel"), Describe(guest));
        Wait(5);
        Assert.Equal(0, guest.Game.StartupManager.CurrentRoomSettings!.RoomPlayersSettings.PlayerCount);
    }

    [Fact]
    public void Who_waits_alone_where_no_bots_come_reads_where_they_play()
    {
        Backend.Settings = Backend.Settings with { HasResidents = false };
        var guest = Invite();
        bool IsAdvised() => Reads(guest, "No rivals for this match yet. Try another stake, or a private table with bots!");
        PlaySolo(guest);
        Assert.True(WaitFor(() => Reads(guest, "Nobody else is here yet. At a private table, bots play with you!"), 10), Describe(guest));
        // The new guest only starts the game and sits nowhere. That's enough for the text to
        // change: somebody is here now, but not for this match. When he looks for company too, the
        // advice has to go.
        Invite();
        Assert.True(WaitFor(IsAdvised, 20), Describe(guest));
        PlaySolo(Guests[1]);
        Assert.True(WaitFor(() => !IsAdvised(), 10), Describe(guest));
    }

    [Fact]
    public void Who_goes_from_one_lobby_into_the_next_leaves_the_first_ones_table()
    {
        Invite(1);
        var (guest, chips) = (Guests[0], Guests[0].Chips);
        LookForCompany(guest);
        // Waits for both the table and the payment. Had the stake not been taken yet, the equal
        // chips at the end wouldn't show that it came back.
        Assert.True(WaitFor(() => guest.Game.StartupManager.IdForJoin != null && guest.Chips < chips, 20), Describe(guest));
        string table = guest.Game.StartupManager.IdForJoin!;
        // The first one is still seen.
        guest.World.Do(guest.Game.ScreenManager.HomeNavigation);
        Wait(.1);
        guest.World.Do(() => guest.Game.StartupManager.StartGameWithBetMode(LogicAtomWindowLobby.WndWithBetAndFriend));
        // The second lobby counts only with an id other than the first table's. It's asked again
        // after five seconds, so that a late word from the first lobby can't close it or bring the
        // old id back unnoticed.
        bool IsThere() =>
            guest.Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndWithBetAndFriend)
            && guest.Game.StartupManager.IdForJoin is { } id
            && id != table;
        Assert.True(WaitFor(IsThere, 20), Describe(guest));
        Wait(5);
        Assert.True(IsThere(), Describe(guest));
        Assert.Equal(chips, guest.Chips);
    }

    [Theory, InlineData(9), InlineData(.3)]
    public void Until_the_match_begins_anybody_can_leave_with_his_stake(double secondsLeft)
    {
        // Invited before Search, so that chips is read while the stake is still in his purse.
        // Search(3) then invites 3 - 3 = 0 more and starts the countdown.
        Invite(3);
        var (guest, chips) = (Guests[0], Guests[0].Chips);
        Search(3);
        Assert.True(WaitFor(() => guest.Game.StartMatchTimerHandler.GetCurrentTime() <= secondsLeft, 20));
        Assert.True(guest.TryPress(control => control.Object.Name == "gui_btn_cancel"), Describe(guest));
        Assert.True(WaitFor(() => Guests.Skip(1).All(player => player.IsPlaying), 30), Describe(Guests[1]));
        Assert.Equal((false, chips), (guest.IsPlaying, guest.Chips));
        // No die hops on the piers round him: nobody is expected any more.
        Assert.DoesNotContain(guest.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<LobbyPier>()), pier =>
            pier.Object.GetAllInChildren<Spinner>().Any(die => die.ActiveAndEnabled)
        );
        Press(guest, "createroom_txt_header");
    }

    [Fact]
    public void Who_comes_to_a_stake_that_he_hasnt_chosen_is_asked_before_it_takes_all_that_he_has()
    {
        Invite(2);
        var (host, guest) = (Guests[0], Guests[1]);
        // What he played last.
        host.World.Do(() => host.Game.Variables.SavedBet = new SavedBet(4, true, false, true));
        Press(host, control => host.IsMenuButton(control, EventSource.WndMainMenuNewSoloGameBtn));
        Press(host, "createroom_txt_header");
        Press(host, Play);
        // He's asked because the stake would leave him with nothing. No must keep him out of a
        // room altogether; after yes his chips stand at 0.
        Press(host, "gui_btn_no");
        Assert.Null(host.Game.RoomManagement.CurrentRoom);
        Press(host, Play);
        Press(host, "gui_btn_yes");
        Assert.True(WaitFor(() => host.Game.StartupManager.IdForJoin != null && host.Chips == 0, 20), Describe(host));
        guest.World.Do(() => guest.Game.StartupManager.JoinRoom(host.Game.StartupManager.IdForJoin!));
        Press(guest, Play);
        Press(guest, "gui_btn_yes");
        Assert.True(WaitFor(() => Guests.All(player => player.IsPlaying), 60), Describe(guest));
    }

    [Fact]
    public void Who_has_lost_all_his_chips_is_led_to_those_in_his_mailbox()
    {
        var guest = Invite();
        EnterLobby(guest);
        // Empties his purse on the backend and, once that has succeeded, fetches the currencies
        // anew, since the wait below reads the chips that his own game knows.
        guest.World.Do(() =>
            guest.Game.GameService.ExecuteCloudScript(
                new CloudScript("test.ruin").OnSuccess(guest.Game.CurrencyDataProvider.RequestUpdatedData)
            )
        );
        Assert.True(WaitFor(() => guest.Chips == 0, 10), Describe(guest));
        Press(guest, Play);
        Press(guest, "gui_btn_yes");
        Press(guest, "notifications_btn_take");
        Assert.True(WaitFor(() => guest.Chips == 500, 10), Describe(guest));
    }

    [CloudFunction("test.ruin")]
    static void Ruin(BackendCall call) => call.Pay(Currencies.Chips, 5000, "sample");

    [Fact]
    public void Before_the_match_all_read_what_its_winner_takes()
    {
        Search(3);
        Assert.True(Reads(Guests[0], "300 – 400"));
        Assert.True(WaitFor(() => Guests.All(guest => Reads(guest, "300")), 30), Describe(Guests[0]));
    }

    /// <param name="cost">What he reads of his stake when he gives up.</param>
    [Theory, InlineData(6, "createroom_hnt_charge_off"), InlineData(1, "ingamemenu_dlg_exit")]
    public void Who_is_cut_off_in_the_countdown_reads_whether_the_match_takes_his_stake_along(double secondsLeft, string cost)
    {
        Search(3);
        var guest = Guests[0];
        // GetCurrentTime counts down, so this waits until at most so many seconds remain. With 6
        // he reads createroom_hnt_charge_off, with 1 the same text as somebody who gives up a
        // running match from the pause menu.
        Assert.True(WaitFor(() => guest.Game.StartMatchTimerHandler.GetCurrentTime() <= secondsLeft, 20));
        // His line dies in silence: he still counts.
        Cut(guest, isNoticed: false);
        // TryPress inside WaitFor is tried over and over until the button is there, and presses it
        // in the same moment. His game has to find out about the silent line by itself, hence the
        // 60 seconds.
        Assert.True(WaitFor(() => guest.TryPress(control => control.Object.Name == "disconnect_btn_exit"), 60), Describe(guest));
        Assert.True(WaitFor(() => HasRead(guest, cost), 5), Describe(guest));
        Press(guest, "gui_btn_yes");
        Assert.True(WaitFor(() => guest.IsInMenu, 20), Describe(guest));
        Mend();
        // It has taken the stake along, whatever he believed.
        if (secondsLeft > 1)
            Assert.True(WaitFor(() => guest.IsPlaying, 60), Describe(guest));
    }

    /// <param name="next">Where he goes at once to look for another match; <see cref="EventSource.Undefined"/> for nowhere.</param>
    [
        Theory,
        InlineData(EventSource.Undefined),
        InlineData(EventSource.WndMainMenuNewSoloGameBtn),
        InlineData(EventSource.WndMainMenuNewTeamGameBtn),
        InlineData(EventSource.WndMainMenuNewPrivateTableBtn)
    ]
    public void Who_cancels_over_a_silent_line_is_led_to_the_match_that_has_his_stake(EventSource next)
    {
        // The backend never hears of it.
        var guest = Invite(line: new BackendLine(Backend, Lose("cancelReadyToStartV2")));
        // Lose with a function's name makes calls of that function throw and lets the others
        // through. This second guest makes two, so Search(2) invites nobody further.
        Invite(1);
        Search(2);
        Assert.True(WaitFor(() => guest.Game.StartMatchTimerHandler.GetCurrentTime() is > 0 and <= 1, 30));
        // With five seconds for each word, his leaving reaches the room service after the
        // countdown is over. So the match has him, as FindMatch shows, though he has pressed
        // cancel.
        Rooms.Delay = static () => 5000;
        Assert.True(guest.TryPress(control => control.Object.Name == "gui_btn_cancel"), Describe(guest));
        Assert.True(WaitFor(() => Rooms.FindMatch(guest.Game.UserInfo.MasterId) != null, 10));
        // For the solo case he presses Play in the lobby where he still is; the other two go home
        // first and choose another entry of the menu. Undefined does nothing, and he must be led
        // to the match all the same.
        if (next == EventSource.WndMainMenuNewSoloGameBtn)
            Press(guest, Play);
        else if (next != EventSource.Undefined)
        {
            guest.World.Do(guest.Game.ScreenManager.HomeNavigation);
            Press(guest, control => guest.IsMenuButton(control, next));
        }
        Wait(5);
        Rooms.Delay = static () => 0;
        Assert.True(WaitFor(() => guest.IsPlaying, 60), Describe(guest));
        Assert.False(HasRead(guest, "lobby_txt_sent_home"));
    }

    /// <summary>A line on which calls of one function get lost.</summary>
    static Func<string, string, string?> Lose(string function) =>
        (_, body) => body.Contains(function) ? throw new HttpRequestException() : null;

    [Fact]
    public void Who_comes_by_a_tables_number_plays_only_when_he_says_so()
    {
        Invite(2);
        var (host, guest) = (Guests[0], Guests[1]);
        LookForCompany(host);
        Assert.True(WaitFor(() => host.Game.StartupManager.IdForJoin != null, 20), Describe(host));
        guest.World.Do(() => guest.Game.StartupManager.JoinRoom(host.Game.StartupManager.IdForJoin!));
        Assert.True(WaitFor(() => guest.Game.RoomManagement.CurrentRoom?.PlayerCount == 2, 20), Describe(guest));
        Wait(12);
        Assert.DoesNotContain(Guests, each => each.IsPlaying || each.Game.StartMatchTimerHandler.IsInitialized);
    }

    /// <param name="at">Seconds after he has pressed "Play".</param>
    [Theory, InlineData(.1), InlineData(.3), InlineData(.6)]
    public void Whose_line_breaks_for_a_moment_while_he_looks_for_a_table_goes_on_looking(double at)
    {
        Invite(2);
        var guest = Guests[0];
        EnterLobby(guest);
        Wait(2);
        // With 300 milliseconds a word the search is still under way at .1, .3 and .6 seconds. The
        // null room below makes sure that the break falls into it and not after it.
        Rooms.Delay = static () => 300;
        Press(guest, Play);
        Wait(at);
        Assert.Null(guest.Game.RoomManagement.CurrentRoom);
        Cut(guest);
        Wait(1);
        Mend();
        PlaySolo(Guests[1]);
        Assert.True(WaitFor(() => Guests.All(each => each.IsPlaying), 60), Describe(guest));
        // What a message says stands in the log after description:, so no such line means that the
        // break wasn't shown to him.
        Assert.DoesNotContain(guest.Lines, line => line.Contains("description:"));
    }

    [Fact]
    public void Who_gives_up_and_looks_anew_before_the_service_has_answered_finds_company()
    {
        Invite(2);
        var guest = Guests[0];
        EnterLobby(guest);
        Wait(2);
        Rooms.Delay = static () => 4000;
        Press(guest, Play);
        // Past the .8 seconds in which the cancel button takes no press after Play, but well
        // before the 4000 milliseconds that the service needs to answer.
        Wait(1.2);
        Press(guest, "gui_btn_cancel");
        Press(guest, Play);
        Rooms.Delay = static () => 0;
        // Longer than the four seconds of the first search, so its late answer has come in while
        // the second search runs. That must not spoil it: the guest who comes afterwards still has
        // to find him.
        Wait(8);
        PlaySolo(Guests[1]);
        Assert.True(WaitFor(() => Guests.All(each => each.IsPlaying), 60), Describe(guest));
    }

    /// <param name="delay">Milliseconds that all words take.</param>
    /// <param name="late">Seconds after the lobby has closed.</param>
    [Theory, InlineData(0, 0), InlineData(0, .5), InlineData(0, 1), InlineData(3000, 0)]
    public void Who_means_to_go_home_when_the_match_has_begun_plays(int delay, double late)
    {
        Search(2);
        var guest = Guests[1];
        Assert.True(WaitFor(() => guest.Game.StartMatchTimerHandler.GetCurrentTime() is > 0 and < 1, 30));
        // Going home in the last second brings up a question, and the cases place the yes at
        // different moments: 0, .5 and 1 seconds after his own game has reached ConfirmStart, or
        // while news still takes three seconds to reach him.
        guest.World.Do(guest.Game.ScreenManager.HomeNavigation);
        Rooms.Delay = () => delay;
        Assert.True(WaitFor(() => Rooms.FindMatch(guest.Game.UserInfo.MasterId) != null, 10));
        if (delay == 0)
            Assert.True(WaitFor(() => guest.Game.StartupManager.CurrentRoomSettings!.CurrentRoomState >= RoomState.ConfirmStart, 10));
        Wait(late);
        // The result isn't checked: the question may be gone by now. Either way he must be playing
        // in the end.
        guest.TryPress(control => control.Object.Name == "gui_btn_yes");
        Rooms.Delay = static () => 0;
        Assert.True(WaitFor(() => guest.IsPlaying, 60), Describe(guest));
    }

    /// <param name="delay">Of their lines, in milliseconds.</param>
    [Theory, InlineData(0), InlineData(500)]
    public void Two_who_wait_alone_find_each_other(int delay)
    {
        Rooms.Delay = () => delay;
        Invite(2);
        foreach (var guest in Guests)
            OpenTable(guest);
        // Shows first that each sits alone at his own table. Without this, two who met at one
        // table from the start would pass as well.
        Assert.True(WaitFor(() => Guests.All(guest => guest.Game.RoomManagement.CurrentRoom?.PlayerCount == 1), 10), Describe(Guests[0]));
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 40), Describe(Guests[0]));
    }

    [Fact]
    public void Who_chooses_a_table_from_the_list_sits_down_with_its_people()
    {
        Invite(3);
        var late = Guests[2];
        OpenTable(Guests[0]);
        OpenTable(Guests[1]);
        EnterLobby(late);
        // The two tables become one by themselves, with two people. Single then throws if the list
        // shows that table twice or not at all.
        Assert.True(WaitFor(() => Guests[0].Game.RoomManagement.CurrentRoom?.PlayerCount == 2, 15), Describe(Guests[0]));
        // The two are at home, each by himself, and listed once.
        Press(late, late.Clickable.Single(IsTable).Equals);
        Press(late, "gui_btn_join");
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 40), Describe(late));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Who_gets_no_answer_is_told_so(bool searches)
    {
        Invite(1);
        var guest = Guests[0];
        EnterLobby(guest);
        Wait(2);
        Cut(guest);
        // The line is cut in both cases. With Play the test ends at the message; without it he
        // must also get back to the menu, and the rest looks at what the lobby left behind.
        if (searches)
            Press(guest, Play);
        Press(guest, "gui_btn_ok");
        Assert.Contains(guest.Lines, line => line.Contains("description: lobby_txt_no_answer"));
        Assert.DoesNotContain(guest.Lines, line => line.Contains("description: lobby_txt_line_lost"));
        if (searches)
            return;
        Assert.True(WaitFor(() => guest.IsInMenu, 20), Describe(guest));
        Mend();
        // The lobby has left nothing behind to which another screen would lead back.
        ButtonState? way = null;
        // Keeps the button that the new screen offers for the way back. Home means that no earlier
        // screen was remembered.
        guest.Game.ScreenManager.ScreenChanged += (_, button) => way = button;
        guest.World.Do(() => guest.Game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndInventory));
        Assert.Equal(ButtonState.Home, way);
    }

    [Theory]
    [InlineData("""{"Value":{"Failure":{"Error":"","Message":"Too poor"}}}""", "lobby_txt_chips_not_enough_yourself")]
    [InlineData("""{"Error":{"Code":1199,"Message":"Busy"}}""", "network_dlg_steam_inventory_fail")]
    [InlineData(null, "lobby_txt_no_answer")]
    public void Who_cant_set_his_stake_aside_learns_why(string? answer, string text)
    {
        // Answers for the backend on calls of readyToStartV3. A string is taken as its answer,
        // null lets a call through, and an exception is a broken line; in the third case answer is
        // null, so the throw after ?? runs.
        string? Answer(string operation, string body) =>
            !body.Contains("readyToStartV3") ? null : answer ?? throw new HttpRequestException();
        var guest = Invite(line: new BackendLine(Backend, Answer));
        LookForCompany(guest);
        // The backend answers in real time, which may be short on a busy machine.
        Assert.True(WaitFor(() => guest.Lines.Any(line => line.Contains($"description: {text}")), 400), Describe(guest));
    }

    [Fact]
    public void A_table_that_closes_while_somebody_joins_it_costs_him_nothing()
    {
        Invite(2);
        var (host, late) = (Guests[0], Guests[1]);
        long chips = late.Chips;
        OpenTable(host);
        EnterLobby(late);
        // The order is what is tested: he has opened the entry, then the host closes the table,
        // and only then does he press join. He gets a message, the entry leaves the list within
        // three seconds, and his chips are the same as before.
        Press(late, IsTable);
        Press(host, "gui_btn_cancel");
        Press(late, "gui_btn_join");
        Press(late, "gui_btn_ok");
        Assert.Contains(late.Lines, line => line.Contains("description: feedback_txt_invite_table_closed"));
        Assert.True(WaitFor(() => !late.Clickable.Any(IsTable), 3), Describe(late));
        Press(late, "createroom_txt_header");
        late.World.Do(() => late.Game.ScreenManager.HomeNavigation());
        Wait(5);
        Assert.Equal(chips, late.Chips);
    }

    [Fact]
    public void Nobody_is_offered_a_table_where_somebody_plays_with_another_platform_only()
    {
        Invite(2);
        var (host, late) = (Guests[0], Guests[1]);
        OpenTable(host);
        EnterLobby(late);
        Assert.True(WaitFor(() => late.Clickable.Any(IsTable), 20), Describe(late));
        host.World.Do(() =>
            host
                .Game.Context.Get<RoomClient>()!
                .SetProperties(
                    new Dictionary<string, object?>
                    {
                        [MatchmakingConst.CurrentPlayers] = host.Game.UserInfo.MasterId,
                        [MatchmakingConst.OwnPlatform] = $"{MercaviaPlatform.Xbox}",
                        [MatchmakingConst.IsWithoutCrossplay] = true,
                    }
                )
        );
        Assert.True(WaitFor(() => !late.Clickable.Any(IsTable), 20), Describe(late));
        // The host still has his room, so the table left the list because of its properties and
        // not because it closed.
        Assert.NotNull(host.Game.RoomManagement.CurrentRoom);
    }

    [Fact]
    public void A_changed_game_shows_nobody_odd_tables()
    {
        Invite(2);
        var guest = Guests[0];
        // A room client of its own beside the guests' games; the test has to pump it at each step,
        // or it would not get on with its work.
        using var client = Hire(Guests[1]);
        Stepped += _ => client.Pump();
        void Open(int index, int stake)
        {
            // Gives up the last room together with its seat and waits until the client is back on
            // the master, from where it can create the next one.
            client.LeaveRoom(keepSeat: false);
            Assert.True(WaitFor(() => client.State == RoomClientState.OnMaster, 5));
            var mode = new GameModeSettings
            {
                ModeWithBet = true,
                GadgetsMode = GadgetsMode.NoGadgets,
                TimeMode = GameTimeMode.QuickGame,
                BetIndex = index,
                BetValue = stake,
                IsOpenedTable = true,
            };
            guest.World.Do(() => guest.Game.StartupManager.Modify(mode, ""));
            var table = mode.ToTable();
            table[MatchmakingConst.CurrentPlayers] = client.UserId;
            client.CreateRoom($"{Guid.NewGuid()}", RoomManagement.SqlLobby, new RoomOptions(4, table, [.. table.Keys], 0));
            Assert.True(WaitFor(() => client.Room != null, 5));
            Agree(client);
        }
        bool HasTable() => guest.Clickable.Any(IsTable);
        EnterLobby(guest);
        // Nobody else would ever look for that.
        Open(77, 250);
        Assert.False(WaitFor(HasTable, 15));
        // The same stake of 250, now with index 0 instead of 77: the table appears, so it was the
        // index that kept the first one out of the list.
        Open(0, 250);
        Assert.True(WaitFor(HasTable, 15), Describe(guest));
    }

    [Fact]
    public void Players_of_the_same_name_are_called_alike_by_everybody()
    {
        Invite(2);
        foreach (var guest in Guests)
            guest.World.Do(() => guest.Game.UserInfo.Name = "Marina");
        Assert.True(WaitFor(() => Guests.All(guest => guest.Game.UserInfo.Name == "Marina"), 10));
        Search(2);
        // How each is called on his own screen.
        string[] ReadNames<T>(Func<T, bool> isOwn)
            where T : Component =>
            [
                .. Guests
                    .OrderBy(guest => guest.Game.StartupManager.CurrentRoomSettings!.FindOwnSeat()!.SlotIndex)
                    .Select(guest =>
                        guest
                            .World.Scenes.Top.SelectMany(root => root.GetAllInChildren<T>())
                            .First(isOwn)
                            .Object.GetInChildren<RepeatedTagsFixer>()!
                            .Object.Get<Engine.Text>()!
                            .Content
                    ),
            ];
        // The names come in the order of the seats, each read from its owner's own screen. So the
        // one in the lower seat sees himself as Marina, and the other sees himself as Marina (2),
        // in the lobby and later at the board.
        Assert.Equal(["Marina", "Marina (2)"], ReadNames<LobbyPier>(pier => pier.Object.GetInParents<UIPlayerInfoPanel>() == null));
        Assert.True(WaitFor(() => Guests.All(guest => guest.Game.StartupManager.GamePlayManager?.GameView != null), 40));
        Wait(5);
        Assert.Equal(
            ["Marina", "Marina (2)"],
            ReadNames<PlayerView>(view => view.PlayerViewPositionType == PlayerViewPositionType.BottomRight)
        );
    }

    [Fact]
    public void Who_has_just_given_up_a_search_can_join_a_table_from_the_list()
    {
        Invite(2);
        var (host, late) = (Guests[0], Guests[1]);
        OpenTable(host);
        EnterLobby(late);
        Assert.True(WaitFor(() => late.Clickable.Any(IsTable), 40), Describe(late));
        Press(late, Play);
        Press(late, "gui_btn_cancel");
        Press(late, IsTable);
        Press(late, "gui_btn_join");
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 40), Describe(late));
    }

    [Theory, InlineData(.1), InlineData(.2), InlineData(.3)]
    public void Who_comes_as_the_match_begins_plays_or_keeps_his_stake(double secondsLeft)
    {
        Invite(3);
        var (host, late) = (Guests[0], Guests[2]);
        long chips = late.Chips;
        foreach (var guest in Guests)
            EnterLobby(guest);
        foreach (var guest in Guests.Take(2))
            Press(guest, Play);
        Assert.True(WaitFor(() => host.Game.StartMatchTimerHandler.GetCurrentTime() <= secondsLeft, 40));
        // Comes with .1 to .3 seconds left, when he may still get a seat or just miss it. Both
        // ends are allowed, so the test follows whichever happens.
        Press(late, Play);
        Assert.True(WaitFor(() => Guests.Take(2).All(guest => guest.IsPlaying), 20), Describe(host));
        if (!late.IsPlaying)
        {
            // He waits at a table of his own, or is told that there was no seat.
            Press(late, control => control.Object.Name is "gui_btn_ok" or "gui_btn_cancel");
            // He is among the tables again, and can look for another one.
            Press(late, "createroom_txt_header");
            late.World.Do(() => late.Game.ScreenManager.HomeNavigation());
        }
        Wait(5);
        // Ties the two ends together. If he plays, the pair is (false, true): not in the menu, and
        // chips paid. If not, it is (true, false): in the menu with his chips whole. Playing free
        // or paying without a seat would both fail.
        Assert.Equal((!late.IsPlaying, late.IsPlaying), (late.IsInMenu, late.Chips < chips));
        Assert.True(host.Chips < chips);
    }

    [Fact]
    public void Who_is_cut_off_while_the_lobby_closes_follows_the_others_into_the_match()
    {
        Search(3);
        var (host, guest) = (Guests[0], Guests[1]);
        Assert.True(WaitFor(() => guest.Game.StartMatchTimerHandler.GetCurrentTime() < .3, 40));
        // His game isn't told of the break, while the others begin. The line is mended only when
        // the host plays, so he has missed the start and must catch up.
        Cut(guest, isNoticed: false);
        Assert.True(WaitFor(() => host.IsPlaying, 10));
        Mend();
        Assert.True(WaitFor(() => Guests.All(player => player.IsPlaying), 30), Describe(guest));
    }

    /// <param name="after">Seconds from the match's beginning until the line is back.</param>
    [Theory, InlineData(.5), InlineData(1.5), InlineData(2.6)]
    public void Whose_line_comes_back_just_after_the_match_has_begun_is_led_to_the_board(double after)
    {
        Search(2);
        var (guest, rival) = (Guests[1], Guests[0]);
        Assert.True(WaitFor(() => guest.Game.StartMatchTimerHandler.GetCurrentTime() <= 1, 40));
        Cut(guest);
        Assert.True(WaitFor(() => State(rival) >= RoomState.InProgress, 10));
        Wait(after);
        Mend();
        Assert.True(WaitFor(() => Guests.All(player => player.IsPlaying), 30), Describe(guest));
        Wait(10);
        Assert.DoesNotContain(guest.Lines, line => line.Contains("Can't return"));
    }

    [Theory, InlineData(.5), InlineData(10)]
    public void Whose_line_breaks_again_as_he_is_led_to_the_board_still_gets_there(double seconds)
    {
        Search(2);
        var (guest, rival) = (Guests[1], Guests[0]);
        var client = guest.Game.Context.Get<RoomClient>()!;
        Assert.True(WaitFor(() => guest.Game.StartMatchTimerHandler.GetCurrentTime() <= 1, 40));
        Cut(guest);
        Assert.True(WaitFor(() => State(rival) >= RoomState.InProgress, 10));
        // Slows each word to 300 milliseconds, so that the short state Leaving lasts long enough
        // for WaitFor to catch it. The second cut must fall just there.
        Rooms.Delay = static () => 300;
        Mend();
        Assert.True(WaitFor(() => client.State == RoomClientState.Leaving, 10), Describe(guest));
        Cut(guest);
        Wait(seconds);
        Mend();
        Assert.True(WaitFor(() => Guests.All(player => player.IsPlaying), 40), Describe(guest));
    }

    [Theory, InlineData(1), InlineData(3.4)]
    public void Whose_line_breaks_for_a_moment_as_the_match_begins_plays_like_anybody_else(double seconds)
    {
        Search(2);
        Assert.True(WaitFor(() => State(Guests[1]) >= RoomState.ConfirmStart, 40));
        Wait(seconds);
        // Cuts the client directly, and no Mend follows: the line can be taken up again at once.
        // The game has to do so by itself, 1 or 3.4 seconds after ConfirmStart.
        Guests[1].World.Do(() => Guests[1].Game.Context.Get<RoomClient>()!.Cut());
        Assert.True(WaitFor(() => Guests.All(player => player.IsPlaying), 30), Describe(Guests[1]));
        Wait(5);
        var seats = Guests[0].Game.StartupManager.CurrentRoomSettings!.RoomPlayersSettings.RoomPlayerInfos;
        Assert.All(seats, seat => Assert.Equal(PlayerState.Connected, seat.State));
    }

    [Fact]
    public void Who_is_cut_off_again_on_his_way_back_still_returns_to_his_match()
    {
        Search(2);
        var guest = Guests[1];
        Assert.True(WaitFor(() => Guests.All(player => player.IsPlaying), 40));
        Wait(5);
        Cut(guest);
        Assert.True(WaitFor(() => !guest.IsPlaying, 10));
        Mend();
        Assert.True(WaitFor(() => guest.Lines.Any(line => line.Contains("TRY JOIN ROOM")), 20));
        guest.World.Do(() => guest.Game.Context.Get<RoomClient>()!.Cut());
        Assert.True(WaitFor(() => guest.IsPlaying, 20), Describe(guest));
    }

    [Fact]
    public void Who_has_left_a_match_sees_his_stake_when_it_comes_back()
    {
        Search(2);
        var guest = Guests[1];
        Assert.True(WaitFor(() => Guests.All(player => player.IsPlaying), 40));
        guest.World.Do(() => WalkOut(guest));
        Assert.True(WaitFor(() => guest.IsInMenu, 20), Describe(guest));
        Wait(5);
        // Read after he has left, so the stake is already gone from his purse. Closing the match
        // with no winner and no players gives it back, and his game must show that though he does
        // nothing in the menu.
        long before = guest.Chips;
        Backend.CloseMatch(Rooms.FindMatch(guest.Game.UserInfo.MasterId)!.Value.Match.Id, () => new MatchResult(null, []));
        Assert.True(WaitFor(() => guest.Chips > before, 90), Describe(guest));
    }

    [Fact]
    public void A_match_begins_though_its_masters_word_went_down_with_his_line()
    {
        Search(2);
        var host = Guests[0];
        host.World.Do(() =>
        {
            // Cut and Tick stand in one Do, so no step runs between. The timer gets its full 10 at
            // once, and the host gives the start over a line that is already dead; the match has
            // to begin for both all the same.
            Cut(host, isNoticed: false);
            host.Game.TimerManager.GetOrCreateTimer((TypeOfTimer.WaitStartMatchTimer, "wait_start_match"), 10).Tick(10);
        });
        Mend();
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 15), Describe(host));
    }

    [Fact]
    public void Who_loses_the_line_after_his_victory_keeps_the_result_before_him()
    {
        Search(2);
        var winner = Guests[0];
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 40));
        Wait(5);
        // The rival's leaving ends the game for the other one. His line breaks only after that,
        // and ten seconds later he must still be at the board and not on his way out or back to a
        // match.
        Guests[1].World.Do(() => Guests[1].Game.StartupManager.LeaveGame(GameState.Exit));
        Assert.True(WaitFor(() => winner.Game.StartupManager.GamePlayManager!.IsGameOver, 20), Describe(winner));
        Cut(winner);
        Wait(10);
        Assert.True(winner.IsPlaying, Describe(winner));
    }

    [Fact]
    public void Whose_game_fails_in_a_match_again_and_again_gets_to_the_menu()
    {
        Search(2);
        var guest = Guests[1];
        Assert.True(WaitFor(() => Guests.All(player => player.IsPlaying), 40));
        Wait(5);
        for (int i = 0; i < 3; i++)
        {
            // In the second and third round this shows that he was brought back after the last
            // failure. After the third he gets a message instead, and 30 seconds later he must
            // still be in the menu.
            Assert.True(WaitFor(() => guest.IsPlaying, 20), Describe(guest));
            Wait(1);
            guest.World.Do(() => guest.Game.StartupManager.LeaveGame(GameState.Disconnected));
            Wait(1);
        }
        Press(guest, "gui_btn_ok");
        Wait(30);
        Assert.True(guest.IsInMenu, Describe(guest));
    }

    /// <summary>His bot had won, but he had staked at another table by then.</summary>
    [Fact]
    public void Who_stays_where_nobody_wins_reads_that_his_stake_is_back()
    {
        Search(2);
        var guest = Guests[0];
        Assert.True(WaitFor(() => Guests.All(player => player.IsPlaying), 40));
        Wait(5);
        // The result is built from the match's own players, numbered by i + 1: "1" and "2". It's
        // in before the rival leaves, so the one who stays is left in a match that the backend has
        // already closed.
        var match = Rooms.FindMatch(guest.Game.UserInfo.MasterId)!.Value.Match;
        Backend.CloseMatch(match.Id, () =>
            new MatchResult("Line", [.. match.Players.Select((id, i) => new MatchPlayer(id, $"{i + 1}", false, false, false, 9, 0))])
        );
        Guests[1].World.Do(() => Guests[1].Game.StartupManager.LeaveGame(GameState.Exit));
        Assert.True(WaitFor(() => HasRead(guest, "reconnect_txt_stake_back"), 30), Describe(guest));
    }

    [Fact]
    public void Whoever_gives_up_his_match_or_loses_it_hears_of_his_stake()
    {
        Search(3);
        var (sleeper, player) = (Guests[0], Guests[1]);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 40));
        Wait(5);
        // He only asks to leave and reads what it costs; without a yes he plays on, which the
        // second half of the test needs.
        player.World.Do(() =>
            player.Game.Context.Get<IUIManager<LogicAtomWindowGameplay>>()!.ShowWindow(LogicAtomWindowGameplay.WndGamePause)
        );
        Press(player, "ingamemenu_btn_exit");
        Assert.True(WaitFor(() => HasRead(player, "ingamemenu_dlg_exit"), 5), Describe(player));
        sleeper.World.Do(() => sleeper.Game.StartupManager.LeaveGame(GameState.Kicked));
        Assert.True(WaitFor(() => HasRead(sleeper, "afk_txt_notice_stake"), 20), Describe(sleeper));

        // Read with the stake already taken. Then the lines go down, Restart runs, and the lines
        // come back, so the games meet the change only on their return. He must read that his
        // stake is back and have more chips than here.
        long chips = player.Chips;
        foreach (var guest in Guests)
            Cut(guest);
        Restart();
        Mend();
        Assert.True(WaitFor(() => HasRead(player, "reconnect_txt_stake_back"), 60), Describe(player));
        Press(player, "gui_btn_ok");
        Assert.True(WaitFor(() => player.IsInMenu && player.Chips > chips, 20), Describe(player));
    }

    [Fact]
    public void A_program_that_ends_without_a_line_as_the_match_begins_finds_back_into_it()
    {
        using var folder = new DataFolder();
        // The data folder makes him the same person when he's invited again with the same path. He
        // has to come before Search, which invites its guests without a folder.
        Invite(folder.Path);
        Search(3);
        var guest = Guests[0];
        Assert.True(WaitFor(() => State(guest) >= RoomState.ConfirmStart, 40));
        Cut(guest, isNoticed: false);
        Wait(2.5);
        Lose(guest);
        Mend();
        guest = Invite(folder.Path);
        Assert.True(WaitFor(() => Guests.All(player => player.IsPlaying), 30), Describe(guest));
        Wait(5);
        // One distinct number among three purses: the one who came back has paid once, like the
        // others.
        Assert.Single(Guests.Select(player => player.Chips).Distinct());
    }

    [Fact]
    public void Whom_the_service_sends_home_as_he_comes_back_to_his_match_finds_out()
    {
        using var folder = new DataFolder();
        Invite(folder.Path);
        Search(3);
        Assert.True(WaitFor(() => Guests.All(player => player.IsPlaying), 60), Describe(Guests[0]));
        Lose(Guests[0]);
        Rooms.Delay = static () => 700;
        var guest = Invite(folder.Path);
        var client = guest.Game.Context.Get<RoomClient>()!;
        Assert.True(WaitFor(() => client.Room != null, 30), Describe(guest));
        // As if the service had told him that he has left.
        guest.World.Do(() => client.LeaveRoom(keepSeat: false));
        Rooms.Delay = static () => 0;
        Assert.True(WaitFor(() => guest.IsPlaying || guest.TryPress(control => control.Object.Name == "gui_btn_ok"), 30), Describe(guest));
    }

    [Fact]
    public void A_match_begins_though_its_master_has_vanished()
    {
        Search(2);
        var host = Guests[0];
        Assert.True(WaitFor(() => host.Game.StartMatchTimerHandler.GetCurrentTime() < 1, 40));
        Lose(host);
        Assert.True(WaitFor(() => Guests[0].IsPlaying, 20), Describe(Guests[0]));
    }

    [Fact]
    public void Who_reaches_nobody_can_give_up()
    {
        Invite(1);
        var guest = Guests[0];
        Cut(guest);
        EnterLobby(guest);
        Press(guest, "disconnect_btn_exit");
        // He has no seat yet that could be kept for him.
        Assert.Contains(guest.Lines, line => line.Contains("description: lobby_txt_no_answer"));
        Assert.True(WaitFor(() => guest.IsInMenu, 20), Describe(guest));
    }

    [Fact]
    public void Who_loses_the_line_again_on_his_way_to_the_tables_still_arrives()
    {
        Invite(1);
        var guest = Guests[0];
        var client = guest.Game.Context.Get<RoomClient>()!;
        // After the first break his client has to connect anew; the second comes once it has got
        // to OnMaster. That Play can be pressed at the end is the proof that he has arrived.
        guest.World.Do(client.Cut);
        EnterLobby(guest);
        Assert.True(WaitFor(() => client.State == RoomClientState.OnMaster, 10));
        guest.World.Do(client.Cut);
        Press(guest, Play);
    }

    [Fact]
    public void Nobody_hides_another_s_table_from_the_others()
    {
        Invite(3);
        var (host, cheat, late) = (Guests[0], Guests[1], Guests[2]);
        foreach (var guest in Guests)
            EnterLobby(guest);
        Press(host, Play);
        Wait(2);
        Press(cheat, Play);
        Assert.True(WaitFor(() => host.Game.StartMatchTimerHandler.IsInitialized, 20));
        var client = cheat.Game.Context.Get<RoomClient>()!;
        cheat.World.Do(() =>
        {
            // Much the same properties hide a table when its host sets them, as a test above
            // shows. Here another player at the table sets them and leaves in the same Do; the
            // host's table has to stay open to late, who is even named among the blocked.
            client.SetProperties(
                new Dictionary<string, object?>
                {
                    [MatchmakingConst.BlockedPlayers] = late.Game.UserInfo.MasterId,
                    [MatchmakingConst.OwnPlatform] = $"{MercaviaPlatform.Xbox}",
                    [MatchmakingConst.IsWithoutCrossplay] = true,
                    [MatchmakingConst.IsCrossPlatform] = false,
                }
            );
            client.LeaveRoom(keepSeat: false);
        });
        Wait(2);
        Press(late, Play);
        Assert.True(WaitFor(() => host.IsPlaying && late.IsPlaying, 40), Describe(host));
    }

    [Fact]
    public void Whose_line_breaks_while_he_waits_for_partners_is_at_his_table_again()
    {
        Invite(2);
        foreach (var guest in Guests)
        {
            guest.World.Do(() => guest.Game.Variables.SavedBet = new(0, false, true, true));
            EnterLobby(guest);
            Press(guest, "createroom_txt_header");
            Press(guest, Play);
        }
        // Both need a room before the names are compared; otherwise null would equal null, and two
        // without a table would count as together.
        bool AreTogether() =>
            Guests[0].Game.Context.Get<RoomClient>()!.Room is { } room && Guests[1].Game.Context.Get<RoomClient>()!.Room?.Name == room.Name;
        Assert.True(WaitFor(AreTogether, 60), string.Join('\n', Guests.Select(Describe)));
        Cut(Guests[1]);
        Wait(8);
        Mend();
        Assert.True(WaitFor(AreTogether, 20), Describe(Guests[1]));
        // AreTogether would hold at a new table too, so the log is asked as well: he may not have
        // read that his old one had closed.
        Assert.DoesNotContain(Guests[1].Lines, line => line.Contains("description: reconnect_txt_table_closed"));
    }

    /// <summary>Nobody has heard his farewell: the other one would wait for two minutes.</summary>
    /// <param name="isAsked">His game tries to come back until he presses "Exit". Else he goes before it has noticed anything.</param>
    /// <param name="playsOn">He has gone on to a table for friends by then.</param>
    [Theory, InlineData(true, false), InlineData(false, false), InlineData(false, true)]
    public void Who_leaves_a_match_from_which_he_is_cut_off_is_heard_when_his_line_is_back(bool isAsked, bool playsOn)
    {
        Invite(2);
        var (ann, bob) = (Guests[0], Guests[1]);
        PlaySolo(ann);
        PlaySolo(bob);
        Assert.True(WaitFor(() => ann.IsPlaying && bob.IsPlaying, 60));
        Wait(5);
        Cut(bob);
        if (isAsked)
        {
            Assert.True(WaitFor(() => bob.Clickable.Any(control => control.Object.Name == "disconnect_btn_exit"), 60), Describe(bob));
            Press(bob, "disconnect_btn_exit");
            Press(bob, "gui_btn_yes");
        }
        else
            bob.World.Do(() => bob.Game.StartupManager.LeaveGame(GameState.Exit));
        Assert.True(WaitFor(() => bob.IsInMenu, 20), Describe(bob));
        if (playsOn)
        {
            Press(bob, control => bob.IsMenuButton(control, EventSource.WndMainMenuNewTeamGameBtn));
            Wait(2);
        }
        // Only now can his farewell go out, when he is already in the menu or even at another
        // table. Ann must see him as Left within ten seconds.
        Mend();
        Assert.True(
            WaitFor(
                () =>
                    ann.Game.StartupManager.GamePlayManager!.BoardManager!.PlayersHolder.Players.Any(rival =>
                        rival.PlayerState == PlayerState.Left
                    ),
                10
            )
        );
    }

    /// <param name="isCutOff">As he does so.</param>
    [Theory, InlineData(false), InlineData(true)]
    public void Who_blocks_somebody_at_his_table_gets_another_one(bool isCutOff)
    {
        Invite(3);
        var (host, other, late) = (Guests[0], Guests[1], Guests[2]);
        // Without a room the chain gives null, and the comparison with true turns that into false:
        // who has no table sees nobody.
        bool Sees(Guest guest, Guest other) =>
            guest.Game.Context.Get<RoomClient>()!.Room?.Members.Any(member => member.UserId == other.Game.UserInfo.MasterId) == true;
        foreach (var guest in Guests)
            EnterLobby(guest);
        Press(host, Play);
        Wait(2);
        Press(other, Play);
        // Both views are asked, since each game learns of the other in its own time, and a block
        // before that would find nobody to part.
        Assert.True(WaitFor(() => Sees(host, other) && Sees(other, host), 10), Describe(other));
        if (isCutOff)
            Cut(host);
        host.World.Do(() => host.Game.BlockPlayersService.BlockPlayer(other.Game.UserInfo.MasterId));
        Wait(1);
        Mend();
        Assert.True(WaitFor(() => !Sees(host, other) && !Sees(other, host), 10), Describe(host));
        Assert.DoesNotContain(host.Lines.Concat(other.Lines), line => line.Contains("description: lobby_txt_not_waited"));
        Press(late, Play);
        Assert.True(WaitFor(() => late.IsPlaying && (host.IsPlaying || other.IsPlaying), 40), Describe(late));
    }

    [Fact]
    public void Who_blocks_a_rival_sees_and_hears_no_more_of_him()
    {
        Invite(2);
        foreach (var guest in Guests)
            LookForCompany(guest);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 40), Describe(Guests[0]));
        Wait(10);
        var (pest, other) = (Guests[0], Guests[1]);
        string user = pest.Game.UserInfo.MasterId;
        foreach (bool isBlocked in new[] { false, true })
        {
            string Seat(Guest guest) => $"{guest.Game.Context.Get<RoomClient>()!.Room!.OwnNumber}";
            var thrown = new ThrowSmileMessage(pest.Game.Smiles3DSet.Definitions.First().ItemId, Seat(pest), Seat(other));
            pest.World.Do(() =>
                pest.Game.GameplayMessaging.SendEvent(MessageCode.Smile3D, PhotonSerializer.Serialize(thrown), EventReceivers.All)
            );
            bool IsSeen() => other.World.Scenes.Top.Any(root => root.GetAllInChildren<SmileThrower>().Any());
            // In the first round nobody is blocked, so the smile must be seen within three
            // seconds, and false equals false. In the second, three seconds must pass without one.
            // The block is set at the end of a round, for the next.
            Assert.Equal(isBlocked, !WaitFor(IsSeen, 3));
            Assert.Equal(isBlocked, other.Game.Context.Get<VoiceChatService>()!.IsNetPlayerMutedByBlockList(user));
            other.World.Do(() => other.Game.BlockPlayersService.BlockPlayer(user));
            // IsSeen finds whatever thrower there is, so the first round's must be gone before the
            // second round looks.
            Wait(5);
        }
    }

    public static TheoryData<int> Seeds => [.. Enumerable.Range(0, 16)];

    /// <summary>People come, go and lose the line around the moment when the match begins.</summary>
    [Theory, MemberData(nameof(Seeds))]
    public void Who_pays_plays_at_the_same_board_however_slow_the_lines_are(int seed)
    {
        var random = new Random(seed);
        // Next leaves out its upper bound, so two to five guests come.
        Invite(random.Next(2, 6));
        long chips = Guests[0].Chips;
        foreach (var guest in Guests)
            EnterLobby(guest);
        Slow(random, 400);
        // The first two press Play at 0 and 1 seconds and can start a countdown; the others come
        // between 10 and 14. One line breaks between 10 and 16 and is mended .5 to 3.5 seconds
        // later, so late guests and the break fall close together.
        double[] comes = [.. Guests.Select((_, i) => i < 2 ? i : 10 + 4 * random.NextDouble())];
        var (unlucky, breaks, mends) = (Guests[random.Next(Guests.Count)], 10 + 6 * random.NextDouble(), .5 + 3 * random.NextDouble());
        for (double time = 0; time < 70; time += .1)
        {
            Wait(.1);
            // True in just one round for each moment: the window runs from time up to, but not
            // including, time + .1, which is the very value that the loop reaches next.
            bool IsNow(double moment) => moment >= time && moment < time + .1;
            foreach (var (i, guest) in Guests.Index())
                if (IsNow(comes[i]))
                    guest.TryPress(control => control.Object.Name == Play);
                // Whoever found no company gives up.
                else if (time > 50 && !guest.IsPlaying && !guest.IsInMenu)
                    guest.World.Do(() => WalkOut(guest));
            if (IsNow(breaks))
                Cut(unlucky, isNoticed: random.Next(2) == 0);
            else if (IsNow(breaks + mends))
                Mend();
        }
        Assert.All(Guests, guest => Assert.Equal(guest.IsPlaying, guest.Chips < chips));
        // Guests may end at several tables, so they are grouped by room. Within a group each
        // game's player ids are joined to one string; had one game 1 2 3 and another 1 3 2, two
        // distinct strings would remain and Single would fail.
        Assert.All(Guests.Where(guest => guest.IsPlaying).GroupBy(guest => guest.Game.StartupManager.CurrentRoomSettings!.RoomId), table =>
            Assert.Single(
                table
                    .Select(guest =>
                        string.Join(' ', guest.Game.StartupManager.GamePlayManager!.PlayersHolder!.Players.Select(player => player.Id))
                    )
                    .Distinct()
            )
        );
    }

    /// <param name="isHeard">Else the backend doesn't answer whether he can pay. The match asks his purse all the same.</param>
    [Theory, InlineData(true), InlineData(false)]
    public void Who_comes_by_a_tables_number_sits_down_at_it(bool isHeard)
    {
        var (host, guest) = (Invite(), Invite(line: new BackendLine(Backend, isHeard ? null : Lose("readyToStartV3"))));
        OpenTable(host);
        string? id = null;
        // Assigns id inside the condition, so that it keeps the number seen by the last,
        // successful try and isn't null afterwards.
        Assert.True(WaitFor(() => (id = host.Game.Context.Get<IRoomJoiner>()!.IdForJoin) != null, 20));
        guest.World.Do(() => guest.Game.StartupManager.JoinRoom(id!));
        Press(guest, Play);
        Assert.True(WaitFor(() => Guests.All(player => player.IsPlaying), 40), Describe(guest));
        // Whoever has to wait for his first turn begins with more.
        Wait(5);
        Assert.All(Guests, player => Assert.Contains(player.Lines, line => line.Contains("granted the bonus Start Money")));
    }

    [Theory]
    [InlineData(2), InlineData(100)]
    public void Who_is_killed_while_he_waits_finds_his_table_or_learns_that_it_has_closed(double seconds)
    {
        using var folder = new DataFolder();
        var guest = Invite(folder.Path);
        OpenTable(guest);
        // The table must be noted before the program is killed, or the next start from the same
        // folder would know nothing of it.
        Assert.True(WaitFor(() => guest.Game.Variables.SavedRoomData != null, 20));
        Lose(guest);
        Wait(seconds);
        guest = Invite(folder.Path);
        // After 2 seconds the table is still there and he sits at it, so he cancels and goes back.
        // After 100 it has closed, and he gets a message to confirm. Both ways end in the menu.
        if (seconds < 10)
        {
            // He still plays there.
            Press(guest, "gui_btn_cancel");
            guest.World.Do(() => guest.Game.LobbyUIManager.EscapeTopWindow());
        }
        else
            Press(guest, "gui_btn_ok");
        Assert.True(WaitFor(() => guest.IsInMenu, 20), Describe(guest));
    }

    [Fact]
    public void Who_ends_his_program_in_a_count_reads_nothing_of_the_table_when_he_starts_it_anew()
    {
        using var folder = new DataFolder();
        var guest = Invite(folder.Path);
        Search(2);
        // Not killed this time. The wait of 100 seconds is as long as that in the test above after
        // which a closed table is reported, but here nothing of it may be read.
        Lose(guest, isKilled: false);
        Wait(100);
        guest = Invite(folder.Path);
        Assert.True(WaitFor(() => guest.IsInMenu, 20), Describe(guest));
        Wait(10);
        Assert.DoesNotContain(guest.Lines, line => line.Contains("reconnect_txt_table_closed"));
    }

    /// <summary>
    /// Null while he has no room settings. Comparisons such as State(guest) &gt;=
    /// RoomState.ConfirmStart are then false, so a WaitFor simply goes on waiting.
    /// </summary>
    static RoomState? State(Guest guest) => guest.Game.StartupManager.CurrentRoomSettings?.CurrentRoomState;

    /// <summary>So many people play at one table; its match is being counted down to.</summary>
    void Search(int count)
    {
        // Counts those already invited, so a test can first invite a guest with a folder or a line
        // of his own. With one there, Search(3) adds two.
        Invite(count - Guests.Count);
        foreach (var guest in Guests)
            LookForCompany(guest);
        // The backend answers in real time, which may be short on a busy machine.
        Assert.True(WaitFor(() => Guests.All(guest => guest.Game.StartMatchTimerHandler.IsInitialized), 400));
    }

    /// <summary>Else she could hold several people in matches where they are alone: they'd know her by a number that the service has forgotten.</summary>
    [Fact]
    public void Whatever_she_says_as_she_comes_back_whoever_begins_another_match_has_left_the_first()
    {
        Invite(3);
        var (ann, bob, owner) = (Guests[0], Guests[1], Guests[2]);
        List<RoomClient> lines = [];
        // Hired clients are pumped by the test. The list is read anew at each step, so clients
        // added later are pumped too.
        Stepped = _ => lines.ForEach(static line => line.Pump());
        // Each call hires a new client for the same owner and leaves the earlier ones in the list,
        // so lines[^1] is the one that joined last.
        RoomClient Join(string table)
        {
            lines.Add(Hire(owner));
            lines[^1].JoinRoom(table);
            Wait(1);
            return lines[^1];
        }
        foreach (var victim in new[] { ann, bob })
        {
            PlaySolo(victim);
            Assert.True(WaitFor(() => victim.Game.Context.Get<RoomClient>()!.Room != null, 20), Describe(victim));
            string table = victim.Game.Context.Get<RoomClient>()!.Room!.Name;
            Agree(Join(table));
            Assert.True(WaitFor(() => victim.IsPlaying, 40), Describe(victim));
            // For bob it's enough that his match begins. For ann the owner's line is cut, a new
            // client takes up her table after seven seconds, sends a message that names the same
            // id twice, and is cut as well.
            if (victim == bob)
                break;
            lines[^1].Cut();
            Wait(7);
            Join(table).SendEvent((byte)MessageCode.SwitchPlayerId, PhotonSerializer.Serialize<string[]>(["77", "77"]), EventReceivers.All);
            Wait(1);
            lines[^1].Cut();
        }
        // True when there's no match any more or when it's over: the pattern fails only for a
        // manager whose IsGameOver is false. So once the owner plays with bob, ann isn't kept
        // waiting.
        Assert.True(WaitFor(() => ann.Game.StartupManager.GamePlayManager is not { IsGameOver: false }, 10), Describe(ann));
        lines.ForEach(static line => line.Dispose());
    }

    protected override bool IsOfThisTest(Guest guest, Selectable control) =>
        control.Object.GetInParents<SoloLobbyView>() != null || IsSolo(guest, control);

    void EnterLobby(Guest guest) => Press(guest, control => IsSolo(guest, control));

    void LookForCompany(Guest guest)
    {
        EnterLobby(guest);
        Press(guest, Play);
    }

    /// <summary>One of his own, at which others may sit down.</summary>
    void OpenTable(Guest guest)
    {
        EnterLobby(guest);
        Press(guest, "createroom_txt_header");
        Press(guest, Play);
    }

    /// <summary>In the list of others' tables.</summary>
    static bool IsTable(Selectable control) => control.Object.Get<RoomInfoView>() != null;

    static bool IsSolo(Guest guest, Selectable control) => guest.IsMenuButton(control, EventSource.WndMainMenuNewSoloGameBtn);
}
