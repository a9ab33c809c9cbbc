using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Brings this client back into a match that is under way, once the room has given it its seat again: the master lets it in, its board plays
/// again what the room's own log says, and the others learn that its seats are played here.
/// </summary>
public sealed class MatchReturn : Entity, IDisposable
{
    /// <summary>So often each master is asked.</summary>
    const int MaxEventsSent = 5;

    /// <summary>Seconds from one question to the next.</summary>
    const double SendEventDelay = 1;

    /// <summary>Seconds after which the log is asked for again.</summary>
    const double LogDelay = 3;

    const double CheckInterval = .1;

    /// <summary>Seconds until nobody will answer any more. A master may be playing the match anew himself.</summary>
    const double Patience = 20;

    /// <summary>Seconds after which this client comes back without a word from the master.</summary>
    const double PatienceWithMaster = 5;

    readonly RoomSettings _room;
    readonly GameplayMessaging _messages;
    readonly PlayerDecisionReceiver _decisions;
    readonly IDisposable[] _subscriptions;
    readonly Routine _routine;

    int _eventsSent;
    int? _askedAt;
    long _askedAtTime;
    MatchLog? _log;
    bool _isAllowed;
    bool _isDeclined;
    bool _hasHistory;

    /// <param name="decisions">The log for the board to come.</param>
    public MatchReturn(IContext context, RoomSettings room, GameplayMessaging messages, PlayerDecisionReceiver decisions)
        : base(context)
    {
        _room = room;
        _messages = messages;
        _decisions = decisions;
        _subscriptions =
        [
            messages.Observe(MessageCode.ReturnPlayers, OnAsked),
            messages.Observe<HistoryContainer>(MessageCode.DecisionsHistoryObtained, OnHistory),
            messages.Observe<string[]>(MessageCode.ReconnectDeclined, OnDeclined),
        ];
        messages.LogReceived += OnLog;
        room.MasterSwitched += OnMasterSwitched;
        decisions.CaughtUp += OnCaughtUp;
        _routine = CoroutineManager.StartCoroutine(Run());
    }

    /// <summary>The decisions are there: make the board now and let it hurry.</summary>
    public event Action<LogHearing>? HistoryObtained;

    /// <summary>The board waits for the same decision as everybody's. Make the view and the behaviours, and ask the turn anew.</summary>
    public event Action? Completed;

    /// <summary>There is no way back: the master refused, or nobody answered.</summary>
    public event Action? Failed;

    public void Dispose()
    {
        _routine.Stop();
        _messages.LogReceived -= OnLog;
        _room.MasterSwitched -= OnMasterSwitched;
        _decisions.CaughtUp -= OnCaughtUp;
        _room.PlayerPropertiesChanged -= OnSeatsChanged;
        foreach (var subscription in _subscriptions)
            subscription.Dispose();
    }

    bool HasSeat => _room.RoomPlayersSettings.GetRoomPlayerInfo(_room.MyPlayerId) != null;

    IEnumerator Run()
    {
        // Everybody knows this client's seats when it does.
        for (int checks = 1; !HasSeat && checks * CheckInterval < Patience; checks++)
        {
            yield return Wait.Seconds(CheckInterval);
            // The number that it had last may never have reached anybody.
            if (!HasSeat && checks % (int)(SendEventDelay / CheckInterval) == 0 && _room.FindOwnSeat() is { } seat)
                _room.ChangePlayerId(seat.Id!);
        }
        if (!HasSeat)
        {
            Fail("Can't return to the game. There is no seat for this client");
            yield break;
        }
        for (double time = 0; time < Patience && !_hasHistory; time += SendEventDelay)
        {
            if (_eventsSent++ < MaxEventsSent)
                Ask();
            // Whose line breaks again and again gets it a little later. Over a slow one it may still be on its way.
            if (_askedAt != null && _log == null && time % LogDelay == LogDelay - SendEventDelay)
                _messages.RequestLog();
            yield return Wait.Seconds(SendEventDelay);
            // He may be gone, or wish that this client were.
            _isAllowed |= time >= PatienceWithMaster || _messages.IsMasterClient;
            Begin();
        }
        if (!_hasHistory)
            Fail("Can't return to the game. Nobody answered");
    }

    void Ask()
    {
        _room.ChooseOtherMasterClient();
        string[] ids = [.. _room.RoomPlayersSettings.GetSeatsOf(_room.MyPlayerId).Select(seat => seat.Id!)];
        Log.Info("Sending ReturnPlayers event");
        _messages.SendEvent(MessageCode.ReturnPlayers, PhotonSerializer.Serialize(ids), EventReceivers.All);
    }

    // The new one hasn't listened so far.
    void OnMasterSwitched() => _eventsSent = 0;

    // All hear it at the same point: what came before is in the log.
    void OnAsked(GameplayEventData message)
    {
        if (message.SenderID != _room.MyPlayerId || _askedAt != null)
            return;
        (_askedAt, _askedAtTime) = (message.Place, message.Time);
        _decisions.Forget();
        _messages.RequestLog();
    }

    void OnLog(MatchLog log)
    {
        // The room may have asked for one before.
        if (_askedAt == null)
            return;
        _log ??= log;
        Begin();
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
        if (_hasHistory || sender != _room.MasterClientId)
            return;
        if (history.TargetPlayerId != _room.MyPlayerId)
        {
            Log.Info($"Wrong id {history.TargetPlayerId} ({_room.MyPlayerId} expected)");
            return;
        }
        _isAllowed = true;
        Begin();
    }

    void OnDeclined(string sender, string[] playerIds)
    {
        _isDeclined |= sender == _room.MasterClientId && playerIds.Contains(_room.MyPlayerId);
        Begin();
    }

    void Begin()
    {
        // Without a seed it's still about to begin.
        if (_hasHistory || _log == null || _askedAt is not { } place || _room.Seed == null || !_isAllowed && !_isDeclined)
            return;
        using var hearing = new LogHearing(Context, _log, until: place);
        if (hearing.Decisions == null || _isDeclined && IsTooLate(hearing))
        {
            Fail("Can't return to this particular game. Reconnect was declined");
            return;
        }
        _hasHistory = true;
        _decisions.Load(hearing.Decisions);
        HistoryObtained?.Invoke(hearing);
    }

    // The master can't say so of somebody who isn't.
    bool IsTooLate(LogHearing hearing)
    {
        var limit = Defs?.ReconnectionTimeInterval ?? TimeSpan.Zero;
        return limit > TimeSpan.Zero
            && _room.RoomPlayersSettings.GetRoomPlayerInfo(_room.MyPlayerId) is { } seat
            && hearing.FindLoss(seat.SlotIndex) is { } loss
            && _askedAtTime - loss > limit.TotalMilliseconds;
    }

    void Fail(string reason)
    {
        Log.Error(reason);
        Dispose();
        Failed?.Invoke();
    }
}
