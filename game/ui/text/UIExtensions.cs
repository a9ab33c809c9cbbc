using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>
/// Live texts on widgets. A widget shows one at a time and follows the language for as long as it lives. Clicks and values need no help:
/// <c>button.Clicked.Set(…)</c> replaces what code hooked up before, <c>Add</c> adds to it.
/// </summary>
public static class UIExtensions
{
    /// <summary>Binds a text to a live one, which it then owns. Without one it keeps what it has.</summary>
    public static Text Translate(this Text text, IRxLocale? locale)
    {
        if (locale != null)
            text.Object.GetOrAdd<LiveText>().Follow(locale, text);
        return text;
    }

    public static Text Translate(this Text text, LocaleKey key, params object?[] args) => text.Translate(Localization.GetRxLocale(key, args));

    /// <summary>Shows what is printed on a key, also after the player has chosen another one.</summary>
    public static Text ShowKey(this Text text, KeyController key)
    {
        key.Path.Subscribe(_ => text.Content = key.ToDisplayString()).AddTo(text);
        return text;
    }

    /// <summary>Binds the caption of a button, which is also named after it: so tests and the tutorial find it.</summary>
    public static TileButton Translate(this TileButton button, IRxLocale? locale)
    {
        if (locale != null)
            button.Object.Name = locale.Key.ToString();
        button.Caption.Translate(locale);
        return button;
    }

    public static TileButton Translate(this TileButton button, LocaleKey key, params object?[] args) =>
        button.Translate(Localization.GetRxLocale(key, args));
}
