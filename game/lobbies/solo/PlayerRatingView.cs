using Mercavia.Engine;

namespace Mercavia;

/// <summary>The players of a leaderboard, and below them where the player himself stands.</summary>
public sealed class PlayerRatingView : ScreenElementView
{
    public const string Name = "PlayerRating";

    readonly DynamicScroll<ILeaderboardEntry, Line> _list = new();
    DynamicScrollRect _playersScrollRect = null!;
    Surface _hollow = null!;
    Standing _own = null!;
    Text _empty = null!;
    Action<Avatar, ILeaderboardEntry>? _showFace;

    /// <summary>Somebody in the list was pressed.</summary>
    public Action<ILeaderboardEntry>? ShowProfile { get; set; }

    /// <param name="own">Null for who isn't rated yet.</param>
    public void Show(IReadOnlyList<ILeaderboardEntry> entries, ILeaderboardEntry? own, Action<Avatar, ILeaderboardEntry> showFace)
    {
        _showFace = showFace;
        _empty.Object.Active = entries.Count == 0;
        if (own != null)
        {
            // He takes the foot of the panel.
            _hollow.Rect.Place(26, 84, 448, 680);
            _own.Object.Parent!.Active = true;
            Fill(_own, own);
        }
        _list.Initiate(_playersScrollRect, entries, 0, new Template("PlayerForLobbyRating", Line.Build));
    }

    void Fill(Standing standing, ILeaderboardEntry entry)
    {
        standing.Place = entry.Position + 1;
        standing.Name.Content = entry.DisplayName ?? "";
        standing.Points.Content = Formatter.FormatInt(entry.StatValue);
        _showFace!(standing.Avatar, entry);
    }

    [Template(Name)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<PlayerRatingView>();
        var panel = Kit.Panel(root).Fill().Object;
        Kit.Heading(panel, Locales.GameUI.LeaderboardTxtHeader).Place(32, 20, 436, 48);
        view._hollow = Kit.Hollow(panel, Radius.Button).Place(26, 84, 448, 796);
        var list = view._hollow.Object;
        view._playersScrollRect = Kit.Scroll<DynamicScrollRect>(list).Fill();
        view._empty = Kit.Body(list, (LocaleKey)"lobby_txt_no_rating").Aligned(Alignment.Center).Fill(40, 0, 40, 0);
        view._empty.Object.Active = false;
        var own = Kit.Hollow(panel, Radius.Button).Place(26, 778, 448, 102).Object;
        view._own = Standing.Add(own).Fill(8, 0, 8, 0);
        own.Active = false;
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
            (line._standing.Name.Tags, line._standing.Avatar.TakesHits) = (false, false);
        }
    }
}
