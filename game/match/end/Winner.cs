using Newtonsoft.Json;

namespace Mercavia;

/// <summary>One line of a match's result: a player, winner or not. It's stored with the result, under the names of its members.</summary>
public sealed record Winner
{
    /// <summary>His id in the room.</summary>
    public string? PlayerSlot { get; init; }

    /// <summary>His id at the backend; empty for bots and guests.</summary>
    public string? PlayfabId { get; init; }

    public string? NickName { get; init; }

    /// <summary>His money, and what all that he owns has cost.</summary>
    public uint Wealth { get; init; }

    /// <summary>His pawn.</summary>
    public string? CharacterId { get; init; }

    /// <summary>This client's own player.</summary>
    public bool IsMine { get; init; }

    /// <summary>None for those who lost.</summary>
    public WinType WinType { get; init; }

    public PlayerColor PlayerColor { get; init; }

    /// <summary>The side that he played for.</summary>
    public Team? PlayersTeam { get; init; }

    /// <summary>0 or 1 in a team match, else his seat.</summary>
    public int TeamId { get; init; }

    public AwardType Award_type { get; init; }

    /// <summary>-1 until the backend has given it.</summary>
    public int Award_count { get; init; }

    /// <summary>The backend says that he has won, but chips at most.</summary>
    [JsonIgnore]
    public bool IsUncounted { get; init; }

    /// <summary>He was gone, and not because he was out.</summary>
    public bool Disconnected { get; init; }

    /// <summary>Only his line was gone.</summary>
    public bool IsAway { get; init; }

    /// <summary>He was gone before the match was decided, with all that he had.</summary>
    [JsonIgnore]
    public bool HasLeft => Disconnected && !IsBankrupt && WinType == WinType.None;

    /// <summary>He was out before the end.</summary>
    public bool IsBankrupt { get; init; }

    public int PlayerPlatform { get; init; }

    public bool IsBot { get; init; }

    public int HotelsBuilt { get; init; }

    public bool IsTeamMode { get; init; }

    public string? AvatarUrl { get; init; }

    public string? IconId { get; init; }

    public override string ToString() =>
        $"PlayerSlot: {PlayerSlot}. PlayfabId: {PlayfabId}. NickName: {NickName}. IsMine: {IsMine}. IsBot: {IsBot}.";
}
