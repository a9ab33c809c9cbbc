/*
 * Runs a game against an in-process BackendService and checks how calls, sign-in, player data and
 * server time behave between them. A test may pass an answer function that replaces the reply to
 * chosen requests, or throws to imitate a broken connection. Work on the game goes through
 * World.Do, after which Until lets the game run until the expected effect shows. Callbacks write
 * what happened into the shared list _seen, whose content and order are then compared.
 */
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Backend;

public sealed class GatewayTests : IDisposable
{
    readonly ShiftedClock _clock = new();
    readonly BackendService _backend;
    readonly List<string> _seen = [];

    public GatewayTests() => _backend = new(time: _clock);

    public void Dispose() => _backend.Dispose();

    /// <summary>
    /// Returns a game that is already signed in and ready. The answer function sees the start-up
    /// requests too, so it has to return null for what it does not mean to change, which leaves the
    /// request to the backend.
    /// </summary>
    GameRun Start(Func<string, string, string?>? answer = null)
    {
        var run = new GameRun(new BackendLine(_backend, answer));
        run.Until(() => run.IsReady);
        return run;
    }

    /// <summary>
    /// The result is itself JSON text placed as a string inside the envelope, so its quotes are
    /// escaped once more here.
    /// </summary>
    static string Reply(string result) => Newtonsoft.Json.JsonConvert.SerializeObject(new { Value = new { Result = result } });

    [Fact]
    public void Calls_made_before_the_sign_in_follow_it_in_their_order()
    {
        // The game is built without Start, because that would wait for the sign-in which these
        // calls have to precede. The first 16 characters of a body are {"Name":"Early1", so the
        // name lies at 9 to 15. A call without a session key leaves a text that can't match any of
        // the names.
        using var run = new GameRun(new BackendLine(_backend, (name, body) =>
            {
                if (name == "RunFunction" && body.Contains("Early"))
                    _seen.Add(body.Contains("sessionKey") ? body[..16] : "without a session");
                return null;
            }));
        // One empty step lets the game begin without giving it time to finish the sign-in.
        run.World.Step(0);
        run.World.Do(() =>
        {
            foreach (string name in new[] { "Early1", "Early2", "Early3" })
                run.Services.GameService.ExecuteCloudScript(new CloudScript(name));
        });
        run.Until(() => _seen.Count == 3);
        Assert.Equal(["Early1", "Early2", "Early3"], _seen.Select(body => body[9..15]));
    }

    /// <summary>
    /// With "dead" the connection fails each time, so 2 repeats make 3 sends. Any answer at all,
    /// even an error, an empty one or one of the wrong type, ends the call after 1 send although
    /// repeats are left.
    /// </summary>
    [Theory]
    [InlineData("dead", 0, 1, "failure,end,backend error")]
    [InlineData("dead", 2, 3, "failure,end,backend error")]
    [InlineData("""{"error":"Too poor"}""", 2, 1, "failure Too poor,end")]
    [InlineData("""{"resultJSON":"7"}""", 2, 1, "success 7,end")]
    [InlineData("""{"resultJSON":"\"seven\""}""", 2, 1, "failure,end")]
    [InlineData("{}", 0, 1, "failure,end")]
    [InlineData("", 0, 1, "failure,end")]
    public void A_call_is_repeated_only_when_it_got_no_answer(string answer, uint repeats, int sends, string outcome)
    {
        // The increment sits in a condition that is true in any case, so that each request for
        // "Test" is counted before the answer is chosen.
        int sent = 0;
        using var run = Start(
            (_, body) =>
                !body.Contains("\"Test\"") ? null
                : ++sent > 0 && answer == "dead" ? throw new HttpRequestException("Connection refused")
                : Reply(answer)
        );
        // Error texts other than "Too poor" are reduced to "failure", so the test does not depend
        // on their wording. The position of "end" shows that it follows success or failure but
        // comes before the backend error.
        run.World.Do(() =>
            run.Services.GameService.ExecuteCloudScript(
                new CloudScript<int>("Test")
                    .MakeSeveralAttempts(repeats)
                    .OnSuccess(value => _seen.Add($"success {value}"))
                    .OnFailure(error => _seen.Add(error == "Too poor" ? "failure Too poor" : "failure"))
                    .OnPlayFabError(_ => _seen.Add("backend error"))
                    .OnAnyResult(() => _seen.Add("end"))
            )
        );
        // The number of expected events is the number of parts in the outcome:
        // "failure,end,backend error" waits for three.
        run.Until(() => _seen.Count == outcome.Split(',').Length);
        Assert.Equal((sends, outcome), (sent, string.Join(",", _seen)));
        // The message for the player belongs to the lost connection alone; an error that the
        // function itself reports must not show it.
        Assert.Equal(answer == "dead", run.Has("#error.playfab: Unreachable (Connection refused)\n\nApiEndpoint: RunFunction"));
    }

