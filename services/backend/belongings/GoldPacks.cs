namespace Mercavia.Services;

/// <summary>
/// Gold is sold in packs, numbered by their price. <c>Gold_05</c> is always for sale; <c>Gold_First_05</c> and its like hold twice as much, for
/// who has never bought so dear a pack.
/// </summary>
static class GoldPacks
{
    const string Last = "LastGoldPack";

    [CloudFunction("GetLastGoldPurchaseInfo")]
    static GoldPurchases GetPurchases(BackendCall call) => new(FindLast(call));

    /// <summary>The number of the dearest pack that the caller has bought; 0 for none.</summary>
    public static int FindLast(BackendCall call) => int.Parse(call.Data.ReadState<string>(call.PlayerId, Last) ?? "0");

    /// <summary>Lets the caller buy a product, if it's a pack.</summary>
    /// <exception cref="BackendException">It isn't for him.</exception>
    public static void Reserve(BackendCall call, string product)
    {
        if (!product.StartsWith("Gold_", StringComparison.Ordinal))
            return;
        int number = int.Parse(product[^2..]);
        if (number > FindLast(call))
            call.Data.WriteState(call.PlayerId, Last, $"{number}");
        else if (product != $"Gold_{number:00}")
            throw new BackendException(BackendErrorCode.InvalidRequest, "The item isn't for sale any more.");
    }
}

/// <param name="LastPurchaseIndex">Number of the dearest pack so far; 0 for none. Dearer ones hold twice as much.</param>
[JsonCamelCase]
public sealed record GoldPurchases(int LastPurchaseIndex);
