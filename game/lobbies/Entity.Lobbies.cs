/*
 * Fetches the lobby services from Context at each access, keeping no reference here.
 */
namespace Mercavia;

public partial class Entity
{
    public virtual BetGroupController BetGroupController => Context.Get<BetGroupController>()!;

    public virtual StartMatchTimerHandler StartMatchTimerHandler => Context.Get<StartMatchTimerHandler>()!;
}
