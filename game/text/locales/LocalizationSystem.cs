using System.Globalization;
using Mercavia.Engine;
using Newtonsoft.Json;

namespace Mercavia;

/// <summary>
/// Reads the language tables and answers with the text of a key. What a language lacks comes from the English table.
/// </summary>
public sealed class LocalizationSystem
{
    /// <summary>Holds a language's own name, in every table as the first row.</summary>
    const string NameKey = "language_txt_dropdown";

    readonly Func<string, TextReader?> _open;
    readonly Log _log;
    readonly Dictionary<string, string> _english;
    Dictionary<string, string> _texts;

    /// <param name="open">Opens the text file of a short path such as "texts/en-EN".</param>
    public LocalizationSystem(Func<string, TextReader?> open, Log log)
    {
        _open = open;
        _log = log;
        var languages = Read<List<string>>("languages");
        if (!languages.Contains(Languages.English))
            languages.Add(Languages.English);
        SupportedLanguages = languages;
        _texts = _english = Read<Dictionary<string, string>>(Languages.English);
    }

    public IReadOnlyList<string> SupportedLanguages { get; }

    public string CurrentLanguage { get; private set; } = Languages.English;

    /// <summary>Another table was read. Also when it is the same language again.</summary>
    public event Action? LocalizationUpdated;

    /// <summary>Somebody wants the text of this key. Tells where texts are used.</summary>
    public event Action<string>? Asked;

    /// <summary>Whether the current language says a text itself; what it lacks appears in English.</summary>
    public bool HasOwn(string key) => !string.IsNullOrWhiteSpace(_texts.GetValueOrDefault(key));

    public void Load(string language)
    {
        CurrentLanguage = language;
        _texts = language == Languages.English ? _english : Read<Dictionary<string, string>>(language);
        LocalizationUpdated?.Invoke();
    }

    /// <summary>The text of a key, or nothing where it is missing or blank.</summary>
    public string? Find(string key)
    {
        Asked?.Invoke(key);
        if (_texts.TryGetValue(key, out string? text) && !string.IsNullOrWhiteSpace(text))
            return text;
        return _english.TryGetValue(key, out text) && !string.IsNullOrWhiteSpace(text) ? text : null;
    }

    /// <summary>The text of a key with its places filled. Each filling is a key itself where it has a text, unless told otherwise.</summary>
    public string? GetString(string key, bool ignoreSubstitutionsLocalization = false, params string[] substitutions)
    {
        string? text = Find(key);
        if (text == null)
            _log.Warning($"Language \"{CurrentLanguage}\" doesn't contain a value for key \"{key}\"");
        if (text == null || substitutions.Length == 0)
            return text;
        var fillings = substitutions.Select(each => (ignoreSubstitutionsLocalization ? null : Find(each)) ?? PlainWords.Of(each));
        return string.Format(CultureInfo.InvariantCulture, text, fillings.ToArray<object>());
    }

    /// <summary>Each language's name in itself, by the name of the language, in alphabetical order of the latter.</summary>
    public IReadOnlyDictionary<string, string> ReadNames() =>
        SupportedLanguages
            .Order(StringComparer.Ordinal)
            .ToDictionary(language => language, language => ReadName(language) ?? $"<{language}>");

    string? ReadName(string language)
    {
        try
        {
            using var reader = new JsonTextReader(Open(language));
            while (reader.Read())
            {
                if (reader.TokenType == JsonToken.PropertyName && reader.Value as string == NameKey)
                    return reader.ReadAsString();
            }
        }
        catch (Exception e) when (e is JsonException or IOException)
        {
            _log.Error($"The language table \"{language}\" can't be read: {e.Message}");
        }
        return null;
    }

    /// <summary>A table that breaks off gives what stands before the break; the rest comes from English or shows as keys.</summary>
    T Read<T>(string name)
        where T : new()
    {
        var table = new T();
        try
        {
            using var reader = new JsonTextReader(Open(name));
            new JsonSerializer().Populate(reader, table);
        }
        catch (Exception e) when (e is JsonException or IOException)
        {
            _log.Error($"The language table \"{name}\" can't be read to its end: {e.Message}");
        }
        return table;
    }

    TextReader Open(string name) =>
        _open("texts/" + name) ?? throw new FileNotFoundException($"There is no language table \"{name}\"", name);
}
