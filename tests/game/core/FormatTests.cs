namespace Mercavia.Tests.Core;

public class FormatTests
{
    [Theory]
    [InlineData(0, "0", "0")]
    [InlineData(999, "999", "999")]
    [InlineData(-1234, "-1 234", "-1234")]
    [InlineData(1000, "1 000", "1K")]
    [InlineData(1050, "1 050", "1.1K")]
    [InlineData(999_999, "999 999", "1000K")]
    [InlineData(1_234_567, "1 234 567", "1.2M")]
    [InlineData(12_345_678, "12 345 678", "12M")]
    [InlineData(int.MaxValue, "2 147 483 647", "2147M")]
    [InlineData(int.MinValue, "-2 147 483 648", "-2147483648")]
    public void Whole_numbers(int value, string groups, string money)
    {
        Assert.Equal(groups, Formatter.FormatInt(value));
        Assert.Equal(money, Formatter.MoneyToShortString(value));
    }

    [Theory]
    [InlineData(.4, "0", ".4", "0.4")]
    [InlineData(1234.5, "1 235", "1.2K", "1.23K")]
    [InlineData(1_005_000, "1 005 000", "1M", "1.01M")]
    [InlineData(2_500_000_000, "2 500 000 000", "2B", "2.5B")]
    [InlineData(3e12, "3 000 000 000 000", "3T", "3T")]
    public void Numbers_with_decimals(double value, string groups, string money, string exactMoney)
    {
        Assert.Equal(groups, Formatter.FormatDouble(value));
        Assert.Equal(money.StartsWith('.') ? "0" + money : money, Formatter.MoneyToShortString(value));
        Assert.Equal(exactMoney, Formatter.MoneyToString(value, 2));
    }

    [Theory]
    [InlineData(75, "01:15", "01:15")]
    [InlineData(3599, "59:59", "59:59")]
    [InlineData(3700, "01:01", "01 01")]
    [InlineData(90_000, "01:01", "01 01")]
    public void Countdowns(int seconds, string shown, string blinked)
    {
        Assert.Equal(shown, Formatter.FormattedTextFromSeconds(seconds, true));
        Assert.Equal(blinked, Formatter.FormattedTextFromSeconds(seconds, false));
    }

    [Fact]
    public void Live_countdowns_choose_their_units()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            Assert.Equal("leaderboard_timer_monthly_hours", new TimeSpan(5, 7, 0).ToDynamic().Key.Value);
            Assert.Equal("leaderboard_timer_monthly_minutes", new TimeSpan(0, 7, 0).ToDynamic().Key.Value);
            Assert.Contains("05", new TimeSpan(5, 7, 0).ToDynamic().CurrentValue);
            Assert.Equal("txt_timer_days_only", new TimeSpan(2, 0, 9, 0).ToDynamicPremium().Key.Value);
            Assert.Equal("txt_timer_hours_only", new TimeSpan(2, 9, 0).ToDynamicPremium().Key.Value);
            Assert.Equal("lobby_txt_timer_days", new TimeSpan(0, 9, 0).ToDynamicPremium().Key.Value);
        });
    }

    [Fact]
    public void Check_values_and_codes_stay_what_they_are()
    {
        Assert.Equal(97, Hasher.GetJavaLikeHash("a"));
        Assert.Equal(98958778, Hasher.GetJavaLikeHash("Mercavia, 32 cells"));
        Assert.Equal("BA7816BF8F01CFEA414140DE5DAE2223B00361A396177A9CB410FF61F20015AD", Hasher.GetHashString("abc"));
        Assert.Equal(unchecked((int)0xBF1678BA), Hasher.GetHashInt("abc"));
        Assert.Equal("162636", Crypto.Encrypt("abc"));
        string text = string.Concat(Enumerable.Repeat("Пари ☂ ", 100));
        Assert.Equal(text, Crypto.Decrypt(Crypto.Encrypt(text)));
        Assert.Throws<FormatException>(() => Crypto.Decrypt("xy"));
        Assert.Equal("abc", Crypto.Decrypt("1626367"));
        Assert.Equal((3, 192), (Crypto.Shl(129, 9), Crypto.Shr(129, 1)));
        Assert.Equal([1, 0, 2], new byte[] { 1, 0, 2, 0, 0 }.NoEndNullsByteArray());
    }

    [Fact]
    public void Streams_of_a_clock_count_spans_and_not_frames()
    {
        using var game = new TestGame();
        Func<DateTime> clock = () => game.World.Time.GetUtcNow().UtcDateTime;
        int seconds = 0,
            ends = 0;
        var left = new List<int>();
        game.Do(() =>
        {
            R3.ObservableSubscribeExtensions.Subscribe(clock.EverySecond(), _ => seconds++);
            R3.ObservableSubscribeExtensions.Subscribe(clock.WaitFor(TimeSpan.FromSeconds(2)), _ => ends++);
            R3.ObservableSubscribeExtensions.Subscribe(clock.CreateTimer(clock(), clock().AddSeconds(2), TimeSpan.FromSeconds(1)), span =>
                left.Add((int)Math.Round(span.TotalSeconds))
            );
        });
        game.Step(31);
        Assert.Equal((4, 1), (seconds, ends));
        Assert.Equal([2, 1, 0, -1], left);
        game.Step(1, 60);
        Assert.Equal(5, seconds);
    }
}
