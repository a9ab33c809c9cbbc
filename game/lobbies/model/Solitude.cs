using Mercavia.Engine;

namespace Mercavia;

/// <summary>Tells people for whom nobody comes that somebody may play for less: the server's own players always do.</summary>
/// <param name="onChanged">It's so since now.</param>
sealed class Solitude(IContext context, Action onChanged) : Entity(context)
{
    /// <summary>Seconds after which they hear it again, for another stake. The server's own players come sooner, if they do.</summary>
    const float Doubt = 30;

    Routine? _end;

    // For how many seconds they have waited for it in all, however often others have come and gone.
    (int Stake, bool IsSearching) _sought;
    double _waited,
        _stoppedAt;

    // Null while they don't.
    double? _since;
    bool _hasDoubts;

    /// <summary>Nobody has come for long who plays for that.</summary>
    public bool IsLong { get; private set; }

    /// <summary>At another table.</summary>
    public void Begin()
    {
        Stop();
        (_sought, _hasDoubts) = (default, false);
    }

    /// <param name="stake">For which they wait for others; 0 while they don't.</param>
    /// <param name="isSearching">They wait for rivals, not a host for his friend.</param>
    public void Update(int stake, bool isSearching)
    {
        if (_since == null ? stake == 0 : _sought == (stake, isSearching))
            return;
        Stop();
        if (stake == 0)
            return;
        if (_sought != (stake, isSearching) || World.Clock.RealTime > _stoppedAt + Doubt)
            (_sought, _waited) = ((stake, isSearching), 0);
        _since = World.Clock.RealTime;
        if (stake > Services.Residents.SmallStake)
            _end = CoroutineManager.WaitForSeconds((float)Math.Max(0, (_hasDoubts ? Doubt : LobbyModel.Patience) - _waited), () =>
            {
                IsLong = _hasDoubts = true;
                onChanged();
            });
    }

    public void Stop()
    {
        _end?.Stop();
        if (_since is { } since)
            (_waited, _stoppedAt) = (_waited + World.Clock.RealTime - since, World.Clock.RealTime);
        (_since, IsLong) = (null, false);
    }
}
