using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Notices when a match gets on no more. A turn that lasts too long makes all clients note in their logs how it stands, for players who send
/// them later; when nothing at all is decided for long, somebody's screen is stuck, and whoever doesn't wait for another player shows the match
/// anew. The room's master sees to both.
/// </summary>
public sealed class MatchWatch : Entity
{
    /// <summary>Seconds, for windows and animations around a player's time.</summary>
    const double FIRST_TURN_TIMER_OFFSET = 15;

    const double FREEZE_CHECK_INTERVAL = 1,
        FREEZE_CHECK_COOLDOWN = 5,
        FREEZE_TURN_THRESHOLD = 50;

    readonly GameplayManager _match;
    readonly GameplayMessaging _messages;
    readonly TimeSpan _turnTimerDuration;
    readonly IDisposable[] _subscriptions;
    readonly Routine _freezeTurnObserverRoutine;
    Routine? _playerTurnTimerController;
    double _timeSinceLastDecision;
    bool _hasNoted;

    /// <param name="turn">A player's time.</param>
    public MatchWatch(GameplayManager match, GameplayMessaging messages, TimeSpan turn)
        : base(match.Context)
    {
        _match = match;
        _messages = messages;
        _turnTimerDuration = turn + TimeSpan.FromSeconds(FIRST_TURN_TIMER_OFFSET);
        _subscriptions =
        [
            messages.Observe(MessageCode.ForceReconnectRequest, message => OnForceReconnectRequest(message.SenderID)),
            messages.Observe(MessageCode.RequestSendLog, message => OnRequestSendLog(message.SenderID)),
        ];
        match.History.AddedModification += OnDecision;
        _freezeTurnObserverRoutine = CoroutineManager.StartCoroutine(ObserveFreezeTurns());
    }

    /// <summary>The match stands still, maybe because of this client's screen.</summary>
    public event Action? Frozen;

    /// <summary>Somebody has to decide: his time begins.</summary>
    public void OnActivePlayerChanged(Player? player)
    {
        Log.Info(
            $"OnActivePlayerChanged (id: {player?.Id ?? "NONE"}, slot: {player?.NetPlayer.SlotIndex ?? -1}). timer duration: {_turnTimerDuration}"
        );
        if (_playerTurnTimerController != null)
            Log.Info("Stoping turn timer controller");
        _playerTurnTimerController?.Stop();
        _hasNoted = false;
        // What is shown before he is asked doesn't shorten his time.
        _timeSinceLastDecision = 0;
        _match.GameView?.WhenShown(() => _timeSinceLastDecision = 0);
        Log.Info("Starting turn timer controller");
        _playerTurnTimerController = CoroutineManager.WaitFor(_turnTimerDuration, () =>
        {
            _playerTurnTimerController = null;
            if (IsWatching)
                _messages.SendEvent(MessageCode.RequestSendLog, null, EventReceivers.All);
        });
    }

    public void Release()
    {
        foreach (var subscription in _subscriptions)
            subscription.Dispose();
        _match.History.AddedModification -= OnDecision;
        _freezeTurnObserverRoutine.Stop();
        _playerTurnTimerController?.Stop();
    }

    bool IsPlaying => _match is { GameView: not null, IsGameOver: false };

    bool IsWatching => IsPlaying && _match.IsMaster;

    /// <summary>Seconds without a decision that somebody's screen must be stuck for. A player may take all his time.</summary>
    double FreezeLimit => Math.Max(FREEZE_TURN_THRESHOLD, _turnTimerDuration.TotalSeconds);

    void OnDecision(ModelModification entry) => _timeSinceLastDecision = 0;

    IEnumerator ObserveFreezeTurns()
    {
        bool wasPlaying = false;
        while (true)
        {
            yield return Wait.RealSeconds(FREEZE_CHECK_INTERVAL);
            var (isPlaying, isWatching) = (IsPlaying, IsWatching);
            if (isPlaying && !wasPlaying)
                Log.Info("Starting to observe for freeze turns");
            _timeSinceLastDecision = isPlaying && wasPlaying ? _timeSinceLastDecision + FREEZE_CHECK_INTERVAL : 0;
            wasPlaying = isPlaying;
            if (_timeSinceLastDecision <= FreezeLimit || !isWatching)
                continue;
            Log.Error($"No decision were broadcasted in the last {_timeSinceLastDecision}, sending reconnect request to other players");
            _messages.SendEvent(MessageCode.ForceReconnectRequest, null, EventReceivers.Others);
            TellFrozen();
            yield return Wait.RealSeconds(FREEZE_CHECK_COOLDOWN);
        }
    }

    void OnForceReconnectRequest(string sender)
    {
        if (_match.IsMaster)
            Log.Error("Received force reconnect request, while I am the master, ignoring it");
        else if (sender != _match.RoomSettings.MasterClientId)
            Log.Error(
                $"Received force reconnect request from player {sender}, master id is {_match.RoomSettings.MasterClientId}, ignoring it"
            );
        // Else he could take everybody's windows away, and with them their decisions: whoever is asked has his whole time.
        else if (_timeSinceLastDecision < _turnTimerDuration.TotalSeconds)
            Log.Error("Received force reconnect request, while the match goes on, ignoring it");
        else
            TellFrozen();
    }

    void TellFrozen()
    {
        _timeSinceLastDecision = 0;
        // A slow rival comes no sooner when the board is made anew.
        if (_match.Decisions.Request is not { Player: { PlayerBehaviour: null, NetPlayer.IsLocal: false } })
            Frozen?.Invoke();
    }

    void OnRequestSendLog(string sender)
    {
        if (sender != _match.RoomSettings.MasterClientId)
        {
            Log.Error($"Received a request for logs from player {sender}, master id is {_match.RoomSettings.MasterClientId}, ignoring it");
            return;
        }
        if (_hasNoted)
            return;
        _hasNoted = true;
        const string line = "---------------------------";
        var seats = _match.RoomSettings.RoomPlayersSettings.RoomPlayerInfos;
        Log.Info(
            $"Send Log Request was received from player with Id: {sender}\nPlayers info\n\n"
                + string.Concat(seats.Select(seat => $"{line}\n{seat}\n{line}\n"))
        );
        Log.Info(_match.GetRecord());
    }
}
