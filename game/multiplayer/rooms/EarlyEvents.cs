using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// What has happened in a match before this client's own had loaded: other games may load faster. All begin with the seats as they were when the
/// lobby closed, and hear the same in the same order.
/// </summary>
sealed class EarlyEvents : IDisposable
{
    /// <summary>Others can say no more while a game loads. Who has heard as much may have missed something.</summary>
    public const int Most = 10_000;

    readonly RoomClient _client;
    readonly GameplayMessaging _messages;
    readonly IRoomSettings _room;
    readonly List<EarlyEvent> _events = [];
    string? _heardIn,
        _takenIn;

    /// <param name="messages">They have changed the room's seats when they come here.</param>
    public EarlyEvents(RoomClient client, GameplayMessaging messages, IRoomSettings room)
    {
        (_client, _messages, _room) = (client, messages, room);
        messages.EventReceived += Note;
    }

    public void Dispose() => _messages.EventReceived -= Note;

    /// <summary>Only the first who asks gets it. Empty while the lobby is open.</summary>
    public IReadOnlyList<EarlyEvent> Take()
    {
        EarlyEvent[] taken = _heardIn != null && _heardIn == _client.Room?.Name ? [.. _events] : [];
        _events.Clear();
        _takenIn = _client.Room?.Name;
        return taken;
    }

    void Note(GameplayEventData message)
    {
        // In a lobby there is nothing to decide.
        if (_client.Room?.Properties.GetValueOrDefault(MatchmakingConst.StateKey) is not (int and >= (int)RoomState.ConfirmStart))
            return;
        string room = _client.Room.Name;
        if (_heardIn != room)
            _events.Clear();
        _heardIn = room;
        var decision = message.Code == MessageCode.PlayerDecision ? message : null;
        var seats = SeatStates.Of(_room);
        if (_takenIn != room && _events.Count < Most && (decision != null || _events.Count == 0 || _events[^1].Seats != seats))
            _events.Add(new(seats, message.Time, decision));
    }
}

/// <param name="Seats">As they were then.</param>
/// <param name="Decision">Null where only they have changed.</param>
public sealed record EarlyEvent(SeatStates Seats, long Time, GameplayEventData? Decision);
