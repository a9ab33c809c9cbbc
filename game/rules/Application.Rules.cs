/*
 * Hands the context factories for the CardsCatalog, loaded from resources, and the IGadgetAccount.
 */
namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeCardsCatalog() => Context.Add(() => ResourceManager.Load<CardsCatalog>("CardsCatalog")!);

    partial void InitializeGadgetAccount() => Context.AddSingle<IGadgetAccount>(() => new GadgetAccount(Context));
}
