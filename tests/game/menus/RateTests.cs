/*
 * Checks when the player is asked to rate the game, that his feedback reaches the report table,
 * and that the parental gate opens for the right sum alone. The constructor starts a game that
 * greets its player and waits until the log says that the rating window was refused at the start.
 * IsAskedAfter then sets the number of matches, announces the return to the menu and reports
 * whether the question appeared.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Menus;

public sealed class RateTests : IDisposable
{
    readonly BackendService _backend = new();
    readonly GameRun _run;

    /// <summary>
    /// Runs once before the first test instance, so the cloud function is known before a backend is
    /// asked for it.
    /// </summary>
    static RateTests() => CloudFunctions.Register(typeof(RateTests));

    public RateTests()
    {
        _run = new GameRun(new InProcessConnection(_backend), greets: true);
        _run.Until(() => _run.Has("#rate.us can't show window on start"));
    }

    public void Dispose()
    {
        _run.Dispose();
        _backend.Dispose();
    }

    bool IsOpen(LogicAtomWindowLobby window) => _run.Services.LobbyUIManager.IsWindowOpened(window);

    /// <summary>Comes into the menu after so many matches on this machine.</summary>
    bool IsAskedAfter(int matches)
    {
        // An old "RateGameCommand.Complete" left in the log would end the wait below at once.
        _run.Lines.Clear();
        _run.World.Do(() =>
        {
            _run.Services.Variables.GamesPlayed.Value = matches;
            _run.Services.GameStateNotifier.Notify(GameState.Exit);
        });
        // The command ends in one of two ways: it opens the window and stays unfinished until that
        // closes, or it completes without asking.
        _run.Until(() => IsOpen(LogicAtomWindowLobby.WndRateGame) || _run.Has("RateGameCommand.Complete"));
        return IsOpen(LogicAtomWindowLobby.WndRateGame);
    }

    [Fact]
    public void After_thirty_matches_a_player_is_asked_until_he_answers()
    {
        Assert.False(IsAskedAfter(29));
        Assert.True(IsAskedAfter(30));
        // Closing the window is no answer, so the question may come back at 60.
        _run.World.Do(() => _run.Services.LobbyUIManager.EscapeTopWindow());
        _run.Until(() => _run.Has("RateGameCommand.Complete"));
        // He comes back from where no match was played.
        Assert.False(IsAskedAfter(30));
        // The same count of 30 doesn't ask twice, and 59 is still one short of the next thirty.
        Assert.False(IsAskedAfter(59));
        Assert.True(IsAskedAfter(60));
        // There is no store in which he could praise it.
        Assert.DoesNotContain("rate_us_btn_store", _run.Buttons);
        _run.Press("rate_us_btn_feedback");
        _run.Until(() => IsOpen(LogicAtomWindowLobby.WndRateUsFeedback));
        _run.World.Do(() =>
            _run
                .World.Scenes.Top.SelectMany(root => root.GetAllInChildren<UIFeedbackScreenView>())
                .Single()
                .Object.GetInChildren<InputField>()!
                .Content = "More hats!"
        );
        _run.Press("report_btn_text");
        _run.Until(() => !IsOpen(LogicAtomWindowLobby.WndRateUsFeedback));
        // The window closes before the letter is read, and the text comes from the database, so
        // this proves what was stored, not what was typed.
        string? letter = null;
        _run.World.Do(() =>
            _run.Services.GameService.ExecuteCloudScript(new CloudScript<string>("test.readLetter").OnSuccess(text => letter = text))
        );
        _run.Until(() => letter != null);
        Assert.StartsWith("Feedback Mercavia ", letter);
        Assert.EndsWith("\n\nMore hats!", letter);
        // Feedback counts as an answer, so the next thirty matches bring no question.
        Assert.False(IsAskedAfter(90));
    }

    /// <summary>
    /// Single fails unless the account has exactly one report, which would also reveal a letter
    /// sent twice.
    /// </summary>
    [CloudFunction("test.readLetter")]
    static string ReadLetter(BackendCall call) =>
        call.Database.Rows<string>($"select kind || ' ' || message from report where account = {call.PlayerId}").Single();

    [Fact]
    public void Only_the_right_sum_opens_the_gate()
    {
        WindowResult? result = null;
        var windows = _run.Services.LobbyUIManager;
        _run.World.Do(() =>
        {
            windows.AddWindow(LogicAtomWindowLobby.Undefined, new UIParentalControlController(_run.Context));
            windows.ShowWindow(LogicAtomWindowLobby.Undefined)!.OnAfterClosed(answer => result = answer);
        });
        var view = _run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<UIParentalControlView>()).Single();
        // Answers wrongly 29 times and rightly the last time. Task and answers are read again in
        // each round, as they may have changed.
        for (int round = 0; round < 30; round++)
        {
            string task = view.Object.GetAllInChildren<Engine.Text>().Single(text => text.Content.EndsWith('=')).Content;
            // Cuts off the blank and the equals sign: "3 + 4 =" becomes "3 + 4", and int.Parse
            // accepts the blanks around 3 and 4, giving 7.
            int sum = task[..^2].Split('+').Sum(int.Parse);
            string[] answers = [.. view.GetAnswerVariants().Select(variant => variant.Object.Name)];
            Assert.Equal(4, answers.Distinct().Count());
            _run.Press(round < 29 ? answers.First(answer => answer != $"{sum}") : answers.Single(answer => answer == $"{sum}"));
        }
        _run.Until(() => result != null);
        Assert.Equal(WindowResult.Yes, result);
    }
}
