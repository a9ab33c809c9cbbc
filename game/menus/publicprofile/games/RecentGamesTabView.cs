/*
 * Lists a player's last matches and, beside them, sums up all his matches. Add builds both halves,
 * the list under its column heads in one object and the sums in another, and returns the
 * component, which sits on the left one. After that the list is driven through ShowLoading,
 * ShowFailure and Show, and the sums through ShowTotals; neither half needs the other. A row's
 * info button ends in ShowResult.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>The second page of a profile: the last matches, the newest first, and what they add up to.</summary>
public sealed class RecentGamesTabView : Component
{
    const float Head = 38;

    readonly DynamicScroll<RecentGame, RecentGameRecordView> _games = new();
    Text _winRate = null!;
    Engine.Progress _winBar = null!;
    Sum _totalGames = null!;

    public Action<ResultWindowData>? ShowResult { get; set; }

    public void ShowLoading() => _games.ShowLoading();

    public void ShowFailure(Action again) => _games.ShowFailure(again);

    /// <param name="games">The newest first.</param>
    public void Show(IReadOnlyList<RecentGame> games) => _games.ChangeList(games);

    public void ShowTotals(PublicProfileAchievements all)
    {
        int rate = Showcase.GetPercentage(all.WinCount, all.GameCount);
        _winRate.Say(Formatter.FormatPercent(rate));
        // The text takes whole percents, the bar the same number as a share: 45 gives .45.
        _winBar.Value = rate / 100f;
        // This line is made only to get its name and value as the showcase writes them; it isn't
        // kept.
        var total = new ShowcaseLine("virality_public_all_matches", all.GameCount, default, default);
        (_totalGames.Label.Content, _totalGames.Value.Content) = (total.Name, total.Value);
    }

    protected override void OnDestroy() => _games.Dispose();

    /// <param name="left">Room for the list, 860 wide.</param>
    /// <param name="right">Room for its sums, 448 wide.</param>
    public static RecentGamesTabView Add(SceneObject left, SceneObject right)
    {
        var view = left.Add<RecentGamesTabView>();
        // The last three heads stand 8 further right than the columns of a row, because the list
        // pads its rows by 8.
        foreach (
            var (x, name) in new (float, Phrase)[]
            {
                (92, Locales.GameUI.ViralityPublicStatus),
                (RecentGameRecordView.RewardColumn + 8, Locales.GameUI.ViralityPublicReward),
                (RecentGameRecordView.StartColumn + 8, Locales.GameUI.ViralityPublicStart),
                (RecentGameRecordView.EndColumn + 8, Locales.GameUI.ViralityPublicEnd),
            }
        )
            Kit.Label(left, name).Beside().Place(x, 0, 180, 30);
        var ground = Kit.Hollow(left, Radius.Button).Fill(0, Head, 0, 0).Object;
        view._games.Placeholder = Kit.Placeholder(ground, Locales.GameUI.ProfileTxtStatNone, Emoji.GameDie);
        var list = Kit.Scroll<DynamicScrollRect>(ground, 4.5f).Fill();
        list.Content!.Object.Get<ColumnLayout>()!.Padding = new Padding(8);
        // The list starts out empty. A row's handler reads ShowResult when it's pressed, so that
        // may be set after Add.
        view._games.Initiate(
            list,
            [],
            0,
            new Template("RecentGameRecord", row =>
                RecentGameRecordView.Build(row).OnInfoButtonClick = result => view.ShowResult?.Invoke(result)
            )
        );

        var wins = Kit.Hollow(right, Radius.Button).Place(0, 0, 448, 200).Object;
        Kit.Art(wins, Emoji.Trophy, 118).Place(24, 14);
        view._winRate = Kit.Text(wins, TextStyle.Hero).Beside().Place(170, 16, 260, 76);
        Kit.Label(wins, Locales.GameUI.ProfileTxtStatPercent).Beside().Place(172, 92, 260, 32);
        view._winBar = Kit.Progress(wins, Glaze.Leaf).Place(24, 148, 400, 30);
        view._totalGames = Kit.Sum(right, Symbol.DiceFiveFill, Glaze.Sea.Base, default, default).Place(0, 208, 448, 92);
        return view;
    }
}
