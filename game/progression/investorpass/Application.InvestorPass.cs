/*
 * Registers the investor pass manager under its interface, names it among what is needed before
 * login, and lets an Entity reach it as a property.
 */
namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeInvestorPassManager()
    {
        Context.AddSingle<IInvestorPassManager>(() => new InvestorPassManager(Context));
        NeedBeforeLogin(() => InvestorPassManager);
    }
}

public partial class Entity
{
    public virtual IInvestorPassManager InvestorPassManager => Context.Get<IInvestorPassManager>()!;
}
