/*
 * Plays the tutorial in a running program against a backend and a data folder that belong to the
 * test, so Reopen starts a new program with what the last one left behind. Pupil tells which step
 * is on and where to press, and Learn steps the world and presses there until a given step or the
 * end. Errors in the log are gathered in _faults and only judged in Dispose, so a test can still
 * fail after its last line. Setting _isCut breaks the connection in the middle of a game.
 */
using System.Numerics;
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;
using Mercavia.Tests.Input;

namespace Mercavia.Tests.Tutorial;

/// <summary>The lesson in a whole game, as a player goes through it.</summary>
public sealed class TutorialTests : IDisposable
{
    const string Yes = "gui_btn_yes",
        No = "gui_btn_no",
        Take = "notifications_btn_take";

    readonly BackendService _backend = new();
    readonly DataFolder _folder = new();
    readonly List<string> _faults = [];
    GameRun _run;
    Pupil _pupil;
    /// <summary>
    /// While this is true, requests throw an IOException and logged errors are expected. Logged
    /// exceptions still count as faults.
    /// </summary>
    bool _isCut;

    /// <summary>
    /// xUnit makes a new instance for each test, so no test sees another's backend or folder.
    /// </summary>
    public TutorialTests() => (_run, _pupil) = Open();

    (GameRun, Pupil) Open()
    {
        var line = new BackendLine(_backend, (_, _) => _isCut ? throw new IOException("There is no line") : null);
        var run = new GameRun(line, dataFolder: _folder.Path, greets: true, isAsked: true);
        run.World.Log.Written += line =>
        {
            // The && binds first: an exception is a fault in any case, an error only while the
            // line holds.
            if (line.Kind == LogKind.Exception || line.Kind == LogKind.Error && !_isCut)
                _faults.Add($"{line.Message} {line.Stack}");
        };
        run.Until(() => run.IsReady);
        return (run, new Pupil(run.World));
    }

    /// <summary>The program is closed, and opened again.</summary>
    void Reopen()
    {
        // The old program has to end first, since both use the same folder and backend.
        _run.Dispose();
        (_run, _pupil) = Open();
    }

    public void Dispose()
    {
        _run.Dispose();
        _backend.Dispose();
        _folder.Dispose();
        // Comes after everything is closed, so that faults logged while closing count as well.
        Assert.Equal([], _faults);
    }

    TutorialManager Lesson => _run.Services.TutorialManager;

    string Board
    {
        get
        {
            string text = "";
            // The digest is made inside World.Do. Its "match: " line is left out, so that two
            // matches with the same board compare as equal.
            _run.World.Do(() =>
                text = string.Join(
                    '\n',
                    new BoardDigest(_run.Services.StartupManager.GamePlayManager!.BoardManager)
                        .ToString()
                        .Split('\n')
                        .Where(line => !line.StartsWith("match: "))
                )
            );
            return text;
        }
    }

    void Start() => _run.World.Do(Lesson.Start);

    /// <summary>Goes on until a step begins, or to the end.</summary>
    /// <param name="before">What he does besides, before he presses the right thing.</param>
    void Learn(int? until = null, Action<Vector2>? before = null, Action<Vector2>? press = null)
    {
        int idle = 0;
        // Stops as soon as a step with this number or a higher one is on, before anything is
        // pressed in it. While no step is on, Step is null and the loop goes on.
        while (Lesson.IsTutorialInProgress && (until == null || _pupil.Step is not { } step || step < until))
        {
            _run.World.Step(.1);
            if (_pupil.Target is not { } target)
            {
                // Allows 400 turns of .1 without a target, which is 40 on the game's clock; each
                // press starts the count anew.
                Assert.True(idle++ < 400, $"Nothing happens in step {_pupil.Step}");
                continue;
            }
            idle = 0;
            // The press below gets this same point, even if the action has let frames pass or
            // resized the screen. A caller who does that has to ask the pupil again.
            before?.Invoke(target);
            (press ?? _pupil.Click)(target);
        }
    }

