using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Who sits where. Every client has the same seats at the same point of the messages that all get: it changes them by these messages alone.
/// Before the match a member is who the service says, and looks as he says himself. Where everybody pays, the service also says where he sits;
/// elsewhere the master does, and seats bots and guests.
/// </summary>
sealed class RoomSeats(RoomClient client, GameplayMessaging messages, RoomMode mode, int maximumPlayersCount, Log log)
{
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

    // What members have said of themselves last, by their ids. Who hasn't, or can't be understood, looks like anybody.
    readonly Dictionary<string, RoomPlayerInfo> _cards = [];

    // Users who took a seat back, by their numbers: they may be gone again before this client knows the seats.
    readonly Dictionary<string, string?> _returned = [];

    public event Action? Changed;

    /// <summary>All were told anew.</summary>
    public event Action? Listed;

    public RoomPlayersSettings Records { get; } = new(maximumPlayersCount, log);

    /// <summary>False until this client was told who sits where.</summary>
    public bool AreKnown { get; private set; }

    public string OwnId { get; private set; } = "";

    public RoomPlayerInfo? Own => Records.GetRoomPlayerInfo(OwnId);

    /// <summary>What this client's player said of himself last; null before he has.</summary>
    public RoomPlayerInfo? Card => _cards.GetValueOrDefault(OwnId);

    /// <summary>Members who have said who they are, and have no seat.</summary>
    public IReadOnlyList<RoomMember> Standing =>
        [
            .. client.Room!.Members.Where(member =>
                RoomMembers.GetId(member.Number) is var id && _cards.ContainsKey(id) && Records.GetRoomPlayerInfo(id) == null
            ),
        ];

    /// <summary>The seat of this client's player, under whatever id the others know him.</summary>
    public RoomPlayerInfo? FindOwn() => FindSeatOf(client.UserId);

    RoomPlayerInfo? FindSeatOf(string userId) =>
        Records.RoomPlayerInfos.FirstOrDefault(seat => seat.RTMultiplayerUserID == userId && seat.OwnerId.IsNullOrEmpty());

    /// <summary>This client came into a room, and has yet to hear who sits there.</summary>
    /// <param name="isBack">It was only cut off. What it knew of the lobby holds until it hears otherwise.</param>
    public void Enter(string ownId, bool isBack)
    {
        (OwnId, AreKnown) = (ownId, false);
        if (isBack)
            return;
        _cards.Clear();
        if (mode.IsInLobby)
            Records.Release();
    }

    /// <param name="seats">All that are taken.</param>
    public void Learn(IReadOnlyList<RoomPlayerInfo> seats)
    {
        Fill(seats);
        AreKnown = true;
    }

    void Fill(IReadOnlyList<RoomPlayerInfo> seats)
    {
        foreach (var seat in Records.RoomPlayerInfos.Where(seat => !seats.Any(other => other.SlotIndex == seat.SlotIndex)))
            Records.RemovePlayer(seat.SlotIndex);
        foreach (var seat in seats)
            Records.SetPlayerProperties(seat.SlotIndex, seat);
    }

    /// <summary>Those of all members, where the service lets them sit.</summary>
    public IReadOnlyList<RoomPlayerInfo> OfMembers =>
        [
            .. client
                .Room!.Members.Where(member => member.Seat < MatchmakingConst.MaxPlayersInGameRoom)
                .Select(member => Describe(member, member.Seat)),
        ];

    /// <summary>
    /// Somebody came to the lobby, or went. Who is gone has no seat, nor have his bots and guests; who was cut off keeps them while the service
    /// waits for him.
    /// </summary>
    public void Follow()
    {
        // Whoever is leaving expects nobody any more.
        if (client.State == RoomClientState.InRoom)
            Fill(mode.HasPrice ? OfMembers : [.. Records.RoomPlayerInfos.Select(Confirm).OfType<RoomPlayerInfo>()]);
    }

    /// <summary>What of the master's list can be true. He only names members; bots and guests he describes if they are his own.</summary>
    public IReadOnlyList<RoomPlayerInfo> Check(IEnumerable<RoomPlayerInfo?> seats, string master)
    {
        RoomPlayerInfo? Read(RoomPlayerInfo told) =>
            Confirm(
                told.OwnerId != master && Records.GetRoomPlayerInfo(told.Id) is { } known
                    ? new RoomPlayerInfo(known) { SlotIndex = told.SlotIndex }
                    : told.Shorten()
            );
        // Nobody could play two seats with the same id, or one that somebody else may have later.
        return
        [
            .. seats
                .OfType<RoomPlayerInfo>()
                .Select(Read)
                .OfType<RoomPlayerInfo>()
                .Where(seat => seat.OwnerId == null || PlayerGenerator.Gives(seat.Id))
                .DistinctBy(seat => seat.Id),
        ];
    }

