namespace Mercavia.Services;

/// <summary>Draws what comes out of a chest, with the chances that players are shown.</summary>
static class LootboxDraw
{
    /// <summary>One of the boosters, whichever it is.</summary>
    const string AnyBooster = "gadgets";

    static readonly string[] Boosters = ["booster_odd_even", "booster_double", "booster_chance", "booster_throw_again"];

    /// <summary>One of the entries that have a weight, and all that have none.</summary>
    public static IEnumerable<Reward> Draw(IReadOnlyList<LootboxEntry> entries, Random chance)
    {
        int lot = chance.Next(entries.Sum(entry => entry.Weight ?? 0));
        foreach (var entry in entries)
        {
            bool isDrawn = entry.Weight is not { } weight || lot >= 0 && lot < weight;
            lot -= entry.Weight ?? 0;
            if (!isDrawn || string.IsNullOrEmpty(entry.Type))
                continue;
            if ((entry.Value ?? DrawBetween(entry, chance)) is { } count)
                yield return new(entry.Type == AnyBooster ? Boosters[chance.Next(Boosters.Length)] : entry.Type, count);
            else
                foreach (var prize in Draw(entry.Options ?? [], chance))
                    yield return prize;
        }
    }

    static int? DrawBetween(LootboxEntry entry, Random chance) =>
        entry is { MinValue: { } min, MaxValue: { } max } ? chance.Next(min, max + 1) : null;
}
