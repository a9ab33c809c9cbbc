using System.Runtime.CompilerServices;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

// Before the match: the master gives seats to whoever comes, to bots and to guests on his machine, and says how will be played. Everybody
// else changes and leaves his own seat only.
public sealed partial class RoomSettings
{
    PlayerGenerator? _generator;

    /// <summary>This client asked the master for a seat, and has no answer yet.</summary>
    bool _isWaitingForSeat;

    /// <summary>Seats were told anew, by a message to all.</summary>
    public event Action? PlayersUpdated;

    /// <summary>Somebody left the lobby.</summary>
    public event Action<RoomPlayerInfo>? PlayerRemoved;

    /// <summary>A player was taken out, by himself or by the master: maybe this one.</summary>
    public event Action<string>? PlayerDeleted;

    /// <summary>The mode has changed.</summary>
    public event Action? RoomPropertiesChanged;

    /// <summary>There is no seat left for this client.</summary>
    public event Action? AllPlacesAreOccupied;

    public event Action<RoomState>? RoomStateChanged;

    /// <summary>Makes the record with which this client's player takes a seat. Without one he only looks on.</summary>
    public Func<string, RoomPlayerInfo>? CreateRoomPlayerInfo { get; set; }

    public bool IsMaster => _messages.IsMasterClient;

    public RoomState CurrentRoomState
    {
        get => GameModeSettings.CurrentRoomState;
        set
        {
            GameModeSettings.CurrentRoomState = value;
            UpdateRoomProperties();
            RoomStateChanged?.Invoke(value);
        }
    }

    bool IsInLobby => GameModeSettings.CurrentRoomState < RoomState.ConfirmStart;

    /// <summary>
    /// The room hasn't told yet that its lobby is closed. This client may know before, but seats change for all at the same point.
    /// </summary>
    bool IsLobbyOpen => _client.Room?.Properties.GetValueOrDefault(MatchmakingConst.StateKey) is not >= (int)RoomState.ConfirmStart;

    /// <summary>Changes the mode for everybody. Only the master can.</summary>
    /// <param name="source">Who wants it, for the log.</param>
    public void ChangeMode(Action<GameModeSettings> change, [CallerMemberName] string source = "")
    {
        if (!IsMaster)
            return;
        change(GameModeSettings);
        UpdateRoomProperties(source);
        RoomPropertiesChanged?.Invoke();
    }

    /// <summary>Puts a bot of this client's on a free seat. Null for who isn't the master.</summary>
    public RoomPlayerInfo? CreateBot(int slotIndex) => Create(slotIndex, generator => generator.GenerateBot(MyPlayerId));

    /// <summary>Gives a free seat to somebody who plays on this machine.</summary>
    public RoomPlayerInfo? CreateHotSeat(int slotIndex) => Create(slotIndex, generator => generator.GenerateHotSeat(MyPlayerId));

    RoomPlayerInfo? Create(int slotIndex, Func<PlayerGenerator, RoomPlayerInfo> make)
    {
        if (!IsMaster || RoomPlayersSettings.GetRoomPlayerInfo(slotIndex) != null)
            return null;
        var seat = make(_generator ??= new PlayerGenerator(RoomPlayersSettings));
        seat.SlotIndex = slotIndex;
        seat.IconId = RoomPlayersSettings.GetRoomPlayerInfo(MyPlayerId)?.IconId ?? seat.IconId;
        Seat(seat);
        return seat;
    }

    /// <summary>The master takes somebody out: anybody where nothing is at stake, else only the friend with whom he looks for others.</summary>
    public void RemovePlayerFromSlot(int slotIndex)
    {
        bool mayRemove = !GameModeSettings.ModeWithBet || GameModeSettings.ModeWithFriend && slotIndex == 1;
        if (IsMaster && mayRemove && RoomPlayersSettings.GetRoomPlayerInfo(slotIndex) is { } seat)
            RequestPlayerRemoval(seat.Id!);
    }

    /// <summary>Gives up the own seat.</summary>
    public void RemoveSelf() => RequestPlayerRemoval(MyPlayerId);

    void RequestPlayerRemoval(string id) => _messages.SendEvent(MessageCode.DeletePlayer, id, EventReceivers.All);

    /// <summary>Lets two seats change places, or moves one to a free place.</summary>
    public void SwapPlayers(int to, int from) =>
        _messages.SendEvent(MessageCode.SwapPlayer, PhotonSerializer.Serialize(new SwapData(from, to)), EventReceivers.All);

    /// <summary>Changes a seat that this client plays.</summary>
    public void UpdatePlayerProperties(string id, string name, string value) => UpdatePlayerProperties([id], name, value);

    public void ChangePlayerReady(string? id, bool isReady)
    {
        if (RoomPlayersSettings.GetRoomPlayerInfo(id) is { } seat && seat.IsReady != isReady)
            UpdatePlayerProperties([seat.Id!], nameof(RoomPlayerInfo.IsReady), isReady.ToString());
    }

