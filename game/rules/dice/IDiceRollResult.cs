namespace Mercavia;

/// <summary>What the dice show.</summary>
public interface IDiceRollResult
{
    bool IsEven { get; }

    /// <summary>A double.</summary>
    bool IsEqual { get; }

    int Sum { get; }

    /// <summary>One number for each die.</summary>
    IReadOnlyList<int> Values { get; }
}
