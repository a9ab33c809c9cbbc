using Mercavia.Services;

namespace Mercavia;

/// <summary>What the referee says of a match.</summary>
/// <param name="WinType">How it was won; none when its log leads to no end.</param>
/// <param name="Players">The winners first.</param>
/// <param name="Decisions">How many there were.</param>
/// <param name="Mode">How it was played; null when it never began.</param>
/// <param name="Fault">Why the log can't be played to its last entry; null when it can.</param>
/// <param name="IsTimeOver">Time ended it, and the richest won.</param>
public sealed record MatchVerdict(
    WinType WinType,
    IReadOnlyList<JudgedPlayer> Players,
    uint Turns,
    int Decisions,
    GameModeSettings? Mode,
    string? Fault,
    bool IsTimeOver = false
)
{
    /// <summary>The hash of the last board's <see cref="BoardDigest"/>; 0 when there is none to speak of.</summary>
    public int Board { get; init; }

    /// <summary>When the last decision was made, by the service's clock.</summary>
    public DateTimeOffset Ended { get; init; }

    /// <summary>It has taken more decisions than anybody has the time to hear. The rest is missing here.</summary>
    public bool IsEndless { get; init; }

    /// <summary>Somebody has won, but the others left before two sides had played. What follows bots may have done.</summary>
    public bool IsDeserted =>
        WinType != WinType.None && Players.Where(player => player.WasThere).Select(player => player.Result.TeamId).Distinct().Count() < 2;
}

/// <summary>A player of a judged match.</summary>
/// <param name="UserId">Who he is, as the room service knows him; null for bots and guests.</param>
/// <param name="HasLeft">He went for good before the end, though he wasn't out yet.</param>
/// <param name="Boosters">Those that he had to pay, by item.</param>
/// <param name="Deeds">What he did that tasks ask for, by task. On a board that a player made there is nothing to earn.</param>
/// <param name="Feats">What he did that achievements count, neither.</param>
/// <param name="WasThere">As <see cref="TurnBook"/> says.</param>
/// <param name="HasPlayed">So is this.</param>
public sealed record JudgedPlayer(
    string? UserId,
    Winner Result,
    bool HasLeft,
    IReadOnlyDictionary<GadgetID, int> Boosters,
    IReadOnlyDictionary<string, long> Deeds,
    IReadOnlyDictionary<AchievementGroup, long> Feats,
    bool WasThere,
    bool HasPlayed
)
{
    /// <summary>He was there when he went bankrupt: it wasn't the bot in his place.</summary>
    public bool HasSeenRuin { get; init; }

    /// <summary>When he went bankrupt, by the service's clock; null for who didn't.</summary>
    public DateTimeOffset? OutAt { get; init; }
}
