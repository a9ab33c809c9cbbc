/*
 * Draws the two tabs of the mailbox from sample data. Mail and News both begin with Open, which
 * builds the window with its tabs and the fill level and returns the body; each then puts its own
 * content below that header, from y = 92 on. Mail builds its letters with AddLetter and adds the
 * gifts to the sheet that it returns.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>The mailbox, as it is to look.</summary>
static class MailSketch
{
    /// <summary>
    /// The tab is 0 for News and 1 for Mail, in the order of the names given to Kit.Tabs. It only
    /// marks the tab: the caller has to add the content that belongs to it.
    /// </summary>
    static SceneObject Open(SceneObject root, int tab)
    {
        var body = Sketch.OpenWindow(root, "Mailbox", 1400, 900);
        var tabs = Kit.Tabs(body, "News", "Mail").Place(0, 0, 520, 72);
        tabs.Selected = tab;
        Kit.Badge(tabs.Object, "3");
        Kit.Label(body, "Your mailbox is 34 % full").Aligned(Alignment.Right).Place(680, 0, 400, 72);
        // The level is written twice, as 34 % in the label and as .34 here, and has to be changed
        // in both.
        Kit.Progress(body, Glaze.Leaf, .34f).Place(1096, 22, 232, 28);
        return body;
    }

    /// <summary>Letters on the left, the one with things to take first; on the right people who wait for an answer.</summary>
    [Showcase("mail", At = [1])]
    static void Mail(SceneObject root)
    {
        var body = Open(root, 1);
        var letters = Kit.Hollow(body, Radius.Button).Place(0, 92, 868, 660).Object;
        // Only this letter's sheet is kept, because gifts and a button are added to it. It is 344
        // high for them, the others 134; with 12 between them the three end at 648 and leave 12 of
        // the 660 free.
        var parcel = AddLetter(
            letters,
            12,
            344,
            "wrapped-gift",
            "You forgot something!",
            "The season is over, and you left these on the pier.\nWe kept them dry."
        );
        (Picture Thing, int Grade, string Count)[] gifts =
        [
            (Emoji.Unicorn, 4, ""),
            (Coins.Chip, 2, "25 000"),
            (Coins.Gold, 3, "60"),
            (Emoji.AdmissionTickets, 1, "×3"),
        ];
        // Grade counts from 0 as an index into the glazes, while Kit.Item also takes it counted
        // from 1: the unicorn's 4 gives Glazes[4] and 5. Four gifts end at 156 + 3 * 116 + 104 =
        // 608, just before the button at 640.
        foreach (var (i, (thing, grade, count)) in gifts.Index())
            Kit.Item(parcel, RarityLook.Glazes[grade], thing, grade + 1).Place(156 + i * 116, 130, 104, 122).Count = count;
        Kit.Icon(parcel, Symbol.TimerFill, 26, Ink.Soft).Place(156, 285);
        Kit.Label(parcel, "Take your things before 31 December").Place(190, 282, 400, 32);
        Kit.Button(parcel, Glaze.Sun, "Take").Place(640, 242, 180, 80);
        AddLetter(
            letters,
            368,
            134,
            "1st-place-medal",
            "Results of the month",
            "You were among the five best of the month.\nThe whole harbour is waving!"
        );
        AddLetter(letters, 514, 134, "ship", "Harbour Cup", "The cup is over. No prize this time,\nbut a good story.");

        var requests = Kit.Hollow(body, Radius.Button).Place(888, 92, 448, 660).Object;
        (string Name, string Words, string Figure, PlayerColor Color)[] people =
        [
            ("Captain Kiko", "invites you to a match", "frog", PlayerColor.Green),
            ("Sunniva", "would like to be your friend", "tiger-face", PlayerColor.Yellow),
            ("Old Tobias", "would like to be your friend", "bear", PlayerColor.Red),
        ];
        foreach (var (i, (name, words, figure, color)) in people.Index())
        {
            var sheet = Kit.Surface(requests, new PlateLook(SKColors.White, Radius.Field)).Place(12, 12 + i * 214, 424, 202).Object;
            Kit.Avatar(sheet, color.Glaze(), Picture.Named(figure), 80).Place(20, 20);
            Kit.Text(sheet, TextStyle.Strong, name).Place(118, 24, 290, 36);
            Kit.Text(sheet, TextStyle.Small, words).Place(118, 58, 290, 32);
            Kit.Button(sheet, Glaze.Shell, "Decline").Place(18, 118, 188, 66);
            // The word depends on the position in the list, not on the request. The invitation to
            // a match therefore has to stay first, or Join appears on a request for friendship.
            Kit.Button(sheet, Glaze.Leaf, i == 0 ? "Join" : "Accept").Place(218, 118, 188, 66);
        }
    }

    static SceneObject AddLetter(SceneObject list, float y, float height, string art, string title, string words)
    {
        var sheet = Kit.Surface(list, new PlateLook(SKColors.White, Radius.Field)).Place(12, y, 844, height).Object;
        Kit.Art(sheet, Picture.Named(art), 96).Place(30, 18);
        Kit.Text(sheet, TextStyle.Name, title).Place(156, 14, 560, 38);
        // The lines wrap at 736, before the bin, which begins at 844 - 16 - 64 = 764. They end at
        // y = 118, so a letter has to be higher than that.
        Kit.Text(sheet, TextStyle.Small with { Wraps = true }, words).Aligned(Alignment.Upper | Alignment.Left).Place(156, 54, 580, 64);
        Kit.IconButton(sheet, Glaze.Shell, Symbol.TrashFill, 64).At(1, 0, -16, 16);
        return sheet;
    }

    /// <summary>A page of news is a picture, as large as the window has room for.</summary>
    [Showcase("mail-news", At = [1])]
    static void News(SceneObject root)
    {
        var body = Open(root, 0);
        var assets = root.World.Assets;
        // Both sets of pictures are added to the world before the page asks for its sprite; keep
        // that order.
        BoardPictures.AddTo(root.World);
        ItemPictures.AddTo(root.World);
        var page = Kit.Surface(body, new FramedLook(assets.Load<Sprite>("SteamItems/Map/Skin01/Map03/Preview")!))
            .Place(134, 92, 1068, 600)
            .Object;
        var ribbon = Kit.Surface(page, new RibbonLook(Glaze.Coral)).At(.5f, .5f, 0, 12, 400, 92).Object;
        Kit.Title(ribbon, "Tea is served!").Toned(SKColors.White).Aligned(Alignment.Center).Fill(24, 0, 24, 6);
        // Here the end itself is the anchor: 0 is the left edge of the body and 1 the right one.
        // The button's middle is at 350 + 42 = 392, level with the middle of the page, 92 + 300.
        foreach (int end in (int[])[0, 1])
            Kit.IconButton(body, Glaze.Shell, end == 0 ? Symbol.CaretLeftBold : Symbol.CaretRightBold, 84).At(end, 0, 0, 350);
        // One dot for each page, with the second shown as the current one. A radius of 10 makes a
        // square of 20 round, and the row is centred on 668 like the page above it.
        for (int i = 0; i < 4; i++)
            Kit.Surface(body, new PlateLook(i == 1 ? Glaze.Sea.Base : Paper.Line, 10)).Place(604 + i * 36, 718, 20, 20);
    }
}
