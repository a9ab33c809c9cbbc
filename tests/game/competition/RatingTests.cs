/*
 * Drives the leaderboard window from end to end: a game run talks to an in-process backend over a
 * line that can be made to fail, and both are built anew for each test. The tests act inside the
 * world through Do, then step frames with Until, since answers from the backend come later. Open
 * brings up the day's table, and View and Own search the live scene for the window and the
 * player's row. The last test needs no window and feeds award tables straight to their factory.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Competition;

public sealed class RatingTests : IDisposable
{
    /// <summary>So late that the day's rivals have something.</summary>
    readonly ShiftedClock _clock = new(hour: 12);
    readonly BackendService _backend;
    readonly GameRun _run;

    /// <summary>No leaderboard can be read.</summary>
    bool _isWet;

    /// <summary>
    /// Makes the cloud function at the end of this class known before the first run is built, so
    /// that scripts can call "test.play" by name.
    /// </summary>
    static RatingTests() => CloudFunctions.Register(typeof(RatingTests));

    public RatingTests()
    {
        _backend = new BackendService(time: _clock);
        // The line asks this function about each operation. It reads _isWet at that moment, so a
        // test can break and mend the connection midway; null lets the call through.
        _run = new GameRun(
            new BackendLine(_backend, (operation, _) => _isWet && operation == "GetLeaderboard" ? throw new HttpRequestException() : null)
        );
        _run.Until(() => _run.IsReady);
    }

    public void Dispose()
    {
        // The run goes first because its line still leads to the backend.
        _run.Dispose();
        _backend.Dispose();
    }

    [Fact]
    public void A_player_finds_his_new_place_with_its_prize_and_a_new_table_when_the_day_ends()
    {
        Open();
        Assert.Null(Own!.LeaderboardPlace);
        // The window is closed so that the second Open shows it afresh, after the new sum has been
        // sent.
        _run.World.Do(() => _run.Services.LobbyUIManager.EscapeTopWindow());

        _run.World.Do(() =>
            _run.Services.GameService.ExecuteCloudScript(new CloudScript<int, Nothing>("test.play").WithPayload(99_000_000))
        );
        Open();
        _run.Until(() => Own?.LeaderboardPlace == 1);
        Assert.Equal(["2K", "50"], Own!.Prizes.Select(prize => prize.Count));

        // Noon plus 13 hours is one o'clock on the next day, so the day's table has changed.
        _clock.Ahead += TimeSpan.FromHours(13);
        _run.World.Do(() => _run.Services.GameDays.Follow());
        // The pattern asks for a row without a place. Own?.LeaderboardPlace == null would also
        // hold while no row is there at all.
        _run.Until(() => Own is { LeaderboardPlace: null }, step: 60);
    }

    [Fact]
    public void The_best_are_shown_as_the_player_wants_to_see_them_now()
    {
        Open();
        int Pawns() => View!.Daily.Object.GetAllInChildren<CanvasPawn>().Count();
        bool Says(string sum) => View!.Daily.Object.GetAllInChildren<PrizeSums>().Any(line => line.Things.Any(thing => thing.Count == sum));
        Assert.Equal((3, true), (Pawns(), Says("2K")));

        _run.World.Do(() => Localization.SetLanguage("ja-JA"));
        _run.World.Do(() => _run.Services.Variables.DoHideAvatars = true);
        // Both settings change while the window stays open, so the rows on show must follow: the
        // three pawns go and 2K turns into 2 000.
        Assert.Equal((0, true, false), (Pawns(), Says("2 000"), Says("2K")));
    }

    [Fact]
    public void What_he_has_played_at_another_device_counts_for_the_month()
    {
        bool isPlayed = false;
        _run.World.Do(() =>
            _run.Services.GameService.ExecuteCloudScript(
                new CloudScript<int, Nothing>("test.play").WithPayload(1).OnSuccess(() => isPlayed = true)
            )
        );
        _run.Until(() => isPlayed);
        // What was read at the start is old by then.
        _run.World.Step(31);
        _run.World.Do(() => _run.Services.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndLeaderBoard));
        _run.Until(() => View!.Chips.Object.GetAllInChildren<Engine.Text>().Any(text => text.Content == "Matches this month: 1 of 5"));
    }

    [Fact]
    public void Only_a_list_that_is_there_can_be_folded()
    {
        _isWet = true;
        _run.World.Do(() => _run.Services.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndLeaderBoard));
        var fold = View!.Chips.ShowTop;
        // The button may be judged once the failure is logged; before that it could be hidden
        // merely because nothing has arrived.
        _run.Until(() => _run.Has("#leaderboards load failed"));
        Assert.False(fold.Object.Active);
        _isWet = false;
        _run.World.Do(() => View.Tabs.SwitchToTab(0));
        _run.Until(() => fold.Object.Active);
        // Rows that are in the scene but not in use are left out of the count.
        int Rows() => View!.Chips.Object.GetAllInChildren<LeaderboardPlayer>().Count(row => row.IsUsing);
        _run.World.Do(fold.Click);
        _run.Until(() => Rows() == 4);
    }

    /// <summary>The table may be written by hand: what makes no sense ends its list.</summary>
    [Theory]
    [InlineData(
        """{"D":[{"From":1,"To":1,"Awards":[{"Type":"ch","Value":1000}]},{"From":"2","To":"10","Awards":[{"Type":"ch","Value":"500"}]}]}""",
        "From:1; To:1; Awards:[{Type:ch; Value:1000},] From:2; To:10; Awards:[{Type:ch; Value:500},]"
    )]
    [InlineData("""{"D":[{"From":1,"To":3,"Awards":[]},{"From":4},{"From":5,"To":6,"Awards":[]}]}""", "From:1; To:3; Awards:[]")]
    [InlineData(
        """{"D":[{"From":1,"To":1,"Awards":[{"Type":"SD","Value":5},{"Type":"ch","Value":"many"},{"Type":"gg","Value":1}]}]}""",
        "From:1; To:1; Awards:[{Type:SD; Value:5},]"
    )]
    public void Awards_end_where_they_make_no_sense(string json, string expected)
    {
        // Numbers may come as 2 or "2". An entry without To ends the list, so the sound entry 5 to
        // 6 behind it is lost too, and the value "many" likewise ends its awards after the first.
        Assert.Equal(expected, string.Join(' ', new RatingAwardsFactory().Create(json)["D"]));
        IReadOnlyDictionary<string, IReadOnlyList<LeaderboardAward>>? built = null;
        var steps = new RatingAwardsFactory().CreateCoroutine(json, awards => built = awards);
        // The stepwise way must hand over its result with the last step and not earlier, and it
        // must equal what Create gives at once.
        while (steps.MoveNext())
            Assert.Null(built);
        Assert.Equal(expected, string.Join(' ', built!["D"]));
    }

    void Open()
    {
        _run.World.Do(() => _run.Services.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndLeaderBoard));
        _run.World.Do(() => View!.Tabs.SwitchToTab(2));
        // The player's row appears some frames after the tab is chosen, and callers read Own right
        // away.
        _run.Until(() => Own != null);
    }

    UILeaderboard? View => _run.World.Scenes.Top.Select(root => root.GetInChildren<UILeaderboard>()).FirstOrDefault(view => view != null);

    /// <summary>
    /// Searched anew on each use, because rows are filled again when data arrives; null until the
    /// player's row is in use.
    /// </summary>
    LeaderboardPlayerData? Own =>
        View?.Daily.Object.GetAllInChildren<LeaderboardPlayer>().FirstOrDefault(row => row.IsUsing && row.Data.IsMe)?.Data;

    /// <summary>
    /// Stands for one finished match: the payload goes to the day's sum and one match to the month,
    /// whatever the payload is.
    /// </summary>
    [CloudFunction("test.play")]
    static void Play(BackendCall call, int fortune)
    {
        call.Statistics.Raise(call.PlayerId, "Daily", fortune);
        call.Statistics.Add(call.PlayerId, "MonthlyGamesPlayed", 1);
    }
}
