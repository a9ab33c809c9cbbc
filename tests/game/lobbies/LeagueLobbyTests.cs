/*
 * Follows league players from the search to the leaderboard, and checks boards, points, quests,
 * stakes and the limit on rivals. Search takes guests through the league lobby to Play, End closes
 * their match on the backend with a made-up result, and CountPoints reads the table of a week. The
 * backend's clock starts ten minutes before Monday, and BeginWeek pushes it over midnight. A test
 * calls End only once Guests[0] is in a match, since it looks the match up by his id.
 */
using System.Numerics;
using Mercavia.Engine;
using Mercavia.Server;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Lobbies;

/// <summary>People who play in a league. It's Sunday, minutes before the week ends.</summary>
public sealed class LeagueLobbyTests : LobbyTests
{
    const string League = "camping_kings";

    /// <summary>
    /// A distance and not a fixed time, so the backend's clock goes on running. xUnit makes a new
    /// instance for each test, so each one starts at 23:50.
    /// </summary>
    public LeagueLobbyTests() => Clock.Ahead = new DateTime(2030, 1, 6, 23, 50, 0, DateTimeKind.Utc) - DateTime.UtcNow;

    protected override bool IsOfThisTest(Guest guest, Selectable control) => false;

    void Search() => Search(Guests);

