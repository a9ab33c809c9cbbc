namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeLeaderboardService() => Context.AddSingle<ILeaderboardService>(() => new LeaderboardService(Context));
}

public partial class Entity
{
    public virtual ILeaderboardService LeaderboardService => Context.Get<ILeaderboardService>()!;
}
