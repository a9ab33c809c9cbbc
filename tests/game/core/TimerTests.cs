/*
 * Checks countdown timers driven by simulated steps instead of real waiting. Start builds a timer
 * under one shared key, records its events in _elapsed and _changes and hands it to the manager;
 * the tests then step the game and look at both lists and at what the manager still holds. The
 * last test drives a pausable timer that stands apart from the manager and counts its end through
 * a small observer.
 */
namespace Mercavia.Tests.Core;

using Timer = Timer<TypeOfTimer, string>;

public class TimerTests
{
    static readonly (TypeOfTimer, string) Key = (TypeOfTimer.DailyTaskTimer, "Daily_tasks");

    readonly TestGame _game = new();
    readonly TimerManager<TypeOfTimer, string> _timers;
    readonly List<float> _elapsed = [];
    readonly List<double> _changes = [];

    public TimerTests()
    {
        _timers = new TimerManager<TypeOfTimer, string>(_game.Context);
        _game.Loop.Run();
    }

    /// <summary>
    /// The handlers are attached before the timer starts, so no event is missed.
    /// </summary>
    Timer Start(double interval, bool removable = true)
    {
        var timer = new Timer(interval, Key, removable);
        timer.Elapsed += (_, seconds) => _elapsed.Add(seconds);
        // Rounded, because the sums of small steps aren't exact and the values are compared as
        // whole seconds.
        timer.TimeChanged += (_, seconds) => _changes.Add(Math.Round(seconds, 3));
        timer.BeginInit();
        timer.Start();
        _timers.AddTimer(timer);
        return timer;
    }

    [Fact]
    public void A_countdown_reports_every_second_and_leaves_after_its_end()
    {
        var timer = Start(3);
        var removed = new List<Timer>();
        _timers.TimerRemoved += (_, t) => removed.Add(t);
        Assert.Same(timer, _timers.GetOrCreateTimer(Key, 99));

        // 149 steps of .02 make 2.98 seconds, just short of the 3.
        _game.Step(149, .02);
        Assert.Empty(_elapsed);
        // Rounding of the steps decides which one reaches the end, so the loop steps until it
        // happens.
        while (_elapsed.Count == 0)
            _game.Step(1, .02);
        Assert.Equal([2, 1, 0], _changes);
        Assert.Equal(3, _elapsed[0], .03);
        // The timer can still be found in the step in which it ends; the next step removes it.
        Assert.Same(timer, _timers.GetTimer(Key));
        _game.Step(1, .02);
        Assert.Equal([timer], removed);
        Assert.Null(_timers.GetTimer(Key));
    }

    [Fact]
    public void Time_slept_away_counts_once_and_whole()
    {
        var now = DateTime.UtcNow;
        _game.Loop.SetServerTimeProvider(callback => callback(now));
        Start(60);
        // A step is .1 seconds here, so half of the 60 are gone before the pause.
        _game.Step(300);
        _game.World.SetPaused(true);
        // Part of the time the program goes on, out of sight; then the machine sleeps.
        _game.Step(200);
        Assert.Empty(_elapsed);
        // 30 and 29 make 59, so nothing may elapse. If the 20 seconds stepped during the pause
        // were counted beside the server's time, it would.
        now = now.AddSeconds(29);
        _game.World.SetPaused(false);
        Assert.Empty(_elapsed);
        _game.World.SetPaused(true);
        now = now.AddSeconds(61);
        _game.World.SetPaused(false);
        // 30 + 29 + 61 seconds: the whole time is reported in a single event.
        Assert.Equal(120, Assert.Single(_elapsed), .01);
    }

    [Fact]
    public void A_timer_that_takes_an_expired_one_s_place_stays()
    {
        Start(.1);
        var fresh = new Timer(9, Key, true);
        // The first timer expires here but is removed in the next step, which leaves a gap for a
        // successor under the same key.
        _game.Step();
        _timers.TimerRemoved += (_, _) => Assert.Fail("The fresh timer was taken for the expired one");
        var other = new Timer(.1, (TypeOfTimer.HeartsTimer, "x"), true);
        other.OnElapsed(_ =>
        {
            _timers.AddTimer(fresh);
            Assert.Same(fresh, _timers.GetTimer(Key));
        });
        other.BeginInit();
        other.Start();
        // Ticked by hand, as this timer isn't in the manager; its callback puts the fresh one in
        // place.
        other.Tick(1);
        _game.Step();
        Assert.Same(fresh, _timers.GetTimer(Key));
    }

    [Fact]
    public void A_resetting_timer_goes_on_and_a_lasting_one_keeps_elapsing()
    {
        var timer = Start(1);
        timer.AutoReset = true;
        int once = 0;
        timer.OnElapsed(_ => once++);
        _game.Step(35);
        // 3.5 seconds hold three rounds of one second. The event comes in each, the OnElapsed
        // callback once.
        Assert.Equal((3, 1), (_elapsed.Count, once));

        _timers.RemoveTimer(Key);
        _game.Step();
        Assert.Null(_timers.GetTimer(Key));

        _elapsed.Clear();
        Start(1, removable: false);
        // Has no effect on a timer that isn't removable, which goes on elapsing even without
        // AutoReset.
        _timers.RemoveTimer(Key);
        _game.Step(11, 1);
        Assert.True(_elapsed.Count > 11);
    }

    [Fact]
    public void A_pausable_timer_ends_once_and_not_while_it_stands_still()
    {
        int ended = 0;
        var timer = new PausableTimer(_game.World);
        timer.ObserveEnd.Subscribe(new Count(() => ended++));
        _game.Do(() => timer.Start(1));
        // Half of the second runs before the pause; the 5 seconds after it must not count.
        _game.Step(5);
        timer.Pause();
        _game.Step(50);
        Assert.Equal(0, ended);
        timer.Unpause();
        _game.Step(20);
        Assert.Equal(1, ended);
    }

    sealed class Count(Action next) : R3.Observer<R3.Unit>
    {
        protected override void OnNextCore(R3.Unit value) => next();

        /// <summary>
        /// Thrown on, so that an error in the stream isn't swallowed.
        /// </summary>
        protected override void OnErrorResumeCore(Exception error) => throw error;

        protected override void OnCompletedCore(R3.Result result) { }
    }
}
