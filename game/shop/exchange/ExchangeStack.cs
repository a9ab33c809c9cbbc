using Mercavia.Engine;

namespace Mercavia;

/// <summary>Things of one kind that the player could give, and how many he gives.</summary>
public sealed record ExchangeStack(IItemDefinition Item, Thing Thing, int Owned)
{
    public int Chosen { get; set; }
}

/// <summary>What has been chosen of all of them.</summary>
/// <param name="Price">How many make one exchange.</param>
/// <param name="Limit">How many exchanges can be made at once.</param>
public sealed record ExchangeChoice(IReadOnlyList<ExchangeStack> Stacks, int Price, int Limit)
{
    public int Count => Stacks.Sum(stack => stack.Chosen);

    public int CountOf(IItemDefinition item) => Stacks.FirstOrDefault(stack => stack.Item == item)?.Chosen ?? 0;

    /// <summary>The same with nothing chosen.</summary>
    public ExchangeChoice Cleared => this with { Stacks = [.. Stacks.Select(stack => stack with { Chosen = 0 })] };

    public bool IsFull => Count >= Price * Limit;

    public bool IsComplete => Count > 0 && Count % Price == 0;
}
