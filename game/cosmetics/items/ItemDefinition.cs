namespace Mercavia;

/// <summary>One of the things that belong to no collection: a ticket, a heart, a key.</summary>
public sealed class ItemDefinition : IItemDefinition
{
    public string ItemId { get; private set; } = "";

    public string PreviewPath { get; private set; } = "";

    public string RoulettePreviewPath => PreviewPath;

    public LocaleKey NameLocaleKey { get; private set; }

    public LocaleKey DescriptionLocaleKey { get; private set; }
}

/// <summary>A booster for the dice.</summary>
public sealed class BoosterDefinition : IItemDefinition
{
    public string ItemId { get; private set; } = "";

    public string PreviewPath { get; private set; } = "";

    /// <summary>Its picture inside an offer.</summary>
    public string PreviewInOfferPath { get; private set; } = "";

    public string RoulettePreviewPath { get; private set; } = "";

    public LocaleKey NameLocaleKey { get; private set; }

    public LocaleKey DescriptionLocaleKey { get; private set; }
}
