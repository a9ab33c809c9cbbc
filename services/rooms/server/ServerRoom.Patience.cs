using System.Collections.Immutable;

namespace Mercavia.Services;

/// <summary>
/// Whom the others needn't wait for: who has kept them waiting for nothing, whose stake is missing, who leads and lets them wait, who plays no more.
/// </summary>
sealed partial class ServerRoom
{
    /// <summary>
    /// Milliseconds in which somebody who comes back, or for whom the service begins to count, says that he doesn't play as yet. Later he leaves the others
    /// in the lurch.
    /// </summary>
    const int Return = 2000;

    /// <summary>So often a user may think better of it, and come back; and to a friend.</summary>
    const int MostChanges = 2,
        MostOfFriend = 5;

    /// <summary>So often he may sit down at one table.</summary>
    const int MostVisits = 20;

    /// <summary>Milliseconds after which the service has noticed that a line is dead.</summary>
    const int LongestDeath = 8000;

    /// <summary>Milliseconds after which a master leads no longer who lets all wait that are ready; and then his heir.</summary>
    const int MasterPatience = 60_000,
        HeirPatience = 10_000;

    /// <summary>
    /// Milliseconds in which a match takes at least so many decisions: who plays answers within a minute or two, or others do it for him. Else it's
    /// broken off.
    /// </summary>
    const int Silence = 10 * 60_000,
        FewestDecisions = 3;

    /// <summary>The same where nobody pays: friends may go and eat. But it doesn't stand for days when it has long been forgotten elsewhere.</summary>
    const int FreeSilence = 12 * 3_600_000;

    // Of all who ever sat here.
    readonly Dictionary<string, Conduct> _conduct = [];

    long _residentAwaitedUntil,
        _noResidentUntil;

    // Decisions that the match had taken when it was last asked, and when it's asked again.
    int _decided;
    long _silentUntil;

    /// <summary>
    /// Whether a user should be led here who looks for any table. He isn't to one that he has given up, unless he sits there again. Nobody waits for a match,
    /// which may take long to count what is said there.
    /// </summary>
    public bool Attracts(string userId)
    {
        if (Match != null)
            return true;
        lock (_lock)
            return _seats.Exists(seat => seat.UserId == userId) || _conduct.GetValueOrDefault(userId) is not { IsWavering: true };
    }

    /// <summary>
    /// No match came about with him here, or he came and went too often: among strangers he gets no seat for a while. Nor does anybody when the match is about
    /// to begin.
    /// </summary>
    public bool IsClosedTo(string userId)
    {
        if (!HasPrice || IsForFriends || Match != null)
            return false;
        lock (_lock)
            return !_seats.Exists(seat => seat.UserId == userId) && (IsAboutToBegin || IsUnwelcome(userId));
    }

    bool IsAboutToBegin => _isBeginning || _countedSince + FullCount <= _clock.Now;

    /// <summary>Since when somebody waits here who has agreed to play. Null where nobody does.</summary>
    public long? WaitsSince
    {
        get
        {
            if (!HasPrice || Match != null)
                return null;
            lock (_lock)
                return _seats.Where(seat => IsWaiter(seat)).Min(seat => (long?)seat.WaitsSince);
        }
    }

    /// <summary>Milliseconds that somebody has waited, here and before in vain.</summary>
    long Waited =>
        _seats.Where(IsWaiter).Max(seat => _clock.Now - FindBeginning(seat) + _matches.WaitedInVain.Of(seat.UserId, _clock.Now)) ?? 0;

    /// <summary>When he began to wait for others. Friends wait for each other first.</summary>
    long? FindBeginning(RoomSeat seat) => IsForFriends ? _seekingSince : seat.WaitsSince;

    /// <summary>He gets no match for it: when he comes again, he hasn't just begun.</summary>
    void NoteWaitingInVain(RoomSeat seat)
    {
        long? end = seat.Peer == null ? seat.AwaySince : _countEnd;
        if (seat.HasAgreed && end - FindBeginning(seat) is { } time)
            _matches.WaitedInVain.Add(seat.UserId, _clock.Now, (int)time);
    }

