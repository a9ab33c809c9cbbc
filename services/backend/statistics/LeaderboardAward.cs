namespace Mercavia.Services;

/// <summary>What places of a rating bring when it begins anew.</summary>
/// <param name="From">1 for the best.</param>
/// <param name="To">Inclusive.</param>
public sealed record LeaderboardAward(int From, int To, IReadOnlyList<AwardData> Awards);

/// <param name="Type">The code of a currency.</param>
public sealed record AwardData(string Type, int Value);
