/*
 * Shows prizes and owned things as tiles, rows, cards, tracks and flights, from a few sample
 * things made by Of and gathered in All. Most showcases place Kit's controls on a panel and set
 * their states directly. The long grid goes through Shelf, whose Build makes a cell and whose
 * UpdateScrollObject fills it for an index. Track and Flight also react to clicks: both send
 * prizes off with PrizeFlight, and Track then replaces its steps.
 */
using Mercavia.Engine;
using Mercavia.Services;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>What can be owned and won, in all its states.</summary>
static class PrizeShows
{
    /// <summary>
    /// Makes a sample thing whose grade picks the glaze, the rank and the rarity's name, so it has
    /// to lie between 0 and 4. An empty source blanks the rarity too: Chips, with grade 2 and no
    /// source, tells only its name, while Octavia with the same grade is "Rare" from "Toy Chest".
    /// Story is a function, so its text is put together when somebody asks for it.
    /// </summary>
    static Thing Of(Picture picture, int grade, string name, string count = "", string brief = "", string source = "Toy Chest") =>
        new(picture, RarityLook.Glazes[grade], grade + 1)
        {
            Id = name,
            Count = count,
            ShortCount = brief,
            Rank = grade,
            Story = () =>
                new ThingStory(name, source.Length == 0 ? "" : new[] { "Common", "Uncommon", "Rare", "Epic", "Legendary" }[grade], source),
        };

    /// <summary>
    /// Of uses the name as the ID. The two currencies replace it with their own ID and add the
    /// amount as a number, beside the texts for the tile.
    /// </summary>
    static readonly Thing Chips = Of(Coins.Chip, 2, "Chips", "125 000", "125K", "") with { Id = "chips", Amount = 125_000 },
        Gold = Of(Coins.Gold, 3, "Gold", "60", source: "") with { Id = "gold", Amount = 60 },
        Tickets = Of(Emoji.AdmissionTickets, 1, "Tickets", "×3"),
        Unicorn = Of(Emoji.Unicorn, 4, "Lady Sparkle"),
        Octopus = Of(Emoji.Octopus, 2, "Octavia"),
        Bear = Of(Picture.Named("polar-bear"), 0, "Nanna Frost"),
        Ghost = Of(Picture.Named("ghost"), 3, "Sir Boo"),
        Balloon = Of(Emoji.Balloon, 1, "Balloon", "×12");

    /// <summary>
    /// Has to stay below the fields it lists, because static initializers run from top to bottom
    /// and it would otherwise take them before they are set. Grid and Track pick from it by index,
    /// so its order and length change what they show.
    /// </summary>
    static readonly Thing[] All = [Chips, Gold, Tickets, Unicorn, Octopus, Bear, Ghost, Balloon];

    /// <summary>A column for each state, on pale and dark pictures, with large amounts, at the sizes in which windows have them.</summary>
    [Showcase("item-tile", At = [1])]
    static void Tiles(SceneObject root)
    {
        _ = new Stage(root);
        var panel = Kit.Panel(root).Place(28, 28, 1864, 1024).Object;
        (string Name, Action<Item> Set)[] states =
        [
            ("Plain", static _ => { }),
            ("New", static item => item.News = "New"),
            ("Owned", static item => item.Mark = ItemMark.Owned),
            ("In use", static item => item.Mark = ItemMark.InUse),
            ("Locked", static item => item.Mark = ItemMark.Locked),
            ("Taken", static item => item.Mark = ItemMark.Taken),
            ("Chance", static item => item.Foot.Content = "12 %"),
            ("Focused", static item => item.Held(ControlState.Focused)),
        ];
        Thing[] things = [Chips, Bear, Ghost, Unicorn, Balloon];
        foreach (var (column, (name, set)) in states.Index())
        {
            // Eight columns, 228 apart, end at 40 + 7 * 228 + 200 = 1836 on a panel 1864 wide.
            float x = 40 + column * 228;
            Kit.Text(panel, TextStyle.Strong, name).Place(x, 18, 200, 40);
            foreach (var (row, thing) in things.Index())
            {
                // The first row has the tile's own standard size, the last the larger 168 by 176,
                // which just fits into the row step of 180.
                var (width, height) = row switch
                {
                    0 => (SkinIndicator.Width, SkinIndicator.Height),
                    4 => (168, 176),
                    _ => (146, 150),
                };
                var item = Kit.Item(panel, thing).Place(x, 70 + row * 180, width, height);
                // The lowest row can't be pressed.
                if (row < 4)
                    item.Clicked.Add(static () => { });
                set(item);
            }
        }
    }

    /// <summary>What one thing has to tell, where a pointer rests.</summary>
    [Showcase("item-tile-tooltip", At = [1.5])]
    static void Tooltip(SceneObject root)
    {
        var panel = Kit.Panel(root).Place(28, 28, 1864, 1024).Object;
        // Calls the hint's handler directly with an empty event, so all the hints open without a
        // real pointer. Each tile must have a Hint. Four go in a row: thing 5 lands at x = 60 +
        // 440 = 500 and y = 60 + 480 = 540.
        foreach (var (i, thing) in All.Index())
            Kit.Item(panel, thing).Place(60 + i % 4 * 440, 60 + i / 4 * 480, 146, 150).Get<Hint>()!.OnPointerHover(new PointerEvent());
    }

