using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// How seats are given before the match. Everybody says who he is as he comes in. Where nobody pays, the master gives him a seat then; he also
/// seats bots and guests on his machine, moves everybody and takes them out. Nobody comes, goes or moves so once they play.
/// </summary>
sealed class RoomLobby(RoomClient client, GameplayMessaging messages, RoomMode mode, RoomSeats seats, RoomLead lead, Log log)
{
    readonly PlayerGenerator _generator = new(seats.Records);

    /// <summary>There is no seat left for this client.</summary>
    public event Action? Missed;

    public event Action<string>? Removed;

    /// <summary>Makes the record with which this client's player takes a seat. Without one he only looks on.</summary>
    public Func<string, RoomPlayerInfo>? CreatePlayer { get; set; }

    /// <summary>Says who this client's player is. What he said last may have gone down with his line.</summary>
    public void Introduce()
    {
        if (CreatePlayer != null)
            seats.SendCard(seats.Card ?? CreatePlayer(seats.OwnId));
    }

    /// <summary>The master gives a seat to whoever has said who he is. Call it after whatever may leave somebody standing.</summary>
    public void SeatAll()
    {
        if (!lead.IsOwn || mode.HasPrice || !mode.IsInLobby || !seats.AreKnown)
            return;
        foreach (var member in seats.Standing)
        {
            int place = seats.Records.GetFreeSlotIndex();
            log.Info($"{member.UserId} gets seat {place}");
            if (place >= 0)
            {
                seats.Put(member, place);
                continue;
            }
            seats.Remove(RoomMembers.GetId(member.Number));
            messages.SendEvent(MessageCode.AllPlacesAreOccupied, member.UserId, EventReceivers.All);
        }
    }

    /// <summary>The lobby is closed. False for who came too late to have a seat.</summary>
    public bool Close()
    {
        if (CreatePlayer == null || seats.Own != null)
            return true;
        Missed?.Invoke();
        return false;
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
        bool mayRemove = !mode.Settings.ModeWithBet || mode.Settings.ModeWithFriend && slotIndex != seats.Own?.SlotIndex;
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
            case MessageCode.DeletePlayer:
                OnRemoval(message);
                break;
            case MessageCode.SwapPlayer when !mode.HasPrice:
                OnSwap(message);
                break;
            case MessageCode.AllPlacesAreOccupied when message.SenderID == lead.MasterId && !mode.HasPrice:
                OnRefusal(message.Content as string);
                break;
        }
    }

    void OnRefusal(string? userId)
    {
        if (client.Room!.Members.FirstOrDefault(member => member.UserId == userId) is not { } member)
            return;
        // Nobody else seats him, either: he goes.
        seats.Remove(RoomMembers.GetId(member.Number));
        if (userId == client.UserId)
            Missed?.Invoke();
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
        // Where everybody pays, he has his seat until he goes.
        if (!mode.HasPrice)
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
