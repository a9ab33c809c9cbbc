/*
 * Shows a player's profile window with its second tab selected: the matches on the left, his
 * number, share of wins and total on the right. Open goes through Matches in order and places each
 * row that AddMatch returns. AddMatch turns the way a match ended into colour, sign and words. The
 * figures on the right are literals of their own, not counted from Matches.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>A player's latest matches, as they are to look.</summary>
static class RecentGamesSketch
{
    /// <summary>
    /// Left means that the player went away early, not a side; Open is a match that hasn't ended.
    /// </summary>
    enum End
    {
        Won,
        Lost,
        Left,
        Open,
    }

    /// <summary>
    /// Kept newest first, since the rows are shown in this order. The open match has an empty
    /// Reward and a default Coin, and AddMatch skips both by the empty text.
    /// </summary>
    static readonly (End End, Picture Coin, string Reward, string From, string To)[] Matches =
    [
        (End.Open, default, "", "19:42", ""),
        (End.Won, Coins.Chip, "+90 000", "18:56", "19:21"),
        (End.Won, Emoji.Trophy, "+12", "18:20", "18:47"),
        (End.Lost, Coins.Chip, "-25 000", "17:58", "18:16"),
        (End.Won, Coins.Chip, "+9 000", "17:31", "17:50"),
        (End.Left, Coins.Chip, "-5 000", "17:12", "17:15"),
        (End.Lost, Emoji.Trophy, "0", "16:40", "17:04"),
        (End.Won, Coins.Chip, "+45 000", "16:02", "16:33"),
    ];

    /// <summary>The second page of the profile: how it ended is seen from afar, the latest first; on the right what it adds up to.</summary>
    [Showcase("recent-games", At = [1])]
    static void Open(SceneObject root)
    {
        var owner = PlayerColor.Green.Glaze();
        var body = Sketch.OpenWindow(root, "Captain Kiko", 1400, 900, owner);
        // Rows start 8 inside the list, so these headings stand 8 to the right of the columns in
        // AddMatch: 330 for 322, 562 for 554, 674 for 666.
        foreach (var (x, name) in new[] { (92, "Result"), (330, "Reward"), (562, "Start"), (674, "End") })
            Kit.Label(body, name).Place(x, 0, 180, 30);
        var list = Kit.Hollow(body, Radius.Button).Place(0, 38, 860, 714).Object;
        // Rows of 83 leave gaps of 4.5. The eighth ends at 8 + 7 * 87.5 + 83 = 703.5, within the
        // list's 714, and a ninth would not fit.
        foreach (var (i, match) in Matches.Index())
            AddMatch(list, match).Place(8, 8 + i * 87.5f, 844, 83);

        Kit.Avatar(body, owner, Emoji.Frog, 132).Place(888, 0);
        var number = Kit.Hollow(body, Radius.Button).Place(1040, 16, 296, 100).Object;
        Kit.Label(number, "Player number").Place(20, 14, 180, 28);
        Kit.Text(number, TextStyle.Name, "7F3A 92C1").Place(20, 44, 190, 40);
        Kit.IconButton(number, Glaze.Sea, Symbol.CopyFill, 64).At(1, .5f, -16, 0);
        Kit.Tabs(body, "Profile", "Matches").Place(888, 156, 448, 72).Selected = 1;

        var wins = Kit.Hollow(body, Radius.Button).Place(888, 252, 448, 256).Object;
        Kit.Art(wins, Emoji.Trophy, 150).Place(24, 28);
        Kit.Text(wins, TextStyle.Hero with { Size = 76 }, "46 %").Place(200, 30, 230, 90);
        Kit.Label(wins, "Share of wins").Place(204, 118, 220, 32);
        Kit.Progress(wins, Glaze.Leaf, .46f).Place(24, 198, 400, 34);
        Kit.Sum(body, Symbol.DiceFiveFill, Glaze.Sea.Base, "Matches played", "691").Place(888, 524, 448, 92);
        Kit.Button(body, Glaze.Sun, "Add friend", Symbol.UserPlusBold).Place(888, 640, 448, 112);
    }

    static Surface AddMatch(SceneObject list, (End End, Picture Coin, string Reward, string From, string To) match)
    {
        var (end, coin, reward, from, to) = match;
        var (glaze, sign, words) = end switch
        {
            End.Won => (Glaze.Leaf, Symbol.TrophyFill, "Won"),
            End.Lost => (Glaze.Coral, Symbol.XBold, "Lost"),
            End.Left => (Glaze.Slate, Symbol.SignOutBold, "Left early"),
            _ => (Glaze.Sea, Symbol.HourglassMediumFill, "Unfinished"),
        };
        var row = Kit.Surface(list, new PlateLook(SKColors.White));
        var mark = Kit.Surface(row.Object, new TileLook(glaze, Radius.Field, Edge.Small, Gloss: false, Shadow: false))
            .At(0, .5f, 12, 0, 60, 60);
        Kit.Icon(mark.Object, sign, 34, glaze.Text).At(.5f, .5f, 0, -2);
        Kit.Text(row.Object, TextStyle.Name, words).Toned(end is End.Won ? Glaze.Leaf.Edge : Ink.Dark).Place(86, 0, 220, 83);
        // Guards reward[0], which would throw on an empty text. The sign is tested on the text as
        // typed, and "0", having no plus, gets the soft colour of a loss.
        if (reward.Length > 0)
        {
            Kit.Art(row.Object, coin, 50).At(0, .5f, 322, 0).Shadow = null;
            Kit.Text(row.Object, TextStyle.Name, reward.Replace('-', '−'))
                .Toned(reward[0] == '+' ? Ink.Dark : Ink.Soft)
                .Place(384, 0, 160, 83);
        }
        Kit.Text(row.Object, TextStyle.Strong, from).Toned(Ink.Text).Place(554, 0, 100, 83);
        Kit.Text(row.Object, TextStyle.Strong, to).Toned(Ink.Text).Place(666, 0, 100, 83);
        // Matches that were left or are still open get no info button.
        if (end is End.Won or End.Lost)
            Kit.IconButton(row.Object, Glaze.Shell, Symbol.InfoFill, 64).At(1, .5f, -10, 0);
        return row;
    }
}
