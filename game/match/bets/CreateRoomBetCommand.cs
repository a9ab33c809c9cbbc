/*
 * Opens a room with the search's properties once the base class knows that the player can pay;
 * FindOrCreateRoomBetCommand falls back on it when joining fails.
 */
namespace Mercavia;

/// <summary>Opens a table of the player's own.</summary>
/// <inheritdoc cref="BetCommand"/>
public class CreateRoomBetCommand(IContext context, GameModeSettings search, CancellationToken giveUp) : BetCommand(context, search, giveUp)
{
    int _maxPlayers = search.League ? MatchmakingConst.PlayersInLeagueSoloGame : MatchmakingConst.MaxPlayersInGameRoom;

    /// <summary>
    /// Has to come before execution, which reads the count.
    /// </summary>
    public CreateRoomBetCommand WithMaxPlayers(int count)
    {
        _maxPlayers = count;
        return this;
    }

    protected override Task OnReadyToStartSuccess() =>
        RoomManagement.CreateRoom("", CreateMatchingAndLobbyProperties(), _maxPlayers, GiveUp);
}
