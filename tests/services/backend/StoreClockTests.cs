/*
 * Tests how StoreClock follows a machine's clock that may be wrong. Machine keeps the true time
 * and the error of its clock apart. Pass lets true time run second by second, with a reading each,
 * and Difference shows how far StoreClock is off. The constructor takes a first reading, on which
 * the later ones build.
 */
namespace Mercavia.Services.Tests;

public sealed class StoreClockTests
{
    readonly Machine _machine = new();
    readonly List<string> _log = [];
    readonly StoreClock _clock;

    public StoreClockTests()
    {
        _clock = new StoreClock(_machine, _log.Add);
        _clock.FollowMachine();
    }

    [Theory]
    [InlineData(-40 * 24 * 60)]
    [InlineData(1)]
    [InlineData(24 * 60)]
    public void A_jump_of_the_clock_is_told_and_not_followed_before_it_lasts(int minutes)
    {
        Pass(60);
        _machine.Error = TimeSpan.FromMinutes(minutes);
        Pass(120);
        Assert.Contains("jumped", Assert.Single(_log));
        Assert.Equal(TimeSpan.Zero, Difference);

        _machine.Error = TimeSpan.Zero;
        Pass(60);
        Assert.Contains("right again", _log[^1]);
        Assert.Equal((2, TimeSpan.Zero), (_log.Count, Difference));

        _machine.Error = TimeSpan.FromMinutes(minutes);
        // After 590 seconds the jump is still doubted, after 620 it is accepted. That makes four
        // messages: jumped, right again, jumped, and one more when the clock gives in.
        Pass(590);
        Assert.Equal(TimeSpan.Zero, Difference);
        Pass(30);
        Assert.Equal((4, _machine.Error), (_log.Count, Difference));
    }

    [Fact]
    public void It_follows_small_corrections_and_never_goes_back()
    {
        // Steps of up to nine seconds, from -4 to 5, are made up within 30 seconds and without a
        // message.
        foreach (int seconds in new[] { 3, -4, 5, 0 })
        {
            _machine.Error = TimeSpan.FromSeconds(seconds);
            Pass(30);
            Assert.Equal(_machine.Error, Difference);
        }
        Assert.Empty(_log);
    }

    [Fact]
    public void Slow_answers_of_another_clock_disturb_nothing()
    {
        Pass(60);
        // The answer is 30 seconds old when it arrives, and the clock must not take that for an
        // error of its own.
        _clock.Follow(() =>
        {
            var answer = _machine.True;
            _machine.True += TimeSpan.FromSeconds(30);
            return answer;
        });
        Assert.Equal(TimeSpan.Zero, Difference);
        Assert.Empty(_log);
    }

    TimeSpan Difference => _clock.GetUtcNow() - _machine.True;

    /// <summary>So many seconds, in each of which somebody asks.</summary>
    void Pass(int seconds)
    {
        for (; seconds > 0; seconds--)
        {
            var before = _clock.GetUtcNow();
            _machine.True += TimeSpan.FromSeconds(1);
            _clock.FollowMachine();
            // By the fourth message a jump has been accepted, which may lead 40 days back, so the
            // bounds end there.
            if (_log.Count < 4)
                Assert.InRange(_clock.GetUtcNow(), before, before.AddSeconds(15));
        }
    }

    sealed class Machine : TimeProvider
    {
        public DateTimeOffset True { get; set; } = new(2030, 1, 2, 3, 4, 5, TimeSpan.Zero);

        /// <summary>By which its clock is ahead.</summary>
        public TimeSpan Error { get; set; }

        public override DateTimeOffset GetUtcNow() => True + Error;

        public override long TimestampFrequency => TimeSpan.TicksPerSecond;

        /// <summary>
        /// Counts true time alone, without Error, and so runs on evenly when GetUtcNow jumps.
        /// </summary>
        public override long GetTimestamp() => True.Ticks;
    }
}
