using System.Text.Json;

namespace Mercavia.Services;

/// <summary>The properties of a room, and what its master says of it.</summary>
sealed class RoomTable
{
    /// <summary>Everybody gets them who comes in, or looks for a room. A game has about twenty.</summary>
    const int MaxProperties = 50;
    const int MaxKeyLength = 100;

    /// <summary>Letters; a game needs some 500.</summary>
    const int MaxListedLength = 2000;

    const int MaxTimeToLive = 5 * 60_000;

    readonly LimitWatch _limits;
    readonly Dictionary<string, object?> _properties = [];
    readonly HashSet<string> _listedKeys;
    readonly int _playerTimeToLive;

    /// <param name="name">The room's.</param>
    /// <param name="maker">The user who asked for it.</param>
    public RoomTable(string name, RoomOptions options, string maker, LimitWatch limits)
        : this(options, limits)
    {
        Write(MatchProtocol.ShortName, MatchProtocol.ShortNameOf(name), maker);
        foreach (var (key, value) in options.Properties)
            if (MatchProtocol.MayWrite(key, value, isMaster: true, state: 0, HasPrice) || MatchProtocol.IsTerm(key))
                Write(key, value, maker);
        if (HasPrice)
            SetState(0);
        Company.Host = HasHost ? maker : null;
        Hear(options.Properties, maker);
    }

    RoomTable(RoomOptions options, LimitWatch limits)
    {
        _limits = limits;
        var listed = options.ListedKeys.Where(key => key.Length <= MaxKeyLength && key != MatchProtocol.OwnBoard);
        _listedKeys = [.. listed.Take(MaxProperties), .. MatchProtocol.Listed];
        HasPrice = MatchProtocol.HasPrice(options.Properties);
        MaxPlayers = MatchProtocol.FitSeats(options.MaxPlayers, options.Properties);
        EmptyTimeToLive = Math.Clamp(options.EmptyRoomTimeToLive, 0, MaxTimeToLive);
        _playerTimeToLive = Math.Clamp(options.PlayerTimeToLive, 0, MaxTimeToLive);
    }

    /// <summary>Makes the table that <see cref="Describe"/> has told of.</summary>
    public static RoomTable Restore(RoomOptions described, IEnumerable<Company.Guest> company, LimitWatch limits)
    {
        var table = new RoomTable(described, limits) { Company = new Company(company) };
        foreach (var (key, value) in described.Properties)
            table._properties[key] = value;
        return table;
    }

    public RoomOptions Describe() =>
        new(MaxPlayers, Copy(), [.. _listedKeys.Except(MatchProtocol.Listed)], _playerTimeToLive, EmptyTimeToLive);

    public Company Company { get; private init; } = new();

    /// <summary>Takes what a member says of himself; see <see cref="Company.Hear"/>.</summary>
    /// <returns>What the table says of all members since; null for nothing new.</returns>
    Dictionary<string, object?>? Hear(IReadOnlyDictionary<string, object?> written, string userId) =>
        Company.Hear(userId, written, _limits.Now.RoomBlockListLength) ? TakeCompany() : null;

    /// <summary>What a member has said of himself elsewhere holds here, too.</summary>
    public void Repeat(Company.Guest word)
    {
        Company.Replace(word);
        TakeCompany();
    }

    /// <summary>A member is gone. Gives what changes by that; null for nothing.</summary>
    public Dictionary<string, object?>? Forget(string userId) =>
        State < MatchProtocol.Ready && Company.Forget(userId) ? TakeCompany() : null;

    /// <summary>Friends sit there, and he leads who has invited them.</summary>
    public bool HasHost => IsPrivate || IsForFriends;

    /// <summary>Somebody leads there now. Among friends his wishes count. Gives what changes by that; null for nothing.</summary>
    public Dictionary<string, object?>? Follow(string userId)
    {
        if (!HasHost || State >= MatchProtocol.Ready || Company.Host == userId)
            return null;
        Company.Host = userId;
        return TakeCompany();
    }

    /// <summary>Writes down what the table says of all members by now.</summary>
    Dictionary<string, object?> TakeCompany()
    {
        var changes = Company.Describe();
        foreach (var (key, value) in changes)
            _properties[key] = value;
        return changes;
    }

    /// <inheritdoc cref="MatchProtocol.HasPrice"/>
    public bool HasPrice { get; }

    /// <inheritdoc cref="MatchProtocol.IsPrivate"/>
    public bool IsPrivate => MatchProtocol.IsPrivate(_properties);

    /// <inheritdoc cref="MatchProtocol.IsForFriends"/>
    public bool IsForFriends => MatchProtocol.IsForFriends(_properties);

    /// <inheritdoc cref="MatchProtocol.Meeting"/>
    public string? Meeting => _properties.GetValueOrDefault(MatchProtocol.Meeting) as string;

