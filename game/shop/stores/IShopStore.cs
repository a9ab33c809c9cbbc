using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// A window that has a counter in the shop. It needs nothing else to get one. It isn't an <see cref="IWindow{TWindow}"/> itself: a window
/// that named that interface again would be opened past its base class.
/// </summary>
public interface IShopStore
{
    StoreCounter Counter { get; }

    LogicAtomWindowLobby TypeWindow { get; }

    bool IsActiveView { get; }
}

/// <param name="Place">Among the counters, from the left.</param>
public sealed record StoreCounter(int Place, Phrase Name, Picture Sign);
