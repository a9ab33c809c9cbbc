using Mercavia.Engine;

namespace Mercavia;

/// <summary>How a text is set where it differs from its template. What is null stays as the template has it.</summary>
public sealed record FontInfo(string? Font = null, float? FontSize = null, Weight? FontWeight = null, bool? Italic = null)
{
    /// <summary>The languages that it is for.</summary>
    public IReadOnlyList<DeviceLanguage> Languages { get; init; } =
    [
        DeviceLanguage.Chinese,
        DeviceLanguage.ChineseSimplified,
        DeviceLanguage.ChineseTraditional,
        DeviceLanguage.Korean,
        DeviceLanguage.Japanese,
    ];

    public static FontInfo Of(Text text) => new(text.Family, text.Size, text.Weight, text.Italic);

    /// <param name="template">What the text had at first.</param>
    public void Apply(Text text, FontInfo template) =>
        (text.Family, text.Size, text.Weight, text.Italic) = (
            Font ?? template.Font,
            FontSize ?? template.FontSize!.Value,
            FontWeight ?? template.FontWeight!.Value,
            Italic ?? template.Italic!.Value
        );
}
