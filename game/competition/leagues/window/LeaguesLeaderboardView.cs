using Mercavia.Engine;

namespace Mercavia;

/// <summary>The best of a league, how long its week still lasts, and a way to the table of the last one.</summary>
public sealed class LeaguesLeaderboardView : ScreenElementView
{
    public const string Name = "LeaguesLeaderBoard";

    public LeaderboardTable Table { get; private set; } = null!;

    public TimerView Timer { get; private set; } = null!;

    public TileButton SwitchLeagueButton { get; private set; } = null!;

    /// <summary>Somebody wants to see what a place brings, counted from 1.</summary>
    public Action<int>? ShowPrizes { get; set; }

    /// <param name="isPast">The last week's is shown: the button leads back.</param>
    public void ShowState(bool isPast)
    {
        SwitchLeagueButton.Say(isPast ? Locales.GameUI.LeaguesTableBtnCurrentLeague : Locales.GameUI.LeaguesTableBtnPastLeague);
        Timer.Object.Active = !isPast;
    }

    [Template(Name)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<LeaguesLeaderboardView>();
        var panel = Kit.Panel(root).Fill().Object;
        Kit.Heading(panel, Locales.GameUI.LeaguesTableTopPlayersTitle).Place(30, 16, 300, 48);
        view.Timer = TimerView.Bare(panel, Locales.GameUI.LeaguesTimerTitle).Place(30, 66, 0, 44);
        view.SwitchLeagueButton = Kit.Button(panel, Glaze.Shell, Locales.GameUI.LeaguesTableBtnPastLeague).At(1, 0, -24, 14, 190, 62);
        Kit.Label(panel, Locales.GameUI.LeaguesTableRewardsTitle).Aligned(Alignment.Right).At(1, 0, -34, 88, 160, 28);
        view.Table = LeaderboardTable.Add<LeagueLeaderboardPlayer>(Kit.Hollow(panel, Radius.Button).Place(20, 122, 520, 766).Object);
    }
}
