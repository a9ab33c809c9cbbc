namespace Mercavia.Services;

/// <summary>Cups for a match, by place. Who leaves it gets none.</summary>
/// <param name="Four">Also for three.</param>
/// <param name="Teams">Both partners of the winning team, then the others.</param>
/// <param name="PrivateShare">What a private match brings of that.</param>
/// <param name="PrivateADay">So many of them bring cups.</param>
/// <param name="AnHour">So many others do. Nobody who plays for fun gets through more.</param>
sealed record Cups(
    IReadOnlyList<int> Four,
    IReadOnlyList<int> Teams,
    IReadOnlyList<int> Two,
    double PrivateShare,
    int PrivateADay,
    int AnHour
);
