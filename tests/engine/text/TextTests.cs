/*
 * Sets texts on a canvas and checks where their characters come to stand, how lines break and what
 * happens when there is too little room. Put makes a text with tags switched on, and Seen reads
 * the boxes from left to right, so an expected string shows the order on screen and not the order
 * in memory. Layout and boxes are read again after a property or the language of the fonts has
 * changed, and must follow the change. The language belongs to the world, which is made anew for a
 * test, so it doesn't carry over.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Tests.Engine;

public sealed class TextTests : IDisposable
{
    readonly World _world = new();
    readonly SceneObject _canvas;
    readonly List<string> _log = new();

    public TextTests()
    {
        _world.Log.Written += line => _log.Add(line.Message);
        _canvas = new Template("Canvas", root => root.Add<Canvas>()).Instantiate(_world);
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// The default width is large enough to keep the short texts on one line at full size; tests
    /// about room pass their own.
    /// </summary>
    Text Put(string content, float width = 2000, float height = 100)
    {
        var text = _canvas.AddRect("text").Add<Text>();
        text.Rect.Size = new Vector2(width, height);
        (text.Content, text.Tags) = (content, true);
        return text;
    }

    /// <summary>Characters that have a box of some width, in the order in which they stand on screen.</summary>
    static string Seen(Text text) =>
        string.Concat(
            Enumerable
                .Range(0, text.Content.Length)
                .Where(i => text.BoxOf(i).Width > 0)
                .OrderBy(i => text.BoxOf(i).Left)
                .Select(i => char.IsSurrogate(text.Content[i]) ? "*" : text.Content[i].ToString())
        );

    /// <summary>
    /// A tag that is understood has boxes without width, even when it is never closed. Unknown
    /// names, bad values and a closing tag without an opening one are shown as plain text.
    /// </summary>
    [Theory]
    [InlineData("<b>A</b>b", "Ab")]
    [InlineData("<color=#FF0000>A</color><color=#FF000080>b</color><color=red>c</color>", "Abc")]
    [InlineData("<size=40>A</size><size=50%>b</size><i>c</i><a href=shop>d</a>", "Abcd")]
    [InlineData("<b><i>A</b>b", "Ab")]
    [InlineData("1<2 <x>A</x> </b> <color=nothing> <size=-1> <", "1<2 <x>A</x> </b> <color=nothing> <size=-1> <")]
    [InlineData("A😀b", "A*b")]
    public void Tags_take_no_room_and_keep_the_places_of_all_others(string content, string seen)
    {
        var text = Put(content);
        Assert.Equal(seen, Seen(text));
        text.Tags = false;
        Assert.Equal(content.Replace("😀", "*"), Seen(text));
    }

    /// <summary>Names and letters come from anybody. One that couldn't be set would stop the picture.</summary>
    [Fact]
    public void Whatever_people_write_can_be_set()
    {
        // Mixes letters read from the right with line breaks, control characters, direction marks,
        // an accent that joins the letter before it and the two halves of an emoji. Characters are
        // drawn one at a time, so a half can stand alone.
        const string Letters = "ab 1-אبا\n\r\t\0\v\f\x1C\x85\u2028\u2029\u200F\u202B\u202C\u202E\u2066\u2067\u2068\u2069\u0301\uD83D\uDE00";
        // A fixed seed gives the same texts on each run, so a failure can be repeated.
        var random = new Random(1);
        var text = Put("");
        for (int i = 0; i < 3000; i++)
        {
            text.Rect.Size = new Vector2(random.Next(300), 50);
            text.Overflow = random.Next(2) == 0 ? Overflow.Dots : Overflow.Show;
            text.Content = string.Concat(random.GetItems<char>(Letters, random.Next(1, 12)));
            // Reading Layout is what sets the text. The message holds the content in escaped form,
            // because many of these characters can't be seen.
            Assert.True(
                Record.Exception(() => text.Layout) == null,
                Uri.EscapeDataString(text.Content.Replace('\uD83D', '?').Replace('\uDE00', '?'))
            );
        }
    }

    [Fact]
    public void An_own_tag_can_mark_a_link_that_is_found_by_its_place()
    {
        // The function gets the tag's value and the mark so far, and returns a changed copy, here
        // with a link.
        _world.Fonts.Tags.Add("abc", (value, mark) => mark with { Link = value });
        var text = Put("Open the <abc href=shop>shop</abc> now");
        text.Alignment = Alignment.Right;
        Vector2 Middle(char letter)
        {
            // Places count the characters of tags too. The p of href=shop comes first and has no
            // width, so the last p is the one on screen.
            var box = text.BoxOf(text.Content.LastIndexOf(letter));
            // Boxes count downwards and the rectangle upwards, hence the minus.
            return text.Rect.ToWorld(new Vector2(box.MidX, -box.MidY));
        }
        Assert.Equal("shop", text.LinkAt(Middle('p')));
        Assert.Null(text.LinkAt(Middle('w')));
    }

    [Fact]
    public void Text_in_display_order_is_neither_reordered_nor_joined()
    {
        var plain = Put("אבג 12");
        // Seen goes from left to right, so Hebrew appears reversed, with the number that follows
        // it on the left. Once Ordered is set, the characters stand just as they were given.
        Assert.Equal("12 גבא", Seen(plain));
        plain.Ordered = true;
        Assert.Equal("אבג 12", Seen(plain));
        // Three letters that join would become narrower; each must stand as if alone.
        var joined = Put("ببب");
        float alone = Put("ب").Layout.Width;
        Assert.True(joined.Layout.Width < alone * 3 - 1);
        joined.Ordered = true;
        Assert.Equal(alone * 3, joined.Layout.Width, .5f);
    }

    [Fact]
    public void Every_script_of_the_languages_has_letters()
    {
        var text = Put("Łódź Київ Ґ Việt Ελλάδα שלום سلام ﺳﻼﻡ เมือง 简体 繁體 日本語 ガ 한국어 İ");
        string[] languages = ["en-US", "vi-VN", "el-GR", "ja-JP", "zh-CN", "zh-TW", "ko-KR", "th-TH", "ar-AR", "he-IL"];
        var widths = new HashSet<float>();
        // The same Latin word is measured in each language. Two different widths among ten
        // languages show that the language has a say in how Latin letters are set.
        foreach (string language in languages)
        {
            _world.Fonts.Language = language;
            Assert.True(text.Layout.Width > 0);
            widths.Add(_world.Fonts.Measure("Play", 24, Weight.Medium));
        }
        Assert.Equal(2, widths.Count);
        // A missing font would have been logged, as another test here shows.
        Assert.Empty(_log);
    }

    [Fact]
    public void Numbers_among_Thai_words_have_the_usual_digits_and_the_blanks_of_these_words()
    {
        // Must be measured before the language changes, or Thai would be compared with itself.
        float usual = _world.Fonts.Measure("30", 24, Weight.Medium);
        _world.Fonts.Language = "th-TH";
        var text = Put("ไป มา 30 ชม. 30");
        (text.Size, text.Weight) = (24, Weight.Medium);
        float[] widths = text.Layout.Boxes.Select(box => box.Width).ToArray();
        // The digits stand at 6, 7 and 13, 14. The blank at 2 lies between two Thai words and is
        // the measure for those at 5, 8 and 12, which touch a number or follow a full stop.
        Assert.Equal([usual, usual], [widths[6] + widths[7], widths[13] + widths[14]], (a, b) => Math.Abs(a - b) < .1f);
        Assert.All([5, 8, 12], blank => Assert.Equal(widths[2], widths[blank], .1f));
    }

    /// <summary>
    /// The last character of each text is Chinese and serves as the measure of a full width.
    /// Between Chinese characters the sign must be at least about as wide; after Latin letters it
    /// must stay narrower.
    /// </summary>
    [Theory]
    [InlineData("你……我", 1, true)]
    [InlineData("说“好”吧", 1, true)]
    [InlineData("Kiko… 你", 4, false)]
    public void Dots_and_quotation_marks_are_as_wide_as_their_neighbours(string words, int place, bool isWide)
    {
        _world.Fonts.Language = "zh-ZH";
        var text = Put(words);
        Assert.Equal(isWide, text.Layout.Boxes[place].Width > text.Layout.Boxes[^1].Width * .95f);
    }

    /// <summary>
    /// The width is in multiples of the text size, and the last number is the place where the
    /// second line begins. 买下城市 has room for three characters at 3.1, but breaks at 2 because 城市 is
    /// one word. The English example breaks after a hyphen at 13, the Romanian one before its whole
    /// hyphenated word at 5.
    /// </summary>
    [Theory]
    [InlineData("ja-JA", "ライバルの街を買う", 6.1f, 5)]
    [InlineData("ja-JA", "残り 3枚", 2.9f, 3)]
    [InlineData("ja-JA", "盾です。次へ", 4.1f, 4)]
    [InlineData("ja-JA", "一周のお金", 4.1f, 3)]
    [InlineData("ko-KO", "도시를 산다", 4.1f, 4)]
    [InlineData("ro-RO", "Hai, cheamă-ți", 7, 5)]
    [InlineData("en-EN", "Hey, jack-in-the-box", 8.6f, 13)]
    [InlineData("zh-ZH", "买下城市", 3.1f, 2)]
    [InlineData("zh-ZH", "约好友，一起赢！", 7.1f, 4)]
    [InlineData("zh-ZH", "每8小时送一张", 5.6f, 5)]
    public void Lines_break_between_words(string language, string words, float width, int second)
    {
        _world.Fonts.Language = language;
        var text = Put(words);
        (text.Wrap, text.Overflow) = (true, Overflow.Show);
        // The height of 0 does no harm, since Overflow.Show lets the lines run past the rectangle.
        text.Rect.Size = new(text.Size * width, 0);
        Assert.Equal([0, second], text.Layout.Lines.Select(line => line.First));
    }

    [Fact]
    public void Missing_fonts_are_logged_and_the_text_is_set_all_the_same()
    {
        // This folder has none of the fonts. The Korean letters ask for a second one, so two names
        // must be logged.
        using var bare = new World(new WorldOptions { ContentFolder = Path.GetTempPath() });
        var log = new List<string>();
        bare.Log.Written += line => log.Add(line.Message);
        Assert.True(bare.Fonts.Measure("Mercavia 한국", 24, Weight.Black) > 0);
        Assert.Contains("The font Rubik is missing.", log);
        Assert.Contains("The font NotoSansKR is missing.", log);
    }

    [Fact]
    public void Text_that_is_too_large_does_what_its_overflow_says()
    {
        const string Story = "Whoever owns all cities of a colour collects twice the rent there, until somebody buys one of them out.";
        // Without a word about overflow the line is made to fit its 200; shown as it is, it needs
        // more than 250. With dots it fits again, but is no longer complete.
        var line = Put(Story[..30], 200, 30);
        Assert.InRange(line.Layout.Width, 150, 200.5);
        line.Overflow = Overflow.Show;
        Assert.True(line.Layout.Width > 250);
        line.Overflow = Overflow.Dots;
        Assert.InRange(line.Layout.Width, 100, 200.5);
        Assert.False(line.Layout.Complete);

        // Smaller letters are tried first: at a height of 130 the whole story fits with a scale
        // below 1. At 60 that isn't enough and the end is left out, and at a width of 600 nothing
        // needs to shrink.
        var story = Put(Story, 200, 130);
        story.Wrap = true;
        Assert.InRange(story.Layout.Height, 80, 140);
        Assert.True(story.Layout is { Complete: true, Scale: < 1 });
        story.Rect.Size = new Vector2(200, 60);
        Assert.False(story.Layout.Complete);
        Assert.InRange(story.Layout.Height, 30, 70);
        story.Rect.Size = new Vector2(600, 130);
        Assert.Equal(1, story.Layout.Scale);
        // Neither a word nor a sum is broken to fit.
        foreach (string content in new[] { "a Donaudampfschiff", "at 25 000 000" })
        {
            var word = Put(content, 130, 200);
            word.Wrap = true;
            // The second line begins at 2 after "a " and at 3 after "at ", so the long word and
            // the sum with its blanks each move down whole.
            Assert.Equal((2, true), (word.LineCount, word.Layout.Lines[1].First is 2 or 3));
        }
    }

    [Fact]
    public void A_name_that_is_too_long_runs_to_its_end_and_another_one_begins_anew()
    {
        var name = Put("Marina", 100, 30);
        // The text may shrink to three quarters of its size; only a name that is too long even
        // then has to run.
        name.Smallest = .75f;
        name.Object.Add<RunningText>();
        float After(double seconds)
        {
            for (double time = 0; time < seconds; time += .05)
                _world.Step(.05);
            return name.Shift.X;
        }
        Assert.Equal(0, After(2));
        name.Content = "Konstantinopolitania";
        // The name rests for the first second and has moved to the left by the end of the next.
        Assert.Equal(0, After(1));
        Assert.InRange(After(1), -30, -10);
        // The old name was already on its way, so a shift of 0 shows that new content starts over
        // with the rest.
        name.Content = "Bartholomew_Winters1";
        Assert.Equal(0, After(1));
        // A little smaller it fits.
        name.Rect.Size = new Vector2(name.Layout.Width + 5, 30);
        Assert.Equal(0, After(2));
        Assert.True(name.Layout.Scale < 1);
    }

    [Fact]
    public void A_rectangle_that_was_fitted_to_its_text_shows_it_whole_on_one_line()
    {
        foreach (string content in new[] { "Marina", "1 240 / 2 000", "AVAVA To", "พาสปอร์ต", "対戦" })
        {
            var text = Put(content, 10, 10);
            (text.Wrap, text.Weight, text.Size) = (true, Weight.Black, 27.3f);
            // The rectangle gets exactly the preferred width, with nothing to spare. If measuring
            // and setting differed even slightly, the text would wrap or shrink.
            text.Rect.Size = new Vector2(text.Measure(Axis.Horizontal)!.Value.Preferred, 0);
            Assert.Equal(1, text.LineCount);
            Assert.Equal(1, text.Layout.Scale);
        }
    }

    [Theory]
    [InlineData("أتغادر بهذه السرعة؟", Alignment.Left, 1), InlineData("أتغادر بهذه السرعة؟", Alignment.Center, .5)]
    [InlineData("¿Ya te vas?", Alignment.Left, 0), InlineData("12 שלום", Alignment.Left, 1)]
    public void Running_text_begins_where_its_script_does_and_stays_in_its_rectangle(string content, Alignment alignment, float share)
    {
        var text = Put(content, 500, 60);
        (text.Wrap, text.Alignment) = (true, alignment);
        var boxes = Enumerable.Range(0, content.Length).Select(text.BoxOf).Where(box => box.Width > 0).ToArray();
        // The rectangle reaches from -250 to 250, and share is the part of the free room that lies
        // on the left. A text 300 wide with a share of 1 begins at -250 + 200 = -50 and ends at
        // 250.
        float left = -250 + (500 - text.Layout.Width) * share;
        Assert.Equal(left, boxes.Min(box => box.Left), 1f);
        Assert.Equal(left + text.Layout.Width, boxes.Max(box => box.Right), 1f);
    }

    [Fact]
    public void Words_change_sides_where_they_are_read_from_right_to_left_and_numbers_stay()
    {
        var (name, sum, number) = (Put("مرحبا"), Put("1 240"), Put("24K"));
        // The sum is already on the right, so it shows that a number isn't mirrored to the other
        // side when the language changes.
        sum.Alignment = Alignment.Right;
        Assert.True(name.BoxOf(0).MidX < 0);
        _world.Fonts.Language = "ar-AR";
        Assert.True(name.BoxOf(0).MidX > 0);
        Assert.True(sum.BoxOf(0).MidX > 0);
        Assert.True(number.BoxOf(0).MidX < 0);
    }

    [Fact]
    public void A_sentence_that_begins_with_a_foreign_name_is_read_from_the_right_where_the_interface_is()
    {
        // The language decides which end a mixed sentence starts from, though it begins with a
        // Latin name both times.
        var text = Put("Ann שלום");
        Assert.Equal("Ann םולש", Seen(text));
        _world.Fonts.Language = "ar-AR";
        Assert.Equal("םולש Ann", Seen(text));
        // The groups of the sum keep their order, although the blanks between them could be read
        // from the right.
        text.Content = "שלום 1 260 000";
        Assert.Equal("1 260 000 םולש", Seen(text));
    }

    /// <summary>
    /// An underscore stays attached to the digits or the Latin name beside it, and the minus stays
    /// in front of its 6. The first two names are stored differently but look the same on screen.
    /// </summary>
    [Theory]
    [InlineData("لاعب1001_", "1001_بعال")]
    [InlineData("لاعب_1001", "1001_بعال")]
    [InlineData("Kiko_ يدعوك", "كوعدي Kiko_")]
    [InlineData("الصوت -6", "-6 توصلا")]
    public void Signs_stay_where_a_name_or_number_has_them_among_words_read_from_the_right(string content, string seen)
    {
        _world.Fonts.Language = "ar-AR";
        Assert.Equal(seen, Seen(Put(content)));
    }

    [Fact]
    public void A_text_on_the_board_has_a_place_of_its_own_in_the_order()
    {
        // Layers are named from back to front. The price is made before the label and yet comes
        // after it, so the layer decides and not the order in which they were made.
        _world.Drawing.SetLayers("Board", Drawing.DefaultLayer, "Windows");
        var cell = new SceneObject(_world, "cell");
        var price = cell.AddRect("price").Add<SceneText>();
        (price.Content, price.Layer) = ("70K", "Windows");
        var label = Put("under it");
        Assert.Equal([label, price], _world.Drawing.InOrder().OfType<Text>());
        price.Layer = "Board";
        Assert.Equal([price, label], _world.Drawing.InOrder().OfType<Text>());
    }

    [Fact]
    public void Lines_are_centred_by_their_capitals_whatever_the_script()
    {
        // These look alike but are Latin, Greek and Cyrillic letters, which may come from
        // different fonts with different heights.
        foreach (string content in new[] { "HHH", "ΗΗΗ", "ННН" })
        {
            var text = Put(content, 300, 80);
            (text.Alignment, text.Size, text.Color) = (Alignment.Center, 40, SKColors.White);
            using var surface = SKSurface.Create(new SKImageInfo(300, 80));
            // The text is painted around its own middle, so the origin moves to the middle of the
            // picture.
            surface.Canvas.Translate(150, 40);
            text.Paint(surface.Canvas, 1);
            using var pixels = SKBitmap.FromImage(surface.Snapshot());
            var rows = Enumerable.Range(0, 80).Where(y => Enumerable.Range(0, 300).Any(x => pixels.GetPixel(x, y).Alpha > 128)).ToArray();
            // Rows are counted inclusively, hence the 1: ink from row 26 to row 53 has its middle
            // at 40, which is half of 80.
            Assert.InRange((rows[0] + rows[^1] + 1) / 2f, 38.5f, 41.5f);
        }
    }

    /// <summary>
    /// The Thai text has no blanks; its zero-width spaces mark where words end and a line may
    /// break.
    /// </summary>
    [Theory]
    [
        InlineData("Something went wrong on the way to the harbour. Please try again soon."),
        InlineData("Auf dem Weg zum Hafen ging etwas schief. Bitte noch einmal."),
        InlineData("Здесь пока ещё нет друзей. Позови кого-нибудь!"),
        InlineData(
            "Welcome to Mercavia, a toy trading republic round a sunlit lagoon! Throw the dice, buy cities, build them up to hotels and let your guests pay. Two to four merchants sit down. One gets up rich."
        ),
        InlineData(
            "ชิป\u200Bของ\u200Bคุณ\u200Bไม่\u200Bพอ\u200Bแต่\u200Bใน\u200Bตู้จดหมาย\u200Bมี\u200Bจดหมาย\u200Bที่\u200Bแนบ\u200Bชิป\u200Bมา\u200Bให้\u200Bไป\u200Bดู\u200Bไหม"
        )
    ]
    public void Lines_in_the_middle_are_about_equally_long(string words)
    {
        var text = Put(words, width: 560, height: 300);
        text.Wrap = true;
        // Left-aligned lines serve as the comparison. Centring may move words between lines but
        // not add a line, and the longest and shortest must come closer together.
        var before = text.Layout.Lines.Select(line => line.Width).ToArray();
        text.Alignment = Alignment.Center;
        var lines = text.Layout.Lines.Select(line => line.Width).ToArray();
        Assert.Equal(before.Length, lines.Length);
        Assert.True(lines.Max() - lines.Min() < before.Max() - before.Min());
        Assert.InRange(lines.Min() / lines.Max(), .6f, 1);
    }
}
