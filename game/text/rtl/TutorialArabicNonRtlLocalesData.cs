using Mercavia.Engine;

namespace Mercavia;

/// <summary>Texts of the lesson that are read from the left in Arabic too.</summary>
public sealed class TutorialArabicNonRtlLocalesData : Asset
{
    readonly List<string> _localeKeyNonRtlArabic = [];

    public bool IsContainsLocale(IRxLocale? locale) =>
        locale != null && _localeKeyNonRtlArabic.Contains(locale.Key.ToString().Replace(" ", ""));
}
