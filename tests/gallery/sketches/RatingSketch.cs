/*
 * Lays out two pages of a leaderboard: Chips, with the leagues as rising steps, and Today, with
 * the three best on piers. Both call Begin for the title and tabs, draw their own left half and
 * end with AddTable for the list on the right. The order of the arrays is the ranking, as nothing
 * here sorts. The own place and sum go to AddTable as separate arguments, so the own row need not
 * be in Players.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>Who leads, in chips, in stardust and today, as it is to look.</summary>
static class RatingSketch
{
    /// <summary>
    /// Quay is the y on which the steps end. AddTable's panel (136 + 916) and Today's plates (826 +
    /// 226) end at the same 1052 by numbers of their own, so moving it means changing those too.
    /// </summary>
    const float Step = 152,
        Quay = 1052;

    static readonly (string Name, string Needs, Picture Art)[] Leagues =
    [
        ("Copper", "0", Emoji.Shield),
        ("Bronze", "10K", Emoji.RdPlaceMedal3),
        ("Silver", "30K", Emoji.NdPlaceMedal2),
        ("Gold", "100K", Emoji.StPlaceMedal1),
        ("Pearl", "1M", Picture.Named("oyster")),
        ("Diamond", "10M", Emoji.GemStone),
        ("Doge's", "100M", Emoji.Crown),
    ];

    /// <summary>
    /// A player's place is his index + 1 on both pages, so the rows must fall in Chips and in
    /// Fortune alike: 2 480 000 down to 790 000, and 1.42M down to 790K.
    /// </summary>
    static readonly (string Name, string Figure, PlayerColor Color, string Chips, string Fortune)[] Players =
    [
        ("Sunniva", "tiger-face", PlayerColor.Yellow, "2 480 000", "1.42M"),
        ("Professor Ada", "penguin", PlayerColor.Blue2, "2 115 500", "1.18M"),
        ("Captain Kiko", "frog", PlayerColor.Green, "1 960 000", "965K"),
        ("Hopper", "rabbit-face", PlayerColor.Red2, "1 204 000", "910K"),
        ("Old Tobias", "bear", PlayerColor.Red, "988 000", "874K"),
        ("Lena", "unicorn", PlayerColor.Red2, "902 500", "802K"),
        ("Signor Volpe", "fox", PlayerColor.Yellow, "790 000", "790K"),
    ];

    /// <summary>
    /// Entry i belongs to place i + 1. Today repeats the first three in its stands, so a change has
    /// to be made in both.
    /// </summary>
    static readonly (string Chips, string Dust)[] Prizes =
    [
        ("50K", "250"),
        ("25K", "120"),
        ("10K", "60"),
        ("5K", "30"),
        ("5K", "30"),
        ("5K", "30"),
        ("5K", "30"),
    ];

    /// <summary>Leagues are steps of a quay: one's own pawn stands on its step, the next one tells what it takes. The own row stays below the list.</summary>
    [Showcase("ratings", At = [1])]
    public static void Chips(SceneObject root)
    {
        // Own is an index into Leagues. The heading "Gold League", the goal of 1 000 000 (what
        // Pearl needs) and the bar's .1845 = 184 500 / 1 000 000 are written to fit 3 and don't
        // follow a change.
        const int Own = 3;
        Begin(root, 0);
        for (int i = 0; i < Leagues.Length; i++)
            AddStep(root, i, Own);
        var way = Kit.Panel(root).Place(28, 240, 488, 196).Object;
        Kit.Heading(way, "Gold League").Place(28, 18, 270, 48);
        Kit.Label(way, "Your place: 214").Aligned(Alignment.Right).At(1, 0, -28, 26, 190, 34);
        Kit.Progress(way, Glaze.Sun, .1845f).Place(28, 76, 432, 40).Caption.Content = "184 500 / 1 000 000";
        Kit.Icon(way, Symbol.DiceFiveFill, 28, Ink.Soft).Place(28, 132);
        Kit.Label(way, "Matches this month: 5 of 5").Place(66, 129, 390, 34);
        AddTable(root, "Ends in 6 d 16 h", Coins.Chip, player => player.Chips, 214, "184 500");
    }

    /// <summary>The best of the day on their piers, each with what he will get at midnight.</summary>
    [Showcase("ratings-today", At = [1])]
    static void Today(SceneObject root)
    {
        Begin(root, 2);
        (int Player, float X, float Y, float Size, string Chips, string Dust)[] stands =
        [
            (1, 204, 686, 3.3f, "25K", "120"),
            (2, 988, 700, 3, "10K", "60"),
            (0, 596, 664, 5.3f, "50K", "250"),
        ];
        // The winner comes last so that he lies over his neighbours: his pier is 5.3 * 104 = 551
        // wide and starts near x 320, while that of the second reaches to 376.
        foreach (var (player, x, y, size, chips, dust) in stands)
        {
            var (name, figure, color, _, fortune) = Players[player];
            float pier = size * 104;
            Kit.Surface(root, new GlowLook(SKColors.White.Faint(.5f))).Place(x - size * 70, y - size * 92, size * 140, size * 140);
            Kit.Surface(root, new PierLook()).Place(x - pier / 2, y - pier / 2 * PierLook.Foot, pier, pier / 2);
            Sketch.AddPawn(root, x, y, size, figure, color);
            bool best = player == 0;
            float width = best ? 400 : 352,
                top = 826;
            var plate = Kit.Tile(root, Glaze.Shell).Place(x - width / 2, top, width, 226);
            (plate.Skin.Radius, plate.Skin.Edge, plate.Skin.Gloss) = (Radius.Panel, Edge.Large, false);
            if (best)
                plate.Skin.Glaze = Glaze.Sun;
            Kit.Art(
                    plate.Face,
                    player == 0 ? Emoji.StPlaceMedal1
                        : player == 1 ? Emoji.NdPlaceMedal2
                        : Emoji.RdPlaceMedal3,
                    84
                )
                .At(0, 0, 6, -26);
            Kit.Text(plate.Face, TextStyle.Name, name).Aligned(Alignment.Center).Fill(64, 16, 22, 160);
            Kit.Label(plate.Face, best ? "Player of the day" : "Fortune " + fortune)
                .Toned(best ? Glaze.Sun.Text : Ink.Soft)
                .Aligned(Alignment.Center)
                .Fill(20, 58, 20, 126);
            foreach (var (i, (art, sum)) in new[] { (Picture.At(ItemPictures.Chip), chips), ((Picture)Emoji.Sparkles, dust) }.Index())
            {
                // Two boxes share the plate's width: at 400 each is 176 wide, they start at 18 and
                // 206, and that leaves 12 between them and 18 at the right edge.
                var prize = Kit.Surface(plate.Face, new PlateLook(Paper.White, Radius.Field))
                    .Place(18 + i * (width / 2 - 12), 108, width / 2 - 24, 88)
                    .Object;
                Kit.Art(prize, art, 58).At(0, .5f, 10, 0).Shadow = null;
                Kit.Text(prize, TextStyle.Name, sum).Aligned(Alignment.Center).Fill(66, 0, 8, 0);
            }
        }
        AddTable(root, "Ends in 16 h 24 min", Coins.Chip, player => player.Fortune, 38, "212K", Prizes);
    }

    static void Begin(SceneObject root, int tab)
    {
        Sketch.Begin(root, "Leaders", Symbol.ArrowLeftBold);
        ItemPictures.AddTo(root.World);
        var tabs = Kit.Tabs(root).Place(28, 136, 1136, 80);
        tabs.Add("Chips", Coins.Chip);
        tabs.Add("Stardust", Emoji.Sparkles);
        tabs.Add("Today", Emoji.Trophy);
        // Counts from 0 in the order of the Add calls, so it is set after them: Chips passes 0,
        // Today 2.
        tabs.Selected = tab;
    }

    /// <summary>
    /// Each step is 69 higher than the one before and ends on Quay: league 0 is 250 high from y
    /// 802, league 6 is 664 high from 388. With 3 as own, leagues 0 to 2 get the done mark, and 4
    /// to 6 show their hoard at .8 opacity.
    /// </summary>
    static void AddStep(SceneObject root, int league, int own)
    {
        var (name, needs, art) = Leagues[league];
        bool isOwn = league == own,
            isReached = league <= own;
        float height = 250 + league * 69,
            x = 28 + league * (Step + 12),
            top = Quay - height;
        var step = Kit.Tile(root, isOwn ? Glaze.Sun : Glaze.Shell).Place(x, top, Step, height);
        (step.Skin.Radius, step.Skin.Edge, step.Skin.Gloss, step.Skin.Ornament) = (Radius.Button, Edge.Large, isOwn, isOwn ? .14f : 0);
        if (!isOwn)
            Kit.Surface(step.Face, new OrnamentLook(Paper.Hollow, .5f, Radius.Button)).Fill().TakesHits = false;
        // On the own step name and pill sit 22 lower, which leaves room for the pawn that stands
        // at top + 20.
        Kit.Text(step.Face, TextStyle.Strong, name).Aligned(Alignment.Center).Place(8, isOwn ? 66 : 44, Step - 16, 36);
        var pill = Kit.Surface(step.Face, new PlateLook(isOwn ? Paper.White : Paper.Hollow, 100))
            .Place(14, isOwn ? 106 : 84, Step - 28, 42)
            .Object;
        Kit.Art(pill, Coins.Chip, 34).At(0, .5f, 5, 0).Shadow = null;
        Kit.Text(pill, TextStyle.Strong, needs).Aligned(Alignment.Center).Fill(36, 0, 8, 0);
        // The 6 is the last index of Leagues, which gets a chest in place of chips; it has to move
        // if a league is added.
        Kit.Art(step.Face, league < 6 ? Hoards.Chips(league) : Chests.Of(Glaze.Sun), 138).At(.5f, 1, 0, -4).Opacity = isReached ? 1 : .8f;
        if (isOwn)
        {
            // The pawn stands where other steps show the league's art, so the method returns
            // before art and done mark are added.
            Sketch.AddPawn(root, x + Step / 2, top + 20, 2.5f, "panda", PlayerColor.Blue);
            return;
        }
        Kit.Art(root, art, 116).Place(x + 18, top - 82);
        if (isReached)
            Kit.Done(root, 44).Place(x + Step - 40, top - 14);
    }

    /// <summary>
    /// The sum function picks the column out of Players, so one method serves both pages. Without
    /// prizes the panel gets "Show less" and the points are left alone. An array of prizes must
    /// hold at least one entry, since places are taken modulo its length.
    /// </summary>
    static void AddTable(
        SceneObject root,
        string end,
        Picture coin,
        Func<(string Name, string Figure, PlayerColor Color, string Chips, string Fortune), string> sum,
        int place,
        string own,
        (string Chips, string Dust)[]? prizes = null
    )
    {
        var panel = Kit.Panel(root).Place(1188, 136, 704, 916).Object;
        Kit.Icon(panel, Symbol.TimerFill, 32, Ink.Soft).Place(32, 30);
        Kit.Text(panel, TextStyle.Strong, end).Place(74, 26, 420, 42);
        Kit.IconButton(panel, Glaze.Shell, Symbol.InfoFill, 64).At(1, 0, -24, 14);
        if (prizes == null)
            Kit.Button(panel, Glaze.Shell, "Show less", Symbol.CaretUpBold).At(1, 0, -104, 14, 220, 64);
        SampleTable.Fill(
            Kit.Hollow(panel, Radius.Button).Place(20, 92, 664, 796).Object,
            [.. Players.Select((player, i) => new SamplePlace(i + 1, player.Name, player.Figure, player.Color, sum(player)))],
            new(place, "Marina", "panda", PlayerColor.Blue, own),
            standing =>
            {
                Kit.Art(standing.End, coin, 44).Shadow = null;
                Kit.IconButton(standing.End, Glaze.Shell, Symbol.UserFill, 64);
            },
            (standing, item) =>
            {
                standing.Sum.Content = item.Points;
                // Null prizes don't match the pattern, so Points isn't touched. The modulo keeps
                // places beyond the seventh in range: 38 gives 37 % 7 = 2, thus 10K + 60.
                if (prizes?[(item.Place - 1) % prizes.Length] is var (chips, dust))
                    standing.Points.Content = $"{chips} + {dust}";
            }
        );
    }
}
