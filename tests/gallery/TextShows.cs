/*
 * Lays out pages of sample text to be checked by eye: scripts, alignment and overflow, markup,
 * outlines, right-to-left words and paragraph breaks. Each method marked Showcase fills the root
 * it is given, and the class keeps no state between them. The two Put overloads add a text or a
 * surface and return it, so that a caller can change a single setting afterwards; the panels and
 * paragraphs come from Kit. Positions are fixed numbers for a page of 1920 by 1080, so moving one
 * item means checking its neighbours.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

static class TextShows
{
    /// <summary>
    /// Switches tags on and colours the text dark; callers that want something else set it on the
    /// returned text, after these defaults.
    /// </summary>
    static Text Put(
        SceneObject root,
        string content,
        float x,
        float y,
        float width,
        float height,
        float size = 24,
        Weight weight = Weight.Medium
    )
    {
        var text = root.AddRect("text").Add<Text>();
        text.Rect.Place(x, y, width, height);
        (text.Content, text.Tags, text.Size, text.Weight, text.Color) = (content, true, size, weight, Ink.Dark);
        return text;
    }

    /// <summary>
    /// The type of the second argument picks the overload: a string makes a text, a Look makes a
    /// surface.
    /// </summary>
    static Surface Put(SceneObject root, Look look, float x, float y, float width, float height)
    {
        var surface = root.AddRect("surface").Add<Surface>();
        surface.Rect.Place(x, y, width, height);
        surface.Look = look;
        return surface;
    }

    [Showcase("text-scripts")]
    static void Scripts(SceneObject root)
    {
        Put(root, new PaperLook(), 28, 28, 1864, 1024);
        string[] lines =
        [
            "English: Throw the dice, buy the city",
            "Türkçe: Şehri satın al, İstanbul’a git",
            "Polski: Źródło, żółć, gęślą jaźń",
            "Русский: Купить город за 260 000",
            "Українська: Їхати до Києва, ґанок",
            "Tiếng Việt: Mua thành phố, xây khách sạn",
            "Ελληνικά: Αγόρασε την πόλη, χτίσε ξενοδοχείο",
            "עברית: קנה את העיר",
            "العربية: اشترِ المدينة",
            "ไทย: ซื้อเมือง สร้างโรงแรมที่นี่",
            "简体中文：买下城市，建造酒店",
            "繁體中文：買下城市，建造飯店",
            "日本語：都市を買って、ホテルを建てよう",
            "한국어: 도시를 사고 호텔을 지으세요",
        ];
        // Fourteen rows 70 apart: the last starts at 56 + 13 * 70 = 966 and ends at 1026, still on
        // the paper, which ends at 1052.
        for (int i = 0; i < lines.Length; i++)
        {
            float y = 56 + i * 70;
            Put(root, lines[i], 64, y, 620, 60, 24, Weight.Medium);
            Put(root, lines[i], 700, y, 620, 60, 24, Weight.Extra);
            Put(root, lines[i], 1330, y, 540, 60, 34, Weight.Black);
        }
    }

    [Showcase("text-settings")]
    static void Settings(SceneObject root)
    {
        Put(root, new PaperLook(), 28, 28, 1864, 1024);
        var place = Enum.GetValues<Alignment>();
        // Fills a grid of three by three: i = 5 gives column 2 and row 1, so x = 484 and y = 194.
        // Alignment must have at least nine values, or place[i] throws.
        for (int i = 0; i < 9; i++)
        {
            Put(root, new HollowLook(), 64 + i % 3 * 210, 64 + i / 3 * 130, 200, 120);
            Put(root, place[i].ToString(), 64 + i % 3 * 210, 64 + i / 3 * 130, 200, 120).Alignment = place[i];
        }
        const string story = "Whoever owns all cities of a colour collects twice the rent there, until somebody buys one of them out.";
        // One column for each overflow mode, 220 apart: a single line in a low frame above, a
        // wrapped story in a higher one below.
        foreach (var (i, overflow) in Enum.GetValues<Overflow>().Index())
        {
            Put(root, new HollowLook(), 64 + i * 220, 480, 200, 44);
            Put(root, $"{overflow}: a long line", 64 + i * 220, 480, 200, 44).Overflow = overflow;
            Put(root, new HollowLook(), 64 + i * 220, 540, 200, 130);
            var text = Put(root, story, 64 + i * 220, 540, 200, 130, 20);
            (text.Overflow, text.Wrap, text.Alignment) = (overflow, true, Alignment.UpperLeft);
        }
        Put(
            root,
            "Buy <b>Seville</b> for <color=#229C50>260 000</color>, <i>or not</i>, <size=34>big</size> and <size=75%>small</size>, <color=Crimson>named</color>, <unknown>",
            740,
            64,
            1100,
            50
        );
        // With tags off, the unbalanced markup has to appear as plain characters.
        Put(root, "<b>Name<b> </i> <color=red>", 740, 114, 1100, 50).Tags = false;
        var box = Put(root, "Glyph <b>boxes</b> with 😀 one pair", 740, 170, 1100, 60, 34, Weight.Bold);
        // Walks the UTF-16 units of Content, markup included, so the emoji takes two indices. The
        // pattern skips an index whose box is null or empty. Boxes are measured in the coordinates
        // of Rect.Picture, so its corner is taken off before the text's own position, 740 and 170,
        // is added.
        for (int i = 0; i < box.Content.Length; i++)
            if (box.BoxOf(i) is { IsEmpty: false } b)
                Put(
                    root,
                    new PlateLook(SKColors.Transparent, 0, Glaze.Coral.Base, 1),
                    740 + b.Left - box.Rect.Picture.Left,
                    170 + b.Top - box.Rect.Picture.Top,
                    b.Width,
                    b.Height
                );
        var outlined = Put(root, "Outlined 260 000", 740, 250, 560, 100, 64, Weight.Black);
        (outlined.Color, outlined.Outline) = (SKColors.White, new TextOutline(Ink.Dark, 5, 6));
        var golden = Put(root, "Gradient", 1330, 250, 500, 100, 64, Weight.Black);
        (golden.Gradient, golden.Relief) = (
            static area => Brush.Down(area.Top + 20, area.Bottom - 20, Glaze.Sun.Light, Glaze.Sun.Base),
            new TextRelief(Glaze.Sun.Edge, 4)
        );
        // Rows are 60 apart, and the last gets 14 more for its large letters: size 42 stands at
        // 680, size 64 at 754. The first three sizes are Medium, the others Black.
        foreach (var (i, size) in new[] { 18f, 20, 24, 28, 34, 42, 64 }.Index())
            Put(
                root,
                $"{size:0} Half past nine, 1 240 / 2 000",
                1000,
                380 + i * 60 + (i > 5 ? 14 : 0),
                860,
                60,
                size,
                i < 3 ? Weight.Medium : Weight.Black
            );
        // U+202D forces left-to-right order. The Hebrew letters are stored last one first, so laid
        // out that way they read properly from the right.
        var ordered = Put(root, "\u202Dםולש ABC", 64, 700, 400, 50);
        ordered.Ordered = true;
        Put(root, "Names: Đặng Thị, Αλέξης, 東京たろう, 김민준, อรุณ", 64, 750, 900, 50, 28, Weight.Extra).Tags = false;
    }

    /// <summary>Arabic with foreign words, sums and links: as the engine sets it, and as texts that order their letters themselves.</summary>
    [Showcase("text-rtl")]
    static void RightToLeft(SceneObject root)
    {
        // Comes before anything is built, so that the panel and both kinds of text are made with
        // Arabic already chosen.
        Localization.SetLanguage("ar-AR");
        Kit.Panel(root).Place(28, 28, 1864, 1024);
        string[] texts =
        [
            "Professor Bartholomew ينقصه احتكار واحد للفوز",
            "اشترِ <b>Rome</b> مقابل 260 000 (أو لا)!",
            "سلّمها فورًا، ثم افتح <color=#0069D2FF><abc href=shop>المتجر الكبير</abc></color> أو اذهب إلى <color=#0069D2FF><abc href=home>Mercavia</abc></color> حالًا. تخرجك هذه البطاقة من الجزيرة متى شئت، وتبقى معك حتى تستعملها.",
        ];
        foreach (var (i, words) in texts.Index())
        {
            Put(root, new HollowLook(), 64, 64 + i * 250, 860, 220);
            Put(root, new HollowLook(), 964, 64 + i * 250, 860, 220);
            var own = root.AddRect("own").Add<BidirectionalTextWithEvents>();
            // Both kinds are handled as Text, so they get identical settings, and a difference
            // between left and right comes from the setting of the letters alone.
            Text[] both = [root.AddRect("engine").Add<Text>(), own];
            foreach (var (j, text) in both.Index())
            {
                text.Rect.Place(84 + j * 900, 74 + i * 250, 820, 200);
                (text.Wrap, text.Size, text.Color, text.Alignment) = (true, 34, Ink.Dark, Alignment.UpperLeft);
                (text.Tags, text.Content) = (true, words);
            }
            // Has to follow the loop, which assigns Alignment and would overwrite the flipped
            // value.
            own.FlipAlignment(true);
        }
    }

    /// <summary>One paragraph in every kind of script, to see where its lines break.</summary>
    [Showcase("text-paragraphs")]
    static void Paragraphs(SceneObject root)
    {
        Kit.Panel(root).Place(28, 28, 1864, 1024);
        string[] languages =
        [
            "en-EN",
            "de-DE",
            "fi-FI",
            "ru-RU",
            "uk-UK",
            "tr-TR",
            "hu-HU",
            "vi-VI",
            "ja-JA",
            "ko-KO",
            "zh-ZH",
            "th-TH",
            "ar-AR",
            "pl-PL",
            "id-ID",
        ];
        foreach (var (i, language) in languages.Index())
        {
            // Each language needs a JSON object under texts/ that holds the key read below; Parse
            // throws on malformed text.
            var words = Newtonsoft.Json.Linq.JObject.Parse(root.World.Assets.Load<string>("texts/" + language)!);
            // Five columns and three rows: the last box, i = 14, starts at 1512, 712 and ends at
            // 1860, 1024, inside the panel.
            var box = Kit.Hollow(root).Place(56 + i % 5 * 364, 56 + i / 5 * 328, 348, 312).Object;
            Kit.Label(box, language).Place(16, 8, 200, 30);
            Kit.Body(box, (string)words["rules_txt_section_2_description"]!).Aligned(Alignment.UpperLeft).Fill(16, 40, 16, 12);
        }
    }
}
