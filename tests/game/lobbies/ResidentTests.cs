using Mercavia.Engine;
using Mercavia.Server;
using Mercavia.Services;

namespace Mercavia.Tests.Lobbies;

/// <summary>People whom nobody joins but residents.</summary>
public sealed class ResidentTests : LobbyTests
{
    const string Elsewhere = "12345678-0000-1234-5678-00";
    readonly List<string> _log = [];

    static ResidentTests() => CloudFunctions.Register(typeof(ResidentTests));

    protected override bool IsOfThisTest(Guest guest, Selectable control) => false;

    [Fact]
    public void Who_is_alone_plays_for_chips_within_half_a_minute()
    {
        Open(residents: 3);
        Invite(1);
        PlaySolo(Guests[0]);
        Assert.True(WaitFor(() => Guests[0].IsPlaying, 30), Describe(Guests[0]));
        Assert.Equal([false, true, true, true], Seats(0).Select(seat => seat.IsBot));
        Assert.True(WaitFor(() => Guests[0].Game.StartupManager.GamePlayManager!.History.Length > 0, 60), Describe(Guests[0]));
    }

    [Fact]
    public void Whose_guest_says_nothing_gets_residents_as_if_he_were_alone()
    {
        Open(residents: 6);
        Invite(3);
        var (other, host) = (Guests[0], Guests[1]);
        foreach (var guest in new[] { other, host })
        {
            PlaySolo(guest);
            if (guest == other)
                Assert.True(WaitFor(() => other.IsPlaying, 60), Describe(other));
        }
        Assert.True(WaitFor(() => host.Game.Context.Get<RoomClient>()!.Room != null, 20));
        using var silent = Hire(Guests[2]);
        silent.JoinRoom(host.Game.Context.Get<RoomClient>()!.Room!.Name);
        Assert.True(WaitFor(() => host.IsPlaying, 50), Describe(host) + string.Join('\n', _log));
    }

    /// <summary>Eve sits beside him in silence, so that he is brought to her own table. There she blocks him as it counts, and opens the next one.</summary>
    /// <param name="hasCancelled">He has left somebody else's count a moment ago.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_is_brought_from_table_to_table_waits_no_longer_for_residents(bool hasCancelled)
    {
        Open(residents: 3);
        // For whoever else is online residents leave time.
        Invite(3);
        var line = Guests[0].Game.Context.Get<RoomClient>()!;
        PlaySolo(Guests[0]);
        Assert.True(WaitFor(() => line.Room != null, 20));
        var mode = new GameModeSettings(line.Room!.Properties);
        if (hasCancelled)
        {
            PlaySolo(Guests[2]);
            Assert.True(WaitFor(() => line.Room.Countdown != null, 20));
            Wait(3);
            Press(Guests[0], "gui_btn_cancel");
            Press(Guests[2], "gui_btn_cancel");
            Wait(1);
            Press(Guests[0], Play);
            Assert.True(WaitFor(() => line.Room != null, 20));
        }
        using RoomClient eve = Hire(Guests[1]),
            silent = Hire(Guests[1]);
        eve.RoomJoined += () => Agree(eve);
        var (step, counted) = (Stepped!, 0.0);
        Stepped = seconds =>
        {
            step(seconds);
            eve.Pump();
            silent.Pump();
            counted = eve.Room?.Countdown == null ? 0 : counted + seconds;
            if (eve.Room == null)
                eve.CreateRoom($"{Guid.NewGuid()}", RoomManagement.SqlLobby, new RoomOptions(4, mode.ToTable(), [], 5000));
            else if (counted is > 9 and < 9.15)
            {
                eve.SetProperties(new Dictionary<string, object?> { ["C6"] = "" });
                eve.SetProperties(new Dictionary<string, object?> { ["C5"] = line.UserId, ["C6"] = eve.UserId });
            }
            if (silent.Room == null && line.Room is { Countdown: null } room && room.Name != eve.Room?.Name)
                silent.JoinRoom(room.Name);
            else if (silent.Room != null && silent.Room.Name != line.Room?.Name)
                silent.LeaveRoom(keepSeat: false);
        };
        Assert.True(WaitFor(() => Guests[0].IsPlaying, 60), Describe(Guests[0]) + string.Join('\n', _log));
    }