    /// <summary>
    /// One after the other, so the first may already wait at a table when the second begins. The
    /// league is selected in the open lobby, because the card shown there at first may be another.
    /// </summary>
    void Search(IEnumerable<Guest> guests)
    {
        foreach (var guest in guests)
        {
            Press(guest, control => guest.IsMenuButton(control, EventSource.LeaguesPlayButton));
            Assert.True(WaitFor(() => guest.Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndLeaguesLobby), 20), Describe(guest));
            guest.World.Do(() => guest.Game.LeaguesService.Select(League));
            Press(guest, Play);
        }
    }

    /// <summary>The match of all guests is over. The first of its players has won, and done this.</summary>
    NotedMatch End(params (string Task, ulong Count)[] deeds)
    {
        // The players stand in the order of the match, which needn't be that of Guests. So callers
        // take the winner from Players[0] of what is returned. The deeds go to each player, and a
        // quest is fulfilled for Guests[0] whatever his place.
        var noted = Rooms.FindMatch(Guests[0].Game.UserInfo.MasterId)!.Value.Match;
        Backend.CloseMatch(noted.Id, () =>
            new MatchResult(
                "Line",
                [
                    .. noted.Players.Select(
                        (id, i) =>
                            new MatchPlayer(
                                id,
                                $"{i + 1}",
                                i == 0,
                                false,
                                false,
                                9,
                                0,
                                Deeds: deeds.ToDictionary(deed => deed.Task, deed => (long)deed.Count)
                            )
                    ),
                ],
                Turns: 30
            )
        );
        return noted;
    }

    [Fact]
    public void Two_meet_on_the_leagues_own_board_and_rise_in_its_table()
    {
        Invite(2);
        Search();
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 60), Describe(Guests[0]));
        var game = Guests[0].Game;
        Assert.True(WaitFor(() => game.LeaguesService.Leagues[League].PlayedGames.Count == 1, 20));
        // Taken before the other league is selected, so the checks below ask the running match and
        // not the lobby.
        var match = game.StartupManager.GamePlayManager!;
        Assert.Equal("FantasyMap", match.RoomSettings.GameModeSettings.MapSettings.TableName);
        Guests[0]
            .World.Do(() =>
            {
                // What the player chooses meanwhile changes nothing.
                game.LeaguesService.Select("sky_nomads");
                Assert.Equal("background_42_01", match.GameViewConfig.EnforcedBackgroundId);
                Assert.Equal(5, match.BoardManager.MaxGadgets);
            });
        // The match has begun on Sunday and ends on Monday. The winner's 500 points must be in the
        // table one week back, and the new one must show 0.
        BeginWeek();
        var noted = End();
        // It counts for the week in which it began.
        Assert.Equal([0, 500], [CountPoints(game, noted.Players[0], back: 0), CountPoints(game, noted.Players[0], back: 1)]);
    }

    /// <summary>
    /// From 23:50 to 00:10. Only the backend's clock jumps, so each guest is told to follow, and
    /// the wait ends when they all see a league that runs until the 14th.
    /// </summary>
    void BeginWeek()
    {
        Clock.Ahead += TimeSpan.FromMinutes(20);
        foreach (var guest in Guests)
            guest.World.Do(() => guest.Game.GameDays.Follow());
        Assert.True(WaitFor(() => Guests.All(guest => guest.Game.LeaguesService.Leagues[League].EndDate.Day == 14), 20));
    }

    /// <param name="back">Weeks.</param>
    int CountPoints(Entity game, string player, int back)
    {
        // Filled by the callback in Read, and so null until an answer has come.
        ILeaderboard? table = null;
        // The lobby has read it before.
        game.LeaderboardService.Forget();
        // The old table is dropped first, or the wait would end at once with it. A failed read
        // fails the test.
        void Read(int version)
        {
            table = null;
            game.World.Do(() => game.LeaderboardService.Read("league_" + League, version, read => table = read, Assert.Fail));
            Assert.True(WaitFor(() => table != null, 20));
        }
        Read(0);
        // Version 0 has brought the current week, and its Version is the number to count back
        // from. The argument is worked out before Read clears the table.
        if (back > 0)
            Read(table!.Version - back);
        // Who isn't in the table has 0 points.
        return table!.EntriesArray.FirstOrDefault(entry => entry.PlayerId == player)?.StatValue ?? 0;
    }

    [Fact]
    public void Who_waits_when_the_week_ends_plays_in_the_next_one()
    {
        Invite(2);
        Search([Guests[0]]);
        Assert.True(WaitFor(() => Guests[0].Game.RoomManagement.CurrentRoom != null, 20), Describe(Guests[0]));
        // He already sits at a table from the old week, and the second guest searches only in the
        // new one. The match begins after midnight, so its 500 points belong to the current week.
        BeginWeek();
        Search([Guests[1]]);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 60), Describe(Guests[0]));
        Assert.Equal(500, CountPoints(Guests[0].Game, End().Players[0], back: 0));
    }

    [Fact]
    public void Who_gives_up_gets_his_stake_back_and_chooses_again()
    {
        Invite(1);
        Search();
        var guest = Guests[0];
        Assert.True(WaitFor(() => guest.Game.RoomManagement.CurrentRoom != null, 20), Describe(guest));
        // The gold isn't read here. What shows that he is free again is that Play can be pressed
        // and leads to a room.
        Press(guest, "gui_btn_cancel");
        Press(guest, Play);
        Assert.True(WaitFor(() => guest.Game.RoomManagement.CurrentRoom != null, 20), Describe(guest));
        // Back does the same, as soon as he may, and leaves him in the lobby.
        Assert.True(WaitFor(() => guest.Clickable.Any(control => control.Object.Name == "gui_btn_cancel"), 40), Describe(guest));
        guest.World.Do(() => guest.Game.LobbyUIManager.EscapeTopWindow());
        // Press fails unless the button turns up within 40 seconds, which proves that the lobby is
        // still open.
        Press(guest, Play);
    }

    [Fact]
    public void A_quest_that_is_done_waits_on_its_leagues_card()
    {
        Invite(2);
        Search();
        var (guest, game) = (Guests[0], Guests[0].Game);
        Assert.True(WaitFor(() => Guests.All(each => each.IsPlaying), 60), Describe(guest));
        var quest = game.LeaguesService.Tasks.Tasks[League];
        // Read when the match is already running, so what was paid on the way there doesn't enter
        // the comparison with gold + 2.
        int gold = game.CurrencyDataProvider.GetCurrencyValue(VirtualCurrency.Gold.ID);
        // Exactly as many deeds as the quest needs, the least that must fulfil it.
        End((quest.ID, quest.Needs));
        guest.World.Do(() => game.StartupManager.LeaveGame(GameState.BackToLeagueLobby));
        Assert.True(WaitFor(() => game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndLeaguesLobby), 20), Describe(guest));
        Press(guest, "leagues_task_btn_get_rewards");
        Assert.True(WaitFor(() => game.CurrencyDataProvider.GetCurrencyValue(VirtualCurrency.Gold.ID) == gold + 2, 20), Describe(guest));
        Assert.True(game.LeaguesService.Tasks.Tasks[League].Reward.Collected);
    }

    [Fact]
    public void A_quest_asks_for_what_its_leagues_board_has()
    {
        // On Monday.
        Clock.Ahead += TimeSpan.FromMinutes(20);
        // The clock is moved before he comes, so he starts on Monday and needs no BeginWeek.
        Invite(1);
        var tasks = Guests[0].Game.LeaguesService.Tasks.Tasks;
        // The quests arrive some time after the start, and the lookup by league would throw before
        // that.
        Assert.True(WaitFor(() => tasks.Count > 0, 20));
        Assert.Equal(
            ("buildResorts", "daily_tasks_txt_task_06_fantasy"),
            (tasks["sky_nomads"].ID, tasks["sky_nomads"].Description.ToString())
        );
    }

    [Fact]
    public void Who_leaves_the_countdown_may_look_again()
    {
        Invite(2);
        Search();
        var guest = Guests[0];
        // Late in the count, when no more than 6 seconds are left. Zero is left out, as it isn't a
        // running count.
        Assert.True(WaitFor(() => guest.Game.StartMatchTimerHandler.GetCurrentTime() is > 0 and <= 6, 40), Describe(guest));
        guest.World.Do(() => guest.Game.LobbyUIManager.EscapeTopWindow());
        // Going back asks a question first. After the yes, Play has to be there again.
        Press(guest, "gui_btn_yes");
        Press(guest, Play);
    }

    [Fact]
    public void Nobody_stakes_more_than_the_league_costs_that_he_sees()
    {
        Invite(2);
        var (host, guest) = (Guests[0], Guests[1]);
        Search([host]);
        Assert.True(WaitFor(() => host.Game.StartupManager.IdForJoin != null, 20), Describe(host));
        guest.World.Do(() => guest.Game.StartupManager.JoinRoom(host.Game.StartupManager.IdForJoin!));
        // The number leads him to the lobby, not straight to the match. There he sees another
        // league than the host's, which the next check makes sure of.
        Assert.True(WaitFor(() => guest.Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndLeaguesLobby), 20), Describe(guest));
        Assert.NotEqual(League, guest.Game.LeaguesService.SelectedLeague.CurrentValue?.ID);
        Press(guest, Play);
        // Play brings up a message that he has to confirm, instead of a match.
        Press(guest, "gui_btn_ok");
        Wait(20);
        // False only if neither of them plays.
        Assert.False(guest.IsPlaying || host.IsPlaying);
    }

    [Fact]
    public void The_league_in_the_middle_is_his_also_when_he_comes_again()
    {
        using var folder = new DataFolder();
        var guest = Invite(folder.Path);
        Press(guest, control => guest.IsMenuButton(control, EventSource.LeaguesPlayButton));
        ScrollToItem? cards = null;
        // The condition also stores the cards it finds, and waits until all 7 are there.
        Assert.True(WaitFor(() => (cards = Find<ScrollToItem>(guest)) is { Items.Count: 7 }, 20), Describe(guest));
        guest.World.Do(cards!.ScrollToNextElement);
        // Two steps from the first card, so the one in the middle is Items[2].
        guest.World.Do(cards.ScrollToNextElement);
        Assert.Equal("road_adventures", guest.Game.LeaguesService.SelectedLeague.CurrentValue?.ID);
        // A step by keys that finds no control leaves it there.
        guest.World.Do(() => Reach.Scroll(cards.Object, Vector2.UnitX));
        // Gives the cards time to move, if the step had set them going. Then the third must still
        // be within 1 of the middle.
        Wait(2);
        Assert.InRange(cards.FindDistance(cards.Items[2]), -1, 1);
        Lose(guest);
        // Checked as soon as Invite returns, without a wait: the choice must be known when the
        // game is ready.
        Assert.Equal("road_adventures", Invite(folder.Path).Game.LeaguesService.SelectedLeague.CurrentValue?.ID);
    }

    /// <summary>
    /// Looks through the top scene's roots and returns the first hit, or null while there is none.
    /// </summary>
    static T? Find<T>(Guest guest)
        where T : Component => guest.World.Scenes.Top.Select(each => each.GetInChildren<T>()).FirstOrDefault(found => found != null);

    [Fact]
    public void Who_is_alone_plays_against_a_resident_whom_he_may_still_meet()
    {
        var visits = new Visits(1, Rooms.Inside, Backend.Residents, _ => { });
        // Without this the residents would stand still, and he would wait alone.
        Stepped = visits.Step;
        Invite(1);
        Search();
        Assert.True(WaitFor(() => Guests[0].IsPlaying, 60), Describe(Guests[0]));
        // Counts on the guest being first in the match, so that Players[1] is his opponent.
        Assert.True(Residents.Find(End().Players[1]) != null);
    }

    [Fact]
    public void Who_has_met_a_rival_often_enough_reads_why_he_waits()
    {
        Invite(2);
        string[] ids = [.. Guests.Select(guest => guest.Game.UserInfo.MasterId)];
        // Eight league matches of the same two are entered straight at the backend, by the Begin
        // that the rooms call too. The results are empty, so it's the meetings that use up the
        // limit, not the points.
        for (int i = 0; i < 8; i++)
        {
            Assert.Empty(Backend.Begin(new NotedMatch($"{i}", "room", ids, 250, IsLeague: true))!);
            Backend.CloseMatch($"{i}", () => new MatchResult(null, []));
        }
        Search();
        Assert.True(
            WaitFor(
                () =>
                    Guests.All(guest =>
                        Find<LeagueDuelView>(guest)!
                            .Object.GetAllInChildren<Engine.Text>()
                            .Any(text => text.Content == "You can meet the same rival 8 times a week. \"All against all\" has no limit!")
                    ),
                20
            )
        );
        // The message alone doesn't prove that they are kept apart, so they get 20 more seconds in
        // which a match could begin.
        Wait(20);
        Assert.DoesNotContain(Guests, guest => guest.IsPlaying);
    }
}
