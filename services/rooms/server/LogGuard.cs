namespace Mercavia.Services;

/// <summary>
/// Keeps out of a room's log what its match never asked for: whoever comes back, and whoever judges the match, has to go through all of it.
/// </summary>
/// <remarks>
/// A match takes one decision at a time. A few more come from honest players, too: several answer for somebody idle, and who was cut off
/// decides anew.
/// </remarks>
sealed class LogGuard(Room room)
{
    /// <summary>
    /// In bytes: of one entry, of all by one user, and of what he has said lately in all rooms, which are kept for a while. A match takes a few kilobytes.
    /// </summary>
    const int MaxLength = 64 << 10,
        MaxSent = 512 << 10,
        MaxSentOfAll = 4 * MaxSent;

    /// <summary>The same of all by one guest of a lobby, who only says who he is: few could fill the log there, and nobody else came in.</summary>
    const int MaxOfGuest = 48 << 10;

    /// <summary>In bytes: what each decision adds to that. It takes half of it, and who has bots at his table decides for them, too.</summary>
    const int DecisionLength = 600;

    /// <summary>
    /// For who is away the others answer. When he is back in a moment, that comes too late to count. So many decisions each return excuses, and all of
    /// them so many times what anybody has to spare: two who mean harm could excuse each other.
    /// </summary>
    const int ExcusedByReturn = 2,
        MostExcused = 3;

    /// <summary>So many times what he has to spare somebody may send until the referee has answered. Nobody waits for him.</summary>
    const int WhileCounting = 4;

    readonly Dictionary<string, Share> _shares = [];
    readonly LimitWatch _limits = room.Context.Limits;

    int _returns;

    // Decisions of everybody that were let in, and how many the match had taken by the last answer, and came since it was asked, the refused ones too.
    int _heard,
        _taken,
        _sinceAsked;

    // Let in when it was asked. Without a new one it has taken none, either.
    int _heardBefore = -1;

    // Null while nobody counts.
    Task<int>? _count;

    /// <summary>False when the user has said so much that he can only mean harm. Nobody should hear it then.</summary>
    /// <param name="isGuest">He sits in a lobby that somebody else leads.</param>
    /// <param name="isHost">He leads one: he may try out bots and their pawns for as long as he likes.</param>
    public bool Take(string userId, int length, bool isGuest = false, bool isHost = false)
    {
        var share = ShareOf(userId);
        if (!isHost && ++share.Entries > _limits.Now.LogEntries)
        {
            _limits.Note(nameof(ServerLimits.LogEntries), userId);
            return false;
        }
        return share.Take(length, FindMost(share, isGuest)) && room.Context.Matches.Logged.Add(userId, room.Now, length) <= MaxSentOfAll;
    }

    /// <summary>The same for a decision. False also when he has sent more of them than he can have been asked for.</summary>
    /// <param name="copyLog">Null before there is a match.</param>
    public bool TakeDecision(string userId, int length, Func<MatchLog>? copyLog)
    {
        var share = ShareOf(userId);
        int spare = _limits.Now.SpareDecisions;
        spare += Math.Min((_returns - share.Returns) * ExcusedByReturn, MostExcused * spare);
        // To play a match again takes milliseconds: not for each decision of somebody who means harm.
        bool isNews = ++_sinceAsked >= _limits.Now.SpareDecisions / 10 && _heard != _heardBefore;
        if (isNews && _count == null && share.Decisions >= spare + _taken && copyLog != null)
            (_count, _sinceAsked, _heardBefore) = (CountTaken(copyLog()), 0, _heard);
        if (_count is { IsCompleted: true })
            (_taken, _count) = (_count.Result, null);
        if (room.Context.Matches.CountDecisions != null && share.Decisions >= (_count == null ? 1 : WhileCounting) * spare + _taken)
        {
            _limits.Note(nameof(ServerLimits.SpareDecisions), userId);
            return false;
        }
        share.Decisions++;
        _heard++;
        return share.Take(length, FindMost(share, isGuest: false))
            && room.Context.Matches.Logged.Add(userId, room.Now, length) <= MaxSentOfAll;
    }

    int FindMost(Share share, bool isGuest) =>
        // Nobody says anything there but what he plays.
        room.Table.HasPrice
            ? MaxOfGuest + share.Decisions * DecisionLength
        : isGuest ? MaxOfGuest
        : MaxSent + share.Decisions * DecisionLength;

    /// <summary>Somebody has come back into the match.</summary>
    public void NoteReturn(string userId)
    {
        _returns++;
        ShareOf(userId).Returns++;
    }

    /// <summary>How many decisions of players the match has taken so far.</summary>
    public async Task<int> CountTaken(MatchLog log)
    {
        int heard = _heard;
        return room.Context.Matches.CountDecisions is { } count ? await count(log).ConfigureAwait(false) ?? heard : heard;
    }

    Share ShareOf(string userId)
    {
        if (!_shares.TryGetValue(userId, out var share))
            _shares[userId] = share = new Share();
        return share;
    }

    /// <summary>What one user has added.</summary>
    sealed class Share
    {
        int _length;

        public int Entries { get; set; }

        public int Decisions { get; set; }

        public int Returns { get; set; }

        public bool Take(int length, int most) => length <= MaxLength && (_length += length) <= most;
    }
}
