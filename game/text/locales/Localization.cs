using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>The one road from keys to texts: the languages and live texts of the world whose code is running.</summary>
public static class Localization
{
    static TextService Texts =>
        (World.Current ?? throw new InvalidOperationException("Texts belong to a world, and none is running here")).Item(Open);

    public static ReadOnlyReactiveProperty<LanguageInfo> Language => Texts.Language;

    public static LanguageInfo CurrentLanguageEntry => Texts.Language.CurrentValue;

    public static bool IsCurrentLanguageRtl => Languages.IsRightToLeft(CurrentLanguageEntry);

    /// <summary>Prepares texts for what can't draw a language from the right; see <see cref="BidirectionalText"/>.</summary>
    public static IRtlTextFixer RtlFixer => Texts.RtlFixer;

    /// <summary>The language tables themselves, for what needs no live text.</summary>
    public static LocalizationSystem Tables => Texts.Tables;

    public static event Action<LanguageInfo> OnLanguageChange
    {
        add => Texts.LanguageChanged += value;
        remove => Texts.LanguageChanged -= value;
    }

    /// <summary>Each language's name in itself, by the name that <see cref="SetLanguage(string)"/> takes.</summary>
    public static IReadOnlyDictionary<string, string> GetLanguages() => Texts.LanguagesNames;

    public static bool IsLanguageSupported(string name) => Texts.IsLanguageSupported(name);

    public static void SetLanguage(string? name) => Texts.SetLanguage(name);

    public static void SetLanguage(DeviceLanguage language) => Texts.SetLanguage(Languages.ByDevice(language).LanguageName);

    /// <summary>The device language of the first row with that name; none is the default.</summary>
    public static DeviceLanguage GetDeviceLanguageByLanguageName(string name) => Languages.ByName(name).DeviceLanguage;

    /// <inheritdoc cref="GetDeviceLanguageByLanguageName"/>
    public static DeviceLanguage GetDeviceLanguageByISOLanguageName(string name) =>
        Languages.All.FirstOrDefault(row => row.IsoLanguageName == name).DeviceLanguage;

    /// <inheritdoc cref="GetDeviceLanguageByLanguageName"/>
    public static DeviceLanguage GetDeviceLanguageBySteamLanguageName(string name) =>
        Languages.All.FirstOrDefault(row => row.SteamLanguageName == name).DeviceLanguage;

    /// <summary>A new live text, or none for an empty key.</summary>
    public static RxLocale? GetRxLocale(LocaleKey key, params object?[] args) => key.IsEmpty ? null : Texts.Create(key, args);

    /// <summary>A live text that is worked out by other means than the tables alone.</summary>
    public static RxLocale? GetRxLocaleWithCallback(Func<LocaleKey, object?[], string> translate, LocaleKey key, params object?[] args) =>
        key.IsEmpty ? null : Texts.Create(key, args, translate);

    /// <summary>A new live text in place of one that it ends.</summary>
    public static RxLocale ReplaceRxLocale(LocaleKey key, IRxLocale? last, params object?[] args)
    {
        last?.Dispose();
        return Texts.Create(key, args);
    }

    public static void UpdateTranslations() => Texts.UpdateTranslations();

    /// <summary>The text of a key now, in the current language.</summary>
    public static string GetTranslation(LocaleKey key, params object?[] args) => Texts.GetTranslation(key, args);

    public static bool HasWord(LocaleKey key) => Texts.Tables.Find(key.ToString().Trim()) != null;

    static TextService Open(World world)
    {
        // Straight from the file: nobody else needs these tables, and the asset store would keep all of them.
        TextReader? Read(string path)
        {
            string file = Path.Combine(world.Options.ContentFolder, path + ".json");
            return File.Exists(file) ? File.OpenText(file) : null;
        }
        world.Log.Info("Setup Localization system");
        var choice = new Variable<string>("CurrentLanguageEntry");
        var tables = new LocalizationSystem(Read, world.Log);
        var texts = new TextService(tables, world.Log, SystemLocale.Read(), choice.Value, language => choice.Value = language);
        texts.Language.Subscribe(language => world.Fonts.Language = language.LanguageName!);
        return texts;
    }
}
