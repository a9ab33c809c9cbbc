/*
 * Plays out what happens at a table of friends, from inviting and joining to readiness, broken
 * lines, removal and the way back into a match. Most tests invite guests and call Meet, which
 * seats Guests[0] as host in slot 0 and lets the others join by his number. Guests act through
 * Press or World.Do, and time passes only in steps such as Wait and WaitFor, so an action has
 * reached the others only after one of these. Readiness falls when the rules change, so tests
 * change the mode before anybody presses Play unless that is what they check. Guests invited after
 * Meet have no seat until they join.
 */
using System.Numerics;
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;
using Mercavia.Tests.MapEditor;

namespace Mercavia.Tests.Lobbies;

/// <summary>Friends at a table without a bet.</summary>
public sealed class PrivateLobbyTests : LobbyTests
{
    [Fact]
    public void A_friend_comes_by_number_and_plays_by_the_rules_that_the_host_chose()
    {
        Invite(2);
        var (host, friend) = (Guests[0], Guests[1]);
        Meet();
        host.World.Do(() =>
        {
            // Starts from the rules that the table has and changes one figure, so the rest of the
            // written text stays as it was.
            var map = UserMapData.Of(host.World, Room(host).GameModeSettings);
            map.RulesConfig.GeneralSettings.PlayerStartingMoney = 700_000;
            Room(host).ChangeMode(mode => mode.ChosenRules = RulesText.Write(map.RulesConfig));
        });
        // Lets the new rules arrive before the friend says that he is ready; a change that came
        // after his word would take it back.
        Wait(1);
        Press(friend, Play);
        Press(host, Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 60), Describe(friend));
        // A second wait, because the board is read below and may not be there yet when a guest
        // already counts as playing.
        Assert.True(WaitFor(() => Guests.All(guest => guest.Game.StartupManager.GamePlayManager!.BoardManager != null), 20));
        Assert.All(Guests, guest =>
            Assert.Equal(700_000u, guest.Game.StartupManager.GamePlayManager!.BoardManager.RulesConfig.GeneralSettings.PlayerStartingMoney)
        );
    }

    /// <param name="isBlocked">By the host, who wants to play with him again.</param>
    [Theory, InlineData(false), InlineData(true)]
    public void Nobody_has_to_read_of_an_invitation_once_the_friend_is_there(bool isBlocked)
    {
        Invite(2);
        var (host, friend) = (Guests[0], Guests[1]);
        // Asks in both directions, as a request from one side alone doesn't make the two friends
        // of each other.
        foreach (var (from, to) in new[] { (host, friend), (friend, host) })
        {
            from.World.Do(() => from.Game.FriendsManager.SendPlayfabFriendRequest(to.Game.UserInfo.MasterId, static _ => { }));
            Wait(2);
        }
        Press(host, control => host.IsMenuButton(control, EventSource.WndMainMenuNewPrivateTableBtn));
        if (isBlocked)
            host.World.Do(() => host.Game.BlockPlayersService.BlockPlayer(friend.Game.UserInfo.MasterId));
        // Until he is seen there.
        Wait(8);
        // The invitation opens a dialog on the host's side. For a blocked friend there is a
        // question before it, which has to be answered with yes.
        Press(host, "lobby_btn_invite");
        if (isBlocked)
            Press(host, "gui_btn_yes");
        // Any control inside a modal dialog counts, whatever its text, so the last assertion also
        // fails if another dialog has taken the first one's place.
        bool IsTold() => host.Clickable.Any(control => control.Object.GetInParents<UIModalDialog>() != null);
        Assert.True(WaitFor(IsTold, 10), Describe(host));
        // He comes by the table's number and not through the invitation: his presence alone has to
        // close the host's dialog.
        friend.World.Do(() => friend.Game.StartupManager.JoinRoom(host.Game.StartupManager.IdForJoin!));
        Assert.True(WaitFor(() => !IsTold(), 10), Describe(host));
    }

    /// <param name="isConnected">His line breaks only as he opens the table.</param>
    [Theory, InlineData(false), InlineData(true)]
    public void Friends_can_come_though_no_server_answered_at_once(bool isConnected)
    {
        Invite(1);
        var host = Guests[0];
        // The line breaks either before the button is pressed or right after it. In both cases 8
        // seconds pass without an answer, and the number for joining has to appear within 20
        // seconds of the line's return.
        Wait(5);
        if (!isConnected)
            Cut(host);
        Press(host, control => host.IsMenuButton(control, EventSource.WndMainMenuNewPrivateTableBtn));
        if (isConnected)
            Cut(host);
        Wait(8);
        Mend();
        Assert.True(WaitFor(() => host.Game.StartupManager.IdForJoin != null, 20), Describe(host));
    }

    /// <summary>From the player's shelf to the result, which the referee confirms.</summary>
    [Fact]
    public void Friends_play_on_the_board_that_the_host_has_made()
    {
        // Holds what belongs to the friend between two runs of his program: inviting with the same
        // path a second time brings back the same player.
        using var folder = new DataFolder();
        var host = Invite();
        var friend = Invite(folder.Path);
        bool isSaved = false;
        host.World.Do(() => host.Game.UserMapManager.SaveCurrentMap("Mixed Bay", SampleMaps.Mixed(host.World), done => isSaved = done));
        Assert.True(WaitFor(() => isSaved, 20));
        string own = host.Game.UserMapManager.MapSlots[0];
        // Selected before the table is opened, since a new table takes its board from what is
        // selected at that moment.
        host.World.Do(() => host.Game.SelectedMapProvider.TrySelect(0, own));
        Meet();
        Assert.True(WaitFor(() => Room(friend).GameModeSettings.MapSettings.IsCustomMap, 20), Describe(host));
        // Who comes late finds it there, too.
        var late = Invite();
        late.World.Do(() => late.Game.StartupManager.JoinRoom(host.Game.StartupManager.IdForJoin!));
        // Waits until the third player is seated before the next seat is added, so the seats are
        // given in a known order.
        Assert.True(WaitFor(() => Room(host).RoomPlayersSettings.PlayerCount == 3, 20), Describe(late));
        Press(host, "lobby_txt_hotseat");
        Press(friend, Play);
        Press(late, Play);
        Press(host, Play);
        Assert.True(WaitFor(() => Guests.All(guest => Board(guest) != null), 60), Describe(friend));

        // His program ends in mid-match and a new one starts from his folder. It has to rebuild
        // the match with the host's board, which it can't take from memory.
        Lose(friend);
        Wait(3);
        friend = Invite(folder.Path);
        Assert.True(WaitFor(() => Board(friend) != null, 60), Describe(friend));
        // A cell of this type at number 11 comes from the sample map, so finding it on each
        // guest's board shows that nobody fell back to another one.
        Assert.All(Guests, guest => Assert.Equal(CellType.AliceRoom, Board(guest)!.Map.GetCellById(11)!.CellData.CellType));
        Assert.All(Guests, guest => Assert.DoesNotContain(guest.Lines, line => line.Contains("is refused")));

        // Two go, and whoever is left has won.
        foreach (var loser in new[] { friend, late })
            loser.World.Do(() => loser.Game.StartupManager.LeaveGame(GameState.Exit));
        // The map that was played last is there only once the host's match is over, so this also
        // tells when the result can be judged.
        Assert.True(WaitFor(() => host.Game.UserMapManager.LastPlayedMapProvider.UserMapData != null, 10));
        Wait(5);
        var verdict = Judge(host);
        Assert.Null(verdict.Fault);
        // Only the two who went count as having left; the host and the seat beside him stayed to
        // the end.
        Assert.Equal(2, verdict.Players.Count(player => player.HasLeft));

        // It's as good as his own for the next table.
        host.World.Do(() => host.Game.StartupManager.LeaveGame(GameState.Exit));
        Assert.True(WaitFor(() => host.IsInMenu, 20), Describe(host));
        host.World.Do(() => host.Game.SelectedMapProvider.TrySelect(0, MapDefinitionUtil.LastPlayedMapId));
        Press(host, control => IsPrivate(host, control));
        // Room is null until the new table is open, hence the question mark and the comparison
        // with true.
        Assert.True(WaitFor(() => Room(host)?.GameModeSettings.MapSettings.IsCustomMap == true, 20), Describe(host));
    }

    /// <summary>
    /// Null as long as there is no match or its board isn't built, which lets the tests wait for it
    /// without a check of their own.
    /// </summary>
    static BoardManagerBase? Board(Guest guest) => guest.Game.StartupManager.GamePlayManager?.BoardManager;

    /// <summary>
    /// Goes through three stages with the friend ready in slot 1: the host opens and closes the
    /// rules without a change and the word stands; then he sets another time and the word falls,
    /// with a notice to the friend.
    /// </summary>
    [Fact]
    public void Who_was_ready_for_other_rules_has_to_say_so_again()
    {
        Invite(2);
        var (host, friend) = (Guests[0], Guests[1]);
        Meet();
        Press(friend, Play);
        Assert.True(WaitFor(() => Room(host).RoomPlayersSettings.GetRoomPlayerInfo(1)!.IsReady, 10));
        // The host only reads them.
        Press(host, control => control.Object is { Name: "Button", Parent: { } panel } && panel.Get<UIButtonsPanel>() != null);
        Wait(1);
        Assert.True(host.Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndMapQuickSettings));
        host.World.Do(() => host.Game.LobbyUIManager.EscapeTopWindow());
        Wait(2);
        Assert.True(Room(host).RoomPlayersSettings.GetRoomPlayerInfo(1)!.IsReady);
        // His friend reads them, too, and sees them change.
        Press(friend, control => control.Object.Parent?.Get<MatchPanelView>() != null);
        Wait(1);
        // Reads the selected tab from the window that the friend has open, and throws if there is
        // none. The test expects tab 0 at first and tab 2 for the long game, so an open window has
        // to follow the change by itself.
        int ChosenTime() =>
            friend
                .World.Scenes.Top.Select(root => root.GetInChildren<UIMapQuickSettingsView>())
                .First(view => view != null)!
                .Object.GetInChildren<Tabs>()!
                .Selected;
        Assert.Equal(0, ChosenTime());
        host.World.Do(() => Room(host).ChangeMode(mode => mode.TimeMode = GameTimeMode.LongGame));
        Assert.True(WaitFor(() => ChosenTime() == 2, 5));
        Assert.True(WaitFor(() => !Room(host).RoomPlayersSettings.GetRoomPlayerInfo(1)!.IsReady, 10));
        Assert.Contains(friend.Lines, line => line.Contains("description: lobby_txt_changed"));
    }

    /// <summary>
    /// The change falls into the time in which the friend can't hear of it, though the host has him
    /// down as ready. If his old word still counted after the return, both would be ready and the
    /// match would begin.
    /// </summary>
    [Fact]
    public void Nobody_plays_by_rules_that_changed_while_he_was_cut_off()
    {
        Invite(2);
        var (host, friend) = (Guests[0], Guests[1]);
        Meet();
        Press(friend, Play);
        // Gives his word time to reach the host before the line is cut; without it the test would
        // show nothing.
        Wait(4);
        Cut(friend);
        Wait(2);
        host.World.Do(() => Room(host).ChangeMode(mode => mode.TimeMode = GameTimeMode.LongGame));
        Press(host, Play);
        Mend();
        Assert.True(WaitFor(() => friend.Lines.Any(line => line.Contains("description: lobby_txt_changed")), 20), Describe(friend));
        // Leaves a match that began wrongly the time to show itself.
        Wait(5);
        Assert.False(friend.IsPlaying);
    }

    [Fact]
    public void Whoever_takes_up_a_second_gamepad_gets_a_seat_of_his_own()
    {
        Invite(1);
        var host = Guests[0];
        var pads = new[] { new Gamepad(1, "A"), new Gamepad(2, "B"), new Gamepad(3, "C") };
        foreach (var pad in pads)
            host.World.Do(() => host.World.Input.Connect(pad));
        Press(host, control => IsPrivate(host, control));
        Assert.True(WaitFor(() => Room(host)?.RoomPlayersSettings.PlayerCount == 1, 20), Describe(host));
        var seats = Room(host).RoomPlayersSettings;
        var owners = host.Game.InputModule.PlayersInputAssociation;
        // The host takes the first pad into his hand, which ties it to slot 0 before the other two
        // ask for seats.
        Use(pads[0].Up);
        // They look at the pad before they find the button.
        foreach (var pad in pads[1..])
        {
            Use(pad.Left);
            Use(pad.South);
            // The second press must not bring another seat: one host and two pads make 3 players.
            Use(pad.South);
        }
        Assert.Equal(3, seats.PlayerCount);
        Press(host, Play);
        Assert.True(WaitFor(() => host.IsPlaying, 20), Describe(host));
        Wait(5);
        // Pads are counted from 0 in the order in which they were connected, so slots 0, 1 and 2
        // have to hold pads 0, 1 and 2 even after the match has begun.
        Assert.Equal([0, 1, 2], Enumerable.Range(0, 3).Select(owners.GetControllerIndexForSlot));

        // In the menu there is one player, whatever he takes up.
        host.World.Do(() => host.Game.StartupManager.LeaveGame(GameState.Exit));
        Assert.True(WaitFor(() => host.IsInMenu, 20), Describe(host));
        // At the table pad 1 belonged to slot 1. Back in the menu its first press has to give it
        // to slot 0.
        Use(pads[1].Up);
        Assert.Equal(1, owners.GetControllerIndexForSlot(0));
    }

    /// <summary>
    /// Holds a button for a moment and lets it go. Time must pass between the two, or no step would
    /// see it pressed; the longer wait afterwards leaves room for what it sets off.
    /// </summary>
    void Use(Engine.ButtonState button)
    {
        button.Set(true);
        Wait(.1);
        button.Set(false);
        Wait(.5);
    }

    /// <summary>
    /// The friend is alone at his machine but sits in slot 1 of the host's table, so it is that
    /// slot which has to follow whichever pad he pressed last.
    /// </summary>
    [Fact]
    public void Who_plays_at_a_friends_table_changes_from_one_gamepad_to_the_other_and_back()
    {
        Invite(2);
        var friend = Guests[1];
        var pads = new[] { new Gamepad(1, "A"), new Gamepad(2, "B") };
        foreach (var pad in pads)
            friend.World.Do(() => friend.World.Input.Connect(pad));
        Use(pads[0].Up);
        Meet();
        foreach (int i in new[] { 0, 1, 0, 1, 0 })
        {
            Use(pads[i].Up);
            Assert.Equal(i, friend.Game.InputModule.PlayersInputAssociation.GetControllerIndexForSlot(1));
        }
    }

    /// <summary>
    /// A seat for a guest at the same machine is opened first and has no pad. The press on the
    /// second pad has to fill this seat and not open a third, which the count of 2 shows.
    /// </summary>
    [Fact]
    public void A_guest_who_sat_down_without_a_gamepad_gets_one()
    {
        Invite(1);
        var host = Guests[0];
        var pads = new[] { new Gamepad(1, "A"), new Gamepad(2, "B") };
        foreach (var pad in pads)
            host.World.Do(() => host.World.Input.Connect(pad));
        Press(host, control => IsPrivate(host, control));
        Press(host, "lobby_txt_hotseat");
        Use(pads[1].Left);
        Use(pads[1].South);
        Assert.Equal(2, Room(host).RoomPlayersSettings.PlayerCount);
        var devices = new List<int>();
        foreach (var arrow in (EventSource[])[EventSource.PlayerControlChoicePanelNextBtn, EventSource.PlayerControlChoicePanelPreviousBtn])
            for (int i = 0; i < 3; i++)
            {
                // Notes the device before each press, so the result of the sixth press isn't in
                // the list. From 1 the "next" arrow leads to -1, 0 and 1 again, where the
                // "previous" arrow starts and leads to 0 and -1. Here -1 stands for no gamepad.
                devices.Add(host.Game.InputModule.PlayersInputAssociation.GetControllerIndexForSlot(1));
                host.World.Do(host.Game.LobbyUIManager.UIBinder.GetBindedSource(arrow, "1")!.Invoke);
            }
        Assert.Equal([1, -1, 0, 1, 0, -1], devices);
        host.World.Do(() => Localization.SetLanguage("ru-RU"));
        // The sixth press has led from -1 back to pad 1, which players read as number 2. The label
        // has to follow the change of language, too.
        Assert.True(Reads(host, "Геймпад 2"));
    }

    [Fact]
    public void Friends_of_the_same_name_can_be_told_apart()
    {
        Invite(2);
        var host = Guests[0];
        foreach (var guest in Guests)
            guest.World.Do(() => guest.Game.UserInfo.Name = "Marina");
        // The names have to be in place before the table opens, as the second player must arrive
        // with one that is taken already.
        Assert.True(WaitFor(() => Guests.All(guest => guest.Game.UserInfo.Name == "Marina"), 10));
        Press(host, control => IsPrivate(host, control));
        // Somebody without a name has had the seat before.
        Press(host, "lobby_txt_hotseat");
        // Leaves slot 1 empty but used, so that the friend's name has to replace what the seat
        // showed before.
        host.World.Do(() => Room(host).RemovePlayerFromSlot(1));
        Assert.True(WaitFor(() => host.Game.StartupManager.IdForJoin != null, 20), Describe(host));
        Guests[1].World.Do(() => Guests[1].Game.StartupManager.JoinRoom(host.Game.StartupManager.IdForJoin!));
        // Compares the whole text, so "Marina (2)" doesn't pass for "Marina" and both have to be
        // on the seats.
        bool IsNamed(string name) =>
            host
                .World.Scenes.Top.SelectMany(root => root.GetAllInChildren<LobbySeat>())
                .Any(seat => seat.Object.GetAllInChildren<Engine.Text>().Any(text => text.Content == name));
        Assert.True(WaitFor(() => IsNamed("Marina (2)"), 20), Describe(host));
        host.World.Do(() => Localization.SetLanguage("de-DE"));
        // Looks again after the change of language, which must not drop the number behind the
        // name.
        Assert.True(IsNamed("Marina") && IsNamed("Marina (2)"));
    }

    /// <summary>
    /// Two swipes to the left and one to the right: the pawn after the third has to be the one
    /// after the first, and the one between them a different one.
    /// </summary>
    [Fact]
    public void A_swipe_over_a_pawn_brings_the_next_one()
    {
        Invite(1);
        var host = Guests[0];
        Press(host, control => IsPrivate(host, control));
        Assert.True(WaitFor(() => Room(host)?.RoomPlayersSettings.PlayerCount == 1, 20), Describe(host));
        Wait(.1);
        var (mouse, pawns) = (host.World.Input.Mouse, new List<string?>());
        // Drags from the middle of the first seat by "way" and notes the icon that slot 0 has
        // afterwards. Time passes after each movement and each change of the button, since a
        // press, a move and a release within one step wouldn't look like a swipe.
        void Swipe(float way)
        {
            // Looks for the seat anew at each swipe, so its place on the screen is right even if
            // the last one has changed the view.
            var seat = host.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<LobbySeat>()).First().Rect;
            var pawn = host.World.Camera.ToScreen(new Vector3(seat.ToWorld((seat.Min + seat.Max) / 2), 0));
            mouse.MoveTo(pawn);
            Wait(.1);
            mouse.Left.Set(true);
            Wait(.1);
            mouse.MoveTo(pawn + new Vector2(way, 0));
            Wait(.1);
            mouse.Left.Set(false);
            Wait(.5);
            pawns.Add(Room(host).RoomPlayersSettings.GetRoomPlayerInfo(0)!.IconId);
        }
        Swipe(-60);
        Swipe(-60);
        Swipe(60);
        Assert.Equal(pawns[0], pawns[2]);
        Assert.NotEqual(pawns[0], pawns[1]);
    }

    [Theory]
    [InlineData("00123456"), InlineData("3"), InlineData("99123456")]
    public void Who_types_a_number_that_no_table_has_is_told_so(string number)
    {
        Invite(1);
        var guest = Guests[0];
        guest.World.Do(() => guest.Game.StartupManager.JoinRoom(number));
        // Needs a dialog with this button, so the test fails as well when the player is sent back
        // to the menu without a word.
        Press(guest, "gui_btn_ok");
        Assert.True(WaitFor(() => guest.IsInMenu, 20), Describe(guest));
    }

    /// <summary>
    /// Two teams need four seats: host, friend and two computer players. When the friend goes, the
    /// host has to be able to fill the seat and say again that he is ready.
    /// </summary>
    [Fact]
    public void Who_was_ready_for_two_teams_can_go_on_when_the_fourth_player_leaves()
    {
        Invite(2);
        var host = Guests[0];
        Meet();
        host.World.Do(() => Room(host).ChangeMode(mode => mode.ModeTwoWithTwo = true));
        Press(host, "lobby_txt_ai");
        Press(host, "lobby_txt_ai");
        Press(host, Play);
        // The 3 who are ready are the host and the two computer players. The friend never presses
        // "Play", so the match can't begin before he leaves.
        Assert.True(WaitFor(() => Room(host).RoomPlayersSettings.RoomPlayerInfos.Count(seat => seat.IsReady) == 3, 10), Describe(host));
        Guests[1].World.Do(Guests[1].Game.ScreenManager.HomeNavigation);
        Press(Guests[1], "gui_btn_yes");
        Press(host, "gui_btn_ok");
        Press(host, "lobby_txt_ai");
        Press(host, Play);
        Assert.True(WaitFor(() => host.IsPlaying, 20), Describe(host));
    }

    [Fact]
    public void A_table_waits_a_minute_for_its_host()
    {
        Invite(2);
        Meet();
        // The third guest is invited only after Meet and so has no seat yet.
        var (host, friend, late) = (Guests[0], Guests[1], Invite());
        Press(host, "lobby_txt_hotseat");
        string number = host.Game.StartupManager.IdForJoin!;
        Cut(host);
        Wait(5);
        Assert.True(Reads(friend, "Away"));
        // Who comes meanwhile sees who is there.
        late.World.Do(() => late.Game.StartupManager.JoinRoom(number));
        // He sees 3 players: host, friend and the one at the host's machine. His own seat, the
        // fourth, is expected only when the host is back.
        Assert.True(WaitFor(() => Room(late)?.RoomPlayersSettings.PlayerCount == 3 && Reads(late, "Away"), 20), Describe(late));
        // With the 5 seconds before it at least 50 have passed when the line is mended, which is
        // still within the minute.
        Wait(45);
        Mend();
        Assert.True(WaitFor(() => Guests.All(guest => Room(guest).RoomPlayersSettings.PlayerCount == 4), 10), Describe(late));
        Press(late, Play);
        Press(friend, Play);
        Press(host, Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 40), Describe(host));
    }

    /// <summary>
    /// Cuts two of three guests and waits 100 seconds, longer than a table waits. The host and the
    /// friend who stayed read that it is closed; the one who was cut off himself can't know that
    /// and reads that nobody answers.
    /// </summary>
    [Fact]
    public void The_table_closes_when_its_host_stays_away_for_longer()
    {
        Invite(3);
        Meet();
        // Nobody tells him what becomes of the others.
        Cut(Guests[2]);
        Cut(Guests[0]);
        Wait(100);
        foreach (var (i, text) in new[] { "reconnect_txt_table_closed", "reconnect_txt_table_closed", "lobby_txt_no_answer" }.Index())
        {
            Assert.Contains(Guests[i].Lines, line => line.Contains($"description: {text}"));
            Press(Guests[i], "gui_btn_ok");
            Assert.True(WaitFor(() => Guests[i].IsInMenu, 20), Describe(Guests[i]));
        }
    }

    [Fact]
    public void Nobody_waits_for_a_host_who_has_ended_his_game()
    {
        using var folder = new DataFolder();
        var host = Invite(folder.Path);
        var friend = Invite();
        Meet();
        // Ends the program in good order instead of killing it, so the friend is told at once and
        // no seat is kept. A host who comes back from the same folder therefore stays in the menu.
        Lose(host, isKilled: false);
        Press(friend, "gui_btn_ok");
        Assert.Contains(friend.Lines, line => line.Contains("description: lobby_master_disconnected"));
        host = Invite(folder.Path);
        Wait(3);
        Assert.True(host.IsInMenu, Describe(host));
    }

    /// <summary>
    /// Tries the host and a friend with a short pause, and the host with a longer one that still
    /// lies within the minute for which a table waits.
    /// </summary>
    [Theory, InlineData(0, 5), InlineData(1, 5), InlineData(0, 20)]
    public void Whose_program_ends_while_he_waits_finds_back_to_his_friends(int who, double pause)
    {
        using var folder = new DataFolder();
        // Only the one whose program will end gets a folder that outlives it; the others don't
        // come back.
        for (int i = 0; i < 3; i++)
            Invite(i == who ? folder.Path : null);
        Meet();
        Press(Guests[who], Play);
        Wait(1);
        Lose(Guests[who]);
        Wait(pause);
        var back = Invite(folder.Path);
        Assert.True(WaitFor(() => Room(back)?.RoomPlayersSettings.PlayerCount == 3, 20), string.Join('\n', Guests.Select(Describe)));
        // Whoever was the host has to lead the table again, and a friend who returns must not have
        // become its master.
        Assert.Equal(who == 0, Room(back).IsMaster);
        // He has a look at the table first.
        Assert.True(WaitFor(() => Room(Guests[0]).RoomPlayersSettings.RoomPlayerInfos.All(seat => !seat.IsReady), 5));
        foreach (var guest in Guests)
            Press(guest, Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 60), Describe(back));
    }

    [Fact]
    public void Who_comes_back_to_a_table_that_all_have_left_hears_so()
    {
        using var folder = new DataFolder();
        var host = Invite();
        var friend = Invite(folder.Path);
        Meet();
        // The friend goes first and the host after him, so nobody is left who could keep the table
        // when the friend looks for it.
        Lose(friend);
        host.World.Do(host.Game.ScreenManager.HomeNavigation);
        Press(host, "gui_btn_yes");
        Assert.True(WaitFor(() => host.IsInMenu, 20), Describe(host));
        friend = Invite(folder.Path);
        Press(friend, "gui_btn_ok");
        Assert.Contains(friend.Lines, line => line.Contains("description: reconnect_txt_table_closed"));
        Assert.True(WaitFor(() => friend.IsInMenu, 20), Describe(friend));
    }

    /// <summary>
    /// The question to the host is open while its subject leaves. Answered with yes afterwards, it
    /// has to hold for the player and not for the empty seat: as soon as he sits down again, he is
    /// removed.
    /// </summary>
    [Fact]
    public void Whom_the_host_sends_away_goes_though_he_has_just_slipped_out()
    {
        Invite(2);
        var (host, pest) = (Guests[0], Guests[1]);
        Meet();
        string table = host.Game.StartupManager.IdForJoin!;
        void SitDown()
        {
            pest.World.Do(() => pest.Game.StartupManager.JoinRoom(table));
            Assert.True(WaitFor(() => Room(host).RoomPlayersSettings.PlayerCount == 2, 20), Describe(pest));
        }
        // Taken while he still sits there, to show that slot 1 was his when the question was put.
        var seat = Room(host).RoomPlayersSettings.GetRoomPlayerInfo(1);
        // Hands over a function that looks the seat up, not the seat itself, so its answer can
        // change while the dialog is open.
        host.World.Do(() =>
            host.Game.LobbyUIManager.SendAway(Room(host), () => Room(host).RoomPlayersSettings.GetRoomPlayerInfo(1), () => { })
        );
        Assert.Equal(pest.Game.UserInfo.MasterId, seat!.GameServiceId);
        pest.World.Do(pest.Game.ScreenManager.HomeNavigation);
        Press(pest, "gui_btn_yes");
        Assert.True(WaitFor(() => pest.IsInMenu, 20), Describe(pest));
        Press(host, "gui_btn_yes");
        SitDown();
        // SitDown has just seen two players, so a count of 1 means that he was removed after he
        // had come back.
        Assert.True(WaitFor(() => Room(host).RoomPlayersSettings.PlayerCount == 1, 5), Describe(host));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Who_takes_his_other_device_comes_back_to_friends_who_wait_for_him(bool isPair)
    {
        using var folder = new DataFolder();
        using var other = new DataFolder();
        var host = Invite(folder.Path);
        var friend = Invite();
        Press(host, control => isPair ? host.IsMenuButton(control, EventSource.WndMainMenuNewTeamGameBtn) : IsPrivate(host, control));
        Assert.True(WaitFor(() => host.Game.StartupManager.IdForJoin != null, 20), Describe(host));
        string table = host.Game.StartupManager.IdForJoin!;
        friend.World.Do(() => friend.Game.StartupManager.JoinRoom(table));
        Assert.True(WaitFor(() => Room(host).RoomPlayersSettings.PlayerCount == 2, 20), Describe(friend));
        // The key files are what makes the second folder belong to the same player. They are
        // copied after the table has been opened, so they are sure to exist.
        foreach (string key in Directory.GetFiles(folder.Path, "device-key*"))
            File.Copy(key, Path.Combine(other.Path, Path.GetFileName(key)), true);
        host = Invite(other.Path);
        // The same number and the lead show that he took up his own table instead of opening
        // another.
        Assert.True(WaitFor(() => host.Game.StartupManager.IdForJoin == table && Room(host).IsMaster, 30), Describe(host));
        Wait(20);
        // Looked at after 20 more seconds on both sides: the second device must not take a third
        // seat, nor may the first one's going cost the player his.
        Assert.All(new[] { host, friend }, guest => Assert.Equal(2, Room(guest).RoomPlayersSettings.PlayerCount));
    }

    [Fact]
    public void A_table_keeps_its_host_when_another_server_takes_it_up()
    {
        Invite(2);
        Meet();
        var (host, friend) = (Guests[0], Guests[1]);
        Rooms.Replace();
        // He is there first.
        for (int i = 0; i < 10; i++)
            friend.World.Step(.1);
        Wait(2);
        Press(host, "lobby_txt_ai");
        // Only a host can add a computer player and change the mode, so what the friend sees next
        // proves who leads.
        host.World.Do(() => Room(host).ChangeMode(mode => mode.GadgetsMode = GadgetsMode.NoGadgets));
        Assert.True(WaitFor(() => Room(friend).GameModeSettings.GadgetsMode == GadgetsMode.NoGadgets, 5), Describe(friend));
        Assert.Equal(3, Room(friend).RoomPlayersSettings.PlayerCount);
    }

    [Fact]
    public void Whoever_gets_the_lead_gets_its_controls_and_the_table_stays()
    {
        Invite(2);
        Meet();
        var (host, friend) = (Guests[0], Guests[1]);
        // Hands over the lead by the friend's own number at the table, which is read from his
        // side.
        host.World.Do(() => Room(host).SwitchMasterClient(Room(friend).MyPlayerId));
        Press(friend, "lobby_txt_ai");
        // The friend has just used this control; the former host must have lost it by now.
        Assert.DoesNotContain(host.Clickable, control => control.Object.Name == "lobby_txt_ai");
        Press(host, Play);
        Press(friend, Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 40), Describe(host));
        // Two guests and one computer player, counted in each guest's match, so nobody was lost
        // with the change.
        Assert.All(Guests, guest => Assert.Equal(3, guest.Game.StartupManager.GamePlayManager!.PlayersHolder!.Players.Count));
    }

    /// <summary>
    /// An open question must not swallow or hold back the notice that he was removed: it has to
    /// come within 5 seconds, and its button has to lead to the menu.
    /// </summary>
    [Fact]
    public void Who_is_sent_away_while_he_is_being_asked_something_learns_why()
    {
        Invite(2);
        var (host, friend) = (Guests[0], Guests[1]);
        Meet();
        friend.World.Do(() => friend.Game.LobbyUIManager.Ask(Emoji.Parrot, null, Locales.GameUI.MainmenuDlgExit, static () => { }));
        host.World.Do(() => Room(host).RemovePlayerFromSlot(1));
        Assert.True(WaitFor(() => friend.Lines.Any(line => line.Contains("description: lobby_txt_kick_yourself")), 5), Describe(friend));
        Press(friend, "gui_btn_ok");
        Assert.True(WaitFor(() => friend.IsInMenu, 20), Describe(friend));
    }

    [Fact]
    public void Whom_the_host_blocks_goes_at_once_and_comes_back_when_he_is_wanted_again()
    {
        Invite(2);
        var (host, guest) = (Guests[0], Guests[1]);
        Meet();
        string id = guest.Game.UserInfo.MasterId,
            number = host.Game.StartupManager.IdForJoin!;
        host.World.Do(() => host.Game.BlockPlayersService.BlockPlayer(id));
        Assert.True(WaitFor(() => guest.Lines.Any(line => line.Contains("description: lobby_txt_kick_yourself")), 5), Describe(guest));
        Press(guest, "gui_btn_ok");
        Assert.True(WaitFor(() => guest.IsInMenu, 20), Describe(guest));
        // Looks at the members of the room itself, not at the seats: who is blocked must be gone
        // from both.
        Assert.Single(host.Game.Context.Get<RoomClient>()!.Room!.Members);
        host.World.Do(() =>
        {
            host.Game.BlockPlayersService.UnblockPlayer(id);
            // Lifting the block alone isn't all that the host does here: he also invites him, and
            // only then does the friend try the old number.
            Room(host).Invite(id);
        });
        Wait(1);
        guest.World.Do(() => guest.Game.StartupManager.JoinRoom(number));
        Assert.True(WaitFor(() => Room(host).RoomPlayersSettings.PlayerCount == 2, 20), Describe(guest));
    }

    [Fact]
    public void Who_loses_the_line_at_a_table_of_friends_need_not_wait_for_it()
    {
        Invite(2);
        Meet();
        Cut(Guests[1]);
        // Uses the way out that is offered while the line is broken, so the menu has to be
        // reachable without any server.
        Press(Guests[1], "disconnect_btn_exit");
        Assert.True(WaitFor(() => Guests[1].IsInMenu, 20), Describe(Guests[1]));
        // Nor need his friend for him.
        Guests[0].World.Do(() => Room(Guests[0]).RemovePlayerFromSlot(1));
        Wait(1);
        // With his seat removed, the room must not keep a place for him either.
        Assert.Single(Guests[0].Game.Context.Get<RoomClient>()!.Room!.Members);
    }

    /// <summary>
    /// The host and one friend are ready when the host's line breaks, and the last word is given
    /// while he is away. The match has to wait for him and then begin with all 3, without anybody
    /// pressing "Play" again.
    /// </summary>
    [Fact]
    public void A_host_who_is_cut_off_as_the_last_gets_ready_plays_too()
    {
        Invite(3);
        Meet();
        Press(Guests[0], Play);
        Press(Guests[1], Play);
        Wait(3);
        // Cut without notice, half a second before the last one presses, so the others may still
        // take him for present.
        Cut(Guests[0], isNoticed: false);
        Wait(.5);
        Press(Guests[2], Play);
        Wait(1);
        // Nobody begins without his word.
        Assert.All(Guests, guest => Assert.Equal(RoomState.Lobby, Room(guest).CurrentRoomState));
        Mend();
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 40), Describe(Guests[0]));
        Assert.All(Guests, guest => Assert.Equal(3, guest.Game.StartupManager.GamePlayManager!.PlayersHolder!.Players.Count));
    }

    /// <summary>
    /// With 2 players the match is over when one goes, so he gets the ordinary question; with 3 the
    /// others play on, and the text says so.
    /// </summary>
    [Theory, InlineData(2, "mainmenu_dlg_exit"), InlineData(3, "ingamemenu_dlg_exit_friends")]
    public void Who_leaves_a_match_of_friends_reads_whether_it_goes_on_without_him(int players, string words)
    {
        Invite(players);
        Meet();
        foreach (var guest in Guests)
            Press(guest, Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 40), Describe(Guests[0]));
        Wait(5);
        var leaver = Guests[1];
        // Opens the pause window directly, as the exit button is found only there.
        leaver.World.Do(() =>
            leaver.Game.Context.Get<IUIManager<LogicAtomWindowGameplay>>()!.ShowWindow(LogicAtomWindowGameplay.WndGamePause)
        );
        Press(leaver, "ingamemenu_btn_exit");
        Assert.True(WaitFor(() => HasRead(leaver, words), 5), Describe(leaver));
    }

    /// <summary>
    /// Breaks the line twice, once at the table and once in the match. The log line awaited
    /// differs: at the table he merely reconnects, while in the match the game has to be
    /// reconstructed.
    /// </summary>
    [Fact]
    public void A_host_who_was_cut_off_alone_finds_back_to_the_match_that_he_begins_then()
    {
        Invite(1);
        Meet();
        var host = Guests[0];
        Press(host, "lobby_txt_ai");
        Cut(host);
        Mend();
        Assert.True(WaitFor(() => host.Lines.Contains("Fast reconnected"), 20), Describe(host));
        Press(host, Play);
        Assert.True(WaitFor(() => host.IsPlaying, 40), Describe(host));
        Wait(5);
        Cut(host);
        Mend();
        Assert.True(WaitFor(() => host.Lines.Contains("OnReconstructionComplete"), 40), Describe(host));
        // Host and computer player: the reconstruction must neither lose nor double anybody.
        Assert.Equal(2, host.Game.StartupManager.GamePlayManager!.PlayersHolder!.Players.Count);
    }

    [Fact]
    public void Whose_machine_sleeps_on_his_way_back_returns_to_the_same_match()
    {
        Invite(2);
        Meet();
        foreach (var guest in Guests)
            Press(guest, Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 40), Describe(Guests[0]));
        Wait(5);
        var sleeper = Guests[1];
        Cut(sleeper);
        Assert.True(WaitFor(() => !sleeper.IsPlaying, 20), Describe(sleeper));
        Mend();
        // The match's log has just been sent to him.
        Assert.True(WaitFor(() => Room(sleeper) is { RoomId: not null, KnowsSeats: false }, 20), Describe(sleeper));
        Sleep(sleeper, 3);
        Assert.True(WaitFor(() => sleeper.Game.StartupManager.GamePlayManager is { GameView: not null }, 30), Describe(sleeper));
        // Collects the seed lines of both guests and leaves out repetitions. More than one would
        // mean that somebody had begun a different match.
        Assert.Single(Guests.SelectMany(guest => guest.Lines).Where(line => line.StartsWith("room seed")).Distinct());
    }

    /// <summary>Also when the one that was chosen is gone.</summary>
    [Theory, InlineData("map_01_01"), InlineData("gone")]
    public void A_new_table_plays_as_is_usual_on_its_board(string chosen)
    {
        Invite(1);
        // What TrySelect answers isn't looked at: for an id that no map has, the table must still
        // open, with the same defaults as for the usual board.
        Guests[0].World.Do(() => Guests[0].Game.SelectedMapProvider.TrySelect(0, chosen));
        Meet();
        var mode = Room(Guests[0]).GameModeSettings;
        Assert.Equal((GameTimeMode.QuickGame, GadgetsMode.Unrestricted), (mode.TimeMode, mode.GadgetsMode));
    }

    [Fact]
    public void An_invitation_is_answered_when_its_player_has_arrived_and_a_later_one_waits()
    {
        using var folder = new DataFolder();
        var (host, friend) = (Invite(), Invite(folder.Path));
        // Ask waits for each answer, so the two are friends before the host sends his first
        // invitation.
        foreach (var (from, to) in new[] { (host, friend), (friend, host) })
            Ask<bool>(from, done => from.Game.FriendsManager.SendPlayfabFriendRequest(to.Game.UserInfo.MasterId, done));
        Press(host, control => IsPrivate(host, control));
        Assert.True(WaitFor(() => host.Game.StartupManager.IdForJoin != null, 20), Describe(host));
        void Call()
        {
            // By then he is seen to be there.
            Wait(20);
            Press(host, "lobby_btn_invite");
            Press(host, "gui_btn_ok");
        }
        // Asks the service each time instead of looking at the friend's own list, so it also shows
        // whether an answered invitation was removed there.
        int CountInvites() =>
            Ask<IReadOnlyList<PlayfabInviteData>>(friend, done => friend.Game.InvitesHandler.RequestPlayfabInvites(done)).Count;
        Call();
        Assert.Equal(1, CountInvites());
        friend.World.Do(() => friend.Game.InvitesHandler.InvokeInviteTrigger(friend.Game.InvitesHandler.Invites[0].RoomKey));
        Assert.True(WaitFor(() => Room(host).RoomPlayersSettings.PlayerCount == 2, 20), Describe(friend));
        // The invitation has to vanish in both places: here from the friend's list and in the next
        // line from the service.
        Assert.True(WaitFor(() => friend.Game.InvitesHandler.Invites.Count == 0, 10));
        Assert.Equal(0, CountInvites());
        friend.World.Do(friend.Game.ScreenManager.HomeNavigation);
        Press(friend, "gui_btn_yes");
        Assert.True(WaitFor(() => friend.IsInMenu && Room(host).RoomPlayersSettings.PlayerCount == 1, 20), Describe(friend));
        // A fresh program from the same folder starts without the old invitation, so the count of
        // 1 after the next call can only be the new one.
        Lose(friend);
        friend = Invite(folder.Path);
        Assert.Equal(0, CountInvites());
        Call();
        Assert.Equal(1, CountInvites());

        // It finds him wherever he is, and goes with the table.
        bool IsCalled() => friend.World.Scenes.Top.Any(root => root.GetInChildren<UIInvitationNote>() != null);
        Assert.True(WaitFor(IsCalled, 30), Describe(friend));
        // Going to another lobby takes the note away with the old screen. It has to come up again
        // there, which the next two waits show in this order.
        friend.World.Do(() => friend.Game.StartupManager.StartGameWithBetMode(LogicAtomWindowLobby.WndWithBetSolo));
        Assert.True(WaitFor(() => !IsCalled(), 5), Describe(friend));
        Assert.True(WaitFor(IsCalled, 30), Describe(friend));
        host.World.Do(host.Game.ScreenManager.HomeNavigation);
        // Only half a second, so the friend still sees the note of a table that has just closed
        // and can press "join" on it.
        Wait(.5);
        Press(friend, "gui_btn_join");
        Press(friend, "gui_btn_ok");
        Assert.Contains(friend.Lines, line => line.Contains("description: feedback_txt_invite_table_closed"));
        Assert.False(IsCalled());
        // The failed call must leave him where he was, at his search for a solo game.
        Assert.True(friend.Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndWithBetSolo));
        Assert.Equal(0, CountInvites());
    }

    /// <summary>
    /// Accepts three times with the given pause between. At .3 seconds the later calls come while
    /// the first is likely to be still on its way, at 1.5 he may be there already; neither may
    /// throw him out again.
    /// </summary>
    [Theory, InlineData(.3), InlineData(.6), InlineData(1), InlineData(1.5)]
    public void Who_accepts_an_invitation_twice_over_a_slow_line_gets_there(double pause)
    {
        Invite(2);
        var (host, friend) = (Guests[0], Guests[1]);
        Press(host, control => IsPrivate(host, control));
        Assert.True(WaitFor(() => host.Game.StartupManager.IdForJoin != null, 20), Describe(host));
        string call = new StartData { Key = host.Game.StartupManager.IdForJoin! }.CreateInvitationStringFromData();
        // A fixed seed gives the same delays at each run.
        Slow(new Random(1), 400);
        for (int i = 0; i < 3; i++)
        {
            friend.World.Do(() => friend.Game.InvitesHandler.InvokeInviteTrigger(call));
            Wait(pause);
        }
        Assert.True(WaitFor(() => Room(host).RoomPlayersSettings.PlayerCount == 2, 20), Describe(friend));
        Wait(2);
        // The seat alone isn't enough: a late answer to one of the repeated calls could have
        // closed his window.
        Assert.True(friend.Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndWithoutBet), Describe(friend));
    }

    [Fact]
    public void Who_is_called_again_has_the_call_before_him()
    {
        Invite(2);
        var (host, friend) = (Guests[0], Guests[1]);
        foreach (var (from, to) in new[] { (host, friend), (friend, host) })
            Ask<bool>(from, done => from.Game.FriendsManager.SendPlayfabFriendRequest(to.Game.UserInfo.MasterId, done));
        Press(host, control => IsPrivate(host, control));
        Assert.True(WaitFor(() => host.Game.StartupManager.IdForJoin != null, 20), Describe(host));
        void Call()
        {
            // By then he is seen to be there.
            Wait(12);
            Press(host, "lobby_btn_invite");
            Press(host, "gui_btn_ok");
        }
        // Gives the invitation that the note on the screen shows, or null when there is no note.
        PlayfabInviteData? FindCall() =>
            friend.World.Scenes.Top.Select(root => root.GetInChildren<UIInvitationNote>()?.Invite).FirstOrDefault(invite => invite != null);
        Call();
        Assert.True(WaitFor(() => FindCall() != null, 30), Describe(friend));
        var first = FindCall();
        Call();
        // This is also true while no note is shown, so the wait below is needed to see that the
        // second call really took the first one's place.
        Assert.True(WaitFor(() => FindCall() != first, 13), Describe(friend));
        Assert.True(WaitFor(() => FindCall() != null, 3), Describe(friend));
    }

    [Fact]
    public void Who_calls_again_and_again_hides_no_other_friends_invitation()
    {
        Invite(3);
        var (host, pest, friend) = (Guests[0], Guests[1], Guests[2]);
        // Host and pest both become friends of the third player and open tables of their own, so
        // their invitations are equal in rank.
        foreach (var one in new[] { host, pest })
        {
            foreach (var (from, to) in new[] { (one, friend), (friend, one) })
                Ask<bool>(from, done => from.Game.FriendsManager.SendPlayfabFriendRequest(to.Game.UserInfo.MasterId, done));
            Press(one, control => IsPrivate(one, control));
            Assert.True(WaitFor(() => one.Game.StartupManager.IdForJoin != null, 20), Describe(one));
        }
        // By then he is seen to be there.
        Wait(20);
        int calls = 0;
        // Sends an invitation without using the window. The growing number makes each text differ
        // from the last, so repeated calls can't be taken for one and the same.
        void Call(Guest by) =>
            by.World.Do(() =>
            {
                var table = new StartData { Key = by.Game.StartupManager.IdForJoin!, FriendId = $"{++calls}" };
                by.Game.GameService.ExecuteCloudScript(
                    CloudScripts.SendPlayfabFriendInvite.WithPayload(
                        new PlayfabInvite(
                            friend.Game.UserInfo.MasterId,
                            new(by.Game.UserInfo.MasterId, table.CreateInvitationStringFromData())
                        )
                    )
                );
            });
        // Looks for the host's name on the note; a note from the pest, or none at all, doesn't
        // count.
        bool IsCalled() =>
            friend.World.Scenes.Top.Any(root => root.GetInChildren<UIInvitationNote>()?.Invite.SenderId == host.Game.UserInfo.MasterId);
        // The host calls once. After that the pest calls again at each round of up to 8 seconds,
        // and the host's invitation has to show through within 60.
        Call(host);
        Assert.True(
            WaitFor(
                () =>
                {
                    Call(pest);
                    return WaitFor(IsCalled, 8);
                },
                60
            )
        );
    }

    [Fact]
    public void Who_would_leave_friends_at_a_table_is_asked_first()
    {
        Invite(2);
        var (host, friend) = (Guests[0], Guests[1]);
        Meet();
        // Invited after Meet, so that he has a table of his own to which the host can be called
        // away.
        var other = Invite();
        Press(other, control => IsPrivate(other, control));
        Assert.True(WaitFor(() => other.Game.StartupManager.IdForJoin != null, 20), Describe(other));
        string call = new StartData { Key = other.Game.StartupManager.IdForJoin! }.CreateInvitationStringFromData();
        (Guest Guest, Action Leave)[] ways =
        [
            (friend, friend.Game.ScreenManager.HomeNavigation),
            (host, host.Game.ScreenManager.HomeNavigation),
            (host, () => host.Game.InvitesHandler.InvokeInviteTrigger(call)),
        ];
        // Each way out is tried and refused. Two players after 3 more seconds show that the
        // question came before the leaving and not after it.
        foreach (var (guest, leave) in ways)
        {
            guest.World.Do(leave);
            Press(guest, "gui_btn_no");
            Wait(3);
            Assert.Equal(2, Room(friend).RoomPlayersSettings.PlayerCount);
        }
        // Nor is he gone with his window, unless he closes it again.
        host.World.Close();
        Assert.False(host.World.QuitAsked);
        Press(host, "gui_btn_no");
        // Takes the invitation once more and says yes this time: the host arrives at the other
        // table, and his friend, left without a host, is told so.
        host.World.Do(ways[^1].Leave);
        Press(host, "gui_btn_yes");
        Press(friend, "gui_btn_ok");
        Assert.True(WaitFor(() => friend.IsInMenu && Room(other).RoomPlayersSettings.PlayerCount == 2, 20), Describe(host));
    }

    [Fact]
    public void What_was_asked_at_a_table_ends_when_its_match_begins()
    {
        Invite(2);
        var (host, friend) = (Guests[0], Guests[1]);
        Meet();
        Press(host, Play);
        // Opens the question about leaving while the friend isn't ready yet. His word then starts
        // the match, which must neither wait for the dialog nor leave it lying over the game.
        host.World.Do(host.Game.ScreenManager.HomeNavigation);
        Assert.True(host.Game.LobbyUIManager.HasDialogs());
        Press(friend, Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 40), Describe(host));
        Assert.False(host.Game.LobbyUIManager.HasDialogs());
    }

    /// <summary>
    /// Five guests name the same table one after another. The first four fill it and the fifth
    /// finds himself alone at a new one, though the mode was changed after each arrival.
    /// </summary>
    [Fact]
    public void Up_to_four_who_know_the_name_of_a_table_meet_there_whatever_is_played()
    {
        Invite(5);
        foreach (var (i, guest) in Guests.Index())
        {
            guest.World.Do(() => guest.Game.StartupManager.MeetAt("harbour"));
            var host = Guests[i < 4 ? 0 : 4];
            // The expected count is 1, 2, 3 and 4 for i from 0 to 3 at the first guest's table,
            // and 4 % 4 + 1 = 1 for the fifth, who is his own host.
            Assert.True(WaitFor(() => Room(host)?.RoomPlayersSettings.PlayerCount == i % 4 + 1, 20), Describe(guest));
            Wait(1);
            host.World.Do(() => Room(host).ChangeMode(static mode => mode.ModeTwoWithTwo = true));
        }
        Assert.True(Room(Guests[3]).GameModeSettings.ModeTwoWithTwo);
    }

    /// <summary>
    /// Turns a call that answers by a callback into one that returns its answer, by letting up to
    /// 20 seconds pass. The flag is kept beside the answer because the answer itself may be null or
    /// false.
    /// </summary>
    T Ask<T>(Guest guest, Action<Action<T>> ask)
    {
        (bool Done, T? Answer) end = default;
        guest.World.Do(() => ask(answer => end = (true, answer)));
        Assert.True(WaitFor(() => end.Done, 20), Describe(guest));
        return end.Answer!;
    }

    [Fact]
    public void Options_that_a_table_locks_are_free_again_for_whom_it_sends_away()
    {
        Invite(2);
        var friend = Guests[1];
        Meet();
        friend.World.Do(() => friend.Game.LobbyUIManager.Show(new GameOptions()));
        // Takes the first button among the settings on the friend's screen, and throws if the
        // options aren't open.
        bool IsRegionFree() =>
            friend
                .World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Setting>())
                .SelectMany(line => line.Object.GetAllInChildren<Button>())
                .First()
                .Interactable;
        Assert.False(IsRegionFree());
        // The options stay open while he is removed, so the lock has to fall in a window that is
        // on the screen already.
        Guests[0].World.Do(() => Room(Guests[0]).RemovePlayerFromSlot(1));
        Press(friend, "gui_btn_ok");
        Assert.True(WaitFor(IsRegionFree, 10), Describe(friend));
    }

    [Fact]
    public void A_table_inside_the_program_stays_there_when_the_service_answers_late()
    {
        var host = Invite();
        // Delays the rooms' answers before the table is opened, so that it has to come up within
        // 10 seconds on its own.
        Rooms.Delay = static () => 5000;
        Press(host, control => IsPrivate(host, control));
        Assert.True(WaitFor(() => Room(host)?.RoomPlayersSettings.PlayerCount == 1, 10), Describe(host));
        Rooms.Delay = static () => 0;
        // Lets the answers that were held back come in. The table must not be replaced by them,
        // which the bot and the match after it show.
        Wait(6);
        host.World.Do(() => Room(host).CreateBot(1));
        Press(host, Play);
        Assert.True(WaitFor(() => host.IsPlaying, 30), Describe(host));
    }

    [Fact]
    public void Who_has_lost_his_seat_hears_so()
    {
        Invite(2);
        var (host, friend) = (Guests[0], Guests[1]);
        Meet();
        // Removes him from the room and not from his seat. Members are counted from 1, slots from
        // 0, so this 2 is the friend who sits in slot 1. The text differs from the one for
        // somebody whom the host sends away.
        host.World.Do(() => host.Game.Context.Get<RoomClient>()!.RemoveMember(2));
        Assert.True(WaitFor(() => HasRead(friend, "lobby_txt_not_waited"), 10), Describe(friend));
    }

    /// <summary>
    /// Two guests form a team against two computer players, and neither does anything once the
    /// match runs. Within 600 seconds the game has to put one of them out, and the dialog he gets
    /// has to lead him back in.
    /// </summary>
    [Fact]
    public void Whoever_falls_asleep_beside_his_partner_doesnt_keep_him_waiting_for_ever()
    {
        Invite(2);
        var (host, friend) = (Guests[0], Guests[1]);
        Meet();
        host.World.Do(() => Room(host).ChangeMode(mode => mode.ModeTwoWithTwo = true));
        Press(host, "lobby_txt_ai");
        Press(host, "lobby_txt_ai");
        Wait(1);
        Press(friend, Play);
        Press(host, Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 60), Describe(friend));
        Assert.True(WaitFor(() => Guests.Any(guest => !guest.IsPlaying), 600), Describe(friend));
        Wait(5);
        // He may come back.
        var sleeper = Guests.First(guest => !guest.IsPlaying);
        Press(sleeper, "gui_btn_ok");
        Assert.True(WaitFor(() => sleeper.IsPlaying, 30), Describe(sleeper));
    }

    /// <summary>Else his friend would wait for him for minutes.</summary>
    [Fact]
    public void Whose_line_breaks_as_he_leaves_a_match_is_heard_when_it_is_back()
    {
        Invite(2);
        var (host, friend) = (Guests[0], Guests[1]);
        Meet();
        Press(friend, Play);
        Press(host, Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 60), Describe(friend));
        Wait(5);
        Cut(friend);
        // He leaves while his line is down, so the word can't go out at once and has to be sent
        // after Mend.
        friend.World.Do(() => friend.Game.StartupManager.LeaveGame(GameState.Exit));
        Wait(2);
        Mend();
        // True when the host's match is over or no longer there; false only while one is still
        // running.
        Assert.True(WaitFor(() => host.Game.StartupManager.GamePlayManager is not { IsGameOver: false }, 15), Describe(host));
    }

    /// <summary>He was told that his seat is kept, and asked nothing more.</summary>
    [Fact]
    public void Who_gives_up_waiting_for_a_line_finds_back_to_his_friends_by_their_number()
    {
        Invite(3);
        var (host, friend) = (Guests[0], Guests[1]);
        Meet();
        // The host presses last, as the others come before him in the reversed order.
        foreach (var guest in Guests.Reverse())
            Press(guest, Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 60), Describe(friend));
        // The number is still to be had while the match runs, and it is all that the friend uses
        // to return.
        string id = host.Game.StartupManager.IdForJoin!;
        Wait(5);
        Cut(friend);
        // With three players the match goes on without him, so there is something to come back to.
        Press(friend, "disconnect_btn_exit");
        Assert.True(WaitFor(() => friend.IsInMenu, 10), Describe(friend));
        Mend();
        Wait(5);
        friend.World.Do(() => friend.Game.StartupManager.JoinRoom(id));
        Assert.True(WaitFor(() => friend.IsPlaying, 30), Describe(friend));
    }

    [Fact]
    public void Whatever_is_pressed_there_is_a_way_out() => PressAnything(2);

    /// <summary>
    /// Limits the test to controls of the lobby without a bet and to the menu button that leads
    /// there.
    /// </summary>
    protected override bool IsOfThisTest(Guest guest, Selectable control) =>
        control.Object.GetInParents<NoBetLobbyView>() != null || IsPrivate(guest, control);

    /// <summary>
    /// The table is opened and changed while the line is down. When it returns, the table has to
    /// get a number, offer "Play" and keep the mode that was chosen in the meantime.
    /// </summary>
    [Fact]
    public void Friends_can_come_as_soon_as_a_server_answers_again()
    {
        Invite(1);
        var host = Guests[0];
        Cut(host);
        Press(host, control => IsPrivate(host, control));
        Assert.True(WaitFor(() => host.Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndWithoutBet), 30), Describe(host));
        Wait(5);
        host.World.Do(() => Room(host).ChangeMode(mode => mode.ModeTwoWithTwo = true));
        Wait(1);
        Mend();
        Assert.True(WaitFor(() => host.Game.StartupManager.IdForJoin != null, 20), Describe(host));
        Assert.True(WaitFor(() => host.Clickable.Any(control => control.Object.Name == Play), 20), Describe(host));
        Assert.True(Room(host).GameModeSettings.ModeTwoWithTwo);
    }

    static bool IsPrivate(Guest guest, Selectable control) => guest.IsMenuButton(control, EventSource.WndMainMenuNewPrivateTableBtn);

    /// <summary>
    /// Gives null when the guest is at no table, in spite of the exclamation mark. Tests that wait
    /// for a table to appear therefore use a question mark on the result.
    /// </summary>
    static RoomSettings Room(Guest guest) => guest.Game.StartupManager.CurrentRoomSettings!;

    /// <summary>
    /// Seats everybody who is in Guests at the time of the call. The number must exist before the
    /// others can join, and the method returns only when the host counts as many players as there
    /// are guests, so callers can use the slots at once.
    /// </summary>
    void Meet()
    {
        var host = Guests[0];
        Press(host, control => IsPrivate(host, control));
        Assert.True(WaitFor(() => host.Game.StartupManager.IdForJoin != null, 20), Describe(host));
        foreach (var friend in Guests.Skip(1))
            friend.World.Do(() => friend.Game.StartupManager.JoinRoom(host.Game.StartupManager.IdForJoin!));
        Assert.True(WaitFor(() => Room(host)?.RoomPlayersSettings.PlayerCount == Guests.Count, 20), Describe(Guests[^1]));
    }
}
