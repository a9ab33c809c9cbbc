/*
 * Plays through the lobby as a guest and checks which analytics events end up in a file. The
 * constructor writes a configuration that names the file into a data folder, Invite brings in a
 * guest who uses that folder, and Told reads the file back as one text per line, name first and
 * then the parameters. The configuration therefore has to be in place before Invite is called.
 * PlayMatch holds the long way through a tournament match, while the last test checks a single
 * event without a game.
 */
using System.Numerics;
using System.Text.Json.Nodes;
using Mercavia.Engine;
using Mercavia.Server;
using Mercavia.Tests.App;
using Mercavia.Tests.Lobbies;

namespace Mercavia.Tests.Platform;

/// <summary>What is told of somebody who plays a match of the week's tournament.</summary>
public sealed class EventsFileTests : LobbyTests, IDisposable
{
    const string File = "events.jsonl";

    readonly DataFolder _folder = new();

    public EventsFileTests()
    {
        // Ahead is a difference, not a fixed time: the clock starts from the chosen Sunday noon
        // and runs on, whatever day the tests are run.
        Clock.Ahead = new DateTime(2030, 1, 6, 12, 0, 0, DateTimeKind.Utc) - DateTime.UtcNow;
        _folder["config.json"] = $$"""{"analytics":true,"eventsFile":"{{File}}"}""";
    }

    /// <summary>The events by their names, with what they say.</summary>
    string[] Told =>
        [
            .. _folder[File]
                .Split('\n', StringSplitOptions.RemoveEmptyEntries)
                .Select(line => JsonNode.Parse(line)!)
                .Select(line => $"{line["name"]} {line["parameters"]!.ToJsonString()}"),
        ];

    /// <summary>
    /// The class names IDisposable again, so a call through the interface lands here and not in the
    /// base class. The base is disposed first, and the folder its guests write to goes last.
    /// </summary>
    void IDisposable.Dispose()
    {
        Dispose();
        _folder.Dispose();
    }

    protected override bool IsOfThisTest(Guest guest, Selectable control) => false;

    [Fact]
    public void A_match_is_told_from_its_stake_to_its_end()
    {
        PlayMatch();
        var cup = Guests[0].Game.TournamentManager.Tournament!;
        string stake = $$"""{"TournamentId":"{{cup.TournamentId}}","TicketsPrice":1}""";
        // The list is compared whole, so a missing, extra or misplaced event fails the test.
        // Start, Return and Start again come from PlayMatch cancelling the first attempt, and one
        // purchase is told twice, as a booster and as a shop item.
        Assert.Equal(
            [
                $"ScreenLevel:Tournament:PlayerProperties:Start {stake}",
                $"ScreenLevel:Tournament:PlayerProperties:Return {stake}",
                $"ScreenLevel:Tournament:PlayerProperties:Start {stake}",
                """ScreenLevel:DiceSkin:Played {"SkinId":"Skin01","DiceId":"dice_01"}""",
                """ScreenLevel:ChartacterSkin:Played {"SkinId":"Skin01","ChartacterId":"character_01"}""",
                $$"""ScreenLevel:Online:Start {"NumberOfPlayers":4,"Boosters":true,"Time":"QuickGame","BetValue":0,"MapName":"{{cup.Data.Map}}"}""",
                """ScreenLevel:Booster:Double:Buy {"Amount":3,"BetValue":0,"Time":"quickgame","Mode":"single","Table":"private"}""",
                """ScreenShop:Gadgets:Buy {"PackId":"booster_double","Amount":3}""",
                """ScreenLevel:Emotion:Used {"PackId":"pack_00","EmotionId":"smile_01"}""",
            ],
            Told
        );
    }

