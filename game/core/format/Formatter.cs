using System.Globalization;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>How numbers, money and times read on the screen, the same everywhere.</summary>
public static class Formatter
{
    static readonly NumberFormatInfo Groups = new()
    {
        NumberGroupSeparator = " ",
        NumberGroupSizes = [3, 3, 3, 3, 3, 3, 0],
        NegativeSign = "-",
    };

    static readonly (double Size, string Sign)[] Sizes = [(1e12, "T"), (1e9, "B"), (1e6, "M"), (1e3, "K")];

    public static string Progress(string current, string max) => $"{current}/{max}";

    /// <summary>1 234 567.</summary>
    public static string FormatInt(int value) => value.ToString("N0", Groups);

    public static string FormatLong(long value) => value.ToString("N0", Groups);

    /// <summary>"+75 000", "−300"</summary>
    public static string FormatChange(long value) => (value > 0 ? "+" : "") + FormatLong(value).Replace('-', '−');

    public static string FormatUint(uint value) => value.ToString("N0", Groups);

    public static string FormatUlong(ulong value) => value.ToString("N0", Groups);

    public static string FormatDouble(double value)
    {
        double rounded = Math.Round(value, MidpointRounding.AwayFromZero);
        return rounded == 0 ? "0" : rounded.ToString("N0", Groups);
    }

    /// <summary>999, 12.5K, 12M, in German 12,5K, and in Japanese 1.25万, 1200万. Negative amounts are written out.</summary>
    public static LiveWords MoneyToShortString(int value) => new(() => Shorten(value, Sizes[2..]));

    /// <summary>Knows B and T too.</summary>
    public static LiveWords MoneyToShortString(double value) => new(() => Shorten(value, Sizes));

    /// <summary>1.23M with two digits.</summary>
    public static LiveWords MoneyToString(double value, int fractionDigits) => new(() => Shorten(value, Sizes, fractionDigits));

    /// <summary>"1.2K / 5K"</summary>
    public static LiveWords ShortProgress(double has, double needs) => new(() => $"{Shorten(has, Sizes)} / {Shorten(needs, Sizes)}");

    /// <summary>The two greatest units of a time. The colon between them can blink; minutes and seconds always have it.</summary>
    public static string FormattedTextFromSeconds(int seconds, bool isBlink)
    {
        var span = TimeSpan.FromSeconds(seconds);
        string between = isBlink ? ":" : " ";
        return span.Days > 0 ? $"{span.Days:00}{between}{span.Hours:00}"
            : span.Hours == 0 ? $"{span.Minutes:00}:{span.Seconds:00}"
            : $"{span.Hours:00}{between}{span.Minutes:00}";
    }

    /// <summary>"46 %" or "1,7 %", as the language writes it.</summary>
    public static LiveWords FormatPercent(double value) =>
        new(() =>
            Localization.GetTranslation(
                "daily_gift_received_txt_probability",
                WriteDecimal(Math.Round(value, 1, MidpointRounding.AwayFromZero))
            )
        );

    /// <summary>"24 Dec 2026", "24.12.2026" or "2026/12/24", as the language writes it.</summary>
    public static LiveWords FormatDate(DateTime date) =>
        new(() => Write(date, Languages.GetDateFormat(Localization.CurrentLanguageEntry).Date));

    /// <summary>The same without the year, for days that are near.</summary>
    public static LiveWords FormatDay(DateTime date) =>
        new(() => Write(date, Languages.GetDateFormat(Localization.CurrentLanguageEntry).Day));

    public static string FormatTime(DateTime time) => Write(time, "HH:mm");

    /// <summary>"24 Dec, 16:00".</summary>
    public static LiveWords FormatMoment(DateTime time) => new(() => $"{FormatDay(time)}, {FormatTime(time)}");

    static string Write(DateTime moment, string format) => moment.ToString(format, CultureInfo.InvariantCulture);

    public static string ToSigned(int value) => value > 0 ? "+" + Plain(value) : Plain(value);

