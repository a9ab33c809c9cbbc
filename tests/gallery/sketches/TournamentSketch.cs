/*
 * Lays out the tournament screen from fixed sample data. Open calls Sketch.Begin first, as that
 * spreads the water and the top bar on which the rest is placed. The left column then holds the
 * cup, its prizes and a row of tiles with the play button; the right one holds the table of
 * players. The table is filled through SampleTable, which calls back into this class to finish its
 * rows.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>The tournament under way, as it is to look.</summary>
static class TournamentSketch
{
    static readonly (Picture Prize, int Grade, string Count)[] Prizes =
    [
        (Emoji.Dragon, 4, ""),
        (Chests.Of(Glaze.Iris), 3, "×3"),
        (Hoards.Gold(4), 3, "500"),
        (Emoji.Octopus, 2, ""),
        (Hoards.Chips(3), 2, "250K"),
        (Emoji.AdmissionTickets, 1, "×5"),
    ];

    /// <summary>What is sailed for, what the winner gets, whom to beat; then what it costs to play. Neighbours stand at the lower edge.</summary>
    [Showcase("tournament", At = [1])]
    static void Open(SceneObject root)
    {
        Sketch.Begin(root, "Tournament");
        BoardPictures.AddTo(root.World);
        AddCup(root);
        // The left column runs from 28 to 28 + 1280 = 1308, and the table starts 24 further on, at
        // 1332. The same 24 parts the cup, which ends at 136 + 446 = 582, from this panel.
        AddPrizes(Kit.Panel(root).Place(28, 606, 1280, 290).Object);
        AddPlaces(root);
        // Ends at 664 + 644 = 1308, flush with the column, and at 918 + 134 = 1052, level with the
        // foot of the table.
        var play = Kit.Button(root, Glaze.Sun, "Play", Symbol.PlayFill).Place(664, 918, 644, 134);
        Kit.PricePill(play.Object, "1", Emoji.AdmissionTickets, height: 64).At(1, .5f, -28, -4);
        AddTable(Kit.Panel(root).Place(1332, 136, 560, 916).Object);
    }

    static void AddCup(SceneObject root)
    {
        var cup = Kit.Surface(root, new TileLook(Glaze.Coral, Radius.Window, Edge.Large, Gloss: false, Ornament: .1f))
            .Place(28, 136, 1280, 446)
            .Object;
        // Added before the info button, which lies over the harbour's upper right corner.
        AddHarbour(cup);
        Kit.Text(cup, TextStyle.Hero, "Harbour Cup").On(Glaze.Coral).Place(44, 40, 480, 84);
        // The arguments are days, hours, minutes and seconds. With adds 30 seconds, so the
        // countdown starts at 2 days, 4 hours and 30 seconds.
        TimerView.OnWater(cup, "Ends in").Place(44, 146, 0, 64).With(new(2, 4, 0, 0));
        AddLine(cup, 226, "ticket-fill", "12 tickets, a new one in 3 h", 470);
        var twice = Kit.Surface(cup, new PlateLook(Glaze.Iris.Base, 100, Shadow: Shadow.Pill)).Place(44, 306, 290, 68).Object;
        Kit.Art(twice, Emoji.Trophy, 60).At(0, .5f, 12, -2).Shadow = null;
        Kit.Text(twice, TextStyle.Name, "Double cups").Toned(SKColors.White).Fill(82, 0, 20, 0);
        Kit.IconButton(cup, Glaze.Shell, Symbol.InfoFill, 76).At(1, 0, -36, 36);
    }

    /// <summary>The cup on its pier, and who races for it.</summary>
    static void AddHarbour(SceneObject cup)
    {
        Kit.Surface(cup, new PlateLook(SKColors.White, Radius.Panel, Shadow: Shadow.Pill)).Place(560, 20, 700, 398);
        var harbour = cup.AddRect("Harbour");
        // Inset by 5 on each side of the white plate, which leaves a white frame. The clip's
        // radius is smaller by the same 5, to keep the frame even round the corners.
        harbour.Rect.Place(565, 25, 690, 388);
        harbour.Add<RectClip>().Radius = Radius.Panel - 5;
        // Negative insets make the sea larger than the harbour; the clip cuts off what hangs over.
        Kit.Surface(harbour, new SeaLook()).Fill(-300, -100, -300, -100);
        Kit.Surface(harbour, new GlowLook(SKColors.White.Faint(.8f))).At(.5f, .5f, 0, -20, 620, 620);
        Kit.Surface(harbour, new PierLook()).At(.5f, 0, 0, 214, 360, 180);
        Kit.Art(harbour, Emoji.Sailboat, 130).Place(34, 120);
        Kit.Art(harbour, Emoji.Sailboat, 170).Place(500, 196);
        // Reaches down to 6 + 306 = 312 while the pier begins at 214, so it is added after the
        // pier to stand on it.
        Kit.Art(harbour, Emoji.Trophy, 306).At(.5f, 0, 0, 6);
    }

    static void AddLine(SceneObject cup, float y, string sign, string words, float width)
    {
        var line = Kit.Surface(cup, new PlateLook(Ink.Dark.Faint(.34f), 100)).Place(44, y, width, 64).Object;
        Kit.Icon(line, Picture.Named(sign), 36, SKColors.White).At(0, .5f, 20, 0);
        Kit.Text(line, TextStyle.Name, words).Toned(SKColors.White).Fill(72, 0, 22, 0);
    }

    static void AddPrizes(SceneObject panel)
    {
        Kit.Heading(panel, "Prizes").Place(32, 72, 220, 48);
        Kit.Text(panel, TextStyle.Small, "for the first place").Place(33, 120, 220, 32);
        Kit.PrizeRow(panel, Prizes.Select(prize => Sketch.Of(prize.Prize, prize.Grade, prize.Count))).Place(250, 42, 1000, 184);
    }

    static void AddPlaces(SceneObject root)
    {
        (string Name, Picture Art, string Badge)[] all =
        [
            ("Exchange", Emoji.AdmissionTickets, ""),
            ("Roulette", Wheels.Fortune, "1"),
            ("Investor", Emoji.TopHat, ""),
            ("23 h 14 min", Emoji.WrappedGift, ""),
        ];
        // The special cases below go by index: 3 gets its own glaze and 2 a progress bar.
        // Reordering the entries means changing those numbers too.
        foreach (var (i, (name, art, badge)) in all.Index())
        {
            var tile = Kit.ArtButton(root, art, name, i == 3 ? Glaze.Iris : null).Place(28 + i * 154, 918, 138, 134);
            tile.Badge.Content = badge;
            // Cups on the way to the next rank.
            if (i != 2)
                continue;
            // Shrinks the picture to make room for the bar. First throws if the tile's face holds
            // no Art.
            tile.Face.GetAllInChildren<Art>(alsoHidden: true).First().Rect.AnchorMin = new Vector2(.18f, .42f);
            Kit.Progress(tile.Face, Glaze.Iris, .68f).At(.5f, 0, 0, 80, 104, 16);
        }
    }

    static void AddTable(SceneObject panel)
    {
        Kit.Heading(panel, "Leaders").Place(30, 20, 300, 48);
        // Fill makes 300 rows by repeating these seven: place 8 takes best[7 % 7], Sunniva again,
        // with only the place changed. Marina then replaces the row at index 213 and is marked as
        // the player's own. Her place must lie between 1 and 300, or that write fails.
        SampleTable.Fill(
            Kit.Hollow(panel, Radius.Button).Place(20, 84, 520, 804).Object,
            [
                new(1, "Sunniva", "tiger-face", PlayerColor.Yellow, "1 240"),
                new(2, "Professor Ada", "penguin", PlayerColor.Blue2, "1 180"),
                new(3, "Captain Kiko", "frog", PlayerColor.Green, "965"),
                new(4, "Hopper", "rabbit-face", PlayerColor.Red2, "910"),
                new(5, "Old Tobias", "bear", PlayerColor.Red, "874"),
                new(6, "Lena", "unicorn", PlayerColor.Red2, "802"),
                new(7, "Skipper", "frog", PlayerColor.Blue, "790"),
            ],
            new(214, "Marina", "panda", PlayerColor.Blue, "86"),
            static standing =>
                Kit.Art(Kit.IconButton(standing.End, Glaze.Shell, default, 64).Face, Emoji.WrappedGift, 42).At(.5f, .5f).Shadow = null,
            static (standing, item) =>
            {
                // Passing this callback replaces the default one, so the points have to be written
                // here. UpdateScrollObject sets the glaze anew before each call, so the one given
                // to place 1 does not linger when the row goes on to show somebody else.
                standing.Points.Content = item.Points;
                // The one whose prizes are shown.
                if (item.Place == 1)
                    standing.Glaze = Glaze.Sea;
            }
        );
    }
}
