using Mercavia.Engine;

namespace Mercavia;

/// <summary>The month's leaders, beside the tables.</summary>
public sealed class PlayerRatingView : ScreenElementView
{
    public const string Name = "PlayerRating";

    public LeaderboardTable Table { get; private set; } = null!;

    [Template(Name)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var panel = Kit.Panel(root).Fill().Object;
        Kit.Heading(panel, Locales.GameUI.LeaderboardTxtHeader).Place(32, 20, 436, 48);
        root.Add<PlayerRatingView>().Table = LeaderboardTable.Add<PlayerForLobbyRating>(
            Kit.Hollow(panel, Radius.Button).Place(26, 84, 448, 796).Object,
            (LocaleKey)"lobby_txt_no_rating",
            84
        );
    }

    sealed class PlayerForLobbyRating : LeaderboardPlayer
    {
        protected override void Build() { }

        protected override void Show(LeaderboardPlayerData data) => Standing.Points.Content = data.PlayerStatistic;
    }
}
