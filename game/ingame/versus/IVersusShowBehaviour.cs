namespace Mercavia;

/// <summary>Presents the players to one another, and says when their match can begin.</summary>
public interface IVersusShowBehaviour
{
    event Action Initialized;

    void Initialize();

    /// <summary>A stake is asked of the backend while the screen stands. Without one the match waits for the screen.</summary>
    static IVersusShowBehaviour For(IContext context, IRoomSettings room) =>
        room.GameModeSettings.IsNoBetMode()
            ? new VersusShowAndCloseByTimeBehaviour(context, room)
            : new VersusShowAndCloseByEventBehaviour(context, room);
}