    /// <summary>Null when nobody is there who would play the seat.</summary>
    RoomPlayerInfo? Confirm(RoomPlayerInfo seat) =>
        client.Room.Find(seat.Id) is { } member ? Describe(member, seat.SlotIndex)
        : client.Room.Find(seat.OwnerId) is { } owner
            ? new RoomPlayerInfo(seat)
            {
                State = StateOf(owner),
                OwnerId = RoomMembers.GetId(owner.Number),
                GameServiceId = null,
                RTMultiplayerUserID = null,
            }
        : null;

    RoomPlayerInfo Describe(RoomMember member, int place)
    {
        string id = RoomMembers.GetId(member.Number);
        var seat = new RoomPlayerInfo(_cards.GetValueOrDefault(id) ?? new RoomPlayerInfo { NickName = UserInfo.DefaultName });
        (seat.Id, seat.SlotIndex, seat.OwnerId, seat.IsBot) = (id, place, null, member.IsResident);
        (seat.RTMultiplayerUserID, seat.GameServiceId) = (member.UserId, member.UserId);
        (seat.State, seat.IsReady) = (StateOf(member), member.HasAgreed);
        return seat;
    }

    static PlayerState StateOf(RoomMember member) => member.IsInactive ? PlayerState.Disconnected : PlayerState.Connected;

    /// <summary>The master lets a member sit down.</summary>
    public void Put(RoomMember member, int place) => Put(Describe(member, place));

    /// <summary>The master lets a bot or a guest of his sit down.</summary>
    public void Put(RoomPlayerInfo seat)
    {
        Records.SetPlayerProperties(seat.SlotIndex, seat);
        Send();
        TellList();
    }

    /// <summary>This client's player says who he is. The service tells it to whoever comes later.</summary>
    public void SendCard(RoomPlayerInfo own)
    {
        _cards[OwnId] = own;
        messages.SendEvent(MessageCode.PlayerConnected, PhotonSerializer.Serialize(own), EventReceivers.All);
    }

    public void OnCard(GameplayEventData message)
    {
        if (!message.TryRead(out RoomPlayerInfo? card))
        {
            message.Refuse(log, $"({(int)message.Code}) Deserialized RoomPlayerInfo is null");
            return;
        }
        // Of himself this client's player may have said more since.
        if (message.SenderID != OwnId)
            _cards[message.SenderID] = card.Shorten();
        if (Records.GetRoomPlayerInfo(message.SenderID) is not { } seat || client.Room.Find(message.SenderID) is not { } member)
            return;
        Records.SetPlayerProperties(seat.SlotIndex, Describe(member, seat.SlotIndex));
        Changed?.Invoke();
    }

    /// <summary>The master tells the others all seats. How members look they know from them.</summary>
    public void Send()
    {
        RoomPlayerInfo[] seats =
        [
            .. Records.RoomPlayerInfos.Select(seat =>
                seat.OwnerId == OwnId
                    ? seat
                    : new RoomPlayerInfo
                    {
                        Id = seat.Id,
                        SlotIndex = seat.SlotIndex,
                        OwnerId = seat.OwnerId,
                        IsBot = seat.IsBot,
                    }
            ),
        ];
        messages.SendEvent(MessageCode.UpdatePlayers, PhotonSerializer.Serialize(seats), EventReceivers.Others);
    }

    public void TellList()
    {
        Changed?.Invoke();
        Listed?.Invoke();
    }

    /// <summary>Changes seats that this client plays.</summary>
    public void SendChange(IEnumerable<string> ids, string name, string value)
    {
        var change = new Dictionary<string, string?> { [name] = value };
        string[] others = [.. ids];
        // Before the match newcomers hear it, too.
        if (mode.IsLobbyOpen && others.Contains(OwnId) && (Card ?? Own) is { } own)
        {
            SendCard(own.Update(change));
            others = [.. others.Where(id => id != OwnId)];
        }
        if (others.Length == 0)
            return;
        var data = new UpdatePlayerData(others.ToDictionary(id => id, _ => (IReadOnlyDictionary<string, string?>)change));
        messages.SendEvent(MessageCode.UpdatePlayer, PhotonSerializer.Serialize(data), EventReceivers.All);
    }

