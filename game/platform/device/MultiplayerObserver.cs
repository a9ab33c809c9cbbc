namespace Mercavia;

/// <summary>Hears whether the player is in a match with others: some platforms want to know.</summary>
public interface IMultiplayerObserver
{
    void Notify(bool isMultiplayerActive);
}

/// <summary>Follows the game, and passes on only what changes.</summary>
public sealed class MultiplayerObserver : Entity, IMultiplayerObserver
{
    readonly IMultiplayerObserver _observer;
    bool _wasUsingMultiplayer;

    /// <param name="observer">The platform's.</param>
    public MultiplayerObserver(IContext context, IMultiplayerObserver observer)
        : base(context)
    {
        _observer = observer;
        GameStateNotifier.NotifyEvent += (_, state) =>
        {
            if (state is GameState.Exit or GameState.Kicked or GameState.MainMenu)
                Notify(false);
        };
        StartupManager.StartFailed += () => Notify(false);
        StartupManager.BoardReconstructionComplete += () => Notify(true);
    }

    public void Notify(bool isMultiplayerActive)
    {
        if (isMultiplayerActive == _wasUsingMultiplayer)
            return;
        _wasUsingMultiplayer = isMultiplayerActive;
        _observer.Notify(isMultiplayerActive);
    }
}

/// <summary>Where no platform wants to know, support does.</summary>
public sealed class DebugMultiplayerObserver(IContext context) : Entity(context), IMultiplayerObserver
{
    public void Notify(bool isMultiplayerActive) => Log.Info($"Is Multiplayer Active {isMultiplayerActive}");
}
