namespace Mercavia.Services;

/// <summary>How a room is made.</summary>
/// <param name="MaxPlayers">Seats, those of inactive members included.</param>
/// <param name="Properties">The room's first properties. Values are of the types that <see cref="RoomValue"/> names.</param>
/// <param name="ListedKeys">Properties that filters and room lists see.</param>
/// <param name="PlayerTimeToLive">Milliseconds for which an absent member keeps his seat.</param>
/// <param name="EmptyRoomTimeToLive">Milliseconds for which the room outlives its last member.</param>
public sealed record RoomOptions(
    int MaxPlayers,
    IReadOnlyDictionary<string, object?> Properties,
    IReadOnlyList<string> ListedKeys,
    int PlayerTimeToLive = 0,
    int EmptyRoomTimeToLive = 0
);

/// <summary>Who gets an event.</summary>
public enum EventReceivers
{
    /// <summary>Every member, the sender too. All see such events in one order.</summary>
    All,
    Others,
    Master,
}

/// <summary>Why the service refused a room.</summary>
public enum RoomRefusal
{
    /// <summary>There is no line, it broke, or the client has given up.</summary>
    Unanswered = 0,
    NameTaken = 1,
    NoMatch = 2,

    /// <summary>The filter or the options make no sense.</summary>
    InvalidRequest = 3,

    /// <summary>The host has just sent him away. He may come back in a minute, or by an invitation.</summary>
    Uninvited = 5,

    /// <summary>The same user is still inside; he can rejoin.</summary>
    UserInside = 32749,
    UnknownRoom = 32758,
    Full = 32765,
}
