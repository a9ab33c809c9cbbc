using System.Text.Json.Serialization;

namespace Mercavia.Services;

/// <summary>What is offered to one player for a time.</summary>
/// <param name="EndsAt">In UTC.</param>
/// <param name="ProductForPurchase">What he buys to get it; it has the price.</param>
/// <param name="ProductForDiscount">Has the price that is struck through; null for none.</param>
/// <param name="Slots">What is in it. An offer without any only tells when to ask again.</param>
/// <param name="ExcludedScreens">Where it isn't advertised.</param>
public sealed record OfferPreset(
    [property: JsonPropertyName("presetID")] string ID,
    [property: JsonPropertyName("endsAt")] DateTime EndsAt,
    [property: JsonPropertyName("productForPurchase")] string ProductForPurchase,
    [property: JsonPropertyName("productForDiscount")] string? ProductForDiscount,
    [property: JsonPropertyName("slots")] Dictionary<OfferSlot, OfferSlotContent> Slots,
    [property: JsonPropertyName("excludedScreens")] IReadOnlyList<PlacingID>? ExcludedScreens
)
{
    [JsonIgnore]
    public bool IsEmpty => Slots.Count == 0;

    /// <summary>What it's advertised with.</summary>
    [JsonIgnore]
    public OfferSlotContent Main => Slots.GetValueOrDefault(OfferSlot.Slot2) ?? GetContent().First();

    public bool CheckScreenIsExcluded(PlacingID placing) => ExcludedScreens?.Contains(placing) == true;

    /// <summary>What there is, in the order of the slots.</summary>
    public IEnumerable<OfferSlotContent> GetContent() =>
        Slots.OrderBy(slot => slot.Key).Select(slot => slot.Value).Where(content => !content.IsEmpty);
}

/// <param name="ItemID">Of an item or a currency.</param>
/// <param name="Multiplier">How many times as much this is as usual; 0 where that isn't said.</param>
public sealed record OfferSlotContent(
    [property: JsonPropertyName("type")] string ItemID,
    [property: JsonPropertyName("value")] ulong Amount,
    [property: JsonPropertyName("multiplier")] uint Multiplier = 0
)
{
    [JsonIgnore]
    public bool IsEmpty => ItemID.Length == 0 || Amount == 0;
}

/// <summary>The thing that is advertised is in the second one.</summary>
[JsonConverter(typeof(JsonStringEnumConverter<OfferSlot>))]
public enum OfferSlot
{
    Undefined,
    Slot1,
    Slot2,
    Slot3,
    Slot4,
    Slot5,
    Slot6,
}

/// <summary>Screens that advertise offers.</summary>
[JsonConverter(typeof(JsonStringEnumConverter<PlacingID>))]
public enum PlacingID
{
    Undefined,
    SoloLobby,
    MainMenu,
    Tournament,
    CharacterCollection,
}
