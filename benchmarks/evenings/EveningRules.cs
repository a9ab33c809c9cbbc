using Mercavia.Services;

namespace Mercavia.Benchmarks;

using Room = Services.Room;

/// <summary>What honest people expect of an evening. It's looked at after each step.</summary>
sealed class EveningRules(Evening evening)
{
    /// <summary>
    /// Milliseconds in which somebody finds to the match that he has paid for, and a resident home from where people have left him; and in which a match begins for
    /// who has company, also among spoilers.
    /// </summary>
    const int ToFindBack = 30_000,
        ToBegin = 60_000,
        ToBeginAmongSpoilers = 120_000;

    // Since when something has been so.
    readonly Dictionary<object, long> _since = [];

    // With whom everybody sits, as he saw it last.
    readonly Dictionary<EveningPerson, string> _seen = [];

    // When a host has last sent whom away from which table, or called him back by his game. That he has to stay away is sure once he has heard it.
    readonly Dictionary<(string Table, string Guest), (long Since, bool IsSure, EveningGame? Host)> _sentAway = [];

    // When the present server has begun.
    long _begunAt;

    /// <summary>When the last server has lost all its tables.</summary>
    public long CrashedAt { private get; set; } = -ToFindBack;

    IEnumerable<Room> Rooms => evening.Rooms.Server.Rooms;

    /// <summary>Another server begins, and everybody has to find back.</summary>
    public void BeginAnew()
    {
        _since.Clear();
        _begunAt = evening.Now;
    }

    public void Check()
    {
        evening.People.ForEach(Check);
        CheckStrangers();
        CheckResidents();
        bool IsFree(Room room) =>
            room.Match is { Noted: { HasPrice: true, IsOver: false } match }
            && !(evening.IsPaid(match) && room.Seats.TrueForAll(seat => match.Players.Contains(seat.UserId)));
        if (Rooms.FirstOrDefault(IsFree) is { } free)
            evening.Blame("unpaid", $"They play in {free.Name}, and somebody hasn't paid");
        if (Rooms.FirstOrDefault(room => room.Match is { Noted: { IsOver: false } match } && evening.IsWon(match)) is { } won)
            evening.Blame("endless", $"Somebody has won in {won.Name}, and they play on");
        if (
            Rooms.FirstOrDefault(room => room is { Phase: PairLobby, Seats: [var one, var other] } && one.Place / 2 != other.Place / 2) is
            { } pair
        )
            evening.Blame("split", $"The friends in {pair.Name} shall play against each other");
        foreach (var room in Rooms)
            if (Measure(("friends", room), AreReady(room)) > ToBeginAmongSpoilers)
                evening.Blame("stuck", $"All are ready in {room.Name}, and nothing begins");
            else if (
                Measure(("friendless", room), LacksFriend(room) && evening.CountFree([]) > 0)
                > (evening.HasSpoilers ? ToBeginAmongSpoilers : ToBegin)
            )
                evening.Blame("friendless", $"No resident comes to the host of {room.Name}");
    }

    /// <summary>For how many milliseconds something has been so.</summary>
    long Measure(object what, bool isSo)
    {
        if (isSo)
            return _since.TryAdd(what, evening.Now) ? 0 : evening.Now - _since[what];
        _since.Remove(what);
        return 0;
    }

