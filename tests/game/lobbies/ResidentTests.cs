/*
 * Checks how bots, here called residents, fill the empty seats of lobbies: how many come, how
 * soon, for which stake, and when they stay or give way to people. Open builds a Visits over the
 * room server and the backend's residents and hooks its Step into Stepped; Invite then adds
 * players to Guests, and presses lead them into a lobby. Results are read from a player's side
 * through Seats and IsPlaying, and from the residents' side through _visits.Away. A test that
 * calls Rooms.Replace calls Open again after it. Some tests also drive bare room clients beside
 * the game's own, to play people who misbehave.
 */
using Mercavia.Engine;
using Mercavia.Server;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Lobbies;

/// <summary>People whom nobody joins but residents.</summary>
public sealed class ResidentTests : LobbyTests
{
    /// <summary>
    /// Room name for the two tests that create a room directly through a hired client. Each creates
    /// one room with it, so the name meets no double within a test.
    /// </summary>
    const string Elsewhere = "12345678-0000-1234-5678-00";
    /// <summary>
    /// Lines that Visits reports through _log.Add. Tests append them to the message of a failed
    /// assertion, so that one sees what the residents did meanwhile.
    /// </summary>
    readonly List<string> _log = [];
    /// <summary>
    /// Null until Open has run, so whoever reads _visits! must have called Open before. A second
    /// Open puts a new object here.
    /// </summary>
    Visits? _visits;

    /// <summary>
    /// Makes "test.win" known by name before the first test of this class runs; without it the
    /// script that WinMuch sends would name a function nobody has registered.
    /// </summary>
    static ResidentTests() => CloudFunctions.Register(typeof(ResidentTests));

    /// <summary>
    /// No control counts as belonging here. The tests of this class choose their controls
    /// themselves, by name or by event source.
    /// </summary>
    protected override bool IsOfThisTest(Guest guest, Selectable control) => false;

    /// <summary>
    /// Ways into a match. The switch in the first theory turns each into its own chain of presses.
    /// </summary>
    public enum Kind
    {
        Solo,
        Duel,
        League,
        Tournament,
    }

