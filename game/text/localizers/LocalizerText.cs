using System.Globalization;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Localises the text on its object.</summary>
public sealed class LocalizerText : Localizer
{
    /// <summary>Capitals only, as the language writes them.</summary>
    public bool IsUpperCase { get; set; }

    protected override void UpdateValue(string? value) =>
        Get<Text>()!.Content = IsUpperCase
            ? value?.ToUpper(CultureInfo.GetCultureInfo(Localization.Tables.CurrentLanguage[..2])) ?? ""
            : value ?? "";
}
