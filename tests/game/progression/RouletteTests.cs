/*
 * Plays the lobby's fortune roulette in a whole game run that talks to a backend created in the
 * same process. The constructor runs before each test and leaves a ready game with the roulette
 * window shown; Dispose ends the game and then the backend. The tests press buttons by their text
 * keys, let the world go on with Until or Step, and compare what the manager, the windows and the
 * wheel show. They rest on the same starting point: one ticket and ten spins, so one turn leaves
 * nine.
 */
using System.Globalization;
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Progression;

public sealed class RouletteTests : IDisposable
{
    const string Turn = "fortune_roulette_txt_spin_button",
        Skip = "fortune_roulette_skip_animation_btn_txt",
        Take = "notifications_btn_take",
        TakeCard = "daily_tasks_completed_btn_take";

    /// <summary>
    /// The backend tells the time from this clock, so adding to its Ahead brings on another day
    /// without waiting.
    /// </summary>
    readonly ShiftedClock _clock = new(hour: 1);
    readonly BackendService _backend;
    readonly BackendLine _line;
    readonly GameRun _run;

    public RouletteTests()
    {
        _backend = new BackendService(time: _clock);
        _line = new BackendLine(_backend);
        _run = new GameRun(_line);
        // The manager has to be initialized as well, because tests read its rewards and spins
        // right after the constructor.
        _run.Until(() => _run.IsReady && Manager.IsInitialized);
        _run.World.Do(() => Windows.ShowWindow(LogicAtomWindowLobby.WndMainMenuFortuneRoulette));
    }

    public void Dispose()
    {
        // The game goes first, since its line still leads to the backend.
        _run.Dispose();
        _backend.Dispose();
    }

    IFortuneRouletteManager Manager => _run.Services.FortuneRouletteManager;

    IUIManager<LogicAtomWindowLobby> Windows => _run.Services.LobbyUIManager;

    /// <summary>On a card before the wheel; whoever has left it gets his in the common window.</summary>
    bool HasPrize =>
        Windows.IsWindowOpened(LogicAtomWindowLobby.WndFortuneRouletteReward)
        || Windows.IsWindowOpened(LogicAtomWindowLobby.WndChestContent);

    int Waiting => _run.Services.WaitingThings.Count(LogicAtomWindowLobby.WndMainMenuFortuneRoulette);

    Transform Wheel => Find<Roulette>().Object.GetAllInChildren<Surface>().Single(part => part.Look is WheelLook).Transform;