    [Fact]
    public void Who_signs_in_finds_nothing_of_the_player_before_him()
    {
        // The lambda uses the variable before Start has returned, so it needs a value first. It is
        // not touched until "Test" is called, and by then it is assigned.
        GameRun run = null!;
        using var game = run = Start(
            (_, body) =>
            {
                if (!body.Contains("\"Test\""))
                    return null;
                // The new sign-in begins while the call is still unanswered, so a good reply
                // reaches a game that has moved on. It has to count as a failure, or one player
                // would get the result of another.
                run.Services.GameService.Login();
                return Reply("""{"resultJSON":"7"}""");
            }
        );
        const LogicAtomWindowLobby Tasks = LogicAtomWindowLobby.WndDailyTasks;
        run.World.Do(() =>
        {
            // Something is left waiting for the first player, so that the zero at the end proves
            // that it was cleared.
            run.Services.WaitingThings.Set(Tasks, DayOfWeek.Monday, 3);
            run.Services.GameService.ExecuteCloudScript(
                new CloudScript("Test").OnSuccess(() => _seen.Add("success")).OnFailure(() => _seen.Add("failure"))
            );
        });
        // The failure may come before the new sign-in is complete, so both are awaited before the
        // state is checked.
        run.Until(() => _seen.Count > 0 && run.Services.GameService.IsLoggedIn);
        Assert.Equal(["failure"], _seen);
        Assert.Equal(0, run.Services.WaitingThings.Count(Tasks));
    }

    [Theory]
    [InlineData("""{"resultJSON":"{}"}""")]
    [InlineData("""{"resultJSON":"{}","secretHash":"12"}""")]
    public void A_forged_price_ends_the_game(string forged)
    {
        // A Sunday, on which the tournament is on.
        _clock.Ahead = new DateTime(2030, 1, 6, 12, 0, 0, DateTimeKind.Utc) - DateTime.UtcNow;
        // The first price has to be genuine, to show that the request works and raises its event.
        // The answer function reads this flag on each request, so the forgery can be switched on
        // later.
        bool isForged = false;
        using var run = Start((_, body) => isForged && body.Contains("getTournamentBet") ? Reply(forged) : null);
        var cups = run.Services.TournamentManager;
        run.Until(() => cups.Tournament != null);
        // The handler is attached after the tournament has loaded and right before the first
        // request, so one entry stands for one accepted price.
        cups.BetDataObtained += () => _seen.Add("price");
        run.World.Do(cups.RequestBet);
        run.Until(() => _seen.Count == 1);
        isForged = true;
        run.World.Do(cups.RequestBet);
        // No event can be awaited for a refused price, so the test waits for a button to appear.
        // The single entry in _seen then shows that the second price was not announced.
        run.Until(() => run.Buttons.Any());
        Assert.Single(_seen);
        Assert.Equal("true", run.World.Preferences.GetString("AccountFatalError"));
    }

    [Fact]
    public void Values_come_by_key_and_the_missing_ones_as_defaults()
    {
        // Four cases in one request: "7" is read as 7, an empty text gives 0, the broken list "[1"
        // gives null, and the key "d" is missing from the reply and gives null too. None of them
        // keeps the others or OnDone from being called.
        using var run = Start((name, _) => name == "GetTitleData" ? """{"Value":{"a":"7","b":"","c":"[1"}}""" : null);
        run.World.Do(() =>
            new RequestManyTitleDataCommand(run.Context)
                .OnKey<int>("a", value => _seen.Add($"a {value}"))
                .OnKey<int>("b", value => _seen.Add($"b {value}"))
                .OnKey<List<int>>("c", value => _seen.Add($"c {value == null}"))
                .OnKey<string>("d", value => _seen.Add($"d {value == null}"))
                .OnDone(() => _seen.Add("done"))
                .Execute()
        );
        run.Until(() => _seen.Contains("done"));
        Assert.Equal(["a 7", "b 0", "c True", "d True", "done"], _seen);
    }