    [Fact]
    public void Who_has_waited_as_another_server_takes_over_doesnt_wait_anew()
    {
        Open(residents: 1);
        // For whoever else is online residents leave time.
        Invite(2);
        var guest = Guests[0];
        PlaySolo(guest);
        Assert.True(WaitFor(() => guest.Game.Context.Get<RoomClient>()!.Room?.Countdown != null, 30), Describe(guest));
        Wait(8);
        Rooms.Replace();
        // Both are back by then.
        Wait(1);
        Open(residents: 1);
        Assert.True(WaitFor(() => guest.IsPlaying, 25), Describe(guest) + string.Join('\n', _log));
    }

    [Fact]
    public void Residents_find_back_into_a_match_that_another_server_has_taken_up()
    {
        Open(residents: 3);
        Invite(1);
        PlaySolo(Guests[0]);
        int Length() => Guests[0].Game.StartupManager.GamePlayManager?.History.Length ?? 0;
        Assert.True(WaitFor(() => Guests[0].IsPlaying && Length() > 5, 160), Describe(Guests[0]));
        Rooms.Replace();
        Open(residents: 3);
        int before = Length();
        Assert.True(WaitFor(() => Length() > before + 10, 200), Describe(Guests[0]) + string.Join('\n', _log));
        Assert.DoesNotContain(Rooms.Inside.FindTorn(), _ => true);
    }

    /// <param name="residents">Three leave nobody for others.</param>
    [Theory, InlineData(3), InlineData(6)]
    public void Whoever_lets_a_match_stand_gets_no_more_residents_and_keeps_them_from_nobody(int residents)
    {
        Open(residents);
        Invite(2);
        var (idler, other) = (Guests[0], Guests[1]);
        PlaySolo(idler);
        Assert.True(WaitFor(() => idler.IsPlaying, 60), Describe(idler));
        var table = idler.Game.Context.Get<RoomClient>()!.Room!;
        using var line = Hire(idler);
        var (step, live) = (Stepped!, residents > 3);
        Stepped = seconds =>
        {
            step(seconds);
            line.Pump();
        };
        if (live)
        {
            Assert.True(line.CreateRoom(Elsewhere, RoomManagement.SqlLobby, new RoomOptions(4, table.Properties, [], 5000)));
            Wait(1);
            Agree(line);
            Wait(60);
            Assert.Equal((1, 3), (line.Room!.Members.Count(member => member.HasAgreed), _log.Count));
            return;
        }
        // His game would end the match for him before long.
        Lose(idler);
        line.RejoinRoom(table.Name);
        PlaySolo(other);
        Assert.True(WaitFor(() => other.IsPlaying, 400), Describe(other));
        Assert.NotNull(line.Room);
    }

    [Fact]
    public void Whoever_leaves_a_match_for_the_next_keeps_its_residents_from_nobody()
    {
        Open(residents: 4);
        Invite(2);
        var (pest, other) = (Guests[0], Guests[1]);
        PlaySolo(pest);
        Assert.True(WaitFor(() => pest.IsPlaying, 60), Describe(pest));
        var table = pest.Game.Context.Get<RoomClient>()!.Room!;
        using var line = Hire(pest);
        Stepped += _ => line.Pump();
        Lose(pest);
        Assert.True(line.CreateRoom(Elsewhere, RoomManagement.SqlLobby, new RoomOptions(4, table.Properties, [], 5000)));
        Wait(1);
        Agree(line);
        Assert.True(WaitFor(() => line.Room!.Properties.GetValueOrDefault(MatchProtocol.Chance) != null, 60), string.Join('\n', _log));
        PlaySolo(other);
        Assert.True(WaitFor(() => other.IsPlaying, 60), string.Join('\n', _log));
    }

