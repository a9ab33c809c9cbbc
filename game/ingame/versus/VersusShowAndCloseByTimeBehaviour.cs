namespace Mercavia;

/// <summary>
/// Presents the players for a moment, before a match that asks nothing of the backend. The screen goes as soon as there is a board behind it.
/// </summary>
public sealed class VersusShowAndCloseByTimeBehaviour(IContext context, IRoomSettings room) : Entity(context), IVersusShowBehaviour
{
    const float TIME_TO_SHOW = 2;

    /// <summary>The match can begin.</summary>
    public event Action? Initialized;

    public void Initialize()
    {
        LobbyUIManager.Show(new Versus(room));
        CoroutineManager.WaitForSeconds(TIME_TO_SHOW, () => Initialized?.Invoke());
    }
}