    public void OnChange(GameplayEventData message)
    {
        if (!message.TryRead(out UpdatePlayerData? update) || update.Data is not { Count: > 0 } data)
        {
            message.Refuse(log, "Modifications was reiceved, but empty");
            return;
        }
        bool isLobby = mode.IsLobbyOpen;
        foreach (var (id, changes) in data)
        {
            if (changes == null || Records.GetRoomPlayerInfo(id) is not { } seat)
                continue;
            // Before the match members speak of themselves by their cards, and the service says who is here.
            if (message.SenderID != seat.OwnerId && (isLobby || message.SenderID != seat.Id))
                message.Refuse(log);
            else
            {
                log.Info(
                    $"OnUpdatePlayer. Player Id: {id}{string.Concat(changes.Select(change => $"\nkey: {change.Key}. Value: {change.Value}"))}"
                );
                var changed = seat.Update(
                    changes
                        .Where(change =>
                            !Fixed.Contains(change.Key) && (change.Key != nameof(RoomPlayerInfo.State) || MaySay(change.Value))
                        )
                        .ToDictionary()
                );
                // Who plays is called as he was when it began.
                if (!isLobby)
                    changed.NickName = seat.NickName;
                Records.SetPlayerProperties(seat.SlotIndex, changed);
            }
        }
        Changed?.Invoke();
    }

    /// <summary>Who is away or gone says the service. In a match somebody who has come back tells when he plays again.</summary>
    bool MaySay(string? state) => !mode.IsLobbyOpen && state is (nameof(PlayerState.Connected) or nameof(PlayerState.Reconnecting));

    /// <summary>Takes back the seat that this client's player had under an earlier id, and those of his bots and guests.</summary>
    public void SendReturn(string earlierId) =>
        messages.SendEvent(MessageCode.SwitchPlayerId, PhotonSerializer.Serialize<string[]>([earlierId, OwnId]), EventReceivers.All);

    /// <summary>Call it as soon as the message is there, though the seats may not be known yet.</summary>
    public void NoteReturn(GameplayEventData message) => _returned[message.SenderID] = client.Room.Find(message.SenderID)?.UserId;

    public void OnReturn(GameplayEventData message)
    {
        // Which seat that is doesn't depend on what he says: the service tells of him by his new number from now on.
        if (
            _returned.GetValueOrDefault(message.SenderID) is not { } user
            || FindSeatOf(user) is not { Id: { } earlierId, State: not PlayerState.Connected } seat
        )
        {
            message.Refuse(log);
            return;
        }
        foreach (var each in Records.GetSeatsOf(earlierId))
        {
            log.Info($"switching {(each == seat ? "player" : "bot")} id: {earlierId} -> {message.SenderID}");
            var taken = new RoomPlayerInfo(each) { State = PlayerState.Reconnecting };
            if (each != seat)
                taken.OwnerId = message.SenderID;
            else if (seat.Id != message.SenderID)
            {
                taken.AddIdToLast(earlierId);
                taken.Id = message.SenderID;
            }
            Records.SetPlayerProperties(each.SlotIndex, taken);
        }
        Changed?.Invoke();
    }

    /// <summary>Two seats change places, or one goes to a free place.</summary>
    public void Swap(RoomPlayerInfo source, int to)
    {
        var (from, target) = (source.SlotIndex, Records.GetRoomPlayerInfo(to));
        Records.RemovePlayer(from);
        if (target != null)
            Records.SetPlayerProperties(from, new RoomPlayerInfo(target) { SlotIndex = from });
        Records.SetPlayerProperties(to, new RoomPlayerInfo(source) { SlotIndex = to });
        Changed?.Invoke();
    }

    /// <summary>Takes a player out of the lobby, with his bots and guests.</summary>
    public void Remove(string id)
    {
        _cards.Remove(id);
        foreach (var seat in Records.GetSeatsOf(id))
            Records.RemovePlayer(seat.SlotIndex);
        Changed?.Invoke();
    }

    /// <summary>A player of the match is gone, maybe for a while. His seats wait for him.</summary>
    public void Lose(string id, PlayerDisconnectReason reason)
    {
        foreach (var seat in Records.GetSeatsOf(id))
        {
            var lost = new RoomPlayerInfo(seat);
            if (lost.TrySetDisconnected(reason))
                Records.SetPlayerProperties(seat.SlotIndex, lost);
        }
        Changed?.Invoke();
    }
}
