namespace Mercavia;

/// <summary>Where a player gets a kind of booster from.</summary>
public interface IGadget
{
    /// <summary>How many there are; 0 where only gold counts.</summary>
    int Quantity { get; }

    /// <summary>In gold; null for what isn't sold.</summary>
    int? Price { get; }

    /// <summary>Costs nothing, neither gold nor a booster of his own.</summary>
    bool IsFree { get; }

    /// <summary>What <see cref="TryUse"/> would give.</summary>
    GadgetUseResult HowCanBeUsed();

    /// <summary>Uses one up.</summary>
    GadgetUseResult TryUse();
}
