namespace Mercavia.Services;

/// <summary>
/// What the members of a lobby say of themselves, so that filters find it or pass it over. Each writes whole lists, as they would be with him, and
/// only his own part of them counts: nobody keeps others away in somebody's name.
/// </summary>
/// <remarks>Where tables fill by themselves nobody's wishes come before another's. A private table is its host's: only he says who may come.</remarks>
sealed class Company
{
    readonly List<Guest> _guests;

    /// <param name="guests">What an earlier process has noted.</param>
    public Company(IEnumerable<Guest>? guests = null) => _guests = [.. guests ?? []];

    public IReadOnlyList<Guest> Guests => _guests;

    /// <summary>Null for who hasn't said anything of himself.</summary>
    public Guest? Find(string userId) => _guests.Find(guest => guest.UserId == userId);

    /// <summary>Whose table it is, if friends sit there. Null where nobody's wishes come before another's.</summary>
    public string? Host { get; set; }

    /// <summary>Takes what a member writes of himself. False when he says nothing.</summary>
    /// <param name="longest">Letters of the ids that he may avoid.</param>
    public bool Hear(string userId, IReadOnlyDictionary<string, object?> written, int longest)
    {
        string[] Read(string key) =>
            (written.GetValueOrDefault(key) as string ?? "").Split(
                ' ',
                StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries
            );
        if (!written.ContainsKey(MatchProtocol.Members))
            return false;
        if (!Read(MatchProtocol.Members).Contains(userId))
            return Forget(userId);
        bool isApart = written.GetValueOrDefault(MatchProtocol.IsApart) is true;
        string platform = written.GetValueOrDefault(MatchProtocol.OwnPlatform) as string ?? "";
        string avoided = written.GetValueOrDefault(MatchProtocol.Avoided) as string ?? "";
        Replace(
            new Guest(
                userId,
                platform.Length <= MatchProtocol.LongestPlatform ? platform : "",
                isApart,
                avoided.Length <= longest ? Read(MatchProtocol.Avoided).ToHashSet() : []
            )
        );
        return true;
    }

    public void Replace(Guest word)
    {
        Forget(word.UserId);
        _guests.Add(word);
    }

    /// <summary>He is gone. False when he never said anything.</summary>
    public bool Forget(string userId) => _guests.RemoveAll(guest => guest.UserId == userId) > 0;

    /// <summary>What the room's table says of them.</summary>
    public Dictionary<string, object?> Describe()
    {
        // Who plays on one platform only keeps others away. Among friends only their host can: a guest may go himself.
        int apart = _guests.Count(guest => guest.IsApart && (Host == null || guest.UserId == Host));
        return new()
        {
            // Who plays on none has no place there.
            [MatchProtocol.Platforms] = string.Join('.', _guests.Select(guest => guest.Platform).Where(platform => platform.Length > 0)),
            // Whom somebody avoids is nobody's business.
            [MatchProtocol.Avoided] = "",
            [MatchProtocol.Members] = string.Join(' ', _guests.Select(guest => guest.UserId)),
            [MatchProtocol.IsForAll] = apart == 0,
            [MatchProtocol.ApartCount] = apart,
        };
    }

    /// <param name="Platform">On which he plays.</param>
    /// <param name="IsApart">He plays with nobody from other platforms.</param>
    /// <param name="Avoided">Users whom he doesn't want to meet, or can't at present.</param>
    public sealed record Guest(string UserId, string Platform, bool IsApart, HashSet<string> Avoided)
    {
        /// <summary>He doesn't want to meet him, or can't. Residents play on no platform, and with everybody.</summary>
        public bool KeepsAway(Guest other) =>
            Avoided.Contains(other.UserId) || IsApart && other.Platform.Length > 0 && Platform != other.Platform;

        public bool Suits(Guest other) => !KeepsAway(other) && !other.KeepsAway(this);
    }
}