    [Fact]
    public void A_list_in_the_player_s_data_is_written_and_read_back()
    {
        // The count is the last operand, so just reads of the key "list" raise it. The first four
        // fail and the fifth goes through, which means that the reader has to repeat its request
        // by itself.
        int reads = 0;
        using var run = Start(
            (name, body) =>
                name == "GetUserData" && body.Contains("\"list\"") && ++reads < 5
                    ? throw new HttpRequestException("Connection refused")
                    : null
        );
        run.World.Do(() =>
        {
            var list = run.Services.GameService.GetPlayerDataReaderWriter("list", useCache: false);
            Assert.Null(list.GetData());
            // The handler is attached before WriteData is called, so the result can't be missed.
            // It reads through a second object, so the list has to come from beyond the one that
            // wrote it.
            list.DataWriteResult += success =>
            {
                _seen.Add($"written {success}");
                var other = run.Services.GameService.GetPlayerDataReaderWriter("list", useCache: true);
                other.PlayerDataReceived += () => _seen.Add(string.Join(",", other.GetData()!));
                other.RequestData();
            };
            list.WriteData(["a", "b"]);
        });
        run.Until(() => _seen.Count == 2);
        Assert.Equal(["written True", "a,b"], _seen);
        Assert.Equal(5, reads);
    }

    [Fact]
    public void Profiles_come_in_the_order_in_which_they_were_asked_for()
    {
        // Two games on one backend are two players. They are asked for in the reverse of the order
        // in which they signed in, with an unknown number between them, so a reply in the
        // backend's own order would fail. The unknown one is left out and leaves no gap.
        using var one = Start();
        using var two = Start();
        string[] ids = [two.Services.UserInfo.MasterId, "nobody", one.Services.UserInfo.MasterId];
        one.World.Do(() =>
            one.Services.PlayerProfileService.RequestMultipleProfiles(ids, found =>
                _seen.AddRange(found.Select(profile => profile.PlayerId))
            )
        );
        one.Until(() => _seen.Count > 0);
        Assert.Equal([ids[0], ids[2]], _seen);
    }

    /// <summary>
    /// A revision in the configuration needs no title data. Otherwise the entry for the version
    /// wins over the default, so "1.2" gives 9 and not 7, and with neither the choice is "Live".
    /// </summary>
    [Theory]
    [InlineData("""{"cloudScriptRevisionOption":"Latest"}""", null, "Latest")]
    [InlineData("""{"cloudScriptRevision":5}""", null, "Specific 5")]
    [InlineData("""{"cloudScriptRevisionOption":"Specific"}""", """{"default":7}""", "Specific 7")]
    [InlineData("""{"version":"1.2"}""", """{"default":7,"versions":{"1.2":9}}""", "Specific 9")]
    [InlineData("{}", "{}", "Live")]
    [InlineData("{}", null, "Live")]
    public void Every_version_calls_the_functions_that_were_made_for_it(string config, string? titleData, string expected)
    {
        using var folder = new DataFolder();
        folder["config.json"] = config;
        // Without title data the reply is an empty dictionary rather than an error, as for a key
        // that was never set.
        string reply = Newtonsoft.Json.JsonConvert.SerializeObject(
            new { Value = titleData == null ? [] : new Dictionary<string, string> { ["CloudScripts"] = titleData } }
        );
        using var run = new GameRun(
            new BackendLine(_backend, (name, body) => name == "GetTitleData" && body.Contains("CloudScripts") ? reply : null),
            dataFolder: folder.Path
        );
        run.Until(() => run.IsReady);
        CloudScriptSettings chosen = default;
        run.World.Do(() => chosen = run.Services.GameService.GetCloudScriptRevisionAsync().Result);
        // Trim removes the space that is left when there is no specific revision, as in "Live".
        Assert.Equal(expected, $"{chosen.Option} {chosen.SpecificRevision}".Trim());
    }

