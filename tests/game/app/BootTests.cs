/*
 * Starts the game from different scenes and follows it until the menu is ready, or until the point
 * where it has to stop. Most tests first write a config.json into the data folder, because the
 * game reads its switches at the start, and then wait with Until for buttons, log lines or
 * readiness. The folder belongs to the test and not to a run, so a second start finds what the
 * first has saved. Lines that stay silent or break replace the usual connection where the sign-in
 * itself is tested.
 */
using System.Reflection;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Tests.App;

public sealed class BootTests : IDisposable
{
    const string Accept = "accept_terms_and_policy_button";

    readonly BackendService _backend = new();
    /// <summary>
    /// Outlives the single runs of a test. The indexer gives and takes the content of a file by its
    /// name.
    /// </summary>
    readonly DataFolder _folder = new();

    public void Dispose()
    {
        _backend.Dispose();
        _folder.Dispose();
    }

    /// <summary>
    /// The config has to be in the folder before this is called.
    /// </summary>
    GameRun Start(string scene) => new(new InProcessConnection(_backend), dataFolder: _folder.Path, firstScene: scene);

    /// <summary>Nobody answers there.</summary>
    sealed class DeadLine : IBackendConnection
    {
        public async Task<string> Exchange(BackendMessage message, CancellationToken cancel)
        {
            // Ends only by cancellation, which throws, so the line below just satisfies the
            // signature.
            await Task.Delay(Timeout.Infinite, cancel);
            return "";
        }
    }

    [Fact]
    public void Only_services_that_are_typed_so_are_missing_before_the_backend_has_answered()
    {
        using var run = new GameRun(new DeadLine());
        run.Until(() => run.Has("accounts before login"));
        // Reads the nullable annotations of the properties. One that is typed as never null but
        // holds null at this moment fails the test, while one typed with a question mark may still
        // be empty.
        var types = new NullabilityInfoContext();
        run.World.Do(() =>
            Assert.DoesNotContain(typeof(Entity).GetProperties(), service =>
                types.Create(service).ReadState == NullabilityState.NotNull && service.GetValue(run.Services) == null
            )
        );
    }

    [Fact]
    public void The_terms_are_accepted_once()
    {
        _folder["config.json"] = """{"splashTime":"5s"}""";
        using (var run = Start(SceneNames.AcceptTermsAndPolicy))
        {
            // The logos take their five seconds, and even just after them the button isn't there
            // yet.
            run.Until(() => run.World.Clock.RealTime > 5);
            Assert.DoesNotContain(Accept, run.Buttons);
            run.Until(() => run.Buttons.Contains(Accept));
            Assert.Equal([Accept], run.Buttons);
            run.Press(Accept);
            // One short step must be enough to write the acceptance down, as the check reads the
            // file while the game still runs.
            run.World.Step(.1);
            // Killed here, the player has accepted all the same.
            Assert.Contains("TearmAndPolicyWasAccepted", _folder["preferences.json"]);
            run.Until(() => run.IsReady);
        }
        // Nobody presses anything in this run, so it gets ready only if the acceptance was
        // remembered. The time shows that the logos were still played.
        using var next = Start(SceneNames.AcceptTermsAndPolicy);
        next.Until(() => next.IsReady);
        Assert.True(next.World.Clock.RealTime > 5);
    }

    [Fact]
    public void A_gamepad_leads_from_the_first_start_to_the_menu()
    {
        _folder["config.json"] = """{"alwaysSkipSplashes":true,"termsOfUseUrl":"file:///x"}""";
        using var run = Start(SceneNames.AcceptTermsAndPolicy);
        run.Until(() => run.Buttons.Any());
        var pad = new Gamepad(1, "Pad");
        run.World.Do(() => run.World.Input.Connect(pad));
        // The button is held for one step and released for another, so the game sees both changes
        // and the next press counts as a new one.
        void Press(Engine.ButtonState button)
        {
            button.Set(true);
            run.World.Step(.1);
            button.Set(false);
            run.World.Step(.1);
        }
        // Gives the game a frame to notice the pad and select a button.
        run.World.Step(.1);
        Assert.Equal(Accept, run.World.Selection.Current?.Name);
        // Up leads from the accept button to the link with the terms, and South opens its question
        // with four numbers. East goes back, with the accept button selected again.
        Press(pad.Up);
        Press(pad.South);
        Assert.Equal(4, run.Buttons.Count(static name => int.TryParse(name, out _)));
        Assert.True(int.TryParse(run.World.Selection.Current?.Name, out _), $"{run.World.Selection.Current}");
        Press(pad.East);
        Assert.Equal(Accept, run.World.Selection.Current?.Name);
        Press(pad.South);
        run.Until(() => run.IsReady);
        run.Until(() => run.World.Selection.Current?.GetInParents<UIMainMenu>() != null);
    }

    [Fact]
    public void Whom_a_server_of_another_game_refuses_is_told_so()
    {
        // Set before the start, so the game meets the foreign title in its first exchange.
        _backend.Settings = new ServerSettings { TitleId = "CLUB" };
        using var run = Start(SceneNames.Main);
        run.Until(() => run.Has("description: network_dlg_other_game"));
    }