    /// <param name="residents">On the whole server.</param>
    [Theory]
    [InlineData(Kind.Solo, 6, 3), InlineData(Kind.Solo, 2, 2), InlineData(Kind.Solo, 1, 1)]
    [InlineData(Kind.Duel, 6, 1), InlineData(Kind.League, 6, 1), InlineData(Kind.Tournament, 3, 3)]
    public void Who_is_alone_plays_within_half_a_minute(Kind kind, int residents, int company)
    {
        // Sunday, when the tournament is on.
        Clock.Ahead = new DateTime(2030, 1, 6, 12, 0, 0, DateTimeKind.Utc) - DateTime.UtcNow;
        // Company is what the residents can give, up to the free seats: at a solo table with three
        // seats beside the guest, 6 residents give 3 bots, 2 give 2 and 1 gives 1, and the match
        // has to begin with the smaller company too. A duel has one free seat, so 6 give 1.
        Open(residents);
        Invite(1);
        var guest = Guests[0];
        switch (kind)
        {
            case Kind.Solo:
                PlaySolo(guest);
                break;
            case Kind.Duel:
                // Beside the chips this records 50,000 won from residents today, so the duel is
                // also played by somebody for whom the terms of honour hold.
                WinMuch(guest);
                OpenTable(guest, hasPartners: false, bet: 7);
                break;
            case Kind.League:
                Press(guest, control => guest.IsMenuButton(control, EventSource.LeaguesPlayButton));
                Press(guest, Play);
                break;
            case Kind.Tournament:
                // A tournament takes "Play" twice: the first press leads to the window of the
                // match, the second is made in that window. Hence the wait for WndTournamentMatch
                // between them.
                Press(guest, control => guest.IsMenuButton(control, EventSource.WndMainMenuTournamentBtn));
                Press(guest, Play);
                Assert.True(WaitFor(() => guest.Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndTournamentMatch), 20));
                Press(guest, Play);
                break;
        }
        Assert.True(WaitFor(() => guest.IsPlaying, 30), Describe(guest) + string.Join('\n', _log));
        // Seats are counted only once he is playing, since bots may still come or go before that.
        Assert.Equal(company, Seats(0).Count(seat => seat.IsBot));
        // An open match isn't enough: something must have been recorded in its history, so the
        // residents' side has to get the game going too.
        Assert.True(WaitFor(() => guest.Game.StartupManager.GamePlayManager!.History.Length > 0, 60), Describe(guest));
    }

    [Theory]
    [InlineData(EventSource.WndMainMenuNewSoloGameBtn, 4), InlineData(EventSource.WndMainMenuNewTeamGameBtn, 4)]
    [InlineData(EventSource.LeaguesPlayButton, 2)]
    public void Who_has_won_much_from_residents_reads_that_they_bring_him_nothing(EventSource lobby, int seats)
    {
        // Compared as a whole text further down, so it must equal the content on the screen to the
        // letter.
        const string Terms = "At this stake you play bots for honour today: it comes back";
        Open(residents: 3);
        Invite(1);
        var guest = Guests[0];
        WinMuch(guest);
        Press(guest, control => guest.IsMenuButton(control, lobby));
        Press(guest, Play);
        Assert.True(WaitFor(() => Reads(guest, Terms), 5), Describe(guest));
        // The table has to be full before the texts are gathered. Three residents suffice for that
        // at four seats as well as at two.
        Assert.True(WaitFor(() => guest.Game.RoomManagement.CurrentRoom?.PlayerCount == seats, 30), Describe(guest));
        Wait(.5);
        // Formatted as the screen does it, because it's compared with texts and not with numbers.
        // Exactly two texts may equal it.
        string stake = Formatter.FormatInt(guest.Game.StartupManager.CurrentRoomSettings!.GameModeSettings.BetValue);
        string[] texts = [.. guest.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Engine.Text>()).Select(text => text.Content)];
        Assert.Contains(Terms, texts);
        // The prize is the stake itself.
        Assert.Equal([stake, stake], texts.Where(text => text == stake));
        Assert.True(WaitFor(() => guest.IsPlaying, 30), Describe(guest));
    }

    /// <summary>Who has won much plays for honour against residents. Alone among them, he ends the match. He goes on at another device.</summary>
    [Theory]
    [
        InlineData(1, true, "ingamemenu_dlg_exit_honour"),
        InlineData(2, true, "ingamemenu_dlg_exit"),
        InlineData(1, false, "ingamemenu_dlg_exit_duel")
    ]
    public void Who_leaves_a_match_reads_whether_anybody_can_take_his_stake(int people, bool hasWonMuch, string cost)
    {
        using DataFolder first = new(),
            second = new();
        // Two folders stand for two devices. The first is used from the start, the second stays
        // empty but for the key that is copied below.
        Open(residents: 3);
        Invite(first.Path);
        Invite(people - 1);
        // Only the device key goes along. The second program is thus known as the same player, but
        // finds nothing else that the first has stored.
        foreach (string key in Directory.GetFiles(first.Path, "device-key*"))
            File.Copy(key, Path.Combine(second.Path, Path.GetFileName(key)));
        // The condition ignores the guest: it lets through all of them or none, depending on the
        // case.
        foreach (var guest in Guests.Where(_ => hasWonMuch))
            WinMuch(guest);
        foreach (var guest in Guests)
            PlaySolo(guest);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 40), Describe(Guests[0]));
        AskToLeave(Guests[0]);
        Lose(Guests[0]);
        // The same question must name the same cost at the new device. As its folder held only the
        // key, the answer can't come from what the first program had saved there.
        var player = Invite(second.Path, greets: true);
        AskToLeave(player);

        // Opens the pause menu, presses the exit and checks which question appears. It doesn't
        // confirm, so the match goes on and the question can be asked again later.
        void AskToLeave(Guest guest)
        {
            Assert.True(WaitFor(() => guest.Game.StartupManager.GamePlayManager is { GameView: not null }, 40), Describe(guest));
            Wait(5);
            guest.World.Do(() =>
                guest.Game.Context.Get<IUIManager<LogicAtomWindowGameplay>>()!.ShowWindow(LogicAtomWindowGameplay.WndGamePause)
            );
            Press(guest, "ingamemenu_btn_exit");
            // EndsWith matters here: "ingamemenu_dlg_exit" is also the beginning of the two longer
            // keys, so a search for the key anywhere in the line would accept the wrong question
            // in the case of two people.
            Assert.True(WaitFor(() => guest.Lines.Exists(line => line.EndsWith("description: " + cost)), 5), Describe(guest));
        }
    }

    [Fact]
    public void Whoever_comes_while_residents_sit_there_plays_with_them()
    {
        Open(residents: 3);
        Invite(2);
        // He only opens the lobby and doesn't press "Play" yet. By the time he does, the residents
        // already fill the other guest's table.
        Press(Guests[1], control => Guests[1].IsMenuButton(control, EventSource.WndMainMenuNewSoloGameBtn));
        Wait(3);
        PlaySolo(Guests[0]);
        Assert.True(
            WaitFor(() => Guests[0].Game.StartupManager.CurrentRoomSettings is { } && Seats(0).Count == 4, 25),
            Describe(Guests[0])
        );
        Press(Guests[1], Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 20), Describe(Guests[1]));
        // Four seats less two people leave two bots, and both guests must see it so. One of the
        // three residents has therefore made room for the second guest.
        Assert.Equal([2, 2], new[] { 0, 1 }.Select(guest => Seats(guest).Count(seat => seat.IsBot)));
    }

    [Fact]
    public void Whose_guest_says_nothing_gets_residents_as_if_he_were_alone()
    {
        Open(residents: 3);
        Invite(2);
        var host = Guests[0];
        PlaySolo(host);
        Assert.True(WaitFor(() => host.Game.Context.Get<RoomClient>()!.Room != null, 20));
        // A bare client that sits down by the room's name and never calls Agree. The host must get
        // his match although somebody beside him hasn't said that he plays.
        using var silent = Hire(Guests[1]);
        silent.JoinRoom(host.Game.Context.Get<RoomClient>()!.Room!.Name);
        Assert.True(WaitFor(() => host.IsPlaying, 30), Describe(host) + string.Join('\n', _log));
    }

    /// <summary>Eve sits down with him again and again, and goes just before the match begins.</summary>
    [Fact]
    public void Who_is_let_down_again_and_again_plays_against_residents()
    {
        Open(residents: 3);
        Invite(2);
        var host = Guests[0];
        PlaySolo(host);
        Assert.True(WaitFor(() => host.Game.Context.Get<RoomClient>()!.Room != null, 20));
        // Taken from the host's own room, so that the tables she opens later have the same mode
        // and stake as his.
        var mode = new GameModeSettings(host.Game.Context.Get<RoomClient>()!.Room!.Properties);
        using var eve = Hire(Guests[1]);
        // She agrees as soon as she is in a room, whether she joined it or made it; otherwise no
        // count would begin that she could break off.
        eve.RoomJoined += () => Agree(eve);
        // Holds what Open has put into Stepped. The wrapper below calls it first, or else the
        // residents would stand still.
        var (step, counted, times) = (Stepped!, 0.0, 0);
        Stepped = seconds =>
        {
            step(seconds);
            eve.Pump();
            // Seconds for which the count in her room has been running; without a countdown it
            // falls back to 0.
            counted = eve.Room?.Countdown == null ? 0 : counted + seconds;
            // Once she is back on the master server without a room, she opens a new table.
            // Otherwise she leaves when a count has run for more than 2.5 seconds. Resetting
            // counted as she goes keeps her from leaving twice for one count: at 2.6 seconds times
            // rises by one, and the next step starts from 0.
            if (eve is { Room: null, State: RoomClientState.OnMaster })
                eve.CreateRoom($"{Guid.NewGuid()}", RoomManagement.SqlLobby, new RoomOptions(4, mode.ToTable(), [], 5000));
            else if (counted > 2.5)
            {
                (counted, times) = (0, times + 1);
                eve.LeaveRoom(keepSeat: false);
            }
        };
        Assert.True(WaitFor(() => host.IsPlaying, 90), Describe(host) + string.Join('\n', _log));
        // Proves that she has really let him down at least three times. Without it the test would
        // also pass if residents came at once.
        Assert.True(times > 2, $"She came {times} times");
    }

    [Fact]
    public void Who_has_waited_as_another_server_takes_over_doesnt_wait_anew()
    {
        Open(residents: 1);
        // For whoever else is online residents leave time.
        Invite(2);
        // The second guest does nothing but stay online, which is what makes the only resident
        // hold back.
        var guest = Guests[0];
        PlaySolo(guest);
        Assert.True(WaitFor(() => guest.Game.Context.Get<RoomClient>()!.Room?.Countdown != null, 30), Describe(guest));
        Wait(8);
        Rooms.Replace();
        // Both are back by then.
        Wait(1);
        // Open reads Rooms.Inside, so it has to come after Replace for the residents to visit the
        // rooms of the server that has taken over.
        Open(residents: 1);
        // He had waited for 8 seconds of a running count before the change. The limit of 25
        // seconds is for the rest.
        Assert.True(WaitFor(() => guest.IsPlaying, 25), Describe(guest) + string.Join('\n', _log));
    }

    [Fact]
    public void Residents_find_back_into_a_match_that_another_server_has_taken_up()
    {
        Open(residents: 3);
        Invite(1);
        PlaySolo(Guests[0]);
        // Counts as 0 while no match is there, so it can be asked at any moment, also while the
        // server changes.
        int Length() => Guests[0].Game.StartupManager.GamePlayManager?.History.Length ?? 0;
        Assert.True(WaitFor(() => Guests[0].IsPlaying && Length() > 5, 160), Describe(Guests[0]));
        Rooms.Replace();
        Open(residents: 3);
        // Taken after the change. Only entries that come from then on count, and more than ten
        // must follow.
        int before = Length();
        Assert.True(WaitFor(() => Length() > before + 10, 200), Describe(Guests[0]) + string.Join('\n', _log));
        // The predicate accepts everything, so this demands that FindTorn yields nothing at all.
        Assert.DoesNotContain(Rooms.Inside.FindTorn(), _ => true);
    }

    [Fact]
    public void Who_is_called_away_from_residents_keeps_his_match()
    {
        Open(residents: 3);
        Invite(1);
        PlaySolo(Guests[0]);
        Assert.True(WaitFor(() => Guests[0].IsPlaying, 60), Describe(Guests[0]));
        // Here WaitFor has to fail: for 400 seconds there may be no moment in which he isn't
        // playing, though he presses nothing.
        Assert.False(WaitFor(() => !Guests[0].IsPlaying, 400), Describe(Guests[0]));
    }

    [Fact]
    public void Whoever_leaves_a_match_for_the_next_keeps_its_residents_from_nobody()
    {
        // The first match takes three of the four and leaves one, so the later tables depend on
        // residents coming free from the match that was left.
        Open(residents: 4);
        Invite(2);
        var (pest, other) = (Guests[0], Guests[1]);
        PlaySolo(pest);
        Assert.True(WaitFor(() => pest.IsPlaying, 60), Describe(pest));
        // Fetched before Lose, while his game still runs. The hired client copies its properties
        // into the new room.
        var table = pest.Game.Context.Get<RoomClient>()!.Room!;
        using var line = Hire(pest);
        // Added to the residents' step, not put in its place: both have to go on, the client's
        // pump and the visits.
        Stepped += _ => line.Pump();
        Lose(pest);
        line.CreateRoom(Elsewhere, RoomManagement.SqlLobby, new RoomOptions(4, table.Properties, [], 5000));
        Wait(1);
        Agree(line);
        // Waits until the room holds a value under MatchProtocol.Chance, and only then sends the
        // other guest to play, so that he competes with both of the first one's tables.
        Assert.True(WaitFor(() => line.Room!.Properties.GetValueOrDefault(MatchProtocol.Chance) != null, 60), string.Join('\n', _log));
        PlaySolo(other);
        // They hurry through the match that he has left.
        Assert.True(WaitFor(() => other.IsPlaying, 120), string.Join('\n', _log));
    }

    [Fact]
    public void Who_breaks_off_each_count_keeps_residents_from_nobody()
    {
        Open(residents: 1);
        Invite(2);
        using var pest = Hire(Guests[0]);
        // Written by hand, because this client makes its room without a lobby of the game that
        // would fill in the properties.
        var table = new Dictionary<string, object?>
        {
            [MatchProtocol.State] = 0,
            ["C1"] = "1.0.0.0",
            ["C2"] = "0.60.0.0.300",
        };
        pest.CreateRoom(Elsewhere, RoomManagement.SqlLobby, new RoomOptions(4, table, []));
        bool hasCompany = false;
        double pause = 0;
        // Pumps at each step but speaks only every two seconds. He agrees while nothing counts and
        // takes it back once it does: at State 0 he says yes, two seconds later he finds Counting
        // and says no. The pause also runs down while he has no room, so he speaks at the first
        // step in one.
        Stepped += seconds =>
        {
            pest.Pump();
            if ((pause -= seconds) > 0 || pest.Room is not { } room)
                return;
            bool isCounting = room.Properties[MatchProtocol.State] is MatchProtocol.Counting;
            hasCompany |= isCounting;
            Agree(pest, isWilling: !isCounting);
            pause = 2;
        };
        // The only resident must have been drawn to him once before the other guest begins, or
        // else nothing would have kept that resident busy.
        Assert.True(WaitFor(() => hasCompany, 30), string.Join('\n', _log));
        PlaySolo(Guests[1]);
        Assert.True(WaitFor(() => Guests[1].IsPlaying, 100), string.Join('\n', _log));
    }

    /// <summary>
    /// Runs on the backend's side. The chips make high stakes possible, and the entry for today
    /// makes him one who has already won from residents.
    /// </summary>
    [CloudFunction("test.win")]
    static void Win(BackendCall call)
    {
        call.Grant(new Dictionary<string, int> { ["chips"] = 100_000 }, "test");
        call.Data.WriteState(call.PlayerId, "WonFromResidents", new { Day = call.Today(), Chips = 50_000 });
    }

    /// <summary>So much that they play with him for honour today.</summary>
    void WinMuch(Guest guest)
    {
        // The guest's own count of chips changes only after RequestUpdatedData, hence the request
        // upon success. The grant is 100,000, and the wait for more than that counts on his having
        // had some before.
        guest.World.Do(() =>
            guest.Game.GameService.ExecuteCloudScript(
                new CloudScript("test.win").OnSuccess(guest.Game.CurrencyDataProvider.RequestUpdatedData)
            )
        );
        Assert.True(WaitFor(() => guest.Chips > 100_000, 10), Describe(guest));
    }

    /// <summary>One for 1000 chips, of his own.</summary>
    /// <param name="bet">By its place in the ladder.</param>
    void OpenTable(Guest host, bool hasPartners, int bet = 2)
    {
        // Must stand before the press on the menu button, since nothing chooses the stake
        // afterwards. On return IdForJoin is set, so others can come by it at once.
        host.World.Do(() => host.Game.Variables.SavedBet = new(bet, WithoutBoosters: false, hasPartners, Quick: true));
        Press(host, control => host.IsMenuButton(control, EventSource.WndMainMenuNewSoloGameBtn));
        Press(host, "createroom_txt_header");
        Press(host, Play);
        Assert.True(WaitFor(() => host.Game.StartupManager.IdForJoin != null, 20), Describe(host));
    }

    /// <param name="residents">Three are all at his table then.</param>
    /// <param name="silent">So many guests take turns there, and say nothing.</param>
    [Theory, InlineData(3, 6, 0), InlineData(3, 6, 8), InlineData(1, 3, 8)]
    public void Who_plays_two_against_two_gets_company(int people, int residents, int silent)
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
        // Clients without a game, which know nothing but the table's id. With silent at 0 the
        // array is empty and the loops over it do nothing.
        RoomClient[] lines = [.. Enumerable.Range(0, silent).Select(i => Rooms.CreateClient($"Silent{i}"))];
        Array.ForEach(lines, Connect);
        int turn = 0;
        Stepped += _ =>
        {
            Array.ForEach(lines, line => line.Pump());
            // Sends the next one only when all are back on the master server, so they come one
            // after another: turns 0 to 7, then 0 again. The check of silent comes first because
            // All is true for an empty array and the remainder by 0 would throw.
            if (silent > 0 && lines.All(line => line.State == RoomClientState.OnMaster))
                lines[turn++ % silent].JoinRoom(table);
        };
        Assert.True(WaitFor(() => host.IsPlaying, 30), Describe(host) + string.Join('\n', _log));
        if (silent == 0)
            Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 5));
    }

    [Fact]
    public void Who_plays_two_against_two_gets_company_while_half_of_the_residents_play_elsewhere()
    {
        Open(residents: 12);
        Invite(3);
        // One after the other they get a full table with three residents each, which makes the six
        // away that are asserted below.
        foreach (var guest in Guests.Take(2))
        {
            PlaySolo(guest);
            Assert.True(WaitFor(() => guest.IsPlaying, 60), Describe(guest));
        }
        Assert.Equal(6, _visits!.Away);
        OpenTable(Guests[2], hasPartners: true);
        Assert.True(WaitFor(() => Guests[2].IsPlaying, 30), Describe(Guests[2]));
    }

    /// <summary>They play for different stakes.</summary>
    [Fact]
    public void Of_two_who_need_the_last_three_residents_one_plays()
    {
        Open(residents: 3);
        Invite(2);
        OpenTable(Guests[0], hasPartners: true);
        // The stakes differ, so the two can't sit down together, and each table needs all three
        // residents for itself. If each got some of them, neither would begin.
        OpenTable(Guests[1], hasPartners: true, bet: 3);
        Assert.True(WaitFor(() => Guests.Any(guest => guest.IsPlaying), 30), string.Join('\n', _log));
    }

    [Fact]
    public void Nobody_disturbs_a_private_table()
    {
        Open(residents: 3);
        Invite(1);
        Press(Guests[0], control => Guests[0].IsMenuButton(control, EventSource.WndMainMenuNewPrivateTableBtn));
        // Longer than the half minute within which residents come to an open table in the other
        // tests.
        Wait(40);
        Assert.Equal(0, _visits!.Away);
    }

    /// <param name="residents">Six fill two tables. Two can only be partners, who follow when their hosts find each other.</param>
    [Theory]
    [InlineData(1, 3), InlineData(2, 6), InlineData(2, 2)]
    public void Who_has_no_friend_gets_a_partner_and_others_to_play_against(int hosts, int residents)
    {
        Open(residents);
        Invite(hosts);
        // All open their lobbies before anybody presses "Play", so that with two hosts both tables
        // are there from the start.
        foreach (var host in Guests)
            Press(host, control => host.IsMenuButton(control, EventSource.WndMainMenuNewTeamGameBtn));
        foreach (var host in Guests)
            PressPlay(host);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 90), Describe(Guests[0]) + string.Join('\n', _log));
        for (int i = 0; i < hosts; i++)
        {
            // Slots 0 and 1 are one side, 2 and 3 the other. Each side must have two seats and at
            // least one bot, so two hosts who meet play against each other, each with his own bot.
            var sides = Seats(i).ToLookup(seat => seat.SlotIndex / 2, seat => seat.IsBot);
            Assert.Equal([2, 2], sides.Select(side => side.Count()));
            Assert.Contains(true, sides[0]);
            Assert.Contains(true, sides[1]);
        }
    }

    /// <summary>With a bot for a partner he plays for little until he chooses more, and has a moment to see that.</summary>
    void PressPlay(Guest host)
    {
        Assert.True(WaitFor(() => host.Game.StartupManager.CurrentRoomSettings?.GameModeSettings.BetValue == 100, 40), Describe(host));
        Wait(1.5);
        Press(host, Play);
    }

    [Theory, InlineData(EventSource.WndMainMenuNewSoloGameBtn), InlineData(EventSource.WndMainMenuNewTeamGameBtn)]
    public void Residents_wait_for_somebody_whose_line_breaks_for_a_moment(EventSource game)
    {
        Open(residents: 3);
        Invite(1);
        var host = Guests[0];
        Press(host, control => host.IsMenuButton(control, game));
        // In a team lobby the stake still falls after a bot has sat down as partner, so that way
        // goes through PressPlay. A solo table can be started at once.
        if (game == EventSource.WndMainMenuNewTeamGameBtn)
            PressPlay(host);
        else
            Press(host, Play);
        Assert.True(WaitFor(() => host.Game.StartMatchTimerHandler.IsInitialized, 60), Describe(host));
        Cut(host);
        Wait(2);
        Mend();
        Assert.True(WaitFor(() => host.IsPlaying, 25), Describe(host));
        // All three must still be away with him: the break of two seconds has sent none of them
        // home.
        Assert.Equal(3, _visits!.Away);
    }

    [Theory, InlineData(5), InlineData(10)]
    public void Residents_are_still_there_when_somebody_breaks_off_a_count_and_comes_back(double pause)
    {
        // Six residents could fill the table twice over, so finding the same three names after the
        // pause shows that they stayed and weren't merely replaced.
        Open(residents: 6);
        Invite(1);
        var guest = Guests[0];
        // Sorted by name, so that the comparison doesn't depend on who sits in which seat.
        string[] Company() => [.. Seats(0).Where(seat => seat.IsBot).Select(seat => seat.NickName!).Order()];
        PlaySolo(guest);
        Assert.True(WaitFor(() => guest.Game.StartMatchTimerHandler.IsInitialized && Seats(0).Count == 4, 60), Describe(guest));
        var company = Company();
        Wait(1);
        Press(guest, "gui_btn_cancel");
        Wait(pause);
        Press(guest, Play);
        Assert.True(WaitFor(() => guest.Game.StartMatchTimerHandler.IsInitialized && Seats(0).Count == 4, 5), Describe(guest));
        Assert.Equal(company, Company());
        Assert.True(WaitFor(() => guest.IsPlaying, 20), Describe(guest));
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
        // The host's client goes through the start by hand: it confirms, lets the backend take the
        // stakes, and then reports Finished where a match would follow.
        host.World.Do(() =>
        {
            SetState(RoomState.ConfirmStart);
            host.Game.GameService.ExecuteCloudScript(
                CloudScripts.StartGameV2.WithPayload(new("")).OnSuccess(() => SetState(RoomState.Finished))
            );
        });
        // While there is no match the comparison with null is false, so this waits for a match as
        // well as for its moves.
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
        Assert.True(WaitFor(() => _visits!.Away == 1, 40), Describe(host));
        Wait(2);
        host.World.Do(() => host.Game.StartupManager.CurrentRoomSettings!.RemovePlayerFromSlot(1));
        // For 40 seconds the seat has to stay free. Only after that may a resident take it again,
        // which the next wait allows another 30 seconds for.
        Wait(40);
        Assert.Equal(0, _visits!.Away);
        Assert.Single(Seats(0));
        // Of whoever comes then, the friend gets the seat.
        Assert.True(WaitFor(() => Seats(0).Count == 2, 30), Describe(host));
        friend.World.Do(() => friend.Game.StartupManager.JoinRoom(host.Game.StartupManager.IdForJoin!));
        Assert.True(WaitFor(() => Seats(0).Any(seat => seat.GameServiceId == friend.Game.UserInfo.MasterId), 20), Describe(friend));
        // Both seats belong to people: the resident who had come in the meantime had to give way
        // to the friend.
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
        // Kept as a string, because the friend uses it twice: for his first visit and to come back
        // after he has left the count.
        string table = host.Game.StartupManager.IdForJoin!;
        friend.World.Do(() => friend.Game.StartupManager.JoinRoom(table));
        Choose(host, bet: 0);
        Press(host, Play);
        Press(friend, Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.Game.StartMatchTimerHandler.IsInitialized), 90), Describe(host));
        Wait(4);
        friend.World.Do(() => friend.Game.StartupManager.LeaveGame(GameState.MainMenu));
        // His friend's departure puts a message before the host. It has to be closed before "Play"
        // can be pressed again.
        Press(host, "gui_btn_ok");
        friend.World.Do(() => friend.Game.StartupManager.JoinRoom(table));
        Press(friend, Play);
        Press(host, Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 90), Describe(host));
    }

    [Fact]
    public void Beside_a_resident_one_plays_for_little_until_a_friend_comes()
    {
        Open(residents: 1);
        Invite(2);
        var (host, friend) = (Guests[0], Guests[1]);
        int Stake() => host.Game.StartupManager.CurrentRoomSettings!.GameModeSettings.BetValue;
        Press(host, control => host.IsMenuButton(control, EventSource.WndMainMenuNewTeamGameBtn));
        Assert.True(WaitFor(() => host.Game.StartupManager.IdForJoin != null, 20), Describe(host));
        // Beside the bot the stake falls to 100. When the friend takes his place it has to rise to
        // 5000 by itself, as nobody presses a stake here.
        Assert.True(WaitFor(() => Seats(0).Count == 2 && Stake() == 100, 90), Describe(host));
        friend.World.Do(() => friend.Game.StartupManager.JoinRoom(host.Game.StartupManager.IdForJoin!));
        Assert.True(WaitFor(() => Stake() == 5000, 20), Describe(host));
    }

    [Fact]
    public void Who_keeps_a_partner_and_does_nothing_loses_him_to_others()
    {
        Open(residents: 1);
        Invite(2);
        // The hosts come one after another, each waiting until the only resident sits with him.
        // When the second has him, the first must be alone again.
        foreach (var (i, host) in Guests.Index())
        {
            Press(host, control => host.IsMenuButton(control, EventSource.WndMainMenuNewTeamGameBtn));
            Assert.True(WaitFor(() => host.Game.StartupManager.CurrentRoomSettings != null && Seats(i).Count == 2, 90), Describe(host));
        }
        Assert.Single(Seats(0));
    }

    [Fact]
    public void Residents_have_names_that_may_be_said_and_faces_of_the_game()
    {
        Invite(1);
        var game = Guests[0].Game;
        // Drops repeated names and then repeated pawns before counting, so a new resident needs a
        // name and a pawn of his own, and this number has to grow with him.
        Assert.Equal(120, Residents.All.DistinctBy(resident => resident.Name).DistinctBy(resident => resident.Pawn).Count());
        Guests[0]
            .World.Do(() => Assert.All(Residents.All, resident =>
                {
                    // The filter must give the name back unchanged; a name in which it replaces
                    // something fails here.
                    Assert.Equal(resident.Name, game.Context.Get<IProfanityFilter>()!.CheckAndReplace(resident.Name));
                    var pawn = game.CharacterSet.GetDefinition(pawn => pawn.ItemId == resident.Pawn);
                    Assert.Equal(resident.AvatarUrl, pawn?.PortraitUrl);
                    // A newcomer has no other pawns, and would meet his double.
                    Assert.False(pawn!.IsAlwaysAvailable, resident.Name);
                }));
    }

    /// <summary>
    /// Sets the residents going: Return is called once, and Step from then on at each step. Call it
    /// again after Rooms.Replace, as Visits gets the rooms that are there at this moment.
    /// </summary>
    void Open(int residents)
    {
        _visits = new Visits(residents, Rooms.Inside, Backend.Residents, _log.Add);
        _visits.Return();
        Stepped = _visits.Step;
    }

    /// <summary>
    /// The table as this guest's own game sees it, bots included. It throws while he has no room
    /// settings, so wait for his table first.
    /// </summary>
    IReadOnlyList<RoomPlayerInfo> Seats(int guest) =>
        Guests[guest].Game.StartupManager.CurrentRoomSettings!.RoomPlayersSettings.RoomPlayerInfos;
}