    static bool IsWaiter(RoomSeat seat) => seat is { HasAgreed: true, Peer: not null, IsResident: false };

    /// <summary>
    /// Somebody has waited here for long, and residents would play with him. For a moment nobody else comes in another's place, and to a free one they come
    /// first: some take turns at keeping people waiting.
    /// </summary>
    public void AwaitResident()
    {
        lock (_lock)
            _residentAwaitedUntil = _clock.Now + Precedence;
    }

    /// <summary>Residents don't play with who waits here, for what is staked.</summary>
    public void ExpectNoResident()
    {
        lock (_lock)
            _noResidentUntil = _clock.Now + Precedence;
    }

    bool IsForPeople => _clock.Now < _noResidentUntil;

    bool IsForResidents => _clock.Now < _residentAwaitedUntil && HasPrice && Match == null && !IsAmongFriends;

    /// <summary>An invitation changes that.</summary>
    bool IsUnwelcome(RoomPeer peer) => _isKnown && !peer.IsResident && !_friends.Contains(peer.UserId) || IsUnwelcome(peer.UserId);

    bool IsUnwelcome(string userId) =>
        _conduct.GetValueOrDefault(userId) is { } known
        && (known.IsUnwelcome || known.Visits >= MostVisits || known.Changes > MostChangesHere);

    int MostChangesHere => IsForFriends ? MostOfFriend : MostChanges;

    Conduct FindConduct(string userId)
    {
        if (!_conduct.TryGetValue(userId, out var conduct))
            _conduct[userId] = conduct = new(_clock) { Words = new(MessagesPerSecond, () => _clock.Now, MostMessages, MessageLength) };
        return conduct;
    }

    /// <summary>He says that he plays, but hasn't the stake for it: nobody waits for him. A friend may still get it.</summary>
    public void Refuse(RoomPeer peer)
    {
        lock (_lock)
            if (
                peer.Room == this
                && Match == null
                && !_isBeginning
                && !IsOfFriendsAlone
                && _seats.Find(seat => seat.Peer == peer) is { } seat
            )
                // The first time he may have just thought better of it, over a slow line.
                SendHome(seat, isForGood: FindConduct(seat.UserId).Changes > 0);
    }

    /// <summary>The seat of somebody who waits here for a match that isn't about to begin.</summary>
    RoomSeat? FindWaiting(string userId) =>
        Match == null && !_isBeginning && _abroad == null ? _seats.Find(seat => seat.UserId == userId) : null;

    /// <summary>He plays elsewhere, or no match comes about with him: here nobody waits for him.</summary>
    public void LetGo(string userId)
    {
        // Nobody waits for what is being played in another's room.
        if (!HasPrice || Match != null)
            return;
        lock (_lock)
            if (FindWaiting(userId) is { } seat && (seat.HasAgreed || IsIdle(seat)))
            {
                NoteIfQuitting(seat);
                // To a friend he may come back; and who was still reading, once.
                SendHome(seat, isForGood: !IsAtHome(seat) && (seat.HasAgreed || FindConduct(userId).Changes > 0));
            }
    }

    /// <summary>Frees a member's seat, and leaves him his line.</summary>
    /// <param name="isForGood">He isn't let in again for a while, nor to friends before their host invites him.</param>
    void SendHome(RoomSeat seat, bool isForGood = false)
    {
        if (isForGood)
            TurnOut(seat.UserId, _table.IsPrivate || IsAtHome(seat));
        else
            FindConduct(seat.UserId).ChangeMind();
        var peer = seat.Peer;
        Leave(seat, keepSeat: false);
        peer?.TellThatHeHasLeft();
    }

