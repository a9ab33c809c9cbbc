using Mercavia.Engine;
using Newtonsoft.Json;

namespace Mercavia;

/// <summary>Why a player is gone.</summary>
public enum PlayerDisconnectReason
{
    NetworkProblems = 0,
    Left = 1,
    Kick = 2,
}

/// <summary>
/// A seat of a room as all its clients see it: a human, a bot or a guest on somebody's machine. Texts are null until they're known.
/// Every copy, sent ones too, carries the censored name.
/// </summary>
[WireRecord(
    nameof(SlotIndex),
    nameof(Id),
    nameof(OwnerId),
    nameof(DiceId),
    nameof(IconId),
    nameof(NickName),
    nameof(IsBot),
    nameof(AvatarUrl),
    nameof(IsReady),
    nameof(GameServiceId),
    nameof(RTMultiplayerUserID),
    nameof(League),
    nameof(State),
    nameof(WinCount),
    nameof(Chips),
    nameof(XBoxGameTag),
    nameof(XboxLiveId),
    nameof(PlayerPlatform),
    nameof(DisplayedName),
    nameof(LastIdsArray),
    nameof(BuildingsType),
    nameof(MoneyType)
)]
[JsonObject(MemberSerialization.OptIn)]
public sealed class RoomPlayerInfo
{
    /// <summary>In letters. Nobody's name is longer, nor any other text that the game knows.</summary>
    const int LongestName = 32,
        LongestText = 128;

    [JsonProperty("lastIDs")]
    readonly List<string> _lastIds = [];

    public RoomPlayerInfo() { }

    public RoomPlayerInfo(RoomPlayerInfo other) => Take(other.ToTable());

    [JsonProperty("slot")]
    public int SlotIndex { get; set; }

    /// <summary>A human's number in the room; 1001 and up for all others. It changes when he comes back.</summary>
    [JsonProperty("id")]
    public string? Id { get; set; }

    /// <summary>Whose client plays this seat; empty for a human with a client of his own.</summary>
    [JsonProperty("ownerID")]
    public string? OwnerId { get; set; }

    [JsonProperty("diceID")]
    public string? DiceId { get; set; }

    [JsonProperty("iconID")]
    public string? IconId { get; set; }

    /// <summary>As it was typed. Show <see cref="DisplayedName"/>.</summary>
    [JsonProperty("nickname")]
    public string? NickName { get; set; }

    [JsonProperty("bot")]
    public bool IsBot { get; set; }

    [JsonProperty("avatarUrl")]
    public string? AvatarUrl { get; set; }

    [JsonProperty("ready")]
    public bool IsReady { get; set; }

    /// <summary>His id at the backend; empty for bots and guests.</summary>
    [JsonProperty("playfabID")]
    public string? GameServiceId { get; set; }

    /// <summary>The user of his client at the room service.</summary>
    [JsonProperty("userID")]
    public string? RTMultiplayerUserID { get; set; }

    /// <summary>In team lobbies, the highest bet that he can pay, by its place in the ladder.</summary>
    [JsonProperty("league")]
    public int League { get; set; }

    [JsonProperty("state")]
    public PlayerState State { get; set; }

    [JsonProperty("wins")]
    public string? WinCount { get; set; }

    /// <summary>The same as a number, whatever his client says.</summary>
    public string ShownWins => int.TryParse(WinCount, out int wins) ? $"{wins}" : "0";

    [JsonProperty("chips")]
    public string? Chips { get; set; }

    [JsonProperty("xboxGameTag")]
    public string? XBoxGameTag { get; set; }

    [JsonProperty("xboxLiveID")]
    public string? XboxLiveId { get; set; }

    /// <summary>The value of <see cref="PlayerPlatform"/> for this machine.</summary>
    public static int CurrentPlatform =>
        OperatingSystem.IsMacOS() ? 1
        : OperatingSystem.IsWindows() ? 2
        : 13;

    /// <summary>1 macOS, 2 Windows, 13 Linux; 8 and 11 are phones; 25, 27, 32 and 36 to 38 consoles.</summary>
    [JsonProperty("platform")]
    public int PlayerPlatform { get; set; }

    /// <summary>The name without what may offend, and without tags: it also stands in sentences that have some.</summary>
    public string? DisplayedName
    {
        get =>
            (
                string.IsNullOrEmpty(NickName) || World.Current == null
                    ? NickName
                    : Context.Instance.Get<IProfanityFilter>()?.CheckAndReplace(NickName) ?? NickName
            )?.Replace('<', '‹');
        set => NickName = value;
    }

