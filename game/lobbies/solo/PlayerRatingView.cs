/*
 * Draws a row of league signs, a bar towards the next league and the leaderboard beneath. Build
 * makes the fixed parts once, while ShowLeagues draws the signs anew at each call and can
 * therefore follow a changing number of chips. The rows of the table are filled by the nested
 * player class.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The month's leaders, beside the tables, and over them the leagues that chips lead through.</summary>
public sealed class PlayerRatingView : ScreenElementView
{
    public const string Name = "PlayerRating";

    const float Left = 26,
        Width = 448;

    SceneObject _leagues = null!;
    ProgressBar _way = null!;

    public LeaderboardTable Table { get; private set; } = null!;

    /// <summary>The player's own lies on gold, and those that he hasn't reached are pale.</summary>
    public void ShowLeagues(ILeagueManager leagues, int chips)
    {
        _leagues.DestroyChildren();
        var settings = leagues.LeagueRequirementConfig.LeagueSettingsArray;
        int own = leagues.GetPlayerLeagueindex();
        // The signs share the width evenly: eight leagues get 56 each. Max avoids a division by
        // zero when there are none.
        float step = Width / Math.Max(1, settings.Count);
        for (int i = 0; i < settings.Count; i++)
        {
            var place = _leagues.AddRect("League");
            place.Rect.Place(i * step, 0, step, 64);
            if (i == own)
                Kit.Surface(place, new TileLook(Glaze.Sun, Radius.Field, Edge.Small)).Fill(1, 0, 1, 0);
            var sign = Kit.Art(place, leagues.GetSpriteByPlayerLeague(i), 46).At(.5f, .5f, 0, i == own ? -2 : 0);
            sign.Opacity = i > own ? .35f : 1;
            // The hint runs later, and a for loop has one variable for all its rounds; without
            // this copy each hint would use the final count.
            int league = i;
            place.Add<HitArea>().Hinted(() => Localization.GetTranslation($"leaderboard_txt_league_{league}"));
        }
        // Past the last league there is no next one, so the bar gets null as its goal.
        _way.Show(chips, settings.ElementAtOrDefault(own + 1)?.ChipsRequirement);
    }

    [Template(Name)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var panel = Kit.Panel(root).Fill().Object;
        Kit.Heading(panel, Locales.GameUI.LeaderboardTxtHeader).Place(32, 20, 436, 48);
        var view = root.Add<PlayerRatingView>();
        view._leagues = panel.AddRect("Leagues");
        view._leagues.Rect.Place(Left, 82, Width, 64);
        view._way = Kit.Progress(panel, Glaze.Sun).Place(Left, 156, Width, 32);
        view.Table = LeaderboardTable.Add<PlayerForLobbyRating>(
            Kit.Hollow(panel, Radius.Button).Place(Left, 204, Width, 676).Object,
            (LocaleKey)"lobby_txt_no_rating",
            84
        );
    }

    sealed class PlayerForLobbyRating : LeaderboardPlayer
    {
        /// <summary>
        /// Adds nothing to the row; Show only writes the points, with a chip beside them.
        /// </summary>
        protected override void Build() { }

        protected override void Show(LeaderboardPlayerData data) => Standing.ShowPoints(data.PlayerStatistic, Coins.Chip);
    }
}
