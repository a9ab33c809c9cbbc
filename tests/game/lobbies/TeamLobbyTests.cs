using Mercavia.Engine;

namespace Mercavia.Tests.Lobbies;

/// <summary>Pairs of friends who find each other.</summary>
public sealed class TeamLobbyTests : LobbyTests
{
    const string Play = "createroom_btn_create_matchmaking";

    [Fact]
    public void Two_pairs_that_search_at_the_same_moment_play_against_each_other()
    {
        OpenPairs();
        foreach (var guest in Guests)
            Press(guest, Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 60), Describe(Guests[0]));
        var room = Guests[0].Game.StartupManager.CurrentRoomSettings!;
        var sides = room.RoomPlayersSettings.RoomPlayerInfos.ToDictionary(seat => seat.GameServiceId!, seat => seat.SlotIndex / 2);
        Assert.Equal(sides[Name(0)], sides[Name(1)]);
        Assert.Equal(sides[Name(2)], sides[Name(3)]);
        Assert.True(room.GameModeSettings is { ModeTwoWithTwo: true, BetValue: > 0 });
    }

    [Theory]
    [InlineData(0), InlineData(1), InlineData(2), InlineData(3)]
    public void Who_vanishes_in_the_countdown_keeps_nobody_from_going_on(int who)
    {
        OpenPairs();
        foreach (var guest in Guests)
            Press(guest, Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.Game.StartMatchTimerHandler.IsInitialized), 40), Describe(Guests[0]));
        Lose(Guests[who]);
        Wait(30);
        foreach (var guest in Guests)
        {
            Assert.False(guest.IsPlaying || guest.Game.StartMatchTimerHandler.IsInitialized);
            Assert.True(guest.Clickable.Count > 0, Describe(guest));
        }
    }

    [Fact]
    public void Friends_choose_the_same_region()
    {
        Invite(2);
        var (host, friend) = (Guests[0], Guests[1]);
        var asia = PhotonPvpRegionSettingRepository.GetRegionDef(PvpRegionSetting.Asia);
        host.World.Do(() => new SavePvpRegionSettingCommand(host.Game.Context, asia).Execute());
        Assert.True(WaitFor(() => host.Game.RealtimeMultiplayerBackend.CurrentRegionCode == "asia", 20), Describe(host));
        Meet(host, friend);
        Assert.True(WaitFor(() => friend.Game.PvpRegionSettingProvider.EqualsSelectedPvpRegionSetting(asia), 10), Describe(friend));
        Assert.Equal("asia", friend.Game.RealtimeMultiplayerBackend.CurrentRegionCode);
    }

    [Fact]
    public void Whatever_is_pressed_there_is_a_way_out_and_only_matches_cost_chips() => PressAnything(4);

    protected override bool IsOfThisTest(Guest guest, Selectable control) =>
        control.Object.GetInParents<TeamLobbyView>() != null || IsTeam(guest, control);

    static bool IsTeam(Guest guest, Selectable control) => guest.IsMenuButton(control, EventSource.WndMainMenuNewTeamGameBtn);

    string Name(int guest) => Guests[guest].Game.UserInfo.MasterId;

    /// <summary>Two hosts, each with a friend who has come by the table's number.</summary>
    void OpenPairs()
    {
        Invite(4);
        Meet(Guests[0], Guests[1]);
        Meet(Guests[2], Guests[3]);
    }

    void Meet(Guest host, Guest friend)
    {
        Press(host, control => IsTeam(host, control));
        Assert.True(WaitFor(() => host.Game.StartupManager.IdForJoin != null, 20), Describe(host));
        friend.World.Do(() => friend.Game.StartupManager.JoinRoom(host.Game.StartupManager.IdForJoin!));
        Assert.True(WaitFor(() => IsOpen(friend), 20), Describe(friend));
    }

    static bool IsOpen(Guest guest) => guest.Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndWithBetAndFriend);
}
