using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// What this client makes of all that the room tells, in the one order in which everybody hears it. Who comes in gets the seats from the
/// master, as they were when he came in; into a match, from its log. What changed them since then follows. Where everybody pays, they are the
/// service's own list of members, and known at once.
/// </summary>
sealed class RoomProtocol : IDisposable
{
    static readonly HashSet<MessageCode> AboutSeats =
    [
        MessageCode.UpdatePlayer,
        MessageCode.DeletePlayer,
        MessageCode.SwapPlayer,
        MessageCode.SwitchPlayerId,
        MessageCode.Leave,
        GameplayEventData.MemberEntered,
        GameplayEventData.MemberLeft,
    ];

    /// <summary>So many changes behind is nobody who lists the seats, whatever he says.</summary>
    const int MostMissed = 50;

    readonly RoomClient _client;
    readonly GameplayMessaging _messages;
    readonly RoomMode _mode;
    readonly RoomSeats _seats;
    readonly RoomLead _lead;
    readonly RoomLobby _lobby;
    readonly Log _log;

    // What changed seats since they were listed last. Whoever wrote the next list may not have heard all of it.
    readonly List<GameplayEventData> _changes = [];

    // Up to this place the log has to tell the seats.
    int _missedUntil;

    // The lobby closed before this client knew who sits there.
    bool _isLate;

    public RoomProtocol(
        RoomClient client,
        GameplayMessaging messages,
        RoomMode mode,
        RoomSeats seats,
        RoomLead lead,
        RoomLobby lobby,
        Log log
    )
    {
        (_client, _messages, _mode, _seats, _lead, _lobby, _log) = (client, messages, mode, seats, lead, lobby, log);
        client.StateChanged += OnStateChanged;
        client.MasterSwitched += OnMasterSwitched;
        messages.EventReceived += OnMessage;
        messages.LogReceived += OnLog;
        if (client.Room != null)
            OnJoined(client.Room);
    }

    public event Action? MasterSwitched;

    public event Action<string>? CameBack;

    /// <summary>Of the room that this client was in last; null before the first.</summary>
    public string? RoomName { get; private set; }

    public void Dispose()
    {
        _client.StateChanged -= OnStateChanged;
        _client.MasterSwitched -= OnMasterSwitched;
        _messages.EventReceived -= OnMessage;
        _messages.LogReceived -= OnLog;
    }

    // Whoever hears that a room was joined finds it known here.
    void OnStateChanged(RoomClientState state)
    {
        if (state == RoomClientState.InRoom)
            OnJoined(_client.Room!);
    }

    void OnJoined(JoinedRoom room)
    {
        string ownId = RoomMembers.GetId(room.OwnNumber);
        bool isBack = RoomName == room.Name && _seats.OwnId == ownId;
        string? playedAs = RoomName == room.Name && _mode.IsPlaying ? _seats.OwnId : null;
        RoomName = room.Name;
        _mode.Read();
        _seats.Enter(ownId, isBack);
        _changes.Clear();
        _isLate = false;
        if (!_mode.IsInLobby)
        {
            // Everybody else may be gone.
            AskForLog(room.EnteredAt);
            if (playedAs == null)
                return;
            _mode.Settings.CurrentRoomState = RoomState.InProgress;
            CameBack?.Invoke(playedAs);
            return;
        }
        _lobby.Introduce();
        _seats.Follow();
        bool isAlone = room.Members.All(member => member.IsInactive || member.Number == room.OwnNumber);
        // Nobody can tell the seats while the host is away. He does so when he is back.
        bool isHostAway = room.Find(room.MasterNumber) is { IsInactive: true };
        if (!_mode.HasPrice && !(room.Find(room.OwnNumber) != null && (isAlone || room.IsMaster || isHostAway)))
            return;
        // A host whose program had ended still leads them.
        bool isNew = !isBack && (isHostAway || room.IsMaster && !isAlone);
        Learn(isNew ? _seats.OfMembers : _seats.Records.RoomPlayerInfos, room.EnteredAt);
        // The others may have missed him, and the room's log has.
        if (!_mode.HasPrice && room.IsMaster && (isBack || !isAlone))
            _seats.Send();
    }

    void AskForLog(int until)
    {
        _missedUntil = until;
        _messages.RequestLog();
    }

    /// <summary>The log hasn't come yet that tells who sits where.</summary>
    public void AskAgain()
    {
        if (!_seats.AreKnown && !_mode.IsInLobby)
            _messages.RequestLog();
    }

    void OnLog(MatchLog log)
    {
        if (_seats.AreKnown || _client.Room == null)
            return;
        using var client = log.Open(_missedUntil);
        using var messages = new GameplayMessaging(client, _log);
        using var told = new RoomSettings(client, messages, MatchmakingConst.MaxPlayersInGameRoom, _log);
        for (bool isPlayed = false; client.Room is { } room; client.Pump())
            if (!isPlayed && new GameModeSettings(room.Properties).CurrentRoomState >= RoomState.ConfirmStart)
            {
                isPlayed = true;
                told.GameModeSettings.CurrentRoomState = RoomState.InProgress;
            }
        Learn(told.RoomPlayersSettings.RoomPlayerInfos, _missedUntil);
        if (!_isLate)
            return;
        _isLate = false;
        if (_lobby.Close())
            _mode.Tell();
    }

