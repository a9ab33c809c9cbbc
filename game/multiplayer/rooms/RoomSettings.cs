using System.Runtime.CompilerServices;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// The room of a match, as lobbies and matches use it: how will be played, who sits where, and who leads. What is changed here is sent to all;
/// listen to the events to know when it holds.
/// </summary>
public sealed class RoomSettings : IRoomSettings, IDisposable
{
    readonly RoomClient _client;
    readonly RoomMode _mode;
    readonly RoomSeats _seats;
    readonly RoomLead _lead;
    readonly RoomLobby _lobby;
    readonly RoomProtocol _protocol;

    // Whom the master has sent away just after they had gone.
    readonly HashSet<string> _unwanted = [];

    /// <param name="maximumPlayersCount">4, or 2 in a league.</param>
    public RoomSettings(RoomClient client, GameplayMessaging messages, int maximumPlayersCount, Log log)
    {
        _client = client;
        _mode = new(client, log);
        _seats = new(client, messages, _mode, maximumPlayersCount, log);
        _lead = new(client, _seats, log);
        _lobby = new(client, messages, _mode, _seats, _lead, log);
        _mode.Changed += () => RoomPropertiesChanged?.Invoke();
        _mode.StateChanged += state => RoomStateChanged?.Invoke(state);
        _seats.Changed += () =>
        {
            RemoveUnwanted();
            PlayerPropertiesChanged?.Invoke();
        };
        _seats.Listed += () => PlayersUpdated?.Invoke();
        _lobby.Removed += id => PlayerDeleted?.Invoke(id);
        _lobby.Missed += () => AllPlacesAreOccupied?.Invoke();
        _protocol = new(client, messages, _mode, _seats, _lead, _lobby, log);
        _protocol.MasterSwitched += () => MasterSwitched?.Invoke();
        _protocol.CameBack += earlierId => CameBack?.Invoke(earlierId);
    }

    /// <summary>The mode has changed.</summary>
    public event Action? RoomPropertiesChanged;

    public event Action<RoomState>? RoomStateChanged;

    public event Action? PlayerPropertiesChanged;

    /// <summary>Seats were told anew, by a message to all.</summary>
    public event Action? PlayersUpdated;

    /// <summary>A player was taken out, by himself or by the master: maybe this one.</summary>
    public event Action<string>? PlayerDeleted;

    /// <summary>There is no seat left for this client.</summary>
    public event Action? AllPlacesAreOccupied;

    /// <summary>Another client leads the room, maybe this one.</summary>
    public event Action? MasterSwitched;

    /// <summary>
    /// This client was cut off from the running match, and is in its room again. It has missed something. Tells the id that it had before.
    /// </summary>
    public event Action<string>? CameBack;

    public string? RoomId => _client.Room?.Name;

    /// <summary>As <see cref="RoomId"/>, and known too while this client is cut off.</summary>
    public string RoomName => _protocol.RoomName ?? "";

    /// <summary>
    /// What the match's boards begin with. Null before the service has drawn it: when the lobby closes, or, where chips are staked, when they
    /// have been taken.
    /// </summary>
    public int? Seed => _client.Room?.Chance;

    /// <inheritdoc cref="JoinedRoom.Countdown"/>
    public (long End, double Seconds)? Countdown => _client.Room?.Countdown;

    public GameModeSettings GameModeSettings => _mode.Settings;

    /// <summary>Set by whoever leads; everybody else only sets what he knows before the room says it.</summary>
    public RoomState CurrentRoomState
    {
        get => _mode.State;
        set => _mode.State = value;
    }

    public RoomPlayersSettings RoomPlayersSettings => _seats.Records;

    /// <summary>False until this client was told who sits where.</summary>
    public bool KnowsSeats => _seats.AreKnown;

    /// <summary>Asks again who sits in the match, as long as <see cref="KnowsSeats"/> is false.</summary>
    public void AskForSeats() => _protocol.AskAgain();

    public string MyPlayerId => _seats.OwnId;

    public string? MasterClientId => _lead.MasterId;

    public bool IsMaster => _lead.IsOwn;

    /// <summary>Makes the record with which this client's player takes a seat. Without one he only looks on.</summary>
    public Func<string, RoomPlayerInfo>? CreateRoomPlayerInfo
    {
        get => _lobby.CreatePlayer;
        set => _lobby.CreatePlayer = value;
    }

    /// <summary>By the service's word this client's player plays for what the room says. It knows so also when his program has started anew.</summary>
    public bool HasAgreed => _client.Room is { } room && room.Find(room.OwnNumber) is { HasAgreed: true };

