using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Lets the player see what his deeds in a match with a price bring for his achievements, as soon as it's sure that they count: they don't when the
/// others leave before they have played. What stays is the server's own count.
/// </summary>
public sealed class BoardAchievementsSubscriber : ThrowWatch
{
    readonly IBoardManager _board;
    readonly FeatWatch _feats;

    /// <summary>What may still turn out to count for nothing.</summary>
    readonly List<(AchievementGroup Group, long Value)> _open = [];

    public BoardAchievementsSubscriber(IContext context, IBoardManager board, GameplayMessaging messages)
        : base(context, board.RoomSettings, messages)
    {
        _board = board;
        _feats = new FeatWatch(board, HandleFeat);
        board.Events.GameEnded += OnGameEnded;
    }

    public override void Dispose()
    {
        _feats.Dispose();
        _board.Events.GameEnded -= OnGameEnded;
        base.Dispose();
    }

    void HandleFeat(Player player, AchievementGroup group, long value)
    {
        if (!IsOwn(player))
            return;
        _open.Add((group, value));
        Count([]);
    }

    void OnGameEnded(ResultWindowData result)
    {
        _feats.Finish(result.Winners, _board.RoomSettings.MasterClientId);
        if (
            result.Winners.FirstOrDefault(line => line.IsMine) is
            { WinType: not WinType.None, Award_type: AwardType.Chips, Award_count: > 0 } own
        )
            _open.Add((AchievementGroup.Capitalist, own.Award_count));
        Count(result.Winners);
    }

    /// <param name="result">Empty while the match goes on.</param>
    void Count(IReadOnlyList<Winner> result)
    {
        var players = _board.PlayersHolder.Players;
        Winner? ResultOf(Player player) => result.FirstOrDefault(line => line.PlayerSlot == player.Id);
        if (
            _board.TurnBook.IsDeserted(result)
            || !players.Any(player => IsOwn(player) && _board.TurnBook.HasPlayed(player, ResultOf(player)))
        )
            return;
        foreach (var (group, value) in _open)
            AchievementManager.SetAchievementGroupProgress(group, value);
        _open.Clear();
    }

    bool IsOwn(Player player) => player.NetPlayer.RoomInfo?.GameServiceId == UserInfo.MasterId && !player.IsBot;
}
