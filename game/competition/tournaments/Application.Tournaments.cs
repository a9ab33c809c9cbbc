/*
 * Makes the tournament manager ahead of login, since its constructor subscribes to logins, and
 * gives entities access through their context.
 */
namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeTournamentManager()
    {
        Context.AddSingle(() => new TournamentManager(Context));
        NeedBeforeLogin(() => Context.Get<TournamentManager>());
    }
}

public partial class Entity
{
    public virtual TournamentManager TournamentManager => Context.Get<TournamentManager>()!;
}
