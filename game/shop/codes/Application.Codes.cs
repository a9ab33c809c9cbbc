/*
 * Registers the manager of codes in the context and lets an entity reach it there.
 */
namespace Mercavia;

public sealed partial class Application
{
    partial void InitializePromocodeManager() => Context.AddSingle<IPromocodesManager>(() => new PromocodesManager(Context));
}

public partial class Entity
{
    public virtual IPromocodesManager PromocodesManager => Context.Get<IPromocodesManager>()!;
}
