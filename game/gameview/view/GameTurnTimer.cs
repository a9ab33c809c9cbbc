namespace Mercavia;

/// <summary>Counts the time that a player has for his turn, as the panels show it.</summary>
public sealed class GameTurnTimer
{
    /// <summary>From here on there is need for haste.</summary>
    const float REMAINING_RATIO_THRESHOLD = 1 / 3f;

    /// <summary>Seconds from a decision until the next one is asked for: so long it takes to show what came of it.</summary>
    const double Showing = 4;

    /// <summary>Whoever comes back in his own turn has this share of its time at least.</summary>
    const double LeastShare = .5;

    readonly ITimeline _timeline;
    readonly double _duration;
    Player? _player;
    double _startTime,
        _passed;
    bool _isEnabled = true,
        _isRunning,
        _hasPassedThreshold;

    public GameTurnTimer(ITimeline timeline, TimeSpan turnDuration)
    {
        _timeline = timeline;
        _duration = turnDuration.TotalSeconds;
        timeline.TimeTick += OnTick;
    }

    /// <summary>Tells the place of a player's panel, and the share of his time that is left.</summary>
    public event Action<int, float>? ProgressChanged;

    /// <summary>Little time is left to the player at this place.</summary>
    public event Action<int>? ProgressAlmostEnded;

    public event Action<Player>? ProgressEnded;

    public void Enable() => _isEnabled = true;

    /// <summary>The lesson gives all the time in the world.</summary>
    public void Disable() => _isEnabled = false;

    /// <summary>The next player to be counted thinks already: this view comes late.</summary>
    /// <param name="sinceDecision">Since the last one before.</param>
    public void Join(TimeSpan sinceDecision) => _passed = Math.Max(0, sinceDecision.TotalSeconds - Showing);

    /// <summary>Counts from the start for a player, whoever was counted before.</summary>
    public void Start(Player player)
    {
        double passed = Math.Min(_passed, player.IsLocalPerson ? _duration * LeastShare : _duration - 1);
        (_player, _startTime, _passed) = (player, _timeline.GetCurrentTime() - passed, 0);
        (_isRunning, _hasPassedThreshold) = (true, false);
    }

    public void Stop()
    {
        if (_player != null)
            ProgressChanged?.Invoke(_player.PlaceInView, 0);
        _isRunning = false;
    }

    /// <summary>Seconds since the player's turn began, also when it is over.</summary>
    public double GetTimeElapsed() => _timeline.GetCurrentTime() - _startTime;

    /// <summary>Below 0 when the turn is over.</summary>
    public double GetTimeRemaining() => _duration - GetTimeElapsed();

    float GetRemainingRatio() => (float)(GetTimeRemaining() / _duration);

    void OnTick()
    {
        if (!_isRunning || !_isEnabled || _player is not { } player)
            return;
        float left = GetRemainingRatio();
        if (!_hasPassedThreshold && left <= REMAINING_RATIO_THRESHOLD)
        {
            _hasPassedThreshold = true;
            ProgressAlmostEnded?.Invoke(player.PlaceInView);
        }
        if (left > 0)
        {
            ProgressChanged?.Invoke(player.PlaceInView, left);
            return;
        }
        Stop();
        ProgressEnded?.Invoke(player);
    }
}
