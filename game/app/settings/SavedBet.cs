/*
 * Joins three flags and a number into one value, while each part is stored under its own suffix of
 * the given key.
 */
namespace Mercavia;

/// <summary>What the player chose in the bet lobby the last time.</summary>
public readonly record struct SavedBet(int BetIndex, bool WithoutBoosters, bool TeamMode, bool Quick);

/// <summary>Keeps the choice under four keys.</summary>
public sealed class SavedBetVariable(string key) : IVariable<SavedBet>
{
    readonly IntVariable _betIndex = new(key + "_BetIndex", 0);
    /// <summary>
    /// Holds WithoutBoosters, so true under this key means playing without them.
    /// </summary>
    readonly BoolVariable _boosters = new(key + "_Boosters", false);
    readonly BoolVariable _teamMode = new(key + "_TeamMode", false);
    readonly BoolVariable _quick = new(key + "_Quick", true);

    public SavedBet Value
    {
        get => new(_betIndex.Value, _boosters.Value, _teamMode.Value, _quick.Value);
        // Assigns from left to right, and each part saves the preferences by itself.
        set =>
            (_betIndex.Value, _boosters.Value, _teamMode.Value, _quick.Value) = (
                value.BetIndex,
                value.WithoutBoosters,
                value.TeamMode,
                value.Quick
            );
    }
}
