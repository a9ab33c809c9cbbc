using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Server;

/// <summary>
/// A resident who sits down where somebody waits, plays one match there as bots do, and goes home. To everybody else, the referee too, he is a
/// member of the room like any other.
/// </summary>
sealed class Visit : IDisposable
{
    /// <summary>Seconds for which he looks at the result, at most.</summary>
    const double Farewell = 8;

    /// <summary>Seconds in which he finds back into his match when he was cut off himself.</summary>
    const double Patience = 300;

    /// <summary>Seconds from a closed lobby to its match; after them there is none.</summary>
    const double StartLimit = 60;

    /// <summary>Seconds for which he waits when nobody is with him: somebody may be back in a moment.</summary>
    const double Longing = 15;

    /// <summary>Seconds for which people may keep him without a match while others need him, whatever they say meanwhile.</summary>
    const double Politeness = 60;

    /// <summary>Seconds after which he says again that he plays.</summary>
    const double Insistence = 2;

    readonly HeadlessClient _client;
    readonly ResidentRooms _rooms;
    readonly Action<string> _log;

    // Since he said that he plays.
    double _agreed = double.MaxValue;

    // Since the lobby closed, or the match was over.
    double _waited;

    // Without people.
    double _alone;

    // Since he sat down. A match begins it anew.
    double _idle;

    // He has sat down, and whoever is outside since has been sent away.
    bool _hasArrived;

    // He has had a seat there before.
    readonly bool _isReturning;

    // The room to which he has come, and the name of that where he is by now.
    readonly WaitingRoom _home;
    string _room;

    public Visit(Resident guest, WaitingRoom table, ResidentRooms rooms, Action<string> log)
    {
        var line = rooms.CreateClient(guest.Id);
        (Guest, _rooms, _home, _room, _log) = (guest, rooms, table, table.Room.Name, log);
        _client = new HeadlessClient(
            line,
            new WorldOptions { StartTime = rooms.Time.GetUtcNow() },
            // He may hurry, but others' time is the service's.
            time: rooms.Time,
            thinking: () => _client!.World.Random.NextDouble() * 2
        )
        {
            ReturnLimit = TimeSpan.FromSeconds(Patience),
        };
        _client.World.Log.HasInfo = _client.World.Log.HasStacks = false;
        _client.World.Log.Written += entry =>
        {
            if (entry.Kind != LogKind.Exception)
                return;
            log($"{guest.Name}: {entry.Message}\n{entry.Stack}");
            // Whoever leads the room plays for him.
            IsDone = true;
        };
        _client.Room.CreateRoomPlayerInfo = id => new RoomPlayerInfo
        {
            Id = id,
            RTMultiplayerUserID = guest.Id,
            GameServiceId = guest.Id,
            NickName = guest.Name,
            AvatarUrl = guest.AvatarUrl,
            IconId = guest.Pawn,
            IsBot = true,
            DiceId = "0",
            Chips = "0",
            WinCount = "0",
            PlayerPlatform = RoomPlayerInfo.CurrentPlatform,
        };
        _client.Made += () => _client.Match!.GameLeft += _ => IsDone = true;
        _client.Room.PlayerDeleted += id =>
        {
            if (id != _client.Room.MyPlayerId || IsDone)
                return;
            IsDone = true;
            line.LeaveRoom(keepSeat: false);
        };
        line.NickName = guest.Name;
        _isReturning = IsAt(table);
        line.RoomJoined += () => (_hasArrived, _room) = (true, line.Room!.Name);
        line.ConnectedToMaster += async () =>
        {
            if (_hasArrived || await (_isReturning ? line.RejoinRoom(table.Room.Name) : line.JoinRoom(table.Room.Name)) != null)
                IsDone = true;
        };
        line.Disconnected += _ => IsDone = true;
        line.Connect(table.Region, table.Version);
    }

    public Resident Guest { get; }

    /// <summary>He has gone home.</summary>
    public bool IsDone { get; private set; }

