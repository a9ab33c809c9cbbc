/*
 * Registers a single RewardsDisplayer in the context and lets an Entity reach it as a property.
 */
namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeRewardsDisplayer() => Context.AddSingle(() => new RewardsDisplayer(Context));
}

public partial class Entity
{
    public virtual RewardsDisplayer RewardsDisplayer => Context.Get<RewardsDisplayer>()!;
}
