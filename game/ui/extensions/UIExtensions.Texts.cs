using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// What views do to widgets. A widget that a template lacks is no mistake: nothing happens to it. A text shows one live text at a time
/// and follows the language for as long as it lives.
/// </summary>
public static partial class UIExtensions
{
    public static void Clear(this Text? text) => text.SetText("");

    /// <summary>Shows these words. A live text that the widget is bound to speaks again with the next language.</summary>
    public static void SetText(this Text? text, string? content) => text?.Content = content ?? "";

    /// <param name="format">With places such as {0}.</param>
    public static void SetTextFormated(this Text? text, string format, params object?[] substitutions) =>
        text.SetText(string.Format(CultureInfo.InvariantCulture, format, substitutions));

    /// <summary>Binds a text to a live one, which it then owns. Without one it keeps what it has.</summary>
    [return: NotNullIfNotNull(nameof(text))]
    public static Text? Translate(this Text? text, IRxLocale? locale)
    {
        if (text != null && locale != null)
            text.Say(Phrase.Of(locale));
        return text;
    }

    [return: NotNullIfNotNull(nameof(text))]
    public static Text? Translate(this Text? text, LocaleKey key, params object?[] args) =>
        text.Translate(Localization.GetRxLocale(key, args));

    public static void Clear(this InputField? field) => field.SetText("");

    public static void SetText(this InputField? field, string? content) => field?.Content = content ?? "";

    public static void Translate(this InputField? field, IRxLocale? locale)
    {
        if (field != null && locale != null)
            Phrase.Of(locale).Tell(field, field.SetText);
    }

    public static void Translate(this InputField? field, LocaleKey key, params object?[] args) =>
        field.Translate(Localization.GetRxLocale(key, args));

    /// <summary>Binds the caption of a button, which is also named after it: so tests and the tutorial find it.</summary>
    [return: NotNullIfNotNull(nameof(button))]
    public static LabelButton? Translate(this LabelButton? button, IRxLocale? locale)
    {
        if (button == null || locale == null)
            return button;
        button.Say(Phrase.Of(locale));
        return button;
    }

    [return: NotNullIfNotNull(nameof(button))]
    public static LabelButton? Translate(this LabelButton? button, LocaleKey key, params object?[] args) =>
        button.Translate(Localization.GetRxLocale(key, args));

    extension(LabelButton button)
    {
        public string Label
        {
            get => button.Caption.Content;
            set => button.SetText(value);
        }
    }

    public static void SetText(this LabelButton? button, string? content) => button?.Caption.SetText(content);

    public static void Translate(this LabelToggle? toggle, IRxLocale? locale) => toggle?.Text.Translate(locale);

    public static void Translate(this LabelToggle? toggle, LocaleKey key, params object?[] args) =>
        toggle.Translate(Localization.GetRxLocale(key, args));

    public static void SetText(this LabelToggle? toggle, string? content) => toggle?.Text.SetText(content);

    public static void Translate(this LabelSlider? slider, IRxLocale? locale) => slider?.Text.Translate(locale);

    public static void Translate(this LabelSlider? slider, LocaleKey key, params object?[] args) =>
        slider.Translate(Localization.GetRxLocale(key, args));

    public static void SetText(this LabelSlider? slider, string? content) => slider?.Text.SetText(content);

    /// <summary>Binds what a list shows while it is closed, until something is chosen.</summary>
    public static void TranslateCaption(this Dropdown? dropdown, IRxLocale? locale) => dropdown?.Caption.Translate(locale);

    public static void SetCaptionText(this Dropdown? dropdown, string? content) => dropdown?.Caption.SetText(content);
}
