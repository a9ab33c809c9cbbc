/*
 * Registers the leaderboard service and the league manager in the application's context, and gives
 * entities shortcuts that count on both being registered.
 */
namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeLeaderboardService() => Context.AddSingle<ILeaderboardService>(() => new LeaderboardService(Context));

    partial void InitializeLeagueManager() => Context.AddSingle<ILeagueManager>(() => new LeagueManager(Context));
}

public partial class Entity
{
    public virtual ILeaderboardService LeaderboardService => Context.Get<ILeaderboardService>()!;

    public virtual ILeagueManager LeagueManager => Context.Get<ILeagueManager>()!;
}
