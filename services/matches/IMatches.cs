using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>What the backend asks of those who see the matches themselves. What players say of them only asks for it.</summary>
public interface IMatches
{
    /// <summary>The match in whose room a player sits, or sat until it began to matter. Null when there is none.</summary>
    NotedMatch? Find(string playerId);

    /// <summary>How a match ended, or stands while it <see cref="MatchResult.GoesOn"/>; null when nobody can tell just now.</summary>
    /// <param name="playerId">Somebody who plays there.</param>
    MatchResult? Judge(string id, string playerId);

    /// <summary>Games of another one can't play here. Null when all can.</summary>
    string? Version => null;
}

/// <summary>A match as the room service noted it when its lobby closed.</summary>
/// <param name="Id">Its own: no two matches have the same.</param>
/// <param name="Room">Name of its room.</param>
/// <param name="Players">Everybody who had a seat then.</param>
/// <param name="Stake">In chips, for each player; 0 without a bet.</param>
/// <param name="IsOver">So says its master, maybe before it began. Where it has a price, the service does.</param>
/// <param name="IsTournament">Its room says so. Whether it is one turns out when it begins: then each player has paid with a ticket.</param>
/// <param name="IsLeague">So does this.</param>
public sealed record NotedMatch(
    string Id,
    string Room,
    IReadOnlyList<string> Players,
    int Stake,
    bool IsOver = false,
    bool IsTournament = false,
    bool IsLeague = false
)
{
    /// <summary>Where it's played. Only that region's server has seen it.</summary>
    public string Region { get; init; } = "";

    /// <summary>Two play against two.</summary>
    public bool HasPartners { get; init; }

    /// <summary>Who has gone home while the store hadn't said yet whether it has begun. Unless it has, he doesn't pay any more.</summary>
    [JsonIgnore]
    public Func<IReadOnlyList<string>> FindGone { get; init; } = static () => [];

    /// <summary>Whoever plays there has paid for it.</summary>
    [JsonIgnore]
    public bool HasPrice => Stake > 0 || IsTournament;
}

/// <summary>How a match ended.</summary>
/// <param name="WinType">The game's word for how it was won; null when it was broken off.</param>
/// <param name="Players">In the order of the result. Bots too.</param>
/// <param name="Settings">How it was played; null when nobody can tell.</param>
/// <param name="Turns">How many rounds it had.</param>
/// <param name="IsTimeOver">Time ended it, and the richest won.</param>
/// <param name="IsDeserted">The others left before two sides had played: it's worth the stake and nothing else.</param>
public sealed record MatchResult(
    string? WinType,
    IReadOnlyList<MatchPlayer> Players,
    GameSettings? Settings = null,
    int Turns = 0,
    bool IsTimeOver = false,
    bool IsDeserted = false
)
{
    /// <summary>When the last decision was made, in UTC; null when nobody can tell.</summary>
    public DateTime? Ended { get; init; }

    /// <summary>It takes too long to tell how it goes. Whatever happens there still, it counts for nothing.</summary>
    [JsonIgnore]
    public bool IsEndless { get; init; }

    /// <summary>It hasn't ended: nothing is certain but who <see cref="MatchPlayer.IsOut"/> or <see cref="MatchPlayer.HasLeft"/>.</summary>
    [JsonIgnore]
    public bool GoesOn { get; init; }
}

/// <summary>A player of a match that has ended.</summary>
/// <param name="PlayerId">Null for bots and guests.</param>
/// <param name="Seat">His id in the room.</param>
/// <param name="HasLeft">He went for good before the end, though he wasn't out yet.</param>
/// <param name="Boosters">What he used and had to pay, by item.</param>
/// <param name="Deeds">What he did that tasks ask for, by task.</param>
/// <param name="Feats">What he did that achievements count.</param>
/// <param name="HasPlayed">
/// False when he went, or was out, after a few turns, and when he played faster than people can: it's worth no more to him either, whatever bots did in
/// his place.
/// </param>
public sealed record MatchPlayer(
    string? PlayerId,
    string Seat,
    bool IsWinner,
    bool IsAbsent,
    bool HasLeft,
    long Score,
    int Hotels,
    IReadOnlyDictionary<string, int>? Boosters = null,
    IReadOnlyDictionary<string, long>? Deeds = null,
    IReadOnlyDictionary<AchievementGroup, long>? Feats = null,
    bool HasPlayed = true
)
{
    /// <summary>He went bankrupt. His partner may have won for both.</summary>
    public bool IsOut { get; init; }

    /// <summary>He was there then: it wasn't the bot in his place.</summary>
    public bool HasSeenRuin { get; init; }

    /// <summary>He had some turns, or was there until the end.</summary>
    public bool WasThere { get; init; } = true;

    /// <summary>When that was, in UTC; null when nobody can tell.</summary>
    public DateTime? OutAt { get; init; }
}
