namespace Mercavia;

/// <summary>Several stacks of one item from one source, as one.</summary>
public sealed class CompositeItemsStack(IEnumerable<IItemsStack> stacks) : IItemsStack
{
    public IReadOnlyList<IItemsStack> Stacks { get; } = [.. stacks];

    public string Id => Stacks[0].Id;

    public int Count => Stacks.Sum(stack => stack.Count);

    public InventoryPlatform Platform => Stacks[0].Platform;

    public IReadOnlyList<string> InstanceIds => [.. Stacks.SelectMany(stack => stack.InstanceIds)];
}

public static class ItemsStackExtensions
{
    /// <summary>A part of a stack, made of as few pieces as will do; each piece counts as one.</summary>
    public static IItemsStack? GetSubStack(this IItemsStack? currentStack, int count)
    {
        if (currentStack == null || count >= currentStack.Count)
            return currentStack;
        if (count <= 0)
            return new SingleInstanceItemsStack(currentStack.Platform, currentStack.Id, 0, "");
        var parts = new List<IItemsStack>();
        foreach (var pieces in currentStack.InstanceIds.GroupBy(id => id).OrderByDescending(pieces => pieces.Count()))
        {
            int taken = Math.Min(count, pieces.Count());
            if (taken == 0)
                break;
            parts.Add(new SingleInstanceItemsStack(currentStack.Platform, currentStack.Id, taken, pieces.Key));
            count -= taken;
        }
        return parts.Count == 1 ? parts[0] : new CompositeItemsStack(parts);
    }

    /// <summary>The same without one.</summary>
    public static IItemsStack? Decrease(this IItemsStack currentStack) => currentStack.GetSubStack(currentStack.Count - 1);
}
