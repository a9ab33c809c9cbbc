/*
 * Shows two windows over the main menu, each opened through Sketch.OpenWindow and filled from
 * fixed sample data. Today sets prize cards above a list of tasks; Schedule sets a grid of prizes
 * under dates. Positions are worked out from an entry's index, so adding entries to a table also
 * means checking that they still fit.
 */
using Mercavia.Engine;
using Mercavia.Services;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>The tasks of a day and what they bring, as they are to look.</summary>
static class TaskSketches
{
    /// <summary>
    /// The stages are written by hand to agree with Tasks, not worked out from it. Three of the
    /// five tasks there are finished, so "Three tasks" is Ready and "All five tasks" is Locked with
    /// two to go.
    /// </summary>
    static readonly (string Name, Picture Art, Glaze Glaze, PrizeStage Stage)[] Prizes =
    [
        ("Every task", Emoji.WrappedGift, Glaze.Coral, PrizeStage.Taken),
        ("Three tasks", Chests.Of(Glaze.Leaf), Glaze.Leaf, PrizeStage.Ready),
        ("Bonus", Chests.Of(Glaze.Iris), Glaze.Iris, PrizeStage.Taken),
        ("All five tasks", Chests.Of(Glaze.Sun), Glaze.Sun, PrizeStage.Locked),
    ];

    /// <summary>
    /// Rows appear in this order and nothing sorts them, so finished tasks have to be listed first.
    /// </summary>
    static readonly (string Key, ulong Has, ulong Needs)[] Tasks =
    [
        ("daily_tasks_txt_task_02", 1, 1),
        ("daily_tasks_txt_task_05", 3, 3),
        ("daily_tasks_txt_task_03", 5, 5),
        ("daily_tasks_txt_task_10", 320_000, 500_000),
        ("daily_tasks_txt_task_04", 0, 2),
    ];

    /// <summary>Prizes first, the one that can be taken in the light; below them what they are given for, the finished tasks on top.</summary>
    [Showcase("tasks", At = [1])]
    static void Today(SceneObject root)
    {
        var body = Sketch.OpenWindow(root, "Daily tasks", 1400, 900);
        // The body is the room below the title; its parent is needed to put the timer beside the
        // title itself.
        var band = body.Parent!;
        Kit.Icon(band, Symbol.TimerFill, 30, SKColors.White).Place(34, 32);
        Kit.Text(band, TextStyle.Strong, "New ones in 08:14:22").Toned(SKColors.White).Place(74, 26, 380, 42);
        foreach (var (i, (name, art, glaze, stage)) in Prizes.Index())
        {
            var card = Kit.PrizeCard(body, glaze, art, name, "Take", "Taken").Place(i * 280, 0);
            (card.Stage, card.Line.Content) = (stage, "2 tasks to go");
        }
        // Takes the fifth column: the four cards stand 280 apart, so the next one would begin at 4
        // * 280 = 1120.
        var schedule = Kit.Tile(body, Glaze.Sea).Place(1120, 0, 216, 340);
        (schedule.Skin.Radius, schedule.Skin.Edge, schedule.Skin.Ornament) = (Radius.Panel, Edge.Large, .09f);
        Kit.Surface(schedule.Face, new GlowLook(SKColors.White.Faint(.45f))).At(.5f, 0, 0, 0, 230, 230).TakesHits = false;
        Kit.Art(schedule.Face, Emoji.SpiralCalendar, 150).At(.5f, 0, 0, 40);
        Kit.Text(schedule.Face, TextStyle.Name with { Wraps = true }, "Coming prizes")
            .On(Glaze.Sea)
            .Aligned(Alignment.Center)
            .At(.5f, 1, 0, -24, 180, 84);

        var list = Kit.Hollow(body, Radius.Button).Place(0, 360, 1336, 392).Object;
        foreach (var (i, (key, has, needs)) in Tasks.Index())
        {
            // Rows are 70 high with a gap of 5. The fifth ends at 10 + 4 * 75 + 70 = 380, inside
            // the 392 of the hollow; a sixth would run out of it.
            var task = DailyTaskView.Add(list).Place(10, 10 + i * 75, 1316, 70);
            // The needed amount goes first here, the reverse of the tuple. Both are ulong, so
            // swapping them would still compile.
            task.Init(new DailyTaskData(key, key, new UserTaskState(needs, has)));
            var gift = Kit.Art(task.Prize, Emoji.WrappedGift, 48).At(.5f, .5f);
            gift.Opacity = has < needs ? .3f : 1;
            if (has == needs)
                Kit.Tick(task.Prize, Glaze.Leaf).At(1, 1);
        }
    }

    static readonly string[] Dates = ["21.12-23.12", "24.12-26.12", "27.12-29.12", "30.12-01.01", "02.01-04.01"];

    /// <summary>What the coming days bring: a column for each stretch, a row for each prize.</summary>
    [Showcase("tasks-schedule", At = [1])]
    static void Schedule(SceneObject root)
    {
        var body = Sketch.OpenWindow(root, "Coming prizes", 1400, 900);
        Kit.IconButton(body.Parent!, Glaze.Shell, Symbol.ArrowLeftBold, 68).Place(-18, -18);
        // Paired by index with the rows of prizes below, each of which has one picture for each
        // entry of Dates.
        string[] rows = ["Three tasks", "Bonus", "All five tasks"];
        Picture[][] prizes =
        [
            [Chests.Of(Glaze.Leaf), Hoards.Chips(1), Emoji.Balloon, Emoji.GameDie, Hoards.Gold(1)],
            [Chests.Of(Glaze.Iris), Emoji.AdmissionTickets, Hoards.Chips(2), Emoji.Octopus, Emoji.PartyPopper],
            [Chests.Of(Glaze.Sun), Emoji.Unicorn, Hoards.Gold(4), Chests.Of(Glaze.Coral), Emoji.Dragon],
        ];
        // Marks the first stretch, whose date is toned to match. It is added before the dates and
        // items so that it lies behind them.
        Kit.Surface(body, new PlateLook(Glaze.Sea.Base.Faint(.14f), Radius.Button)).Place(216, 0, 216, 712);
        foreach (var (i, date) in Dates.Index())
            Kit.Text(body, TextStyle.Strong, date)
                .Toned(i == 0 ? Glaze.Sea.Edge : Ink.Soft)
                .Aligned(Alignment.Center)
                .Place(216 + i * 224, 8, 216, 40);
        foreach (var (i, name) in rows.Index())
        {
            Kit.Text(body, TextStyle.Name, name).Place(4, 56 + i * 218, 208, 206);
            foreach (var (j, prize) in prizes[i].Index())
            {
                // Grades rise with the row and cycle through three steps along it. Row 0 gets 1,
                // 2, 3, 1, 2; row 2 at column 2 would reach 5, so Min holds it at 4.
                Kit.Item(body, Sketch.Of(prize, Math.Min(4, i + 1 + j % 3))).Place(224 + j * 224, 56 + i * 218, 200, 206);
            }
        }
        var track = Kit.Hollow(body, 7).Place(216, 736, 1112, 14).Object;
        Kit.Surface(track, new PlateLook(Ink.Soft, 7)).Place(0, 0, 620, 14);
    }
}
