/*
 * Measures 1000 frames of a long list at rest and 1000 while it slides to its end. Player fills a
 * row from its number alone, so no data has to be loaded. The list's pool is counted before and
 * after the slide, which tells whether rolling needed more rows, and the highest index in it tells
 * how far the list came.
 */
using Mercavia.Engine;

namespace Mercavia.Benchmarks;

/// <summary>A list of 10,000 players that fills the screen's height: rolling from one end to the other, and at rest.</summary>
sealed class ListBenchmark : IBenchmark
{
    const int Players = 10_000,
        Frames = 1000;

    sealed class Player : DynamicScrollObject<int>
    {
        /// <summary>
        /// Both are set by Build, and UpdateScrollObject relies on them.
        /// </summary>
        Row _row = null!;
        Text _sum = null!;

        public override void UpdateScrollObject(int item, int index)
        {
            _row.Title.Content = $"Trader {item}";
            _row.Line.Content = $"Level {item % 60}";
            // Stays positive down to the end: player 9999 gets 5,000,000 - 4,309,569 = 690,431.
            _sum.Content = Formatter.FormatInt(5_000_000 - item * 431);
        }

        public static void Build(SceneObject root)
        {
            root.Rect.Size = new(0, 84);
            var player = root.Add<Player>();
            player._row = Kit.Row(root, "", "-").Fill();
            Kit.Avatar(player._row.Before, Glaze.Sea, Emoji.Panda);
            player._sum = Kit.Text(player._row.After, TextStyle.Name, "").Aligned(Alignment.Right).Sized(200, 60);
        }
    }

    public object Run(string[] args)
    {
        using var stage = new Stage(1920, 1080);
        DynamicScrollRect scroll = null!;
        DynamicScroll<int, Player> list = null!;
        stage.World.Do(() =>
        {
            scroll = Kit.Scroll<DynamicScrollRect>(Kit.Panel(stage.Canvas).At(.5f, .5f, 0, 0, 900, 1040).Object).Fill();
            list = new();
            list.Initiate(scroll, [.. Enumerable.Range(0, Players)], 0, new Template("Player", Player.Build));
        });
        // Lets the list settle, so that building its rows doesn't count as rest.
        for (int i = 0; i < 60; i++)
            stage.Frame();
        var rest = new FrameTimes();
        for (int i = 0; i < Frames; i++)
            rest.Measure(stage.Frame);
        int before = list.ObjectPool.Count;
        // The panel is 1040 high, so a content of 5000 ends at 3960, with its last row at the
        // bottom. The slide takes 1000 / 60 seconds, as long as the measured frames at 60 a
        // second.
        stage.World.Do(() => scroll.Content!.SlideTo(new(0, scroll.Content!.Height - 1040), Frames / 60f).By(Eases.Linear));
        var roll = new FrameTimes();
        for (int i = 0; i < Frames; i++)
            roll.Measure(stage.Frame);
        return new
        {
            atRest = rest.Sum(),
            rolling = roll.Sum(),
            rowsBefore = before,
            rowsAfter = list.ObjectPool.Count,
            last = list.ObjectPool.Max(row => row.CurrentIndex),
        };
    }
}
