/*
 * Runs whole games against a backend in the same process and checks how a start goes: signing in,
 * accounts and device keys, faults of the line, versions, crashes and restarts. Most tests give
 * Start a function that sees the name and body of each request and may replace its answer or
 * throw. They then drive the game with Until, which steps it until a condition holds, and look at
 * the buttons, the log or the services. Variables that such a function captures let a test change
 * the server's behaviour while the game runs.
 */
using System.Security.Authentication;
using Mercavia.Engine;
using Mercavia.Services;
using Newtonsoft.Json;

namespace Mercavia.Tests.App;

public sealed class LoadingTests : IDisposable
{
    /// <summary>
    /// Shared by all runs of one test, so an account made in one run is still known in the next.
    /// </summary>
    readonly BackendService _backend = new();

    public void Dispose() => _backend.Dispose();

    /// <summary>
    /// A null from the answer function leaves the request to the backend; a string is taken as the
    /// whole reply, and an exception acts as a broken line.
    /// </summary>
    GameRun Start(Func<string, string, string?>? answer = null, string? folder = null, bool greets = false) =>
        new(new BackendLine(_backend, answer), dataFolder: folder, greets: greets);

    /// <summary>
    /// Compares whole texts with the translation of the key, so a text that merely contains it
    /// doesn't count. Callers go through World.Do.
    /// </summary>
    static bool IsShown(GameRun run, string text) =>
        run
            .World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Engine.Text>())
            .Any(shown => shown.Content == Localization.GetTranslation(text));

    /// <summary>
    /// It always throws. The return type only lets it stand where an answer is expected, as after
    /// ?? in the tests below.
    /// </summary>
    static string? Dead(string operation) => throw new HttpRequestException("Connection refused");

    [Fact]
    public void A_start_signs_in_and_fills_the_bar()
    {
        using var run = Start();
        var parts = new List<float>();
        run.World.Step(0);
        run.Services.Progress.ProgressChanged += (_, part) => parts.Add(part);
        run.Until(() => run.IsReady);
        // A list that equals its sorted self never went back; equal neighbours are allowed.
        Assert.Equal(parts.Order(), parts);
        Assert.Equal(1, parts[^1]);
        Assert.DoesNotContain(run.Lines, line => line.Kind is LogKind.Error or LogKind.Exception);
        // Neither the session key nor the device's secret may turn up in a log, since players can
        // send their logs.
        Assert.False(run.Has(run.Services.GameService.SessionKey!));
        run.World.Do(() => Assert.False(run.Has(Device.Secret)));
    }

    [Fact]
    public void A_game_goes_by_as_fast_as_its_server()
    {
        _backend.Settings = _backend.Settings with { Pace = 3, PacedSince = DateTimeOffset.UtcNow };
        using var run = Start();
        run.Until(() => run.IsReady);
        double Match() => run.Context.Get<TimeProvider>()!.GetUtcNow().ToUnixTimeMilliseconds() / 1000.0;
        var (match, game) = (Match(), run.World.Clock.Time);
        run.World.Step(2);
        // At pace 3 a step of 2 seconds moves both the match clock and the game clock by 6.
        // Rounding forgives the fraction that the match clock may be off.
        Assert.Equal((6, 6), (Math.Round(Match() - match), Math.Round(run.World.Clock.Time - game)));
    }

    [Fact]
    public void Each_data_folder_has_its_own_account_and_keeps_it()
    {
        using var folder = new DataFolder();
        // The run is disposed before the method returns, so two runs never hold the same folder at
        // once.
        string Id(string? path)
        {
            using var run = Start(folder: path);
            run.Until(() => run.IsReady);
            return run.Services.UserInfo.MasterId;
        }
        string first = Id(folder.Path);
        // Losing the settings must not lose the account.
        folder["preferences.json"] = "{ broken";
        Assert.Equal(first, Id(folder.Path));
        Assert.NotEqual(first, Id(null));
    }

    [Fact]
    public void Each_server_elsewhere_hears_a_key_of_its_own_whatever_its_name()
    {
        using var folder = new DataFolder();
        folder["config.json"] = """{"serverNames":["https://old.example","https://b.example"]}""";
        using var run = Start(folder: folder.Path);
        run.World.Do(() =>
        {
            // The configuration names old.example and b.example as one server, so entries 2 and 4
            // share a key and five names give four keys. Another port makes another server, and
            // the slash at the end doesn't matter.
            string[] servers = [folder.Path, "https://a.example/", "https://b.example/", "https://b.example:99/", "https://old.example/"];
            string[] Read() => [.. servers.Select(server => Device.Read(Device.FindKeyFiles(server)[0]))];
            string[] keys = Read();
            Assert.Equal((keys[2], 4), (keys[4], keys.Distinct().Count()));
            // Reading again must find the same keys and not draw new ones.
            Assert.Equal(keys, Read());
            // The key is a secret, so other users of the machine get no access to it. The mode can
            // only be asked for on Unix; on Windows the call throws.
            foreach (string key in Directory.GetFiles(folder.Path, "device-key*"))
                if (!OperatingSystem.IsWindows())
                    Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(key));
        });
    }

    /// <summary>He came by both names before his game knew that they are one server's.</summary>
    [Theory]
    [InlineData("https://old.example/")]
    [InlineData("https://new.example/")]
    [InlineData(null)]
    public void Who_has_two_accounts_on_one_server_finds_the_one_he_has_played_with_by_either_name(string? home)
    {
        using var folder = new DataFolder();
        string Enter(string server)
        {
            using var run = new GameRun(new InProcessConnection(_backend), dataFolder: folder.Path, isFar: true, server: server);
            run.Until(() => run.IsReady);
            // Only on his home server does he claim the tutorial prize, which counts as having
            // played. Elsewhere the flag is true from the outset and the second wait ends at once.
            bool hasPlayed = server != home;
            if (!hasPlayed)
                run.World.Do(() =>
                    run.Services.GameService.ExecuteCloudScript(CloudScripts.ClaimTutorialPrize.OnSuccess(_ => hasPlayed = true))
                );
            run.Until(() => hasPlayed);
            return run.Services.UserInfo.MasterId;
        }
        string[] servers = ["https://old.example/", "https://new.example/"];
        // Until the configuration joins the two names, each has its own key and so its own
        // account.
        string[] accounts = [.. servers.Select(Enter)];
        Assert.NotEqual(accounts[0], accounts[1]);
        var keys = Directory.GetFiles(folder.Path, "device-key*").ToDictionary(file => file, File.ReadAllText);
        folder["config.json"] = """{"serverNames":["https://old.example","https://new.example"]}""";
        // Without a home IndexOf gives -1, which Max turns into 0: if he has played with neither
        // account, the first one counts.
        string own = accounts[Math.Max(0, Array.IndexOf(servers, home))];
        Assert.All(servers, server => Assert.Equal(own, Enter(server)));
        // Joining the names must not rewrite or delete a key file; otherwise an account could be
        // lost for good.
        Assert.All(keys, key => Assert.Equal(key.Value, File.ReadAllText(key.Key)));
    }

    [Theory]
    [InlineData("key")]
    [InlineData("")]
    [InlineData(null)]
    public void A_device_key_that_can_t_be_read_is_left_alone_and_told_of(string? content)
    {
        using var folder = new DataFolder();
        string file = Path.Combine(folder.Path, "device-key");
        // A directory in the key's place stands for a file that can't be opened.
        if (content == null)
            Directory.CreateDirectory(file);
        else
            folder["device-key"] = content;
        using var run = Start(folder: folder.Path);
        run.Until(() => run.Buttons.Any());
        // File.Exists is false for a directory, so null is the expected value in that case, too.
        Assert.Equal(content, File.Exists(file) ? folder["device-key"] : null);
        run.Press(run.Buttons.Single());
        Assert.True(run.World.QuitAsked);
    }

    [Fact]
    public void Whatever_nobody_caught_ends_a_start_but_no_game()
    {
        using var run = Start();
        run.Until(() => run.Services.LobbyUIManager?.IsWindowOpened(LogicAtomWindowLobby.WndConnecting) == true);
        // The same exception is thrown in both halves. While the game is connecting it must bring
        // up a dialog; once the start is over it must not disturb the player.
        void Fail() => run.World.Guard(0, _ => throw new InvalidOperationException("Odd"));
        Fail();
        run.Until(() => run.Buttons.Contains("gui_btn_ok"));

        using var other = Start();
        other.Until(() => other.IsReady);
        other.World.Guard(0, _ => throw new InvalidOperationException("Odd"));
        // Two seconds of game time give a dialog the chance to open before its absence is checked.
        for (int i = 0; i < 20; i++)
            other.World.Step(.1);
        Assert.Empty(other.Buttons);
    }

    [Fact]
    public void A_server_that_falls_silent_ends_the_start()
    {
        // A timeout on this request ends the start, whereas a refused connection or a nonsensical
        // answer to it doesn't, as Everything_after_the_sign_in_may_fail shows.
        using var run = Start((name, _) => name == "GetTitleData" ? throw new TimeoutException() : null);
        run.Until(() => run.Buttons.Contains("gui_btn_ok"));
        Assert.False(run.IsReady);
    }

    [Fact]
    public void Who_can_t_reach_his_server_reads_why_and_plays_as_soon_as_he_can()
    {
        Func<string?> fault = () => throw new HttpRequestException("Connection refused");
        // The lambda calls whatever fault holds at that moment, so assigning it anew changes the
        // line under the running game.
        using var run = new GameRun(new BackendLine(_backend, (_, _) => fault()), isFar: true);
        void Expect(LocaleKey key) =>
            run.Until(() =>
            {
                string? said = null;
                run.World.Do(() => said = Localization.GetTranslation(key));
                return run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Engine.Text>()).Any(text => text.Content == said);
            });
        Expect("loading_txt_no_answer");
        // The message is empty, so the player's text can only be chosen by the inner exception's
        // type.
        fault = () => throw new HttpRequestException("", new AuthenticationException("The certificate is invalid"));
        Expect("loading_txt_untrusted");
        // As soon as somebody answers, the line breaks for longer than it takes to sign in a few times.
        int calls = 0;
        // Call 1 gets through, calls 2 to 12 fail, and from call 13 on the line holds. The start
        // has to survive eleven faults in a row.
        fault = () => ++calls is 1 or > 12 ? null : throw new HttpRequestException("Connection reset");
        run.Until(() => run.IsReady);
    }

    [Fact]
    public void A_lost_ticket_is_renewed_once_for_all_who_need_it()
    {
        bool lost = false;
        int signIns = 0;
        using var run = Start(
            (name, _) =>
            {
                // Signing in clears the flag before the return below looks at it, so the sign-in
                // itself gets through and later requests work again.
                if (name == "SignInWithPlatform")
                    (lost, signIns) = (false, signIns + 1);
                return lost && name != "GetPlatformUser" ? """{"Error":{"Code":2001,"Message":"Sign in first."}}""" : null;
            }
        );
        run.Until(() => run.IsReady);
        (lost, signIns) = (true, 0);
        int written = 0;
        run.World.Do(() =>
        {
            // The three writes set out together and all meet the lost ticket. Each must be
            // repeated and succeed, yet they have to share a single sign-in.
            for (int i = 0; i < 3; i++)
                run.Services.GameService.UpdatePlayerData(new Dictionary<string, string?> { ["a"] = "b" }, ok => written += ok ? 1 : 0);
        });
        run.Until(() => written == 3);
        Assert.Equal(1, signIns);
    }

    [Theory]
    [InlineData("GetPlatformUser", "")]
    [InlineData("SignInWithPlatform", "")]
    [InlineData("RunFunction", "\"login\"")]
    [InlineData("RunFunction", "\"processLogin\"")]
    public void A_sign_in_that_fails_shows_one_dialog_that_ends_the_game(string operation, string body)
    {
        foreach (
            string? nonsense in new[] { null, "<html>", """{"Value":{"Result":"{}"}}""", """{"Value":{"Result":"{\"error\":\"No\"}"}}""" }
        )
        {
            // An empty body matches every request of that operation, since every string contains
            // the empty one. Null can't stand for a dead line in the answer itself, as it means
            // "no change", so it is turned into an exception here.
            using var run = Start((name, request) => name != operation || !request.Contains(body) ? null : nonsense ?? Dead(name));
            run.Until(() => run.Buttons.Any() || run.IsReady);
            // The check inside lets only the processLogin cases get this far. A ready game in any
            // other case fails the test.
            if (run.IsReady)
            {
                // An empty answer is all that this function ever gives.
                Assert.Contains("processLogin", body);
                continue;
            }
            // Waiting on shows whether repeated attempts would pile up more dialogs on the first.
            run.Until(() => run.World.Clock.RealTime > 30);
            Assert.Single(run.Buttons, "gui_btn_ok");
            Assert.False(run.Services.GameService.IsLoggedIn);
            run.Press("gui_btn_ok");
            Assert.True(run.World.QuitAsked);
        }
    }

    [Fact]
    public void Everything_after_the_sign_in_may_fail()
    {
        foreach (string? nonsense in new[] { null, "", "<html>", "{}", """{"Value":7}""", """{"Value":{"Result":"7"}}""" })
        {
            // The text ogin" with its closing quote occurs in both "login" and "processLogin", so
            // these two functions still work while all others fail.
            using var run = Start(
                (name, request) =>
                    name is "GetTitleData" or "GetServerTime" or "UpdateUserData" || (name == "RunFunction" && !request.Contains("ogin\""))
                        ? nonsense ?? Dead(name)
                        : null
            );
            run.Until(() => run.IsReady);
            Assert.Null(run.Services.Defs!.Versions);
            Assert.Empty(run.Buttons);
        }
    }

    [Fact]
    public void After_a_crash_the_player_may_send_the_logs()
    {
        using var folder = new DataFolder();
        string whileRunning;
        using (var killed = Start(folder: folder.Path, greets: true))
        {
            killed.Until(() => killed.IsReady);
            Assert.Empty(killed.Buttons);
            // Read while the game still runs: closing it properly may write the preferences again.
            // Putting this text back afterwards leaves the folder as a killed process would.
            whileRunning = folder["preferences.json"];
        }
        folder["preferences.json"] = whileRunning;

        using (var run = Start(folder: folder.Path, greets: true))
        {
            run.Until(() => run.Buttons.Any());
            Assert.Equal(["gui_btn_cancel", "send_log_btn_log"], run.Buttons);
            run.Press("send_log_btn_log");
            run.Until(() => run.Has("#logs has been uploaded to: " + run.Services.UserInfo.MasterId));
            run.Until(() => run.Buttons.Any());
            run.Press("gui_btn_ok");
            run.Until(() => !run.Buttons.Any());
        }
        // Nor does anything that a run without trouble logs look like trouble to the next.
        for (int i = 0; i < 2; i++)
        {
            // The first pass follows the run that sent the logs, the second follows a clean one;
            // neither may offer to send logs.
            using var clean = Start(folder: folder.Path, greets: true);
            clean.Until(() => clean.IsReady);
            clean.World.Step(1);
            Assert.Empty(clean.Buttons);
        }
    }

    [Fact]
    public void A_restart_loads_again_and_leaves_one_of_everything()
    {
        int stamps = 0;
        using var run = Start(
            (name, body) =>
            {
                // Only counts the requests; the null below lets them through unchanged.
                stamps += name == "UpdateUserData" && body.Contains("LastOnlineTimestamp") ? 1 : 0;
                return null;
            }
        );
        run.Until(() => run.IsReady);
        run.World.Do(() => run.Services.GameStateNotifier.Notify(GameState.RestartApplication));
        // At least two stamps must be in before counting starts, so that those of the two starts
        // don't blur the result.
        run.Until(() => stamps >= 2);
        int before = stamps;
        double start = run.World.Clock.RealTime;
        // 190 seconds hold three full minutes and a bit, so one clock gives 3 or 4 stamps,
        // depending on where in its minute the count began.
        run.Until(() => run.World.Clock.RealTime > start + 190, 1);
        // One a minute, as the backend wants it. Two clocks would give twice as many.
        Assert.InRange(stamps - before, 3, 4);
    }

    [Fact]
    public void A_definition_that_can_t_be_read_keeps_its_default()
    {
        using var run = Start(
            (name, _) =>
                name == "GetTitleData"
                    ? """{"Value":{"Version[3]":"[1]","DailyPassLength[0]":"many","OnlineStateCheckInterval[0]":"\"2m\"","Links[1]":"{\"discordUrl\":\"https://a.b\"}"}}"""
                    : null
        );
        run.Until(() => run.IsReady);
        var defs = run.Services.Defs!;
        // "many" is no number, so the length stays 0. The link in the same answer is still taken:
        // one bad definition doesn't spoil the others.
        Assert.Equal(
            (0, 120d, "https://a.b"),
            (defs.DailyPassLength, defs.OnlineStateCheckInterval.TotalSeconds, run.Services.Config.DiscordUrl)
        );
    }

    [Fact]
    public void Versions_that_fit_meet_each_other()
    {
        using var folder = new DataFolder();
        folder["config.json"] = """{"version":"1.1"}""";
        using var run = Start(
            (name, _) => name == "GetTitleData" ? """{"Value":{"MultyplayerCompatibility[0]":"{\"1.1\":\"1.0\"}"}}""" : null,
            folder.Path
        );
        // The table maps the game's own 1.1 to 1.0, and it is 1.0 under which it must meet others.
        run.Until(() => run.Services.RealtimeMultiplayerBackend?.IsInsideLobby == true);
        Assert.Equal("1.0", run.Services.VersionNumberProvider.MultiplayerVersion);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Who_can_t_play_with_the_server_reads_so_at_the_start_or_when_it_was_replaced(bool isReplaced)
    {
        // Captured by the room service's counsel. It is true at first, so that the replaced case
        // can enter the lobby before the server stops fitting.
        bool fits = true;
        using var run = new GameRun(
            new BackendLine(_backend, (name, _) =>
                name == "GetTitleData" && !isReplaced ? """{"Value":{"MatchVersion":"\"another\""}}""" : null
            ),
            rooms: new InMemoryRooms(counsel: new RoomCounsel { Fits = _ => fits })
        );
        if (isReplaced)
        {
            run.Until(() => run.Services.RealtimeMultiplayerBackend?.IsInsideLobby == true);
            fits = false;
            run.World.Do(() =>
            {
                run.Services.RealtimeMultiplayerBackend.Disconnect();
                run.Services.RealtimeMultiplayerBackend.Connect("");
            });
        }
        run.Until(() => run.Has("description: network_dlg_other_game"));
        // With the mismatch in the title data the start never finishes; after a replacement it had
        // finished long before.
        Assert.Equal(isReplaced, run.IsReady);
    }

    [Theory]
    [InlineData(BackendErrorCode.TooMany, "network_dlg_too_many_newcomers")]
    [InlineData(BackendErrorCode.ShutOut, "network_dlg_shut_out")]
    public void Whom_the_server_doesn_t_let_in_reads_why_and_isn_t_asked_for_a_report_that_it_wouldn_t_take(
        BackendErrorCode code,
        string text
    )
    {
        // Three dollar signs make three braces mark the inserted code, because the JSON itself
        // ends in two.
        using var run = Start((name, _) => name == "SignInWithPlatform" ? $$$"""{"Error":{"Code":{{{(int)code}}},"Message":""}}""" : null);
        run.Until(() => run.Buttons.Any());
        run.World.Do(() => Assert.True(IsShown(run, text)));
        // Single fails if there is a second button, such as one that offers to send a report.
        run.Press(run.Buttons.Single());
        run.Until(() => run.World.QuitAsked);
    }

    /// <summary>
    /// Parts are compared as numbers, so 1.10 is newer than 1.9. An entry for the platform
    /// outweighs the default. Version 1.2 satisfies a minimum of 1.2.9, but 1.2.a fails even 1.2.0,
    /// and an empty table lets nobody in.
    /// </summary>
    [Theory]
    [InlineData("1.0", """{"default":{"minimal":"9.0","current":"9.0"}}""", "checkversion_txt_must_be_updated")]
    [InlineData("1.0", """{"default":{"minimal":"0.5","current":"9.0"}}""", "checkversion_txt_update_offer")]
    [InlineData("1.0", """{"default":{"minimal":"9","current":"9"},"platforms":{"google":{"minimal":"0","current":"0"}}}""", null)]
    [InlineData("1.0", "{}", "checkversion_txt_must_be_updated")]
    [InlineData("1.10", """{"default":{"minimal":"1.9","current":"1.9"}}""", null)]
    [InlineData("2.0", """{"default":{"minimal":"1.99.5","current":"1.99.5"}}""", null)]
    [InlineData("1.2", """{"default":{"minimal":"1.2.9","current":"1.2.9"}}""", null)]
    [InlineData("1.2.a", """{"default":{"minimal":"1.2.0","current":"1.2.0"}}""", "checkversion_txt_must_be_updated")]
    public void Old_versions_are_told_so(string version, string supported, string? text)
    {
        using var folder = new DataFolder();
        folder["config.json"] = $$"""{"version":"{{version}}"}""";
        // The backend's values are JSON inside a string, and the serializer does the escaping.
        string reply = JsonConvert.SerializeObject(new { Value = new Dictionary<string, string> { ["Version[3]"] = supported } });
        using var run = Start((name, _) => name == "GetTitleData" ? reply : null, folder.Path);
        run.Until(() => run.IsReady || run.Buttons.Any());
        Assert.Equal(text == null, run.IsReady);
        if (text == null)
            return;
        run.World.Do(() => Assert.True(IsShown(run, text)));
        run.Press(run.Buttons.Single());
        run.Until(() => !run.Buttons.Any());
        bool mustUpdate = text == "checkversion_txt_must_be_updated";
        // The button of a forced update ends the game; that of an offer only closes the dialog,
        // and the start goes on.
        Assert.Equal(mustUpdate, run.World.QuitAsked);
        if (!mustUpdate)
            run.Until(() => run.IsReady);
    }
}
