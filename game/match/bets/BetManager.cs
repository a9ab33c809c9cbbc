using Mercavia.Engine;

namespace Mercavia;

/// <summary>Sets the player's stake aside while he looks for a match, and gives it back when none comes of it.</summary>
public sealed class BetManager(IContext context) : Entity(context)
{
    /// <summary>Tells whether the stake is set aside, or why not.</summary>
    public event Action<bool>? BetConfirmed;

    public void ReadyToStart(GameModeSettings search) => BetConfirmed.Raise(World, false);

    /// <summary>Nothing came of the search. Also good when there was none.</summary>
    public void CancelReadyToStart() => GameService.ExecuteCloudScript(CloudScripts.CancelReadyToStartV2.MakeSeveralAttempts());
}
