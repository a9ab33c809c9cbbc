namespace Mercavia.Services;

/// <summary>What some places of a tournament bring.</summary>
/// <param name="From">1 for the best.</param>
/// <param name="To">Inclusive.</param>
[JsonCamelCase]
public sealed record TournamentPrizes(int From, int To, TournamentPrizeContent Content)
{
    /// <summary>What one of these places brings, as it can be granted: amounts by currency or item.</summary>
    public IReadOnlyDictionary<string, int> GoodsOf(int place) =>
        Content
            .Options.SelectMany(prize => (prize.OptionsInt ?? [prize.Type]).Select(id => (Id: id, Count: prize.CountFor(place, From, To))))
            .GroupBy(prize => prize.Id)
            .ToDictionary(same => same.Key, same => same.Sum(prize => prize.Count));
}

/// <param name="Options">Everybody gets all of them.</param>
[JsonCamelCase]
public sealed record TournamentPrizeContent(IReadOnlyList<TournamentPrize> Options);

/// <summary>One prize: so many for everybody, or the more the better the place.</summary>
/// <param name="Type">A currency or a chest; <c>randomItems</c> for a piece, <c>bundleItems</c> for one each of several.</param>
/// <param name="Value">Null when it depends on the place; then the best gets the top and the last the bottom value.</param>
/// <param name="OptionsInt">The pieces.</param>
[JsonCamelCase]
public sealed record TournamentPrize(
    string Type,
    int? Value = null,
    IReadOnlyList<string>? OptionsInt = null,
    int? TopValue = null,
    int? BottomValue = null
)
{
    internal int CountFor(int place, int from, int to) =>
        Type == "bundleItems" ? 1
        : Value is { } all ? all
        : (TopValue, BottomValue) is not ({ } top, { } bottom) ? 1
        : from == to ? top
        : top + (bottom - top) * (place - from) / (to - from);
}
