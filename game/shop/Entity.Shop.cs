/*
 * Looks the shop service up in the context at each access instead of storing it.
 */
namespace Mercavia;

public partial class Entity
{
    public virtual IShopService ShopService => Context.Get<IShopService>()!;
}
