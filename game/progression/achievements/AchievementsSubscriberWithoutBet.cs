namespace Mercavia;

/// <summary>Stands in for <see cref="BoardAchievementsSubscriber"/> where nobody has paid to play: what is done on the board counts for nothing.</summary>
public sealed class AchievementsSubscriberWithoutBet : ThrowWatch
{
    public AchievementsSubscriberWithoutBet(IContext context, IRoomSettings room, GameplayMessaging messages)
        : base(context, room, messages) => Log.Info("A game without a bet has no achievements!");
}