    [Fact]
    public void A_friend_outside_the_game_gets_the_player_s_number()
    {
        using var run = Start();
        run.World.Do(run.Services.ShareService.ShareFriendOffer);
        Assert.Contains(run.Services.UserInfo.MasterId, run.World.Clipboard.Text);
        // The first offer brings up a button, and waiting for it makes sure that the first share
        // has run its course before the second one replaces the clipboard's text.
        run.Until(() => run.Buttons.Any());
        run.World.Do(run.Services.ShareService.ShareInviteToPlay);
        Assert.Contains(run.Services.UserInfo.Name, run.World.Clipboard.Text);
    }

    [Fact]
    public void A_name_that_shows_nothing_makes_way_for_another()
    {
        // U+3164 is a letter to Unicode, not white space, so a usual test for blank text lets it
        // pass.
        const string Blank = "\u3164\u3164\u3164\u3164";
        // Nobody gets such a one any more, but somebody may still have it.
        string player = "";
        // This is a function because the player's number is known only after the start, while the
        // answer function has to exist before it.
        string Taken() => Newtonsoft.Json.JsonConvert.SerializeObject(new { Value = new { PlayerId = player, DisplayName = Blank } });
        // The single | binds tighter than &&, so both texts are looked for in SetDisplayName
        // requests alone. The character may stand in the body as itself or as an escape with the
        // digits 3164.
        using var run = Start((name, body) => name == "SetDisplayName" && body.Contains("3164") | body.Contains(Blank) ? Taken() : null);
        player = run.Services.UserInfo.MasterId;
        // The player must first have a name other than the default, or the last wait could be met
        // before the blank name was even set.
        run.Until(() => run.IsReady && run.Services.UserInfo.Name != UserInfo.DefaultName);
        run.World.Do(() => run.Services.UserInfo.Name = Blank);
        run.Until(() => run.Services.BackendUser.Name == UserInfo.DefaultName);
    }

    [Fact]
    public void Names_in_ratings_are_as_clean_as_elsewhere()
    {
        // The reply is given by hand, so the name reaches the game uncleaned and the game has to
        // mask it itself.
        using var run = Start(
            (name, _) =>
                name == nameof(GetLeaderboard)
                    ? """{"Value":{"Statistic":"Wins","Version":0,"Entries":[{"Place":0,"Value":5,"Player":{"PlayerId":"A1","DisplayName":"ShitHappens"}}]}}"""
                    : null
        );
        ILeaderboard? ratings = null;
        run.Services.LeaderboardService.Success += (_, loaded) => ratings = loaded;
        run.World.Do(() => run.Services.LeaderboardService.GetLeaderboard("Wins", 100, true, 0));
        run.Until(() => ratings != null);
        Assert.Equal("****Happens", ratings!.EntriesArray.Single().DisplayName);
    }

    [Fact]
    public void The_server_s_clock_runs_with_the_world()
    {
        using var run = Start();
        var clock = run.Services.TimeProvider;
        Assert.True(clock.ServerSynced);
        // The world is stepped by 2.5 seconds, however long the test really takes, so the clock
        // must follow the world's time. The tolerance of .01 allows for small differences.
        var before = clock.GetTime();
        run.World.Step(2.5);
        Assert.Equal(2.5, (clock.GetTime() - before).TotalSeconds, .01);
        clock.Sync(0);
        Assert.Equal(DateTime.UnixEpoch, clock.GetTime());
    }

    [Fact]
    public void After_a_sleep_the_server_is_asked_for_its_time_again()
    {
        using var run = Start();
        var device = new ShiftedClock();
        var clock = new ServerClock(run.World, device);
        // The game's own clock is replaced by one whose device time can be moved alone. Sync(0)
        // sets it to 1970, a year that can't come from the backend.
        run.Context.Add<ITimeProvider>(() => clock);
        clock.Sync(0);
        Assert.True(clock.ServerSynced);
        // The device's time jumps by five minutes while the world stands still, which is what a
        // sleep looks like. Were the old synchronisation still trusted, the answer would lie in
        // 1970.
        device.Ahead = TimeSpan.FromMinutes(5);
        DateTime? now = null;
        run.World.Do(() => run.Services.GameService.GetServerTime(time => now = time));
        run.Until(() => now != null);
        Assert.NotEqual(1970, now!.Value.Year);
        Assert.True(clock.ServerSynced);
    }
}