    void Check(EveningPerson person)
    {
        void Forbid(string kind, bool isSo, int patience, string what)
        {
            if (Measure((kind, person), isSo) > patience)
                evening.Blame(kind, $"{person.Name} {what}");
        }
        static string Describe(IEnumerable<RoomMember> members) =>
            string.Join(' ', members.Select(member => $"{member.UserId}@{member.Seat}").Order());

        // He sees the room as it is, and has a seat there.
        var seen = person.IsAway ? null : person.Game.Client.Room;
        var room = Rooms.FirstOrDefault(room => room.Name == seen?.Name);
        var members = room?.Seats.Select(seat => seat.Describe()).Concat(room.Phase.Others.Select(other => other.Member));
        var (own, there) = (Describe(seen?.Members ?? []), Describe(members ?? []));
        // What changes all the time is always on its way.
        Forbid("view", own != there && own == _seen.GetValueOrDefault(person), Evening.Patience, $"sees {own}, and there are {there}");

        _seen[person] = own;

        // He knows with whom he sits, and they are there.
        bool IsHonest(RoomMember member) => member is { IsInactive: false } && evening.Find(member.UserId) is { IsAway: false };
        var strange = (seen is { IsLobby: true } ? seen : null)?.Members.FirstOrDefault(member =>
            IsHonest(member) && !person.Game.Knows(member)
        );
        Forbid("faceless", strange != null && !evening.IsStoreSlow, Evening.Patience, $"doesn't know who {strange?.UserId} is");
        var ghost = room?.Phase.Others.FirstOrDefault(other =>
            !Rooms.Any(home => home.Phase is HomeLobby && home.FindSeat(other.Member.UserId) != null)
        );
        Forbid("ghost", ghost != null && !evening.IsStoreSlow, Evening.Patience, $"sits with {ghost?.Member.UserId}, who has gone");

        // His friends can come as long as there is a place.
        Measure(("open", person), room != null && !evening.IsStoreSlow && IsOpen(room, person));

        // His game says again and again that he plays.
        bool isUnheard =
            seen is { IsLobby: true }
            && seen.Find(seen.OwnNumber) is { HasAgreed: false }
            && person.RefusedAt == null
            && !evening.IsStoreSlow
            // Who has led there may have asked for what nobody can play.
            && !evening.HasSpoilers;
        Forbid("unheard", isUnheard, Evening.Patience, $"wants to play in {seen?.Name}, and nobody hears it");

        // Nobody waits at two tables.
        var tables = Rooms.Where(room => room.Phase is Lobby && room.FindSeat(person.Name) != null).Select(room => room.Name).ToList();
        Forbid("twice", tables.Count > 1 && !evening.IsStoreSlow, Evening.Patience, $"waits in {string.Join(" and in ", tables)}");

        // Others don't play on as if he were there.
        bool isMissed = person.IsCutOff && Rooms.Any(room => room.Match != null && room.FindSeat(person.Name)?.Peer != null);
        Forbid("unmissed", isMissed, Evening.Patience, "is cut off, and seems to play");

        // One match has his stake, and he is led there, or else to that with his friends. Only at a private table he may have begun another one himself.
        var matches = Rooms.Where(room => Plays(person, room)).ToLookup(room => room.Table.HasPrice, room => room.Name);
        Forbid("torn", matches[true].Count() > 1, Evening.Patience, $"plays in {string.Join(" and in ", matches[true])}");
        string? match = evening.FindPaid(person)?.Room ?? matches[false].FirstOrDefault();
        bool isLost = match != null && !person.IsAway && seen?.Name != match && room?.Match is not { Noted.HasPrice: false };
        Forbid("owed", isLost && !evening.IsStoreSlow, ToFindBack, $"plays in {match}, and is in {seen?.Name ?? "no room"}");
    }

    /// <summary>The match goes on, and he hasn't left it. Where nobody pays, somebody else has to be there, too.</summary>
    static bool Plays(EveningPerson person, Room room) =>
        room.Match is { Noted.IsOver: false } match
        && match.IsOpenTo(person.Name)
        && (room.Table.HasPrice || match.HasCompanyFor(person.Name));

    /// <summary>A host waits for a friend, and hasn't sent anybody away.</summary>
    bool LacksFriend(Room room) =>
        room is { Phase: PairLobby, Seats: [{ Peer: not null } host] }
        && evening.Find(host.UserId) != null
        && !evening.IsStoreSlow
        && !_sentAway.Keys.Any(word => word.Table == room.Name);

    /// <summary>Friends at a private table are.</summary>
    static bool AreReady(Room room) =>
        room is { Phase: PrivateLobby, Seats.Count: > 1 } && room.Seats.TrueForAll(seat => seat is { HasAgreed: true, Peer: not null });

    static bool IsOpen(Room room, EveningPerson host) =>
        room.IsAmongFriends
        && room.Maker == host.Name
        && room.FindSeat(host.Name) != null
        && room.Seats.Count(seat => !seat.IsResident) < (room.Phase is PairLobby ? 2 : room.Table.MaxPlayers);

    /// <summary>A friend comes to his host, and doesn't get in.</summary>
    /// <param name="askedAt">He may hear the answer late.</param>
    public void OnShutOut(EveningPerson guest, EveningPerson host, long askedAt)
    {
        if (
            _since.TryGetValue(("open", host), out long since)
            && askedAt > since + Evening.Patience
            && !host.Blocked.Contains(guest.Name)
            // He may just have left.
            && Rooms.Any(room => IsOpen(room, host))
        )
            evening.Blame("shut out", $"{guest.Name} may not come to {host.Name}, who has a place for him");
    }

