/*
 * Registers the gold pass manager and names it as needed before login, since its constructor hooks
 * into each login.
 */
namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeGoldPassManager()
    {
        Context.AddSingle<IGoldPassManager>(() => new GoldPassManager(Context));
        NeedBeforeLogin(() => GoldPassManager);
    }
}

public partial class Entity
{
    public virtual IGoldPassManager GoldPassManager => Context.Get<IGoldPassManager>()!;
}
