using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// All chance that the clients of a match share, made anew from the match's seed with each board. Every client draws from each stream
/// in the same order, so what one device decides alone (bots, windows, effects) must take its chance from the world instead.
/// </summary>
/// <remarks>
/// The room service gives a number with each decision, and what is drawn later follows from the last one: nobody knows it any earlier.
/// </remarks>
public sealed class MatchChance
{
    readonly Log _log;
    DeterminatedRandom _dice;

    public MatchChance(int seed, Log log)
    {
        _log = log;
        Seed = seed;
        Common = new(seed);
        Map = new(seed);
        Travel = new(seed);
        _dice = new(seed);
        Dice = new(_dice, "board", log);
    }

    public int Seed { get; }

    /// <summary>The deck, then the first player, then gifts and trap offers as they come.</summary>
    public DeterminatedRandom Common { get; private set; }

    /// <summary>Changes to the map when the match is laid out.</summary>
    public DeterminatedRandom Map { get; }

    /// <summary>Targets of random travel.</summary>
    public DeterminatedRandom Travel { get; private set; }

    /// <summary>The service draws in this match. Where it does, nothing that chance decides is any player's word.</summary>
    public bool IsRenewed { get; private set; }

    /// <summary>Ask for it anew for each throw: it's another one after every decision.</summary>
    public DiceRollGenerator Dice { get; private set; }

    /// <summary>Begins anew from what the service drew with a decision.</summary>
    /// <param name="number">0 when it drew none: everything goes on as it was.</param>
    public void Renew(int number)
    {
        if (number == 0)
            return;
        IsRenewed = true;
        // One stream for all: from like seeds the next target would tell the next throw.
        Common = Travel = _dice = new DeterminatedRandom(Seed ^ number);
        Dice = new DiceRollGenerator(_dice, "board", _log);
    }

    /// <summary>What each stream gives next. Draws nothing.</summary>
    public IEnumerable<(string Name, int Next)> Peek()
    {
        foreach (var (name, stream) in new[] { ("common", Common), ("map", Map), ("travel", Travel), ("dice", _dice) })
            yield return (name, stream.PeekNext(0, int.MaxValue, 0));
    }
}
