/*
 * Builds four scenes about extremes of content: lists that are empty, loading or failed, tab bars
 * with few and many entries, ribbons of very different lengths, and grids of 9 and 500 tiles.
 * Empty and Grid each fill a DynamicScroll, which takes a list of numbers and a Template for its
 * entries; Grid uses Thing from here, Empty borrows ListShows.Player. In Empty the tabs then lead
 * the list through its other states while the scene runs.
 */
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>Lists and panels that have nothing to show, and what doesn't fit into its place.</summary>
static class StateShows
{
    /// <summary>A list on its ways: to rows, to nothing, to a failure; and empty places of several sizes.</summary>
    [Showcase("empty-states", At = [.3, 1.2])]
    static void Empty(SceneObject root)
    {
        new Stage(root);
        Kit.Sea(root);
        var panel = Kit.Panel(root).Place(28, 28, 1864, 1024).Object;
        // Cells count from the panel, in three columns with 24 between: 28 + 586 + 24 = 638, then
        // 1248. Each column ends at 988, so a cell that grows must take its height from another in
        // the same column.
        SceneObject Hollow(float x, float y, float width, float height) =>
            Kit.Hollow(panel, Radius.Button).Place(x, y, width, height).Object;

        var tables = Kit.Placeholder(Hollow(28, 28, 586, 500), (LocaleKey)"lobby_txt_no_tables", Emoji.GameDie, Emoji.GameDie);
        tables.Offer(Glaze.Leaf, Locales.GameUI.CreateroomTxtHeader, Symbol.PlusBold);
        tables.ShowEmpty(true);
        Kit.Placeholder(Hollow(28, 552, 586, 200), Locales.GameUI.LobbyTxtFriendsNone, Emoji.Handshake).ShowEmpty(true);
        Kit.Placeholder(
                Hollow(28, 776, 586, 212),
                (LocaleKey)"lobby_txt_no_rating",
                Emoji.StPlaceMedal1,
                Emoji.NdPlaceMedal2,
                Emoji.RdPlaceMedal3
            )
            .ShowEmpty(true);

        Kit.Placeholder(Hollow(638, 28, 586, 500)).ShowLoading(Locales.GameUI.LeaderboardTxtLoading);
        Kit.Placeholder(Hollow(638, 552, 586, 436)).ShowFailure(static () => { });

        var hollow = Hollow(1248, 112, 588, 876);
        var list = new DynamicScroll<int, ListShows.Player>
        {
            Placeholder = Kit.Placeholder(hollow, (LocaleKey)"lobby_txt_no_rating", Emoji.Trophy),
        };
        list.Initiate(
            Kit.Scroll<DynamicScrollRect>(hollow).Fill(),
            [.. Enumerable.Range(0, 100)],
            0,
            new Template("Player", ListShows.Player.Build)
        );
        // Show goes by position, so the order of these names matters: 0 rows, 1 none, 2 slow, 3
        // failed.
        var tabs = Kit.Tabs(panel, "Rows", "None", "Slow", "Failed").Place(1248, 28, 588, 68);
        tabs.Changed.Add(Show);

        // Plays a request: loading at once, the answer .1 seconds later, or 2 for the slow tab.
        // Rows that come back are 100 to 199, which tells them from the 0 to 99 given to Initiate.
        void Show(int tab)
        {
            list.ShowLoading();
            root.World.Tweens.Sequence(list.ScrollRect)
                .Call(tab == 2 ? 2 : .1f, () =>
                {
                    // Trying again goes to tab 0 and, by way of tabs.Changed, back into Show,
                    // which loads anew and ends with rows.
                    if (tab == 3)
                        list.ShowFailure(() => tabs.SwitchToTab(0));
                    else
                        list.ChangeList(tab == 1 ? [] : [.. Enumerable.Range(100, 100)]);
                });
        }
    }

