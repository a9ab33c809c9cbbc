using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace Mercavia.Gallery;

/// <summary>
/// Knows which translations are older than their English. <c>written.txt</c> beside the texts has a line for each English text: its key, a
/// short sum of its words, and behind them the languages that still say what it said before, each with a sum of its own words.
/// </summary>
/// <param name="folder">Where the texts are.</param>
sealed class WrittenTexts(string folder)
{
    readonly string _record = Path.Combine(folder, "written.txt");

    readonly Dictionary<string, IReadOnlyDictionary<string, string>> _tables = [];

    public IReadOnlyDictionary<string, string> English => this["en-EN"];

    public IReadOnlyDictionary<string, string> this[string language] =>
        _tables.TryGetValue(language, out var table)
            ? table
            : _tables[language] = JsonConvert.DeserializeObject<Dictionary<string, string>>(
                File.ReadAllText(Path.Combine(folder, language + ".json"))
            )!;

    /// <summary>Texts of a language whose English has changed since, or stands in no record yet.</summary>
    public IReadOnlyList<string> FindOutdated(string language)
    {
        var record = ReadRecord();
        return
        [
            .. this[language]
                .Keys.Where(English.ContainsKey)
                .Where(key => !record.Contains(key) || IsBehind(Mark(language, key), record[key], English[key])),
        ];
    }

    /// <summary>Writes down which translations are behind. Those of a new text were written with it.</summary>
    /// <param name="languages">All that there are.</param>
    /// <param name="isRight">Whether a language's text stays as it is though its English has changed: of language and key.</param>
    public void Remember(IReadOnlyCollection<string> languages, Func<string, string, bool> isRight)
    {
        var record = ReadRecord();
        File.WriteAllLines(_record, English.Keys.Order(StringComparer.Ordinal).Select(Line));

        string Line(string key)
        {
            var behind = languages
                .Where(language => this[language].ContainsKey(key) && !isRight(language, key))
                .Select(language => Mark(language, key))
                .Where(mark => record.Contains(key) && IsBehind(mark, record[key], English[key]));
            return string.Join(' ', [key, Sum(English[key]), .. behind]);
        }
    }

    /// <param name="lines">Two where Git joined those of two branches.</param>
    static bool IsBehind(string mark, IEnumerable<string[]> lines, string english) =>
        lines.Where(line => line[1] == Sum(english)).All(line => line.Contains(mark));

    string Mark(string language, string key) => $"{language}:{Sum(this[language][key])}";

    ILookup<string, string[]> ReadRecord() =>
        (File.Exists(_record) ? File.ReadAllLines(_record) : []).Select(line => line.Split(' ')).ToLookup(line => line[0]);

    static string Sum(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..8];
}
