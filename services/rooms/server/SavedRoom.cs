using System.Text.Json;
using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>A room between two processes of the server: its log, and what that doesn't tell.</summary>
/// <param name="ListedIn">As in <see cref="Room"/>.</param>
/// <param name="Options">Of now, not as it was made.</param>
/// <param name="Kept">Letters for members who come later.</param>
/// <param name="Time">When it was closed, by the rooms' clock: the next one may not be behind it.</param>
/// <param name="EmptyFor">In milliseconds, without the time between the processes.</param>
sealed record SavedRoom(
    string Shard,
    string Maker,
    string Name,
    string ListedIn,
    RoomOptions Options,
    IReadOnlyList<RoomMember> Seats,
    IReadOnlyList<byte[]> Kept,
    int LastNumber,
    int LastPlace,
    int Master,
    long Time,
    long EmptyFor
)
{
    /// <inheritdoc cref="MatchLog"/>
    public IReadOnlyList<byte[]> Log { get; init; } = [];

    /// <summary>How the referee of that process saw the board. One who sees another plays by other rules.</summary>
    public int Board { get; init; }

    /// <summary>Null before it has begun.</summary>
    public NotedMatch? Match { get; init; }

    /// <summary>Whose last match this is.</summary>
    public IReadOnlyList<string> Players { get; init; } = [];

    /// <summary>Users who have said farewell to it.</summary>
    public IReadOnlyList<string> Gone { get; init; } = [];

    /// <inheritdoc cref="Company.Guests"/>
    public IReadOnlyList<Company.Guest> Company { get; init; } = [];

    /// <inheritdoc cref="GuestList.SentAway"/>
    public IReadOnlyList<string> Unwelcome { get; init; } = [];

    /// <summary>For how many milliseconds its people have waited for others.</summary>
    public long Waited { get; init; }

    /// <summary>By which the players of the match know each other, until they have heard that somebody doesn't come back.</summary>
    public IReadOnlyDictionary<string, int> Numbers { get; init; } = new Dictionary<string, int>();

    [JsonIgnore]
    public string Region => Shard[..Shard.IndexOf(' ')];

    [JsonIgnore]
    public string Version => Shard[(Shard.IndexOf(' ') + 1)..];

    public string Write() => JsonSerializer.Serialize(this, RoomWire.Options);

    /// <exception cref="JsonException">Another version wrote it.</exception>
    public static SavedRoom Read(string text) =>
        JsonSerializer.Deserialize<SavedRoom>(text, RoomWire.Options) ?? throw new JsonException("The room is null.");
}