    /// <summary>Ids that he had before he came back, oldest first.</summary>
    public IReadOnlyList<string> LastIdsArray
    {
        get => _lastIds;
        set
        {
            string[] ids = value == null ? [] : [.. value];
            _lastIds.Clear();
            _lastIds.AddRange(ids);
        }
    }

    [JsonProperty("buildingsType")]
    public BoardDecorationBuilding BuildingsType { get; set; }

    [JsonProperty("moneyType")]
    public BoardDecorationMoney MoneyType { get; set; }

    /// <summary>He has a client of his own.</summary>
    public bool IsMember => string.IsNullOrEmpty(OwnerId);

    /// <summary>He has said who he is. Who has just sat down does so a moment later.</summary>
    public bool IsIntroduced => IconId != null;

    public bool IsConnected => State is PlayerState.Connected or PlayerState.Reconnecting;

    public bool IsThisPlayer(string id) => Id == id || _lastIds.Contains(id);

    public void AddIdToLast(string id) => _lastIds.Add(id);

    /// <summary>Notes that he is gone; false when that was known.</summary>
    public bool TrySetDisconnected(PlayerDisconnectReason reason)
    {
        var state = reason == PlayerDisconnectReason.NetworkProblems ? PlayerState.Disconnected : PlayerState.Left;
        if (State >= state)
            return false;
        State = state;
        return true;
    }

    /// <summary>All properties by name, in the order in which they travel.</summary>
    public IReadOnlyList<KeyValuePair<string, object?>> ToTable() => [.. PhotonSerializer.Fields(this)];

    public void Swap(RoomPlayerInfo other)
    {
        var own = ToTable();
        Take(other.ToTable());
        other.Take(own);
    }

    /// <summary>A copy with properties set from texts. Unknown names and texts that don't fit, or are too long, change nothing.</summary>
    public RoomPlayerInfo Update(IReadOnlyDictionary<string, string?> changes)
    {
        var seat = new RoomPlayerInfo(this);
        foreach (var (name, text) in changes)
        {
            if (
                typeof(RoomPlayerInfo).GetProperty(name) is not { CanWrite: true } property
                || name == nameof(PlayerPlatform)
                || text?.Length > (name is nameof(NickName) or nameof(DisplayedName) ? LongestName : LongestText)
            )
                continue;
            if (property.PropertyType == typeof(string))
                property.SetValue(seat, text);
            else if (property.PropertyType == typeof(int) && int.TryParse(text, out int number))
                property.SetValue(seat, number);
            else if (property.PropertyType == typeof(bool) && bool.TryParse(text, out bool flag))
                property.SetValue(seat, flag);
            else if (
                property.PropertyType.IsEnum
                && Enum.TryParse(property.PropertyType, text, out object? value)
                && Enum.IsDefined(property.PropertyType, value)
            )
                property.SetValue(seat, value);
        }
        return seat;
    }

    /// <summary>
    /// A copy of what somebody else has written, no longer than the game needs it: a long name is cut, and any other long text says nothing, nor does a
    /// kind that there isn't.
    /// </summary>
    public RoomPlayerInfo Shorten()
    {
        var seat = new RoomPlayerInfo(this) { LastIdsArray = [] };
        string? name = seat.NickName;
        seat.Take(
            from field in seat.ToTable()
            where
                field.Value is string { Length: > LongestText }
                // Nobody would see what he builds in a style that there isn't.
                || field.Value is Enum choice && !Enum.IsDefined(choice.GetType(), choice)
            select KeyValuePair.Create(field.Key, (object?)null)
        );
        // Nobody comes without a name.
        seat.NickName = string.IsNullOrWhiteSpace(name) ? UserInfo.DefaultName : Formatter.Cut(name.Trim(), LongestName);
        return seat;
    }

    void Take(IEnumerable<KeyValuePair<string, object?>> values)
    {
        foreach (var (name, value) in values)
            typeof(RoomPlayerInfo).GetProperty(name)!.SetValue(this, value);
    }

    /// <summary>Everything about the seat, a line each.</summary>
    public override string ToString()
    {
        var lines = ToTable()
            .Where(field => field.Key is not (nameof(SlotIndex) or nameof(XboxLiveId)))
            .Select(field =>
                field.Key == nameof(LastIdsArray) ? $"__LastIdsArray__ Length: {_lastIds.Count}" : $"__{field.Key}__: {field.Value}"
            );
        return $"RoomPlayerInfo (slot: {SlotIndex})\n{string.Join('\n', lines)}";
    }
}
