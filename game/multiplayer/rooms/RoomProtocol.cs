using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// What this client makes of all that the room tells, in the one order in which everybody hears it. Who comes in gets the seats from the
/// master, as they were when he came in; into a match, from its log. What changed them since then follows. Where everybody pays, each member says
/// himself who he is, and the service where he sits.
/// </summary>
sealed class RoomProtocol : IDisposable
{
    static readonly HashSet<MessageCode> AboutSeats =
    [
        MessageCode.UpdatePlayer,
        MessageCode.DeletePlayer,
        MessageCode.SwapPlayer,
        MessageCode.SwitchPlayerId,
        MessageCode.PlayerConnected,
        MessageCode.Leave,
        GameplayEventData.MemberEntered,
        GameplayEventData.MemberLeft,
    ];

    readonly RoomClient _client;
    readonly GameplayMessaging _messages;
    readonly RoomMode _mode;
    readonly RoomSeats _seats;
    readonly RoomLead _lead;
    readonly RoomLobby _lobby;
    readonly Log _log;

    // What changed seats since they were listed last. Whoever wrote the next list may not have heard all of it.
    readonly List<GameplayEventData> _changes = [];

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
        _seats.Enter(ownId);
        _mode.Read();
        _changes.Clear();
        if (!_mode.IsInLobby)
        {
            // Everybody else may be gone.
            _messages.RequestLog();
            if (playedAs == null)
                return;
            _mode.Settings.CurrentRoomState = RoomState.InProgress;
            CameBack?.Invoke(playedAs);
            return;
        }
        if (_mode.HasPrice)
        {
            Learn([], room.EnteredAt);
            return;
        }
        // Nobody comes along from another room's lobby. Of this one's, only the master knows who still sits there, if nobody has missed him.
        var here = room.Members.Where(member => isBack && !member.IsInactive && (room.IsMaster || member.Number == room.OwnNumber));
        _seats.Keep([.. here.Select(member => RoomMembers.GetId(member.Number))]);
        bool isAlone = room.Members.All(member => member.IsInactive || member.Number == room.OwnNumber);
        if (room.Find(room.OwnNumber) != null && (isAlone || isBack && room.IsMaster))
        {
            Learn(_seats.Records.RoomPlayerInfos, room.EnteredAt);
            // The others have seen him go, and so has the room's log.
            if (isBack || !isAlone)
                _seats.Send();
        }
        else if (room.IsMaster)
            HandOn(room);
    }

    void OnLog(MatchLog log)
    {
        if (_seats.AreKnown || _client.Room is not { } own)
            return;
        using var client = log.Open(own.EnteredAt);
        using var messages = new GameplayMessaging(client, _log);
        using var told = new RoomSettings(client, messages, MatchmakingConst.MaxPlayersInGameRoom, _log);
        for (bool isPlayed = false; client.Room is { } room; client.Pump())
            if (!isPlayed && new GameModeSettings(room.Properties).CurrentRoomState >= RoomState.ConfirmStart)
            {
                isPlayed = true;
                told.GameModeSettings.CurrentRoomState = RoomState.InProgress;
            }
        Learn(told.RoomPlayersSettings.RoomPlayerInfos, own.EnteredAt);
    }

    void OnMasterSwitched(RoomMember master)
    {
        MasterSwitched?.Invoke();
        if (_mode.HasPrice && _mode.IsInLobby)
            return;
        _lobby.AskAgain();
        if (!_lead.IsOwn)
            return;
        if (_seats.AreKnown)
            _seats.Send();
        else
            HandOn(_client.Room!);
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
            OnMode(message.SenderID);
        else if (message.Code == MessageCode.UpdatePlayers)
            OnList(message);
        else
        {
            if (message.Code == MessageCode.SwitchPlayerId)
                _seats.NoteReturn(message);
            if (AboutSeats.Contains(message.Code) && !(_seats.AreKnown && _mode.IsPlaying))
                _changes.Add(message);
            if (_seats.AreKnown)
                Apply(message);
        }
    }

    // Boards read the mode, so it stands while they are played on.
    void OnMode(string sender)
    {
        if (sender != _lead.MasterId || _mode.State == RoomState.InProgress)
            return;
        bool wasInLobby = _mode.IsInLobby;
        _mode.Read();
        if (wasInLobby)
            _seats.Fit();
        bool isClosing = wasInLobby && !_mode.IsInLobby;
        if (isClosing && _mode.HasPrice)
            // They have paid, and may come back.
            foreach (var member in _client.Room!.Members.Where(member => member.IsInactive))
                _seats.Lose(RoomMembers.GetId(member.Number), PlayerDisconnectReason.NetworkProblems);
        if (!isClosing || _lobby.Close())
            _mode.Tell();
    }

    void OnList(GameplayEventData message)
    {
        // Once the lobby is closed, its log tells all: a list can be a moment old.
        if (!_mode.IsLobbyOpen || _mode.HasPrice || !_seats.AreKnown && message.Seen < _client.Room!.EnteredAt)
            return;
        if (message.SenderID != _lead.MasterId || !message.TryRead(out RoomPlayerInfo?[]? seats))
            message.Refuse(_log, "RoomSettings. OnUpdatePlayers. Room player array is null");
        else
            Learn(_seats.Check(seats), message.Seen);
    }

    /// <param name="seats">All that are taken.</param>
    /// <param name="place">What came later isn't in them.</param>
    void Learn(IReadOnlyList<RoomPlayerInfo> seats, int place)
    {
        bool isNew = !_seats.AreKnown;
        _seats.Learn(seats);
        _lobby.OnSeatsTold();
        _changes.RemoveAll(change => change.Place <= place);
        foreach (var change in _changes.ToArray())
            Apply(change);
        // The master may have been cut off when he was asked.
        if (isNew)
            _lobby.AskForSeat();
        else
            _lobby.AskAgain();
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
            case MessageCode.Leave when message.TryRead(out string? id) && id == message.SenderID:
                Lose(id, PlayerDisconnectReason.Left);
                break;
            case GameplayEventData.MemberLeft:
                Lose(message.SenderID, PlayerDisconnectReason.NetworkProblems);
                break;
            case GameplayEventData.MemberEntered when _lead.IsOwn && !_mode.HasPrice:
                _seats.Send();
                break;
            default:
                _lobby.Apply(message);
                break;
        }
    }

    void Lose(string id, PlayerDisconnectReason reason)
    {
        _log.Info($"Player disconnected. Reason: {reason}");
        if (_mode.IsLobbyOpen)
        {
            // He has a moment to find his line again.
            if (_mode.HasPrice && _client.Room.Find(id) != null)
                return;
            _log.Info($"REMOVE PLAYER {id}");
            _seats.Remove(id);
        }
        else
            _seats.Lose(id, reason);
    }
}
