using Mercavia.Engine;

namespace Mercavia;

/// <summary>Stands in for <see cref="BoardAchievementsSubscriber"/> where nobody plays for chips: there is nothing to reach.</summary>
public sealed class AchievementsSubscriberWithoutBet : IDisposable
{
    public AchievementsSubscriberWithoutBet(Log log) => log.Info("A game without a bet has no achievements!");

    public void Dispose() { }
}
