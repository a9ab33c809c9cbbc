using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// All chance that the clients of a match share, made anew from the room's seed with each board. Every client draws from each stream
/// in the same order, so what one device decides alone (bots, windows, effects) must take its chance from the world instead.
/// </summary>
public sealed class MatchChance
{
    readonly DeterminatedRandom _dice;

    public MatchChance(int seed, Log log)
    {
        Seed = seed;
        Common = new(seed);
        Map = new(seed);
        Travel = new(seed);
        _dice = new(seed);
        Dice = new(_dice, "board", log);
    }

    public int Seed { get; }

    /// <summary>The deck, then the first player, then gifts and trap offers as they come.</summary>
    public DeterminatedRandom Common { get; }

    /// <summary>Changes to the map when the match is laid out.</summary>
    public DeterminatedRandom Map { get; }

    /// <summary>Targets of random travel.</summary>
    public DeterminatedRandom Travel { get; }

    public DiceRollGenerator Dice { get; }

    /// <summary>What each stream gives next. Draws nothing.</summary>
    public IEnumerable<(string Name, int Next)> Peek()
    {
        foreach (var (name, stream) in new[] { ("common", Common), ("map", Map), ("travel", Travel), ("dice", _dice) })
            yield return (name, stream.PeekNext(0, int.MaxValue, 0));
    }
}
