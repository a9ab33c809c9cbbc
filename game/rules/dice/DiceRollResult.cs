/*
 * Derives the sum and both flags once, in the constructor, from the values given.
 */
namespace Mercavia;

/// <inheritdoc/>
[WireRecord("Values")]
public sealed class DiceRollResult : IDiceRollResult
{
    public DiceRollResult(params IReadOnlyList<int>? values)
    {
        Values = values ?? [];
        Sum = Values.Sum();
        // All never reads Values[0] of an empty list, so no dice count as equal, with sum 0.
        IsEqual = Values.All(value => value == Values[0]);
        IsEven = Sum % 2 == 0;
    }

    public bool IsEven { get; }
    public bool IsEqual { get; }
    public int Sum { get; }
    public IReadOnlyList<int> Values { get; }

    public override string ToString() =>
        $"IsEven: {IsEven}. IsEqual: {IsEqual}. Sum: {Sum}. Values: {string.Concat(Values.Select(value => value + ","))}";
}
