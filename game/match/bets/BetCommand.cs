namespace Mercavia;

/// <summary>
/// Base of the ways to a table with a bet: the backend says first whether the player can pay. Ends once he sits at a table, or when that comes to
/// nothing.
/// </summary>
/// <param name="search">The mode that he looks for.</param>
/// <param name="giveUp">He doesn't want to play any more.</param>
public abstract class BetCommand(IContext context, GameModeSettings search, CancellationToken giveUp) : Command(context)
{
    protected CancellationToken GiveUp => giveUp;

    protected override async void OnExecute(object?[] args)
    {
        if (RealtimeMultiplayerBackend.IsConnected && !giveUp.IsCancellationRequested && await BetManager.ReadyToStart(search))
            await OnReadyToStartSuccess();
        Complete();
    }

    /// <summary>Looks for the table.</summary>
    protected abstract Task OnReadyToStartSuccess();

    /// <summary>What the room says of its mode and of the player, for those who look for company.</summary>
    protected Dictionary<string, object?> CreateMatchingAndLobbyProperties()
    {
        var table = search.ToTable();
        table[MatchmakingConst.BlockedPlayers] = RoomManagement.Unwanted;
        table[MatchmakingConst.CurrentPlayers] = UserInfo.MasterId;
        table[MatchmakingConst.IsCrossPlatform] = IsCrossPlatformOn;
        return table;
    }
}
