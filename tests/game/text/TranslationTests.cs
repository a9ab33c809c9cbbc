/*
 * Goes through the text tables and gathers what is wrong in a language before failing, so that one
 * run shows the whole list. Languages feeds the theories from languages.json, Table reads a
 * language, and FindFault holds each text against the English one and its note. Tell turns the
 * gathered faults into the failure message. Which translations are outdated is left to
 * WrittenTexts, and one test tries that class itself on a temporary folder.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Mercavia.Gallery;
using Newtonsoft.Json;

namespace Mercavia.Tests.Text;

/// <summary>What can be said of a translation without reading it. The gallery's review sees more: the letters in their places.</summary>
public partial class TranslationTests
{
    /// <summary>
    /// Has to stand before English and Notes: static fields are initialized in the order they are
    /// written, and both build their paths from this one.
    /// </summary>
    static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "content", "texts");

    static readonly Dictionary<string, string> English = Table("en-EN");

    /// <summary>Room in letters, and what is said of a text, by its key.</summary>
    static readonly Dictionary<string, (int Room, string Note)> Notes = File.ReadLines(Path.Combine(Folder, "notes.tsv"))
        .Where(line => !line.StartsWith('#'))
        .Select(line => line.Split('\t'))
        .ToDictionary(row => row[0], row => (int.TryParse(row[1], out int room) ? room : int.MaxValue, row[3]));

    public static TheoryData<string> Languages =>
        [.. JsonConvert.DeserializeObject<string[]>(File.ReadAllText(Path.Combine(Folder, "languages.json")))!];

    [Theory]
    [MemberData(nameof(Languages))]
    public void Texts_keep_their_tags_fit_their_places_and_put_numbers_where_no_word_bends(string language)
    {
        var texts = Table(language);
        string glossary = Path.Combine(Folder, "glossary", language + ".md");
        // The sentence is searched for word by word, so rewording it in a glossary turns the check
        // off for that language. Without a glossary the check is off too.
        bool bends = File.Exists(glossary) && File.ReadAllText(glossary).Contains("Numbers stand after their word");
        var faults = texts.Select(text => FindFault(text.Key, text.Value, bends) is { } fault ? $"{text.Key} {fault}: {text.Value}" : null);
        Tell(faults.OfType<string>());
    }

    [Theory]
    [MemberData(nameof(Languages))]
    public void No_two_things_of_a_kind_have_the_same_name(string language)
    {
        var names = Table(language).Where(text => NameOfThing().IsMatch(text.Key));
        // Digits in the key become #, so city_1_name and city_2_name are both of the kind
        // city_#_name and must differ. Keys of different kinds may share a name, and a difference
        // in case alone doesn't count.
        var same = names.GroupBy(text => (Kind: Digits().Replace(text.Key, "#"), Name: text.Value.ToLowerInvariant()), text => text.Key);
        Tell(same.Where(keys => keys.Count() > 1).Select(keys => $"{string.Join(", ", keys)}: {keys.Key.Name}"));
    }

    [Fact]
    public void No_translation_is_older_than_its_English()
    {
        var texts = new WrittenTexts(Folder);
        var languages = Languages.Select(row => row.Data).Where(language => language != "en-EN");
        Tell(languages.SelectMany(language => texts.FindOutdated(language).Select(key => $"{language} {key}")));
    }

    [Fact]
    public void A_translation_is_behind_until_it_is_written_anew_or_said_to_be_right()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        Write("en-EN", "Pause", "Reward");
        Write("de-DE", "Pause", "Lohn");
        Write("fr-FR", "Pause", "Prix");
        // Nothing has been remembered yet, so each text counts as behind.
        Assert.Equal(["a", "b"], Outdated("de-DE"));
        Remember();
        Assert.Empty(Outdated("de-DE"));

        Write("en-EN", "Menu", "Balance");
        Assert.Equal(["a", "b"], Outdated("de-DE"));
        // Says that the German "a" is still right though its English changed. The plain Remember
        // after it must neither undo that nor excuse "b".
        Remember("a");
        Remember();
        Assert.Equal(["b"], Outdated("de-DE"));
        Assert.Equal(["a", "b"], Outdated("fr-FR"));
        Write("de-DE", "Pause", "Bilanz");
        // Writing "b" anew is enough, without another Remember.
        Assert.Empty(Outdated("de-DE"));
        Assert.Equal(["a", "b"], Outdated("fr-FR"));
        Directory.Delete(folder, recursive: true);

        void Write(string language, string a, string b) =>
            File.WriteAllText(Path.Combine(folder, language + ".json"), JsonConvert.SerializeObject(new { a, b }));
        // Only German texts are ever said to be right, so the French ones must stay behind
        // throughout.
        void Remember(params string[] right) =>
            new WrittenTexts(folder).Remember(["de-DE", "fr-FR"], (language, key) => language == "de-DE" && right.Contains(key));
        IEnumerable<string> Outdated(string language) => new WrittenTexts(folder).FindOutdated(language);
    }

    /// <summary>Whoever translates wants to see all of them.</summary>
    static void Tell(IEnumerable<string> faults) => Assert.True(!faults.Any(), string.Join("\n", faults));

    static string? FindFault(string key, string text, bool bends)
    {
        if (string.IsNullOrWhiteSpace(text))
            return "says nothing";
        // Both lists are sorted, so a translation may move its tags about but must have the same
        // ones, each as often as in English.
        if (!Tags(text).SequenceEqual(Tags(English[key])))
            return "has other tags";
        // A key without a row in the notes has neither a length limit nor a rule for numbers.
        if (!Notes.TryGetValue(key, out var about))
            return null;
        // Letters differ in width.
        if (about.Room < int.MaxValue && Count(text) > about.Room * 1.1 + 2)
            return $"is longer than {about.Room} letters";
        // If the note says "{0} a number", then "{0} Chips" is a fault, because two letters follow
        // the placeholder after a space, while "Chips: {0}" passes.
        return
            bends && Number().Matches(about.Note).Any(number => Regex.IsMatch(text, Regex.Escape(number.Groups[1].Value) + @"\s+\p{L}{2}"))
            ? "has a word after its number"
            : null;
    }

    /// <summary>Letters as wide as Latin ones.</summary>
    static double Count(string text) =>
        Tag()
            .Replace(text, "")
            .Sum(letter =>
                CharUnicodeInfo.GetUnicodeCategory(letter) is UnicodeCategory.NonSpacingMark or UnicodeCategory.Format ? 0
                : letter is >= '\u2E80' and <= '\uD7A3' or >= '\uFF00' and <= '\uFF60' ? 1.8
                : 1
            );

    static IEnumerable<string> Tags(string text) => Tag().Matches(text).Select(tag => tag.Value).Order();

    static Dictionary<string, string> Table(string name) =>
        JsonConvert.DeserializeObject<Dictionary<string, string>>(File.ReadAllText(Path.Combine(Folder, name + ".json")))!;

    /// <summary>
    /// Line breaks are matched along with the tags, either as the character or as &amp;#10, so a
    /// translation must also keep the breaks of the English text.
    /// </summary>
    [GeneratedRegex(@"\[/?b\]|</?\w[^>]*>|\n|&#10")]
    private static partial Regex Tag();

    [GeneratedRegex(@"(\{\d\}) a number")]
    private static partial Regex Number();

    /// <summary>
    /// The digit may stand anywhere before the ending, so keys without a number are not compared.
    /// </summary>
    [GeneratedRegex(@"\d.*_(name|header)$")]
    private static partial Regex NameOfThing();

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();
}