    /// <summary>Few and many, with pictures before and over their names, and with something that waits.</summary>
    [Showcase("tabs", At = [.5])]
    static void Tabs(SceneObject root)
    {
        Kit.Sea(root);
        (string Name, Picture Art)[] shops =
        [
            ("Chips", Coins.Chip),
            ("Gold", Coins.Gold),
            ("Boosters", Emoji.HighVoltage),
            ("Cinema", Emoji.ClapperBoard),
            ("Pawns", Emoji.Panda),
            ("Dice", Emoji.GameDie),
            ("Backgrounds and buildings", Emoji.Castle),
            ("Chests", Emoji.WrappedGift),
            ("Tickets", Emoji.AdmissionTickets),
            ("Emoji", Emoji.PartyPopper),
        ];
        // Takes the first count shops, of which there are 10. Count must be at least 2, because
        // the second tab gets the badge. The bar is returned so that the caller can select a tab,
        // by an index below count.
        Tabs Add(float y, float width, float height, int count, bool hasArt = true)
        {
            var tabs = Kit.Tabs(root).Place(28, y, width, height);
            foreach (var (name, art) in shops.Take(count))
                tabs.Add(name, hasArt ? art : default);
            tabs[1].Badge.Content = "3";
            return tabs;
        }
        Add(40, 900, 68, 4, hasArt: false);
        Add(140, 1300, 80, 4);
        Add(252, 900, 68, 10, hasArt: false);
        Add(352, 1300, 80, 10).Selected = 6;
        Add(472, 1300, 132, 10).Selected = 9;
        Add(640, 900, 132, 4);
        Add(804, 560, 132, 4).Selected = 2;
        Add(960, 400, 68, 7, hasArt: false).Selected = 6;
    }

    /// <summary>As long as their words, in every glaze.</summary>
    [Showcase("ribbons")]
    static void Ribbons(SceneObject root)
    {
        Kit.Sea(root);
        Kit.Veil(root);
        (Glaze Glaze, TextStyle Style, string Words)[] ribbons =
        [
            (Glaze.Iris, TextStyle.Hero, "Look what was inside!"),
            (Glaze.Coral, TextStyle.Title, "Ha!"),
            (Glaze.Sun, TextStyle.Heading, "Пятнадцатиэтажная гостиница"),
            (Glaze.Leaf, TextStyle.Title, "Glücksradmeisterschaftsgewinner"),
            (Glaze.Sea, TextStyle.Hero, "مدينة البحيرة"),
            (PlayerColor.Yellow.Glaze(), TextStyle.Hero, "Professor Ada of the Northern Lighthouse on the Rocks"),
            (
                Glaze.Shell,
                TextStyle.Name with
                {
                    Wraps = true,
                },
                "News that need more than one line take a second one, and the ribbon stops growing there"
            ),
        ];
        for (int i = 0; i < ribbons.Length; i++)
        {
            var (glaze, style, words) = ribbons[i];
            var ribbon = Kit.Ribbon(root, glaze, style, words).At(.5f, 0, 0, 40 + i * 146);
            // Of these styles just the last one wraps. Its ribbon is placed again, now with a
            // height of 92, and may grow to 800 before the words take another line.
            if (style.Wraps)
                ribbon.At(.5f, 0, 0, 40 + i * 146, 0, 92).MaxWidth = 800;
        }
    }

    /// <summary>Few tiles have all the width, many leave their scrollbar its room.</summary>
    [Showcase("list-grid", At = [.5])]
    static void Grid(SceneObject root)
    {
        Kit.Sea(root);
        // In five columns, 9 tiles make a full row and one of four; 500 make 100 rows.
        foreach (var (i, count) in new[] { 9, 500 }.Index())
        {
            var panel = Kit.Panel(root).Place(28 + i * 944, 28, 920, 1024).Object;
            var list = new DynamicScroll<int, Thing> { Columns = 5 };
            var hollow = Kit.Hollow(panel, Radius.Button).Place(24, 24, 872, 968).Object;
            list.Initiate(
                Kit.Scroll<DynamicScrollRect>(hollow, Space.Normal).Fill(),
                [.. Enumerable.Range(0, count)],
                0,
                new Template("Thing", Thing.Build)
            );
        }
    }

    sealed class Thing : DynamicScrollObject<int>
    {
        static readonly Picture[] Art = [Emoji.Panda, Emoji.Penguin, Emoji.Frog, Emoji.Unicorn, Emoji.Octopus, Emoji.Dragon];

        /// <summary>
        /// Null until Build has made the item: Add&lt;Thing&gt; runs before that, so nothing that
        /// happens during it may use this field.
        /// </summary>
        Item _item = null!;

        /// <summary>
        /// Sets all that depends on the number, so nothing stays from one shown before. Item 7 gets
        /// glaze 2, three dots, the penguin and the count 8; glaze and picture repeat together
        /// after 30.
        /// </summary>
        public override void UpdateScrollObject(int item, int index)
        {
            (_item.Glaze, _item.Dots, _item.Picture) = (RarityLook.Glazes[item % 5], item % 5 + 1, Art[item % Art.Length]);
            _item.Count = $"{item + 1}";
        }

        public static void Build(SceneObject root)
        {
            root.Rect.Size = new(150, 168);
            root.Add<Thing>()._item = Kit.Item(root, RarityLook.Glazes[0], default).Fill();
        }
    }
}
