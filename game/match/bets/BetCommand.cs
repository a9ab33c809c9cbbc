using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Base of the ways to a table with a bet: the backend says first whether the player can pay. Ends once he sits at a table, or when that comes to
/// nothing.
/// </summary>
/// <param name="search">The mode that he looks for.</param>
/// <param name="onJoined">Only runs when he has a table.</param>
/// <param name="isStopped">He doesn't want to play any more.</param>
public abstract class BetCommand(IContext context, GameModeSettings search, Action onJoined, Func<bool>? isStopped = null)
    : Command(context)
{
    bool _isListening;

    protected override void OnExecute(object?[] args)
    {
        if (!RealtimeMultiplayerBackend.IsConnected || IsStopped)
        {
            Complete();
            return;
        }
        _isListening = true;
        RealtimeMultiplayerBackend.Disconnected += Complete;
        BetManager.BetConfirmed += OnBetConfirmed;
        BetManager.ReadyToStart(search);
    }

    protected bool IsStopped => isStopped?.Invoke() == true;

    /// <summary>Looks for the table. It has been found when the player has joined a room.</summary>
    protected abstract void OnReadyToStartSuccess();

    /// <summary>What the room says of its mode and of the player, for those who look for company.</summary>
    protected Dictionary<string, object?> CreateMatchingAndLobbyProperties()
    {
        var table = search.ToTable();
        table[MatchmakingConst.BlockedPlayers] = RoomManagement.Unwanted;
        table[MatchmakingConst.CurrentPlayers] = UserInfo.MasterId;
        table[MatchmakingConst.IsCrossPlatform] = IsCrossPlatformOn;
        return table;
    }

    protected override void OnComplete() => Unsubscribe();

    protected override void OnDispose() => Unsubscribe();

    protected virtual void Unsubscribe()
    {
        if (!_isListening)
            return;
        _isListening = false;
        RealtimeMultiplayerBackend.Disconnected -= Complete;
        BetManager.BetConfirmed -= OnBetConfirmed;
        RoomManagement.JoinedRoom -= OnJoinedRoom;
    }

    void OnBetConfirmed(GameInfo? stake)
    {
        BetManager.BetConfirmed -= OnBetConfirmed;
        if (stake == null || IsStopped)
        {
            Complete();
            return;
        }
        RoomManagement.JoinedRoom += OnJoinedRoom;
        OnReadyToStartSuccess();
    }

    void OnJoinedRoom()
    {
        Unsubscribe();
        Log.Info("JOIN/CREATE SUCCESS");
        onJoined();
        Complete();
    }
}