    [Fact]
    public void Whoever_plays_at_his_own_table_with_a_gamepad_is_counted()
    {
        Invite(_folder.Path);
        var guest = Guests[0];
        guest.World.Do(() =>
        {
            guest.World.Input.Connect(new Gamepad(4, ""));
            guest.Game.StartupManager.StartGameWithoutBetMode();
        });
        // The table's id has to exist before the button that copies it is invoked below.
        Assert.True(WaitFor(() => guest.Game.StartupManager.IdForJoin != null, 20), Describe(guest));
        Wait(1);
        guest.World.Do(() =>
            guest.Game.LobbyUIManager.UIBinder.GetBindedSource(EventSource.WndDummyNoBetPanelTableIdButton, "0")!.Invoke()
        );
        Press(guest, "lobby_txt_hotseat");
        Press(guest, Play);
        Assert.True(WaitFor(() => guest.IsPlaying, 30), Describe(guest));
        // Only the first three events are compared, as more may follow once the match runs.
        Assert.Equal(
            ["Gamepad:Activated {}", """ScreenLobby:ID:Copy {"Mode":"NoBet"}""", """ScreenLobby:Club:Create {"BetValue":0}"""],
            Told.Take(3)
        );
        // Long enough for the gamepad's timer to run out. Contains is used because other events
        // may come before it.
        Wait(600);
        Assert.Contains("Gamepad:TimerFinished {}", Told);
    }

    [Fact]
    public void Who_has_not_asked_for_it_finds_no_file()
    {
        // Replaces the configuration from the constructor: analytics stays on but no file is
        // named, and then no service is registered at all.
        _folder["config.json"] = """{"analytics":true}""";
        Invite(_folder.Path);
        Assert.Null(Guests[0].Game.Context.Get<IAnalyticsService>());
    }

    /// <summary>
    /// The bet is looked at first: without one the table is private even with a friend. With a bet,
    /// the friend decides between friends and solo.
    /// </summary>
    [Theory]
    [InlineData(true, true, "friends")]
    [InlineData(true, false, "solo")]
    [InlineData(false, true, "private")]
    public void A_booster_tells_at_which_table_it_was_bought(bool hasBet, bool isWithFriend, string table)
    {
        var match = new GameModeSettings { ModeWithBet = hasBet, ModeWithFriend = isWithFriend };
        Assert.Equal(table, new GadgetPurchasedEvent("", 1, match).GetDataCollection()["Table"]);
    }

    void PlayMatch()
    {
        var visits = new Visits(3, Rooms.Inside, Backend.Residents, static _ => { });
        Invite(_folder.Path);
        var guest = Guests[0];
        Press(guest, control => guest.IsMenuButton(control, EventSource.WndMainMenuTournamentBtn));
        Press(guest, Play);
        Assert.True(WaitFor(() => guest.Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndTournamentMatch), 20));
        Press(guest, Play);
        // Gives the stake back, which accounts for the Return between the two Start events.
        Press(guest, "gui_btn_cancel");
        // Set only after the cancel: until then nothing moves the visits along, so the first
        // attempt can still be called off.
        Stepped = visits.Step;
        Press(guest, Play);
        Assert.True(WaitFor(() => guest.Game.StartupManager.GamePlayManager?.GameView != null, 90), Describe(guest));
        Wait(5);
        var match = guest.Game.StartupManager.GamePlayManager!;
        guest.World.Do(() =>
        {
            // Bought and sent through the match's own managers, not by pressing controls, and in
            // the order in which the test expects the events.
            Assert.True(match.GadgetsManager.Purchaser.Purchase(GadgetID.Double));
            match.UIManager.Show(new EmojiPanel(Vector3.Zero));
            match.UIManager.UIBinder.GetBindedSource(EventSource.WndGameHudSmileBtn, "1")!.Invoke();
        });
        // Leaving has to bring the guest back to the menu, so the match is over before the file is
        // read.
        guest.World.Do(() => guest.Game.StartupManager.LeaveGame(GameState.Exit));
        Assert.True(WaitFor(() => guest.IsInMenu, 30), Describe(guest));
    }
}
