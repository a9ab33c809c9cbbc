using Mercavia.Engine;

namespace Mercavia;

/// <summary>Sets the text on its object in another way for some languages. The first info that names the language counts.</summary>
public sealed class FontChanger : Component
{
    Text? _text;
    FontInfo? _defaultFontInfo;

    public IReadOnlyList<FontInfo> Infos { get; set; } = [];

    FontInfo Default => _defaultFontInfo ??= FontInfo.Of(Text);

    Text Text => _text ??= Get<Text>() ?? throw new InvalidOperationException($"\"{Object.Name}\" has no text to change.");

    /// <summary>Sets the text as another one is set, with all that other languages change about it.</summary>
    public void CopySettings(FontChanger other)
    {
        (Infos, _defaultFontInfo) = (other.Infos, other.Default);
        Refresh();
    }

    /// <summary>Sets the text anew, as after something else has changed its font.</summary>
    public void Refresh() => Refresh(Localization.CurrentLanguageEntry);

    protected override void OnEnable()
    {
        Localization.OnLanguageChange += Refresh;
        Refresh();
    }

    protected override void OnDisable() => Localization.OnLanguageChange -= Refresh;

    void Refresh(LanguageInfo language) =>
        (Infos.FirstOrDefault(info => info.Languages.Contains(language.DeviceLanguage)) ?? Default).Apply(Text, Default);
}
