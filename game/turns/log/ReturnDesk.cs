/*
 * Answers requests to rejoin the match. They come through the decision receiver's ReturnRequested
 * event, raised in turn with the decisions queued before them, or at once when the game is over.
 * The handler keeps the named ids that are seats of the sender, checks his own seat, then either
 * frees his seats and announces him or declines. Both answers go to the other clients, so the ids
 * inside tell whom they concern.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Takes players back into the running match. All clients listen to them; the master answers whether they may. What was decided they read in the
/// room's own log.
/// </summary>
public sealed class ReturnDesk : Entity, IDisposable
{
    readonly IBoardManager _board;
    readonly PlayerDecisionReceiver _decisions;
    readonly GameplayMessaging _messages;
    readonly LostSeats _lost;

    public ReturnDesk(IBoardManager board, PlayerDecisionReceiver decisions, GameplayMessaging messages, LostSeats lost)
        : base(board.Context)
    {
        _board = board;
        _decisions = decisions;
        _messages = messages;
        _lost = lost;
        decisions.ReturnRequested += OnReturnPlayers;
    }

    /// <summary>
    /// Until this runs, the receiver's event keeps the desk alive and answering.
    /// </summary>
    public void Dispose() => _decisions.ReturnRequested -= OnReturnPlayers;

    void OnReturnPlayers(GameplayEventData message)
    {
        var room = _board.RoomSettings;
        // Checked at each request, so a client that becomes master later answers from then on.
        if (room.MasterClientId != room.MyPlayerId)
            return;
        if (!message.TryRead(out string[]? ids))
        {
            Log.Error("Can't deserialize ids array: it's damaged");
            Decline([message.SenderID]);
            return;
        }
        // Only for himself and those whom he plays, whomever he names.
        string[] own = [.. room.RoomPlayersSettings.GetSeatsOf(message.SenderID).Select(seat => seat.Id!).Where(id => ids.Contains(id))];
        // He has to name himself: if A also plays B, [A, B] can let him in, [B] alone declines B,
        // and [C] leaves nothing of his and declines A.
        if (own.Contains(message.SenderID) && _board.PlayersHolder.GetPlayerById(message.SenderID) is { } player && CanReturn(player))
            Return(message.SenderID);
        else
        {
            Log.Error("Reconnecting players count equals zero");
            Decline(own.Length > 0 ? own : [message.SenderID]);
        }
    }

    bool CanReturn(Player player)
    {
        bool isReconnecting = player.NetPlayer.State == PlayerState.Reconnecting;
        bool hasPermission = _lost.MayReturn(player.NetPlayer.SlotIndex);
        bool canReturn = isReconnecting && hasPermission;
        Log.Info(
            $"Player {player.Id} - {player.Color} "
                + (
                    canReturn
                        ? "can reconnect!"
                        : $"can't reconnect: playerIsReconnecting: {isReconnecting}, playerHasPermission: {hasPermission}"
                )
        );
        return canReturn;
    }

    /// <summary>
    /// Frees each seat he holds, including those his request didn't name.
    /// </summary>
    void Return(string playerId)
    {
        // The master has played them so far.
        foreach (var seat in _board.RoomSettings.RoomPlayersSettings.GetSeatsOf(playerId))
        {
            var taken = _board.PlayersHolder.GetPlayerById(seat.Id)!;
            // Released before the reference is dropped; a seat without a behaviour passes through
            // unchanged.
            taken.PlayerBehaviour?.Release();
            taken.PlayerBehaviour = null;
        }
        _lost.Send();
        Log.Info("Letting a player in again: " + playerId);
        var history = new HistoryContainer(playerId, _board.TimeProgress.CurrentValue, []);
        _messages.SendEvent(MessageCode.DecisionsHistoryObtained, PhotonSerializer.Serialize(history), EventReceivers.Others);
    }

    void Decline(string[] ids) =>
        _messages.SendEvent(MessageCode.ReconnectDeclined, PhotonSerializer.Serialize(ids), EventReceivers.Others);
}
