using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Hears a match from the moment when its lobby closes, as whoever reads its log does: other games may load faster than this one, and their players
/// decide. Who sits where is judged then, and not later.
/// </summary>
public sealed class MatchHearing : Entity, IDisposable
{
    readonly RoomClient _client;
    readonly RoomSettings _room;
    readonly GameplayMessaging _messages;
    HeardMatch? _heard;

    // Null before it's known which room it is.
    string? _name;
    int _enteredAt;

    public MatchHearing(IContext context, RoomClient client, RoomSettings room, GameplayMessaging messages)
        : base(context)
    {
        (_client, _room, _messages) = (client, room, messages);
        messages.EventReceived += Listen;
    }

    /// <summary>The line has broken since, and something was missed.</summary>
    public bool IsTorn => _name != null && _client.Room is { } room && (room.Name != _name || room.EnteredAt != _enteredAt);

    /// <summary>All that was heard, for the match that begins now.</summary>
    public HeardMatch Take()
    {
        _messages.EventReceived -= Listen;
        var heard = _heard ?? new HeardMatch(Context, _room, _messages);
        _heard = null;
        return heard;
    }

    public void Dispose()
    {
        _messages.EventReceived -= Listen;
        _heard?.Decisions.Dispose();
        _heard = null;
    }

    void Listen(GameplayEventData message)
    {
        if (_client.Room is not { } room || _heard != null && room.Name == _name)
            return;
        _heard?.Decisions.Dispose();
        (_heard, _name) = (null, null);
        // In a lobby there is nothing to decide.
        if (room.Properties.GetValueOrDefault(MatchmakingConst.StateKey) is not (int and >= (int)RoomState.ConfirmStart))
            return;
        (_name, _enteredAt) = (room.Name, room.EnteredAt);
        _heard = new HeardMatch(Context, _room, _messages);
    }
}

/// <summary>What decides a match, and who judges that.</summary>
public sealed class HeardMatch
{
    public HeardMatch(IContext context, RoomSettings room, GameplayMessaging messages)
    {
        Validator = new DecisionsValidator(context, room, History, SeedByRoomIdCalculator.Calculate(room.RoomName));
        Decisions = new PlayerDecisionReceiver(context, room, messages, Validator, History);
    }

    public ModelModificationHistory History { get; } = new();

    public DecisionsValidator Validator { get; }

    public PlayerDecisionReceiver Decisions { get; }
}