    /// <summary>Who was cut off doesn't find his table again, though he was there in a moment.</summary>
    /// <param name="table">As he saw it last.</param>
    /// <param name="lostAt">When he was cut off.</param>
    public void OnForgotten(EveningPerson guest, JoinedRoom table, long lostAt)
    {
        bool isRight =
            !table.IsLobby
            // A match may have begun there as he came, or be over by now.
            || lostAt < guest.Game.CameAt + Evening.Patience
            || evening.Now > lostAt + ToFindBack
            // What a server has said before its end is heard later.
            || guest.Game.CameAt < CrashedAt + ToFindBack
            || evening.HasSpoilers
            || guest.WasPoor
            || _sentAway.ContainsKey((table.Name, guest.Name))
            || evening.People.Exists(person => person.Blocked.Contains(guest.Name));
        if (!isRight)
            evening.Blame("forgotten", $"{guest.Name} doesn't find {table.Name} again");
    }

    /// <summary>The service brings somebody to a match.</summary>
    public void OnCalled(EveningPerson player, string match)
    {
        if (player.GivenUp.GetValueOrDefault(match))
            evening.Blame("called back", $"{player.Name} is back in {match}, and has given it up");
    }

    /// <summary>A host sends somebody away from his table.</summary>
    public void OnDismissed(string guest, string table) => _sentAway[(table, guest)] = (evening.Now, false, null);

    /// <summary>He calls him back.</summary>
    public void OnInvited(EveningGame host, string guest, string table)
    {
        if (_sentAway.ContainsKey((table, guest)))
            _sentAway[(table, guest)] = (evening.Now, false, host);
    }

    /// <summary>Somebody sits at a table of friends. Who was sent away comes back after a minute.</summary>
    public void OnCome(string guest, string table)
    {
        if (
            _sentAway.TryGetValue((table, guest), out var word)
            && word.IsSure
            && evening.Now < word.Since + Times.SentAway - Evening.Patience
        )
            evening.Blame("unwelcome", $"{guest} is back in {table}, and was sent away a moment ago");
    }

    /// <summary>The service says that he was sent away. Each server counts his minute anew.</summary>
    /// <param name="askedAt">When he has asked for his seat.</param>
    public void OnUninvited(string guest, string table, long askedAt)
    {
        if (
            !_sentAway.TryGetValue((table, guest), out var word)
            || evening.Now > Math.Max(word.Since, _begunAt) + Times.SentAway + ToFindBack
            // Who calls somebody back is heard, unless his line has broken since.
            || !evening.IsStoreSlow
                && word.Since < askedAt
                && word.Host?.Lobby?.Name == table
                && Math.Max(word.Host.CameAt, word.Host.LostAt) < word.Since
        )
            evening.Blame("uninvited", $"{guest} may not come to {table}, and nobody keeps him away");
    }

    /// <summary>
    /// Somebody has to leave a table. Among friends the word of who leads there counts. Elsewhere everybody keeps his seat as long as he can pay, and wants to.
    /// </summary>
    /// <param name="table">As he saw it last. The service may have gone on since, or be another one.</param>
    public void OnSentOut(EveningPerson guest, JoinedRoom table)
    {
        // While stakes are taken the service hears nobody.
        if (
            _sentAway.TryGetValue((table.Name, guest.Name), out var word)
            && !word.IsSure
            && (evening.IsStoreSlow || evening.Now < word.Since + Evening.Patience)
        )
        {
            _sentAway[(table.Name, guest.Name)] = (evening.Now, word.Host == null, word.Host);
            return;
        }
        string? leader = table.Find(table.MasterNumber)?.UserId;
        bool isRight =
            // He came as it began.
            !table.IsLobby && (evening.HasSpoilers || evening.Now < guest.Game.CameAt + Times.Absence + Evening.Patience)
            || (
                MatchProtocol.IsHidden(table.Properties)
                    ? evening.Find(leader)?.Blocked.Contains(guest.Name) != false
                    : guest.WasPoor || guest.RefusedAt != null
            );
        if (!isRight)
            evening.Blame("thrown out", $"{guest.Name} has to leave {table.Name}, and nobody has said so");
    }

