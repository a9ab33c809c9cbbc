using System.Globalization;
using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>What players collect: how rare it is, and what of it they have made their own.</summary>
static class CollectionFunctions
{
    /// <summary>Key of the player's data under which the game finds what he may dress up with.</summary>
    const string Activated = "ActivatedItems";

    /// <summary>Rarities by item, as texts from 1 to 5. Items that nobody collects are missing.</summary>
    [CloudFunction("getItemsRarities")]
    static Dictionary<string, string> GetRarities(BackendCall call, string[] items) =>
        items
            .Distinct()
            .Select(Catalogue.Find)
            .Where(item => item is { Rarity: > 0 })
            .ToDictionary(item => item!.ItemId, item => item!.Rarity.ToString(CultureInfo.InvariantCulture));

    /// <summary>Spends an item of the inventory to have it for good. Whoever has it already gets stardust for it.</summary>
    [CloudFunction("ActivateItem")]
    static ActivationReply Activate(BackendCall call, ItemActivation choice)
    {
        var item = Catalogue.Find(choice.DefinitionID);
        if (item == null || !SparePieces.IsPiece(item.ItemId))
            throw new FunctionException("This can't be activated");
        call.Inventory.Take(call.PlayerId, item.ItemId, 1, "activated");
        if (IsUnpacked(call, item.ItemId))
        {
            int stardust = SparePieces.WorthOf(item.ItemId);
            call.Grant(new Dictionary<string, int> { ["stardust"] = stardust }, "had " + item.ItemId);
            return new(Stardust: stardust.ToString(CultureInfo.InvariantCulture));
        }
        call.Data.Write(
            call.PlayerId,
            UserDataStore.ReadOnly,
            Activated,
            BackendJson.Write(FindActivated(call, call.PlayerId).Append(item.ItemId).ToArray())
        );
        return new(item.ItemId);
    }

    /// <summary>Whether the caller can wear it.</summary>
    public static bool IsUnpacked(BackendCall call, string id) => Catalogue.IsForAll(id) || FindActivated(call, call.PlayerId).Contains(id);

    /// <summary>What a player has for good.</summary>
    public static string[] FindActivated(BackendCall call, string player) =>
        call.Data.Read(player, UserDataStore.ReadOnly, [Activated], false).TryGetValue(Activated, out var json)
            ? BackendJson.Read<string[]>(json)
            : [];
}

/// <summary>An item that a player wants to have for good.</summary>
/// <param name="Platform">Where it lies now.</param>
public sealed record ItemActivation(string? Platform, string? InstanceID, string DefinitionID, string? Rarity, string? Type);

/// <param name="DefinitionID">What he has for good now.</param>
/// <param name="Stardust">What he got instead, a number.</param>
public sealed record ActivationReply(string? DefinitionID = null, [property: JsonPropertyName("stardust")] string? Stardust = null);
