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

    /// <summary>Seconds for which he misses the partner whom he has followed.</summary>
    const double Longing = 4;

    /// <summary>Seconds after which he says again that he plays.</summary>
    const double Insistence = 2;

    static readonly string[] Game = [MatchmakingConst.LobbyKey, MatchmakingConst.GameKey, MatchmakingConst.MapKey];

    readonly HeadlessClient _client;
    readonly ResidentRooms _rooms;
    readonly Func<int, int, IEnumerable<string>, bool> _fillPurse;
    readonly Action<string> _log;
    int _stake;

    // Since he said that he plays. Whoever leads the table may have changed it meanwhile.
    double _agreed = double.MaxValue;

    // Since the lobby closed, or the match was over.
    double _waited;

    // Without people, and without a decision of theirs.
    double _alone,
        _unattended;

    // Where he wants to go, and whether he has been there since.
    string _goal;
    bool _hasArrived;

    // He has had a seat there before.
    readonly bool _isReturning;

    // The room as he found it.
    readonly WaitingRoom _home;

    // The user beside whom he sat down there, to play with him; null where he plays against people.
    readonly string? _partner;

    // Where that one says that he goes.
    string? _call;
    bool _follows;
    double _missed;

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
        (Guest, _goal, _stake, _fillPurse, _log) = (guest, table.Room.Name, stake, fillPurse, log);
        (_rooms, _home) = (rooms, table);
        if (table.Members is [{ IsResident: false } host] && new GameModeSettings(table.Room.Properties).ModeWithFriend)
            _partner = host.UserId;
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
        _client.World.Log.HasInfo = false;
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
        _client.Messages.Observe(MessageCode.TeamMatchMasterFindRoom, OnPartnerGoes);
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
        line.RoomJoined += () => _hasArrived = true;
        line.ConnectedToMaster += () =>
        {
            // Others have sent him away.
            if (_hasArrived)
                (_goal, _hasArrived) = (table.Room.Name, false);
            IsDone = IsDone || !(_isReturning ? line.RejoinRoom(_goal) : line.JoinRoom(_goal));
        };
        line.RoomRefused += (_, _, _) =>
        {
            // His partner isn't there either.
            if (_goal != table.Room.Name)
                line.JoinRoom(_goal = table.Room.Name);
            else
                IsDone = true;
        };
        line.Disconnected += _ =>
        {
            // At others' table he has made room for people. His partner comes home, too.
            bool isAbroad = _goal != table.Room.Name && _client.Match == null;
            _goal = table.Room.Name;
            IsDone = IsDone || !isAbroad || !line.Connect(table.Region, table.Version);
        };
        line.Connect(table.Region, table.Version);
    }

    public Resident Guest { get; }

    /// <summary>He has gone home.</summary>
    public bool IsDone { get; private set; }

    /// <summary>The host wants somebody else beside him, or plays for more than residents do.</summary>
    public bool IsSentAway { get; private set; }

    /// <summary>Seconds for which no match has been about to begin there.</summary>
    public double Idleness { get; private set; }

    /// <summary>How often he has come back to the match.</summary>
    public int Returns { get; init; }

    /// <summary>The room where he is, or wants to be.</summary>
    public string Table => (_home with { Room = _home.Room with { Name = _goal } }).Id;

    /// <summary>Nobody watches any more. But a match that counts is played to its end.</summary>
    public bool IsHurrying => _client.Match is { IsGameOver: false } && (_alone > Patience || HaveAllPeopleLeft);

    /// <summary>Nobody of those whom he keeps company in a match has decided anything for as long as that.</summary>
    public bool IsUnattended => _unattended > Patience;

    /// <summary>Who is connected to the match that he plays.</summary>
    public IEnumerable<string> Rivals =>
        _client is { Match: not null, Connection.Room: not null } ? PeopleHere.Select(member => member.UserId) : [];

    bool HaveAllPeopleLeft =>
        _client.Match?.PlayersHolder?.Players is { Count: > 0 } players
        && players.All(player => player.IsBot || player.PlayerState == PlayerState.Left);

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
        if (_call != null && IsPartnerIn(_call))
        {
            Go(_call);
            return;
        }
        _missed = !_follows || room.Members.Any(member => member.UserId == _partner) ? 0 : _missed + seconds;
        if (_missed > Longing && _home.Room.Name != room.Name)
        {
            Go(_home.Room.Name);
            return;
        }
        // Who was cut off still has his seat.
        if (_missed > 2 * Longing || !_follows && room.Members.All(member => member.IsResident))
        {
            Leave();
            return;
        }
        // Who leads a lobby has much to do there: that's for people.
        if (room.IsMaster && PeopleHere.FirstOrDefault() is { } heir)
            _client.Connection.AppointMaster(heir.Number);
        var mode = _client.Room.GameModeSettings;
        _agreed += seconds;
        if (_stake == mode.BetValue && _agreed < Insistence)
            return;
        if (_stake != mode.BetValue && !Restake(room, mode))
        {
            IsSentAway = true;
            Leave();
            return;
        }
        _agreed = 0;
        _client.Room.ChangePlayerReady(_client.Room.MyPlayerId, true);
    }

    bool Restake(JoinedRoom room, GameModeSettings mode)
    {
        var company = room.Members.ToLookup(member => member.IsResident, member => member.UserId);
        return _fillPurse(_stake = mode.BetValue, mode.ModeTwoWithTwo ? 1 : company[true].Count(), company[false]);
    }

    void OnDecided(GameplayEventData decision)
    {
        if (PeopleHere.Any(member => $"{member.Number}" == decision.SenderID))
            _unattended = 0;
    }

    /// <summary>His partner has found others to play against, and goes there.</summary>
    void OnPartnerGoes(GameplayEventData message)
    {
        var room = _client.Connection.Room!;
        if (room.Name == _home.Room.Name && room.Members.Any(member => member.UserId == _partner && $"{member.Number}" == message.SenderID))
            (_call, _follows) = (message.Content as string, true);
    }

    /// <summary>Whether he plays there for the same, as the service knows. Anybody can say that he goes somewhere.</summary>
    bool IsPartnerIn(string room) =>
        _rooms.FindWaiting(_home.Region, _home.Version, room) is { } table
        && table.Members.Any(member => member.UserId == _partner && !member.IsInactive)
        && Game.All(key =>
            Equals(table.Room.Properties.GetValueOrDefault(key), _client.Connection.Room!.Properties.GetValueOrDefault(key))
        );

    void Go(string room)
    {
        (_goal, _hasArrived, _missed, _agreed, _call) = (room, false, 0, double.MaxValue, null);
        _client.Connection.LeaveRoom(keepSeat: false);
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