    [Fact]
    public void A_line_that_breaks_during_the_sign_in_keeps_nobody_out()
    {
        // Counts down only for the two operations of the sign-in: 2 and 1 are above 0 and throw, 0
        // lets the message through. Null leaves the reply to the backend.
        int breaks = 2;
        var line = new BackendLine(_backend, (operation, _) =>
            operation is nameof(GetPlatformUser) or nameof(SignInWithPlatform) && breaks-- > 0
                ? throw new IOException("The line is gone.")
                : null
        );
        using var run = new GameRun(line);
        run.Until(() => run.IsReady);
    }

    [Fact]
    public void A_match_is_rehearsed_before_anybody_is_signed_in() => Assert.True(Rehearsal.Run(default) > 2);

    [Fact]
    public void Settings_that_wait_for_the_next_save_outlive_the_program()
    {
        using (var run = Start(SceneNames.Main))
        {
            run.Until(() => run.IsReady);
            run.World.Do(() => run.Services.Variables.MusicVolume = 20);
            // The new volume isn't in the file yet. It gets there when the run is disposed at the
            // end of this block.
            Assert.DoesNotContain("musicVol", _folder["preferences.json"]);
        }
        Assert.Contains("\"musicVol\": 20.0", _folder["preferences.json"]);
    }

    [Fact]
    public void Logos_can_be_skipped()
    {
        _folder["config.json"] = """{"alwaysSkipSplashes":true}""";
        using var run = Start(SceneNames.PressAnyButton);
        run.Until(() => run.IsReady);
        // Far less than the logos would take, so they were skipped and not merely played.
        Assert.True(run.World.Clock.RealTime < 2);
    }

    [Fact]
    public void Who_tests_the_game_sees_its_log_and_tries_team_lobbies_out_with_one_friend()
    {
        _folder["config.json"] = """{"ingameDebugConsole":true,"logAchievements":true,"testSoloLobbyWithFriendEnabled":true}""";
        using var run = Start(SceneNames.Main);
        // The line about achievements shows that their logging is switched on.
        run.Until(() => run.IsReady && run.Lines.Any(static line => line.Message.StartsWith(ConsoleHeaders.Achievements)));
        run.World.Do(() =>
        {
            // Two players are enough for two teams of two only because of the switch in the
            // config.
            Assert.Equal(2, new GameModeSettings { ModeTwoWithTwo = true }.MinPlayersCountToStart);
            run.World.Log.Info("Hello there");
        });
        // The view of the log takes up the new line in the next frame.
        run.World.Step(.1);
        Assert.Contains("Hello there", run.World.Scenes.Find<LogTail>()!.Get<Engine.Text>()!.Content);
    }

    [Theory]
    [InlineData(true), InlineData(false), InlineData(true, true)]
    public void A_press_ends_the_logos_where_the_player_may(bool skipable, bool byKey = false)
    {
        // The doubled braces mark the inserted value, so the single ones stay part of the JSON.
        // Sixty seconds are far more than the test lasts.
        _folder["config.json"] = $$"""{"splashTime":"60s","splashSkipable":{{(skipable ? "true" : "false")}}}""";
        using var run = Start(SceneNames.PressAnyButton);
        run.Until(() => run.Buttons.Any());
        if (byKey)
            run.World.Input.Keyboard[Key.Space].Set(true);
        else
            run.Press(run.Buttons.Single());
        // Twenty steps of a tenth make two seconds. If the main scene is reached by then, the
        // press has done it and not the clock.
        for (int i = 0; i < 20; i++)
            run.World.Step(.1);
        Assert.Equal(skipable, run.Has("Go to main scene"));
    }

    [Fact]
    public void Links_open_only_for_those_who_can_add()
    {
        // The address is none that a browser would be started for.
        _folder["config.json"] = """{"alwaysSkipSplashes":true,"termsOfUseUrl":"file:///x"}""";
        using var run = Start(SceneNames.AcceptTermsAndPolicy);
        run.Until(() => run.Buttons.Any());
        Assert.Equal(["options_btn_terms_of_use", Accept], run.Buttons);
        run.Press("options_btn_terms_of_use");
        // Nineteen wrong answers must each leave a question with four choices. Only the twentieth
        // is right and leads back.
        for (int i = 0; i < 20; i++)
        {
            string[] answers = [.. run.Buttons.Where(name => int.TryParse(name, out _))];
            Assert.Equal(4, answers.Distinct().Count());
            string task = run
                .World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Engine.Text>())
                .Single(text => text.Content.EndsWith(" ="))
                .Content;
            // For "3 + 4 =" the last two characters are cut off, and the split gives "3 " and "
            // 4". Parsing ignores the spaces, so the sum is "7".
            string sum = task[..^2].Split('+').Sum(int.Parse).ToString();
            Assert.Contains(sum, answers);
            run.Press(i < 19 ? answers.First(answer => answer != sum) : sum);
        }
        Assert.Equal(["options_btn_terms_of_use", Accept], run.Buttons);
    }
}
