using Mercavia.Engine;

namespace Mercavia;

/// <summary>A window that has a counter in the shop. It needs nothing else to get one.</summary>
public interface IShopStore : IWindow<LogicAtomWindowLobby>
{
    StoreCounter Counter { get; }
}

/// <param name="Place">Among the counters, from the left.</param>
public sealed record StoreCounter(int Place, Phrase Name, Picture Sign);
