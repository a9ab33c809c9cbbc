using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Notices when a player's time is long over and still nothing was decided: somebody's screen is stuck. The room's master then lets all
/// clients hand in their logs and show the match anew.
/// </summary>
public sealed class MatchWatch : Entity, IDisposable
{
    /// <summary>Seconds, for windows and animations around a player's time.</summary>
    const double Grace = 15;

    const double ShortestLimit = 50;

    readonly GameplayManager _match;
    readonly GameplayMessaging _messages;
    readonly double _limit;
    readonly IDisposable _subscription;
    double _silence;

    /// <param name="turn">A player's time.</param>
    public MatchWatch(GameplayManager match, GameplayMessaging messages, TimeSpan turn)
        : base(match.Context)
    {
        _match = match;
        _messages = messages;
        _limit = Math.Max(turn.TotalSeconds + Grace, ShortestLimit);
        _subscription = messages.Observe(MessageCode.ForceReconnectRequest, message => OnRequest(message.Sender));
        match.Decisions.EntryAdded += OnDecision;
        GameLoop.Tick += OnTick;
    }

    /// <summary>The master says that the match stands still.</summary>
    public event Action? StandstillReported;

    public void Dispose()
    {
        _subscription.Dispose();
        _match.Decisions.EntryAdded -= OnDecision;
        GameLoop.Tick -= OnTick;
    }

    void OnDecision(DecisionEntry entry) => _silence = 0;

    void OnTick(object? sender, double seconds)
    {
        if (!_match.IsMaster || _match.GameView == null || _match.IsGameOver)
            _silence = 0;
        else if ((_silence += seconds) > _limit)
        {
            _silence = 0;
            Log.Error($"Nothing was decided in {_limit} s");
            _messages.SendEvent(MessageCode.ForceReconnectRequest, null, EventReceivers.All);
        }
    }

    void OnRequest(string sender)
    {
        if (sender != _match.RoomSettings.MasterPlayerId)
        {
            Log.Error($"Received force reconnect request from player {sender}, master id is {_match.RoomSettings.MasterPlayerId}, ignoring it");
            return;
        }
        if (_match.GameView == null || _match.IsGameOver)
            return;
        Log.Info(_match.GetRecord());
        LogSender.SendLog(name => Log.Info("Log was sent: " + name), () => Log.Error("Log was not sent"));
        StandstillReported?.Invoke();
    }
}
