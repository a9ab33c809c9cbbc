/*
 * Writes each channel of a colour as a fraction of 1 and reads the text back by picking out single
 * channels with a regular expression, in whatever order they stand.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using SkiaSharp;

namespace Mercavia;

/// <summary>Colours as "(r:1, g:0.5, b:0, a:1)". What the text leaves out is 1.</summary>
sealed partial class ColorConverter : JsonConverter<SKColor>
{
    public override void WriteJson(JsonWriter writer, SKColor color, JsonSerializer serializer)
    {
        // Four decimals are finer than one step of 1/255, so bytes survive the round trip: 128 is
        // written as 0.502, and 0.502 * 255 rounds to 128.
        static string Part(byte value) => Math.Round(value / 255.0, 4).ToString(CultureInfo.InvariantCulture);
        writer.WriteValue($"(r:{Part(color.Red)}, g:{Part(color.Green)}, b:{Part(color.Blue)}, a:{Part(color.Alpha)})");
    }

    public override SKColor ReadJson(JsonReader reader, Type type, SKColor old, bool hasOld, JsonSerializer serializer)
    {
        var color = SKColors.White;
        foreach (Match match in Part().Matches(reader.Value?.ToString() ?? ""))
        {
            // Clamped before the cast, so "r:2" gives 255 and "r:-1" gives 0 instead of wrapping
            // round.
            byte value = (byte)Math.Clamp(Math.Round(double.Parse(match.Groups[2].ValueSpan, CultureInfo.InvariantCulture) * 255), 0, 255);
            color = match.ValueSpan[0] switch
            {
                'r' => color.WithRed(value),
                'g' => color.WithGreen(value),
                'b' => color.WithBlue(value),
                _ => color.WithAlpha(value),
            };
        }
        return color;
    }

    [GeneratedRegex(@"([rgba]):([+-]?(?:[0-9]*\.)?[0-9]+)")]
    private static partial Regex Part();
}
