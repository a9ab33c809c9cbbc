using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>
/// Gold is sold in packs, numbered by their price. <c>Gold_05</c> is always for sale. Its other forms hold twice as much: for who has never
/// bought so dear a pack, and for who comes back to the counter after a while.
/// </summary>
static class GoldPacks
{
    const string Last = "LastGoldPack",
        LastTime = "LastGoldPackTime";

    /// <summary>Days without a purchase after which somebody is welcomed back.</summary>
    const int Absence = 30;

    [CloudFunction("GetLastGoldPurchaseInfo")]
    static GoldPurchases GetPurchases(BackendCall call)
    {
        var absence = call.Calendar.Day * Absence;
        return new(
            int.Parse(call.Data.ReadState<string>(call.PlayerId, Last) ?? "0"),
            !call.IsAhead((call.Data.ReadState<Purchase>(call.PlayerId, LastTime)?.Time ?? default) + absence, absence)
        );
    }

    /// <summary>Lets the caller buy a product, if it's a pack.</summary>
    /// <exception cref="BackendException">It isn't for him.</exception>
    public static void Reserve(BackendCall call, string product)
    {
        if (!product.StartsWith("Gold_", StringComparison.Ordinal))
            return;
        int number = int.Parse(product[^2..]);
        var purchases = GetPurchases(call);
        if (number > purchases.LastPurchaseIndex)
            call.Data.WriteState(call.PlayerId, Last, $"{number}");
        else if (product != $"Gold_{number:00}" && product != purchases.FindKnownPack(number))
            throw new BackendException(BackendErrorCode.InvalidRequest, "The item isn't for sale any more.");
        call.Data.WriteState(call.PlayerId, LastTime, new Purchase(call.Now));
    }

    sealed record Purchase(DateTime Time);
}

/// <param name="LastPurchaseIndex">Number of the dearest pack so far; 0 for none. Dearer ones hold twice as much.</param>
/// <param name="ReturningItemsAvailable">So do the others, until he buys one.</param>
[JsonCamelCase]
public sealed record GoldPurchases(
    int LastPurchaseIndex,
    [property: JsonPropertyName("ReturningItemsAvailable")] bool ReturningItemsAvailable = false
)
{
    /// <summary>The product that he gets as a pack which isn't dearer than his dearest.</summary>
    public string FindKnownPack(int number) =>
        !ReturningItemsAvailable ? $"Gold_{number:00}"
        : number < 3 ? $"Gold_Returning_{number:00}"
        : $"Gold_First_{number:00}";
}
