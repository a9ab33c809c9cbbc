using Mercavia.Engine;
using Mercavia.Tests.Lobbies;

namespace Mercavia.Tests.Match;

/// <summary>Matches for chips between games of their own, from the lobby on.</summary>
public sealed class ChipMatchTests : LobbyTests
{
    [Theory, InlineData(true), InlineData(false)]
    public void A_match_begins_for_all_or_costs_nobody_anything(bool areStakesThere)
    {
        Invite(2);
        long[] chips = [.. Guests.Select(guest => guest.Chips)];
        foreach (var guest in Guests)
        {
            Press(guest, control => guest.IsMenuButton(control, EventSource.WndMainMenuNewSoloGameBtn));
            Press(guest, "createroom_btn_create_matchmaking");
        }
        Assert.True(WaitFor(() => Guests.All(guest => guest.Game.StartMatchTimerHandler.IsInitialized), 20));
        // What is on the table can't be spent.
        bool HavePaid() => Guests.Index().All(each => each.Item.Chips < chips[each.Index]);
        Assert.True(WaitFor(HavePaid, 20));
        if (!areStakesThere)
            Guests[1].World.Do(() => Guests[1].Game.BetManager.CancelReadyToStart());
        if (areStakesThere)
        {
            Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 40));
            Assert.True(WaitFor(HavePaid, 20));
            Guests[1].World.Do(() => Guests[1].Game.StartupManager.LeaveGame(GameState.Exit));
            Assert.True(WaitFor(() => Guests[0].Game.ChipStatisticManager.MonthlyPlaysCount == 1, 60));
            return;
        }
        foreach (var guest in Guests)
            Press(guest, "gui_btn_ok");
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsInMenu), 20));
        Assert.True(WaitFor(() => chips.SequenceEqual(Guests.Select(guest => guest.Chips)), 20));
        Assert.All(Guests, guest => Assert.Null(guest.Game.Variables.SavedRoomData));
    }

    [Theory]
    [InlineData("""{"awardType":"HC","fakeReward":150}""", AwardType.Chips, 150, WinType.None)]
    [InlineData("""{"awardType":"ch","reward":20,"win":true}""", AwardType.Chips, 20, WinType.Line)]
    [InlineData("""{"WinType":1,"win":true}""", AwardType.None, 0, WinType.Last)]
    public void The_backend_says_what_a_player_gets(string player, AwardType award, int count, WinType win)
    {
        var response = JsonParser.Deserialize<FinishGameResponse>(
            $$"""{"winFeedbackType":"Line","players":[{{player.Insert(1, "\"playfabId\":\"ann\",")}}]}"""
        )!;
        var bot = new Winner { PlayerSlot = "1001" };
        var result = response.Settle(new ResultWindowData([bot, new Winner { PlayerSlot = "1", PlayfabId = "ann" }], false, false, null));
        Assert.Equal(
            [("1", award, count, win), ("1001", AwardType.None, 0, WinType.None)],
            result.Winners.Select(line => (line.PlayerSlot!, line.Award_type, line.Award_count, line.WinType))
        );
        Assert.True(result.IsPublicTable);
    }

    protected override bool IsOfThisTest(Guest guest, Selectable control) => false;
}
