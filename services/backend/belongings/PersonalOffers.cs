using System.Security.Cryptography;

namespace Mercavia.Services;

/// <summary>
/// Each day every player is offered a pawn that he lacks. He pays for a key, <c>Offer_1</c> for a common one up to <c>Offer_5</c>, and the key
/// is exchanged for the pawn, also after the offer has ended.
/// </summary>
static class PersonalOffers
{
    /// <summary>Under which a game notes the offer that it's about to buy.</summary>
    public const string Wanted = "LastOfferPurchaseTryID";

    const string Present = "PersonalOffer",
        Paid = "PaidOffer",
        Products = "Offer_",
        Pawns = "character_";

    [CloudFunction("GetActiveOfferJson")]
    static OfferPreset GetActive(BackendCall call)
    {
        if (call.Data.ReadState<OfferPreset>(call.PlayerId, Present) is { } offer && call.IsAhead(offer.EndsAt, call.Calendar.Day))
            // He may have found it in a chest since.
            return IsWanted(call, offer) ? offer : offer with { Slots = [] };
        int day = call.Today();
        var end = call.Calendar.StartOf(Period.Day, day + 1);
        string[] missing =
        [
            .. Catalogue
                .Items.Select(item => item.ItemId)
                .Where(id => id.StartsWith(Pawns, StringComparison.Ordinal) && !Catalogue.IsForAll(id) && SparePieces.IsPiece(id))
                .Where(id => !SparePieces.IsOwned(call, id)),
        ];
        if (missing.Length == 0)
            return new($"{day}", end, "", null, [], []);
        string pawn = missing[RandomNumberGenerator.GetInt32(missing.Length)];
        string product = Products + Catalogue.Find(pawn)!.Rarity;
        offer = new($"{day}_{pawn}", end, product, null, new() { [OfferSlot.Slot2] = new(pawn, 1) }, []);
        call.Data.WriteState(call.PlayerId, Present, offer);
        return offer;
    }

    static bool IsWanted(BackendCall call, OfferPreset offer) =>
        offer.Slots.Values.Any(content => !SparePieces.IsOwned(call, content.ItemID));

    /// <summary>Lets the caller buy a product, if it's the key to an offer.</summary>
    /// <exception cref="BackendException">It isn't the one that he looks at, or he has bought it.</exception>
    public static void Reserve(BackendCall call, string product)
    {
        if (!product.StartsWith(Products, StringComparison.Ordinal))
            return;
        var offer = GetActive(call);
        // Many offers have the same key: who still sees yesterday's mustn't pay for today's.
        var wanted = call.Data.Read(call.PlayerId, UserDataStore.Writable, [Wanted], publicOnly: false).GetValueOrDefault(Wanted);
        if (
            offer.IsEmpty
            || offer.ProductForPurchase != product
            || offer.ID != wanted
            || call.Data.ReadState<OfferPreset>(call.PlayerId, Paid) != null
        )
            throw new BackendException(BackendErrorCode.InvalidRequest, "The offer has ended.");
        call.Data.WriteState(call.PlayerId, Paid, offer);
    }

    /// <summary>Gives what was paid for, and tells what it is.</summary>
    [CloudFunction("ExchangeRMKeyForOfferContent")]
    static List<Reward> Exchange(BackendCall call, OfferKey key)
    {
        if (call.Data.ReadState<OfferPreset>(call.PlayerId, Paid) is not { } offer || offer.ID != key.OfferID)
            throw new FunctionException("There is nothing to exchange");
        List<Reward> contents = [.. offer.GetContent().Select(content => new Reward(content.ItemID, (int)content.Amount))];
        call.Inventory.Take(call.PlayerId, offer.ProductForPurchase, 1, "exchanged");
        call.Grant(contents, "offer " + offer.ID);
        call.Data.WriteState(call.PlayerId, Paid, null);
        call.Data.Write(call.PlayerId, UserDataStore.Writable, Wanted, null);
        return contents;
    }
}

/// <param name="OfferID">Of the offer that was bought.</param>
[JsonCamelCase]
public sealed record OfferKey(string OfferID);
