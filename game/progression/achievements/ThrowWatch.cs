using Mercavia.Services;

namespace Mercavia;

/// <summary>Counts for the player's achievements what he throws at others. He pays for that himself, so it counts at every table.</summary>
public abstract class ThrowWatch : Entity, IDisposable
{
    readonly IDisposable _throws;

    protected ThrowWatch(IContext context, IRoomSettings room, GameplayMessaging messages)
        : base(context) =>
        // What only shows on one's own panel is thrown at nobody.
        _throws = messages.Observe<ThrowSmileMessage>(MessageCode.Smile3D, (sender, thrown) =>
        {
            if (sender == room.MyPlayerId && thrown.SenderId == sender)
                AchievementManager.SetAchievementGroupProgress(AchievementGroup.Patron);
        });

    /// <summary>The match is over for this client: the server may count it.</summary>
    public virtual void Dispose()
    {
        _throws.Dispose();
        AchievementManager.Upload();
    }
}
