using System.Globalization;
using System.Runtime.CompilerServices;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// The room of a match. All its clients hold the same seats at the same point of the messages that all get: each changes them by these
/// messages alone. Who comes in gets the seats from the master, as they were when he came in.
/// </summary>
public sealed partial class RoomSettings : IRoomSettings, IDisposable
{
    const int MaxSeats = 4;

    // Who sits in a seat isn't for its client to say.
    static readonly HashSet<string> Fixed =
    [
        nameof(RoomPlayerInfo.SlotIndex),
        nameof(RoomPlayerInfo.Id),
        nameof(RoomPlayerInfo.OwnerId),
        nameof(RoomPlayerInfo.IsBot),
        nameof(RoomPlayerInfo.GameServiceId),
        nameof(RoomPlayerInfo.RTMultiplayerUserID),
    ];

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
    readonly Log _log;

    // What changed seats since they were listed last. Whoever wrote the next list may not have heard all of it.
    readonly List<GameplayEventData> _changes = [];

    // Users who took a seat back, by their numbers: they may be gone again before this client knows the seats.
    readonly Dictionary<string, string?> _returned = [];
    string? _joined;
    bool _hasHandedOn;

    /// <param name="maximumPlayersCount">4, or 2 in a league.</param>
    public RoomSettings(RoomClient client, GameplayMessaging messages, int maximumPlayersCount, Log log)
    {
        _client = client;
        _messages = messages;
        _log = log;
        RoomPlayersSettings = new RoomPlayersSettings(maximumPlayersCount, log);
        client.StateChanged += OnStateChanged;
        client.MasterSwitched += OnMasterSwitched;
        messages.EventReceived += OnMessage;
        messages.LogReceived += OnLog;
        if (client.Room != null)
            OnJoined();
    }

    public event Action? PlayerPropertiesChanged;

    /// <summary>Another client leads the room, maybe this one.</summary>
    public event Action? MasterSwitched;

    /// <summary>
    /// This client was cut off from the running match, and is in its room again. It has missed something. Tells the id that it had before.
    /// </summary>
    public event Action<string>? CameBack;

    public GameModeSettings GameModeSettings { get; } = new();

    public RoomPlayersSettings RoomPlayersSettings { get; }

    public string? RoomId => _client.Room?.Name;

    public string MyPlayerId { get; private set; } = "";

    public string? MasterClientId => _client.Room is { } room ? Text(room.MasterNumber) : null;

    /// <summary>False until this client was told who sits where.</summary>
    public bool KnowsSeats { get; private set; }

    public void UpdateCurrentPlayerProperty(string name, string value) => UpdatePlayerProperties([MyPlayerId], name, value);

    public void TakeSeats() =>
        UpdatePlayerProperties(
            this.GetSeatsOf(MyPlayerId).Select(seat => seat.Id!),
            nameof(RoomPlayerInfo.State),
            nameof(PlayerState.Connected)
        );

    /// <summary>The seat of this client's player, under whatever id the others know him.</summary>
    public RoomPlayerInfo? FindOwnSeat() =>
        RoomPlayersSettings.RoomPlayerInfos.FirstOrDefault(seat =>
            seat.RTMultiplayerUserID == _client.UserId && seat.OwnerId.IsNullOrEmpty()
        );

    /// <summary>Takes back the seat that this client's player had under an earlier id, and those of his bots and guests.</summary>
    public void ChangePlayerId(string earlierId) =>
        _messages.SendEvent(MessageCode.SwitchPlayerId, PhotonSerializer.Serialize<string[]>([earlierId, MyPlayerId]), EventReceivers.All);

    /// <summary>The master tells the others all seats.</summary>
    public void SendSeats() =>
        _messages.SendEvent(
            MessageCode.UpdatePlayers,
            PhotonSerializer.Serialize<RoomPlayerInfo[]>([.. RoomPlayersSettings.RoomPlayerInfos]),
            EventReceivers.Others
        );

    /// <summary>The master writes the mode into the room's properties, where all others find it.</summary>
    /// <param name="source">Who wants it, for the log.</param>
    public void UpdateRoomProperties([CallerMemberName] string source = "")
    {
        if (!_messages.IsMasterClient)
            return;
        _log.Info($"RoomSettings.UpdateRoomProperties -> {source}");
        _client.SetProperties(GameModeSettings.ToTable());
    }

