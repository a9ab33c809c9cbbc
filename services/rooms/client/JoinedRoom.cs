namespace Mercavia.Services;

/// <summary>The room that a client is in, as the service has told it so far.</summary>
public sealed class JoinedRoom
{
    readonly SortedDictionary<int, RoomMember> _members;
    readonly Dictionary<string, object?> _properties;

    internal JoinedRoom(RoomEntered entered)
    {
        Name = entered.Name;
        EnteredAt = entered.Place;
        OwnNumber = entered.Number;
        MasterNumber = entered.Master;
        MaxPlayers = entered.MaxPlayers;
        _members = new(entered.Members.ToDictionary(member => member.Number));
        _properties = new(entered.Properties);
        Count(_properties, entered.Time);
    }

    public string Name { get; }

    /// <summary>The place, in the room's order, at which the client came in. Whoever <see cref="RoomEvent.Seen"/> less doesn't know of it.</summary>
    public int EnteredAt { get; }

    /// <summary>The client's own number, kept when it rejoins.</summary>
    public int OwnNumber { get; }

    public int MasterNumber { get; internal set; }

    public bool IsMaster => MasterNumber == OwnNumber;

    public int MaxPlayers { get; private set; }

    /// <summary>By number, the client itself and inactive members included.</summary>
    public IReadOnlyCollection<RoomMember> Members => _members.Values;

    public IReadOnlyDictionary<string, object?> Properties => _properties;

    /// <summary>The number that the service drew for the start of the match. Null before.</summary>
    public int? Chance => _properties.GetValueOrDefault(MatchProtocol.Chance) as int?;

    internal bool IsLobby => _properties.GetValueOrDefault(MatchProtocol.State) is not >= MatchProtocol.Ready;

    /// <summary>
    /// When the match begins, in Unix milliseconds by the service's clock, and how many seconds were left when it told so. Null while nobody counts.
    /// </summary>
    public (long End, double Seconds)? Countdown { get; private set; }

    public RoomMember? Find(int number) => _members.GetValueOrDefault(number);

    internal void Put(RoomMember member) => _members[member.Number] = member;

    internal void Drop(int number) => _members.Remove(number);

    void Count(IReadOnlyDictionary<string, object?> told, long time)
    {
        if (told.TryGetValue(MatchProtocol.Countdown, out var left))
            Countdown = left is int milliseconds ? (time + milliseconds, milliseconds / 1000.0) : null;
    }

    internal void Change(RoomChanged change)
    {
        MaxPlayers = change.MaxPlayers;
        Count(change.Properties, change.Time);
        foreach (var (key, value) in change.Properties)
            if (value == null)
                _properties.Remove(key);
            else
                _properties[key] = value;
    }
}