    /// <summary>Who wants to play, and has others for it or could have residents, does so after a while.</summary>
    void CheckStrangers()
    {
        bool IsReady(Ticket ticket) =>
            ticket.IsPlaying
            && !evening.IsStoreSlow
            && !evening.People.Exists(person => (person.IsPoor || person.IsAway) && ticket.UserIds.Contains(person.Name));
        int patience = evening.HasSpoilers ? ToBeginAmongSpoilers : ToBegin;
        var tickets = Rooms
            .Select(room => room.Ask((HomeLobby home) => home.FindTicket()))
            .OfType<Ticket>()
            .Where(ticket => ticket.UserIds.All(user => evening.Find(user) != null))
            .ToList();
        foreach (var ticket in tickets)
            if (
                Measure(
                    ("alone", ticket.Home),
                    IsReady(ticket) && evening.CountFree(ticket.UserIds) >= ticket.Game.Fewest - ticket.Players.Count
                ) > ToBeginAmongSpoilers
            )
                evening.Blame("alone", $"{string.Join(", ", ticket.UserIds)} could play with residents");
        var tired = tickets.Where(ticket => Measure(("strangers", ticket.Home), IsReady(ticket)) > patience).GroupBy(ticket => ticket.Game);
        if (tired.FirstOrDefault(game => AreEnough([.. game], game.Key.Fewest)) is { } game)
            evening.Blame("waits", $"Some of {string.Join(", ", game.SelectMany(ticket => ticket.UserIds))} could play, and don't");
    }

    /// <summary>Each sits at one table, says that he plays, comes back to his match after an update, and goes home when nobody is left there.</summary>
    void CheckResidents()
    {
        var seats = Rooms
            .SelectMany(room => room.Seats.Where(seat => seat.IsResident), (room, seat) => (Room: room, User: seat.UserId))
            .ToList();
        foreach (var (room, user) in seats)
        {
            var seat = room.FindSeat(user)!;
            bool isThere = seat.Peer != null;
            if (Measure(("lonely", room, user), isThere && !HasPeople(room) && !evening.HasSpoilers) > ToFindBack)
                evening.Blame("lonely", $"{user} doesn't go home from {room.Name}, where nobody is any more");
            bool isSilent = isThere && room.Phase is Lobby && !seat.HasAgreed && !evening.IsStoreSlow && !evening.HasSpoilers;
            if (Measure(("silent", room, user), isSilent) > Evening.Patience)
                evening.Blame("silent", $"{user} doesn't say in {room.Name} that he plays");
        }
        foreach (var (room, user) in Rooms.SelectMany(room => room.Match?.Noted.Players ?? [], (room, user) => (room, user)))
        {
            bool isMissing =
                Residents.Find(user) != null
                && room.Match is { Noted.IsOver: false } match
                && match.IsOpenTo(user)
                && room.FindSeat(user)?.Peer == null;
            if (Measure(("missing", room, user), isMissing) > Evening.Patience)
                evening.Blame("missing", $"{user} doesn't come back to {room.Name}");
        }
        if (
            evening.Now % Evening.Patience == 0
            && evening.Rooms.Inside.FindWaiting().FirstOrDefault(table => table.Missing >= MatchProtocol.MostPlayers) is { } table
        )
            evening.Blame("lacking", $"{table.Room.Name} lacks {table.Missing} players");
        foreach (var guests in seats.Select(seat => FindHost(seat.Room)).OfType<Room>().GroupBy(host => host))
            if (guests.Count() > 2 * guests.Key.Table.MaxPlayers && !evening.HasSpoilers)
                evening.Blame("crowded", $"{guests.Count()} residents come to {guests.Key.Name}");
        foreach (var tables in seats.Where(seat => seat.Room.Match?.IsOpenTo(seat.User) != false).GroupBy(seat => seat.User))
            if (Measure(("twice", tables.Key), tables.Count() > 1) > Evening.Patience)
                evening.Blame("twice", $"{tables.Key} sits in {string.Join(" and in ", tables.Select(seat => seat.Room.Name))}");
    }

    /// <summary>To whom a resident has come who waits there. Null when he has found others.</summary>
    static Room? FindHost(Room room) =>
        room.Phase is HomeLobby { With: { Seats.Count: > 0 } host } home
        && (!HasPeople(room) || home.Others.Any(other => host.FindSeat(other.Member.UserId) != null))
            ? host
            : null;

    /// <summary>People are there, or may come back to their match.</summary>
    static bool HasPeople(Room room) =>
        room.Match is { } match
            ? !match.IsDeserted
            : room.Seats.Exists(seat => seat is { IsResident: false, Peer: not null })
                || room.Phase.Others.Any(other => !other.Member.IsResident);

    /// <summary>So many of them suit each other.</summary>
    static bool AreEnough(List<Ticket> line, int players) =>
        players <= 0 || line.Where((first, i) => AreEnough(line[(i + 1)..].FindAll(first.Suits), players - first.Players.Count)).Any();
}