    /// <summary>Makes another human the master who is there. False when this client isn't it, or nobody is.</summary>
    public bool ChooseOtherMasterClient() => ChooseNewMasterClient() is { } seat && SwitchMasterClient(seat.Id!);

    /// <summary>Who should lead after this client: the next human in the order of seats who is there.</summary>
    public RoomPlayerInfo? ChooseNewMasterClient()
    {
        if (!_messages.IsMasterClient || RoomPlayersSettings.GetRoomPlayerInfo(MyPlayerId) is not { } own)
            return null;
        for (int i = 1; i < MaxSeats; i++)
            if (
                RoomPlayersSettings.GetRoomPlayerInfo((own.SlotIndex + i) % MaxSeats) is { State: PlayerState.Connected } seat
                && seat.OwnerId.IsNullOrEmpty()
            )
                return seat;
        _log.Info("No other players to set as master-client");
        return null;
    }

    /// <summary>False when the room has no such player, or another master.</summary>
    public bool SwitchMasterClient(string id) =>
        int.TryParse(id, CultureInfo.InvariantCulture, out int number)
        && _client.Room?.Find(number) != null
        && _client.AppointMaster(number);

    /// <summary>The master takes away the place that the room keeps for a player who is gone.</summary>
    /// <param name="playerId">His user at the room service.</param>
    public void KickPlayerById(string? playerId)
    {
        if (_client.Room?.Members.FirstOrDefault(member => member.UserId == playerId) is { } member)
            _client.RemoveMember(member.Number);
    }

    public void Dispose()
    {
        _client.StateChanged -= OnStateChanged;
        _client.MasterSwitched -= OnMasterSwitched;
        _messages.EventReceived -= OnMessage;
        _messages.LogReceived -= OnLog;
        RoomPlayersSettings.Release();
    }

    void UpdatePlayerProperties(IEnumerable<string> ids, string name, string value)
    {
        var change = new Dictionary<string, string?> { [name] = value };
        var data = new UpdatePlayerData(ids.ToDictionary(id => id, _ => (IReadOnlyDictionary<string, string?>)change));
        _messages.SendEvent(MessageCode.UpdatePlayer, PhotonSerializer.Serialize(data), EventReceivers.All);
    }

    // Whoever hears that a room was joined finds it known here.
    void OnStateChanged(RoomClientState state)
    {
        if (state == RoomClientState.InRoom)
            OnJoined();
    }

    void OnJoined()
    {
        var room = _client.Room!;
        bool isBack = _joined == room.Name && MyPlayerId == Text(room.OwnNumber);
        string? playedAs = _joined == room.Name && IsPlaying ? MyPlayerId : null;
        _joined = room.Name;
        MyPlayerId = Text(room.OwnNumber);
        GameModeSettings.Read(room.Properties);
        (KnowsSeats, _hasHandedOn) = (false, false);
        _changes.Clear();
        if (!IsInLobby)
        {
            // Everybody else may be gone.
            _messages.RequestLog();
            if (playedAs == null)
                return;
            GameModeSettings.CurrentRoomState = RoomState.InProgress;
            CameBack?.Invoke(playedAs);
            return;
        }
        // Nobody comes along from another room's lobby. Of this one's, only the master knows who still sits there, if nobody has missed him.
        string[] here =
        [
            .. room
                .Members.Where(member => !member.IsInactive && (room.IsMaster || member.Number == room.OwnNumber))
                .Select(member => Text(member.Number)),
        ];
        foreach (var seat in RoomPlayersSettings.RoomPlayerInfos)
            if (!isBack || !here.Contains(seat.Id) && !here.Contains(seat.OwnerId))
                RoomPlayersSettings.RemovePlayer(seat.SlotIndex);
        bool isAlone = room.Members.All(member => member.IsInactive || member.Number == room.OwnNumber);
        if (room.Find(room.OwnNumber) != null && (isAlone || isBack && room.IsMaster))
        {
            Learn(RoomPlayersSettings.RoomPlayerInfos, room.EnteredAt);
            // They have seen him go.
            if (!isAlone)
                SendSeats();
        }
        else if (room.IsMaster)
            HandOn();
    }

    // The log of a match tells who sat where when this client came in.
    void OnLog(MatchLog log)
    {
        if (KnowsSeats || _client.Room is not { } own)
            return;
        using var client = log.Open(own.EnteredAt);
        using var messages = new GameplayMessaging(client, _log);
        using var told = new RoomSettings(client, messages, MaxSeats, _log);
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
        // The last one went before he answered.
        if (_isWaitingForSeat)
            AskForSeat();
        if (!_messages.IsMasterClient)
            return;
        if (KnowsSeats)
            SendSeats();
        else
            HandOn();
    }

