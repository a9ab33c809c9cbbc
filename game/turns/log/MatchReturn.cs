using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Brings this client back into a match that is under way, once the room has given it its seat again: it gets all decisions from the
/// master, its board plays them again, and the others learn that its seats are played here.
/// </summary>
public sealed class MatchReturn : Entity, IDisposable
{
    /// <summary>So often each master is asked.</summary>
    const int MaxEventsSent = 5;

    /// <summary>Seconds from one question to the next.</summary>
    const double SendEventDelay = 1;

    const double CheckInterval = .1;

    /// <summary>Seconds until nobody will answer any more. A master may be playing the match anew himself.</summary>
    const double Patience = 20;

    readonly RoomSettings _room;
    readonly GameplayMessaging _messages;
    readonly PlayerDecisionReceiver _decisions;
    readonly IDisposable[] _subscriptions;
    readonly Routine _routine;

    int _eventsSent;
    bool _hasAsked;
    bool _hasHistory;
    int[] _seats = [];

    /// <param name="decisions">The log for the board to come.</param>
    public MatchReturn(IContext context, RoomSettings room, GameplayMessaging messages, PlayerDecisionReceiver decisions)
        : base(context)
    {
        _room = room;
        _messages = messages;
        _decisions = decisions;
        _subscriptions =
        [
            messages.Observe(MessageCode.ReturnPlayers, message => OnAsked(message.SenderID)),
            messages.Observe<int[]>(MessageCode.SeatHistory, (sender, seats) => _seats = sender == room.MasterPlayerId ? seats : _seats),
            messages.Observe<HistoryContainer>(MessageCode.DecisionsHistoryObtained, OnHistory),
            messages.Observe<string[]>(MessageCode.ReconnectDeclined, OnDeclined),
        ];
        room.MasterSwitched += OnMasterSwitched;
        decisions.CaughtUp += OnCaughtUp;
        _routine = CoroutineManager.StartCoroutine(Run());
    }

    /// <summary>The decisions are there: make the board now and let it hurry. Tells what is left of the match's time.</summary>
    public event Action<TimeSpan>? HistoryObtained;

    /// <summary>The board waits for the same decision as everybody's. Make the view and the behaviours, and ask the turn anew.</summary>
    public event Action? Completed;

    /// <summary>There is no way back: the master refused, or nobody answered.</summary>
    public event Action? Failed;

    public void Dispose()
    {
        _routine.Stop();
        _room.MasterSwitched -= OnMasterSwitched;
        _decisions.CaughtUp -= OnCaughtUp;
        _room.PlayerPropertiesChanged -= OnSeatsChanged;
        foreach (var subscription in _subscriptions)
            subscription.Dispose();
    }

    IEnumerator Run()
    {
        // Everybody knows this client's seats when it does.
        for (
            double time = 0;
            time < Patience && _room.RoomPlayersSettings.GetRoomPlayerInfo(_room.MyPlayerId) == null;
            time += CheckInterval
        )
            yield return Wait.Seconds(CheckInterval);
        for (double time = 0; time < Patience && !_hasHistory; time += SendEventDelay)
        {
            if (_eventsSent++ < MaxEventsSent)
                Ask();
            yield return Wait.Seconds(SendEventDelay);
        }
        if (!_hasHistory)
            Fail("Can't return to the game. Nobody answered");
    }

    void Ask()
    {
        _room.ChooseOtherMasterClient();
        string[] ids = [.. _room.GetSeatsOf(_room.MyPlayerId).Select(seat => seat.Id!)];
        Log.Info("Sending ReturnPlayers event");
        _messages.SendEvent(MessageCode.ReturnPlayers, PhotonSerializer.Serialize(ids), EventReceivers.All);
    }

    // The new one hasn't listened so far.
    void OnMasterSwitched() => _eventsSent = 0;

    // All hear it at the same point: who answers knows what came before.
    void OnAsked(string sender)
    {
        if (sender != _room.MyPlayerId || _hasAsked)
            return;
        _hasAsked = true;
        _decisions.Forget();
    }

    void OnCaughtUp()
    {
        _room.TakeSeats();
        _room.PlayerPropertiesChanged += OnSeatsChanged;
    }

    // Until then nobody expects decisions from here.
    void OnSeatsChanged()
    {
        if (_room.RoomPlayersSettings.GetRoomPlayerInfo(_room.MyPlayerId) is not { State: PlayerState.Connected })
            return;
        Dispose();
        Completed?.Invoke();
    }

    void OnHistory(string sender, HistoryContainer history)
    {
        if (_hasHistory || sender != _room.MasterPlayerId)
            return;
        if (history.TargetPlayerId != _room.MyPlayerId)
        {
            Log.Info($"Wrong id {history.TargetPlayerId} ({_room.MyPlayerId} expected)");
            return;
        }
        if (!_decisions.Load(history.DecisionContainers, _seats))
        {
            Fail("Can't return to the game. The decisions are damaged, or of another match");
            return;
        }
        Log.Info("Recieved decisions History\n" + string.Join('\n', history.DecisionContainers.GetModelModifications()));
        _hasHistory = true;
        HistoryObtained?.Invoke(history.RemainingTime);
    }

    void OnDeclined(string sender, string[] playerIds)
    {
        if (sender == _room.MasterPlayerId && playerIds.Contains(_room.MyPlayerId))
            Fail("Can't return to this particular game. Reconnect was declined");
    }

    void Fail(string reason)
    {
        Log.Error(reason);
        Dispose();
        Failed?.Invoke();
    }
}
