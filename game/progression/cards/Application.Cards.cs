/*
 * Registers the manager of prize cards as a single instance and lets every entity reach it through
 * its context.
 */
namespace Mercavia;

public sealed partial class Application
{
    partial void InitializePrizeCardManager() => Context.AddSingle<IPrizeCardManager>(() => new PrizeCardManager(Context));
}

public partial class Entity
{
    public virtual IPrizeCardManager PrizeCardManager => Context.Get<IPrizeCardManager>()!;
}