    // Somebody who was here before has to lead, if there is anybody.
    void HandOn()
    {
        var room = _client.Room!;
        var others = room.Members.Where(member => !member.IsInactive && member.Number != room.OwnNumber);
        if (!_hasHandedOn && (others.FirstOrDefault(member => member.Number > room.OwnNumber) ?? others.FirstOrDefault()) is { } heir)
            _hasHandedOn = _client.AppointMaster(heir.Number);
        else if (IsInLobby)
            Learn(RoomPlayersSettings.RoomPlayerInfos, room.EnteredAt);
    }

    void OnMessage(GameplayEventData message)
    {
        if (message.Code == GameplayEventData.PropertiesChanged)
            OnMode(message.SenderID);
        else if (message.Code == MessageCode.UpdatePlayers)
            OnUpdatePlayers(message);
        else
        {
            if (message.Code == MessageCode.SwitchPlayerId)
                _returned[message.SenderID] = _client.Room?.Find(int.Parse(message.SenderID, CultureInfo.InvariantCulture))?.UserId;
            if (AboutSeats.Contains(message.Code) && !(KnowsSeats && IsPlaying))
                _changes.Add(message);
            if (KnowsSeats)
                Apply(message);
        }
    }

    // Boards read the mode, so it stands while they are played on.
    void OnMode(string sender)
    {
        if (sender != MasterClientId || GameModeSettings.CurrentRoomState == RoomState.InProgress)
            return;
        bool wasInLobby = IsInLobby;
        GameModeSettings.Read(_client.Room!.Properties);
        foreach (var seat in RoomPlayersSettings.RoomPlayerInfos)
            if (wasInLobby && !MaySit(seat))
                RoomPlayersSettings.RemovePlayer(seat.SlotIndex);
        if (
            wasInLobby
            && !IsInLobby
            && CreateRoomPlayerInfo != null
            && (!KnowsSeats || RoomPlayersSettings.GetRoomPlayerInfo(MyPlayerId) == null)
        )
            MissSeat();
        else
            RoomPropertiesChanged?.Invoke();
    }

    void OnUpdatePlayers(GameplayEventData message)
    {
        // Once the lobby is closed, its log tells all: a list can be a moment old.
        if (!IsLobbyOpen || !KnowsSeats && message.Seen < _client.Room!.EnteredAt)
            return;
        if (message.SenderID != MasterClientId || !message.TryRead(out RoomPlayerInfo?[]? seats))
        {
            Refuse(message, "RoomSettings. OnUpdatePlayers. Room player array is null");
            return;
        }
        Learn(
            [.. seats.OfType<RoomPlayerInfo>().Where(seat => seat.Id.IsNotNullOrEmpty() && MaySit(seat)).Select(GiveToMember)],
            message.Seen
        );
    }

    // The master says who sits where. But whoever has a client of his own is here, and plays for himself.
    RoomPlayerInfo GiveToMember(RoomPlayerInfo seat)
    {
        if (FindMember(seat) is { } member)
        {
            (seat.OwnerId, seat.IsBot, seat.State) = (null, false, PlayerState.Connected);
            (seat.RTMultiplayerUserID, seat.GameServiceId, seat.LastIdsArray) = (member.UserId, member.UserId, []);
        }
        return seat;
    }

    // Bots stake nothing: where there is a bet, nobody brings any.
    bool MaySit(RoomPlayerInfo seat) => !GameModeSettings.ModeWithBet || FindMember(seat) != null;

    RoomMember? FindMember(RoomPlayerInfo seat) =>
        int.TryParse(seat.Id, CultureInfo.InvariantCulture, out int number) ? _client.Room?.Find(number) : null;

    /// <param name="seats">All that are taken.</param>
    /// <param name="place">What came later isn't in them.</param>
    void Learn(IReadOnlyList<RoomPlayerInfo> seats, int place)
    {
        foreach (var seat in RoomPlayersSettings.RoomPlayerInfos)
            if (!seats.Any(other => other.SlotIndex == seat.SlotIndex))
                RoomPlayersSettings.RemovePlayer(seat.SlotIndex);
        foreach (var seat in seats)
            RoomPlayersSettings.SetPlayerProperties(seat.SlotIndex, seat);
        _isWaitingForSeat &= RoomPlayersSettings.GetRoomPlayerInfo(MyPlayerId) == null;
        bool isNew = !KnowsSeats;
        KnowsSeats = true;
        _changes.RemoveAll(change => change.Place <= place);
        foreach (var change in _changes.ToArray())
            Apply(change);
        // The master may have been cut off when he was asked.
        if (isNew || _isWaitingForSeat)
            AskForSeat();
        PlayerPropertiesChanged?.Invoke();
        PlayersUpdated?.Invoke();
    }

