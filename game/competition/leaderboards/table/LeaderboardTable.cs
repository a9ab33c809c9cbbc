using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// The players of a leaderboard under one another. The player's own row stays in sight, below the best when he isn't among them. It says by itself
/// that nobody is there yet, that the list is on its way, or that it didn't come.
/// </summary>
public sealed class LeaderboardTable : Component
{
    DynamicScroll<LeaderboardPlayerData, LeaderboardPlayer> _list = null!;
    Entity? _services;
    List<LeaderboardPlayerData> _players = [];

    public ILeaderboardConfig Config { get; private set; } = null!;

    /// <summary>Fills a hollow.</summary>
    /// <typeparam name="TRow">How its rows look.</typeparam>
    /// <param name="empty">Said when nobody is on the list.</param>
    public static LeaderboardTable Add<TRow>(SceneObject hollow, Phrase empty = default, float height = 88)
        where TRow : LeaderboardPlayer, new()
    {
        var table = hollow.Add<LeaderboardTable>();
        table.Config = hollow.World.Assets.Load<LeaderboardConfig>("Configs/LeaderboardConfig")!;
        table._list = new()
        {
            StaysInSight = static player => player.IsMe,
            Placeholder = Kit.Placeholder(
                hollow,
                empty.IsEmpty ? new LocaleKey("leaderboard_txt_empty") : empty,
                Emoji.StPlaceMedal1,
                Emoji.NdPlaceMedal2,
                Emoji.RdPlaceMedal3
            ),
        };
        table._list.Initiate(
            Kit.Scroll<DynamicScrollRect>(hollow, 5).Fill(),
            [],
            0,
            new Template(typeof(TRow).Name, root => LeaderboardPlayer.Make<TRow>(root, height, table.Config.DisplayPlaceThreshold))
        );
        return table;
    }

    /// <param name="services">Whoever shows it.</param>
    /// <param name="write">Says how much somebody has; as a short sum by itself.</param>
    /// <param name="prizes">What a place brings, from 1.</param>
    public void Show(Entity services, ILeaderboard board, Func<int, string>? write = null, Func<int, IReadOnlyList<Thing>>? prizes = null)
    {
        _services = services;
        string own = board.User.PlayerId;
        _players =
        [
            .. board
                .EntriesArray.Take(Config.PlayersToRequestCount)
                .Select(entry => LeaderboardPlayerData.Of(entry, entry.PlayerId == own, write, prizes)),
        ];
        if (_players.Count > 0 && !_players.Exists(static player => player.IsMe))
            _players.Add(LeaderboardPlayerData.Of(board.User, isMe: true, write, prizes));
        _list.ChangeList(_players);
    }

    /// <summary>Shows the same rows anew, wherever the list stands.</summary>
    public void Refresh() => _list.ResetGrid();

    public void ShowLoading() => _list.ShowLoading(Locales.GameUI.LeaderboardTxtLoading);

    /// <param name="again">Asks for it once more.</param>
    public void ShowFailure(Action again) => _list.ShowFailure(again, Locales.GameUI.LeaderboardTxtFail);

    /// <summary>Shows only the first few and the player himself, or all.</summary>
    public void Fold(bool isFolded) =>
        _list.ChangeList(!isFolded ? _players : [.. _players.Where((player, i) => i < Config.DefaultPlayersCount || player.IsMe)]);

    internal void ShowFace(Avatar avatar, LeaderboardPlayerData player) =>
        _services!.ShowPerson(avatar, player.PlayfabId, player.AvatarUrl, AvatarBehaviours.DynamicAvatar);

    internal void ShowProfile(LeaderboardPlayerData player) => _services!.LobbyUIManager.Show(new PublicProfile(player.PlayfabId));

    protected override void OnDestroy() => _list.Dispose();
}