    /// <summary>A collection of hundreds.</summary>
    sealed class Shelf : DynamicScrollObject<Thing>
    {
        /// <summary>
        /// Set by Build and not by a constructor, so a Shelf can be filled only after Build has
        /// run.
        /// </summary>
        Item _item = null!;

        public override void UpdateScrollObject(Thing item, int index)
        {
            _item.Show(item);
            // The mark depends on the index alone: 2 is in use, 300 still has no mark, and 301 is
            // the first that is locked. None is written out too, so that a cell given another
            // index loses its former mark.
            _item.Mark =
                index > 300 ? ItemMark.Locked
                : index == 2 ? ItemMark.InUse
                : ItemMark.None;
            _item.Foot.Content = $"{index + 1}";
        }

        public static void Build(SceneObject root)
        {
            // Fill takes 32 off the height for the foot, which leaves 146 by 150, a size that
            // Tiles has as well.
            root.Rect.Size = new(146, 182);
            var shelf = root.Add<Shelf>();
            shelf._item = Kit.Item(root, Glaze.Shell, default).Fill(0, 0, 0, 32);
            // Changes the mark of this cell and nothing in the list's data. The next
            // UpdateScrollObject works it out from the index again.
            shelf._item.Clicked.Keep(() => shelf._item.Mark = ItemMark.InUse);
        }
    }

    [Showcase("item-tile-grid", At = [.1, 1])]
    static void Grid(SceneObject root)
    {
        _ = new Stage(root);
        var panel = Kit.Panel(root).Place(28, 28, 1864, 1024).Object;
        var scroll = Kit.Scroll<DynamicScrollRect>(Kit.Hollow(panel, Radius.Button).Fill(24, 24, 24, 32).Object).Fill();
        var list = new DynamicScroll<Thing, Shelf> { Columns = 10 };
        // Multiplying by 7 walks through all eight things before one repeats, since 7 and 8 have
        // no common factor, and i / 8 shifts the start of the next eight. Indexes 0 to 7 give 0,
        // 7, 6, 5, 4, 3, 2, 1, and index 8 gives 57 % 8 = 1.
        list.Initiate(
            scroll,
            [.. Enumerable.Range(0, 600).Select(i => All[(i * 7 + i / 8) % All.Length])],
            0,
            new Template("Shelf", Shelf.Build)
        );
    }

    /// <summary>The same prizes in less and less room.</summary>
    [Showcase("prize-row", At = [1])]
    static void Rows(SceneObject root)
    {
        var panel = Kit.Panel(root).Place(28, 28, 1864, 1024).Object;
        float y = 40;
        foreach (float width in (float[])[1000, 700, 420, 110])
        {
            // The hollow is 24 wider than its row, which gives a margin of 12 on both sides. The
            // sums get 0.6 of the width, so 252 beside a row of 420.
            Kit.PrizeRow(Kit.Hollow(panel).Place(40, y, width + 24, 152).Object, All).Place(12, 12, width, 128);
            Kit.PrizeSums(Kit.Hollow(panel).Place(1100, y, width * .6f + 24, 64).Object, All).Place(12, 12, width * .6f, 40);
            y += 176;
        }
        // After four rounds y is 40 + 4 * 176 = 744, so the rows with few prizes stand below the
        // crowded ones.
        Kit.PrizeRow(Kit.Hollow(panel).Place(40, y, 724, 152).Object, Gold, Unicorn).Place(12, 12, 700, 128);
        Kit.PrizeSums(Kit.Hollow(panel).Place(1100, y, 444, 64).Object, Gold, Chips).Place(12, 12, 420, 40);
        var left = Kit.PrizeRow(Kit.Hollow(panel).Place(800, y, 264, 112).Object, Tickets).Place(12, 12, 240, 88);
        left.Centered = false;
    }

