/*
 * Checks the texts that JsonParser writes and accepts for enums, durations, colours, levels and
 * keys. Most tests use Sample, whose Number starts at 5, so that a value left alone can be told
 * from one set to zero.
 */
using Newtonsoft.Json;
using SkiaSharp;

namespace Mercavia.Tests.Backend;

public class JsonParserTests
{
    sealed class Sample
    {
        public string? Text { get; set; }
        public int Number { get; set; } = 5;
        public GameState State { get; set; }
        public TimeSpan Span { get; set; }
        public SKColor Color { get; set; }
        public Decibell? Level { get; set; }
        public LocaleKey Key { get; set; }
        public Entity? Open { get; set; }
    }

    [Fact]
    public void Values_have_short_forms_and_defaults_none()
    {
        // What is left out is the default of the type, not the property's starting value: a Number
        // of 0 is dropped, while 5 is written below.
        Assert.Equal("{}", JsonParser.Serialize(new Sample { Number = 0 }));
        var sample = new Sample
        {
            State = GameState.Exit,
            Span = TimeSpan.FromSeconds(1.25),
            Color = SKColors.Red.WithAlpha(51),
            Level = new(-20),
            Key = "btn_ok",
        };
        // An alpha of 51 out of 255 becomes 0.2, and 1.25 seconds become "1s250".
        const string Json = """{"Number":5,"State":"Exit","Span":"1s250","Color":"(r:1, g:0, b:0, a:0.2)","Level":-20.0,"Key":"btn_ok"}""";
        Assert.Equal(Json, JsonParser.Serialize(sample));
        Assert.Equal(Json, JsonParser.Serialize(JsonParser.DeepCopy(sample)));
    }

    [Fact]
    public void Reading_is_lenient_with_values_and_never_overwrites_with_defaults()
    {
        var sample = JsonParser.Deserialize<Sample>(
            """{"Number":0,"Text":null,"State":"rEStartApplication","Color":"(g:0)","Level":"loud","Unknown":[1]}"""
        )!;
        // The zero and the null leave the starting values, so Number stays 5. Parts missing from a
        // colour count as full, so "(g:0)" is (255, 0, 255). A level that can't be read becomes
        // null, and an unknown property is skipped.
        Assert.Equal(
            (5, GameState.RestartApplication, new SKColor(255, 0, 255), null),
            (sample.Number, sample.State, sample.Color, sample.Level)
        );
        Assert.Equal(GameState.Start, JsonParser.Deserialize<GameState>("\"1\""));
        Assert.Throws<JsonSerializationException>(() => JsonParser.Deserialize<GameState>("\"Nowhere\""));
    }

    /// <summary>
    /// A number without a unit is in milliseconds. Writing uses the largest units that fit, so 90m
    /// comes back as 1h30m.
    /// </summary>
    [Theory]
    [InlineData("", "00:00:00", "")]
    [InlineData("1h30m", "01:30:00", "1h30m")]
    [InlineData("90m", "01:30:00", "1h30m")]
    [InlineData("-2d", "-2.00:00:00", "-2d")]
    [InlineData("3d4h5s", "3.04:00:05", "3d4h5s")]
    [InlineData("1s250ms", "00:00:01.25", "1s250")]
    [InlineData("500", "00:00:00.5", "500")]
    [InlineData("00:03:00", "00:03:00", "3m")]
    public void Durations(string text, string span, string written)
    {
        var read = JsonParser.Deserialize<TimeSpan>($"\"{text}\"");
        Assert.Equal(TimeSpan.Parse(span), read);
        Assert.Equal($"\"{written}\"", JsonParser.Serialize(read));
    }

    /// <summary>
    /// The first has too many digits for a number of days, the second has hours and minutes out of
    /// range. Both must surface as a JSON error, not as an overflow or format error.
    /// </summary>
    [Theory]
    [InlineData("99999999999999999999d")]
    [InlineData("25:61:00")]
    public void Texts_that_are_no_durations_are_refused_as_such(string text) =>
        Assert.Throws<JsonSerializationException>(() => JsonParser.Deserialize<TimeSpan>($"\"{text}\""));

    /// <summary>
    /// The "$type" property is how Json.NET lets a text name the class to create. Full names and a
    /// bare one are refused alike.
    /// </summary>
    [Theory]
    [InlineData("Mercavia.Context, Mercavia")]
    [InlineData("System.IO.FileInfo, System.Private.CoreLib")]
    [InlineData("Context")]
    public void Texts_can_t_ask_for_types_that_are_no_plain_records(string type) =>
        Assert.Throws<JsonSerializationException>(() => JsonParser.Deserialize<Sample>($$"""{"Open":{"$type":"{{type}}"} }"""));
}
