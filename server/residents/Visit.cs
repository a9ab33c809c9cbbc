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

    /// <summary>Seconds for which he plays on at everybody's pace when all people are cut off.</summary>
    const double Patience = 300;

    /// <summary>Seconds from a closed lobby to its match; after them there is none.</summary>
    const double StartLimit = 60;

    /// <summary>Seconds for which he sits alone at somebody's table.</summary>
    const double Longing = 15;

    /// <summary>Seconds after which he says again that he plays, and before he looks whether he can for another stake.</summary>
    const double Insistence = 2,
        Reflection = 1;

    readonly HeadlessClient _client;
    readonly ResidentRooms _rooms;
    readonly Func<int, int, IEnumerable<string>, bool> _fillPurse;
    readonly Action<string> _log;
    int _stake;

    // Since he said that he plays. Whoever leads the table may have changed it meanwhile.
    double _agreed = double.MaxValue;

    // Each costs all residents a moment, where the store is far away.
    int _restakes;

    // Since the lobby closed, or the match was over.
    double _waited;

    // Without people, and without a decision of theirs.
    double _alone,
        _unattended;

    // He has sat down, and whoever is outside since has been sent away.
    bool _hasArrived;

    // He has had a seat there before.
    readonly bool _isReturning;

    // The room as he found it, and the name of that to which he has been brought since, with his partner.
    readonly WaitingRoom _home;
    string _room;

    /// <param name="stake">What he has with him.</param>
    /// <param name="fillPurse">
    /// Called when another stake is wanted, with the number of residents from whom each can win it, and the people there. False when he can't play for it.
    /// </param>
    public Visit(
        Resident guest,
        WaitingRoom table,
        ResidentRooms rooms,
        int stake,
        Func<int, int, IEnumerable<string>, bool> fillPurse,
        Action<string> log
    )
    {
        var line = rooms.CreateClient(guest.Id);
        (Guest, _rooms, _home, _room, _stake, _fillPurse, _log) = (guest, rooms, table, table.Room.Name, stake, fillPurse, log);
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
        _client.Messages.Observe(MessageCode.PlayerDecision, OnDecided);
        _client.Room.PlayerDeleted += id =>
        {
            if (id != _client.Room.MyPlayerId || IsDone)
                return;
            IsSentAway = IsDone = true;
            line.LeaveRoom(keepSeat: false);
        };
        line.NickName = guest.Name;
        _isReturning = table.Members.Any(member => member.UserId == guest.Id);
        line.RoomJoined += () => (_hasArrived, _room) = (true, line.Room!.Name);
        line.ConnectedToMaster += () =>
        {
            IsDone = IsDone || _hasArrived || !(_isReturning ? line.RejoinRoom(table.Room.Name) : line.JoinRoom(table.Room.Name));
        };
        line.RoomRefused += (_, _, _) => IsDone = true;
        line.Disconnected += _ => IsDone = true;
        line.Connect(table.Region, table.Version);
    }

    public Resident Guest { get; }

    /// <summary>He has gone home.</summary>
    public bool IsDone { get; private set; }

    /// <summary>The host wants somebody else beside him.</summary>
    public bool IsSentAway { get; private set; }

    /// <summary>Seconds for which no match has been about to begin there.</summary>
    public double Idleness { get; private set; }

    /// <summary>All people there have said that they play.</summary>
    public bool IsWanted => _client.Connection.Room != null && PeopleHere.All(member => member.HasAgreed);

    /// <summary>How often he has come back to the match.</summary>
    public int Returns { get; init; }

    /// <summary>The room where he is, or wants to be.</summary>
    public string Table => (_home with { Room = _home.Room with { Name = _room } }).Id;

    /// <inheritdoc cref="ResidentRooms.FindDeserters"/>
    public IReadOnlyList<string> Deserters =>
        _client.Match is { IsGameOver: false } ? _rooms.FindDeserters(_home.Region, _home.Version, _room) : [];

    /// <summary>Nobody watches any more. But a match that counts is played to its end.</summary>
    public bool IsHurrying => _client.Match is { IsGameOver: false } && (_alone > Patience || Deserters.Count > 0);

    /// <summary>Nobody of those whom he keeps company in a match has decided anything for as long as that.</summary>
    public bool IsUnattended => _unattended > Patience;

    /// <summary>Who is connected to the match that he plays.</summary>
    public IEnumerable<string> Rivals =>
        _client is { Match: not null, Connection.Room: not null } ? PeopleHere.Select(member => member.UserId) : [];

    IEnumerable<RoomMember> PeopleHere =>
        _client.Connection.Room!.Members.Where(member => member is { IsResident: false, IsInactive: false });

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
        _unattended = _client.Match == null ? 0 : _unattended + seconds;
        _waited = state < RoomState.ConfirmStart || _client.Match is { IsGameOver: false } ? 0 : _waited + seconds;
        if (_client.Match != null)
        {
            if (_waited > Farewell || _waited > 0 && _alone > 0)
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
        var room = _client.Connection.Room!;
        Idleness = room.Countdown != null ? 0 : Idleness + seconds;
        // Who was cut off may be back in a moment.
        if (room.Members.All(member => member.IsResident) || _alone > Longing)
        {
            Leave();
            return;
        }
        // Who leads a lobby has much to do there: that's for people.
        if (room.IsMaster && PeopleHere.FirstOrDefault() is { } heir)
            _client.Connection.AppointMaster(heir.Number);
        var mode = _client.Room.GameModeSettings;
        _agreed += seconds;
        if (_agreed < (_stake == mode.BetValue ? Insistence : Reflection * (1 + _restakes)))
            return;
        _agreed = 0;
        try
        {
            if (_stake != mode.BetValue && !Restake(room, mode))
            {
                Leave();
                return;
            }
        }
        catch (IOException)
        {
            // The store is away. He looks again.
            return;
        }
        _client.Room.ChangePlayerReady(_client.Room.MyPlayerId, true);
    }

    bool Restake(JoinedRoom room, GameModeSettings mode)
    {
        var company = room.Members.ToLookup(member => member.IsResident, member => member.UserId);
        bool isFilled = _fillPurse(mode.BetValue, mode.ModeTwoWithTwo ? 1 : company[true].Count(), company[false]);
        _stake = mode.BetValue;
        _restakes++;
        return isFilled;
    }

    void OnDecided(GameplayEventData decision)
    {
        if (PeopleHere.Any(member => $"{member.Number}" == decision.SenderID))
            _unattended = 0;
    }

    /// <summary>Others need him more.</summary>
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
