using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// How seats are given before the match. The first one sits down, who comes later asks the master. He also seats bots and guests on his
/// machine, moves everybody and takes them out. Nobody comes, goes or moves so once they play. Where everybody pays, all hear of who sits down, and
/// the service has chosen his place.
/// </summary>
sealed class RoomLobby(RoomClient client, GameplayMessaging messages, RoomMode mode, RoomSeats seats, RoomLead lead, Log log)
{
    readonly PlayerGenerator _generator = new(seats.Records);

    // This client asked the master for a seat, and has no answer yet.
    bool _isWaiting;

    /// <summary>There is no seat left for this client.</summary>
    public event Action? Missed;

    public event Action<string>? Removed;

    /// <summary>Makes the record with which this client's player takes a seat. Without one he only looks on.</summary>
    public Func<string, RoomPlayerInfo>? CreatePlayer { get; set; }

    public void AskForSeat()
    {
        if (!mode.IsInLobby || CreatePlayer == null || seats.Own != null)
            return;
        var own = CreatePlayer(seats.OwnId);
        if (mode.HasPrice)
            seats.SendCard(own);
        else if (lead.IsOwn)
            seats.Put(own);
        else
        {
            _isWaiting = true;
            messages.SendEvent(MessageCode.PlayerConnected, PhotonSerializer.Serialize(own), EventReceivers.Master);
        }
    }

    /// <summary>Whoever was asked may have gone before he heard it.</summary>
    public void AskAgain()
    {
        if (_isWaiting)
            AskForSeat();
    }

    /// <summary>The seats were told: maybe this client has one now.</summary>
    public void OnSeatsTold() => _isWaiting &= seats.Own == null;

    /// <summary>The lobby is closed. False for who came too late to have a seat.</summary>
    public bool Close()
    {
        if (CreatePlayer == null || seats.AreKnown && seats.Own != null)
            return true;
        Miss();
        return false;
    }

    void Miss()
    {
        _isWaiting = false;
        Missed?.Invoke();
    }

    public RoomPlayerInfo? CreateBot(int slotIndex) => Create(slotIndex, _generator.GenerateBot);

    public RoomPlayerInfo? CreateHotSeat(int slotIndex) => Create(slotIndex, _generator.GenerateHotSeat);

    RoomPlayerInfo? Create(int slotIndex, Func<string, RoomPlayerInfo> generate)
    {
        if (!lead.IsOwn || seats.Records.GetRoomPlayerInfo(slotIndex) != null)
            return null;
        var seat = generate(seats.OwnId);
        seat.SlotIndex = slotIndex;
        seat.IconId = seats.Own?.IconId ?? seat.IconId;
        seats.Put(seat);
        return seat;
    }

    public void SendRemoval(int slotIndex)
    {
        bool mayRemove = !mode.Settings.ModeWithBet || mode.Settings.ModeWithFriend && slotIndex == 1;
        if (lead.IsOwn && mayRemove && seats.Records.GetRoomPlayerInfo(slotIndex) is { } seat)
            SendRemoval(seat.Id!);
    }

    public void SendRemoval(string id) => messages.SendEvent(MessageCode.DeletePlayer, id, EventReceivers.All);

    public void SendSwap(int to, int from) =>
        messages.SendEvent(MessageCode.SwapPlayer, PhotonSerializer.Serialize(new SwapData(from, to)), EventReceivers.All);

    public void Apply(GameplayEventData message)
    {
        if (!mode.IsLobbyOpen)
            return;
        switch (message.Code)
        {
            // The others won't read another list.
            case MessageCode.PlayerConnected when (lead.IsOwn || mode.HasPrice) && mode.IsInLobby:
                OnAsked(message);
                break;
            case MessageCode.DeletePlayer:
                OnRemoval(message);
                break;
            case MessageCode.SwapPlayer:
                OnSwap(message);
                break;
            case MessageCode.AllPlacesAreOccupied
                when message.SenderID == lead.MasterId && message.Content as string == CreatePlayer?.Invoke(seats.OwnId).GameServiceId:
                Miss();
                break;
        }
    }

    void OnAsked(GameplayEventData message)
    {
        if (!message.TryRead(out RoomPlayerInfo? seat))
        {
            message.Refuse(log, $"({(int)message.Code}) Deserialized RoomPlayerInfo is null");
            return;
        }
        log.Info($"Connected player: {seat}");
        // Nobody takes a seat under another's name.
        string? account = seat.GameServiceId;
        if (seat.Id != message.SenderID || string.IsNullOrWhiteSpace(account) || account != client.Room.Find(seat.Id)?.UserId)
        {
            message.Refuse(log);
            return;
        }
        if (mode.HasPrice)
        {
            seats.Place(seats.GiveToMember(seat), client.Room.Find(seat.Id)!.Seat);
            return;
        }
        // The same player may come back with another number.
        var known = seats.Records.RoomPlayerInfos.FirstOrDefault(other => other.GameServiceId == account);
        int slot = known?.SlotIndex ?? seats.Records.GetFreeSlotIndex();
        log.Info(
            known == null ? $"creating player {account} to slot: {slot}" : $"Replace {known.GetDebugString()} with {seat.GetDebugString()}"
        );
        if (slot < 0)
        {
            messages.SendEvent(MessageCode.AllPlacesAreOccupied, account, EventReceivers.Others);
            return;
        }
        seat.SlotIndex = slot;
        seats.Put(seats.GiveToMember(seat));
    }

    void OnRemoval(GameplayEventData message)
    {
        if (
            message.Content is not string id
            || message.SenderID != lead.MasterId
                && message.SenderID != id
                && seats.Records.GetRoomPlayerInfo(id)?.OwnerId != message.SenderID
        )
        {
            message.Refuse(log);
            return;
        }
        seats.Remove(id);
        Removed?.Invoke(id);
    }

    void OnSwap(GameplayEventData message)
    {
        if (
            message.SenderID != lead.MasterId
            || !message.TryRead(out SwapData? swap)
            || seats.Records.GetRoomPlayerInfo(swap.From) is not { } source
        )
            message.Refuse(log);
        else
            seats.Swap(source, swap.To);
    }
}
