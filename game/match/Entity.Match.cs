/*
 * Gives entities short access to the match services, looked up in the context at each read.
 */
namespace Mercavia;

public partial class Entity
{
    public virtual BetChecker BetChecker => Context.Get<BetChecker>()!;

    public virtual StartupManager StartupManager => Context.Get<StartupManager>()!;

    public virtual BetManager BetManager => Context.Get<BetManager>()!;
}