    [CloudFunction("test.farm")]
    static void Win(BackendCall call) =>
        call.Data.WriteState(call.PlayerId, "WonFromResidents", new { Day = call.Today(), Chips = 50_000 });

    /// <summary>So much that residents play no more with him today.</summary>
    static void WinMuch(Guest guest) => guest.World.Do(() => guest.Game.GameService.ExecuteCloudScript(new CloudScript("test.farm")));

    /// <summary>One for 1000 chips, of his own.</summary>
    /// <param name="bet">By its place in the ladder.</param>
    void OpenTable(Guest host, bool hasPartners, int bet = 2)
    {
        host.World.Do(() => host.Game.Variables.SavedBet = new(bet, WithoutBoosters: false, hasPartners, Quick: true));
        Press(host, control => host.IsMenuButton(control, EventSource.WndMainMenuNewSoloGameBtn));
        Press(host, "createroom_txt_header");
        Press(host, Play);
        Assert.True(WaitFor(() => host.Game.StartupManager.IdForJoin != null, 20), Describe(host));
    }

    /// <param name="hasHelper">Somebody comes and goes all the while.</param>
    /// <param name="isSilent">Another one sits there who has won too much, and doesn't say that he plays.</param>
    /// <param name="limit">Seconds that remain.</param>
    [Theory, InlineData(false, false, 75), InlineData(true, false, 1), InlineData(false, true, 45)]
    public void Whoever_has_won_too_much_from_residents_keeps_them_from_nobody_else(bool hasHelper, bool isSilent, double limit)
    {
        Open(residents: 6);
        Invite(3);
        var (host, rich) = (Guests[0], Guests[1]);
        WinMuch(rich);
        OpenTable(host, hasPartners: true);
        rich.World.Do(() => rich.Game.StartupManager.JoinRoom(host.Game.StartupManager.IdForJoin!));
        Press(rich, Play);
        Wait(1);
        Assert.Equal(2, host.Game.RoomManagement.CurrentRoom?.PlayerCount);
        using var helper = Hire(Guests[2]);
        Stepped += _ => helper.Pump();
        if (isSilent)
        {
            WinMuch(Guests[2]);
            string table = host.Game.RoomManagement.CurrentRoom!.Id;
            Wait(12);
            Stepped += _ =>
            {
                if (helper.State == RoomClientState.OnMaster)
                    helper.JoinRoom(table);
            };
        }
        for (int i = 0; hasHelper && i < 2 && !host.IsPlaying; i++)
        {
            helper.JoinRoom(host.Game.RoomManagement.CurrentRoom!.Id);
            Wait(1);
            Agree(helper);
            Wait(18);
            helper.LeaveRoom(keepSeat: false);
            Wait(18);
        }
        Assert.True(WaitFor(() => host.IsPlaying, limit), Describe(host));
        Assert.Equal((1000, false), (host.Game.StartupManager.CurrentRoomSettings!.GameModeSettings.BetValue, rich.IsPlaying));
    }

    /// <summary>Each has a table of his own, where the same is played.</summary>
    [Fact]
    public void Whoever_has_won_too_much_from_residents_isnt_brought_to_them()
    {
        Open(residents: 6);
        Invite(2);
        var (host, rich) = (Guests[0], Guests[1]);
        WinMuch(rich);
        OpenTable(host, hasPartners: true);
        OpenTable(rich, hasPartners: true);
        Assert.True(WaitFor(() => host.IsPlaying, 35), Describe(host) + string.Join('\n', _log));
        Assert.False(HasRead(rich, "lobby_txt_not_waited"));
        Assert.NotNull(rich.Game.RoomManagement.CurrentRoom);
    }