    /// <param name="isFriend">He comes back only when he's invited.</param>
    void TurnOut(string userId, bool isFriend)
    {
        var conduct = FindConduct(userId);
        if (isFriend)
            conduct.IsNoFriend = true;
        else
            conduct.UnwelcomeUntil = _clock.Now + Conduct.TimeToForget;
    }

    /// <summary>He has said farewell, and nobody sees him any more: he may not stay and listen. From a match he goes when he has heard it himself.</summary>
    void TakeLeave(RoomSeat seat)
    {
        if (Match == null)
        {
            SendHome(seat);
            return;
        }
        NoteIfQuitting(seat);
        // They don't know him by another.
        if (FindConduct(seat.UserId) is { } conduct && conduct.Number == seat.Number)
            conduct.Number = null;
        GiveUp(seat.UserId);
        seat.LeavesAt = _clock.Now + Absence;
        _agenda.Add(this, seat.LeavesAt.Value);
        if (seat.Number == _master)
            FindMaster();
    }

    /// <summary>He was cut off from the match, and has left it. His old line may still seem to hold: it has just died, or is that of another device.</summary>
    public void LeaveLost(string userId)
    {
        lock (_lock)
            if (_seats.Exists(seat => seat.UserId == userId && seat.Peer != null))
                FindConduct(userId).LeftAt = _clock.Now;
            else
                GiveUp(userId);
    }

    void SendLeaversHome()
    {
        // Who has paid for another match may still sit here by another line, and the others would wait for him. His game looks for the match, and tells him.
        foreach (var seat in _seats.FindAll(seat => seat.LeavesAt == null && _gone.Contains(seat.UserId)))
        {
            NoteIfQuitting(seat);
            var peer = seat.Peer;
            Leave(seat, keepSeat: false);
            peer?.Cut();
        }
        // They play on without waiting for him, as if he had said farewell himself.
        foreach (string user in _gone)
            if (Match != null && _conduct.GetValueOrDefault(user) is { Number: { } number } known)
            {
                known.Number = null;
                Tell(new EventSent(number, MatchProtocol.Farewell, $"{number}", _lastPlace));
            }
        _seats.FindAll(seat => seat.Peer != null && _clock.Now >= seat.LeavesAt).ForEach(seat => SendHome(seat));
    }

    /// <summary>All are ready at a free table, and nothing comes of it: somebody else should lead.</summary>
    void Depose()
    {
        if (HasPrice || Match != null || !(_clock.Now >= _readySince + MasterPatience))
            return;
        // His heir's game begins at once, or hands the lead back.
        _readySince = _clock.Now - MasterPatience + HeirPatience;
        if ((_seats.Find(IsHeir) ?? _seats.Find(seat => seat.Number != _master)) is { } heir)
            Appoint(heir.Number);
        Count();

        // So that everybody has his turn.
        bool IsHeir(RoomSeat seat) => seat.Number > _master && seat.Peer != null;
    }

    void WaitForSilence()
    {
        _silentUntil = _clock.Now + (HasPrice ? Silence : FreeSilence);
        SeekSilence();
    }

    /// <summary>It stays in memory for as long as something is planned for it, and may be over long before: so nothing is planned hours ahead.</summary>
    void SeekSilence() => _agenda.Add(this, Math.Min(_silentUntil, (_clock.Now / Silence + 1) * Silence));

    /// <summary>
    /// Prizes of everybody wait for matches that go on: nobody keeps one open by saying nothing, or nothing that counts, or that it's over.
    /// </summary>
    void EndSilence()
    {
        if (Match == null)
            return;
        if (_clock.Now < _silentUntil)
        {
            SeekSilence();
            return;
        }
        int decided = _guard.CountTaken(_log.Copy(Name));
        bool isPlayed = decided >= _decided + FewestDecisions;
        _decided = decided;
        WaitForSilence();
        if (isPlayed)
            return;
        ImmutableInterlocked.Update(ref _gone, gone => gone.Union(Match.Players));
        _seats.ToList().ForEach(seat => SendHome(seat));
    }
}
