/*
 * Plays whole matches between guests of a lobby to see what becomes of a player who was away, lost
 * his program or changed his device. A test seats its guests, through PlayTogether at a common
 * table or through Begin in a match for chips, then breaks a line or ends a program and lets the
 * test's time run. A lost guest is replaced by inviting anew on the same data folder, which makes
 * the new program the same user with what he had saved; a cut guest stays the same object and is
 * mended. Conditions given to WaitFor are polled, and some of them press buttons as they look.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;
using Mercavia.Tests.Lobbies;

namespace Mercavia.Tests.Match;

/// <summary>A whole game whose player was away while his opponent left for good.</summary>
public sealed class ReturnTests : LobbyTests
{
    /// <summary>
    /// The numbers are seconds between the rival's leaving and the return. Up to 60 the absent
    /// player still finds himself the winner, at 400 he doesn't, but in all cases he must reach the
    /// menu.
    /// </summary>
    [Theory]
    [InlineData(false, 1, true)]
    [InlineData(false, 4, true)]
    [InlineData(false, 12, true)]
    [InlineData(true, 2, true)]
    [InlineData(true, 60, true)]
    // The table didn't wait so long.
    [InlineData(false, 400, false)]
    [InlineData(true, 400, false)]
    public void Who_comes_back_to_an_empty_table_learns_the_end_and_finds_to_the_menu(bool isKilled, double seconds, bool wins)
    {
        using var folder = new DataFolder();
        var (last, other) = PlayTogether(folder);
        if (isKilled)
            Lose(last);
        else
            Cut(last);
        // The rival goes of his own will while the other is away, so the match must end without
        // anybody there to see it.
        other.World.Do(() => other.Game.StartupManager.LeaveGame(GameState.Exit));
        Wait(seconds);
        if (isKilled)
            last = Invite(folder.Path);
        else
            Mend();

        // Kept outside the poll because the victory may show in one look and be gone in the next,
        // once the button has closed the match.
        bool hasWon = false;
        bool IsHome()
        {
            // This is read before the button is pressed below: pressing it leads to the menu,
            // where the finished match can no longer be asked for its winner.
            hasWon |= last.Game.StartupManager.GamePlayManager is { IsGameOver: true } match && match.GetWinners(WinType.Last)![0].IsMine;
            last.World.Do(() =>
            {
                if (last.Clickable.FirstOrDefault(control => control.Object.Name == "gui_btn_ok") is { } ok)
                    Guest.Press(ok);
            });
            return last.IsInMenu;
        }
        Assert.True(WaitFor(IsHome, 20), Describe(last));
        Assert.Equal(wins, hasWon);
        // A room still saved here would be one to go back to at the next start, though its match
        // is over.
        Assert.Null(last.Game.Variables.SavedRoomData);
    }

    [Fact]
    public void Whose_line_breaks_again_and_again_after_a_new_start_plays_on()
    {
        using var folder = new DataFolder();
        var (last, other) = PlayTogether(folder);
        Lose(last);
        last = Invite(folder.Path);
        // A manager without a GameView is still catching up, so waiting for the manager alone
        // would start the cuts too early.
        Assert.True(WaitFor(() => last.Game.StartupManager.GamePlayManager is { GameView: not null }, 30), Describe(last));
        // Nine breaks of half a second with two seconds between them make about 22 seconds in
        // which he barely has time to settle.
        for (int i = 0; i < 9; i++)
        {
            Cut(last);
            Wait(.5);
            Mend();
            Wait(2);
        }
        // A guest without a match counts as 0, so the comparison below fails for him instead of
        // throwing.
        int Length(Guest guest) => guest.Game.StartupManager.GamePlayManager?.History.Length ?? 0;
        // Taken from the rival, who was never cut. The returned one must get more than three
        // decisions past this and also be level with the rival, so a board that merely caught up
        // once isn't enough.
        int before = Length(other);
        Assert.True(WaitFor(() => Length(last) > before + 3 && Length(last) == Length(other), 120), $"{Describe(last)}\n\n{Length(other)}");
    }

    /// <param name="isOpen">The game on the first one still runs.</param>
    /// <param name="delay">Milliseconds that a message takes to him.</param>
    [Theory, InlineData(false), InlineData(true), InlineData(false, PvpRegionSetting.Asia, 100)]
    public void Who_goes_on_at_another_device_is_led_back_to_his_match(
        bool isOpen,
        PvpRegionSetting region = PvpRegionSetting.Auto,
        int delay = 0
    )
    {
        using var folder = new DataFolder();
        using var other = new DataFolder();
        var first = Invite(folder.Path);
        var rival = Invite();
        foreach (var guest in new[] { first, rival })
        {
            // Declared inside the loop, so that each guest waits for his own answer and not for
            // that of the guest before him.
            bool isSaved = false;
            guest.World.Do(() =>
                guest.Game.PvpRegionSettingProvider.SaveSelectPvpRegionSetting(
                    PhotonPvpRegionSettingRepository.GetRegionDef(region),
                    success => isSaved = success
                )
            );
            Assert.True(WaitFor(() => isSaved, 20));
        }
        // Set after the regions are saved, so the saving itself isn't slowed. The service asks
        // this function, which gives 100 in the Asian case and 0 in the others.
        Rooms.Delay = () => delay;
        // The key files alone make the second device the same user. Whatever else the first folder
        // holds stays behind, so the second can't know of the match from its own disk.
        foreach (string key in Directory.GetFiles(folder.Path, "device-key*"))
            File.Copy(key, Path.Combine(other.Path, Path.GetFileName(key)));
        Begin(first, rival);
        string user = first.Game.UserInfo.MasterId;
        // When isOpen is true the first program goes on running in the seat that the second one is
        // about to take.
        if (!isOpen)
            Lose(first);
        Wait(10);
        var second = Invite(other.Path, greets: true);
        Assert.Equal(user, second.Game.UserInfo.MasterId);
        Assert.True(WaitFor(() => second.Game.StartupManager.GamePlayManager is { GameView: not null }, 30), Describe(second));
        // Twenty seconds more show that he stays in the room and isn't put out again after the
        // board has appeared.
        Wait(20);
        Assert.True(second.IsPlaying && second.Game.RealtimeMultiplayerBackend.IsInsideRoom, Describe(second));
        // The menu had a question for him.
        Assert.False(second.Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndModalDialog), Describe(second));
        // Whoever has left it isn't led there again.
        second.World.Do(() => second.Game.StartupManager.LeaveGame(GameState.Exit));
        Wait(2);
        // Leaving came first, then the end of the program. In the other order the new start would
        // rightly lead him back.
        Lose(second);
        second = Invite(other.Path);
        // The wait is expected to fail: for 8 seconds the new start must not become busy with
        // joining anything.
        Assert.False(WaitFor(() => second.Game.StartupManager.IsBusy, 8), Describe(second));
        // The last part needs a first device that was shut during the old match, and it's played
        // for one region setting only.
        if (isOpen || region != PvpRegionSetting.Auto)
            return;
        // The first device remembers the old one.
        Begin(second, Invite());
        // Remembered before the program ends, to tell the new table from the one that the first
        // folder still knows.
        string? table = second.Game.StartupManager.IdForJoin;
        Lose(second);
        first = Invite(folder.Path);
        Assert.True(WaitFor(() => first.Game.StartupManager.GamePlayManager is { GameView: not null }, 30), Describe(first));
        // Being in some match isn't enough, since the first folder was last used at the old table.
        // It must be the one begun on the second device.
        Assert.Equal(table, first.Game.StartupManager.IdForJoin);
    }

    /// <summary>Both were cut off for as long as somebody has to wait before he may claim his victory.</summary>
    [Fact]
    public void Who_is_back_first_hasnt_waited_for_the_other()
    {
        Invite(2);
        var (first, second) = (Guests[0], Guests[1]);
        Begin(first, second);
        Wait(20);
        Cut(first);
        Cut(second);
        // A claim after such a wait would succeed against a rival who is gone. Here the claimant
        // was away himself for the same time, so it mustn't count.
        Wait(130);
        Mend();
        // The button is tried at each look, because it may appear only some time after the line is
        // mended.
        bool IsBack(Guest guest)
        {
            guest.TryPress(control => control.Object.Name == "disconnect_btn_reconnect");
            return guest.IsPlaying && guest.Game.RealtimeMultiplayerBackend.IsInsideRoom;
        }
        Assert.True(WaitFor(() => IsBack(first), 30), Describe(first));
        first.World.Do(() => first.Game.GameplayMessaging.SendEvent(MessageCode.ForceGameEnd, null, EventReceivers.All));
        Wait(3);
        // WinType.None is the judge's word for a match that hasn't ended, so the claim was turned
        // down.
        Assert.Equal(WinType.None, Judge(first).WinType);
    }

    [Fact]
    public void Who_leans_back_as_his_rival_is_gone_isnt_thrown_out()
    {
        Invite(2);
        var (victim, rival) = (Guests[0], Guests[1]);
        Begin(victim, rival);
        Wait(10);
        Lose(rival);
        // He neither decides nor claims anything for five minutes, and must still be seated in the
        // room.
        Wait(300);
        Assert.True(victim.IsPlaying && victim.Game.RealtimeMultiplayerBackend.IsInsideRoom, Describe(victim));
    }

    [Fact]
    public void Who_goes_as_his_match_begins_plays_whatever_he_has_still_to_read()
    {
        Invite(2);
        var victim = Guests[0];
        foreach (var guest in Guests)
        {
            PlaySolo(guest);
        }
        // With a tenth of a second on each message, the service has the match before the player's
        // program has heard of it.
        Rooms.Delay = static () => 100;
        // The service is asked, not the guest, for this catches the moment when the match exists
        // but he may still be leaving the queue.
        Assert.True(WaitFor(() => Rooms.FindMatch(victim.Game.UserInfo.MasterId) != null, 60));
        // He turns back and confirms it, too late. The later press on the other button puts away
        // whatever message is left, and then he must be playing.
        victim.World.Do(victim.Game.ScreenManager.HomeNavigation);
        victim.TryPress(control => control.Object.Name == "gui_btn_yes");
        Wait(10);
        victim.TryPress(control => control.Object.Name == "gui_btn_ok");
        Assert.True(WaitFor(() => victim.IsPlaying, 30), Describe(victim));
    }

    /// <summary>They play for chips.</summary>
    void Begin(params Guest[] guests)
    {
        foreach (var guest in guests)
        {
            // All are sent to play before anybody is waited for, since none of them could begin
            // alone.
            PlaySolo(guest);
        }
        Assert.True(WaitFor(() => guests.All(guest => guest.IsPlaying), 60), Describe(guests[0]));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Who_comes_back_believes_the_log_and_not_the_master_whether_the_match_is_over(bool isOver)
    {
        using var folder = new DataFolder();
        var (last, other) = PlayTogether(folder);
        Lose(last);
        var client = other.Game.Context.Get<RoomClient>()!;
        // The room must have passed to the one who stayed, or his change of its state below
        // wouldn't be a master's.
        Assert.True(WaitFor(() => client.Room is { IsMaster: true }, 10));
        // A claim counts only after the watch's patience is over. Without a claim ten seconds of
        // absence are enough.
        Wait(isOver ? VictoryWatch.Patience : 10);
        // In one case the end is an event of the match, in the other merely a property of the room
        // that says Finished. The returned player must take the first for an end and not the
        // second.
        other.World.Do(() =>
        {
            if (isOver)
                other.Game.GameplayMessaging.SendEvent(MessageCode.ForceGameEnd, null, EventReceivers.All);
            else
                client.SetProperties(new Dictionary<string, object?> { [MatchmakingConst.StateKey] = (int)RoomState.Finished });
        });
        Wait(2);
        last = Invite(folder.Path);
        Assert.True(
            WaitFor(() => last.Game.StartupManager.GamePlayManager is { GameView: not null } match && match.IsGameOver == isOver, 30),
            $"{Describe(last)}\n\nThe other: {Describe(other)}"
        );
        // The saved room goes with a match that is over and stays with one that isn't, so that he
        // could come back again.
        Assert.Equal(isOver, last.Game.Variables.SavedRoomData == null);
    }

    (Guest Last, Guest Other) PlayTogether(DataFolder folder)
    {
        var last = Invite(folder.Path);
        var other = Invite();
        // The same name brings both into one room. They press Play only when each sees two
        // players, else one might start without the other.
        foreach (var guest in Guests)
            guest.World.Do(() => guest.Game.StartupManager.MeetAt("table"));
        Assert.True(
            WaitFor(() => Guests.All(guest => guest.Game.StartupManager.CurrentRoomSettings?.RoomPlayersSettings.PlayerCount == 2), 20)
        );
        foreach (var guest in Guests)
            Press(guest, Play);
        Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 60));
        // The match gets fifteen seconds of play, so the tests built on this don't begin at its
        // very first decision.
        Wait(15);
        return (last, other);
    }

    protected override bool IsOfThisTest(Guest guest, Selectable control) => false;
}
