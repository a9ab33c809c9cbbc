namespace Mercavia.Services;

/// <summary>Collected pieces that a player has more than once. They turn to stardust, by their rarity.</summary>
static class SparePieces
{
    /// <summary>Chests and boosters are collected by nobody: they are used up.</summary>
    public static bool IsPiece(string id) => Catalogue.Find(id) is { Rarity: > 0, Uses: null };

    /// <summary>Whether the caller has a piece already, be it unpacked or not.</summary>
    public static bool IsOwned(BackendCall call, string id) =>
        IsPiece(id) && (CollectionFunctions.IsUnpacked(call, id) || call.Inventory.Count(call.PlayerId, id) > 0);

    /// <summary>In stardust.</summary>
    public static int WorthOf(string piece) => Content.Get<int[]>("StardustByRarity")[Catalogue.Find(piece)!.Rarity - 1];

    /// <summary>Takes spare pieces from the caller's inventory. The one that he hasn't unpacked yet stays there.</summary>
    [CloudFunction("turnToStardust")]
    static Reward Turn(BackendCall call, ExchangedItem pieces)
    {
        var (id, count) = pieces;
        if (count < 1 || !IsPiece(id))
            throw new FunctionException("This doesn't turn to stardust");
        int kept = CollectionFunctions.IsUnpacked(call, id) ? 0 : 1;
        if (count > call.Inventory.Count(call.PlayerId, id) - kept)
            throw new FunctionException("He has no more than he needs");
        call.Inventory.Take(call.PlayerId, id, count, "turned to stardust");
        var stardust = new Reward("stardust", count * WorthOf(id));
        call.Grant([stardust], "spare " + id);
        return stardust;
    }
}