    /// <summary>
    /// Says whether a player of this client's is ready. For himself he says so to the service: that he plays for what the room says, and for nothing
    /// else. Without that no match costs him anything.
    /// </summary>
    public void ChangePlayerReady(string? id, bool isReady)
    {
        if (id == MyPlayerId)
            _client.Agree(isReady);
        else if (RoomPlayersSettings.GetRoomPlayerInfo(id) is { } seat && seat.IsReady != isReady)
            UpdatePlayerProperties(seat.Id!, nameof(RoomPlayerInfo.IsReady), isReady.ToString());
    }

    /// <summary>Takes the first seat in a room where nobody else can come, and says who sits there: a room hears from nobody else that he is ready.</summary>
    public void SitDown(RoomPlayerInfo own)
    {
        RoomPlayersSettings.SetPlayerProperties(0, own);
        _seats.SendCard(own);
    }

    /// <summary>Changes the mode for everybody. Only the master can.</summary>
    /// <param name="source">Who wants it, for the log.</param>
    public void ChangeMode(Action<GameModeSettings> change, [CallerMemberName] string source = "") => _mode.Change(change, source);

    /// <summary>The master writes the mode into the room's properties, where all others find it.</summary>
    /// <param name="source">Who wants it, for the log.</param>
    public void UpdateRoomProperties([CallerMemberName] string source = "") => _mode.Write(source);

    /// <summary>Puts a bot of this client's on a free seat. Null for who isn't the master.</summary>
    public RoomPlayerInfo? CreateBot(int slotIndex) => _lobby.CreateBot(slotIndex);

    /// <summary>Gives a free seat to somebody who plays on this machine.</summary>
    public RoomPlayerInfo? CreateHotSeat(int slotIndex) => _lobby.CreateHotSeat(slotIndex);

    /// <summary>
    /// The master takes somebody out: anybody where nothing is at stake, else only the friend with whom he looks for others. That one comes back
    /// after a minute, or by an <see cref="Invite"/>.
    /// </summary>
    public void RemovePlayerFromSlot(int slotIndex) => _lobby.SendRemoval(slotIndex);

    /// <summary>The master wants somebody at his table, whatever was before.</summary>
    public void Invite(string userId)
    {
        _unwanted.Remove(userId);
        _client.Invite(userId);
    }

    /// <summary>The master takes somebody out who has just gone, as soon as he comes again.</summary>
    public void TurnAway(string userId)
    {
        _unwanted.Add(userId);
        RemoveUnwanted();
    }

    void RemoveUnwanted()
    {
        if (
            _unwanted.Count > 0
            && RoomPlayersSettings.RoomPlayerInfos.FirstOrDefault(seat => _unwanted.Remove(seat.GameServiceId ?? "")) is { } seat
        )
            RemovePlayerFromSlot(seat.SlotIndex);
    }

    /// <summary>Gives up the own seat.</summary>
    public void RemoveSelf() => _lobby.SendRemoval(MyPlayerId);

    /// <summary>The master lets two seats change places, or moves one to a free place.</summary>
    public void SwapPlayers(int to, int from) => _lobby.SendSwap(to, from);

    /// <summary>Changes a seat that this client plays.</summary>
    public void UpdatePlayerProperties(string id, string name, string value) => _seats.SendChange([id], name, value);

    public void UpdateCurrentPlayerProperty(string name, string value) => UpdatePlayerProperties(MyPlayerId, name, value);

    /// <summary>The seat of this client's player, under whatever id the others know him.</summary>
    public RoomPlayerInfo? FindOwnSeat() => _seats.FindOwn();

    /// <summary>Takes back the seat that this client's player had under an earlier id, and those of his bots and guests.</summary>
    public void ChangePlayerId(string earlierId) => _seats.SendReturn(earlierId);

    /// <summary>Says that this client plays its seats again.</summary>
    public void TakeSeats() =>
        _seats.SendChange(
            RoomPlayersSettings.GetSeatsOf(MyPlayerId).Select(seat => seat.Id!),
            nameof(RoomPlayerInfo.State),
            nameof(PlayerState.Connected)
        );

    /// <summary>Makes another human the master who is there. False when this client isn't it, or nobody is.</summary>
    public bool ChooseOtherMasterClient() => ChooseNewMasterClient() is { } seat && SwitchMasterClient(seat.Id!);

    /// <summary>Who should lead after this client: the next human in the order of seats who is there.</summary>
    public RoomPlayerInfo? ChooseNewMasterClient() => _lead.ChooseNext();

    /// <summary>False when the room has no such player, or another master.</summary>
    public bool SwitchMasterClient(string id) => _lead.GiveTo(id);

    /// <summary>The master takes away the place that the room keeps for a player who is gone.</summary>
    /// <param name="playerId">His user at the room service.</param>
    public void KickPlayerById(string? playerId) => _lead.Remove(playerId);

    public void Dispose()
    {
        _protocol.Dispose();
        RoomPlayersSettings.Release();
    }
}