    /// <summary>The first one sits down; who comes later asks the master.</summary>
    void AskForSeat()
    {
        if (!IsInLobby || CreateRoomPlayerInfo == null || RoomPlayersSettings.GetRoomPlayerInfo(MyPlayerId) != null)
            return;
        if (IsMaster)
            Seat(CreateRoomPlayerInfo(MyPlayerId));
        else
        {
            _isWaitingForSeat = true;
            _messages.SendEvent(
                MessageCode.PlayerConnected,
                PhotonSerializer.Serialize(CreateRoomPlayerInfo(MyPlayerId)),
                EventReceivers.Master
            );
        }
    }

    void Seat(RoomPlayerInfo seat)
    {
        RoomPlayersSettings.SetPlayerProperties(seat.SlotIndex, seat);
        SendSeats();
        PlayerPropertiesChanged?.Invoke();
        PlayersUpdated?.Invoke();
    }

    void ApplyInLobby(GameplayEventData message)
    {
        // Nobody comes, goes or moves by such a message once they play.
        if (!IsLobbyOpen)
            return;
        switch (message.Code)
        {
            // The others won't read another list.
            case MessageCode.PlayerConnected when IsMaster && IsInLobby:
                OnPlayerConnected(message);
                break;
            case MessageCode.DeletePlayer:
                OnDeletePlayer(message);
                break;
            case MessageCode.SwapPlayer:
                OnSwapPlayer(message);
                break;
            case MessageCode.AllPlacesAreOccupied
                when message.SenderID == MasterClientId
                    && message.Content as string == CreateRoomPlayerInfo?.Invoke(MyPlayerId).GameServiceId:
                MissSeat();
                break;
        }
    }

    void MissSeat()
    {
        _isWaitingForSeat = false;
        AllPlacesAreOccupied?.Invoke();
    }

    void OnPlayerConnected(GameplayEventData message)
    {
        if (!message.TryRead(out RoomPlayerInfo? seat))
        {
            Refuse(message, $"({(int)message.Code}) Deserialized RoomPlayerInfo is null");
            return;
        }
        _log.Info($"Connected player: {seat}");
        // Nobody takes a seat under another's name.
        if (seat.Id != message.SenderID || string.IsNullOrWhiteSpace(seat.GameServiceId) || seat.GameServiceId != FindMember(seat)?.UserId)
        {
            Refuse(message);
            return;
        }
        // The same player may come back with another number.
        var known = RoomPlayersSettings.RoomPlayerInfos.FirstOrDefault(other => other.GameServiceId == seat.GameServiceId);
        int slot = known?.SlotIndex ?? RoomPlayersSettings.GetFreeSlotIndex();
        _log.Info(known == null ? $"creating player {seat.GameServiceId} to slot: {slot}" : $"Replace {known} with {seat}");
        if (slot < 0)
        {
            _messages.SendEvent(MessageCode.AllPlacesAreOccupied, seat.GameServiceId, EventReceivers.Others);
            return;
        }
        seat.SlotIndex = slot;
        Seat(GiveToMember(seat));
    }

    void OnDeletePlayer(GameplayEventData message)
    {
        if (
            message.Content is not string id
            || message.SenderID != MasterClientId
                && message.SenderID != id
                && RoomPlayersSettings.GetRoomPlayerInfo(id)?.OwnerId != message.SenderID
        )
        {
            Refuse(message);
            return;
        }
        Empty(id);
        PlayerDeleted?.Invoke(id);
    }

    /// <summary>Takes a player out with his bots and guests.</summary>
    void Empty(string id)
    {
        foreach (var seat in this.GetSeatsOf(id).ToArray())
        {
            RoomPlayersSettings.RemovePlayer(seat.SlotIndex);
            PlayerRemoved?.Invoke(seat);
        }
        PlayerPropertiesChanged?.Invoke();
    }

    void OnSwapPlayer(GameplayEventData message)
    {
        if (
            message.SenderID != MasterClientId
            || !message.TryRead(out SwapData? swap)
            || RoomPlayersSettings.GetRoomPlayerInfo(swap.From) is not { } source
        )
        {
            Refuse(message);
            return;
        }
        var target = RoomPlayersSettings.GetRoomPlayerInfo(swap.To);
        RoomPlayersSettings.RemovePlayer(swap.From);
        if (target != null)
            RoomPlayersSettings.SetPlayerProperties(swap.From, new RoomPlayerInfo(target) { SlotIndex = swap.From });
        RoomPlayersSettings.SetPlayerProperties(swap.To, new RoomPlayerInfo(source) { SlotIndex = swap.To });
        PlayerPropertiesChanged?.Invoke();
    }
}
