using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Writes down each decision with which a match is played up to the present, or a lesson to its step, if the settings want it
/// (<see cref="Config.LogDecisions"/>).
/// </summary>
static class ReplayedDecisions
{
    public static void Tell(string? playerId, object decision)
    {
        if (Context.Instance.Get<Config>() is { LogDecisions: true })
            World.Current!.Log.Info(
                $"{ConsoleHeaders.Decisions} => ModelReconstructor.RaiseDecisionMade: (PlayerId){playerId} (Decision){decision.GetType().Name}{decision}"
            );
    }
}
