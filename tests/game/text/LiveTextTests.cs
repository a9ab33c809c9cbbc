/*
 * Checks the text service on small tables held in memory: how it finds a text, fills its places,
 * changes the language and chooses the first one. Open builds a service whose log goes to _log and
 * whose chosen language is written to _remembered. xUnit makes a new instance for each case, so
 * neither carries over from one to the next.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.Text;

public class LiveTextTests
{
    /// <summary>
    /// German lacks hint, blank and time, so these fall back on English. The Arabic table is empty
    /// and doesn't even have a name for its language.
    /// </summary>
    static readonly Dictionary<string, string> Files = new()
    {
        ["texts/languages"] = """["en-EN", "de-DE", "pt-BR", "pt-PT", "ar-AR"]""",
        ["texts/en-EN"] =
            """{"language_txt_dropdown": "English", "city": "Rome", "of": "{0} of {1}", "hint": "a&#10b [b]x[/b]", "blank": " ", "time": "{0:00}:{1:00}"}""",
        ["texts/de-DE"] = """{"language_txt_dropdown": "Deutsch", "city": "Rom", "of": "{0} von {1}"}""",
        ["texts/pt-BR"] = """{"language_txt_dropdown": "Português (Brasil)"}""",
        ["texts/pt-PT"] = """{"language_txt_dropdown": "Português"}""",
        ["texts/ar-AR"] = "{}",
    };

    readonly List<string> _log = [];
    /// <summary>
    /// Works both ways: Open passes it in as the earlier choice and the service writes the new one
    /// back, so a test must set it before Open.
    /// </summary>
    string _remembered = "";

    TextService Open(string language = "en", string country = "")
    {
        var log = new Log();
        log.Written += line => _log.Add(line.Message);
        // A path that isn't in Files gives null instead of a reader.
        var tables = new LocalizationSystem(path => Files.TryGetValue(path, out var text) ? new StringReader(text) : null, log);
        return new TextService(tables, log, new(language, country), _remembered, name => _remembered = name);
    }

    [Fact]
    public void A_text_and_the_keys_among_its_arguments_follow_the_language()
    {
        var texts = Open();
        // The key among the arguments is translated as well, so Rome becomes Rom along with the
        // sentence around it.
        object?[] args = [1500, new LocaleKey("city")];
        var seen = new List<string>();
        using var text = texts.Create("of", args);
        text.Subscribe(seen.Add);

        texts.SetLanguage("de-DE");
        // Setting the same language again still tells the subscribers, which is why the German
        // sentence is expected twice.
        texts.SetLanguage("de-DE");
        text.UpdateReplacements(-20000, null);

        // Numbers are grouped in thousands, the minus sign stays in front, and a null argument
        // leaves its place empty.
        Assert.Equal(["1 500 of Rome", "1 500 von Rom", "1 500 von Rom", "-20 000 von "], seen);
        // The caller's array is left as it was, with the key still in it and not its translation.
        Assert.Equal([1500, new LocaleKey("city")], args);
    }

    [Fact]
    public void A_disposed_text_says_nothing_and_is_forgotten()
    {
        var texts = Open();
        var seen = new List<string>();
        var text = texts.Create("missing", []);
        text.Subscribe(seen.Add);
        text.Dispose();
        // A second Dispose must do no harm.
        text.Dispose();
        // Creating the text has already reported the missing key; only a new report after the
        // change of language would show that the text is still alive.
        _log.Clear();

        texts.SetLanguage("de-DE");
        text.UpdateReplacements(1);

        Assert.Equal(["missing"], seen);
        Assert.DoesNotContain("String not found: missing", _log);
    }

    /// <summary>
    /// The cases in turn: spaces around a key are cut off, marks become a line break and tags, a
    /// blank text counts as missing, and an unknown key stands for itself. Two places with one
    /// argument give the key instead of half a sentence, and number formats are kept, so 9 and 5
    /// become 09:05.
    /// </summary>
    [Theory]
    [InlineData("  city ", "Rom")]
    [InlineData("hint", "a\nb <b>x</b>")]
    [InlineData("blank", "blank")]
    [InlineData("unknown", "unknown")]
    [InlineData("of", "of", 1)]
    [InlineData("time", "09:05", 9, 5)]
    public void A_text_comes_from_the_language_then_from_English_then_from_its_key(string key, string expected, params object[] args)
    {
        var texts = Open();
        texts.SetLanguage("de-DE");
        Assert.Equal(expected, texts.GetTranslation(key, args));
    }

    [Fact]
    public void A_name_that_somebody_wrote_stays_as_it_is_and_is_missed_nowhere()
    {
        var texts = Open();
        // Opening may have logged something; from here on even one line would be too many.
        _log.Clear();
        // The first name is also a key, and would become Rome if it weren't marked as written.
        foreach (string name in (string[])["city", "My town"])
            Assert.Equal(name, texts.GetTranslation(new LocaleKey(name) { IsWritten = true }));
        Assert.Empty(_log);
    }

    /// <summary>
    /// Without a country pt leads to pt-BR, and with one that has no table, such as AO, to pt-PT. A
    /// remembered language wins only if it is supported: ar-AR does, xx-XX gives way to the
    /// system's de. A system language without a table ends in English.
    /// </summary>
    [Theory]
    [InlineData("pt", "", "", "pt-BR")]
    [InlineData("pt", "BR", "", "pt-BR")]
    [InlineData("pt", "AO", "", "pt-PT")]
    [InlineData("", "", "", "en-EN")]
    [InlineData("ja", "JP", "", "en-EN")]
    [InlineData("de", "AT", "ar-AR", "ar-AR")]
    [InlineData("de", "AT", "xx-XX", "de-DE")]
    public void The_first_language_is_the_remembered_one_or_the_system_s(
        string language,
        string country,
        string remembered,
        string expected
    )
    {
        _remembered = remembered;
        var texts = Open(language, country);
        Assert.Equal(expected, texts.Language.CurrentValue.LanguageName);
        // The choice is written back even when it came from the system.
        Assert.Equal(expected, _remembered);
    }

    [Fact]
    public void An_unknown_language_changes_nothing_but_the_remembered_choice()
    {
        var texts = Open();
        texts.SetLanguage("de-DE");
        // Subscribed after the change to German, so only the two unknown names could set it off.
        texts.LanguageChanged += _ => Assert.Fail("The language changed");
        texts.SetLanguage("xx-XX");
        texts.SetLanguage("");
        Assert.Equal("Rom", texts.GetTranslation("city"));
        // The texts stay German, yet the remembered choice falls back to English.
        Assert.Equal("en-EN", _remembered);
    }

    [Fact]
    public void Each_language_has_its_own_name()
    {
        // The list is sorted by code, and a language whose table has no name for it shows its code
        // in angle brackets.
        Assert.Equal(
            [
                new("ar-AR", "<ar-AR>"),
                new("de-DE", "Deutsch"),
                new("en-EN", "English"),
                new("pt-BR", "Português (Brasil)"),
                new("pt-PT", "Português"),
            ],
            Open().LanguagesNames
        );
    }

    /// <summary>
    /// The first table breaks off inside hint, but city was complete before that and is kept. An
    /// empty table and one that isn't an object give nothing.
    /// </summary>
    [Theory]
    [InlineData("""{"city": "Rome", "hint": "go""", "Rome")]
    [InlineData("", null)]
    [InlineData("[1]", null)]
    public void A_broken_table_gives_what_stands_before_the_break(string json, string? city)
    {
        var log = new Log();
        log.Written += line => _log.Add(line.Message);
        // Every other path, the list of languages too, reads as empty, and English is still
        // supported.
        var tables = new LocalizationSystem(path => new StringReader(path == "texts/en-EN" ? json : ""), log);
        Assert.Equal(city, tables.Find("city"));
        Assert.Equal(["en-EN"], tables.SupportedLanguages);
        Assert.Contains(_log, line => line.Contains("\"en-EN\" can't be read"));
    }
}
