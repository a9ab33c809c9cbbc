/*
 * Checks text that runs from right to left, from the joining of letters to presses on a link.
 * ArabicFixerPro is tried alone, as a function from string to string. The other tests set the
 * language where it matters, put a text on a canvas, mostly through Put, and then ask it for
 * boxes, lines and links. World objects are touched inside _game.Do, and frames are stepped
 * outside it.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Tests.Text;

public sealed class RtlTests : IDisposable
{
    readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The size is set before the caller's action runs, so content given there is laid out in a box
    /// of the given width and a height of 200.
    /// </summary>
    T Put<T>(Action<T>? set = null, float width = 600)
        where T : BidirectionalText, new()
    {
        T text = null!;
        _game.Do(() =>
        {
            var canvas = new Template("Canvas", root => root.Add<Canvas>()).Instantiate(_game.World);
            text = canvas.AddRect("text").Add<T>();
            text.Rect.Size = new Vector2(width, 200);
            set?.Invoke(text);
        });
        return text;
    }

    /// <summary>
    /// The expected strings run from left to right as drawn, with Arabic letters in their
    /// presentation forms. The first word has four letters but gives three signs, because lam and
    /// alef join into FEFC. Latin words and "25 000" keep their inner order, brackets are mirrored
    /// so that they still enclose their word, and a vowel mark stays behind its letter. An opening
    /// tag still comes before its closing one, an empty pair vanishes, and letters that are already
    /// shaped are left as they stand.
    /// </summary>
    [Theory]
    [InlineData("سلام", "\uFEE1\uFEFC\uFEB3"), InlineData("لا", "\uFEFB"), InlineData("دار", "\uFEAD\uFE8D\uFEA9")]
    [InlineData("بيت", "\uFE96\uFEF4\uFE91"), InlineData("ماء", "\uFE80\uFE8E\uFEE3")]
    [InlineData("فورًا", "\uFE8D\uFEAD\u064B\uFEEE\uFED3"), InlineData("بًا", "\uFE8E\uFE91\u064B")]
    [InlineData("Play 12 now", "Play 12 now")]
    [InlineData("دار Rome 25 000 دار", "\uFEAD\uFE8D\uFEA9 Rome 25 000 \uFEAD\uFE8D\uFEA9")]
    [InlineData("(دار) (Rome)", "(Rome) (\uFEAD\uFE8D\uFEA9)")]
    [InlineData("دار 😀", "😀 \uFEAD\uFE8D\uFEA9"), InlineData("\uFE8D \uFEA9", "\uFE8D \uFEA9")]
    [InlineData("دار <color=#FF0000FF>بيت</color>!", "!<color=#FF0000FF>\uFE96\uFEF4\uFE91</color> \uFEAD\uFE8D\uFEA9")]
    [
        InlineData("<b></b>دار", "\uFEAD\uFE8D\uFEA9"),
        InlineData("Ⓣدار", "\uFEAD\uFE8D\uFEA9Ⓣ"),
        InlineData("دار ﾊﾙ Ｒ1 小雨 น้ำ", "ﾊﾙ Ｒ1 小雨 น้ำ \uFEAD\uFE8D\uFEA9"),
        InlineData("", "")
    ]
    public void Letters_join_and_stand_in_the_order_in_which_they_are_drawn(string text, string drawn) =>
        Assert.Equal(drawn, new ArabicFixerPro().Fix(text));

    [Theory]
    [InlineData("en-EN"), InlineData("ar-AR")]
    public void Names_are_never_markup(string language)
    {
        // Has tags in both notations, so that reading either of them as markup would make part of
        // the name vanish.
        const string Name = "<b>[b]Q</b>";
        _game.Do(() =>
        {
            Localization.SetLanguage(language);
            var text = new Template("Canvas", root => root.Add<Canvas>()).Instantiate(_game.World).AddRect("text").Add<Engine.Text>();
            text.Rect.Size = new Vector2(900, 100);
            // Joins the characters whose box has a width. Tags read as markup have none and drop
            // out, while tags shown as letters stay.
            string Seen() => string.Concat(text.Content.Where((_, i) => text.BoxOf(i).Width > 0));
            // In a sentence, within another, in place of a key, and alone.
            foreach (
                Phrase phrase in (Phrase[])
                    [
                        Localization.GetRxLocale("city_txt_feedback_toll_player", Name),
                        Localization.GetRxLocale("editor_load_map_delete_warning_txt_description", (LocaleKey)Name),
                        Localization.GetRxLocale(Name),
                        Name,
                    ]
            )
            {
                text.Say(phrase);
                Assert.Contains(Name, Seen());
            }
            // Here markup is wanted: the tags within TaggedWords must work and not be seen.
            text.Say(Localization.GetRxLocale("city_txt_buy_toll", new TaggedWords("<b>5</b>")));
            Assert.DoesNotContain("<", Seen());
        });
    }

    [Fact]
    public void Lines_of_a_shaped_text_follow_each_other_and_carry_their_tags_on()
    {
        _game.Do(() => Localization.SetLanguage("ar-AR"));
        var text = Put<BidirectionalText>(
            text =>
            {
                (text.Wrap, text.Size, text.Overflow) = (true, 24, Overflow.Show);
                text.Content = "دار <b>بيت دار بيت دار بيت دار بيت دار بيت</b> 77";
            },
            100
        );
        _game.Do(() =>
        {
            // The bold part is wider than the box, so its tag has to hold across line breaks.
            Assert.True(text.LineCount > 2);
            // What is written last stands below, not in front.
            int last = Enumerable.Range(0, 400).Last(i => text.BoxOf(i).Width > 0),
                first = Enumerable.Range(0, 400).First(i => text.BoxOf(i).Width > 0);
            // Counts the lines whose top is no further down than the last visible letter is below
            // the first. With tops at 0, 30 and 60, a last letter 60 below gives 3, the line
            // count; a last letter on the first line would give 1. Indices beyond the end of the
            // text have no width and were dropped above.
            Assert.Equal(text.LineCount, text.Layout.Lines.Count(line => line.Top <= text.BoxOf(last).Top - text.BoxOf(first).Top));
        });
    }

    [Fact]
    public void A_text_says_by_a_tag_how_it_is_read()
    {
        var text = Put<BidirectionalText>(text => text.Content = "<flags=RTL>بيت<flags=sideways>");
        // Both tags leave the content, but only the known one has an effect; the other is reported
        // in the log.
        Assert.Equal(("بيت", true, true), (text.Content, text.IsRtl, text.Ordered));
        Assert.Contains(_game.Lines, line => line.StartsWith("Invalid flags tag: <flags=sideways>"));
        _game.Do(() =>
        {
            Localization.SetLanguage("ar-AR");
            text.NoNeedArabicTranslation = true;
            // The flag in the text decides, although the language is Arabic.
            text.Content = "<flags=LTR>دار";
        });
        Assert.False(text.IsRtl);
    }

    [Theory]
    [InlineData(
        "en-EN",
        "Open <color=#102030FF><abc href=shop>the shop</abc></color> or <color=#102030FF><abc href=shop>here</abc></color>"
    )]
    [InlineData("ar-AR", "دار <color=#102030FF><abc href=shop>بيت</abc></color> دار <color=#102030FF><abc href=shop>بيت</abc></color>")]
    public void A_link_answers_over_its_letters_only_and_shows_which_one_is_meant(string language, string words)
    {
        _game.Do(() => Localization.SetLanguage(language));
        var text = Put<BidirectionalTextWithEvents>(text => text.Content = words);
        _game.Step(2);
        _game.Do(() =>
        {
            // The button is an object named after the href, and one button serves both places
            // where the link stands.
            var button = text.Object.Find("shop")!.Get<TextEventButton>()!;
            button.Colors = new StateColors(SKColors.Red, SKColors.Blue, SKColors.Blue, SKColors.Blue, SKColors.Gray);
            Vector2 Point(float x) => text.Rect.ToWorld(new(x, 0));
            // Probes each whole x from -300 to 299, the default width of Put, at middle height,
            // and keeps those that belong to the occurrence. -1 stands for points outside the
            // link.
            float[] Found(int occurrence) =>
                [.. Enumerable.Range(-300, 600).Select(x => (float)x).Where(x => text.OccurrenceAt("shop", Point(x)) == occurrence)];
            var (first, second, none) = (Found(0), Found(1), Found(-1));
            Assert.True(first.Length > 10 && second.Length > 10 && none.Length > 10);
            // Occurrences are counted in reading order, so the first lies to the left in English
            // and to the right in Arabic.
            Assert.Equal(language == "en-EN", first.Average() < second.Average());

            Assert.False(button.Accepts(Point(none[0])));
            Assert.True(button.Accepts(Point(second.Average())));
            // Accepts also notes which occurrence was hit, so this holds only after the question
            // about the second link.
            Assert.Equal(1, button.HoverId);
            button.Interactable = false;
            // Gray is 808080, and Split gives one piece more than there are matches. Two matches
            // mean that both occurrences took the disabled colour.
            Assert.Equal(2, text.OriginalText.Split("#808080FF").Length - 1);
        });
    }

    [Fact]
    public void A_text_is_set_otherwise_in_the_languages_that_need_it()
    {
        var text = Put<BidirectionalText>(text =>
        {
            text.Size = 30;
            text.Object.Add<FontChanger>().Infos = [new FontInfo(FontSize: 20)];
        });
        var changer = text.Get<FontChanger>()!;
        _game.Do(() => Localization.SetLanguage("ja-JA"));
        Assert.Equal(20, text.Size);
        _game.Do(() => Localization.SetLanguage("en-EN"));
        Assert.Equal(30, text.Size);
        _game.Do(() =>
        {
            Localization.SetLanguage("ko-KO");
            changer.Infos = [];
            // Without infos there is nothing to apply, so the text gets back its own size of 30
            // although the language is still Korean.
            changer.Refresh();
        });
        Assert.Equal(30, text.Size);
    }
}
