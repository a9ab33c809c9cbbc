namespace Mercavia;

/// <summary>
/// How long a match waits for a player: by the service's clock and from its log alone, so that all clients agree when somebody else may answer for him.
/// </summary>
/// <param name="clock">Of this machine. It only tells when to complain.</param>
sealed class Patience(GameplayMessaging messages, TimeProvider clock)
{
    /// <summary>
    /// A player may keep the others waiting for a turn's time, with all that is shown around it; and for this part of it when he didn't decide the last
    /// time.
    /// </summary>
    const double Little = .4;

    /// <summary>
    /// Milliseconds in which somebody who was cut off may find his line before the rules play for him, and then from any decision to his next: nobody
    /// hurries through a match while others are away.
    /// </summary>
    const int TimeToReturn = 6000,
        Pause = 2000,
        LongestPause = 7000;

    /// <summary>
    /// Milliseconds in which a decision is shown, and that screens may be behind at most: nobody loses his time to rivals who decide faster than people
    /// can see it.
    /// </summary>
    const int Shown = 3500,
        MostBehind = 30_000;

    /// <summary>Milliseconds after which somebody counts as back. Who is away again before that, and has decided nothing, gets no new time.</summary>
    const int TimeToSettle = 60_000;

    /// <summary>Milliseconds after which somebody is answered for again when that hasn't come.</summary>
    const int Again = 4000;

    // Seats whose players didn't decide the last time.
    readonly HashSet<int> _idle = [];

    // By their seats, since when somebody has been cut off, as if he had been away all at once, and since when he is back; null while he isn't.
    readonly Dictionary<int, (long Since, long? Back)> _absences = [];

    // When somebody decided last, and when people have seen it.
    long? _decidedAt,
        _seenAt;
    (DecisionRequest? Request, long Time) _complained;
    (long Time, long Timestamp) _heardLast;

    /// <summary>Begins again for a new board.</summary>
    public void Clear()
    {
        _idle.Clear();
        _absences.Clear();
        (_decidedAt, _seenAt) = (null, null);
    }

    /// <summary>Somebody complains. Where nobody has decided anything yet, the time counts from the first who does.</summary>
    public void Begin(long time) => _decidedAt ??= time;

    public void NoteDecision(long time)
    {
        _seenAt = Math.Clamp((_seenAt ?? time) + Shown, time, time + MostBehind);
        _decidedAt = time;
    }

    /// <summary>He has decided himself, maybe too late: he is there.</summary>
    public void Forgive(Player player) => _idle.Remove(player.NetPlayer.SlotIndex);

    /// <summary>His decision holds. Unless it was his last word, he is back for good.</summary>
    public void NoteBack(Player player)
    {
        if (!IsAway(player))
            _absences.Remove(player.NetPlayer.SlotIndex);
    }

    /// <summary>Who is here may have changed.</summary>
    public void NoteAway(IBoardManager board, long time)
    {
        foreach (var player in board.PlayersHolder.Players)
        {
            int slot = player.NetPlayer.SlotIndex;
            bool wasAway = _absences.TryGetValue(slot, out var absence);
            player.MissingSince = null;
            if (!IsAway(player))
            {
                if (wasAway)
                    _absences[slot] = absence with { Back = absence.Back ?? time };
                continue;
            }
            // Only the time counts in which he really was away.
            absence =
                !wasAway || time >= absence.Back + TimeToSettle ? (time, null) : (absence.Since + time - (absence.Back ?? time), null);
            _absences[slot] = absence;
            player.MissingSince = absence.Since;
        }
    }

    /// <summary>Whether others may answer for him by now.</summary>
    public bool IsOver(DecisionRequest request, long time)
    {
        // Who has said farewell wants no more of it.
        if (request.Player.PlayerState == PlayerState.Left)
            return true;
        if (_absences.TryGetValue(request.Player.NetPlayer.SlotIndex, out var absence) && absence.Back == null)
        {
            // Nor do rivals who decide at once: all that has been decided is shown first.
            long decided = _decidedAt ?? 0;
            long next = Math.Clamp((_seenAt ?? 0) - Shown + Pause, decided + Pause, decided + LongestPause);
            return time >= Math.Max(absence.Since + TimeToReturn, next);
        }
        double turns = _idle.Contains(request.Player.NetPlayer.SlotIndex) ? Little : 1;
        return time - (_seenAt ?? _decidedAt ?? 0) >= turns * request.Config.Board.PlayedTime.LongestStep.TotalMilliseconds;
    }

    /// <summary>
    /// Whether the rules decide when his answer doesn't come. Who is slow once finds everything as he left it. Who is so again plays as if he weren't there.
    /// </summary>
    public bool IsByRules(Player player) => IsAway(player) || _idle.Contains(player.NetPlayer.SlotIndex);

    /// <summary>The match has gone on without his answer.</summary>
    public void NoteMissed(Player player)
    {
        if (!IsAway(player))
            _idle.Add(player.NetPlayer.SlotIndex);
    }

    /// <summary>Whether this client should answer for him now. For who is away the master does; if he doesn't, the others do.</summary>
    public bool HasToComplain(DecisionRequest request)
    {
        bool isAway = IsAway(request.Player);
        if (!isAway && _decidedAt == null)
            return false;
        // The machine's clock may be wrong.
        if (_heardLast.Time != messages.Time)
            _heardLast = (messages.Time, clock.GetTimestamp());
        long now = _heardLast.Time + (long)clock.GetElapsedTime(_heardLast.Timestamp).TotalMilliseconds;
        long turn = isAway && !messages.IsMasterClient ? Again : 0;
        if (!IsOver(request, now - turn) || _complained.Request == request && now < _complained.Time + Again)
            return false;
        _complained = (request, now);
        return true;
    }

    static bool IsAway(Player player) => player.PlayerState is PlayerState.Disconnected or PlayerState.Left;
}
