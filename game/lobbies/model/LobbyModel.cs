using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Base of what happens in a lobby: its button, the short locks after each press, and the limit within which a match must have begun. Made once
/// for each kind of lobby; every opening calls <see cref="Initialize"/>, every end <see cref="Release"/>.
/// </summary>
public abstract class LobbyModel(IContext context) : Entity(context)
{
    /// <summary>Seconds from the confirmed start to the match.</summary>
    const double LaunchLimit = 60;

    Routine? _cooldown,
        _launch;
    bool _isPlay;

    public event Action? StateChanged;

    public PlayButtonState CurrentState { get; private set; }

    /// <summary>The player wants to play: he searches, waits or sits.</summary>
    public bool IsPlay
    {
        get => _isPlay;
        protected set
        {
            if (_isPlay == value)
                return;
            _isPlay = value;
            StartMatchNotifier.Notify(value);
        }
    }

    public RoomSettings Room { get; private set; } = null!;

    /// <summary>Somebody else's table.</summary>
    public bool IsSlave { get; private set; }

    public virtual void Initialize(LobbyParams lobby)
    {
        (Room, IsSlave) = (lobby.RoomSettings, lobby.IsSlave);
        Room.RoomStateChanged += OnRoomStateChanged;
    }

    public virtual void Release()
    {
        Room.RoomStateChanged -= OnRoomStateChanged;
        _cooldown?.Stop();
        _launch?.Stop();
        IsPlay = false;
        CurrentState = PlayButtonState.Undefined;
    }

    public void UpdatePlayButtonState(PlayButtonState state)
    {
        CurrentState = state;
        StateChanged.Raise(World);
    }

    /// <summary>Sets a state for a while.</summary>
    protected void UpdatePlayButtonState(PlayButtonState state, double seconds, Action then)
    {
        UpdatePlayButtonState(state);
        _cooldown?.Stop();
        _cooldown = World.Routines.Start(Wait());

        IEnumerator Wait()
        {
            yield return Engine.Wait.Seconds(seconds);
            then();
        }
    }

    void OnRoomStateChanged(RoomState state)
    {
        _launch?.Stop();
        if (state != RoomState.ConfirmStart)
            return;
        _launch = World.Routines.Start(Limit());

        IEnumerator Limit()
        {
            yield return Wait.Seconds(LaunchLimit);
            if (Room.CurrentRoomState == RoomState.ConfirmStart)
                StartupManager.LeaveGame(GameState.MainMenu);
        }
    }
}
