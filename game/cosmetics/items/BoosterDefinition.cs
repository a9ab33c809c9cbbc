/*
 * Answers the item interface for a booster from plain fields, with separate pictures for lists,
 * prize wheels and offers; name and description take no arguments, since the interface's empty
 * defaults stand.
 */
namespace Mercavia;

/// <summary>A booster for the dice.</summary>
public sealed class BoosterDefinition : IItemDefinition
{
    readonly string _itemId = "",
        _nameKey = "",
        _descriptionKey = "",
        _preview = "",
        _previewInOffer = "",
        _roulettePreview = "";

    public string PreviewPath => _preview;

    public string RoulettePreviewPath => _roulettePreview;

    /// <summary>Its picture inside an offer.</summary>
    public string PreviewInOfferPath => _previewInOffer;

    public string ItemId => _itemId;

    public LocaleKey NameLocaleKey => _nameKey;

    public LocaleKey DescriptionLocaleKey => _descriptionKey;
}
