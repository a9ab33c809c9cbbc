/*
 * Registers the leagues service, asks for it before login, and lets entities reach it through
 * their context.
 */
namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeLeaguesService()
    {
        Context.AddSingle<ILeaguesService>(() => new LeaguesService(Context));
        NeedBeforeLogin(() => LeaguesService);
    }
}

public partial class Entity
{
    public virtual ILeaguesService LeaguesService => Context.Get<ILeaguesService>()!;
}
