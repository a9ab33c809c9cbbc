namespace Mercavia.Services;

/// <summary>A room in which somebody is missing.</summary>
/// <param name="Version">Of the game that its members play.</param>
public sealed record WaitingRoom(string Region, string Version, ListedRoom Room, IReadOnlyList<RoomMember> Members)
{
    /// <summary>Tells it from all others: each region and each version has names of its own.</summary>
    public string Id => $"{Region} {Version} {Room.Name}";

    /// <summary>Users whom somebody there doesn't want to meet, if others can come.</summary>
    public IReadOnlyCollection<string> Avoided { get; init; } = [];

    /// <summary>Seconds for which its people have waited.</summary>
    public double Waited { get; init; }

    /// <summary>Somebody has left while their match was counted down to.</summary>
    public bool IsLeft { get; init; }

    /// <summary>How many more they need for a match. None when they are enough.</summary>
    public int Missing { get; init; }

    /// <summary>It's a host who waits for a friend.</summary>
    public bool LacksFriend { get; init; }

    public int FreeSeats => LacksFriend ? Missing : Room.MaxPlayers - Members.Count;
}
