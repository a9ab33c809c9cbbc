using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace Mercavia.Gallery;

/// <summary>
/// Knows from which English each text of a language was written. <c>written/</c> beside the texts has a line for each: a short sum of the
/// text, and one of its English. Lines stand in no order that means anything, so Git may join those of two branches.
/// </summary>
/// <param name="folder">Where the texts are.</param>
sealed class WrittenTexts(string folder, string language)
{
    readonly string _record = Path.Combine(folder, "written", language + ".txt");

    public IReadOnlyDictionary<string, string> English { get; } = Read(folder, "en-EN");

    public IReadOnlyDictionary<string, string> Own { get; } = Read(folder, language);

    /// <summary>Texts whose English has changed since, or that stand in no record yet.</summary>
    public IReadOnlyList<string> FindOutdated()
    {
        var lines = ReadRecord().ToHashSet();
        return [.. Own.Keys.Where(English.ContainsKey).Where(key => !lines.Contains(Line(key)))];
    }

    /// <summary>Writes down what was written since the last time, as a translation of today's English.</summary>
    /// <param name="right">Texts that stay as they are though their English has changed.</param>
    public void Remember(IReadOnlyCollection<string> right)
    {
        var known = ReadRecord().ToLookup(line => line.Split(' ')[0]);
        var lines = Own
            .Keys.Where(English.ContainsKey)
            .SelectMany(key => right.Contains(key) || !known.Contains(Sum(key, Own[key])) ? [Line(key)] : known[Sum(key, Own[key])]);
        Directory.CreateDirectory(Path.GetDirectoryName(_record)!);
        File.WriteAllLines(_record, lines.Distinct().Order(StringComparer.Ordinal));
    }

    string Line(string key) => $"{Sum(key, Own[key])} {Sum(key, English[key])}";

    IEnumerable<string> ReadRecord() => File.Exists(_record) ? File.ReadAllLines(_record) : [];

    static string Sum(string key, string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{key}\t{text}")))[..8];

    static Dictionary<string, string> Read(string folder, string language) =>
        JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(Path.Combine(folder, language + ".json")))!;
}
