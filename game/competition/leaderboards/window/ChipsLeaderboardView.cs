/*
 * Draws the chips page: the steps of the leagues, a bar towards the next league, the player's
 * place and his count of matches, and a panel that can be folded. Build lays the parts out with
 * empty texts, and ChipsLeaderboardController fills them, again at a new request.
 * SetShowTop100ButtonState changes the button and the height of the panel; the rows are folded by
 * a separate call to the table.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Leagues as steps of a quay: the player's pawn stands on his own, the next one tells what it takes.</summary>
public sealed class ChipsLeaderboardView : ConcreteLeaderBoardView
{
    const float FoldedHeight = 500;

    readonly List<LeaderboardLeague> _leagues = [];
    SceneObject _quay = null!;
    Text _league = null!,
        _place = null!,
        _games = null!;
    ProgressBar _way = null!;

    /// <summary>Folds the list, and unfolds it.</summary>
    public TileButton ShowTop { get; private set; } = null!;

    /// <param name="pawn">Makes the player's.</param>
    public void ShowLeagues(ILeagueManager leagues, int chips, Func<ICharacterView> pawn)
    {
        // The steps are built anew at each call, so the old ones go first, or they would stand on
        // the quay twice.
        foreach (var league in _leagues)
            league.Object.Destroy();
        _leagues.Clear();
        var settings = leagues.LeagueRequirementConfig.LeagueSettingsArray;
        // Steps below this index count as passed, and his own gets the pawn: at 2, steps 0 and 1
        // are passed and 3 is still ahead.
        int own = leagues.GetPlayerLeagueindex();
        for (int i = 0; i < settings.Count; i++)
            _leagues.Add(
                LeaderboardLeague.Add(
                    _quay,
                    i,
                    leagues.GetSpriteByPlayerLeague(i),
                    settings[i].ChipsRequirement,
                    i < own,
                    i == own ? pawn() : null
                )
            );
        _league.Translate($"leaderboard_txt_league_{own}");
        // Above the highest league there is no next one, so the bar gets null for its goal.
        _way.Show(chips, settings.ElementAtOrDefault(own + 1)?.ChipsRequirement);
    }

    public void ShowGames(int count, int needed) => _games.Say(Locales.GameUI.LeaderboardTxtGamesPlayed($"{count}", $"{needed}"));

    /// <param name="place">From 1; null for who isn't rated yet.</param>
    public void ShowPlace(int? place)
    {
        _place.Object.Active = place != null;
        // A comparison with null is false, so without a place the number is an empty text, on a
        // label that was hidden just before.
        string number = place > LeaderboardPage.Horizon ? Formatter.FormatInt(LeaderboardPage.Horizon) + "+" : $"{place}";
        _place.Say(Locales.GameUI.LeaderboardTxtChipsRatingPosition(number));
    }

    public void SetShowTop100ButtonState(bool isExpanded)
    {
        ShowTop.Say(isExpanded ? Locales.GameUI.LeaderboardBtnHideMonthlyTop : Locales.GameUI.LeaderboardBtnExpandMonthlyTop);
        ShowTop.Icon.Picture = isExpanded ? Symbol.CaretUpBold : Symbol.CaretDownBold;
        Panel.Rect.Height = isExpanded ? PanelHeight : FoldedHeight;
    }

    protected override LeaderboardTable AddTable(SceneObject hollow) =>
        LeaderboardTable.Add<ChipsLeaderboardPlayer>(hollow, (LocaleKey)"lobby_txt_no_rating");

    protected override void Build()
    {
        ShowTop = Kit.Button(Panel, Glaze.Shell, "", Symbol.CaretUpBold).At(1, 0, -104, 14, 220, 64);
        // The steps are measured from the height of this rect, so it has its size before
        // ShowLeagues can put them there.
        _quay = Object.AddRect("Quay");
        _quay.Rect.Place(28, 0, 1136, 1052);
        var way = Kit.Panel(Object).Place(28, 240, 488, 196).Object;
        _league = Kit.Heading(way, "").Place(28, 18, 270, 48);
        _league.Smallest = .7f;
        _place = Kit.Label(way, "").Aligned(Alignment.Right).At(1, 0, -28, 26, 180, 34);
        _way = Kit.Progress(way, Glaze.Sun).Place(28, 76, 432, 40);
        Kit.Icon(way, Symbol.DiceFiveFill, 28, Ink.Soft).Place(28, 132);
        _games = Kit.Label(way, "").Place(66, 129, 390, 34);
    }
}
