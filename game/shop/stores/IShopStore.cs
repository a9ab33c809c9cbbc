using Mercavia.Engine;

namespace Mercavia;

/// <summary>A window that has a counter in the shop. It needs nothing else to get one.</summary>
/// <remarks>It is no <see cref="IWindow{TWindow}"/> itself: a store would then implement that anew, past what its base does.</remarks>
public interface IShopStore
{
    StoreCounter Counter { get; }

    LogicAtomWindowLobby TypeWindow { get; }

    bool IsActiveView { get; }
}

/// <param name="Place">Among the counters, from the left.</param>
public sealed record StoreCounter(int Place, Phrase Name, Picture Sign);
