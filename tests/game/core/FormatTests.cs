/*
 * Fixes how sums, countdowns and cut texts look to the player, and the exact results of the hash
 * and cipher helpers. Tests that depend on a language or on a clock run inside a test game's Do.
 * Two kinds of result stay alive after they are made: short sums on labels follow a change of
 * language, and clock streams go on as the game is stepped.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.Core;

public class FormatTests
{
    [Theory]
    [InlineData(0, "0")]
    [InlineData(.4, "0")]
    [InlineData(999, "999")]
    [InlineData(-1234, "-1 234")]
    [InlineData(1234.5, "1 235")]
    [InlineData(int.MinValue, "-2 147 483 648")]
    [InlineData(3e12, "3 000 000 000 000")]
    public void Whole_sums(double value, string groups)
    {
        Assert.Equal(groups, Formatter.FormatDouble(value));
        // Whole values in the range of int must look the same on both paths; .4, 1234.5 and 3e12
        // take the first one alone.
        if (value == (int)value)
            Assert.Equal(groups, Formatter.FormatInt((int)value));
    }

    /// <summary>
    /// The order matters: each sum belongs to the word at the same place in the expected texts. The
    /// fourth, 1050, is 1.1K in brief and 1.05K with two digits in English.
    /// </summary>
    static readonly double[] Sums = [-5000, .4, 999, 1050, 12_500, 384_000, 999_999, 1_005_000, 12_345_678, 123_456_789, 2.5e9, 3e12];

    /// <param name="exact">With two digits behind the point.</param>
    [Theory]
    [InlineData(
        "en-EN",
        "-5000 0.4 999 1.1K 12.5K 384K 1000K 1M 12M 123M 2B 3T",
        "-5000 0.4 999 1.05K 12.5K 384K 1000K 1.01M 12.35M 123.46M 2.5B 3T"
    )]
    [InlineData(
        "de-DE",
        "-5000 0.4 999 1,1K 12,5K 384K 1000K 1M 12M 123M 2B 3T",
        "-5000 0.4 999 1,05K 12,5K 384K 1000K 1,01M 12,35M 123,46M 2,5B 3T"
    )]
    [InlineData(
        "ja-JA",
        "-5000 0.4 999 1_050 1.25万 38.4万 100万 100万 1200万 1.23億 20億 3兆",
        "-5000 0.4 999 1_050 1.25万 38.4万 100万 101万 1235万 1.2346億 25億 3兆"
    )]
    [InlineData(
        "zh-ZH",
        "-5000 0.4 999 1_050 1.25万 38.4万 100万 100万 1200万 1.23亿 20亿 3万亿",
        "-5000 0.4 999 1_050 1.25万 38.4万 100万 101万 1235万 1.2346亿 25亿 3万亿"
    )]
    [InlineData(
        "ko-KO",
        "-5000 0.4 999 1_050 1.25만 38.4만 100만 100만 1200만 1.23억 20억 3조",
        "-5000 0.4 999 1_050 1.25만 38.4만 100만 101만 1235만 1.2346억 25억 3조"
    )]
    public void Short_sums(string language, string brief, string exact)
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            Localization.SetLanguage(language);
            // Blanks inside a sum become underscores, since blanks part the words here: 1 050 is
            // written as 1_050.
            string Write(Func<double, string> write) => string.Join(' ', Sums.Select(sum => write(sum).Replace(' ', '_')));
            Assert.Equal(brief, Write(sum => Formatter.MoneyToShortString(sum)));
            Assert.Equal(exact, Write(sum => Formatter.MoneyToString(sum, 2)));
        });
    }

    [Fact]
    public void Short_sums_follow_the_language_wherever_they_stand()
    {
        using var game = new TestGame();
        game.Do(() =>
        {
            Localization.SetLanguage("en-EN");
            var canvas = new Template("Canvas", static root => root.Add<Canvas>()).Instantiate(game.World);
            var sum = Formatter.MoneyToShortString(int.MaxValue);
            Engine.Text[] texts =
            [
                Kit.Label(canvas, sum),
                Kit.Label(canvas, sum),
                Kit.Label(canvas, Locales.GameUI.CreateroomTxtAnteMax(sum)),
            ];
            Assert.Equal(["2147M", "2147M", "Your limit: 2147M"], texts.Select(text => text.Content));
            // Plain text cuts the label's tie to the sum. It therefore keeps 2147M after the
            // change of language, while the other two are written anew, even within a longer
            // sentence.
            texts[0].Say("2147M");
            Localization.SetLanguage("ja-JA");
            Assert.Equal(["2147M", "21.47億", "あなたの上限：21.47億"], texts.Select(text => text.Content));
        });
    }

    /// <summary>
    /// The two largest units are shown: 75 is 1 minute 15 seconds, 3700 is 1 hour 1 minute, and 90
    /// 000 is 1 day 1 hour. With false the colon gives way to a blank, but not below one hour.
    /// </summary>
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
            // The zero hours are passed over and the 9 minutes left out, so two days stand alone.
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
        // The int is made of the first four bytes of the hash above, lowest first: BA 78 16 BF
        // becomes 0xBF1678BA.
        Assert.Equal(unchecked((int)0xBF1678BA), Hasher.GetHashInt("abc"));
        Assert.Equal("162636", Crypto.Encrypt("abc"));
        string text = string.Concat(Enumerable.Repeat("Пари ☂ ", 100));
        Assert.Equal(text, Crypto.Decrypt(Crypto.Encrypt(text)));
        Assert.Throws<FormatException>(() => Crypto.Decrypt("xy"));
        // The odd seventh digit is ignored, whereas text that is not hexadecimal throws.
        Assert.Equal("abc", Crypto.Decrypt("1626367"));
        // Both turn the bits of one byte round. 129 is 10000001; nine places left are the same as
        // one and give 00000011, and one place right gives 11000000.
        Assert.Equal((3, 192), (Crypto.Shl(129, 9), Crypto.Shr(129, 1)));
        // Zeros are taken from the end alone; the one in the middle stays.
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
        // In 3.1 seconds the beat comes at the start and after each full second, which makes four.
        Assert.Equal((4, 1), (seconds, ends));
        // The timer does not stop at zero but gives one more value below it.
        Assert.Equal([2, 1, 0, -1], left);
        game.Step(1, 60);
        // One frame of a whole minute brings a single beat; the missed ones are not made up for.
        Assert.Equal(5, seconds);
    }

    /// <summary>
    /// The panda takes two chars. A limit of 3 would split it, so it is dropped whole, and a limit
    /// of 4 just holds it.
    /// </summary>
    [Theory, InlineData("ab🐼d", 3, "ab"), InlineData("ab🐼d", 4, "ab🐼"), InlineData("ab", 3, "ab")]
    public void A_text_is_cut_between_its_letters(string text, int most, string cut) => Assert.Equal(cut, Formatter.Cut(text, most));
}