    /// <summary>
    /// Single throws when there is none or more than one, so a test may only ask for a part while
    /// exactly one stands in the top scenes.
    /// </summary>
    T Find<T>()
        where T : class => _run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<T>()).Single();

    /// <summary>
    /// Runs once to the natural stop and once with the animation skipped; both must end on the
    /// sector whose amount the card shows.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_wheel_stops_where_the_server_said(bool isSkipped)
    {
        Assert.Equal(1, Waiting);
        int clicks = 0;
        // The number of clicks tells a full turn from a skipped one at the end.
        Find<Roulette>().Clicked += _ => clicks++;
        _run.Press(Turn);
        if (isSkipped)
        {
            // Pressed before the answer is there, the button must not stop the wheel, which has no
            // place to stop at yet.
            _run.Press(Skip);
            Assert.True(Find<Roulette>().IsTurning);
            _run.Until(() => Find<UIFortuneRouletteView>().CanSkip && _run.Has("[getRouletteReward] => executed"));
            // Until then it turned as long as the server thought.
            clicks = 0;
            _run.Press(Skip);
        }
        _run.Until(() => HasPrize, 1 / 30.0);
        // Eight sectors of 45 degrees each. Adding 800, a multiple of eight, keeps the remainder
        // from going negative: a rotation of -90 gives -2 + 800 = 798, and 798 % 8 is 6.
        var pie = Manager.Rewards[(int)Math.Round(Wheel.LocalRotation / 45 + 800) % 8];
        // The amount is written without separators, so the card's text loses its spaces before the
        // two are compared. An amount of 1 is not looked for at all.
        string amount = pie.Value.ToString(CultureInfo.InvariantCulture);
        // The card turns over first.
        _run.Until(() =>
            pie.Value == 1
            || Find<UIFortuneRouletteReward>()
                .Object.GetAllInChildren<Engine.Text>()
                .Any(text => text.Content.Replace(" ", "").Contains(amount))
        );
        // A full turn clicks at least 30 times; a skipped one, counted from the reset above, stays
        // below that.
        Assert.Equal(isSkipped, clicks < 30);
        _run.Press(TakeCard);
        // The button also rests until the server has told what is left.
        _run.Until(() => Find<UIFortuneRouletteView>().Spin is { Object.Active: true, Interactable: false } && Manager.SpinsLeft < 10);
        Assert.Equal((0, 9), (Waiting, Manager.SpinsLeft));
    }

    [Fact]
    public void Tickets_are_remembered_until_the_server_tells_of_them_again() =>
        _run.World.Do(() => Assert.Equal((1, 1), (Manager.SpinTickets, new FortuneRouletteSpinsVariable("Fortune").Value)));

    [Fact]
    public void All_tickets_are_spent_at_once()
    {
        CloudFunctions.Register(typeof(RouletteTests));
        // The grant changes only what the backend holds, so the game asks for its items again once
        // the script has succeeded.
        _run.World.Do(() =>
            _run.Services.GameService.ExecuteCloudScript(
                new CloudScript("test.giveTickets").OnSuccess(() =>
                    _run.Services.ItemPlatformAggregator.UsingPlatforms(InventoryHelper.AllPlatforms).RequestUpdatedData()
                )
            )
        );
        // The ticket from the start and the three given.
        _run.Until(() => Waiting == 4);
        _run.Press("fortune_roulette_txt_spin_all_button");
        _run.Until(() => HasPrize);
        // If all turns bring the same, that is a single prize, and comes on a card.
        _run.Press(_run.Buttons.Last(button => button is Take or TakeCard));
        // Four tickets at once take four of the ten spins.
        _run.Until(() => Find<UIFortuneRouletteView>().Spin.Object.Active && Manager.SpinsLeft == 6);
        Assert.False(Find<Roulette>().IsTurning);
    }

    [CloudFunction("test.giveTickets")]
    static void Give(BackendCall call) => call.Grant(new Dictionary<string, int> { ["fortune_roulette_ticket"] = 3 }, "sample");

    /// <summary>
    /// The line fails before the turn is asked for, so the game knows no prize when the player goes
    /// home.
    /// </summary>
    [Fact]
    public void Whoever_loses_the_line_and_leaves_gets_his_prize_once_when_it_is_back()
    {
        _line.Loses = static _ => true;
        _run.Press(Turn);
        _run.World.Step(.5);
        _run.World.Do(_run.Services.ScreenManager.HomeNavigation);
        // Half a minute without a line must not bring up a prize that no answer has named.
        for (int second = 0; second < 30; second++)
            _run.World.Step(1);
        Assert.False(HasPrize);
        _line.Loses = static _ => false;
        _run.Until(() => HasPrize);
        // He has left the wheel, so the prize comes over the main menu and is taken with the
        // common window's button.
        Assert.True(Windows.IsWindowOpened(LogicAtomWindowLobby.WndMainMenu));
        _run.Press(Take);
        // Nine spins left show that he was charged for a single turn, however often the game had
        // to ask.
        _run.Until(() => !HasPrize && Manager.SpinsLeft == 9);
    }

    [Fact]
    public void Whoever_leaves_while_the_wheel_turns_takes_his_prize_along()
    {
        _run.Press(Turn);
        // So that the wheel still turns, however long the answer takes.
        _run.Until(() => Manager.SpinsLeft == 9, .01);
        // The answer has arrived, as the spins show, but the wheel has not stopped and so no card
        // is there.
        Assert.False(HasPrize);
        _run.World.Do(_run.Services.ScreenManager.HomeNavigation);
        // Leaving hands over the prize at once, with no further waiting.
        Assert.True(HasPrize);
        _run.Press(Take);
        _run.Until(() => !HasPrize);
        // Ten more seconds, in which the turn he left behind must not bring the prize a second
        // time.
        for (int second = 0; second < 10; second++)
            _run.World.Step(1);
        Assert.False(HasPrize);
    }

    [Fact]
    public void At_midnight_the_prize_comes_from_the_new_wheel_and_that_is_shown()
    {
        // The comparison below works only while the manager replaces its list: if it changed this
        // one in place, both would always be equal.
        var old = Manager.Rewards;
        _clock.Ahead += TimeSpan.FromDays(1);
        _run.Press(Turn);
        _run.Until(() => HasPrize);
        _run.Press(TakeCard);
        _run.Until(() => !HasPrize && Find<UIFortuneRouletteView>().Spin.Object.Active);
        // The answer may take longer than the prize.
        _run.Until(() => !Manager.Rewards.SequenceEqual(old));
        Assert.False(Find<Roulette>().IsTurning);
        // Nine again, because the turn counts against the new day's ten.
        Assert.Equal(9, Manager.SpinsLeft);
    }

    [Fact]
    public void Whoever_turned_it_elsewhere_is_told_so()
    {
        bool isTurned = false;
        // This asks the backend directly, past the manager, which therefore still believes that
        // the ticket is there.
        _run.World.Do(() =>
            _run.Services.GameService.ExecuteCloudScript(
                CloudScripts.GetRouletteReward.WithPayload("Fortune").OnSuccess(() => isTurned = true)
            )
        );
        _run.Until(() => isTurned);
        _run.Press(Turn);
        // The backend has no ticket left for this turn, so a dialog comes instead of a prize, and
        // the button rests afterwards.
        _run.Until(() => Windows.IsWindowOpened(LogicAtomWindowLobby.WndModalDialog));
        Assert.False(HasPrize);
        _run.Until(() => Find<UIFortuneRouletteView>().Spin is { Object.Active: true, Interactable: false });
    }
}
