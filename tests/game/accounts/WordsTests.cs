/*
 * Checks how texts are cleaned before others see them: by the game's own word filter, by a
 * platform's filter beside it, and by a platform that names the offending word itself. A last test
 * looks at the fields of a report. The filters are created within the game's world and get their
 * resources from its context, which the constructor prepares.
 */
namespace Mercavia.Tests.Accounts;

public sealed class WordsTests : IDisposable
{
    readonly TestGame _game = new();

    /// <summary>
    /// Registered before a test creates a filter, which is given this same context.
    /// </summary>
    public WordsTests() => _game.Context.AddSingle<IResourceManager>(() => new ResourceManager(_game.World));

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Each hidden letter becomes one star, whatever its case, and the rest of the word stays:
    /// "заебать" keeps two letters and gets five stars. The space decides between "Therapist",
    /// which is good, and "The rapist", where six letters are hidden.
    /// </summary>
    [Theory]
    [InlineData("", ""), InlineData("x", "x"), InlineData("****", "****")]
    [InlineData("ShItHappens", "****Happens"), InlineData("shit SHIT", "**** ****"), InlineData("他妈的", "***")]
    [InlineData("Scunthorpe", "Scunthorpe"), InlineData("Dispute my reputation", "Dispute my reputation")]
    [InlineData("употреблять", "употреблять"), InlineData("tamamına", "tamamına"), InlineData("gelmemek", "gelmemek")]
    [InlineData("PutaReputa puta1", "****Reputa ****1"), InlineData("колебание заебать", "колебание за*****")]
    [InlineData("Therapist", "Therapist"), InlineData("The rapist", "The ******"), InlineData("Hassan Cassidy", "Hassan Cassidy")]
    public void Bad_words_are_hidden_unless_their_letters_belong_to_good_ones(string name, string shown) =>
        _game.Do(() => Assert.Equal(shown, new DefaultProfanityFilter(_game.Context).CheckAndReplace(name)));

    /// <summary>
    /// Spaces between the letters stay, and a small l may stand for an i: "B lg" matches "big" and
    /// becomes "* **".
    /// </summary>
    [Theory]
    [InlineData("Ann Smith", "Smith", "Ann *****"), InlineData("Ann Smith", "vile", "Ann Smith")]
    [InlineData("so V l L e", "vile", "so * * * *"), InlineData("B lg Pig", "big", "* ** Pig")]
    public void A_word_that_a_platform_has_found_is_hidden_however_it_is_written(string name, string word, string shown)
    {
        // A word that can't be found in the name is an error and not an unchanged result, so the
        // rows with equal texts expect the exception.
        if (shown == name)
            Assert.Throws<FormatException>(() => StringCencorer.CencorStringXbox(name, word));
        else
            Assert.Equal(shown, StringCencorer.CencorStringXbox(name, word));
    }

    [Fact]
    public void A_platform_s_filter_sees_each_text_once_beside_the_game_s_own() =>
        _game.Do(() =>
        {
            // Shouting adds one "!" per call. A single one in the result shows that it ran once,
            // and the stars show that the game's own filter ran too.
            var filter = new DefaultProfanityFilter(_game.Context, new Shouting());
            Assert.Equal("****!", filter.CheckAndReplace("shit"));
            filter.CheckAndReplaceAsync(["shit", "a"], done => Assert.Equal(["****!", "a!"], done));
        });

    [Fact]
    public void A_long_list_is_done_over_several_frames_in_its_order()
    {
        IReadOnlyList<string>? clean = null;
        _game.Do(() =>
        {
            var filter = new DefaultProfanityFilter(_game.Context);
            // Three entries are done within the call, and a null comes back as an empty text.
            filter.CheckAndReplaceAsync(["a", null, "shit"], done => clean = done);
            Assert.Equal(["a", "", "****"], clean);
            // Cleared, so that the earlier result can't pass for the next one.
            clean = null;
            // Seven entries are too many for one frame: nothing is reported before the next step,
            // and then the whole list at once.
            filter.CheckAndReplaceAsync([.. Enumerable.Range(0, 7).Select(i => $"{i}")], done => clean = done);
            Assert.Null(clean);
        });
        _game.Step();
        Assert.Equal(["0", "1", "2", "3", "4", "5", "6"], clean);
    }

    [Fact]
    public void Reports_leave_out_what_nobody_said()
    {
        _game.Do(() =>
        {
            // The third value is null, so its key must be missing from the report instead of
            // having an empty value.
            var report = new SendLogMessage("A1", "Ann", null, "It broke", "1.0", "7").ToDictionary();
            Assert.Equal("SentLogs", report["Reason"]);
            Assert.Equal("Mercavia", report["ApplicationName"]);
            Assert.DoesNotContain("UserEmail", report.Keys);
        });
    }

    sealed class Shouting : IProfanityFilter
    {
        /// <summary>
        /// Null counts as empty here and gives "!".
        /// </summary>
        public string CheckAndReplace(string? text) => text + "!";

        public void CheckAndReplaceAsync(IReadOnlyList<string?> textList, Action<IReadOnlyList<string>> onDone) =>
            onDone([.. textList.Select(CheckAndReplace)]);
    }
}