    public static string ToSigned(Decibell value) => ToSigned((int)value.Value);

    public static string StringCutter(string? entry, int maxLength, string replacement) =>
        string.IsNullOrEmpty(entry) ? ""
        : entry.Length > maxLength ? Cut(entry, maxLength) + replacement
        : entry;

    /// <summary>The beginning of a text. A sign of two letters is there or not: half of one is no text, and can't be written.</summary>
    public static string Cut(string text, int most) =>
        text.Length <= most ? text
        : char.IsHighSurrogate(text[most - 1]) ? text[..(most - 1)]
        : text[..most];

    /// <summary>A live text with the two greatest units of a time.</summary>
    public static IRxLocale ToDynamic(this TimeSpan span)
    {
        static string Two(int number) => number.ToString("00", CultureInfo.InvariantCulture);
        return span.Days > 0 ? Locales.GameUI.LeaderboardTimerMonthlyDays(Two(span.Days), Two(span.Hours))
            : span.Hours < 1 ? Locales.GameUI.LeaderboardTimerMonthlyMinutes(Two(span.Minutes), Two(span.Seconds))
            : Locales.GameUI.LeaderboardTimerMonthlyHours(Two(span.Hours), Two(span.Minutes));
    }

    /// <summary>What a countdown says: "2 d 4 h", "23 h 14 min", and in the last hour "4:59".</summary>
    public static Phrase ToCountdown(this TimeSpan left) =>
        left is { Days: > 0, Hours: 0 } ? Locales.GameUI.TxtTimerDaysOnly(left.Days)
        : left.Days > 0 ? Locales.GameUI.LobbyTxtTimerDays(left.Days, left.Hours)
        : left is { Hours: > 0, Minutes: 0 } ? Locales.GameUI.TxtTimerHoursOnly(left.Hours)
        : left.Hours > 0 ? Locales.GameUI.LobbyTxtTimerHours(left.Hours, left.Minutes)
        : string.Create(CultureInfo.InvariantCulture, $"{left.Minutes}:{left.Seconds:00}");

    /// <summary>A live text of days and hours.</summary>
    public static IRxLocale ToDynamicPremium(this TimeSpan span) =>
        span is { Days: > 0, Hours: 0 } ? Locales.GameUI.TxtTimerDaysOnly(span.Days)
        : span is { Days: 0, Hours: > 0 } ? Locales.GameUI.TxtTimerHoursOnly(span.Hours)
        : Locales.GameUI.LobbyTxtTimerDays(span.Days, span.Hours);

    /// <summary>"1.7" or "1,7", as the language writes it.</summary>
    static string WriteDecimal(double value) =>
        Languages.HasDecimalComma(Localization.CurrentLanguageEntry) ? Plain(value).Replace('.', ',') : Plain(value);

    static string Plain(double value) => value.ToString("G15", CultureInfo.InvariantCulture);

    /// <param name="digits">Behind the point. By itself one, and from 10M on none, and never more than there is.</param>
    static string Shorten(double value, (double Size, string Sign)[] sizes, int? digits = null)
    {
        if (value < 1000)
            return Plain(value);
        var (size, sign) = Array.Find(sizes, each => value >= each.Size);
        double count =
            digits == null && value >= 1e7
                ? Math.Floor(value / size)
                // In decimal, where 1.05 is 1.05 and rounds up.
                : (double)Math.Round((decimal)(value / size), digits ?? 1, MidpointRounding.AwayFromZero);
        if (Languages.GetTenThousands(Localization.CurrentLanguageEntry) is not { } signs)
            return WriteDecimal(count) + sign;
        if (value < 1e4)
            return FormatDouble(value);
        // As exact as elsewhere.
        double sum = count * size;
        return sum >= 1e12 ? Plain(sum / 1e12) + signs[2]
            : sum >= 1e8 ? Plain(sum / 1e8) + signs[1]
            : Plain(sum / 1e4) + signs[0];
    }
}
