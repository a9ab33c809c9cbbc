namespace Mercavia;

/// <summary>For patterns that are put together differently where the language is read from the right.</summary>
public static class RtlPatternChooser
{
    public static string GetPattern(string rtlLocale, string ltrLocale) => Localization.IsCurrentLanguageRtl ? rtlLocale : ltrLocale;
}
