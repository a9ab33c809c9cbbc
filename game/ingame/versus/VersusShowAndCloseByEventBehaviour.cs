namespace Mercavia;

/// <summary>Presents the players before a match with a stake. The screen stands until whoever makes the match closes it.</summary>
public sealed class VersusShowAndCloseByEventBehaviour(IContext context, IRoomSettings room) : Entity(context), IVersusShowBehaviour
{
    /// <summary>Seconds. The backend may take a stake faster than anybody can read four names.</summary>
    const float TIME_TO_READ = 1.5f;

    public event Action? Initialized;

    public void Initialize()
    {
        LobbyUIManager.Show(new Versus(room));
        AudioManager?.PlayUnmutableFx(Sounds.GameStart);
        CoroutineManager.WaitForSeconds(TIME_TO_READ, () => Initialized?.Invoke());
    }
}