    /// <summary>He loses his line again and again, and is back before the next resident comes.</summary>
    [Fact]
    public void Whoever_has_won_too_much_and_says_nothing_keeps_residents_from_nobody()
    {
        Open(residents: 6);
        Invite(2);
        var (host, rich) = (Guests[0], Guests[1]);
        WinMuch(rich);
        OpenTable(host, hasPartners: true);
        string table = host.Game.RoomManagement.CurrentRoom!.Id;
        using var line = Hire(rich);
        double now = 0;
        Stepped += seconds =>
        {
            line.Pump();
            now += seconds;
            bool isThere = now > 19 && (now - 19) % 20 < 12;
            if (line.State == RoomClientState.Disconnected)
                Connect(line);
            else if (line.Room != null && !isThere)
                line.Cut();
            else if (isThere && line is { Room: null, State: RoomClientState.OnMaster })
                line.JoinRoom(table);
        };
        Assert.True(WaitFor(() => host.IsPlaying, 70), Describe(host) + string.Join('\n', _log));
    }

    /// <param name="residents">Three are all at his table then.</param>
    /// <param name="silent">So many guests take turns there, and say nothing.</param>
    [Theory, InlineData(3, 6, 0, 30), InlineData(3, 6, 8, 75), InlineData(1, 3, 8, 75)]
    public void Who_plays_two_against_two_gets_company(int people, int residents, int silent, double limit)
    {
        Open(residents);
        Invite(people);
        var host = Guests[0];
        OpenTable(host, hasPartners: true);
        foreach (var guest in Guests.Skip(1))
        {
            guest.World.Do(() => guest.Game.StartupManager.JoinRoom(host.Game.StartupManager.IdForJoin!));
            Press(guest, Play);
        }
        Wait(1);
        string table = host.Game.RoomManagement.CurrentRoom!.Id;
        RoomClient[] lines = [.. Enumerable.Range(0, silent).Select(i => Rooms.CreateClient($"Silent{i}"))];
        Array.ForEach(lines, Connect);
        int turn = 0;
        Stepped += _ =>
        {
            Array.ForEach(lines, line => line.Pump());
            if (silent > 0 && lines.All(line => line.State == RoomClientState.OnMaster))
                lines[turn++ % silent].JoinRoom(table);
        };
        Assert.True(WaitFor(() => host.IsPlaying, limit), Describe(host) + string.Join('\n', _log));
        if (silent == 0)
            Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 5));
    }

    [Fact]
    public void Who_plays_two_against_two_gets_company_while_half_of_the_residents_play_elsewhere()
    {
        Open(residents: 12);
        Invite(3);
        foreach (var guest in Guests.Take(2))
        {
            PlaySolo(guest);
            Assert.True(WaitFor(() => guest.IsPlaying, 60), Describe(guest));
        }
        Assert.Equal(6, _log.Count);
        OpenTable(Guests[2], hasPartners: true);
        Assert.True(WaitFor(() => Guests[2].IsPlaying, 55), Describe(Guests[2]));
    }

    /// <summary>They play for different stakes.</summary>
    [Fact]
    public void Two_who_need_the_last_three_residents_take_them_from_each_other_no_more()
    {
        Open(residents: 3);
        Invite(2);
        OpenTable(Guests[0], hasPartners: true);
        OpenTable(Guests[1], hasPartners: true, bet: 3);
        Assert.True(WaitFor(() => Guests.Any(guest => guest.IsPlaying), 60), string.Join('\n', _log));
    }

    [Fact]
    public void Whoever_has_won_too_much_from_residents_keeps_his_table_while_a_friend_reads_what_is_played()
    {
        Open(residents: 6);
        Invite(2);
        var (rich, friend) = (Guests[0], Guests[1]);
        WinMuch(rich);
        OpenTable(rich, hasPartners: false);
        Wait(45);
        friend.World.Do(() => friend.Game.StartupManager.JoinRoom(rich.Game.StartupManager.IdForJoin!));
        Wait(8);
        Press(friend, Play);
        Assert.True(WaitFor(() => rich.IsPlaying && friend.IsPlaying, 60), Describe(rich) + string.Join('\n', _log));
    }

    [Fact]
    public void Who_has_no_friend_plays_though_a_pair_waits_with_whom_residents_play_no_more()
    {
        Open(residents: 6);
        Invite(3);
        var (host, rich, friend) = (Guests[0], Guests[1], Guests[2]);
        WinMuch(rich);
        foreach (var one in Guests.Take(2))
        {
            Press(one, control => one.IsMenuButton(control, EventSource.WndMainMenuNewTeamGameBtn));
            Assert.True(WaitFor(() => one.Game.StartupManager.IdForJoin != null, 20), Describe(one));
        }
        friend.World.Do(() => friend.Game.StartupManager.JoinRoom(rich.Game.StartupManager.IdForJoin!));
        Wait(3);
        foreach (var one in Guests.Take(2))
            one.World.Do(() => one.Game.StartupManager.CurrentRoomSettings!.ChangeMode(mode => (mode.BetIndex, mode.BetValue) = (2, 1000)));
        Wait(2);
        Press(rich, Play);
        Press(friend, Play);
        Press(host, Play);
        Assert.True(WaitFor(() => host.IsPlaying, 40), Describe(host) + string.Join('\n', _log));
    }

    [Fact]
    public void Nobody_disturbs_a_private_table()
    {
        Open(residents: 3);
        Invite(1);
        Press(Guests[0], control => Guests[0].IsMenuButton(control, EventSource.WndMainMenuNewPrivateTableBtn));
        Wait(40);
        Assert.Empty(_log);
    }

    /// <param name="residents">Six fill two tables. Two can only be partners, who follow when their hosts find each other.</param>
    [Theory]
    [InlineData(1, 3), InlineData(2, 6), InlineData(2, 2)]
    public void Who_has_no_friend_gets_a_partner_and_others_to_play_against(int hosts, int residents)
    {
        Open(residents);
        Invite(hosts);
        foreach (var host in Guests)
            Press(host, control => host.IsMenuButton(control, EventSource.WndMainMenuNewTeamGameBtn));
        foreach (var host in Guests)
            Press(host, Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 90), Describe(Guests[0]) + string.Join('\n', _log));
        for (int i = 0; i < hosts; i++)
        {
            var sides = Seats(i).ToLookup(seat => seat.SlotIndex / 2, seat => seat.IsBot);
            Assert.Equal([2, 2], sides.Select(side => side.Count()));
            Assert.Contains(true, sides[0]);
            Assert.Contains(true, sides[1]);
        }
    }

    [Fact]
    public void A_partner_comes_home_though_a_rival_goes_and_comes_back()
    {
        Open(residents: 1);
        Invite(3);
        var host = Guests[0];
        Press(host, control => host.IsMenuButton(control, EventSource.WndMainMenuNewTeamGameBtn));
        Assert.True(WaitFor(() => host.Game.RoomManagement.CurrentRoom?.PlayerCount == 2, 40), Describe(host));
        var (ann, bob) = (Guests[1], Guests[2]);
        Press(ann, control => ann.IsMenuButton(control, EventSource.WndMainMenuNewTeamGameBtn));
        Assert.True(WaitFor(() => ann.Game.StartupManager.IdForJoin != null, 20), Describe(ann));
        bob.World.Do(() => bob.Game.StartupManager.JoinRoom(ann.Game.StartupManager.IdForJoin!));
        Press(bob, Play);
        Press(ann, Play);
        Wait(10);
        Press(host, Play);
        string table = ann.Game.RoomManagement.CurrentRoom!.Id;
        Assert.True(WaitFor(() => ann.Game.RoomManagement.CurrentRoom!.PlayerCount == 4, 40), Describe(host));
        using var line = Hire(bob);
        Stepped += _ => line.Pump();
        bob.World.Do(() => bob.Game.Context.Get<RoomClient>()!.LeaveRoom(keepSeat: false));
        Wait(.3);
        line.JoinRoom(table);
        Wait(25);
        Assert.True(
            host.Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndWithBetAndFriend)
                && host.Game.RoomManagement.CurrentRoom?.PlayerCount == 2,
            Describe(host)
        );
    }

    [Theory, InlineData(EventSource.WndMainMenuNewSoloGameBtn), InlineData(EventSource.WndMainMenuNewTeamGameBtn)]
    public void Residents_wait_for_somebody_whose_line_breaks_for_a_moment(EventSource game)
    {
        Open(residents: 3);
        Invite(1);
        var host = Guests[0];
        Press(host, control => host.IsMenuButton(control, game));
        Press(host, Play);
        Assert.True(WaitFor(() => host.Game.StartMatchTimerHandler.IsInitialized, 60), Describe(host));
        Cut(host);
        Wait(2);
        Mend();
        Assert.True(WaitFor(() => host.IsPlaying, 25), Describe(host));
        Assert.Equal(3, _log.Count);
    }

    [Theory, InlineData(EventSource.WndMainMenuNewSoloGameBtn, 3), InlineData(EventSource.WndMainMenuNewTeamGameBtn, 1)]
    public void Nobody_calls_residents_to_where_he_is_not_himself_or_out_of_a_match(EventSource game, int residents)
    {
        Open(residents);
        Invite(1);
        var host = Guests[0];
        Press(host, control => host.IsMenuButton(control, game));
        if (residents == 3)
            Press(host, Play);
        Assert.True(WaitFor(() => Rooms.Inside.FindWaiting().Any(), 10), Describe(host));
        var own = Rooms.Inside.FindWaiting().Single();
        Assert.True(WaitFor(() => host.IsPlaying || residents == 1 && Seats(0).Count == 2, 60), Describe(host));
        // Somebody in a match is elsewhere, too, by a second line. Who still sits in his lobby has asked a friend to wait there.
        string user = residents == 3 ? host.Game.UserInfo.MasterId : "friend";
        using var other = Rooms.CreateClient(user);
        other.ConnectedToMaster += () => other.CreateRoom(Elsewhere, "", new RoomOptions(4, own.Room.Properties, [], 5000));
        other.Connect(own.Region, own.Version);
        for (int i = 0; i < 5; i++)
            other.Pump();
        host.World.Do(() => host.Game.GameplayMessaging.SendEvent(MessageCode.TeamMatchMasterFindRoom, Elsewhere, EventReceivers.All));
        Wait(10);
        other.Pump();
        Assert.Equal(user, Assert.Single(other.Room!.Members).UserId);
        Assert.Equal(
            residents,
            host.Game.Context.Get<RoomClient>()!.Room!.Members.Count(member => member is { IsResident: true, IsInactive: false })
        );
    }

    [Fact]
    public void Residents_who_have_paid_play_also_when_their_host_calls_it_off()
    {
        Open(residents: 3);
        Invite(1);
        var host = Guests[0];
        PlaySolo(host);
        Assert.True(WaitFor(() => host.Game.StartMatchTimerHandler.IsInitialized && Seats(0).Count == 4, 60), Describe(host));
        Wait(1);
        var line = host.Game.Context.Get<RoomClient>()!;
        void SetState(RoomState state) => line.SetProperties(new Dictionary<string, object?> { [MatchmakingConst.StateKey] = (int)state });
        host.World.Do(() =>
        {
            SetState(RoomState.ConfirmStart);
            host.Game.GameService.ExecuteCloudScript(
                CloudScripts.StartGameV2.WithPayload(new("")).OnSuccess(() => SetState(RoomState.Finished))
            );
        });
        Assert.True(WaitFor(() => host.Game.StartupManager.GamePlayManager?.History.Length > 3, 200), Describe(host));
        Assert.Equal(3, line.Room!.Members.Count(member => member is { IsResident: true, IsInactive: false }));
    }

    [Fact]
    public void Who_sends_his_partner_away_has_time_to_invite_a_friend()
    {
        Open(residents: 3);
        Invite(2);
        var (host, friend) = (Guests[0], Guests[1]);
        Press(host, control => host.IsMenuButton(control, EventSource.WndMainMenuNewTeamGameBtn));
        Assert.True(WaitFor(() => _log.Count == 1, 40), Describe(host));
        Wait(2);
        host.World.Do(() => host.Game.StartupManager.CurrentRoomSettings!.RemovePlayerFromSlot(1));
        Wait(40);
        Assert.Equal(2, _log.Count);
        Assert.Single(Seats(0));
        // Of whoever comes then, the friend gets the seat.
        Assert.True(WaitFor(() => Seats(0).Count == 2, 30), Describe(host));
        friend.World.Do(() => friend.Game.StartupManager.JoinRoom(host.Game.StartupManager.IdForJoin!));
        Assert.True(WaitFor(() => Seats(0).Any(seat => seat.GameServiceId == friend.Game.UserInfo.MasterId), 20), Describe(friend));
        Assert.Equal([false, false], Seats(0).Select(seat => seat.IsBot));
    }

    [Fact]
    public void Who_leaves_a_count_and_comes_back_to_his_friend_plays_all_the_same()
    {
        Open(residents: 6);
        Invite(2);
        var (host, friend) = (Guests[0], Guests[1]);
        Press(host, control => host.IsMenuButton(control, EventSource.WndMainMenuNewTeamGameBtn));
        Assert.True(WaitFor(() => host.Game.StartupManager.IdForJoin != null, 20), Describe(host));
        string table = host.Game.StartupManager.IdForJoin!;
        friend.World.Do(() => friend.Game.StartupManager.JoinRoom(table));
        Press(host, Play);
        Press(friend, Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.Game.StartMatchTimerHandler.IsInitialized), 90), Describe(host));
        Wait(4);
        friend.World.Do(() => friend.Game.StartupManager.LeaveGame(GameState.MainMenu));
        Press(host, "gui_btn_ok");
        friend.World.Do(() => friend.Game.StartupManager.JoinRoom(table));
        Press(friend, Play);
        Press(host, Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 90), Describe(host));
    }

    [Fact]
    public void Who_keeps_a_partner_and_does_nothing_loses_him_to_others()
    {
        Open(residents: 1);
        Invite(2);
        foreach (var (i, host) in Guests.Index())
        {
            Press(host, control => host.IsMenuButton(control, EventSource.WndMainMenuNewTeamGameBtn));
            Assert.True(WaitFor(() => host.Game.StartupManager.CurrentRoomSettings != null && Seats(i).Count == 2, 90), Describe(host));
        }
        Wait(90);
        Assert.Equal([1, 2], new[] { 0, 1 }.Select(guest => Seats(guest).Count));
    }

    [Fact]
    public void Residents_have_names_that_may_be_said_and_faces_of_the_game()
    {
        Invite(1);
        var game = Guests[0].Game;
        Assert.Equal(120, Residents.All.DistinctBy(resident => resident.Name).DistinctBy(resident => resident.Pawn).Count());
        Guests[0]
            .World.Do(() => Assert.All(Residents.All, resident =>
                {
                    Assert.Equal(resident.Name, game.Context.Get<IProfanityFilter>()!.CheckAndReplace(resident.Name));
                    var pawn = game.CharacterSet.GetDefinition(pawn => pawn.ItemId == resident.Pawn);
                    Assert.Equal(resident.AvatarUrl, pawn?.PortraitUrl);
                    // A newcomer has no other pawns, and would meet his double.
                    Assert.False(pawn!.IsAlwaysAvailable, resident.Name);
                }));
    }

    void Open(int residents)
    {
        var visits = new Visits(residents, Rooms.Inside, Backend.Residents, _log.Add);
        visits.Return();
        Stepped = visits.Step;
    }

    IReadOnlyList<RoomPlayerInfo> Seats(int guest) =>
        Guests[guest].Game.StartupManager.CurrentRoomSettings!.RoomPlayersSettings.RoomPlayerInfos;
}