    /// <summary>He is on his way to them, or stands by, and has met nobody else.</summary>
    public bool IsComingTo(WaitingRoom table) =>
        _home.Id == table.Id
        && _client.Match == null
        && !IsAt(table)
        && PeopleHere.All(person => table.Members.Any(member => member.UserId == person.UserId));

    bool IsAt(WaitingRoom table) => table.Members.Any(member => member.UserId == Guest.Id);

    /// <summary>How often he has come back to the match.</summary>
    public int Returns { get; init; }

    /// <summary>The room where he is, or wants to be.</summary>
    public string Table => (_home with { Room = _home.Room with { Name = _room } }).Id;

    /// <summary>All people are cut off from his match. He plays on, as they may come back.</summary>
    public bool IsForsaken => _client.Match != null && _alone > Longing;

    /// <summary>Whoever needs him more may have him, but not while stakes are taken where he sits.</summary>
    public bool IsIdleFor(WaitingRoom table) => !IsDone && _idle > Politeness && !IsAt(table) && !IsComingTo(table) && !HasCounted;

    bool HasCounted => _client.Connection.Room?.Countdown is { End: var end } && end <= _rooms.Time.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>None of the people comes back. The last resident stays, and has won.</summary>
    bool IsDeserted =>
        _client.Connection.Room!.Members.Count(member => !member.IsInactive) > 1 && _rooms.IsDeserted(_home.Region, _home.Version, _room);

    IEnumerable<RoomMember> PeopleHere =>
        _client.Connection.Room?.Members.Where(member => member is { IsResident: false, IsInactive: false }) ?? [];

    public void Step(double seconds)
    {
        try
        {
            _client.Step(seconds);
            if (_client.Connection.Room != null && !IsDone)
                _client.Do(() => Live(seconds));
        }
        catch (Exception e)
        {
            _log($"{Guest.Name}: {e}");
            IsDone = true;
        }
    }

    void Live(double seconds)
    {
        var state = _client.Room.CurrentRoomState;
        _alone = PeopleHere.Any() ? 0 : _alone + seconds;
        _idle = state < RoomState.ConfirmStart ? _idle + seconds : 0;
        _waited = state < RoomState.ConfirmStart || _client.Match is { IsGameOver: false } ? 0 : _waited + seconds;
        if (_client.Match != null)
        {
            if (_waited > Farewell || _waited > 0 && _alone > 0 || IsDeserted)
                Leave();
        }
        else if (state >= RoomState.InProgress && !_isReturning)
            _client.Start();
        else if (state >= RoomState.InProgress && _client.Room.KnowsSeats)
            Return();
        else if (_waited > StartLimit)
            Leave();
        else if (state < RoomState.ConfirmStart)
            Wait(seconds);
    }

    void Return()
    {
        if (_client.Room.RoomPlayersSettings.RoomPlayerInfos.FirstOrDefault(seat => seat.RTMultiplayerUserID == Guest.Id) is { } seat)
            _client.Return(seat.Id!);
        else
            IsDone = true;
    }

    void Wait(double seconds)
    {
        // While stakes are taken he may have paid.
        if (_alone > Longing && !HasCounted)
        {
            Leave();
            return;
        }
        // Who leads a lobby of friends has much to do there: that's for people.
        var room = _client.Connection.Room!;
        if (room.IsMaster && _client.Room.GameModeSettings.ModeWithFriend && PeopleHere.FirstOrDefault() is { } heir)
            _client.Connection.AppointMaster(heir.Number);
        _agreed += seconds;
        if (_agreed < Insistence)
            return;
        _agreed = 0;
        _client.Room.ChangePlayerReady(_client.Room.MyPlayerId, true);
    }

    public void GoHome() => _client.Do(Leave);

    void Leave()
    {
        IsDone = true;
        // A match is paid out once nobody can come back to it.
        if (_client.Match != null)
            _client.Messages.SendEvent(MessageCode.Leave, _client.Room.MyPlayerId, EventReceivers.All);
        _client.Connection.LeaveRoom(keepSeat: false);
    }

    public void Dispose() => _client.Dispose();
}
