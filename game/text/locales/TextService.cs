using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>
/// The languages and live texts of one running game. Code reaches it through <see cref="Localization"/>.
/// </summary>
public sealed class TextService
{
    readonly Log _log;
    readonly Action<string> _remember;
    readonly LanguageInfo _default;
    readonly ReactiveProperty<LanguageInfo> _language = new();
    readonly LinkedList<RxLocale> _live = new();
    readonly ArgumentFormat _arguments;

    /// <param name="remembered">The language chosen in an earlier run, or nothing.</param>
    /// <param name="remember">Keeps the choice for the next run.</param>
    public TextService(LocalizationSystem tables, Log log, SystemLocale system, string? remembered, Action<string> remember)
    {
        Tables = tables;
        _log = log;
        _remember = remember;
        _arguments = new ArgumentFormat(key => GetTranslation(key));
        LanguagesNames = tables.ReadNames();

        _default = Languages.Of(system);
        if (_default.LanguageName == null || !IsLanguageSupported(_default.LanguageName))
        {
            log.Warning($"Client system language is {_default.DeviceLanguage}. Does not supported. Setting to {DeviceLanguage.English}");
            _default = Languages.ByDevice(DeviceLanguage.English);
        }
        if (string.IsNullOrEmpty(remembered))
            log.Warning("No saved language. Setting to default: " + _default.LanguageName);
        else
            SetLanguage(remembered);
        if (_language.Value == default)
            SetLanguage(_default.LanguageName);
    }

    public LocalizationSystem Tables { get; }

    public IRtlTextFixer RtlFixer { get; } = new ArabicFixerPro();

    public ReadOnlyReactiveProperty<LanguageInfo> Language => _language;

    /// <summary>Each language's name in itself, by the name of the language.</summary>
    public IReadOnlyDictionary<string, string> LanguagesNames { get; }

    /// <summary>A language was set and every live text speaks it. Also when it is the same language again.</summary>
    public event Action<LanguageInfo>? LanguageChanged;

    public bool IsLanguageSupported(string name) => Tables.SupportedLanguages.Contains(name);

    public void SetLanguage(string? name)
    {
        if (string.IsNullOrEmpty(name))
        {
            _log.Warning("Empty language name");
            return;
        }
        _log.Info("Set Language: " + name);
        if (!IsLanguageSupported(name))
        {
            _log.Error($"Language \"{name}\" is not supported! Setting to default: {_default.LanguageName}");
            _remember(_default.LanguageName!);
            return;
        }
        Tables.Load(name);
        _log.Info("Saving Language: " + name);
        _remember(name);
        _language.Value = Languages.ByName(name);
        UpdateTranslations();
        LanguageChanged?.Invoke(_language.Value);
    }

    public RxLocale Create(LocaleKey key, object?[] args, Func<LocaleKey, object?[], string>? translate = null) =>
        new(key, args, translate ?? GetTranslation, _live);

    /// <summary>Says every live text anew. A text that is made meanwhile speaks the new language anyway.</summary>
    public void UpdateTranslations()
    {
        foreach (var locale in _live.ToArray())
            locale.UpdateTranslation();
    }

    /// <summary>The text of a key now. The key itself where there is none, or where the text doesn't fit the arguments.</summary>
    public string GetTranslation(LocaleKey localeKey, params object?[] args)
    {
        string key = localeKey.ToString().Trim();
        if (localeKey.IsWritten)
            return PlainWords.Of(key);
        string? word = Tables.Find(key);
        if (word == null)
        {
            _log.Warning("String not found: " + key);
            return PlainWords.Of(key);
        }
        word = word.Replace("&#10", "\n").Replace("[b]", "<b>").Replace("[/b]", "</b>");
        if (args.Length > 0)
        {
            try
            {
                word = string.Format(_arguments, word, args);
            }
            catch (FormatException)
            {
                _log.Error($"Incorrect string format [{Tables.CurrentLanguage}][{key}] : {word}");
                return key;
            }
        }
        return word;
    }
}
