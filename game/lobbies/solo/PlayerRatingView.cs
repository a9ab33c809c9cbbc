using Mercavia.Engine;

namespace Mercavia;

/// <summary>The players of a leaderboard, among them the player himself, who is always in sight.</summary>
public sealed class PlayerRatingView : ScreenElementView
{
    public const string Name = "PlayerRating";

    DynamicScroll<ILeaderboardEntry, Line> _list = null!;
    string? _own;
    Action<Avatar, ILeaderboardEntry>? _showFace;

    /// <summary>Somebody in the list was pressed.</summary>
    public Action<ILeaderboardEntry>? ShowProfile { get; set; }

    /// <param name="own">Null for who isn't rated yet.</param>
    public void Show(IReadOnlyList<ILeaderboardEntry> entries, ILeaderboardEntry? own, Action<Avatar, ILeaderboardEntry> showFace)
    {
        (_showFace, _own) = (showFace, own?.PlayerId);
        // Who isn't among the best follows them.
        _list.ChangeList(own == null || entries.Any(IsOwn) ? entries : [.. entries, own]);
    }

    public void ShowLoading() => _list.ShowLoading(Locales.GameUI.LeaderboardTxtLoading);

    public void ShowFailure(Action again) => _list.ShowFailure(again, Locales.GameUI.LeaderboardTxtFail);

    bool IsOwn(ILeaderboardEntry entry) => entry.PlayerId == _own;

    void Fill(Standing standing, ILeaderboardEntry entry)
    {
        standing.Place = entry.Position + 1;
        standing.Name.Content = entry.DisplayName ?? "";
        standing.Points.Content = Formatter.FormatInt(entry.StatValue);
        standing.Glaze = IsOwn(entry) ? PlayerColor.Blue.Glaze() : null;
        _showFace!(standing.Avatar, entry);
    }

    [Template(Name)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<PlayerRatingView>();
        var panel = Kit.Panel(root).Fill().Object;
        Kit.Heading(panel, Locales.GameUI.LeaderboardTxtHeader).Place(32, 20, 436, 48);
        var hollow = Kit.Hollow(panel, Radius.Button).Place(26, 84, 448, 796).Object;
        view._list = new()
        {
            StaysInSight = view.IsOwn,
            Placeholder = Kit.Placeholder(
                hollow,
                (LocaleKey)"lobby_txt_no_rating",
                Emoji.StPlaceMedal1,
                Emoji.NdPlaceMedal2,
                Emoji.RdPlaceMedal3
            ),
        };
        view._list.Initiate(Kit.Scroll<DynamicScrollRect>(hollow).Fill(), [], 0, new Template("PlayerForLobbyRating", Line.Build));
    }

    sealed class Line : DynamicScrollObject<ILeaderboardEntry>
    {
        Standing _standing = null!;
        ILeaderboardEntry? _entry;

        PlayerRatingView View => Object.GetInParents<PlayerRatingView>()!;

        public override void UpdateScrollObject(ILeaderboardEntry item, int index) => View.Fill(_standing, _entry = item);

        public static void Build(SceneObject root)
        {
            root.Rect.Size = new(0, 84);
            var line = root.Add<Line>();
            StateSkin.On(root, Row.LookOf, Radius.Field);
            root.Add<Button>().Clicked.Add(() => line.View.ShowProfile?.Invoke(line._entry!));
            line._standing = Standing.Add(root);
            line._standing.Name.Tags = false;
        }
    }
}
