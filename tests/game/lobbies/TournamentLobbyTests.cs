/*
 * Drives guests' games from the main menu through the tournament window and its lobby into a
 * match, and checks what becomes of their tickets, their places in the table and the windows. The
 * constructor moves the shared clock to shortly before the tournament's end, so a test only has to
 * add twenty minutes to pass it. Invite has to come first, as Search and the checks work on
 * Guests. Search leaves the guests looking for a match, and the test then waits for what it
 * expects of them.
 */
using Mercavia.Engine;
using Mercavia.Server;
using Mercavia.Services;

namespace Mercavia.Tests.Lobbies;

/// <summary>People who play in the week's tournament. It's Sunday evening, minutes before it ends.</summary>
public sealed class TournamentLobbyTests : LobbyTests
{
    /// <summary>
    /// The clock takes an offset, not a time, so it goes on running from 21:50 UTC. 6 January 2030
    /// is a Sunday. Adding 20 minutes later on brings it to about 22:10.
    /// </summary>
    public TournamentLobbyTests() => Clock.Ahead = new DateTime(2030, 1, 6, 21, 50, 0, DateTimeKind.Utc) - DateTime.UtcNow;

    protected override bool IsOfThisTest(Guest guest, Selectable control) => false;

    /// <summary>
    /// Takes the guests one after another from the main menu into the search. It returns without
    /// waiting for a match, since a test may want one that never comes about.
    /// </summary>
    void Search()
    {
        foreach (var guest in Guests)
        {
            Press(guest, control => guest.IsMenuButton(control, EventSource.WndMainMenuTournamentBtn));
            // In the window, and in the lobby.
            Press(guest, Play);
            // The second press has to wait for the match window. Before that, Play could still hit
            // the button of the tournament window.
            Assert.True(
                WaitFor(() => guest.Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndTournamentMatch), 20),
                Describe(guest)
            );
            Press(guest, Play);
        }
    }

    [Fact]
    public void Four_meet_on_the_cups_own_board_and_rise_in_its_table()
    {
        Invite(4);
        // One ticket each is where the count starts. The test sees it fall to 0 once the match is
        // on.
        Assert.All(Guests, guest => Assert.Equal(1, guest.Game.TournamentManager.Tickets));
        Search();
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 60), Describe(Guests[0]));
        // The ticket may go a little later than the match begins, so this waits for the count
        // instead of reading it once.
        Assert.True(WaitFor(() => Guests.All(guest => guest.Game.TournamentManager.Tickets == 0), 20));
        var cup = Guests[0].Game.TournamentManager.Tournament!.Data;
        var match = Guests[0].Game.StartupManager.GamePlayManager!;
        // The board, the waiting money, the background and the buildings come from the tournament
        // and not from the usual settings. Map and buildings are compared with the cup's own data,
        // so another cup in the data doesn't break these lines.
        Assert.Equal(cup.Map, match.RoomSettings.GameModeSettings.MapSettings.TableName);
        Assert.True(match.RoomSettings.GameModeSettings.StartsWithWaitingMoney);
        Guests[0]
            .World.Do(() =>
            {
                Assert.Equal("background_44_01", match.GameViewConfig.EnforcedBackgroundId);
                Assert.True(match.GameViewConfig.BuildingsConfig.TryGetDecorationData(BoardDecorationBuilding.Classic, out var buildings));
                Assert.Equal("Buildings_" + cup.Buildings, buildings!.Name);
            });

        // It ends after the tournament.
        Clock.Ahead += TimeSpan.FromMinutes(20);
        // What the window has read before won't do any more.
        Wait(30);
        // The server's own note of the match gives its id and the players in their order. Both are
        // needed to close it in the backend without playing it to the end.
        var noted = Rooms.FindMatch(Guests[0].Game.UserInfo.MasterId)!.Value.Match;
        // Places follow the order of the noted players: index 0 becomes place "1" and is the only
        // one with true after it, index 3 becomes place "4".
        Backend.CloseMatch(noted.Id, () =>
            new MatchResult(
                "Line",
                [.. noted.Players.Select((id, i) => new MatchPlayer(id, $"{i + 1}", i == 0, false, false, 9, 0))],
                Turns: 30
            )
        );
        // Stays null until the command's answer arrives, which is what the wait below looks for.
        ILeaderboard? table = null;
        var game = Guests[0].Game;
        Guests[0].World.Do(() => new GetLeaderboardCommand(game.Context, cup.LeaderboardId).OnSuccess(board => table = board).Execute());
        Assert.True(WaitFor(() => table != null, 20));
        // Sunday evening counts twice.
        var cups = table!.EntriesArray.Where(entry => noted.Players.Contains(entry.PlayerId)).Select(entry => entry.StatValue);
        // Doubled, 30, 20, 12 and 8 make these sums. The entries keep the order of the table, so
        // this also checks that the first of the match stands highest. Others in the table are
        // filtered out before.
        Assert.Equal([60, 40, 24, 16], cups);
    }

    /// <summary>
    /// The four are cut off before the server restarts and the line is mended only afterwards, so
    /// they come back to a server that no longer runs their match. The first guest stands for them
    /// all: he reads the message, confirms it, and has his one ticket again in the menu.
    /// </summary>
    [Fact]
    public void Whose_match_goes_down_with_the_server_reads_that_his_ticket_is_back()
    {
        Invite(4);
        Search();
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 60), Describe(Guests[0]));
        foreach (var guest in Guests)
            Cut(guest);
        Restart();
        Mend();
        var player = Guests[0];
        Assert.True(WaitFor(() => HasRead(player, "reconnect_txt_stake_back"), 60), Describe(player));
        Press(player, "gui_btn_ok");
        Assert.True(WaitFor(() => player.IsInMenu && player.Game.TournamentManager.Tickets == 1, 20), Describe(player));
    }

    /// <summary>
    /// One step back must close only the match window. The pair (true, false) says that the
    /// tournament window is open and the main menu isn't, so going back too far fails as well.
    /// </summary>
    [Fact]
    public void Back_leads_from_the_lobby_to_the_tournament()
    {
        Invite(1);
        var guest = Guests[0];
        Press(guest, control => guest.IsMenuButton(control, EventSource.WndMainMenuTournamentBtn));
        Press(guest, Play);
        var menus = guest.Game.LobbyUIManager;
        Assert.True(WaitFor(() => menus.IsWindowOpened(LogicAtomWindowLobby.WndTournamentMatch), 20), Describe(guest));
        Wait(2);
        guest.World.Do(() => menus.EscapeTopWindow());
        Wait(5);
        Assert.Equal(
            (true, false),
            (menus.IsWindowOpened(LogicAtomWindowLobby.WndTournament), menus.IsWindowOpened(LogicAtomWindowLobby.WndMainMenu))
        );
    }

    /// <summary>
    /// The question before leaving has its own text for a tournament, and it must appear even
    /// though the guest has no connection. Saying yes must then bring him to the menu without the
    /// server's help.
    /// </summary>
    [Fact]
    public void Who_is_cut_off_reads_that_his_ticket_is_gone_if_he_leaves()
    {
        Invite(4);
        Search();
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 60), Describe(Guests[0]));
        var guest = Guests[1];
        Wait(5);
        Cut(guest);
        Press(guest, "disconnect_btn_exit");
        Assert.True(WaitFor(() => HasRead(guest, "ingamemenu_dlg_exit_tournament"), 5), Describe(guest));
        Press(guest, "gui_btn_yes");
        Assert.True(WaitFor(() => guest.IsInMenu, 20), Describe(guest));
    }

    /// <summary>
    /// Each door opens a lobby of another kind first. The tournament window is then shown straight
    /// over it, not by way of the main menu, and Play must still lead to the tournament's match
    /// window.
    /// </summary>
    [Theory, InlineData(EventSource.WndMainMenuNewPrivateTableBtn), InlineData(EventSource.WndMainMenuNewSoloGameBtn)]
    public void Who_comes_from_another_lobby_gets_to_the_cup(EventSource door)
    {
        Invite(1);
        var guest = Guests[0];
        var menus = guest.Game.LobbyUIManager;
        Press(guest, control => guest.IsMenuButton(control, door));
        Assert.True(WaitFor(() => menus.OpenedWindows.Any(window => window.TypeWindow.Is(WindowTraits.Lobby)), 20), Describe(guest));
        Wait(2);
        guest.World.Do(() => menus.ShowWindow(LogicAtomWindowLobby.WndTournament));
        Press(guest, Play);
        Assert.True(WaitFor(() => menus.IsWindowOpened(LogicAtomWindowLobby.WndTournamentMatch), 20), Describe(guest));
    }

    /// <summary>
    /// A single guest never fills the table, so he is still searching when the clock passes the
    /// end. Reading the tournament anew makes his game notice that. No saved room may be left, or
    /// his game would have a match to go back to that never was.
    /// </summary>
    [Fact]
    public void Whoever_waits_when_it_ends_keeps_his_ticket()
    {
        Invite(1);
        Search();
        Wait(5);
        Clock.Ahead += TimeSpan.FromMinutes(20);
        var guest = Guests[0];
        guest.World.Do(() => guest.Game.TournamentManager.Initialize());
        Press(guest, "gui_btn_ok");
        Assert.True(WaitFor(() => guest.IsInMenu, 20), Describe(guest));
        Assert.Equal(1, guest.Game.TournamentManager.Tickets);
        Assert.Null(guest.Game.Variables.SavedRoomData);
    }

    /// <summary>They fill the table, or don't come.</summary>
    [Theory, InlineData(3, true), InlineData(2, false)]
    public void Who_is_alone_plays_against_three_residents(int residents, bool come)
    {
        // A table takes four. With one guest, three residents fill it and the match begins; two
        // would leave a place empty, so none of them may set out.
        var visits = new Visits(residents, Rooms.Inside, Backend.Residents, static _ => { });
        Stepped = visits.Step;
        Invite(1);
        Search();
        // Where nobody is to come, the wait has to run its whole length before it counts as a no.
        Assert.Equal(come, WaitFor(() => Guests[0].IsPlaying, 50));
        Assert.Equal(come, visits.Away > 0);
    }
}
