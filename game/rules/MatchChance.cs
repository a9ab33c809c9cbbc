using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// All chance that the clients of a match share, made anew from the room's seed with each board. Every client draws from each stream
/// in the same order, so what one device decides alone (bots, windows, effects) must take its chance from the world instead.
/// </summary>
public sealed class MatchChance(int seed, Log log)
{
    public int Seed { get; } = seed;

    /// <summary>The deck, then the first player, then gifts and trap offers as they come.</summary>
    public DeterminatedRandom Common { get; } = new(seed);

    /// <summary>Changes to the map when the match is laid out.</summary>
    public DeterminatedRandom Map { get; } = new(seed);

    /// <summary>Targets of random travel.</summary>
    public DeterminatedRandom Travel { get; } = new(seed);

    public DiceRollGenerator Dice { get; } = new(new DeterminatedRandom(seed), "board", log);
}
