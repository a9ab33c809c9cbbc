/*
 * Shows one scrolling list of numbered traders whose length the tabs switch between 10 000, 100
 * and 3. Long hands DynamicScroll a template built by Player.Build, and UpdateScrollObject then
 * fills a row from its item and index.
 */
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>Long lists, and pages to choose from.</summary>
static class ListShows
{
    static readonly string[] Figures = ["panda", "penguin", "frog", "bear", "tiger-face", "unicorn", "rabbit-face"];
    static readonly Glaze[] Glazes = [Glaze.Sea, Glaze.Leaf, Glaze.Coral, Glaze.Iris, Glaze.Sun];

    internal sealed class Player : DynamicScrollObject<int>
    {
        Row _row = null!;
        Avatar _avatar = null!;
        Text _place = null!,
            _sum = null!;

        /// <summary>
        /// All that is shown comes from the two numbers, so a row can be filled again for another
        /// item. Levels run from 1 to 60 and start over: item 59 has 60, item 60 has 1. The sum
        /// falls by 431 an item and stays positive to the last: 5,000,000 - 9,999 * 431 = 690,431.
        /// </summary>
        public override void UpdateScrollObject(int item, int index)
        {
            _place.Content = $"{index + 1}";
            _row.Title.Content = $"Trader {item}";
            _row.Line.Content = $"Level {1 + item % 60}";
            _avatar.Figure = Picture.Named(Figures[item % Figures.Length]);
            _avatar.Glaze = Glazes[item % Glazes.Length];
            _sum.Content = Formatter.FormatInt(5_000_000 - item * 431);
        }

        /// <summary>
        /// Sets the private fields that UpdateScrollObject relies on; the texts and the figure here
        /// only hold the place until then.
        /// </summary>
        public static void Build(SceneObject root)
        {
            root.Rect.Size = new(0, 84);
            var player = root.Add<Player>();
            player._row = Kit.Row(root, "", "-").Fill();
            player._place = Kit.Text(player._row.Before, TextStyle.Name with { Color = Ink.Soft }).Aligned(Alignment.Center).Sized(110, 60);
            player._avatar = Kit.Avatar(player._row.Before, Glaze.Sea, Picture.Named(Figures[0]));
            player._sum = Kit.Text(player._row.After, TextStyle.Name).Aligned(Alignment.Right).Sized(200, 60);
        }
    }

    /// <summary>10 000 rows, still and rolling.</summary>
    [Showcase("list", At = [.5, 1, 1.05, 6])]
    static void Long(SceneObject root)
    {
        Kit.Sea(root);
        var stage = new Stage(root);
        var body = Kit.Window(root, "", 900, 920).Body;
        body.Parent!.Get<PaperWindow>()!.Title.Translate(Locales.GameUI.LeaderboardTxtHeader);
        var tabs = Kit.Tabs(body, "10 000", "100", "3").Place(0, 0, 836, 68);
        var scroll = Kit.Scroll<DynamicScrollRect>(Kit.Hollow(body).Fill(0, 84).Object).Fill();
        // In the order of the tab labels, since Show uses the tab's number as index.
        int[] counts = [10_000, 100, 3];
        var list = new DynamicScroll<int, Player>();
        list.Initiate(scroll, [.. Enumerable.Range(0, counts[0])], 0, new Template("Player", Player.Build));
        void Show(int tab) => list.ChangeList([.. Enumerable.Range(0, counts[tab])]);
        tabs.Changed.Add(Show);
        // 9,999 is the last index of the first tab's list, which is the one filled in at the
        // start.
        stage.After(.8, () => list.MoveToIndex(9_999, 4));
    }
}
