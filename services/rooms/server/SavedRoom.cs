using System.Text.Json;
using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>A room between two processes of the server: its log, and what that doesn't tell.</summary>
/// <param name="Players">Whose last match this is.</param>
/// <param name="Options">Of now, not as it was made.</param>
/// <param name="Kept">Letters for members who come later.</param>
/// <param name="Gone">Users who have said farewell to the match.</param>
/// <param name="Time">When it was closed, by the rooms' clock: the next one may not be behind it.</param>
/// <param name="EmptyFor">In milliseconds, without the time between the processes.</param>
sealed record SavedRoom(
    string Shard,
    string Maker,
    string Name,
    string Lobby,
    NotedMatch? Match,
    IReadOnlyList<string> Players,
    RoomOptions Options,
    IReadOnlyList<RoomMember> Seats,
    IReadOnlyList<byte[]> Kept,
    IReadOnlyList<string> Gone,
    int LastNumber,
    int LastPlace,
    int Master,
    IReadOnlyList<byte[]> Log,
    long Time,
    long EmptyFor
)
{
    /// <summary>How the referee of that process saw the board. One who sees another plays by other rules.</summary>
    public int Board { get; init; }

    /// <inheritdoc cref="Company.Guests"/>
    public IReadOnlyList<Company.Guest> Company { get; init; } = [];

    /// <inheritdoc cref="GuestList.SentAway"/>
    public IReadOnlyList<string> Unwelcome { get; init; } = [];

    /// <summary>For how many milliseconds each of its members has waited for company.</summary>
    public IReadOnlyDictionary<string, long> Waited { get; init; } = new Dictionary<string, long>();

    /// <inheritdoc cref="Membership.Number"/>
    public IReadOnlyDictionary<string, int> Numbers { get; init; } = new Dictionary<string, int>();

    [JsonIgnore]
    public string Region => Shard[..Shard.IndexOf(' ')];

    public string Write() => JsonSerializer.Serialize(this, RoomWire.Options);

    /// <exception cref="JsonException">Another version wrote it.</exception>
    public static SavedRoom Read(string text) =>
        JsonSerializer.Deserialize<SavedRoom>(text, RoomWire.Options) ?? throw new JsonException("The room is null.");
}
