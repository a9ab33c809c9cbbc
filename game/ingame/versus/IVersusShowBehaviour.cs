namespace Mercavia;

/// <summary>Presents the players to one another, and says when their match can begin.</summary>
public interface IVersusShowBehaviour
{
    event Action Initialized;

    void Initialize();

    /// <summary>Where chips are staked, the backend is asked for the match while the screen stands. Else the match waits for the screen.</summary>
    static IVersusShowBehaviour For(IContext context, IRoomSettings room) =>
        room.GameModeSettings.IsNoBetMode()
            ? new VersusShowAndCloseByTimeBehaviour(context, room)
            : new VersusShowAndCloseByEventBehaviour(context, room);
}
