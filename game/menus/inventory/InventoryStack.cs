using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>All that lies in the inventory of one item.</summary>
/// <param name="Open">What happens when its tile is pressed.</param>
/// <param name="Spare">What of it he wouldn't miss, or null.</param>
public sealed record InventoryStack(IItemDefinition Item, Thing Thing, int Count, Action Open, SparePiece? Spare = null);
