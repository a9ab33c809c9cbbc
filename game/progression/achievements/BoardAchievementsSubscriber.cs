using Mercavia.Services;

namespace Mercavia;

/// <summary>Lets the player see at once what his deeds in a match for chips bring for his achievements. What stays is the server's own count.</summary>
public sealed class BoardAchievementsSubscriber : Entity, IDisposable
{
    readonly BoardManagerEvents _events;
    readonly FeatWatch _feats;
    readonly IDisposable _throws;

    public BoardAchievementsSubscriber(IContext context, IBoardManager board, GameplayMessaging messages)
        : base(context)
    {
        _events = board.Events;
        _feats = new FeatWatch(board, HandleFeat);
        _events.GameEnded += OnGameEnded;
        // What only shows on one's own panel is thrown at nobody.
        _throws = messages.Observe<ThrowSmileMessage>(MessageCode.Smile3D, (sender, thrown) =>
        {
            if (sender == board.RoomSettings.MyPlayerId && thrown.SenderId == sender)
                AchievementManager.SetAchievementGroupProgress(AchievementGroup.Patron);
        });
    }

    /// <summary>The match is over for this client: the server may count it.</summary>
    public void Dispose()
    {
        _feats.Dispose();
        _events.GameEnded -= OnGameEnded;
        _throws.Dispose();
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
}