    void Apply(GameplayEventData message)
    {
        switch (message.Code)
        {
            case MessageCode.UpdatePlayer:
                OnUpdatePlayer(message);
                break;
            case MessageCode.SwitchPlayerId:
                OnSwitchPlayerId(message);
                break;
            case MessageCode.PlayerConnected or MessageCode.DeletePlayer or MessageCode.SwapPlayer or MessageCode.AllPlacesAreOccupied:
                ApplyInLobby(message);
                break;
            case MessageCode.Leave when message.TryRead(out string? id) && id == message.SenderID:
                Lose(message.SenderID, PlayerDisconnectReason.Left);
                break;
            case GameplayEventData.MemberLeft:
                Lose(message.SenderID, PlayerDisconnectReason.NetworkProblems);
                break;
            case GameplayEventData.MemberEntered when _messages.IsMasterClient:
                SendSeats();
                break;
        }
    }

    void OnUpdatePlayer(GameplayEventData message)
    {
        if (!message.TryRead(out UpdatePlayerData? update) || update.Data is not { Count: > 0 } data)
        {
            Refuse(message, "Modifications was reiceved, but empty");
            return;
        }
        foreach (var (id, changes) in data)
        {
            if (changes == null || RoomPlayersSettings.GetRoomPlayerInfo(id) is not { } seat)
                continue;
            if (message.SenderID != seat.Id && message.SenderID != seat.OwnerId)
                Refuse(message);
            else
            {
                _log.Info(
                    $"OnUpdatePlayer. Player Id: {id}{string.Concat(changes.Select(change => $"\nkey: {change.Key}. Value: {change.Value}"))}"
                );
                RoomPlayersSettings.SetPlayerProperties(
                    seat.SlotIndex,
                    seat.Update(changes.Where(change => !Fixed.Contains(change.Key)).ToDictionary())
                );
            }
        }
        PlayerPropertiesChanged?.Invoke();
    }

    void OnSwitchPlayerId(GameplayEventData message)
    {
        // The number of whoever sits there is the sender's, whatever he says.
        if (
            !message.TryRead(out string?[]? ids)
            || ids.Length == 0
            || RoomPlayersSettings.GetRoomPlayerInfo(ids[0]) is not { } seat
            || seat.RTMultiplayerUserID != _returned.GetValueOrDefault(message.SenderID)
        )
        {
            Refuse(message);
            return;
        }
        foreach (var each in this.GetSeatsOf(ids[0]!))
        {
            _log.Info($"switching {(each == seat ? "player" : "bot")} id: {ids[0]} -> {message.SenderID}");
            var taken = new RoomPlayerInfo(each) { State = PlayerState.Reconnecting };
            if (each != seat)
                taken.OwnerId = message.SenderID;
            else if (seat.Id != message.SenderID)
            {
                taken.AddIdToLast(seat.Id!);
                taken.Id = message.SenderID;
            }
            RoomPlayersSettings.SetPlayerProperties(each.SlotIndex, taken);
        }
        PlayerPropertiesChanged?.Invoke();
    }

    void Lose(string id, PlayerDisconnectReason reason)
    {
        _log.Info($"Player disconnected. Reason: {reason}");
        if (IsLobbyOpen)
        {
            _log.Info($"REMOVE PLAYER {id}");
            Empty(id);
            return;
        }
        foreach (var seat in this.GetSeatsOf(id))
        {
            var lost = new RoomPlayerInfo(seat);
            if (lost.TrySetDisconnected(reason))
                RoomPlayersSettings.SetPlayerProperties(seat.SlotIndex, lost);
        }
        PlayerPropertiesChanged?.Invoke();
    }

    bool IsPlaying => GameModeSettings.CurrentRoomState is RoomState.InProgress or RoomState.Finished;

    void Refuse(GameplayEventData message, string reason = "") => _log.Error($"Refused {message.Code} from {message.SenderID}. {reason}");

    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
