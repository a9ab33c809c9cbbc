/*
 * Sets out timers, counters, progress bars and letter fields in many states side by side, each on
 * a bare stage with no game running. Countdowns drives all its timers from one ServerClock, which
 * it syncs to a fixed moment before any end is worked out. Counters fills the upper part of its
 * panel and hands the same panel to Progresses for the lower part. Letters shows fields that are
 * empty, nearly full, locked and being edited.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>What counts: time that is left, numbers to choose, ways to go, letters.</summary>
static class CountShows
{
    /// <summary>
    /// From 12 days, 23 hours and 59 minutes down to nothing, so that days, hours, minutes, seconds
    /// and an end already reached all occur. The glazed tiles read entries 2 to 4, so the order
    /// matters.
    /// </summary>
    static readonly TimeSpan[] Times = [new(12, 23, 59, 0), new(2, 4, 0, 0), new(23, 14, 0), new(0, 4, 59), new(0, 0, 42), new(0, 0, 0)];

    [Showcase("countdown")]
    static void Countdowns(SceneObject root)
    {
        Kit.Sea(root);
        var clock = new ServerClock(root.World);
        clock.Sync(new DateTime(2031, 5, 4, 12, 0, 0, DateTimeKind.Utc).ToUnixTimestamp());
        var panel = Kit.Panel(root).Place(980, 28, 912, 1024).Object;
        foreach (var (i, time) in Times.Index())
        {
            // The end is counted from the clock's own time, so what is left depends on the entry
            // alone and not on the synced date.
            var end = clock.GetTime() + time;
            float y = 40 + i * 96;
            TimerView.OnWater(root).Place(40, y, 0, 54).Run(clock, end);
            TimerView.OnWater(root, Locales.GameUI.EventsTxtCountdownToend).Place(330, y - 5, 0, 64).Run(clock, end);
            TimerView.OnPaper(panel).Place(40, y, 0, 54).Run(clock, end);
            TimerView.Bare(panel, Locales.GameUI.EventsTxtCountdownTostart).Place(340, y, 0, 54).Run(clock, end);
        }
        var soon = clock.GetTime() + new TimeSpan(3, 12, 0);
        TimerView.OnWater(root, Locales.GameUI.EventsTxtCountdownToend).Place(40, 640, 0, 130).Run(clock, soon);
        TimerView.OnPaper(panel, Locales.GameUI.EventsTxtCountdownToend).Place(40, 616, 0, 110).Run(clock, soon);
        foreach (var (i, glaze) in new[] { Glaze.Sun, Glaze.Iris, Glaze.Coral }.Index())
        {
            var tile = Kit.Surface(root, new TileLook(glaze)).Place(40 + i * 300, 800, 280, 100).Object;
            // With i + 2 the three tiles get 23:14:00, 4:59 and 42 seconds.
            TimerView.Bare(tile, ground: glaze).At(.5f, .5f, 0, -3, 0, 60).Run(clock, clock.GetTime() + Times[i + 2]);
        }
        // It closes for a second, then it can be pressed.
        var button = Kit.Button(panel, Glaze.Sun, "").Place(40, 760, 500, 132);
        TimerView.On(button).Run(clock, clock.GetTime() + TimeSpan.FromSeconds(100));
        var open = Kit.Button(panel, Glaze.Sun, "").Place(40, 912, 500, 84);
        // This timer ends after .3 seconds, and its callback then makes the button pressable and
        // gives it a picture and a label. The one above has 100 seconds to go and no callback.
        TimerView
            .On(open)
            .Run(clock, clock.GetTime() + TimeSpan.FromSeconds(.3), () =>
            {
                (open.Interactable, open.Icon.Picture) = (true, Symbol.TicketFill);
                open.Say(Locales.GameUI.GuiBtnOk);
            });
    }

    [Showcase("counter")]
    static void Counters(SceneObject root)
    {
        Kit.Sea(root);
        var panel = Kit.Panel(root).Place(28, 28, 1864, 1024).Object;
        (string Name, int Most, int Value, bool IsFull, bool IsOpen)[] all =
        [
            ("In between", 12, 3, false, true),
            ("At the beginning", 12, 0, false, true),
            ("At the end", 12, 12, false, true),
            ("Complete", 12, 3, true, true),
            ("Locked", 12, 3, false, false),
            ("Many", 9999, 1250, false, true),
        ];
        // Columns are 304 apart and 280 wide, which leaves gaps of 24; the sixth ends at 36 + 5 *
        // 304 + 280 = 1836, inside the panel's 1864.
        foreach (var (i, (name, most, value, isFull, isOpen)) in all.Index())
        {
            float x = 36 + i * 304;
            Kit.Text(panel, TextStyle.Strong, name).Beside().Place(x, 24, 280, 40);
            var counter = Kit.Counter(panel, most, value).Place(x, 84);
            (counter.Full, counter.Interactable) = (isFull, isOpen);
            var large = Kit.Counter(panel, most, value).Place(x, 180, 280, 84);
            (large.Full, large.Interactable, large.ShowsMax) = (isFull, isOpen, false);
        }
        Progresses(panel);
    }

    static void Progresses(SceneObject panel)
    {
        Kit.Divider(panel).Place(36, 300, 1792, 3);
        foreach (var (i, reached) in new[] { 0, 250, 640, 1000 }.Index())
        {
            float y = 340 + i * 84;
            Kit.Progress(panel, Glaze.Leaf).Place(36, y, 560, 40).Show(reached, 1000);
            Kit.Progress(panel, Glaze.Sun).Place(640, y, 560, 40).Show(reached, 1000, 100, 250, 500, 1000);
            // The f matters: whole-number division would turn 250 and 640 into 0. With four steps,
            // .64 falls between the second and the third.
            var steps = Kit.Progress(panel, Glaze.Iris, reached / 1000f).Place(1244, y, 560, 40);
            steps.Steps = 4;
        }
        // 1,250,000 has passed the first two marks, but not the one at 2,000,000.
        Kit.Progress(panel, Glaze.Sea).Place(36, 690, 1768, 28).Show(1_250_000, 3_000_000, 500_000, 1_000_000, 2_000_000);
    }

    [Showcase("letter")]
    static void Letters(SceneObject root)
    {
        Kit.Sea(root);
        var panel = Kit.Panel(root).Place(28, 28, 1864, 1024).Object;
        const string hint = "What would make Mercavia better?";
        Kit.LetterField(panel, hint, 300).Place(36, 36, 580, 420);
        var full = Kit.LetterField(panel, "", 300).Place(650, 36, 580, 420);
        // The sentence has 32 characters, so nine of them with eight spaces make 296, just under
        // the limit of 300.
        full.Content = string.Join(" ", Enumerable.Repeat("Could the frog get a little hat?", 9));
        var locked = Kit.LetterField(panel, hint, 300).Place(1264, 36, 560, 420);
        locked.Interactable = false;
        var field = Kit.LetterField(panel, "", 500).Place(36, 500, 772, 480);
        field.Content = "I love the hotels!\nAnd my grandma would like to see the dice a bit longer before they vanish. שלום, كيف الحال؟";
        field.Edit();
        field.Caret = 18;
    }
}
