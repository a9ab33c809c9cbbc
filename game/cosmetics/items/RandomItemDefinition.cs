/*
 * Stands in for a prize not yet drawn, with a fixed id, a gift picture and empty text keys, and
 * offers it through an item manager.
 */
namespace Mercavia;

/// <summary>A prize that is one of several things, while nobody knows which.</summary>
public sealed class RandomItemDefinition : IItemDefinition
{
    public string ItemId => "randomItems";

    public string PreviewPath => "pictures/fluent-emoji/wrapped-gift";

    public string RoulettePreviewPath => PreviewPath;

    public LocaleKey NameLocaleKey => LocaleKey.Empty;

    public LocaleKey DescriptionLocaleKey => LocaleKey.Empty;
}

public sealed class RandomItemIndicatorDataProvider(IContext context) : ItemManagerBase<IItemDefinition>(context, RandomItemDefinitions)
{
    /// <summary>
    /// Static, so that it can be handed to the base constructor.
    /// </summary>
    static readonly IItemDefinition[] RandomItemDefinitions = [new RandomItemDefinition()];
}
