/*
 * Lays out two whole screens, a window for buying houses and a main menu, from kit parts filled
 * with sample content. Places are written out for a picture of 1920 by 1080 with a margin of 28 at
 * its sides, and count from the corner of the parent, so a panel that moves takes its children
 * along. Prices, sums and captions aren't computed from each other: those that belong together
 * have to be changed together.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>Windows and menus put together from the kit, to see whether its parts get on with each other.</summary>
static class ScreenShows
{
    static readonly Glaze Rose = Glaze.Parse("#FBA9BC", "#D25578", "#82203F", "#FFFFFF");

    [Showcase("screen-window", At = [.05, .1, .6])]
    static void Window(SceneObject root)
    {
        Kit.Sea(root);
        Kit.Veil(root);
        var window = Kit.Window(root, "Seville", 1240, 694, Rose);
        window.Close.Badge.Content = "";
        var body = window.Body;
        (string Name, string Price, string Rent)[] houses =
        [
            ("Plot", "60 000", "6K"),
            ("House", "140 000", "22K"),
            ("Villa", "260 000", "70K"),
            ("Palace", "460 000", "190K"),
            ("Hotel", "Next visit", "420K"),
        ];
        // A card is 222.4 wide and the next starts 238.4 on, which leaves 16 between. Five end at
        // 4 * 238.4 + 222.4 = 1176, where the buy button ends as well.
        foreach (var (i, (name, price, rent)) in houses.Index())
        {
            var choice = Kit.Choice(body).Place(i * 238.4f, 0, 222.4f, 400);
            // With the next line this gives three states: 0 to 2 chosen, 3 free to choose, 4
            // disabled. The tag's colours below ask for i < 3 again and must follow a change here.
            choice.Chosen = i < 3;
            choice.Interactable = i < 4;
            var picture = Kit.Surface(choice.Body, new PlateLook(Rose.Light.Lit(.55f), Radius.Field, Lower: Rose.Light))
                .Place(8, 8, 206, 224);
            Kit.Art(picture.Object, Emoji.Castle, 150).At(.5f, .5f);
            Kit.Text(choice.Body, TextStyle.Name, name).Aligned(Alignment.Center).Place(12, 244, 198, 38);
            Kit.Text(choice.Body, TextStyle.Strong, price).Aligned(Alignment.Center).Place(12, 282, 198, 36);
            var tag = Kit.Surface(choice.Body, new PlateLook(i < 3 ? Glaze.Sea.Base : Paper.Hollow)).Place(12, 338, 198, 48).Object;
            Kit.Label(tag, "Rent").Toned(i < 3 ? SKColors.White : Ink.Soft).Fill(16, 0, 90, 0);
            Kit.Text(tag, TextStyle.Strong with { Weight = Weight.Black }, rent)
                .Toned(i < 3 ? SKColors.White : Ink.Dark)
                .Aligned(Alignment.Right)
                .Fill(90, 0, 16, 0);
        }
        // The figures fit the Villa, the last one chosen: rent 70K, price 260 000, and twice that
        // for the buy-out.
        Kit.Sum(body, Symbol.HandCoinsFill, Glaze.Sea.Base, "Rent you earn", "70 000").Place(0, 432);
        Kit.Sum(body, Symbol.ArrowsLeftRightFill, Glaze.Coral.Base, "Buy-out price", "520 000").Place(278, 432, 282, 84);
        Kit.Button(body, Glaze.Sun, "Buy for 260 000", Symbol.ShoppingCartSimpleFill).Place(586, 424, 590, 100);
        Kit.Label(body, "2 190 000 left after this").Aligned(Alignment.Center).Place(586, 524, 590, 34);
    }

    [Showcase("screen-menu")]
    static void Menu(SceneObject root)
    {
        Kit.Sea(root);
        Kit.Avatar(root, Glaze.Sea, Emoji.Panda, 88).Place(28, 20);
        Kit.Text(root, TextStyle.Name, "Marina").OnWater().Place(134, 25, 300, 38);
        // The bar doesn't read its caption: .62 is 1 240 divided by 2 000.
        Kit.Progress(root, Glaze.Leaf, .62f).Place(134, 66, 214, 32).Caption.Content = "1 240 / 2 000";
        Kit.Pill(root, Coins.Chip, "184 500").Place(1070, 36).Plus.Interactable = true;
        Kit.Pill(root, Coins.Gold, "340").Place(1334, 36, 188, 54).Plus.Interactable = true;
        // Names given as text are looked up at run time, so the compiler won't notice a wrong one.
        // A line logged about it sets Show.HasFailed, and a run with --png then returns 1.
        string[] tools = ["envelope-simple-fill", "users-three-fill", "ranking-fill", "gear-six-fill"];
        foreach (var (i, tool) in tools.Index())
            Kit.IconButton(root, Glaze.Night, Picture.Named(tool), 74).Place(1548 + i * 90, 26).Badge.Content = i == 0 ? "3" : "";
        (string, string)[] side =
        [
            ("Shop", "shopping-bags"),
            ("Collections", "artist-palette"),
            ("Daily tasks", "clipboard"),
            ("Gold pass", "crown"),
            ("Map editor", "world-map"),
            ("Very long name", "trophy"),
        ];
        foreach (var (i, (name, art)) in side.Index())
            Kit.ArtButton(root, Picture.Named(art), name).Place(28, 140 + i * 148).Badge.Content = i == 2 ? "2" : "";
        // The right column leaves 20 between its parts: 140 + 246 + 20 = 406 for the next banner,
        // and 742 + 148 + 20 = 910 for the panel of the private table, which ends at 1052.
        Kit.Banner(root, Glaze.Sun, Emoji.GameDie, "Play solo", "Four players, one winner").Place(1300, 140, 592, 246);
        Kit.Banner(root, Glaze.Sea, Emoji.Handshake, "Team game", "Two against two").Place(1300, 406, 592, 148);
        Kit.Banner(root, Glaze.Iris, Emoji.Trophy, "Leagues", "Silver II, place 4").Place(1300, 574, 592, 148);
        Kit.Banner(root, Glaze.Coral, Emoji.AdmissionTickets, "Tournament", "12 tickets, ends in 2 d").Place(1300, 742, 592, 148);
        var table = Kit.Panel(root).Place(1300, 910, 592, 142).Object;
        Kit.Text(table, TextStyle.Strong, "Private table").Place(26, 14, 400, 36);
        Kit.Button(table, Glaze.Leaf, "New", Symbol.PlusBold).Place(22, 56, 170, 64);
        Kit.Field(table, "Table number").Place(210, 56, 226, 62);
        Kit.Button(table, Glaze.Sea, "Join").Place(450, 56, 120, 64);

        var rules = Kit.Panel(root).Place(520, 300, 550, 316).Object;
        Kit.Heading(rules, "Rules").Place(32, 20, 400, 48);
        (string, string, string)[] rule =
        [
            ("lightning-fill", "Quick game", "About 15 minutes"),
            ("dice-five-fill", "Boosters", "3 for each player"),
            ("users-three-fill", "Teams", "Two against two"),
        ];
        // Rows of 74 follow without a gap; the last ends at 68 + 3 * 74 = 290 of the panel's 316.
        foreach (var (i, (icon, name, line)) in rule.Index())
            Kit.Toggle(Kit.Setting(rules, name, line, Picture.Named(icon)).Place(32, 68 + i * 74, 486, 74).Control, i < 2);
        // Centred under the rules: 485 + 310 and 520 + 275 are both 795.
        Kit.Button(root, Glaze.Sun, "Play", Symbol.PlayFill).Place(485, 680, 620, 134);
        Kit.Text(Kit.Plate(root).Place(196, 1004, 300, 44).Object, TextStyle.Label, "12 480 players online")
            .Toned(SKColors.White)
            .Aligned(Alignment.Center)
            .Fill();
    }
}
