using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Who sits where. Every client has the same seats at the same point of the messages that all get: it changes them by these messages alone,
/// and whoever plays a seat changes it by sending one.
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

    // What this client's player said of himself last.
    RoomPlayerInfo? _card;

    // Users who took a seat back, by their numbers: they may be gone again before this client knows the seats.
    readonly Dictionary<string, string?> _returned = [];

    public event Action? Changed;

    /// <summary>All were told anew.</summary>
    public event Action? Listed;

    /// <summary>Somebody left the lobby.</summary>
    public event Action<RoomPlayerInfo>? Left;

    public RoomPlayersSettings Records { get; } = new(maximumPlayersCount, log);

    /// <summary>False until this client was told who sits where.</summary>
    public bool AreKnown { get; private set; }

    public string OwnId { get; private set; } = "";

    public RoomPlayerInfo? Own => Records.GetRoomPlayerInfo(OwnId);

    /// <summary>The seat of this client's player, under whatever id the others know him.</summary>
    public RoomPlayerInfo? FindOwn() =>
        Records.RoomPlayerInfos.FirstOrDefault(seat => seat.RTMultiplayerUserID == client.UserId && seat.OwnerId.IsNullOrEmpty());

    /// <summary>This client came into a room, and has yet to hear who sits there.</summary>
    public void Enter(string ownId) => (OwnId, AreKnown, _card) = (ownId, false, null);

    /// <summary>Frees all seats but those that these members play.</summary>
    public void Keep(IReadOnlyCollection<string?> ids) => Free(seat => !ids.Contains(seat.Id) && !ids.Contains(seat.OwnerId));

    /// <summary>Frees the seats that the mode leaves no place for.</summary>
    public void Fit() => Free(seat => !MaySit(seat));

    void Free(Func<RoomPlayerInfo, bool> condition)
    {
        foreach (var seat in Records.RoomPlayerInfos.Where(condition))
            Records.RemovePlayer(seat.SlotIndex);
    }

    /// <param name="seats">All that are taken.</param>
    public void Learn(IReadOnlyList<RoomPlayerInfo> seats)
    {
        Free(seat => !seats.Any(other => other.SlotIndex == seat.SlotIndex));
        foreach (var seat in seats)
            Records.SetPlayerProperties(seat.SlotIndex, seat);
        AreKnown = true;
    }

    /// <summary>What of the master's list can be true.</summary>
    public IReadOnlyList<RoomPlayerInfo> Check(IEnumerable<RoomPlayerInfo?> seats) =>
        [.. seats.OfType<RoomPlayerInfo>().Where(seat => seat.Id.IsNotNullOrEmpty() && MaySit(seat)).Select(GiveToMember)];

    // Bots stake nothing: where there is a bet, nobody brings any.
    bool MaySit(RoomPlayerInfo seat) => !mode.Settings.ModeWithBet || client.Room.Find(seat.Id) != null;

    /// <summary>The master says who sits where. But whoever has a client of his own is here, and plays for himself.</summary>
    public RoomPlayerInfo GiveToMember(RoomPlayerInfo seat)
    {
        if (client.Room.Find(seat.Id) is { } member)
        {
            (seat.OwnerId, seat.IsBot, seat.State) = (null, member.IsResident, PlayerState.Connected);
            (seat.RTMultiplayerUserID, seat.GameServiceId, seat.LastIdsArray) = (member.UserId, member.UserId, []);
        }
        return seat;
    }

    /// <summary>The master lets somebody sit down.</summary>
    public void Put(RoomPlayerInfo seat)
    {
        Records.SetPlayerProperties(seat.SlotIndex, seat);
        Send();
        TellList();
    }

    /// <summary>This client's player says who he is. The service tells it to whoever comes later.</summary>
    public void SendCard(RoomPlayerInfo own)
    {
        _card = own;
        messages.SendEvent(MessageCode.PlayerConnected, PhotonSerializer.Serialize(own), EventReceivers.All);
    }

    /// <summary>Somebody has said so, and sits where the service wants him.</summary>
    public void Place(RoomPlayerInfo seat, int index)
    {
        Records.SetPlayerProperties(index, seat);
        TellList();
    }

    /// <summary>The master tells the others all seats.</summary>
    public void Send() =>
        messages.SendEvent(
            MessageCode.UpdatePlayers,
            PhotonSerializer.Serialize<RoomPlayerInfo[]>([.. Records.RoomPlayerInfos]),
            EventReceivers.Others
        );

    public void TellList()
    {
        Changed?.Invoke();
        Listed?.Invoke();
    }

    /// <summary>Changes seats that this client plays.</summary>
    public void SendChange(IEnumerable<string> ids, string name, string value)
    {
        var change = new Dictionary<string, string?> { [name] = value };
        if (mode is { HasPrice: true, IsLobbyOpen: true })
        {
            if (_card != null)
                SendCard(_card.Update(change));
            return;
        }
        var data = new UpdatePlayerData(ids.ToDictionary(id => id, _ => (IReadOnlyDictionary<string, string?>)change));
        messages.SendEvent(MessageCode.UpdatePlayer, PhotonSerializer.Serialize(data), EventReceivers.All);
    }

    public void OnChange(GameplayEventData message)
    {
        if (!message.TryRead(out UpdatePlayerData? update) || update.Data is not { Count: > 0 } data)
        {
            message.Refuse(log, "Modifications was reiceved, but empty");
            return;
        }
        foreach (var (id, changes) in data)
        {
            if (changes == null || Records.GetRoomPlayerInfo(id) is not { } seat)
                continue;
            if (message.SenderID != seat.Id && message.SenderID != seat.OwnerId)
                message.Refuse(log);
            else
            {
                log.Info(
                    $"OnUpdatePlayer. Player Id: {id}{string.Concat(changes.Select(change => $"\nkey: {change.Key}. Value: {change.Value}"))}"
                );
                Records.SetPlayerProperties(
                    seat.SlotIndex,
                    seat.Update(changes.Where(change => !Fixed.Contains(change.Key)).ToDictionary())
                );
            }
        }
        Changed?.Invoke();
    }

    /// <summary>Takes back the seat that this client's player had under an earlier id, and those of his bots and guests.</summary>
    public void SendReturn(string earlierId) =>
        messages.SendEvent(MessageCode.SwitchPlayerId, PhotonSerializer.Serialize<string[]>([earlierId, OwnId]), EventReceivers.All);

    /// <summary>Call it as soon as the message is there, though the seats may not be known yet.</summary>
    public void NoteReturn(GameplayEventData message) => _returned[message.SenderID] = client.Room.Find(message.SenderID)?.UserId;

    public void OnReturn(GameplayEventData message)
    {
        // The number of whoever sits there is the sender's, whatever he says.
        if (
            !message.TryRead(out string?[]? ids)
            || ids.Length == 0
            || Records.GetRoomPlayerInfo(ids[0]) is not { } seat
            || seat.RTMultiplayerUserID != _returned.GetValueOrDefault(message.SenderID)
        )
        {
            message.Refuse(log);
            return;
        }
        foreach (var each in Records.GetSeatsOf(ids[0]!))
        {
            log.Info($"switching {(each == seat ? "player" : "bot")} id: {ids[0]} -> {message.SenderID}");
            var taken = new RoomPlayerInfo(each) { State = PlayerState.Reconnecting };
            if (each != seat)
                taken.OwnerId = message.SenderID;
            else if (seat.Id != message.SenderID)
            {
                taken.AddIdToLast(seat.Id!);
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
        foreach (var seat in Records.GetSeatsOf(id))
        {
            Records.RemovePlayer(seat.SlotIndex);
            Left?.Invoke(seat);
        }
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
