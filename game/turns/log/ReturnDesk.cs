using Mercavia.Services;

namespace Mercavia;

/// <summary>Takes players back into the running match. All clients listen to them; the master answers, with the match's decisions.</summary>
public sealed class ReturnDesk : IDisposable
{
    readonly IBoardManager _board;
    readonly DecisionLog _decisions;
    readonly GameplayMessaging _messages;
    readonly LostSeats _lost;
    readonly IDisposable _subscription;

    public ReturnDesk(IBoardManager board, DecisionLog decisions, GameplayMessaging messages, LostSeats lost)
    {
        _board = board;
        _decisions = decisions;
        _messages = messages;
        _lost = lost;
        _subscription = messages.Observe(MessageCode.ReturnPlayers, message => OnReturn(message.Sender));
    }

    public void Dispose() => _subscription.Dispose();

    void OnReturn(string playerId)
    {
        var room = _board.RoomSettings;
        if (room.MasterPlayerId != room.MyPlayerId)
            return;
        var player = _board.PlayersHolder.Players.FirstOrDefault(player => player.Id == playerId);
        if (player is not { PlayerState: PlayerState.Reconnecting, IsBankrupt: false } || !_lost.MayReturn(player.NetPlayer.SlotIndex))
        {
            _board.Context.World.Log.Error($"{playerId} can't return: {player}");
            _messages.SendEvent(MessageCode.ReconnectDeclined, Wire.Serialize<string[]>([playerId]), EventReceivers.Others);
            return;
        }
        // The master has played them so far.
        foreach (var seat in room.GetSeatsOf(playerId))
        {
            var taken = _board.PlayersHolder.GetPlayerById(seat.Id)!;
            taken.PlayerBehaviour?.Release();
            taken.PlayerBehaviour = null;
        }
        _lost.Send();
        var history = new HistoryContainer(playerId, _board.TimeProgress.CurrentValue, _decisions.History);
        _messages.SendEvent(MessageCode.DecisionsHistoryObtained, Wire.Serialize(history), EventReceivers.Others);
    }
}
