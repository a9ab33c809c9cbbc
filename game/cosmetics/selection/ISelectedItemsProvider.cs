namespace Mercavia;

/// <summary>What a player chose of one kind of collectables, in a fixed number of slots.</summary>
public interface ISelectedItemsProvider
{
    /// <summary>Another item stands in a slot.</summary>
    event Action<int, string> ItemSelected;

    /// <summary>Item ids by slot.</summary>
    IReadOnlyList<string> Selection { get; }
}
