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

    /// <summary>What of the caller's inventory he wouldn't miss, by item.</summary>
    [CloudFunction("getSparePieces")]
    static Dictionary<string, SparePiece> Find(BackendCall call) =>
        call
            .Inventory.Items(call.PlayerId)
            .Select(item => item.ItemId)
            .Where(IsPiece)
            .Distinct()
            .Select(id => (Id: id, Count: Count(call, id)))
            .Where(spare => spare.Count > 0)
            .ToDictionary(spare => spare.Id, spare => new SparePiece(spare.Count, WorthOf(spare.Id)));

    [CloudFunction("turnToStardust")]
    static Reward Turn(BackendCall call, ExchangedItem pieces)
    {
        var (id, count) = pieces;
        if (count < 1 || !IsPiece(id) || count > Count(call, id))
            throw new FunctionException("There is nothing to spare");
        call.Inventory.Take(call.PlayerId, id, count, "turned to stardust");
        var stardust = new Reward("stardust", count * WorthOf(id));
        call.Grant([stardust], "spare " + id);
        return stardust;
    }

    /// <summary>One that he hasn't unpacked yet isn't among them.</summary>
    static int Count(BackendCall call, string piece) =>
        call.Inventory.Count(call.PlayerId, piece) - (CollectionFunctions.IsUnpacked(call, piece) ? 0 : 1);
}

/// <param name="Stardust">What each of them turns to.</param>
[JsonCamelCase]
public sealed record SparePiece(int Count, int Stardust);
