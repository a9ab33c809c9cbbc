/*
 * Writes a duration as its non-zero parts with unit letters and reads it back by adding up the
 * parts it finds. Text with a colon goes to TimeSpan's own parser instead, and both ways report
 * failure as a JsonSerializationException.
 */
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Newtonsoft.Json;

namespace Mercavia;

/// <summary>Durations as "3d4h5s", the last number without a unit being milliseconds. Reads "00:03:00" too.</summary>
sealed partial class TimeSpanJsonConverter : JsonConverter<TimeSpan>
{
    public override void WriteJson(JsonWriter writer, TimeSpan span, JsonSerializer serializer)
    {
        // One sign stands for the whole, as the parts of a negative span are all negative or zero:
        // minus 90 minutes becomes "-1h30m". Zero becomes an empty text, which Sum reads as zero
        // again.
        var text = new StringBuilder(span < TimeSpan.Zero ? "-" : "");
        void Part(int value, string unit)
        {
            if (value != 0)
                text.Append(CultureInfo.InvariantCulture, $"{Math.Abs(value)}{unit}");
        }
        Part(span.Days, "d");
        Part(span.Hours, "h");
        Part(span.Minutes, "m");
        Part(span.Seconds, "s");
        // Must come last, because without a unit its digits would run into a following number: 1.5
        // seconds is "1s500".
        Part(span.Milliseconds, "");
        writer.WriteValue(text.ToString());
    }

    public override TimeSpan ReadJson(JsonReader reader, Type type, TimeSpan old, bool hasOld, JsonSerializer serializer)
    {
        // The value may be a JSON number as well: 1500 becomes "1500" and so 1.5 seconds.
        string text = Convert.ToString(reader.Value, CultureInfo.InvariantCulture) ?? "";
        if (text.Contains(':'))
            return TimeSpan.TryParse(text, CultureInfo.InvariantCulture, out var clock)
                ? clock
                : throw new JsonSerializationException($"\"{text}\" is no duration.");
        try
        {
            return Sum(text);
        }
        catch (OverflowException)
        {
            throw new JsonSerializationException($"\"{text}\" is longer than any duration.");
        }
    }

    static TimeSpan Sum(string text)
    {
        var span = TimeSpan.Zero;
        foreach (Match match in Part().Matches(text))
        {
            // The pattern takes a comma as the decimal sign, so "1,5h" is 90 minutes.
            double number = double.Parse(match.Groups[1].Value.Replace(',', '.'), CultureInfo.InvariantCulture);
            span += match.Groups[2].Value switch
            {
                "d" => TimeSpan.FromDays(number),
                "h" => TimeSpan.FromHours(number),
                "m" => TimeSpan.FromMinutes(number),
                "s" => TimeSpan.FromSeconds(number),
                _ => TimeSpan.FromMilliseconds(number),
            };
        }
        return text.StartsWith('-') ? -span : span;
    }

    /// <summary>
    /// "ms" has to stand before "m", or "5ms" would be read as five minutes.
    /// </summary>
    [GeneratedRegex(@"(\d+(?:,\d+)?)(ms|s|m|h|d)?")]
    private static partial Regex Part();
}
