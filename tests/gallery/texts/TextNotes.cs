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

    /// <summary>Writes rooms and scenes anew, and adds rows for texts that have none.</summary>
    public static void Renew(IReadOnlyList<SeenText> seen)
    {
        var places = seen.GroupBy(text => text.Key).ToDictionary(texts => texts.Key, Tightest);
        // What no scene shows has the place of its like: "characters_txt_skin_07_character_02_name" that of all pawns.
        var kin = seen.GroupBy(text => Digits().Replace(text.Key, "#")).ToDictionary(texts => texts.Key, Tightest);
        var rows = File.ReadAllLines(Notes).Select(Row.Read).ToList();
        foreach (string key in places.Keys.Except(rows.Select(row => row.Key)).Order(StringComparer.Ordinal).ToArray())
        {
            // Beside its like.
            var (place, _) = rows.Index().MaxBy(row => row.Item.Key.Zip(key).TakeWhile(letters => letters.First == letters.Second).Count());
            rows.Insert(place + 1, new Row(key, "", "", ""));
        }
        File.WriteAllLines(Notes, rows.Select(row => Place(row).ToString()));

        Row Place(Row row) =>
            !row.IsHeading && (places.GetValueOrDefault(row.Key) ?? kin.GetValueOrDefault(Digits().Replace(row.Key, "#"))) is { } text
                ? row with
                {
                    Room = text.Room > 0 ? $"{text.Room}" : "",
                    Scene = text.Scene,
                }
                : row;
    }

    /// <summary>Says what a language still lacks, with the English words and the notes, and gives the number of texts.</summary>
    public static int TellLacking(string language)
    {
        var english = Table("en-EN");
        var own = Table(language);
        int count = 0;
        Row? heading = null;
        foreach (var row in File.ReadLines(Notes).Select(Row.Read))
        {
            if (row.IsHeading)
                heading = row;
            if (row.IsHeading || own.ContainsKey(row.Key))
                continue;
            if (heading != null)
                Console.WriteLine(heading);
            heading = null;
            count++;
            Console.WriteLine($"{row.Key}\t{row.Room}\t{row.Scene}\t{JsonConvert.ToString(english[row.Key])}\t{row.Note}");
        }
        return count;
    }

    static SeenText Tightest(IEnumerable<SeenText> texts) => texts.MinBy(text => text.Room > 0 ? text.Room : int.MaxValue)!;

    static Dictionary<string, string> Table(string language) =>
        JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(Path.Combine(Folder, language + ".json")))!;

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();
}
