/*
 * Holds the game's languages, finds one by name, device or system locale, and tells how each
 * writes numbers and dates. A lookup that fits no row gives the default LanguageInfo, with null
 * names and DeviceLanguage.Other, so callers must expect it; for that value HasDecimalComma is
 * true and GetDateFormat gives the English order. Of settles regional cases first, then takes the
 * first row whose name begins with the code and a dash: ("pt", "BR") gives pt-BR, but ("pt", "AO")
 * gives pt-PT.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The table of the game's languages. Where several rows fit, the first one counts.</summary>
public static class Languages
{
    /// <summary>
    /// Order matters, for names and device languages repeat. Of the three zh-ZH rows ByName finds
    /// the simplified one; the others are there for ByDevice. Portuguese as a device language gives
    /// pt-BR, and Spanish gives es-ES, because these stand before pt-PT and es-AG. The number and
    /// date rules go by the third value, so a rule for both kinds of Portuguese has to name "br"
    /// and "pt".
    /// </summary>
    public static readonly IReadOnlyList<LanguageInfo> All =
    [
        new("en-EN", "english", "en", DeviceLanguage.English),
        new("ru-RU", "russian", "ru", DeviceLanguage.Russian),
        new("tr-TR", "turkish", "tr", DeviceLanguage.Turkish),
        new("zh-ZH", "schinese", "zh", DeviceLanguage.ChineseSimplified),
        new("fr-FR", "french", "fr", DeviceLanguage.French),
        new("pt-BR", "brazilian", "br", DeviceLanguage.Portuguese),
        new("pt-PT", "portuguese", "pt", DeviceLanguage.Portuguese),
        new("fi-FI", "finnish", "fi", DeviceLanguage.Finnish),
        new("de-DE", "german", "de", DeviceLanguage.German),
        new("uk-UK", "ukrainian", "uk", DeviceLanguage.Ukrainian),
        new("es-ES", "spanish", "es", DeviceLanguage.Spanish),
        new("it-IT", "italian", "it", DeviceLanguage.Italian),
        new("hu-HU", "hungarian", "hu", DeviceLanguage.Hungarian),
        new("ja-JA", "japanese", "ja", DeviceLanguage.Japanese),
        new("pl-PL", "polish", "pl", DeviceLanguage.Polish),
        new("th-TH", "thai", "th", DeviceLanguage.Thai),
        new("da-DA", "danish", "da", DeviceLanguage.Danish),
        new("nl-NL", "dutch", "nl", DeviceLanguage.Dutch),
        new("sv-SV", "swedish", "sv", DeviceLanguage.Swedish),
        new("ko-KO", "koreana", "ko", DeviceLanguage.Korean),
        new("cs-CS", "czech", "cs", DeviceLanguage.Czech),
        new("ro-RO", "romanian", "ro", DeviceLanguage.Romanian),
        new("vi-VI", "vietnamese", "vi", DeviceLanguage.Vietnamese),
        new("es-AG", "spanish", "es", DeviceLanguage.Spanish),
        new("ar-AR", "arabic", "ar", DeviceLanguage.Arabic),
        new("hr-HR", "croatian", "hr", DeviceLanguage.SerboCroatian),
        new("id-ID", "indonesian", "id", DeviceLanguage.Indonesian),
        new("zh-ZH", "schinese", "zh", DeviceLanguage.Chinese),
        new("zh-ZH", "tchinese", "zh", DeviceLanguage.ChineseTraditional),
    ];

    /// <summary>
    /// Has to equal the name in its row above, or ByName would find nothing for it.
    /// </summary>
    public const string English = "en-EN";

    /// <summary>
    /// The whole name must match, case included: "pt-BR" finds its row, "pt-br" gives the default
    /// value.
    /// </summary>
    public static LanguageInfo ByName(string name) => All.FirstOrDefault(row => row.LanguageName == name);

    /// <summary>
    /// No row has DeviceLanguage.Other, so that gives the default value too.
    /// </summary>
    public static LanguageInfo ByDevice(DeviceLanguage language) => All.FirstOrDefault(row => row.DeviceLanguage == language);

    /// <summary>
    /// Goes by the name and not the code, so a new row for another language written from the right
    /// has to be added here as well. The default value counts as written from the left.
    /// </summary>
    public static bool IsRightToLeft(LanguageInfo language) => language.LanguageName == "ar-AR";

    /// <summary>Whether "1,7" is less than two.</summary>
    public static bool HasDecimalComma(LanguageInfo language) =>
        language.IsoLanguageName is not ("en" or "zh" or "ja" or "ko" or "th" or "ar");

    /// <summary>The signs of 10^4, 10^8 and 10^12 where people count by ten thousands; null where they do by thousands.</summary>
    public static string[]? GetTenThousands(LanguageInfo language) =>
        language.IsoLanguageName switch
        {
            "zh" => ["万", "亿", "万亿"],
            "ja" => ["万", "億", "兆"],
            "ko" => ["만", "억", "조"],
            _ => null,
        };

    /// <summary>How a day is written, with its year and without. English has both orders, so there the month has its name.</summary>
    public static (string Date, string Day) GetDateFormat(LanguageInfo language) =>
        language.IsoLanguageName switch
        {
            null or "en" => ("d MMM yyyy", "d MMM"),
            "fr" or "br" or "pt" or "es" or "it" or "id" or "th" or "vi" or "ar" => ("dd/MM/yyyy", "dd/MM"),
            "ja" or "zh" => ("yyyy/MM/dd", "MM/dd"),
            "ko" or "hu" => ("yyyy. MM. dd.", "MM. dd."),
            "sv" => ("yyyy-MM-dd", "d/M"),
            "nl" => ("dd-MM-yyyy", "dd-MM"),
            "ru" or "uk" or "pl" or "ro" or "tr" => ("dd.MM.yyyy", "dd.MM"),
            _ => ("dd.MM.yyyy", "dd.MM."),
        };

    /// <summary>The language that a system speaks, or none.</summary>
    public static LanguageInfo Of(SystemLocale system) =>
        system switch
        {
            ("zh", "TW" or "HK" or "MO") => ByDevice(DeviceLanguage.ChineseTraditional),
            ("hr" or "sr" or "bs", _) => ByDevice(DeviceLanguage.SerboCroatian),
            // These two differ from one side of the ocean to the other.
            ("pt", not ("" or "BR")) => ByName("pt-PT"),
            ("es", not ("" or "ES")) => ByName("es-AG"),
            var (code, _) => All.FirstOrDefault(row => row.LanguageName!.StartsWith(code + "-")),
        };
}
