using Mercavia.Services;

namespace Mercavia;

/// <summary>Lets the player see at once what his deeds in a match for chips bring for his achievements. What stays is the server's own count.</summary>
public sealed class BoardAchievementsSubscriber : Entity, IDisposable
{
    readonly BoardManagerEvents _events;
    readonly HUDSmilesSender? _smiles;
    readonly FeatWatch _feats;

    public BoardAchievementsSubscriber(IContext context, IBoardManager board, HUDSmilesSender? smiles)
        : base(context)
    {
        (_events, _smiles) = (board.Events, smiles);
        _feats = new FeatWatch(board, HandleFeat);
        _events.GameEnded += OnGameEnded;
        if (_smiles != null)
            _smiles.SmileSended += OnSmileSent;
    }

    /// <summary>The match is over for this client: the server may count it.</summary>
    public void Dispose()
    {
        _feats.Dispose();
        _events.GameEnded -= OnGameEnded;
        if (_smiles != null)
            _smiles.SmileSended -= OnSmileSent;
        AchievementManager.Upload();
    }

    void HandleFeat(Player player, AchievementGroup group, long value)
    {
        if (player.NetPlayer.RoomInfo?.GameServiceId == UserInfo.MasterId && !player.IsBot)
            AchievementManager.SetAchievementGroupProgress(group, value);
    }

    void OnGameEnded(ResultWindowData result)
    {
        _feats.Finish(result.Winners);
        if (
            result.Winners.FirstOrDefault(line => line.IsMine) is
            { WinType: not WinType.None, Award_type: AwardType.Chips, Award_count: > 0 } own
        )
            AchievementManager.SetAchievementGroupProgress(AchievementGroup.Capitalist, own.Award_count);
    }

    void OnSmileSent() => AchievementManager.SetAchievementGroupProgress(AchievementGroup.Patron);
}
