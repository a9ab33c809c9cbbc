namespace Mercavia.Services;

/// <summary>A room as the lobby lists it.</summary>
/// <param name="Properties">Only those that the room lists.</param>
/// <param name="IsFull">Nobody who is invited finds a place, though residents make way.</param>
public sealed record ListedRoom(
    string Name,
    int PlayerCount,
    int MaxPlayers,
    IReadOnlyDictionary<string, object?> Properties,
    bool IsFull = false
);

/// <summary>A player in a room.</summary>
/// <param name="Number">Given by the room, rising from 1 and never used again.</param>
/// <param name="IsInactive">Whether he is away and may still come back to his seat.</param>
/// <param name="IsResident">Whether he is a bot of the server's own. Nobody can say so of himself or of others.</param>
public sealed record RoomMember(int Number, string UserId, string NickName, bool IsInactive = false, bool IsResident = false)
{
    /// <summary>His place at the table, from 0. At tables without a price it's the master who gives them.</summary>
    public int Seat { get; init; }

    /// <summary>He has said that he plays for what the table says. Only he can, and the service tells it.</summary>
    public bool HasAgreed { get; init; }
}

/// <summary>An event of a room. Codes from 200 up are the service's own.</summary>
/// <param name="Sender">Number of the member who sent it, stamped by the server.</param>
/// <param name="Content">Null or a value of a type that <see cref="RoomValue"/> names.</param>
/// <param name="Time">When the service got it, in Unix milliseconds: nobody's clock but the service's own counts.</param>
/// <param name="Place">Its place in the order of all that the room tells.</param>
/// <param name="Seen">Place of the last thing that the sender had heard from the room before.</param>
/// <param name="Chance">A number that the service drew when it got a player's decision. Nobody knew it before. 0 with all else.</param>
public sealed record RoomEvent(int Sender, byte Code, object? Content, long Time = 0, int Place = 0, int Seen = 0, int Chance = 0)
{
    public const byte FirstOwnCode = 200;
    public const byte MemberDecided = 252;
    public const byte PropertiesChanged = 253;
    public const byte MemberLeft = 254;
    public const byte MemberEntered = 255;
}

/// <summary>A region and how long a message to it and back takes, in milliseconds; null before it was measured.</summary>
public sealed record RoomRegion(string Code, int? Ping);

/// <summary>Whether a user is connected at present.</summary>
/// <param name="IsPlaying">His match runs, here in this region.</param>
public sealed record UserPresence(string UserId, bool IsOnline, bool IsPlaying);
