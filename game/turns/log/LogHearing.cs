using System.Globalization;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// A match as the log of its room tells it: its seats, and all that was decided, ready for a board. Nobody who plays has to be believed.
/// </summary>
public sealed class LogHearing : Entity, IDisposable
{
    readonly RoomClient _client;
    readonly GameplayMessaging _messages;
    readonly Dictionary<string, string> _users = [];
    readonly Dictionary<int, long> _losses = [];

    /// <param name="until">Place of the last thing to hear, in the room's order.</param>
    public LogHearing(IContext context, MatchLog log, int until = int.MaxValue)
        : base(context)
    {
        _client = log.Open(until);
        _messages = new GameplayMessaging(_client, Log);
        Room = new RoomSettings(_client, _messages, 4, Log);
        _messages.EventReceived += message =>
        {
            foreach (var seat in Room.RoomPlayersSettings.RoomPlayerInfos)
                if (seat.State == PlayerState.Connected)
                    _losses.Remove(seat.SlotIndex);
                else if (!seat.IsConnected)
                    _losses.TryAdd(seat.SlotIndex, message.Time);
        };
        _client.MemberEntered += member => _users[member.Number.ToString(CultureInfo.InvariantCulture)] = member.UserId;
        for (; _client.Room is { } room; _client.Pump())
        {
            (Seed, Host) = (Room.Seed ?? 0, Room.MasterClientId);
            if (Decisions == null && new GameModeSettings(room.Properties).CurrentRoomState >= RoomState.ConfirmStart)
            {
                Room.GameModeSettings.CurrentRoomState = RoomState.InProgress;
                var heard = new HeardMatch(context, Room, _messages);
                (History, Decisions) = (heard.History, heard.Decisions);
            }
        }
    }

    public RoomSettings Room { get; }

    public ModelModificationHistory History { get; } = new();

    /// <summary>Null when the match never began.</summary>
    public PlayerDecisionReceiver? Decisions { get; }

    /// <summary>Of the match's boards.</summary>
    public int Seed { get; }

    /// <summary>Seat of whoever led the room at last.</summary>
    public string? Host { get; }

    /// <summary>Since when nobody has played a seat, in Unix milliseconds by the service's clock; null while somebody does.</summary>
    public long? FindLoss(int slotIndex) => _losses.TryGetValue(slotIndex, out long time) ? time : null;

    /// <summary>Who a member of the room was, as the room service knows him; null for bots and guests.</summary>
    public string? FindUser(string playerId) => _users.GetValueOrDefault(playerId);

    public void Dispose()
    {
        Decisions?.Dispose();
        Room.Dispose();
        _messages.Dispose();
        _client.Dispose();
    }
}
