using Mercavia.Engine;

namespace Mercavia;

/// <summary>Localises the text on its object.</summary>
public sealed class LocalizerText : Localizer
{
    /// <summary>Capitals only, as the language writes them.</summary>
    public bool IsUpperCase { get; set; }

    protected override void UpdateValue(string? value) =>
        Get<Text>()!.Content = IsUpperCase ? Raise(value ?? "", Localization.Tables.CurrentLanguage) : value ?? "";

    // The system may know nothing of languages.
    static string Raise(string text, string language) =>
        (language.StartsWith("tr") || language.StartsWith("az") ? text.Replace('i', 'İ').Replace('ı', 'I') : text).ToUpperInvariant();
}
