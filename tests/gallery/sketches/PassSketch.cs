/*
 * Shows a reward track with two rows of prizes under a summary of the player's rank. Open makes
 * the window, AddRank fills the head, and the Free and Investor tables are paired by position into
 * steps for the track. At turns a table entry into a prize and picks its stage from the rank and
 * from how many of that row are taken.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>The investor pass, as it is to look.</summary>
static class PassSketch
{
    /// <summary>Ranks that are reached; the last one's second prize still lies there.</summary>
    const int Reached = 4;

    /// <summary>
    /// The position is the rank, counted from 0, and must match the position in Investor.
    /// </summary>
    static readonly (Picture Prize, int Grade, string Count)[] Free =
    [
        (Coins.Chip, 0, "2K"),
        (Emoji.AdmissionTickets, 1, "×2"),
        (Coins.Chip, 1, "10K"),
        (Emoji.Cookie, 1, ""),
        (Coins.Gold, 2, "20"),
        (Emoji.AdmissionTickets, 1, "×5"),
        (Hoards.Chips(2), 2, "50K"),
    ];

    static readonly (Picture Prize, int Grade, string Count)[] Investor =
    [
        (Emoji.Balloon, 1, ""),
        (Hoards.Chips(2), 2, "50K"),
        (Emoji.GameDie, 2, ""),
        (Chests.Of(Glaze.Coral), 3, ""),
        (Emoji.Octopus, 2, ""),
        (Hoards.Gold(3), 3, "300"),
        (Emoji.Dragon, 4, ""),
    ];

    /// <summary>How far one is, then what lies on the way: the free prizes over the ranks, the investor's own below in violet.</summary>
    [Showcase("pass", At = [1])]
    static void Open(SceneObject root)
    {
        var body = Sketch.OpenWindow(root, "Investor pass", 1640, 920, Glaze.Iris);
        AddRank(body);
        var track = StepTrack
            .Add(body, 1576, 608, new TrackRow(Emoji.WrappedGift, "Free"), new TrackRow(Emoji.TopHat, "Investor", Glaze.Iris))
            .Place(0, 164);
        // Zip stops at the shorter table, so a prize without a partner would drop out silently.
        // The progress is 4 − .32 = 3.68, whose fraction is the .68 of the bar in AddRank.
        track.Show(
            [
                .. Free.Zip(Investor, (free, own) => (free, own))
                    .Select((prizes, i) => new TrackStep(At(i, prizes.free, Reached), At(i, prizes.own, Reached - 1))),
            ],
            Reached - .32f
        );
    }

    /// <summary>
    /// The tests run in order. Free prizes have 4 taken: 0 to 3 are Taken, the rest Locked. The
    /// investor's have 3: rank 3 falls through to Ready, since it is below Reached.
    /// </summary>
    static TrackPrize At(int rank, (Picture Prize, int Grade, string Count) prize, int taken) =>
        new(
            Sketch.Of(prize.Prize, prize.Grade, prize.Count),
            rank < taken ? PrizeStage.Taken
                : rank < Reached ? PrizeStage.Ready
                : PrizeStage.Locked
        );

    static void AddRank(SceneObject body)
    {
        Kit.Art(body, Emoji.Trophy, 148).Place(8, -6);
        Kit.Title(body, "Rank 4").Place(182, 8, 300, 54);
        // The share and the caption are given separately and have to agree: 340 / 500 = .68.
        var progress = Kit.Progress(body, Glaze.Sun, .68f).Place(182, 72, 760, 50);
        progress.Caption.Content = "340 / 500";
        Kit.Sum(body, Symbol.TimerFill, Glaze.Iris.Base, "Ends in", "12 days").Place(1200, 28, 262, 92);
        Kit.IconButton(body, Glaze.Shell, Symbol.InfoFill, 76).Place(1492, 36);
    }
}
