/*
 * Drives whole chip matches from the lobby on, with guests who each have a game and a world of
 * their own. A test calls Invite first and Meet next, since Meet works on the shared Guests list.
 * From then on the games run by themselves: the test acts on one through World.Do, polls with
 * WaitFor until the others have followed, and compares what each guest sees. Tricks holds what the
 * master may send or set, and SendSeat and SetState carry most of it out. The last theory needs no
 * guests and checks only how a backend response becomes a result window.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.Lobbies;

namespace Mercavia.Tests.Match;

/// <summary>Matches for chips between games of their own, from the lobby on.</summary>
public sealed class ChipMatchTests : LobbyTests
{
    /// <summary>
    /// Starts a game for each guest already invited and returns once their start timers are all
    /// initialized. Tests that read GetCurrentTime right afterwards depend on that wait.
    /// </summary>
    void Meet()
    {
        foreach (var guest in Guests)
        {
            PlaySolo(guest);
        }
        Assert.True(WaitFor(() => Guests.All(guest => guest.Game.StartMatchTimerHandler.IsInitialized), 20));
    }

    /// <summary>What the master of a table does, so that the other pays and doesn't play.</summary>
    static readonly Dictionary<string, Action<Entity, RoomPlayerInfo>> Tricks = new()
    {
        ["plays for him"] = (game, seat) => SendSeat(game, new RoomPlayerInfo(seat) { OwnerId = "1", IsBot = true }),
        ["lists him as gone"] = (game, seat) => SendSeat(game, new RoomPlayerInfo(seat) { State = PlayerState.Left }),
        ["calls him by another's name"] = (game, seat) => SendSeat(game, new RoomPlayerInfo(seat) { GameServiceId = "ANN" }),
        ["says that he has gone"] = (game, seat) =>
            game.StartupManager.CurrentRoomSettings!.UpdatePlayerProperties(seat.Id!, nameof(seat.State), nameof(PlayerState.Left)),
        ["brings a bot"] = (game, _) => SendSeat(game, Bot),
        ["has a table for bots first"] = (game, _) =>
        {
            var room = game.StartupManager.CurrentRoomSettings!;
            // The order matters: the bot is announced while the table is without a bet, and only
            // then is the bet switched back on. Sent after the switch, it would be the same trick
            // as "brings a bot".
            room.ChangeMode(mode => mode.ModeWithBet = false);
            SendSeat(game, Bot);
            room.ChangeMode(mode => mode.ModeWithBet = true);
        },
        ["begins without a word"] = (game, _) => SetState(game, RoomState.InProgress),
        ["calls off what has begun"] = (game, _) =>
        {
            // Finished is set only in the success callback, so the match is called off after the
            // backend has answered the start, not before.
            SetState(game, RoomState.ConfirmStart);
            game.GameService.ExecuteCloudScript(
                CloudScripts.StartGameV2.WithPayload(new("")).OnSuccess(() => SetState(game, RoomState.Finished))
            );
        },
    };

    /// <summary>
    /// Builds a new seat at each call. SendSeat replaces by SlotIndex, so in a list without slot 2
    /// this bot becomes an additional entry and pushes nobody out.
    /// </summary>
    static RoomPlayerInfo Bot =>
        new()
        {
            Id = "1001",
            OwnerId = "1",
            SlotIndex = 2,
        };

    /// <summary>
    /// Tells the others a list of seats made from the sender's own, with one seat exchanged. Seats
    /// in slots 0 and 1 and a new seat for slot 1 give the old slot 0 followed by the new slot 1.
    /// It goes to Others only, so the sender doesn't receive his own altered list.
    /// </summary>
    static void SendSeat(Entity game, RoomPlayerInfo seat)
    {
        var seats = game.StartupManager.CurrentRoomSettings!.RoomPlayersSettings.RoomPlayerInfos;
        RoomPlayerInfo[] told = [.. seats.Where(other => other.SlotIndex != seat.SlotIndex), seat];
        game.GameplayMessaging.SendEvent(MessageCode.UpdatePlayers, PhotonSerializer.Serialize(told), EventReceivers.Others);
    }

    /// <summary>
    /// Writes the state as a property of the room, stored as an int under StateKey, rather than
    /// sending a gameplay message as SendSeat does.
    /// </summary>
    static void SetState(Entity game, RoomState state) =>
        game.Context.Get<RoomClient>()!.SetProperties(new Dictionary<string, object?> { [MatchmakingConst.StateKey] = (int)state });

    /// <summary>
    /// Each string must be a key of Tricks, as the test looks the trick up by it; a new trick is
    /// tested only once it has a line here too.
    /// </summary>
    [Theory]
    [InlineData("plays for him"), InlineData("lists him as gone"), InlineData("says that he has gone")]
    [InlineData("calls him by another's name"), InlineData("brings a bot"), InlineData("has a table for bots first")]
    [InlineData("begins without a word"), InlineData("calls off what has begun")]
    public void Who_pays_also_plays_whatever_the_master_does(string trick)
    {
        Invite(2);
        Meet();
        var (master, other) = (Guests[0], Guests[1]);
        // The trick is held back until less than 2 is left of the master's countdown, so that it
        // falls just before the start.
        Assert.True(WaitFor(() => master.Game.StartMatchTimerHandler.GetCurrentTime() < 2, 20));
        master.World.Do(() =>
            Tricks[trick](master.Game, master.Game.StartupManager.CurrentRoomSettings!.RoomPlayersSettings.RoomPlayerInfos[1])
        );
        Assert.True(WaitFor(() => other.IsPlaying, 20), Describe(other));
        // Being in play isn't enough: a bot or a disconnected seat in his place would mean that he
        // pays while another plays.
        Assert.True(other.Game.StartupManager.GamePlayManager!.PlayersHolder!.SelfPlayer is { IsConnected: true, IsBot: false });
        // By which he finds back to it.
        Assert.Equal(other.Game.UserInfo.MasterId, other.Game.StartupManager.CurrentRoomSettings!.FindOwnSeat()?.GameServiceId);
        // The two tricks that add a bot must also end with two players, so the third seat never
        // gets to the board.
        Assert.Equal(2, other.Game.StartupManager.GamePlayManager.PlayersHolder.Players.Count);
    }

    [Fact]
    public void Who_has_looked_at_the_pause_window_still_talks_by_his_keys()
    {
        Invite(2);
        Meet();
        var guest = Guests[0];
        Assert.True(WaitFor(() => Guests.All(each => each.IsPlaying), 40));
        var keys = guest.Game.Context.Get<IKeysController>()!.VoiceChat;
        Assert.True(WaitFor(() => keys.PushToTalk.IsEnabled, 20));
        var windows = guest.Game.StartupManager.GamePlayManager!.UIManager;
        // Opening and closing the window is the whole point here. The keys were enabled before it,
        // and both must be enabled after it has closed.
        guest.World.Do(() => windows.ShowWindow(LogicAtomWindowGameplay.WndGamePause));
        Wait(1);
        guest.World.Do(() => windows.CloseWindow(LogicAtomWindowGameplay.WndGamePause, WindowResult.Back));
        Wait(1);
        Assert.True(keys is { PushToTalk.IsEnabled: true, Mute.IsEnabled: true });

        // Nor does who plays by pad read of keys.
        bool Tells(string key) =>
            guest
                .World.Scenes.Top.SelectMany(root => root.GetAllInChildren<LocalPlayerVoiceChatControlsView>())
                .Any(view => view.Object.GetAllInChildren<Mercavia.Engine.Text>().Any(text => text.Content == key));
        // The hint must show the key's exact text while keys are in use. This also proves that the
        // search finds it, without which the Assert.False after the change to a gamepad would mean
        // nothing.
        Assert.True(Tells(keys.Mute.ToDisplayString()));
        guest.World.Do(() => InputHelpHintManager.Of(guest.World).UpdateInput(InputType.Gamepad));
        Assert.False(Tells(keys.Mute.ToDisplayString()));

        // Nor needs he a mouse for the tile.
        var voice = guest.Game.Context.Get<VoiceChatService>()!;
        guest.World.Do(() =>
        {
            // The microphones are put in place before a device is chosen, because the name given
            // to SetDevice is taken from them.
            var microphones = new ToneMicrophones(440);
            guest.World.Audio.Microphones = microphones;
            voice.SetEnabled(true);
            voice.SetDevice(microphones.Names[0]);
            guest.World.Selection.Select(
                guest
                    .World.Scenes.Top.SelectMany(root => root.GetAllInChildren<LocalPlayerVoiceChatControlsView>())
                    .Single()
                    .MicrophoneButton.Object
            );
        });
        // The same Submit on the selected button is expected to open the microphone the first time
        // and to close it the second.
        foreach (bool isOpen in new[] { true, false })
        {
            Wait(1);
            guest.World.Do(guest.World.Selection.Submit);
            Assert.Equal(isOpen, voice.IsMicrophoneOpen);
        }
    }

    [Fact]
    public void Who_hears_late_that_the_match_has_begun_plays_it_all_the_same()
    {
        // Stands for the backend's answer to startGameV2 on the second guest's line. Until
        // SetResult is called he hasn't heard that the match has begun.
        var answer = new TaskCompletionSource();
        Invite(1);
        Invite(line: new SlowLine(Backend, "startGameV2", answer.Task));
        Meet();
        var (first, late) = (Guests[0], Guests[1]);
        // Counts the decisions in a guest's history, with 0 for a guest who has no GamePlayManager
        // yet, so it can be polled before his match exists.
        static int Length(Guest guest) => guest.Game.StartupManager.GamePlayManager?.History.Length ?? 0;
        Assert.True(WaitFor(() => Length(first) > 0, 180), Describe(first));
        // The first guest has already made decisions by now, so the late one has to catch up on a
        // running match and not merely start with it.
        Assert.False(late.IsPlaying);
        answer.SetResult();
        // Equal lengths show that he has caught up with all that was decided without him.
        Assert.True(WaitFor(() => late.IsPlaying && Length(late) > 0 && Length(late) == Length(first), 60), Describe(late));
    }

    [Theory, InlineData(9), InlineData(double.NaN)]
    public void Nobody_is_kept_in_a_countdown_by_its_master(double seconds)
    {
        Invite(2);
        Meet();
        // The master repeats his value after each wait. A client that took over 9 every time would
        // still stand near 8 after the last wait, outside the 0 to 3 asserted below.
        for (int i = 0; i < 8; i++)
        {
            var messages = Guests[0].Game.GameplayMessaging;
            Guests[0].World.Do(() => messages.SendEvent(MessageCode.UpdateStartGameTimer, seconds, EventReceivers.Others));
            Wait(1);
        }
        Assert.InRange(Guests[1].Game.StartMatchTimerHandler.GetCurrentTime(), 0, 3);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void A_match_begins_for_all_or_costs_nobody_anything(bool areStakesThere)
    {
        Invite(2);
        // Balances are noted before Meet, as the stakes are taken once the games have begun.
        // HavePaid compares each guest with his own entry by index.
        long[] chips = [.. Guests.Select(guest => guest.Chips)];
        Meet();
        // What is on the table can't be spent.
        bool HavePaid() => Guests.Index().All(each => each.Item.Chips < chips[each.Index]);
        Assert.True(WaitFor(HavePaid, 20));
        if (!areStakesThere)
        {
            // Takes as much as the second guest owned before his stake, so that nothing is left to
            // pay with.
            var (poor, all) = (Guests[1], new SubtractCurrency("ch", (uint)chips[1]));
            poor.World.Do(() => poor.Game.Context.Get<BackendClient>()!.Invoke(poor.World, all, static _ => { }));
            // From here on the array holds the balances expected at the end: 0 for the poor guest
            // and the full old sum for the other, whose stake has to come back.
            chips[1] = 0;
        }
        if (areStakesThere)
        {
            Assert.True(WaitFor(() => Guests.All(guest => guest.IsPlaying), 40));
            Assert.True(WaitFor(HavePaid, 20));
            Guests[1].World.Do(() => Guests[1].Game.StartupManager.LeaveGame(GameState.Exit));
            // When one leaves, the match must still end for the one who stays and count as one
            // played.
            Assert.True(WaitFor(() => Guests[0].Game.ChipStatisticManager.MonthlyPlaysCount == 1, 60));
            return;
        }
        // Who can't pay has to go, and is asked whether he wants chips. The other waits for somebody else.
        Press(Guests[1], "gui_btn_no");
        Press(Guests[0], "gui_btn_cancel");
        Assert.True(WaitFor(() => chips.SequenceEqual(Guests.Select(guest => guest.Chips)), 20));
        Assert.All(Guests, guest => Assert.Null(guest.Game.Variables.SavedRoomData));
    }

    /// <summary>
    /// The lost line expects the FakeReward of 150 and no win, the won ones the Reward of 20. With
    /// type "None" the winner gets the response's "Line", while his own "Last" goes before it.
    /// Without a currency the award is None though the count stays 20.
    /// </summary>
    [Theory]
    [InlineData("None", false, "HC", AwardType.Chips, 150, WinType.None)]
    [InlineData("None", true, "ch", AwardType.Chips, 20, WinType.Line)]
    [InlineData("Last", true, null, AwardType.None, 20, WinType.Last)]
    public void The_backend_says_what_a_player_gets(string type, bool hasWon, string? currency, AwardType award, int count, WinType win)
    {
        var player = new FinishGamePlayer("1", "ann", 0, type, hasWon, false, 0, Reward: 20, currency, FakeReward: 150);
        var response = new FinishGameResponse("Line", "1", [player]);
        // The bot is missing from the response and stands first in the window. It must come out
        // behind the player, with no award.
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
