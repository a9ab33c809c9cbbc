using System.Text.RegularExpressions;
using Newtonsoft.Json;

namespace Mercavia.Gallery;

/// <summary>
/// What translators are told of each text, in the order in which players meet them: <c>content/texts/notes.tsv</c>, seen from the root.
/// </summary>
static partial class TextNotes
{
    const string Folder = "content/texts";

    static readonly string Notes = Path.Combine(Folder, "notes.tsv");

    /// <param name="Room">Letters that find room; empty where the place grows.</param>
    /// <param name="Scene">The one with the least room.</param>
    sealed record Row(string Key, string Room, string Scene, string Note)
    {
        public static Row Read(string line) =>
            line.Split('\t') is [var key, var room, var scene, var note] ? new(key, room, scene, note) : new(line, "", "", "");

        public bool IsHeading => Key.StartsWith('#');

        public override string ToString() => IsHeading ? Key : $"{Key}\t{Room}\t{Scene}\t{Note}";
    }

    public static string[] Languages =>
        [.. JsonConvert.DeserializeObject<string[]>(File.ReadAllText(Path.Combine(Folder, "languages.json")))!.Except(["en-EN"])];

    /// <summary>Writes rooms and scenes anew, and adds rows for texts that have none.</summary>
    public static void Renew(IReadOnlyList<SeenText> seen)
    {
        var places = seen.GroupBy(text => text.Key).ToDictionary(texts => texts.Key, Tightest);
        // What no scene shows has the place of its like: "characters_txt_skin_07_character_02_name" that of all pawns.
        var kin = seen.GroupBy(text => Digits().Replace(text.Key, "#")).ToDictionary(texts => texts.Key, Tightest);
        var (rows, unread) = Read();
        foreach (string key in places.Keys.Except(rows.Select(row => row.Key)).Order(StringComparer.Ordinal).ToArray())
        {
            // Beside its like.
            var (place, _) = rows.Index().MaxBy(row => row.Item.Key.Zip(key).TakeWhile(letters => letters.First == letters.Second).Count());
            rows.Insert(place + 1, new Row(key, "", "", ""));
        }
        File.WriteAllLines(
            Notes,
            rows.Select(Place).Concat(unread.Where(row => !places.ContainsKey(row.Key))).Select(row => row.ToString())
        );

        Row Place(Row row) =>
            !row.IsHeading && (places.GetValueOrDefault(row.Key) ?? kin.GetValueOrDefault(Digits().Replace(row.Key, "#"))) is { } text
                ? row with
                {
                    Room = text.Room > 0 ? $"{text.Room}" : "",
                    Scene = text.Scene,
                }
                : row;
    }

    /// <summary>
    /// Says what is to write in a language, with the English words and the notes, and gives the number of texts. What was written before
    /// its English changed has its present words behind them.
    /// </summary>
    /// <param name="asked">The languages.</param>
    /// <param name="right">Texts that stay there as they are though their English has changed.</param>
    public static int TellLacking(IReadOnlyCollection<string> asked, IReadOnlyCollection<string> right)
    {
        var texts = new WrittenTexts(Folder);
        texts.Remember(Languages, (language, key) => asked.Contains(language) && right.Contains(key));
        return asked.Sum(language => TellLacking(texts, language));
    }

    static int TellLacking(WrittenTexts texts, string language)
    {
        var own = texts[language];
        var outdated = texts.FindOutdated(language).ToHashSet();
        var (rows, unread) = Read();
        var lacking = texts.English.Keys.Except(own.Keys).Except(unread.Select(row => row.Key)).ToHashSet();
        rows.Add(new Row("# Without a row in notes.tsv", "", "", ""));
        rows.AddRange(texts.English.Keys.Except(rows.Concat(unread).Select(row => row.Key)).Select(key => new Row(key, "", "", "")));
        Row? heading = null;
        foreach (var row in rows.Concat(unread))
        {
            if (row.IsHeading)
                heading = row;
            if (!lacking.Contains(row.Key) && !outdated.Contains(row.Key))
                continue;
            if (heading != null)
                Console.WriteLine($"{heading} ({language})");
            heading = null;
            string before = outdated.Contains(row.Key) ? "\t" + JsonConvert.ToString(own[row.Key]) : "";
            Console.WriteLine($"{row.Key}\t{row.Room}\t{row.Scene}\t{JsonConvert.ToString(texts.English[row.Key])}\t{row.Note}{before}");
        }
        return lacking.Count + outdated.Count;
    }

    /// <summary>Rows of what is translated, and the last part: what nobody reads.</summary>
    static (List<Row> Rows, Row[] Unread) Read()
    {
        var rows = File.ReadAllLines(Notes).Select(Row.Read).ToList();
        int end = rows.FindIndex(row => row.Key.StartsWith("# Not translated"));
        return (rows[..end], [.. rows[end..]]);
    }

    static SeenText Tightest(IEnumerable<SeenText> texts) => texts.MinBy(text => text.Room > 0 ? text.Room : int.MaxValue)!;

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();
}
