/*
 * Shows the daily reward as five piers in a clipped lagoon, inside a window laid over the main
 * menu. Open draws the menu first, then the window and its sea, and calls AddDay for each entry of
 * Days. AddDay compares the day with today to choose between a done mark, today's prize with the
 * pawn, and a prize still to come, then hangs a tag with the sums below.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>What coming back every day brings, as it is to look.</summary>
static class DailyBonusSketch
{
    /// <summary>
    /// X and Y are the standing point on the pier, measured in the lagoon. An empty Dust drops that
    /// sum and narrows the tag.
    /// </summary>
    static readonly (float X, float Y, string Chips, string Dust)[] Days =
    [
        (168, 362, "1 000", ""),
        (440, 180, "2 000", ""),
        (768, 334, "3 000", "20"),
        (1112, 200, "5 000", ""),
        (1390, 356, "10 000", "100"),
    ];

    /// <summary>Five piers across the lagoon: one's pawn has come to today's, where the prize waits in the light; the largest lies at the end.</summary>
    [Showcase("daily-bonus", At = [1])]
    static void Open(SceneObject root)
    {
        const int Today = 2;
        MainMenuSketch.Open(root);
        // Nobody leaves it without his prize, so there is nothing to close it with.
        var body = Kit.Window(Sketch.Cover(root), "Daily bonus", 1640, 892).Body;
        Kit.Surface(body, new PlateLook(SKColors.White, Radius.Panel, Shadow: Shadow.Pill)).Place(0, 0, 1576, 588);
        var lagoon = body.AddRect("Lagoon");
        lagoon.Rect.Place(5, 5, 1566, 578);
        // The lagoon is inset by 5 on each side, so its radius shrinks by 5 to keep the corners
        // parallel to the plate's.
        lagoon.Add<RectClip>().Radius = Radius.Panel - 5;
        // The negative insets let the sea reach beyond the lagoon; RectClip cuts off the rest.
        Kit.Surface(lagoon, new SeaLook()).Fill(-100, -200, -100, -200);
        for (int i = 0; i < Days.Length; i++)
            AddDay(lagoon, i, Today);
        Kit.Button(body, Glaze.Sun, "Take it").At(.5f, 0, 0, 616, 520, 116);
    }

    static void AddDay(SceneObject lagoon, int day, int today)
    {
        var (x, y, chips, dust) = Days[day];
        bool isToday = day == today,
            isTaken = day < today;
        // Today is tested before the last day, so it keeps 460 even if the two coincide. The 4
        // stands for the last index of Days here and below.
        float pier =
            isToday ? 460
            : day == 4 ? 350
            : 300;
        if (isToday || day == 4)
            Kit.Surface(lagoon, new GlowLook(SKColors.White.Faint(isToday ? .95f : .5f))).Place(x - 250, y - 300, 500, 500);
        Kit.Surface(lagoon, new PierLook()).Place(x - pier / 2, y - pier / 2 * PierLook.Foot, pier, pier / 2);
        if (isTaken)
            Sketch.AddDone(lagoon, 84).Place(x - 42, y - 62);
        else if (isToday)
        {
            Kit.Art(lagoon, Hoards.Chips(3), 290).Place(x - 50, y - 236).Shadow = null;
            Sketch.AddPawn(lagoon, x - 88, y + 8, 3.3f, "panda", PlayerColor.Blue);
        }
        else
            Kit.Art(lagoon, day == 4 ? Chests.Of(Glaze.Sun) : Hoards.Chips(4), day == 4 ? 320 : 250)
                .Place(x - (day == 4 ? 160 : 122), y - (day == 4 ? 240 : 184))
                .Shadow = null;

        // Today's tag hangs lower because its pier is larger: 334 + 126 puts its top at 460, and
        // its 100 units end at 560, inside the lagoon's 578.
        float width = dust.Length > 0 ? 316 : 236,
            top = y + (isToday ? 126 : 92);
        var tag = Kit.Surface(lagoon, new TileLook(isToday ? Glaze.Sun : Glaze.Shell, Radius.Button, Edge.Button, Gloss: isToday))
            .Place(x - width / 2, top, width, 100)
            .Object;
        var tone =
            isToday ? Glaze.Sun.Text
            : isTaken ? Ink.Soft
            : Ink.Dark;
        Kit.Text(tag, TextStyle.Label, $"Day {day + 1}").Toned(tone).Aligned(Alignment.Center).Fill(10, 8, 10, 62);
        if (isToday)
            Kit.Surface(tag, new PlateLook(Paper.White, 100)).Fill(14, 40, 14, 12);
        // Both sums are built, then those with an empty Count are filtered out, so day 1 shows
        // chips alone.
        Thing[] sums = [new(Coins.Chip, Glaze.Sea) { Count = chips }, new(Emoji.Sparkles, Glaze.Sun) { Count = dust }];
        Kit.PrizeSums(tag, sums.Where(sum => sum.Count.Length > 0)).At(.5f, 0, 0, 42, width - 28, 42).Tone = tone;
    }
}