    /// <inheritdoc cref="MatchProtocol.FewestPlayers"/>
    public int FewestPlayers => MatchProtocol.FewestPlayers(_properties);

    /// <summary>All that its players agree to, to tell whether it has changed.</summary>
    public string Terms =>
        JsonSerializer.Serialize(CopyTerms().OrderBy(entry => entry.Key, StringComparer.Ordinal).ToDictionary(), RoomWire.Options);

    public int MaxPlayers { get; private set; }

    /// <summary>Milliseconds for which the room outlives its last member.</summary>
    public int EmptyTimeToLive { get; private set; }

    /// <summary>Milliseconds for which an absent member keeps his seat.</summary>
    public int PlayerTimeToLive => HasPrice ? Times.OfPlayer : _playerTimeToLive;

    /// <inheritdoc cref="MatchProtocol.State"/>
    public int State => _properties.GetValueOrDefault(MatchProtocol.State) as int? ?? 0;

    /// <inheritdoc cref="MatchProtocol.Chance"/>
    /// <remarks>Stands whatever else its master has written.</remarks>
    public void SetChance(int number) => _properties[MatchProtocol.Chance] = number;

    /// <summary>The service says how far the room has come.</summary>
    public void SetState(int state) => _properties[MatchProtocol.State] = state;

    public Dictionary<string, object?> Copy() => new(_properties);

    /// <summary>What is played there, and for how much.</summary>
    public Dictionary<string, object?> CopyTerms() => _properties.Where(entry => MatchProtocol.IsTerm(entry.Key)).ToDictionary();

    /// <summary>Where everybody pays it isn't its maker's to say what others find it by.</summary>
    bool IsListed(string key) => HasPrice ? key is not (MatchProtocol.Chance or MatchProtocol.Countdown) : _listedKeys.Contains(key);

    /// <summary>What lists tell of it. Whoever looks for a table gets that of many rooms: one that says too much is told in part.</summary>
    public Dictionary<string, object?> CopyListed()
    {
        int left = MaxListedLength;
        return _properties.Where(entry => IsListed(entry.Key) && (left -= entry.Key.Length + $"{entry.Value}".Length) >= 0).ToDictionary();
    }

    /// <summary>Changes what the member may change.</summary>
    /// <param name="userId">His.</param>
    /// <returns>
    /// What holds now of all that he wrote, for everybody to hear: members write whole tables, and one that is a moment old changes nothing
    /// that isn't theirs. Null when he asked for no such change.
    /// </returns>
    public Dictionary<string, object?>? Change(ChangeRoom change, string userId, bool isMaster)
    {
        var state = State;
        var told = new Dictionary<string, object?>();
        if (change.Properties != null && state < MatchProtocol.Ready && Hear(change.Properties, userId) is { } company)
            told = company;
        foreach (var (key, value) in change.Properties?.Take(MaxProperties).Where(entry => entry.Key.Length <= MaxKeyLength) ?? told)
        {
            if (MatchProtocol.MayWrite(key, value, isMaster, state, HasPrice))
                Write(key, value, userId);
            // It doesn't stand here, and the others would hear that nobody counts any more.
            if (key != MatchProtocol.Countdown)
                told[key] = _properties.GetValueOrDefault(key);
        }
        if (isMaster && state < MatchProtocol.Ready)
            MaxPlayers = MatchProtocol.FitSeats(MaxPlayers, _properties);
        if (isMaster)
            EmptyTimeToLive = Math.Clamp(change.EmptyRoomTimeToLive ?? EmptyTimeToLive, 0, MaxTimeToLive);
        return change.Properties == null ? null : told;
    }

    void Write(string key, object? value, string userId)
    {
        var (limit, most) = MatchProtocol.FindLimit(key, _limits.Now);
        if (value == null)
            _properties.Remove(key);
        else if (Measure(value) > most)
            _limits.Note(limit, userId);
        else if ((_properties.Count < MaxProperties || _properties.ContainsKey(key)) && key.Length <= MaxKeyLength)
            _properties[key] = value;
    }

    /// <summary>As many bytes as what everybody would hear of it takes, or a few more.</summary>
    public int Measure(ChangeRoom change) =>
        change
            .Properties?.Take(MaxProperties)
            .Sum(entry => Weigh(entry.Key) + Math.Max(Weigh(entry.Value), Weigh(_properties.GetValueOrDefault(entry.Key))))
        ?? 0;

    /// <summary>Some letters take six bytes.</summary>
    static int Weigh(object? value) => JsonSerializer.SerializeToUtf8Bytes(value, RoomWire.Options).Length;

    static int Measure(object? value) =>
        value switch
        {
            string text => text.Length,
            byte[] bytes => bytes.Length,
            int[] numbers => 4 * numbers.Length,
            _ => 0,
        };
}