    [Fact]
    public void A_new_player_is_asked_learns_and_gets_his_prize_once()
    {
        _run.Until(() => _run.Buttons.Contains(Yes));
        _run.Press(Yes);
        _run.Until(() => _pupil.Step == 10);
        double begun = _run.World.Clock.Time;
        Learn(until: 30);
        // The steps from 10 to 30 must neither rush by nor drag on.
        Assert.InRange(_run.World.Clock.Time - begun, 1, 20);
        Learn();
        _run.Until(() => _run.Buttons.Contains(Take));
        _run.Press(Take);
        _run.Until(() => _run.Services.UserResources!.GetSubtractableResource(VirtualCurrency.Chips.ID).Value == 6000);
        Assert.True(Lesson.IsCompleted);
        _run.Until(() =>
            _run.Services.AchievementManager.Achievements.Any(each => each is { Group: AchievementGroup.GetSet, IsUnlocked: true })
        );
        Reopen();
        // Waits for a later sign of the start before looking for the question. Checked at once,
        // its absence would prove nothing.
        _run.Until(() => _run.Has("getDailyReward"));
        Assert.DoesNotContain(Yes, _run.Buttons);
        // The same sum as before closing shows that the prize wasn't given again.
        Assert.Equal(6000, _run.Services.UserResources!.GetSubtractableResource(VirtualCurrency.Chips.ID).Value);
    }

    [Fact]
    public void Without_a_line_the_prize_waits_for_the_next_start()
    {
        Start();
        _run.Until(() => _pupil.Step == 10);
        // Cut only after the lesson has begun, and joined again before the next start, so just the
        // end of the lesson goes without a backend.
        _isCut = true;
        Learn();
        _run.Until(() => _run.Has("has to wait"));
        _isCut = false;
        Reopen();
        // The prize is offered at the new start without another lesson.
        _run.Until(() => _run.Buttons.Contains(Take));
        Assert.True(Lesson.IsCompleted);
    }

    [Fact]
    public void Whoever_says_no_isnt_asked_again_and_whoever_left_is_reminded()
    {
        _run.Until(() => _run.Buttons.Contains(No));
        _run.Press(No);
        Reopen();
        _run.Until(() => _run.Has("getDailyReward"));
        Assert.DoesNotContain(No, _run.Buttons);
        // A lesson can be started in spite of the earlier no, and doing so takes the no back:
        // IsIgnored is false at the end.
        Start();
        _run.Until(() => _pupil.Step == 10);
        Reopen();
        _run.Until(() => _run.Buttons.Contains(No));
        Assert.Equal((false, false), (Lesson.IsCompleted, Lesson.IsIgnored));
    }

