/*
 * Registers how the offers service is built, and lets entities fetch it from their context.
 */
namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeOffersService() => Context.AddSingle(() => new OffersService(Context));
}

public partial class Entity
{
    public virtual OffersService OffersService => Context.Get<OffersService>()!;
}
