/*
 * Plays through what well-meaning people do around a table: cancel a count, leave and return, be
 * sent away, restart the program or change the device. Each test invites guests from LobbyTests,
 * acts through their buttons or their StartupManager, and compares the names of the rooms they end
 * up in. Time passes for them only in Wait, WaitFor and Press, so the seconds are simulated ones.
 * Whoever is to return as the same person needs the same data folder.
 */
using Mercavia.Engine;
using Mercavia.Server;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Lobbies;

/// <summary>People who mean no harm and change their minds.</summary>
public sealed class HonestTests : LobbyTests
{
    /// <summary>
    /// Only PressAnything asks for this, and no test here calls it.
    /// </summary>
    protected override bool IsOfThisTest(Guest guest, Selectable control) => false;

    /// <summary>
    /// Null while he sits at no table.
    /// </summary>
    static JoinedRoom? TableOf(Guest guest) => guest.Game.Context.Get<RoomClient>()!.Room;

    /// <summary>At the last moment. It takes them ten seconds to come back through the menu, and there are residents.</summary>
    /// <param name="people">Who cancel. One alone finds the other still there when he is back.</param>
    [Theory, InlineData(2, 2), InlineData(1, 1)]
    public void Friends_who_cancel_a_count_play_with_each_other_all_the_same(int people, int often)
    {
        Invite(2);
        using var visits = new Visits(4, Rooms.Inside, Backend.Residents, _ => { });
        // Wait calls this for each tenth of a second, so the residents move on only while the
        // guests do.
        Stepped = visits.Step;
        foreach (var guest in Guests)
            Press(guest, control => guest.IsMenuButton(control, EventSource.WndMainMenuNewSoloGameBtn));
        // One round more than there are cancellations: with often = 2 they cancel in rounds 0 and
        // 1, and round 2 runs on into the match.
        for (int times = 0; times <= often; times++)
        {
            // Both in the first round, later those who cancelled. Who stayed at the table has no
            // Play to press.
            var coming = Guests.Where(guest => TableOf(guest) == null).ToList();
            coming.ForEach(guest => Press(guest, Play));
            Assert.True(WaitFor(() => Guests.All(guest => TableOf(guest)?.Countdown != null), 25), Describe(Guests[0]));
            Wait(times == 0 ? 7 : 1);
            if (times < often)
                foreach (var guest in Guests.Take(people))
                    Press(guest, "gui_btn_cancel");
            Wait(9);
        }
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 30), Describe(Guests[0]));
        // Both would also be playing if residents had filled a table for each, so the names have
        // to agree.
        Assert.Equal(TableOf(Guests[0])!.Name, TableOf(Guests[1])!.Name);
    }

    [Fact]
    public void A_friend_comes_by_the_number_of_a_private_table_as_often_as_he_likes()
    {
        var (host, friend) = Open();
        // Read once: the same number has to stay good for all eight visits.
        string number = host.Game.StartupManager.IdForJoin!;
        for (int visit = 0; visit < 8; visit++)
        {
            Come(friend, host, number);
            friend.World.Do(() => friend.Game.StartupManager.LeaveGame(GameState.MainMenu));
            Assert.True(WaitFor(() => friend.IsInMenu, 20), Describe(friend));
        }
    }

    /// <param name="pause">Seconds until he comes back by the table's number; 0 for who is invited.</param>
    [Theory, InlineData(0), InlineData(60)]
    public void Whom_the_host_has_sent_away_can_be_called_back(double pause)
    {
        var (host, friend) = Open();
        string number = host.Game.StartupManager.IdForJoin!;
        Come(friend, host, number);
        host.World.Do(() => host.Game.StartupManager.CurrentRoomSettings!.RemovePlayerFromSlot(1));
        Assert.True(WaitFor(() => TableOf(friend) == null, 10), Describe(friend));
        // An invited friend tries after 3 seconds, the other after 60. Both then come by the
        // number, so what differs is whether an invitation or the time has let him in again.
        Wait(Math.Max(3, pause));
        if (pause == 0)
            host.World.Do(() => host.Game.StartupManager.CurrentRoomSettings!.Invite(friend.Game.UserInfo.MasterId));
        Come(friend, host, number);
    }

    /// <param name="isFirst">He has set the table.</param>
    [Theory, InlineData(true), InlineData(false)]
    public void Who_starts_again_and_again_with_the_name_of_a_table_comes_to_the_same(bool isFirst)
    {
        // Outlives the program, so that each new Invite with it brings back the same person.
        using var folder = new DataFolder();
        var restless = Invite(folder.Path);
        var other = Invite();
        foreach (var guest in isFirst ? new[] { restless, other } : [other, restless])
            Meet(guest);
        for (int i = 0; i < 6; i++)
        {
            // Killed in rounds 0, 2 and 4, and closed in good order in the others.
            Lose(restless, isKilled: i % 2 == 0);
            // Until the program has started.
            Wait(7);
            // Lose has disposed of the old world, so the variable must take the new guest.
            Meet(restless = Invite(folder.Path));
            Assert.True(WaitFor(() => TableOf(other)?.Name == TableOf(restless)?.Name, 10), Describe(restless));
        }
    }

    /// <summary>The game there notices it only when the match begins.</summary>
    [Fact]
    public void Who_takes_his_other_device_while_the_service_counts_plays_there()
    {
        using var folder = new DataFolder();
        using var other = new DataFolder();
        Guest[] guests = [Invite(folder.Path), Invite()];
        foreach (var guest in guests)
        {
            Press(guest, control => guest.IsMenuButton(control, EventSource.WndMainMenuNewSoloGameBtn));
            Press(guest, Play);
        }
        Assert.True(WaitFor(() => guests.All(guest => TableOf(guest)?.Countdown != null), 25), Describe(guests[0]));
        Wait(5);
        // Only the keys are copied. They make the second device the same person, while the first
        // one goes on running.
        foreach (string key in Directory.GetFiles(folder.Path, "device-key*"))
            File.Copy(key, Path.Combine(other.Path, Path.GetFileName(key)), true);
        var there = Invite(other.Path);
        // Nobody presses anything there: the match has to find him.
        Assert.True(WaitFor(() => there.IsPlaying, 40), Describe(there));
        Assert.Equal(TableOf(guests[1])!.Name, TableOf(there)!.Name);
    }

    /// <summary>
    /// The name is fixed, so whoever calls this looks for the same table.
    /// </summary>
    void Meet(Guest guest)
    {
        guest.World.Do(() => guest.Game.StartupManager.MeetAt("harbour"));
        Assert.True(WaitFor(() => TableOf(guest) != null, 20), Describe(guest));
    }

    (Guest Host, Guest Friend) Open()
    {
        Invite(2);
        Press(Guests[0], control => Guests[0].IsMenuButton(control, EventSource.WndMainMenuNewPrivateTableBtn));
        Assert.True(WaitFor(() => Guests[0].Game.StartupManager.IdForJoin != null, 20), Describe(Guests[0]));
        return (Guests[0], Guests[1]);
    }

    /// <summary>
    /// Waits for the host's view of the table, not the friend's: he is there when the host counts
    /// two.
    /// </summary>
    void Come(Guest friend, Guest host, string number)
    {
        friend.World.Do(() => friend.Game.StartupManager.JoinRoom(number));
        Assert.True(
            WaitFor(() => host.Game.StartupManager.CurrentRoomSettings!.RoomPlayersSettings.PlayerCount == 2, 20),
            Describe(friend)
        );
    }
}
