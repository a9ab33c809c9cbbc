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
    const int MaxQuestions = 15;
    const double QuestionInterval = 1;

    readonly RoomSettings _room;
    readonly GameplayMessaging _messages;
    readonly DecisionLog _decisions;
    readonly IDisposable[] _subscriptions;
    readonly Routine _routine;

    bool _hasHistory;

    /// <param name="decisions">The log for the board to come.</param>
    public MatchReturn(IContext context, RoomSettings room, GameplayMessaging messages, DecisionLog decisions)
        : base(context)
    {
        _room = room;
        _messages = messages;
        _decisions = decisions;
        _subscriptions =
        [
            messages.Observe<HistoryContainer>(MessageCode.DecisionsHistoryObtained, OnHistory),
            messages.Observe<string[]>(MessageCode.ReconnectDeclined, OnDeclined),
        ];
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
        _decisions.CaughtUp -= OnCaughtUp;
        _room.PlayerPropertiesChanged -= OnSeatsChanged;
        foreach (var subscription in _subscriptions)
            subscription.Dispose();
    }

    IEnumerator Run()
    {
        // Listeners come first.
        yield return null;
        for (int i = 0; !_hasHistory; i++)
        {
            if (i == MaxQuestions)
            {
                Fail("nobody answered");
                yield break;
            }
            _room.ChooseOtherMasterClient();
            string[] ids = [.. _room.GetSeatsOf(_room.MyPlayerId).Select(seat => seat.Id!)];
            _messages.SendEvent(MessageCode.ReturnPlayers, Wire.Serialize(ids), EventReceivers.All);
            yield return Wait.Seconds(QuestionInterval);
        }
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
        if (_hasHistory || sender != _room.MasterPlayerId || history.TargetPlayerId != _room.MyPlayerId)
            return;
        Log.Info($"Received {history.DecisionContainers.Count} decisions");
        if (!_decisions.Load(history.DecisionContainers))
        {
            Fail("the decisions are damaged, or of another match");
            return;
        }
        _hasHistory = true;
        HistoryObtained?.Invoke(history.RemainingTime);
    }

    void OnDeclined(string sender, string[] playerIds)
    {
        if (sender == _room.MasterPlayerId && playerIds.Contains(_room.MyPlayerId))
            Fail("the master refused");
    }

    void Fail(string reason)
    {
        Log.Error($"Can't return to the match: {reason}");
        Dispose();
        Failed?.Invoke();
    }
}