    [Fact]
    public void An_interrupted_lesson_goes_on_with_the_same_board()
    {
        // These numbers stand in players' settings.
        int[] checkpoints = [100, 170, 250, 390];
        Start();
        // One pass through the lesson takes a picture of the board at each checkpoint. ToArray
        // makes it run now; otherwise the pictures would be taken during the loop below, between
        // the restarts.
        var boards = checkpoints
            .Select(step =>
            {
                Learn(until: step);
                return Board;
            })
            .ToArray();
        foreach (var (step, board) in checkpoints.Zip(boards))
        {
            _run.World.Do(() => _run.Services.StartupManager.LeaveGame(GameState.Exit));
            _run.Until(() => !_run.Services.StartupManager.IsBusy && !Lesson.IsTutorialInProgress);
            // Written after the match is left, so that the round begins at the wanted step
            // whatever the last one saved.
            _run.World.Do(() => _run.Services.Variables.SavedCheckpoint.Value = step);
            _run.World.Do(() => Lesson.Offer());
            _run.Until(() => _run.Buttons.Contains(Yes));
            Assert.Contains(
                "Shall we go on?",
                _run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Engine.Text>()).Select(text => text.Content)
            );
            _run.Press(Yes);
            _run.Until(() => _pupil.Step != null);
            Assert.Equal((step, board), (_pupil.Step, Board));
            // Goes some steps further, with taps instead of clicks, to show that the resumed
            // lesson can be played and not only shown. The next round then leaves it midway.
            Learn(until: step + 30, press: _pupil.Tap);
        }
        Learn(press: _pupil.Tap);
        Assert.True(Lesson.IsCompleted);
    }

    [Fact]
    public void Wild_presses_other_sizes_and_other_words_lead_nowhere_else()
    {
        // A fixed seed, so that a failure comes back with the same presses.
        var chance = new Random(1);
        var sizes = new[] { (1920, 1080), (1280, 720), (1024, 768), (2560, 1080) };
        int turn = 0;
        Start();
        Learn(
            before: target =>
            {
                for (int i = 0; i < 3; i++)
                {
                    var pixel = new Vector2(chance.Next(_run.World.Screen.Width), chance.Next(_run.World.Screen.Height));
                    // The pause and the way out answer always.
                    if (pixel.Y > _run.World.Screen.Height * .3f && Vector2.Distance(pixel, target) > 300)
                        _pupil.Click(pixel);
                }
                // Into the pause and back, where a window doesn't take the key for itself.
                for (int i = 0; i < 2; i++)
                {
                    // The key is held for one frame before it is let go, so that the game can
                    // notice it, and five more frames pass before the next press.
                    _run.World.Input.Keyboard[Key.Escape].Set(true);
                    _run.World.Step(.1);
                    _run.World.Input.Keyboard[Key.Escape].Set(false);
                    for (int frame = 0; frame < 5; frame++)
                        _run.World.Step(.1);
                }
                // The first turn takes 1280 by 720, as turn is raised before it is used. Odd turns
                // are Arabic and even ones English, so each size keeps its language.
                var (width, height) = sizes[++turn % sizes.Length];
                _run.World.Do(() => _run.World.Screen.Resize(width, height));
                _run.World.Do(() => Localization.SetLanguage(turn % 2 == 0 ? "en-EN" : "ar-AR"));
                _run.World.Step(.1);
            },
            press: _ =>
            {
                // He's impatient.
                if (_pupil.Target is { } first)
                    _pupil.Click(first);
                // Asked for again, because the first press may have led to a new target or to
                // none.
                if (_pupil.Target is { } second)
                    _pupil.Click(second);
            }
        );
        Assert.True(Lesson.IsCompleted);
    }

    /// <summary>What the lesson itself doesn't need, and another script may.</summary>
    [Fact]
    public void A_script_can_show_clock_dialog_and_boosters_and_switch_controls()
    {
        const string Steps = """
            { "_steps": [
                { "Id": 1, "Type": "ElementManagement", "Controls": [
                    { "Window": "WndGameHud", "Element": "WndGameHudPauseBtn", "IsInteractable": false },
                    { "Window": "WndGameHud", "Element": "WndGameHudPlayer", "Id": 1, "IsVisible": false },
                    { "Window": "WndInfoCity", "Element": "WndInfoCityTutorialCellRents" }] },
                { "Id": 2, "Type": "ShowTimer", "Says": ["tutorial_dlg_step9"] },
                { "Id": 3, "Type": "ShowDialog", "Player": 1, "Sums": ["Purse"], "Says": ["tutorial_dlg_step28"] },
                { "Id": 4, "Type": "IntroductoryGadgets", "Booster": "odd", "Says": ["tutorial_dlg_step21"] }] }
            """;
        GameplayManager match = null!;
        TutorialCourse course = null!;
        Routine play = null!;
        _run.World.Do(() =>
        {
            var script = new TutorialModelReConstructor();
            match = _run.Services.StartupManager.StartTutorial(script)!;
            course = new TutorialCourse(_run.Services.Context, _run.World.Assets.Json.Read<TutorialConfig>(Steps)!, script, match);
            play = _run.World.Routines.Start(course.Play(-1));
        });
        // The first step only switches controls and waits for no press, so once the second is on,
        // the switches must have been made.
        _run.Until(() => course.Step == 2);
        var hud = match.UIManager.GetWindow(LogicAtomWindowGameplay.WndGameHud);
        Assert.False(hud.GetElement(EventSource.WndGameHudPauseBtn)!.Get<Selectable>()!.Interactable);
        Assert.False(hud.GetElement(EventSource.WndGameHudPlayer, 1)!.Active);
        var clock = ((Mercavia.GameView)match.GameView!).Clock;
        // The clock has to have run down to 59 minutes before the step is pressed away.
        _run.Until(() => clock.Minutes.Content == "59" && _pupil.Target != null);
        _pupil.Click(_pupil.Target!.Value);
        _run.Until(() => _run.Buttons.Contains("gui_btn_ok"));
        // The sum named "Purse" in the script is put into the spoken text, formatted as money is
        // elsewhere.
        string told = $"I have only {Formatter.FormatInt(1_000_000)}";
        Assert.Contains(_run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Engine.Text>()), text =>
            text.Content.Contains(told)
        );
        // The clock belongs to its own step and must be gone when the dialog stands.
        Assert.False(clock.Object.Active);
        _run.Press("gui_btn_ok");
        // The booster of the last step opens its own window, and the script ends after the press
        // there.
        _run.Until(() => match.UIManager.IsWindowOpened(LogicAtomWindowGameplay.WndDiceThrowTutorial) && _pupil.Target != null);
        _pupil.Click(_pupil.Target!.Value);
        _run.Until(() => play.Ended);
    }

    [Fact]
    public void A_gamepad_is_enough()
    {
        var pad = new PadPlayer(_run.World);
        _run.Until(() => _run.Buttons.Contains(Yes));
        // A press just now might have been meant for the menu.
        pad.Wait(.5);
        pad.Press("south");
        _run.Until(() => _pupil.Step == 10);
        // The place of the target is ignored: it only tells when to press, and the pad must reach
        // the right thing by itself.
        Learn(press: _ => pad.Press("south"));
        Assert.True(Lesson.IsCompleted);
    }
}
