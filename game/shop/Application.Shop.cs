/*
 * Gives the context a factory that builds the shop service from that same context.
 */
namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeShopService() => Context.AddSingle<IShopService>(() => new ShopService(Context));
}
