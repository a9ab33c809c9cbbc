/*
 * Checks lobbies of two against two, where pairs of friends look for another pair, through cut
 * lines, slow lines, ended programs, changed stakes and second thoughts. OpenPairs makes guests 0
 * and 2 hosts and 1 and 3 their friends, each friend coming by the id of his host's table.
 * LetFirstPairCome goes on until the first pair sits at the second one's table and the count runs,
 * and WaitForCount gives the moment from which tests measure. Then a test disturbs somebody with
 * Cut and Mend, Lose, Slow or Rooms.Delay, and checks who plays or whose lobby is still open.
 * Chips are followed through the backend, with "test.spend" to make somebody poor.
 */
using Mercavia.Engine;
using Mercavia.Server;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Lobbies;

/// <summary>Pairs of friends who find each other.</summary>
public sealed class TeamLobbyTests : LobbyTests
{
    /// <summary>
    /// Registers "test.spend", which Call sends by name, before the first test of this class runs.
    /// </summary>
    static TeamLobbyTests() => CloudFunctions.Register(typeof(TeamLobbyTests));

    [Fact]
    public void Two_pairs_that_search_at_the_same_moment_play_against_each_other()
    {
        OpenPairs();
        foreach (var guest in Guests)
            Press(guest, Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 60), Describe(Guests[2]));
        var room = Guests[0].Game.StartupManager.CurrentRoomSettings!;
        // Slots 0 and 1 are side 0, slots 2 and 3 side 1. Friends must have the same number after
        // the two tables have become one.
        var sides = room.RoomPlayersSettings.RoomPlayerInfos.ToDictionary(seat => seat.GameServiceId!, seat => seat.SlotIndex / 2);
        Assert.Equal(sides[Name(0)], sides[Name(1)]);
        Assert.Equal(sides[Name(2)], sides[Name(3)]);
        Assert.True(room.GameModeSettings is { ModeTwoWithTwo: true, BetValue: > 0 });
    }

    [Fact]
    public void Pairs_find_each_other_over_slow_lines()
    {
        OpenPairs();
        // Set only after the pairs have met, so the slow lines concern the search alone. The delay
        // is in milliseconds, and the limit is longer than elsewhere to match.
        Rooms.Delay = static () => 700;
        foreach (var guest in Guests)
            Press(guest, Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 150), Describe(Guests[0]));
    }

    [Fact]
    public void A_resident_whom_no_other_can_join_keeps_no_pair_away()
    {
        // A single resident can't make up a pair of rivals. While he is about, the first pair
        // searches for 50 seconds before the second one begins.
        Stepped = new Visits(1, Rooms.Inside, Backend.Residents, _ => { }).Step;
        OpenPairs();
        foreach (var (i, guest) in Guests.Index())
        {
            if (i == 2)
                Wait(50);
            Press(guest, Play);
        }
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 60), Describe(Guests[0]));
    }

    [Theory]
    [InlineData(0), InlineData(1), InlineData(2), InlineData(3)]
    public void Who_vanishes_in_the_countdown_keeps_nobody_from_going_on(int who)
    {
        OpenPairs();
        foreach (var guest in Guests)
            Press(guest, Play);
        // From here on the count runs with all four, and each has saved the room that he could
        // come back to. After one has gone, that must be wiped as well.
        WaitForCount();
        // He could come back.
        Assert.All(Guests, guest => Assert.NotNull(guest.Game.Variables.SavedRoomData));
        Lose(Guests[who]);
        Wait(30);
        foreach (var guest in Guests)
        {
            Assert.Null(guest.Game.Variables.SavedRoomData);
            // Nobody may be left halfway: neither in a match nor in a count that goes on, and the
            // next line demands that something can still be pressed.
            Assert.False(guest.IsPlaying || guest.Game.StartMatchTimerHandler.IsInitialized);
            Assert.True(guest.Clickable.Count > 0, Describe(guest));
        }
    }

    /// <param name="at">Seconds after the count has begun.</param>
    /// <param name="isNoticed">Else the others learn late that he's gone.</param>
    [Theory]
    [InlineData(0, 1, 2), InlineData(1, 7, 2), InlineData(2, 9.5, 2), InlineData(3, 11.5, 2)]
    [
        InlineData(0, 2, 5.5),
        InlineData(1, 2, 5.5),
        InlineData(2, 2, 5.5),
        InlineData(3, 2, 8),
        InlineData(0, 2, 5.5, false),
        InlineData(3, 2, 8, false)
    ]
    [InlineData(0, 7.4, 4.6), InlineData(1, 7.4, 4.6), InlineData(3, 7.4, 4.6)]
    public void Who_is_cut_off_for_a_moment_plays_all_the_same(int who, double at, double seconds, bool isNoticed = true)
    {
        OpenPairs();
        foreach (var guest in Guests)
            Press(guest, Play);
        WaitForCount();
        // The cut lasts from at to at + seconds, measured from the count's start: with 9.5 and 2
        // the line is back after 11.5 seconds. The cases lie in the count, at its end and beyond
        // it.
        Wait(at);
        Cut(Guests[who], isNoticed);
        Wait(seconds);
        Mend();
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 90), Describe(Guests[who]));
    }

    /// <param name="at">Seconds after all four have said that they play. Over slow lines each hears it at another time.</param>
    [Theory]
    [InlineData(0, .2, .1), InlineData(1, .5, 3), InlineData(2, .9, 1), InlineData(3, 1.3, 7)]
    [InlineData(0, 1.7, 4.5), InlineData(1, 2.1, .1), InlineData(2, 2.5, 7), InlineData(3, 2.9, 3)]
    public void Who_is_cut_off_as_pairs_come_together_plays_all_the_same(int who, double at, double seconds)
    {
        OpenPairs();
        // Seeded with who, so each case meets the same delays at each run. It begins after the
        // pairs have met and before anybody presses "Play".
        Slow(new Random(who), 400);
        foreach (var guest in Guests)
            Press(guest, Play);
        // Not the count but the last press is the start here, because the tables are only just
        // being joined at that time.
        Wait(at);
        Cut(Guests[who]);
        Wait(seconds);
        Mend();
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 90), Describe(Guests[who]));
    }

    [Theory, InlineData(0, 1), InlineData(0, 3.5), InlineData(1, 1), InlineData(1, 7)]
    public void Nobody_loses_his_friend_because_a_rival_thinks_better_of_it_while_he_is_cut_off(int who, double seconds)
    {
        LetFirstPairCome();
        Wait(3);
        // He belongs to the pair that has come to others' table. While he can't hear it, a rival
        // there takes back his word and later gives it again.
        Cut(Guests[who]);
        Wait(.5);
        var rival = Guests[2].Game.Context.Get<RoomClient>()!;
        rival.Agree(false);
        // Half a second has passed since the cut, so the whole break lasts as long as the case
        // says: .5 + 3 for 3.5.
        Wait(seconds - .5);
        Mend();
        rival.Agree(true);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 90), Describe(Guests[who]));
    }

    /// <param name="at">Seconds after the count has begun.</param>
    [Theory, InlineData(8.8), InlineData(10)]
    public void Who_is_cut_off_as_a_rival_leaves_the_last_second_goes_home(double at)
    {
        LetFirstPairCome();
        Wait(at);
        Cut(Guests[0]);
        Wait(.5);
        // The rival goes for good while the guest can't hear it. After half a second more the line
        // is back, so he learns of it when the count is nearly or just over.
        Guests[2].Game.Context.Get<RoomClient>()!.LeaveRoom(keepSeat: false);
        Wait(.5);
        Mend();
        Wait(30);
        // Both of the first pair must be in a lobby again, the friend who wasn't cut off too.
        Assert.All(Guests.Take(2), guest => Assert.True(IsOpen(guest), Describe(guest)));
    }

    [Theory, InlineData(0), InlineData(3)]
    public void Who_thinks_better_of_it_in_the_countdown_keeps_stake_and_friend(int who)
    {
        OpenPairs();
        // Read before "Play" is pressed, since that already takes the stake from his chips.
        var (guest, chips) = (Guests[who], Guests[who].Chips);
        foreach (var player in Guests)
            Press(player, Play);
        WaitForCount();
        Wait(6);
        Press(guest, "gui_btn_cancel");
        Wait(20);
        // All four have their lobby back and nobody's count goes on, not only for him who
        // cancelled.
        Assert.DoesNotContain(Guests, player => !IsOpen(player) || player.Game.StartMatchTimerHandler.IsInitialized);
        Assert.Equal(chips, guest.Chips);
    }

    /// <param name="delay">Milliseconds that his words take.</param>
    [Theory, InlineData(0, 0), InlineData(3, 0), InlineData(0, 3000)]
    public void Who_means_to_leave_when_the_match_has_begun_plays(int who, int delay)
    {
        OpenPairs();
        var guest = Guests[who];
        foreach (var player in Guests)
            Press(player, Play);
        WaitForCount();
        // The question whether to leave is opened in the last second and answered only when the
        // service has a match for him.
        Assert.True(WaitFor(() => guest.Game.StartMatchTimerHandler.GetCurrentTime() is > 0 and < 1, 20));
        guest.World.Do(guest.Game.ScreenManager.HomeNavigation);
        Rooms.Delay = () => delay;
        Assert.True(WaitFor(() => Rooms.FindMatch(guest.Game.UserInfo.MasterId) != null, 10));
        // Without a delay the wait lasts until his own game has heard of the start too. With 3000
        // milliseconds he answers before that, and his words arrive when the match has long begun.
        if (delay == 0)
            Assert.True(WaitFor(() => guest.Game.StartupManager.CurrentRoomSettings!.CurrentRoomState >= RoomState.ConfirmStart, 10));
        guest.TryPress(control => control.Object.Name == "gui_btn_yes");
        Rooms.Delay = static () => 0;
        // Either way he has to play: a yes to leaving that comes after the start must not take him
        // out of the match.
        Assert.True(WaitFor(() => guest.IsPlaying, 60), Describe(guest));
    }

    [Fact]
    public void Who_closes_his_window_as_the_match_begins_reads_what_is_so_by_then()
    {
        OpenPairs();
        var host = Guests[0];
        foreach (var player in Guests)
            Press(player, Play);
        WaitForCount();
        bool IsAsked() => host.Game.LobbyUIManager.HasDialogs();
        // The first attempt to close the window brings up a question. It has to vanish by itself
        // as the match begins, for nobody answers it.
        host.World.Close();
        Assert.True(IsAsked());
        Assert.True(WaitFor(() => !IsAsked(), 11), Describe(host));
        host.World.Close();
        // A second attempt must be answered with what holds now, and the program may not have quit
        // after either of them.
        Assert.True(HasRead(host, "lobby_dlg_match_begins"));
        Assert.True(WaitFor(() => host.IsPlaying && !IsAsked(), 60), Describe(host));
        Assert.False(host.World.QuitAsked);
    }

    [Theory, InlineData(0), InlineData(1), InlineData(2), InlineData(3)]
    public void A_pair_whose_rival_vanishes_in_the_countdown_finds_others(int who)
    {
        OpenPairs();
        foreach (var guest in Guests)
            Press(guest, Play);
        WaitForCount();
        Wait(6);
        // The pair opposite the one who vanishes: guests 2 and 3 if who is 0 or 1, else 0 and 1.
        // It's picked before Lose, while the indexes are still those of OpenPairs.
        Guest[] pair = [.. who < 2 ? Guests.Skip(2) : Guests.Take(2)];
        Lose(Guests[who]);
        // Two newcomers form a pair of their own. They can only get a match if the pair that was
        // left looks for rivals again.
        Guest[] others = [Invite(), Invite()];
        Meet(others[0], others[1]);
        foreach (var guest in others)
            Press(guest, Play);
        Assert.True(WaitFor(() => pair.Concat(others).All(guest => guest.IsPlaying), 60), Describe(others[0]));
    }

    [Theory, InlineData(9.3), InlineData(9.4), InlineData(9.9)]
    public void Nobody_loses_his_friend_because_a_rival_vanishes_as_the_countdown_ends(double seconds)
    {
        OpenPairs();
        foreach (var guest in Guests)
            Press(guest, Play);
        WaitForCount();
        Guest[] pair = [Guests[2], Guests[3]];
        // Each hears of it at another time.
        Slow(new Random((int)(100 + seconds * 10)), 700);
        Wait(seconds);
        Lose(Guests[1]);
        Wait(60);
        // Whether the match came about may differ from case to case. What counts is that both
        // friends end up in the same state, with neither left alone in a lobby.
        Assert.True(IsOpen(pair[0]) == IsOpen(pair[1]), Describe(pair[0]) + Describe(pair[1]));
    }

    [Fact]
    public void Who_is_cut_off_while_his_table_is_being_made_still_gets_one()
    {
        Invite(1);
        var host = Guests[0];
        Slow(new Random(1), 400);
        Press(host, control => IsTeam(host, control));
        // Cuts him at the moment when his client has asked for the room and not yet got in. The
        // slow line set above makes that moment long enough to be caught.
        Assert.True(WaitFor(() => host.Game.Context.Get<RoomClient>()!.State == RoomClientState.Joining, 10));
        Cut(host);
        Wait(2);
        Mend();
        Assert.True(WaitFor(() => IsOpen(host) && !host.Game.UIRoot.IsSpinnerVisible, 20), Describe(host));
    }

    [Theory, InlineData(0), InlineData(1)]
    public void Who_thinks_better_of_it_as_his_line_breaks_keeps_his_seat_and_plays_with_nobody(int who)
    {
        OpenPairs();
        var guest = Guests[who];
        Press(Guests[0], Play);
        Press(Guests[1], Play);
        // The first pair has been looking for nine seconds, with nobody else at "Play", so there
        // are no rivals yet when he cancels.
        Wait(9);
        Rooms.Delay = static () => 200;
        Press(guest, "gui_btn_cancel");
        // His word takes 200 milliseconds and the line breaks after 100, so the cancellation is
        // still on its way when he is cut off.
        Wait(.1);
        Cut(guest);
        Wait(1);
        Mend();
        Rooms.Delay = static () => 0;
        Wait(3);
        Press(Guests[2], Play);
        Press(Guests[3], Play);
        Wait(30);
        // The second pair has searched for 30 seconds, yet nobody counts. The first pair must not
        // be found any more, and both must keep their seats.
        Assert.All(Guests, player => Assert.True(IsOpen(player) && !player.Game.StartMatchTimerHandler.IsInitialized, Describe(player)));
    }

    /// <param name="at">Seconds after he has set out to his friend's table.</param>
    [Theory, InlineData(.2), InlineData(.5), InlineData(.8)]
    public void Whose_line_breaks_on_his_way_to_a_friend_gets_there(double at)
    {
        Invite(2);
        var (host, friend) = (Guests[0], Guests[1]);
        Press(host, control => IsTeam(host, control));
        Assert.True(WaitFor(() => host.Game.StartupManager.IdForJoin != null, 20), Describe(host));
        Rooms.Delay = static () => 150;
        friend.World.Do(() => friend.Game.StartupManager.JoinRoom(host.Game.StartupManager.IdForJoin!));
        // With 150 milliseconds to each word, the three cases break the line at different steps of
        // his way to the table.
        Wait(at);
        Cut(friend);
        Wait(.5);
        Mend();
        Assert.True(WaitFor(() => IsOpen(friend), 20), Describe(friend));
    }

    [Fact]
    public void Whose_line_breaks_as_his_table_opens_plays_there_all_the_same()
    {
        Invite(1);
        var host = Guests[0];
        Slow(new Random(1), 300);
        Press(host, control => IsTeam(host, control));
        Assert.True(WaitFor(() => IsOpen(host), 20), Describe(host));
        // The window is open, but the table behind it may not be ready over the slow line: unlike
        // the next test, this one doesn't wait for the spinner to go.
        Cut(host);
        Wait(2);
        Mend();
        Assert.True(WaitFor(() => host.Game.RoomManagement.CurrentRoom is { GameSettings.ModeTwoWithTwo: true }, 10), Describe(host));
    }

    [Fact]
    public void Who_leaves_his_table_as_soon_as_he_is_back_gets_another_one()
    {
        Invite(1);
        var host = Guests[0];
        Press(host, control => IsTeam(host, control));
        Assert.True(WaitFor(() => IsOpen(host) && !host.Game.UIRoot.IsSpinnerVisible, 20), Describe(host));
        Cut(host);
        // Slows down his return, so that there is a moment in which he is in the room again and
        // the game has only just noticed.
        Rooms.Delay = static () => 150;
        Wait(1);
        Mend();
        Assert.True(WaitFor(() => host.Game.RealtimeMultiplayerBackend.IsInsideRoom, 5), Describe(host));
        Rooms.Delay = static () => 0;
        // Leaves right after IsInsideRoom turns true. The second press must then open a new table
        // and not get stuck in what the return had begun.
        host.World.Do(() => host.Game.StartupManager.LeaveGame(GameState.MainMenu));
        Press(host, control => IsTeam(host, control));
        Assert.True(WaitFor(() => IsOpen(host) && !host.Game.UIRoot.IsSpinnerVisible, 20), Describe(host));
    }

    /// <param name="who">The first two are at others' table.</param>
    [Theory, InlineData("0123", 12), InlineData("02", 12), InlineData("0123", 20)]
    public void Whose_lines_break_together_as_their_match_begins_play_all_the_same(string who, double seconds)
    {
        LetFirstPairCome();
        Assert.True(WaitFor(() => Guests[0].Game.StartMatchTimerHandler.GetCurrentTime() < 1, 20));
        // Each character is the index of a guest: '2' - '0' is 2. "02" takes one of each pair,
        // "0123" all of them.
        foreach (char one in who)
            Cut(Guests[one - '0']);
        Wait(seconds);
        Mend();
        Assert.True(
            WaitFor(
                () =>
                {
                    // The condition acts as well as asks: at each check it presses the reconnect
                    // button wherever it's shown, since after a long break the game asks before it
                    // tries again.
                    foreach (var guest in Guests)
                        guest.TryPress(control => control.Object.Name == "disconnect_btn_reconnect");
                    return Guests.All(guest => guest.IsPlaying);
                },
                60
            ),
            string.Join('\n', Guests.Select(Describe))
        );
    }

    [Fact]
    public void Whose_program_ends_comes_back_whatever_his_rivals_say_of_their_platforms()
    {
        using var folder = new DataFolder();
        Invite(3);
        // Invited with a folder of his own, so that a second program started on it is the same
        // player. As the fourth to come he is guest 3.
        var guest = Invite(folder.Path);
        Meet(Guests[2], guest);
        Meet(Guests[0], Guests[1]);
        foreach (var player in Guests)
            Press(player, Play);
        WaitForCount();
        // Two rivals write other properties for themselves while it counts: "apart" becomes false
        // for the first and true for the second. The match must begin all the same, and the way
        // back must not depend on these words.
        foreach (var (rival, platform) in new[] { (Guests[0], "Xbox"), (Guests[1], "Steam_windows") })
        {
            var client = rival.Game.Context.Get<RoomClient>()!;
            client.SetProperties(new Dictionary<string, object?> { ["C6"] = "" });
            client.SetProperties(
                new Dictionary<string, object?>
                {
                    ["platform"] = platform,
                    ["C6"] = client.UserId,
                    ["apart"] = platform != "Xbox",
                }
            );
        }
        Assert.True(WaitFor(() => Guests.All(player => player.IsPlaying), 20), Describe(guest));
        // The program ends in the middle of the match. The new one gets no presses from the test,
        // so it has to find back by itself.
        Lose(guest);
        Wait(3);
        guest = Invite(folder.Path);
        Assert.True(WaitFor(() => guest.IsPlaying, 30), Describe(guest));
    }

    /// <param name="breaksOff">A rival leaves meanwhile, and his friend waits for another one.</param>
    [Theory, InlineData(false, 3), InlineData(true, 3), InlineData(false, 30)]
    public void Whose_program_ends_at_others_table_comes_back_to_his_friend(bool breaksOff, double pause)
    {
        using var folder = new DataFolder();
        Invite(3);
        var guest = Invite(folder.Path);
        var friend = Guests[2];
        Meet(friend, guest);
        Meet(Guests[0], Guests[1]);
        // This pair begins three seconds earlier and so waits at its own table. The guest and his
        // friend come to it, and his program ends at a table that isn't his friend's.
        Press(Guests[0], Play);
        Press(Guests[1], Play);
        Wait(3);
        Press(friend, Play);
        Press(guest, Play);
        WaitForCount();
        Wait(3);
        Lose(guest);
        if (breaksOff)
            Guests[0].Game.Context.Get<RoomClient>()!.LeaveRoom(keepSeat: false);
        Wait(pause);
        guest = Invite(folder.Path);
        // Both must be in a room before the ids are compared; the pattern sees to it that two
        // missing rooms don't count as the same one.
        Assert.True(
            WaitFor(() => guest.Game.RoomManagement.CurrentRoom is { } room && room.Id == friend.Game.RoomManagement.CurrentRoom?.Id, 30),
            Describe(guest)
        );
    }

    /// <param name="pause">Seconds until his program starts anew: just as the lobby closes.</param>
    [Theory, InlineData(4.2), InlineData(4.4), InlineData(4.6)]
    public void Whoever_has_paid_plays_though_he_comes_back_as_the_match_begins(double pause)
    {
        using var folder = new DataFolder();
        Invite(3);
        var guest = Invite(folder.Path);
        Meet(Guests[2], guest);
        Meet(Guests[0], Guests[1]);
        foreach (var one in Guests)
            Press(one, Play);
        WaitForCount();
        Wait(3);
        Lose(guest);
        Rooms.Delay = static () => 60;
        // Three seconds of the count had passed when his program ended, so he starts anew 7.2 to
        // 7.6 seconds after its beginning.
        Wait(pause);
        guest = Invite(folder.Path);
        Wait(40);
        // Either outcome will do if the two sides agree: he plays exactly when the server has a
        // match for him. A match without him, or the reverse, fails.
        Assert.True(guest.IsPlaying == (Rooms.FindMatch(guest.Game.UserInfo.MasterId) != null), Describe(guest));
    }

    [Fact]
    public void Who_is_cut_off_twice_while_it_counts_plays_all_the_same()
    {
        LetFirstPairCome();
        // The line breaks after 2 seconds for .4, and again 2 seconds after it's back, so the
        // second break hits a count that he has already resumed once.
        for (int i = 0; i < 2; i++)
        {
            Wait(2);
            Cut(Guests[2]);
            Wait(.4);
            Mend();
        }
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 20), Describe(Guests[3]));
    }

    [Fact]
    public void Nobody_wipes_the_countdown_of_others()
    {
        LetFirstPairCome();
        // One of the guests tries to delete the property that holds the count. Two seconds later
        // it must still run for all four.
        Guests[2].Game.Context.Get<RoomClient>()!.SetProperties(new Dictionary<string, object?> { ["countdown"] = null });
        Wait(2);
        Assert.All(Guests, guest => Assert.True(guest.Game.StartMatchTimerHandler.IsInitialized));
    }

    /// <summary>They have talked for a while before.</summary>
    [Fact]
    public void Two_pairs_who_press_Play_soon_after_each_other_meet_before_residents_come()
    {
        OpenPairs();
        using var visits = new Visits(4, Rooms.Inside, Backend.Residents, _ => { });
        Stepped = visits.Step;
        // Both tables stand for 45 seconds without "Play" before the search begins. That time must
        // not count as waiting, or else residents would take the seats during the eight seconds
        // between the pairs.
        Wait(45);
        Press(Guests[0], Play);
        Press(Guests[1], Play);
        Wait(8);
        Press(Guests[2], Play);
        Press(Guests[3], Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 40), Describe(Guests[0]));
        // One room name for all four shows that they met each other; two matches against residents
        // would also make everybody play.
        Assert.Single(Guests.Select(guest => guest.Game.StartupManager.CurrentRoomSettings!.RoomName).Distinct());
    }

    /// <summary>Nothing has come of it for some seconds, so he has sat down elsewhere.</summary>
    [Fact]
    public void An_invitation_that_takes_long_leads_nobody_away_from_where_he_plays()
    {
        Invite(2);
        var answered = new TaskCompletionSource();
        var (host, other) = (Guests[0], Guests[1]);
        // Answers at once for now. Later the test puts an open task here, and the guest's next
        // "GetInventory" hangs until that is completed.
        var line = new SlowLine(Backend, "GetInventory", Task.CompletedTask);
        var guest = Invite(line: line);
        Press(host, control => IsTeam(host, control));
        Assert.True(WaitFor(() => host.Game.StartupManager.IdForJoin != null, 20), Describe(host));
        var call = new StartData
        {
            Game = StartData.MODE_WITH_BET,
            Key = host.Game.StartupManager.IdForJoin!,
            FriendId = Name(2),
        };
        Wait(3);
        line.Answered = answered.Task;
        // Follows the invitation while the inventory doesn't answer. Four seconds later he has had
        // enough and opens a table of his own with somebody else.
        guest.World.Do(() => guest.Game.InvitesHandler.InvokeInviteTrigger(call.CreateInvitationStringFromData()));
        Wait(4);
        Meet(guest, other);
        string table = guest.Game.RoomManagement.CurrentRoom!.Id;
        // Only now can the old invitation go on. It must notice that he sits elsewhere and leave
        // him there.
        answered.SetResult();
        Wait(5);
        Assert.Equal(table, guest.Game.RoomManagement.CurrentRoom?.Id);
    }

    [Theory, InlineData(0), InlineData(1)]
    public void Nobody_waits_for_a_friend_who_doesnt_want_to_come_back(int gone)
    {
        Invite(2);
        Meet(Guests[0], Guests[1]);
        Wait(2);
        Cut(Guests[gone]);
        // After this long the game shows its window for a lost line, whose exit he then presses.
        // The line is mended only later, so nobody hears of it from him in time.
        Wait(12);
        Press(Guests[gone], "disconnect_btn_exit");
        Wait(3);
        Mend();
        var other = Guests[1 - gone];
        // 1 - gone is the other friend: 1 for 0 and 0 for 1. In his room only he himself may be
        // left.
        Assert.True(WaitFor(() => other.Game.Context.Get<RoomClient>()!.Room!.Members.Count == 1, 10), Describe(other));
    }

    /// <param name="pause">Seconds until he comes again.</param>
    [Theory, InlineData(1), InlineData(40)]
    public void Who_is_cut_off_as_he_sits_down_beside_his_friend_can_come_again(double pause)
    {
        using var folder = new DataFolder();
        Invite(1);
        var (host, friend) = (Guests[0], Invite(folder.Path));
        Press(host, control => IsTeam(host, control));
        Assert.True(WaitFor(() => host.Game.StartupManager.IdForJoin != null, 20), Describe(host));
        string table = host.Game.StartupManager.IdForJoin!;
        Rooms.Delay = static () => 150;
        friend.World.Do(() => friend.Game.StartupManager.JoinRoom(table));
        // The host already sees two, while the friend with his slow line may not have finished
        // sitting down. Just then his program ends.
        Assert.True(WaitFor(() => host.Game.RoomManagement.CurrentRoom!.PlayerCount == 2, 20), Describe(host));
        Lose(friend);
        Rooms.Delay = static () => 0;
        Wait(pause);
        friend = Invite(folder.Path);
        // After one second the old seat may still be held for him, after 40 it may not. The same
        // id must bring him in either way.
        friend.World.Do(() => friend.Game.StartupManager.JoinRoom(table));
        Assert.True(WaitFor(() => IsOpen(friend), 20), Describe(friend));
    }

    /// <param name="left">Seconds to the match.</param>
    [Theory, InlineData(1, .3, 6.2), InlineData(3, 2, 9), InlineData(7, .3, 8), InlineData(9, 2, 20)]
    public void Whose_line_breaks_as_his_match_begins_gets_there_over_a_slow_one(int seed, double left, double seconds)
    {
        LetFirstPairCome();
        var guest = Guests[0];
        // Here at counts backwards from the start of the match, unlike the cuts above that are
        // measured from the beginning of the count.
        Assert.True(WaitFor(() => guest.Game.StartMatchTimerHandler.GetCurrentTime() < left, 20));
        Cut(guest);
        Wait(seconds);
        Mend();
        // Begins only with his return, so it's the way back into the match that goes over the slow
        // line.
        Slow(new Random(seed), 400);
        Assert.True(WaitFor(() => guest.IsPlaying, 60), Describe(guest));
    }

    [Fact]
    public void Whose_countdown_has_stopped_goes_along_when_the_table_closes()
    {
        OpenPairs();
        foreach (var guest in Guests)
            Press(guest, Play);
        WaitForCount();
        var friend = Guests[3];
        // Stops the count in his game alone. He must then follow the table when it closes and not
        // rely on his own clock.
        friend.World.Do(friend.Game.StartMatchTimerHandler.Release);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 30), Describe(friend));
    }

    [Fact]
    public void Who_cant_pay_after_all_isnt_ready_until_he_says_so_again()
    {
        // Place 5 in the ladder costs 5000, which is all that a new guest has. After "test.spend"
        // in the count he can't pay it any more.
        OpenPairs(bet: 5);
        PlayForAll();
        WaitForCount();
        var guest = Guests[1];
        Call(guest, "test.spend");
        Wait(30);
        // His agreement must be gone without his doing, so that no new search begins with a stake
        // that he doesn't have.
        Assert.False(guest.Game.StartupManager.CurrentRoomSettings!.HasAgreed);
        Assert.True(HasRead(guest, "lobby_txt_chips_not_enough_yourself"));
    }

    [Fact]
    public void A_pair_whose_hosts_think_better_of_it_keeps_its_own_lobby_and_looks_again()
    {
        OpenPairs();
        Guest? host = null;
        foreach (var guest in Guests)
        {
            var client = guest.Game.Context.Get<RoomClient>()!;
            // Hooked up before anybody presses "Play", because it isn't known beforehand whose
            // table the other pair will come to.
            client.MemberEntered += _ =>
            {
                // Acts once, for the first client that leads a room with more than two members,
                // which is the host to whom strangers have just come.
                if (host != null || client.Room is not { IsMaster: true, Members.Count: > 2 })
                    return;
                host = guest;
                client.Agree(false);
            };
            Press(guest, Play);
        }
        Assert.True(WaitFor(() => host != null, 20), Describe(Guests[0]));
        // He has to close a message before he can press "Play" again. Only his own word is missing
        // then, the other three still want to play.
        Press(host!, "gui_btn_ok");
        Press(host!, Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 90), Describe(Guests[0]));
    }

    /// <param name="isPoor">Their rival still wants to play, but has spent his chips meanwhile.</param>
    [Theory, InlineData(false), InlineData(true)]
    public void Friends_whose_rivals_break_off_soon_play_against_residents(bool isPoor)
    {
        OpenPairs(bet: 5);
        using var visits = new Visits(4, Rooms.Inside, Backend.Residents, _ => { });
        // Residents are about for a minute, then stand still while Stepped is null, so that the
        // pairs are sure to find each other first. Once it counts they go on.
        Stepped = visits.Step;
        Wait(60);
        // Nobody else comes before them.
        Stepped = null;
        PlayForAll();
        WaitForCount();
        Stepped = visits.Step;
        Wait(5);
        // Two ways for the rivals to fail: one has spent his chips without leaving, or he goes
        // back to the menu. The first pair must get residents within half a minute in both.
        if (isPoor)
            Call(Guests[2], "test.spend");
        else
            Guests[2].World.Do(() => Guests[2].Game.StartupManager.LeaveGame(GameState.MainMenu));
        Assert.True(WaitFor(() => Guests.Take(2).All(guest => guest.IsPlaying), 30), Describe(Guests[0]));
    }

    [Fact]
    public void A_pair_whose_hosts_leave_as_it_comes_stays_together()
    {
        OpenPairs();
        RoomClient? host = null;
        foreach (var guest in Guests)
        {
            var client = guest.Game.Context.Get<RoomClient>()!;
            client.MemberEntered += _ =>
            {
                // The same condition as in the test above, but here the host leaves the room for
                // good as soon as the others have come.
                if (host != null || client.Room is not { IsMaster: true, Members.Count: > 2 })
                    return;
                host = client;
                client.LeaveRoom(keepSeat: false);
            };
            Press(guest, Play);
        }
        Assert.True(WaitFor(() => host != null, 20), Describe(Guests[0]));
        Wait(40);
        var pairs = Guests.Chunk(2).ToList();
        // The pair without the client that left. These two had come as visitors and must both be
        // back in one and the same lobby.
        var others = pairs.Find(pair => pair.All(guest => guest.Game.Context.Get<RoomClient>() != host))!;
        Assert.All(others, guest => Assert.True(IsOpen(guest), Describe(guest)));
        Assert.Single(others.Select(guest => guest.Game.Context.Get<RoomClient>()!.Room?.Name).Distinct());
    }

    /// <param name="wasReady">He had pressed "Play", and still is when he comes back.</param>
    [Theory, InlineData(false), InlineData(true)]
    public void A_host_whose_program_had_ended_leads_his_pair_again(bool wasReady)
    {
        using var folder = new DataFolder();
        var host = Invite(folder.Path);
        Invite(3);
        var friend = Guests[1];
        Meet(host, friend);
        Meet(Guests[2], Guests[3]);
        // Both hosts choose the lowest stake, so that the pairs can find each other at the end and
        // the stake can be recognised after the host's return.
        foreach (var one in new[] { host, Guests[2] })
            one.World.Do(() => one.Game.StartupManager.CurrentRoomSettings!.ChangeMode(mode => (mode.BetIndex, mode.BetValue) = (0, 100)));
        if (wasReady)
        {
            Press(host, Play);
            Wait(3);
        }
        Lose(host);
        Wait(5);
        host = Invite(folder.Path);
        Assert.True(WaitFor(() => IsOpen(host), 20), Describe(host));
        Wait(2);
        var table = friend.Game.StartupManager.CurrentRoomSettings!;
        // The seats as the friend sees them, host first. He is ready again only if he was before,
        // and the friend hasn't pressed anything yet.
        Assert.Equal([wasReady, false], table.RoomPlayersSettings.RoomPlayerInfos.Select(seat => seat.IsReady));
        Assert.Equal(100, table.GameModeSettings.BetValue);
        // Leaves out the host if he is still ready; all others have yet to press "Play".
        foreach (var guest in Guests.Where(guest => !(wasReady && guest == host)))
            Press(guest, Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 90), Describe(host));
    }

    [Fact]
    public void Who_is_cut_off_as_his_host_changes_the_stake_says_again_whether_he_plays()
    {
        var answer = new TaskCompletionSource();
        // The backend's answer to the friend's "Play" is held back. It arrives while he is cut off
        // and can't hear that the stake has changed.
        var (host, friend) = (Invite(), Invite(line: new SlowLine(Backend, "readyToStart", answer.Task)));
        Meet(host, friend);
        Press(friend, Play);
        Cut(friend, isNoticed: false);
        Wait(2);
        answer.SetResult();
        host.World.Do(() => host.Game.StartupManager.CurrentRoomSettings!.ChangeMode(mode => (mode.BetIndex, mode.BetValue) = (1, 250)));
        Wait(7);
        Mend();
        Wait(5);
        // He has the new stake after his return, but his word was for the old one, so he closes
        // the message and presses "Play" once more.
        Assert.Equal(250, friend.Game.StartupManager.CurrentRoomSettings!.GameModeSettings.BetValue);
        // He reads that it has changed.
        Press(friend, "gui_btn_ok");
        Press(friend, Play);
        Press(host, Play);
        Wait(3);
        Assert.True(host.Game.StartupManager.CurrentRoomSettings!.RoomPlayersSettings.RoomPlayerInfos.All(seat => seat.IsReady));
    }

    /// <summary>All his chips lie on the table, and are back a moment later.</summary>
    [Fact]
    public void Who_has_staked_all_that_he_has_reads_that_his_host_wants_another_stake()
    {
        var line = new SlowLine(Backend, nameof(GetInventory), Task.CompletedTask);
        var (host, friend) = (Invite(), Invite(line: line));
        Meet(host, friend, bet: 5);
        // With his chips on the table his purse is empty. They come back when the host chooses
        // another stake, but his game hears it only with the next inventory, which is held up for
        // a second.
        PlayForAll(friend);
        Wait(3);
        var answer = new TaskCompletionSource();
        line.Answered = answer.Task;
        host.World.Do(() => host.Game.StartupManager.CurrentRoomSettings!.ChangeMode(mode => (mode.BetIndex, mode.BetValue) = (0, 100)));
        Wait(1);
        answer.SetResult();
        Assert.True(WaitFor(() => HasRead(friend, "lobby_txt_changed"), 10), Describe(friend));
        // In that second he seems unable to pay even 100. The message about missing chips must not
        // appear because of it.
        Assert.False(HasRead(friend, "lobby_txt_chips_not_enough_yourself"));
    }

    [Fact]
    public void Somebody_leads_when_a_host_left_and_came_back_while_his_friend_was_cut_off()
    {
        OpenPairs();
        var (host, friend) = (Guests[0], Guests[1]);
        string table = host.Game.StartupManager.IdForJoin!;
        // The friend doesn't hear that the host leaves, and others learn late that he is cut off.
        // When both are back, one of them must lead the table, and only one.
        Cut(friend, isNoticed: false);
        host.World.Do(host.Game.ScreenManager.HomeNavigation);
        Press(host, "gui_btn_yes");
        Wait(.5);
        Mend();
        host.World.Do(() => host.Game.StartupManager.JoinRoom(table));
        Assert.True(WaitFor(() => IsOpen(host) && IsOpen(friend), 20), Describe(host));
        Wait(5);
        // Only who leads chooses the stake.
        Assert.Single(Guests.Take(2), guest => guest.Clickable.Any(control => control.Object.Name.StartsWith("BetButton")));
        foreach (var guest in Guests)
            Press(guest, Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 90), Describe(host));
    }

    [Fact]
    public void Who_finds_another_one_beside_him_when_his_line_is_back_isnt_ready()
    {
        Invite(3);
        var (host, friend) = (Guests[0], Guests[1]);
        Meet(host, friend);
        Press(host, Play);
        Wait(3);
        string table = host.Game.RoomManagement.CurrentRoom!.Id;
        using var another = Hire(Guests[2]);
        // The bare client has no game that would pump it, so each step does it; without that it
        // would neither join nor agree.
        Stepped = _ => another.Pump();
        // While the host is away his friend leaves and a stranger sits down, who agrees at once.
        // The host's earlier "Play" was not meant for him.
        Cut(host);
        friend.World.Do(() => friend.Game.Context.Get<RoomClient>()!.LeaveRoom(keepSeat: false));
        Wait(.3);
        another.JoinRoom(table);
        Wait(.3);
        Agree(another);
        Mend();
        Wait(5);
        // Looks through the stranger's eyes: the one member who isn't himself is the host. Single
        // also makes sure that there is exactly one.
        Assert.False(another.Room!.Members.Single(member => member != another.Room.Find(another.Room.OwnNumber)).HasAgreed, Describe(host));
    }

    [Fact]
    public void Who_visits_a_friend_is_in_his_region_until_he_goes()
    {
        Invite(2);
        var (host, friend) = (Guests[0], Guests[1]);
        var asia = PhotonPvpRegionSettingRepository.GetRegionDef(PvpRegionSetting.Asia);
        host.World.Do(() => new SavePvpRegionSettingCommand(host.Game.Context, asia).Execute());
        Assert.True(WaitFor(() => host.Game.RealtimeMultiplayerBackend.CurrentRegionCode == "asia", 20), Describe(host));
        // The friend still has his own region and must change to the host's to get to the table,
        // without choosing it himself.
        Meet(host, friend);
        Assert.True(WaitFor(() => friend.Game.PvpRegionSettingProvider.EqualsSelectedPvpRegionSetting(asia), 10), Describe(friend));
        Assert.Equal("asia", friend.Game.RealtimeMultiplayerBackend.CurrentRegionCode);
        friend.World.Do(friend.Game.ScreenManager.HomeNavigation);
        Press(friend, "gui_btn_yes");
        Assert.True(WaitFor(() => friend.IsInMenu, 10), Describe(friend));
        Press(friend, control => friend.IsMenuButton(control, EventSource.WndMainMenuNewSoloGameBtn));
        // Back in the menu he opens a table for himself, which has to be in another region than
        // the one he visited.
        Assert.True(WaitFor(() => friend.Game.RealtimeMultiplayerBackend.CurrentRegionCode is not ("" or "asia"), 20), Describe(friend));
    }

    [Fact]
    public void Friends_play_for_as_much_as_both_can_pay_until_the_host_chooses()
    {
        Invite(2);
        var (host, friend) = (Guests[0], Guests[1]);
        int Stake() => friend.Game.StartupManager.CurrentRoomSettings!.GameModeSettings.BetValue;
        // With null Meet presses no stake, so what follows shows what the game proposes: 5000
        // while both have that much.
        Meet(host, friend, bet: null);
        Wait(5);
        Assert.Equal((5000, 5000, 5000), (host.Chips, friend.Chips, Stake()));
        LeaveFewChips(friend);
        Wait(5);
        // The friend has 700 left, so the proposal falls to 500. That he can't pay 5000 may not
        // bring him a message.
        Assert.Equal(500, Stake());
        Assert.DoesNotContain(friend.Lines, line => line.Contains("description: lobby_txt_no_chips"));
        Press(friend, Play);
        Wait(5);
        Assert.Equal(500, Stake());
        Press(host, control => control.Object.GetInParents<UIBetButton>() is { Id: 4 });
        Wait(5);
        // What the host chooses himself stays, though the friend can't pay 2500. Only when the
        // host presses "Play" is he told of it.
        Assert.Equal(2500, Stake());
        Press(host, Play);
        Wait(2);
        Assert.Contains(host.Lines, line => line.Contains("description: lobby_txt_chips_not_enough_friend"));
        Press(host, "gui_btn_ok");
        Press(host, "gui_btn_cancel");
        Wait(2);
        // More than he has.
        Press(host, control => control.Object.GetInParents<UIBetButton>() is { Id: 7 });
        // The press on a stake beyond his means must change nothing: exactly one button is active,
        // and it's still the one with Id 4.
        Assert.Equal(
            4,
            Assert.Single(host.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<UIBetButton>()), bet => bet.IsActive).Id
        );
    }

    [Fact]
    public void Whoever_has_just_come_counts_as_here()
    {
        var host = Invite();
        Press(host, control => IsTeam(host, control));
        Assert.True(WaitFor(() => IsOpen(host) && Reads(host, "Players online: 1"), 20), Describe(host));
        // Comes only when the host has already read that one is online, so the change to two is
        // due to him. It has one second, which leaves no room for a slow refresh.
        var friend = Invite();
        friend.World.Do(() => friend.Game.StartupManager.JoinRoom(host.Game.StartupManager.IdForJoin!));
        Assert.True(WaitFor(() => IsOpen(friend), 20), Describe(friend));
        Assert.True(WaitFor(() => Reads(host, "Players online: 2"), 1), Describe(host));
    }

    [Fact]
    public void Nobody_stakes_all_that_he_has_before_he_is_asked()
    {
        Invite(2);
        var (host, friend) = (Guests[0], Guests[1]);
        bool IsAsked(Guest guest) => guest.Game.LobbyUIManager.HasDialogs();
        bool IsReady(Guest guest) => guest.Game.StartupManager.CurrentRoomSettings!.HasAgreed;
        // Nobody chooses a stake, so it's the proposed one, which takes all that both have. Each
        // must then be asked before he is ready.
        Meet(host, friend, bet: null);
        PlayForAll(host);
        Assert.True(WaitFor(() => IsReady(host), 5), Describe(host));
        // Once is enough, though his purse is still empty when he thinks better of it.
        Press(host, "gui_btn_cancel");
        // Pressed without a "yes" after it, unlike the first time; he must become ready even so.
        Press(host, Play);
        Assert.True(WaitFor(() => IsReady(host), 5), Describe(host));
        Press(friend, Play);
        Wait(2);
        Assert.Equal((true, false), (IsAsked(friend), IsReady(friend)));
        // By now it's another stake, which is half of what he has.
        Press(host, "gui_btn_cancel");
        Choose(host, bet: 4);
        // The question was about the old stake and has to vanish with it. For the new one "Play"
        // is enough.
        Assert.False(IsAsked(friend));
        Press(friend, Play);
        Assert.True(WaitFor(() => IsReady(friend), 5), Describe(friend));
        Press(friend, "gui_btn_cancel");
        // What the host has chosen himself he isn't asked.
        Choose(host, bet: 5);
        Press(host, Play);
        Assert.True(WaitFor(() => IsReady(host), 5), Describe(host));
    }

    [Fact]
    public void Who_plays_no_more_can_choose_another_stake_though_his_word_to_the_backend_is_lost()
    {
        var answered = new TaskCompletionSource();
        var line = new SlowLine(Backend, "cancelReadyToStart", Task.CompletedTask);
        var (host, friend) = (Invite(line: line), Invite());
        // Leaves 700. The test follows them: 200 with a stake of 500 on the table, 700 after he
        // takes it back, 450 with a stake of 250, and 700 again.
        LeaveFewChips(host);
        Meet(host, friend);
        Press(host, control => control.Object.GetInParents<UIBetButton>() is { Id: 2 });
        Wait(2);
        Press(host, Play);
        Assert.True(WaitFor(() => host.Chips == 200, 10), Describe(host));
        // From here the backend's answer to his cancellation stays out. He must get his chips back
        // and be able to choose and stake anew nevertheless.
        line.Answered = answered.Task;
        Press(host, "gui_btn_cancel");
        Press(host, control => control.Object.GetInParents<UIBetButton>() is { Id: 1 });
        Assert.True(WaitFor(() => host.Chips == 700, 10), Describe(host));
        Assert.Equal(250, host.Game.StartupManager.CurrentRoomSettings!.GameModeSettings.BetValue);
        Press(host, Play);
        Assert.True(WaitFor(() => host.Chips == 450, 10), Describe(host));
        // The old answer arrives when the new stake lies on the table. Cancelling that must give
        // back just 250.
        answered.SetResult();
        Press(host, "gui_btn_cancel");
        Assert.True(WaitFor(() => host.Chips == 700, 10), Describe(host));
    }

    [Fact]
    public void Whose_host_chooses_a_lower_stake_reads_no_more_that_bots_come_for_honour()
    {
        const string Terms = "At this stake you play bots for honour today: it comes back";
        // Set before the guests come. With 1000 here the terms appear at a stake of 5000 and have
        // to vanish when the host goes down to 500.
        Backend.Settings = Backend.Settings with { ChipsFromResidents = 1000 };
        Invite(2);
        var (host, friend) = (Guests[0], Guests[1]);
        Meet(host, friend, bet: 5);
        PlayForAll(friend);
        Assert.True(WaitFor(() => Reads(friend, Terms), 10), Describe(friend));
        Press(host, control => control.Object.GetInParents<UIBetButton>() is { Id: 2 });
        Assert.True(WaitFor(() => !Reads(friend, Terms), 10), Describe(friend));
    }

    /// <param name="seconds">After the pair began to look for another one.</param>
    [Theory, InlineData(.1), InlineData(.3), InlineData(.6)]
    public void A_pair_whose_line_breaks_as_it_opens_its_table_is_found_all_the_same(double seconds)
    {
        OpenPairs();
        Press(Guests[1], Play);
        Press(Guests[0], Play);
        // The search begins when both seats are ready, so that is the moment from which the short
        // waits are measured, not the press.
        Assert.True(
            WaitFor(
                () => Guests[0].Game.StartupManager.CurrentRoomSettings!.RoomPlayersSettings.RoomPlayerInfos.All(seat => seat.IsReady),
                10
            )
        );
        Wait(seconds);
        Cut(Guests[0]);
        Wait(2);
        Mend();
        Wait(5);
        // The second pair comes only after the first one's line is back, so it depends on finding
        // a table that was opened around the break.
        Press(Guests[2], Play);
        Press(Guests[3], Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 60), Describe(Guests[0]));
    }

    /// <summary>
    /// For a guest who still has his first 5000: less the 4300 of "test.spend" that makes 700. With
    /// another sum the wait fails.
    /// </summary>
    void LeaveFewChips(Guest guest)
    {
        Call(guest, "test.spend");
        Assert.True(WaitFor(() => guest.Chips == 700, 10), Describe(guest));
    }

    /// <summary>
    /// Sends the script and returns at once. The guest's chips change only after the update that
    /// follows success, so callers wait for what they expect.
    /// </summary>
    static void Call(Guest guest, string function) =>
        guest.World.Do(() =>
            guest.Game.GameService.ExecuteCloudScript(
                new CloudScript(function).OnSuccess(guest.Game.CurrencyDataProvider.RequestUpdatedData)
            )
        );

    [CloudFunction("test.spend")]
    static void Spend(BackendCall call) => call.Pay(Currencies.Chips, 4300, "sample");

    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_host_is_told_that_his_friend_has_left_unless_he_sent_him_away(bool isSentAway)
    {
        Invite(2);
        var (host, friend) = (Guests[0], Guests[1]);
        Meet(host, friend);
        if (isSentAway)
        {
            // After the arrows beside his own pawn.
            Press(host, control =>
                control.Object.GetInParents<TeamLobbyView>() != null
                && control.Object == control.Object.Parent!.Children.LastOrDefault(each => each is { Name: "Button", Active: true })
            );
            Press(host, "gui_btn_yes");
        }
        else
        {
            friend.World.Do(friend.Game.ScreenManager.HomeNavigation);
            Press(friend, "gui_btn_yes");
        }
        Assert.True(WaitFor(() => !IsOpen(friend), 20), Describe(friend));
        Wait(2);
        // Expected only if the friend went by himself; a host who has sent him away knows it
        // already.
        Assert.Equal(!isSentAway, host.Lines.Any(line => line.Contains("description: lobby_client_disconnected")));
    }

    [Fact]
    public void A_third_who_comes_by_number_to_a_pair_that_waits_for_another_is_sent_away()
    {
        Invite(3);
        var (host, third) = (Guests[0], Guests[2]);
        Meet(host, Guests[1]);
        Press(host, Play);
        Press(Guests[1], Play);
        Wait(2);
        // The id still leads to a table with two free seats, but these are kept for a pair of
        // rivals. He gets a message and goes back to the menu, and the pair remains two.
        third.World.Do(() => third.Game.StartupManager.JoinRoom(host.Game.StartupManager.IdForJoin!));
        Press(third, "gui_btn_ok");
        Assert.True(WaitFor(() => third.IsInMenu, 20), Describe(third));
        Assert.False(IsOpen(third));
        Assert.Equal(2, host.Game.RoomManagement.CurrentRoom!.PlayerCount);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Who_never_says_who_he_is_keeps_no_friend_away(bool isCutOff)
    {
        Invite(3);
        var (host, friend) = (Guests[0], Guests[2]);
        Press(host, control => IsTeam(host, control));
        Assert.True(WaitFor(() => host.Game.StartupManager.IdForJoin != null, 20), Describe(host));
        using var stranger = Hire(Guests[1]);
        stranger.JoinRoom(host.Game.RoomManagement.CurrentRoom!.Id);
        // Keeps the stranger's connection alive, but he tells nothing about himself. After five
        // seconds he is still in the room, which the next assertion makes sure of.
        Stepped = _ => stranger.Pump();
        Wait(5);
        Assert.NotNull(stranger.Room);
        if (isCutOff)
            stranger.Cut();
        // Time for the table to get rid of him, whether he sits there in silence or his line has
        // broken as well.
        Wait(25);
        friend.World.Do(() => friend.Game.StartupManager.JoinRoom(host.Game.StartupManager.IdForJoin!));
        Assert.True(WaitFor(() => IsOpen(friend), 20), Describe(friend));
    }

    [Fact]
    public void Friends_keep_their_seats_while_the_store_is_away()
    {
        bool isAway = false;
        // Both lines read the same local variable at each call, so setting it to true makes the
        // backend unavailable for both guests at once. Null lets a call through.
        for (int i = 0; i < 2; i++)
            Invite(line: new BackendLine(Backend, (_, _) => isAway ? BackendService.Unavailable : null));
        Press(Guests[0], control => IsTeam(Guests[0], control));
        Assert.True(WaitFor(() => IsOpen(Guests[0]), 20), Describe(Guests[0]));
        isAway = true;
        Guests[1].World.Do(() => Guests[1].Game.StartupManager.JoinRoom(Guests[0].Game.StartupManager.IdForJoin!));
        Wait(20);
        Assert.All(Guests, guest => Assert.True(IsOpen(guest), Describe(guest)));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Who_lacks_chips_for_his_friends_stake_keeps_his_seat(bool isBuying)
    {
        Invite(2);
        var (host, friend) = (Guests[0], Guests[1]);
        Meet(host, friend);
        // Sets the value directly to twice what either has, so that the friend's "Play" leads to
        // the offer to buy chips.
        host.World.Do(() => host.Game.StartupManager.CurrentRoomSettings!.ChangeMode(mode => mode.BetValue = 10_000));
        Wait(1);
        Press(friend, Play);
        Press(friend, isBuying ? "gui_btn_yes" : "gui_btn_no");
        Wait(3);
        // "Yes" opens the store and "no" doesn't. In both cases his lobby must still be open
        // underneath.
        Assert.Equal(isBuying, friend.Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndChipsStore));
        Assert.True(IsOpen(friend), Describe(friend));
    }

    [Fact]
    public void Whatever_is_pressed_there_is_a_way_out_and_only_matches_cost_chips() => PressAnything(4);

    /// <summary>
    /// Controls inside the team lobby, and the menu button that leads there. Without the latter a
    /// walk that starts in the menu could not get in.
    /// </summary>
    protected override bool IsOfThisTest(Guest guest, Selectable control) =>
        control.Object.GetInParents<TeamLobbyView>() != null || IsTeam(guest, control);

    static bool IsTeam(Guest guest, Selectable control) => guest.IsMenuButton(control, EventSource.WndMainMenuNewTeamGameBtn);

    /// <summary>
    /// The id under which a guest appears as GameServiceId in the seats, so it can be looked up
    /// there.
    /// </summary>
    string Name(int guest) => Guests[guest].Game.UserInfo.MasterId;

    /// <summary>Two hosts, each with a friend who has come by the table's number.</summary>
    /// <param name="bet">In their ladder.</param>
    void OpenPairs(int bet = 0)
    {
        // The list of pairs is complete before the first pair meets. Tests rely on the order: 0
        // and 2 are hosts, 1 and 3 their friends.
        Invite(4);
        foreach (var pair in Guests.Chunk(2).ToList())
            Meet(pair[0], pair[1], bet);
    }

    /// <summary>Two pairs, for all that they have. Hosts have chosen that, and friends are asked.</summary>
    void PlayForAll()
    {
        foreach (var pair in Guests.Chunk(2))
        {
            Press(pair[0], Play);
            PlayForAll(pair[1]);
        }
    }

    void PlayForAll(Guest friend)
    {
        Press(friend, Play);
        Press(friend, "gui_btn_yes");
    }

    /// <summary>So that the other one comes to it.</summary>
    void LetSecondPairWait()
    {
        // Three seconds ahead of the others, which makes this pair's table the one that is found.
        Press(Guests[2], Play);
        Press(Guests[3], Play);
        Wait(3);
    }

    /// <summary>To the other one, and the service counts.</summary>
    void LetFirstPairCome()
    {
        // Afterwards guests 0 and 1 are the visitors and 2 and 3 at home, which matters to tests
        // that cut off or remove one of them.
        OpenPairs();
        LetSecondPairWait();
        Press(Guests[0], Play);
        Press(Guests[1], Play);
        WaitForCount();
    }

    /// <summary>
    /// Returns when the count has begun for the last of the four, so over slow lines it may have
    /// run longer for the others.
    /// </summary>
    void WaitForCount() =>
        Assert.True(
            WaitFor(() => Guests.All(guest => guest.Game.StartMatchTimerHandler.IsInitialized), 40),
            string.Join('\n', Guests.Select(Describe))
        );

    /// <param name="bet">That the host chooses, in their ladder; null for none.</param>
    void Meet(Guest host, Guest friend, int? bet = 0)
    {
        // The friend can only come once the host's table has its id, hence the wait before
        // JoinRoom. The stake is chosen last, when both are there.
        Press(host, control => IsTeam(host, control));
        Assert.True(WaitFor(() => host.Game.StartupManager.IdForJoin != null, 20), Describe(host));
        friend.World.Do(() => friend.Game.StartupManager.JoinRoom(host.Game.StartupManager.IdForJoin!));
        Assert.True(WaitFor(() => IsOpen(friend), 20), Describe(friend));
        // 0 is a choice too, the lowest stake; only null leaves it to the game.
        if (bet is { } chosen)
            Choose(host, chosen);
    }

    /// <summary>
    /// True while the team lobby's window is open, also during a count. Tests that need the count
    /// to be over ask for that separately.
    /// </summary>
    static bool IsOpen(Guest guest) => guest.Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndWithBetAndFriend);
}