    /// <summary>Locked, ready and taken, with and without prizes.</summary>
    [Showcase("prize-card", At = [1])]
    static void Cards(SceneObject root)
    {
        _ = new Stage(root);
        var panel = Kit.Panel(root).Place(28, 28, 1864, 1024).Object;
        (string Name, Picture Art, Glaze Glaze, PrizeStage Stage)[] prizes =
        [
            ("Every task", Emoji.WrappedGift, Glaze.Sun, PrizeStage.Taken),
            ("Three tasks", Chests.Of(Glaze.Leaf), Glaze.Leaf, PrizeStage.Ready),
            ("All five tasks of the day", Chests.Of(Glaze.Sun), Glaze.Coral, PrizeStage.Locked),
        ];
        foreach (var (i, (name, art, glaze, stage)) in prizes.Index())
        {
            Add().Place(60 + i * 300, 60);
            Add().Place(980 + i * 290, 60, 262, 460);
            // Makes a new card at each call from the loop's current prize, since each prize is
            // shown twice: once where Place gets no size and once at 262 by 460.
            PrizeCard Add()
            {
                var card = Kit.PrizeCard(panel, glaze, art, name, "Take", "Taken");
                card.Stage = stage;
                card.Line.Content = "2 tasks to go";
                return card;
            }
        }
        var line = DailyTaskView.Add(Kit.Hollow(panel, Radius.Button).Place(60, 560, 1740, 170).Object).Place(10, 10, 1720, 70);
        line.Init(new DailyTaskData("rent", "daily_tasks_txt_task_10", new UserTaskState(500_000, 320_000)));
        // Joins the first line in its hollow, found as that line's parent. It starts at 88, which
        // is 8 below the end of the first at 10 + 70.
        line = DailyTaskView.Add(line.Object.Parent!).Place(10, 88, 1720, 70);
        line.Init(new DailyTaskData("doubles", "daily_tasks_txt_task_03", new UserTaskState(5, 5)));
    }

    /// <summary>A long way with prizes on both sides, a short one with some on one side, and its beginning.</summary>
    [Showcase("step-track", At = [1])]
    static void Track(SceneObject root)
    {
        _ = new Stage(root);
        Kit.Sea(root);
        var panel = Kit.Panel(root).Place(28, 28, 1864, 1024).Object;
        // Everything above the place is locked, the last 1 + lag steps up to it are ready, and the
        // rest is taken. At place 120 without lag, 121 is locked, 120 ready and 119 taken; with a
        // lag of 1, 119 is ready as well. Rank takes the step's number, which keeps prizes apart
        // when the same thing comes round again after eight steps.
        TrackPrize Prize(int step, int place, int lag) =>
            new(
                All[(step * 5 + lag) % All.Length] with
                {
                    Rank = step,
                },
                step > place ? PrizeStage.Locked
                    : step > place - 1 - lag ? PrizeStage.Ready
                    : PrizeStage.Taken
            );
        const float Place = 120.7f;
        TrackStep[] steps = [.. Enumerable.Range(0, 300).Select(i => new TrackStep(Prize(i, 120, 0), Prize(i, 120, 1)))];
        var way = StepTrack
            .Add(panel, 1740, 580, new TrackRow(Emoji.WrappedGift, "Free"), new TrackRow(Emoji.TopHat, "Investor", Glaze.Iris))
            .Place(62, 28);
        way.Show(steps, Place);
        way.Taken.Add(prize =>
        {
            // Finds the tile by the prize as it was clicked, so this has to come before Show puts
            // the changed steps in place.
            PrizeFlight.Begin(root.World, [(prize.Thing, way.Find(prize)!.Rect)]);
            var taken = prize with { Stage = PrizeStage.Taken };
            // Rebuilds the list with the taken prize exchanged wherever it equals the clicked one.
            // The captured variable is assigned anew, so the next click starts from all that was
            // taken before.
            steps =
            [
                .. steps.Select(step => new TrackStep(step.Above == prize ? taken : step.Above, step.Below == prize ? taken : step.Below)),
            ];
            way.Show(steps, Place);
        });
        // Has no upper row, so the steps give null for the prize above. With the place at 1, the
        // first day is taken, the second ready and the other three locked.
        var days = StepTrack.Add(panel, 1740, 340, null, new TrackRow(Emoji.SpiralCalendar, "Days"));
        days.Place(62, 636).Show([.. Enumerable.Range(0, 5).Select(i => new TrackStep(null, Prize(i, 1, 0), $"{i + 1}"))], 1);
    }

    /// <summary>From tiles to the purse, which counts when the first coins have come.</summary>
    [Showcase("prize-flight", At = [.4, .7, .95, 1.15, 1.3, 1.5, 2.2])]
    static void Flight(SceneObject root)
    {
        // Comes first, as the purse that is looked up below has to exist under the root.
        SampleMenu.Begin(root, "Prizes");
        var row = Kit.PrizeRow(root, Chips, Gold, Unicorn, Tickets).Place(400, 700, 1100, 172);
        // Taken before the sums are shown and given back right after the first flight has begun.
        // Later flights from the button run without it.
        var hold = Purse.Hold(root.World);
        var purse = root.GetInChildren<Purse>()!;
        purse.Show(UITopPanel.Chips, "309 500");
        purse.Show(UITopPanel.Gold, "400");
        // Pairs each tile's thing with its rectangle at the moment of the call, so a flight starts
        // from where the tiles are then. The row must be filled, as the thing is asserted.
        void Fly() => PrizeFlight.Begin(root.World, row.Tiles.Select(tile => (tile.Thing!, tile.Rect)));
        Kit.Button(root, Glaze.Sun, "Take").At(.5f, 1, 0, -60, 400, 100).Clicked.Add(Fly);
        root.World.Tweens.Sequence()
            .Call(.5f, () =>
            {
                Fly();
                hold.Dispose();
            });
    }
}