    void OnMasterSwitched(RoomMember master)
    {
        if (_lead.IsOwn && !_seats.AreKnown)
            HandOn(_client.Room!);
        else if (_lead.IsOwn && _mode is { IsLobbyOpen: true, HasPrice: false })
        {
            _seats.Send();
            _lobby.SeatAll();
        }
        MasterSwitched?.Invoke();
    }

    // If nobody else can tell the seats, there are none but those that this client knows.
    void HandOn(JoinedRoom room)
    {
        if (!_lead.HandOn() && _mode.IsInLobby)
            Learn(_seats.Records.RoomPlayerInfos, room.EnteredAt);
    }

    void OnMessage(GameplayEventData message)
    {
        if (message.Code == GameplayEventData.PropertiesChanged)
            OnMode(message);
        else if (message.Code == MessageCode.UpdatePlayers)
            OnList(message);
        else if (message.Code == MessageCode.PlayerConnected)
            OnCard(message);
        else
        {
            if (message.Code == MessageCode.SwitchPlayerId)
                _seats.NoteReturn(message);
            if (AboutSeats.Contains(message.Code) && !(_seats.AreKnown && _mode.IsPlaying))
            {
                _changes.Add(message);
                if (_changes.Count > MostMissed)
                    _changes.RemoveAt(0);
            }
            if (_seats.AreKnown)
                Apply(message);
        }
    }

    // Boards read the mode, so it stands while they are played on.
    void OnMode(GameplayEventData message)
    {
        if (message.SenderID != _lead.MasterId || _mode.State == RoomState.InProgress || _isLate)
            return;
        bool wasInLobby = _mode.IsInLobby;
        _mode.Read();
        bool isClosing = wasInLobby && !_mode.IsInLobby;
        _isLate = isClosing && !_seats.AreKnown;
        if (_isLate)
            AskForLog(message.Place);
        else if (!isClosing || _lobby.Close())
            _mode.Tell();
    }

    /// <summary>Newcomers hear it before all else.</summary>
    void OnCard(GameplayEventData message)
    {
        if (!_mode.IsLobbyOpen)
            return;
        _seats.OnCard(message);
        _lobby.SeatAll();
    }

    void OnList(GameplayEventData message)
    {
        // Once the lobby is closed, its log tells all: a list can be a moment old.
        if (!_mode.IsLobbyOpen || _mode.HasPrice || !_seats.AreKnown && message.Seen < _client.Room!.EnteredAt)
            return;
        if (
            message.SenderID != _lead.MasterId
            || PhotonSerializer.CountEntries(message.Content) > MatchmakingConst.MaxPlayersInGameRoom
            || !message.TryRead(out RoomPlayerInfo?[]? seats)
        )
            message.Refuse(_log, "RoomSettings. OnUpdatePlayers. Room player array is null");
        else
            Learn(_seats.Check(seats, message.SenderID), message.Seen);
    }

    /// <param name="seats">All that are taken.</param>
    /// <param name="place">What came later isn't in them.</param>
    void Learn(IReadOnlyList<RoomPlayerInfo> seats, int place)
    {
        _seats.Learn(seats);
        _changes.RemoveAll(change => change.Place <= place);
        foreach (var change in _changes.ToArray())
            Apply(change);
        _lobby.SeatAll();
        _seats.TellList();
    }

    void Apply(GameplayEventData message)
    {
        switch (message.Code)
        {
            case MessageCode.UpdatePlayer:
                _seats.OnChange(message);
                break;
            case MessageCode.SwitchPlayerId:
                _seats.OnReturn(message);
                break;
            case GameplayEventData.MemberEntered or GameplayEventData.MemberLeft or GameplayEventData.MemberDecided when _mode.IsLobbyOpen:
                _seats.Follow();
                _seats.TellList();
                if (message.Code == GameplayEventData.MemberEntered && _lead.IsOwn && !_mode.HasPrice)
                    _seats.Send();
                break;
            // The service knows it as a text, and lets him go.
            case MessageCode.Leave when message.Content as string == message.SenderID:
                Lose(message.SenderID, PlayerDisconnectReason.Left);
                break;
            case GameplayEventData.MemberLeft:
                Lose(message.SenderID, PlayerDisconnectReason.NetworkProblems);
                break;
            default:
                _lobby.Apply(message);
                break;
        }
    }

    void Lose(string id, PlayerDisconnectReason reason)
    {
        _log.Info($"Player disconnected. Reason: {reason}");
        if (!_mode.IsLobbyOpen)
            _seats.Lose(id, reason);
        else if (!_mode.HasPrice)
            _seats.Remove(id);
    }
}
