/*
 * Builds the rating window: the tabs, and the pages below them, which are still hidden. Build is
 * the template for the window's name; UILeaderboardController creates the view from it, gives each
 * page its controller and opens one.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A page for each rating: what it is about on the left, its table on the right.</summary>
public sealed class UILeaderboard : UIAnimatedWindowView
{
    public Tabs Tabs { get; private set; } = null!;

    public ChipsLeaderboardView Chips { get; private set; } = null!;

    public StardustLeaderboardView Stardust { get; private set; } = null!;

    public DailyLeaderboardView Daily { get; private set; } = null!;

    [Template(WindowNames.UILeaderboard)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UILeaderboard>().Center();
        root.Add<Entrance>();
        view.Tabs = Kit.Tabs(root).Place(28, 136, 1136, 80);
        // The tabs stand in the order of the controller's array of pages, since a tab's index
        // picks the page: 1 is stardust in both. They have to change together.
        view.Tabs.Add(Locales.GameUI.LeaderboardTxtTabChips, Coins.Chip);
        view.Tabs.Add(Locales.GameUI.LeaderboardTxtTabStardust, Emoji.Sparkles);
        view.Tabs.Add(Locales.GameUI.LeaderboardTxtTabDailyTop, Emoji.Trophy);
        view.Chips = ConcreteLeaderBoardView.Add<ChipsLeaderboardView>(root);
        view.Stardust = ConcreteLeaderBoardView.Add<StardustLeaderboardView>(root);
        view.Daily = ConcreteLeaderBoardView.Add<DailyLeaderboardView>(root);
    }
}
